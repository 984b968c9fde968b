import { OFFER } from '@/api/goods'
import { MAY_BUY } from '@/api/promotion'
import { timeStamp } from '@/common/dates'
import type { Decimal } from '@/common/endpoint'
import { presentMoment } from '@/platform/clock'

/** A price for newcomers, from one time to another. */
export interface Promotion {
  id?: string | number | null
  /** 0 not started, 1 running, 2 ended; the server may be late with it. */
  status: number
  startTime: string
  endTime: string
}

export type PromotionState = 'before' | 'running' | 'over'

/** Where a promotion stands by the clock; nothing when there is none. */
export function promotionState(
  promotion: Promotion | null | undefined,
  now = presentMoment(),
): PromotionState | undefined {
  const status = Number(promotion?.status ?? -1)
  if (status === OFFER.toCome) return 'before'
  if (status === OFFER.over) return 'over'
  if (status !== OFFER.running) return
  if (now < timeStamp(promotion!.startTime)) return 'before'
  return now > timeStamp(promotion!.endTime) ? 'over' : 'running'
}

/** Pieces that its buyer may still have. */
export const quotaLeft = (promotion?: { allNum?: number | null; alreadyNum?: number | null } | null) =>
  promotion ? Math.max(0, Number(promotion.allNum ?? 1) - Number(promotion.alreadyNum ?? 0)) : Infinity

interface Promoted {
  price?: string | number
  oneBuyPromotionVO?: { price?: Decimal } | null
}
/** What newcomers pay, where the promotion tells it; else the ordinary price. */
export const promotionPrice = <Goods extends Promoted>({ oneBuyPromotionVO, price }: Goods): Goods['price'] | Decimal =>
  oneBuyPromotionVO?.price ?? price

/** Whether the buyer's grade may take part: yes, unless the server says no. */
export const mayTakePart = ({ identityCheck }: { identityCheck?: string | null }) =>
  String(identityCheck || MAY_BUY.yes) === MAY_BUY.yes

const PICTURES = { before: 'oneyuanNotbegin', running: 'oneyuanBuying', over: 'oneyuanEnded' }

/** The mark over the picture of goods in a promotion. */
export function promotionRibbon({ oneBuyPromotionVO: promotion }: { oneBuyPromotionVO?: Promotion | null }) {
  const state = promotion?.id ? promotionState(promotion) : undefined
  return state && `/static/images/score/${PICTURES[state]}.png`
}
