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

/** The lines that a page leaves to the older checkout. They're still there where a login comes between. */
export const submitProduct = ofWindow<HandedLine[]>('submitProduct', [])
