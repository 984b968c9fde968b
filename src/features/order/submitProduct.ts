import type { Decimal, Id } from '@/common/endpoint'
import { ofWindow } from '@/session/saved'

/** `price`: points, where the order is for points. */
export interface HandedLine {
  id: Id
  amount: number | string
  price: Decimal
  skuCode?: string
  goodsType?: number
  letterdata?: { letter?: string }
}

/** The lines that a page leaves to the older checkout. A login may come between, and the phone throw its page away: `hand` would lose them. */
export const submitProduct = ofWindow<HandedLine[]>('submitProduct', [])
