import { PHASE, type OneBuyPromotion } from '@/api/goods'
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
  if (status === PHASE.toCome) return 'before'
  if (status === PHASE.over) return 'over'
  if (status !== PHASE.running) return
  if (now < timeStamp(promotion!.startTime)) return 'before'
  return now > timeStamp(promotion!.endTime) ? 'over' : 'running'
}

interface Quota {
  allNum?: number | null
  alreadyNum?: number | null
}
/** Pieces that its buyer may still have. */
export const quotaLeft = (promotion?: Quota | null) =>
  promotion ? Math.max(0, Number(promotion.allNum ?? 1) - Number(promotion.alreadyNum ?? 0)) : Infinity

/** Whether its buyer has had his share. His order may be unpaid still. */
export const isUsedUp = (promotion?: (Promotion & Quota & Partial<Pick<OneBuyPromotion, 'identityCheck'>>) | null) =>
  promotionState(promotion) === 'running' &&
  !quotaLeft(promotion) &&
  String(promotion!.identityCheck) !== MAY_BUY.otherGrade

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

/** Who may take part: grades and mentor ranks, each joined by ",". */
export function scopeOf({ userScope }: Pick<OneBuyPromotion, 'userScope'>): { grade: string; mentor: string } {
  try {
    const { grade = '', mentor = '' } = JSON.parse(userScope || '{}')
    return { grade: String(grade), mentor: String(mentor) }
  } catch {
    return { grade: '', mentor: '' }
  }
}

/**
 * Why the buyer can't have it at this price now; "" while he can. `who` is "您", or "客户" where an agent buys for a customer;
 * `levels` names who may take part.
 */
export function promotionRefusal(
  promotion: OneBuyPromotion,
  { brandsName, levels, who }: { brandsName?: string; levels: string; who: string },
) {
  const state = promotionState(promotion)
  const instead = promotion.linkGoodsId ? `，${who}可以购买下列商品：` : ''
  if (state === 'before') return `活动尚未开始${instead}`
  if (state !== 'running') return '活动已结束，如需购买将以原价购买'
  const { identityCheck, allNum, alreadyNum } = promotion
  if (String(identityCheck) !== MAY_BUY.otherGrade && allNum && Number(allNum) <= Number(alreadyNum))
    return `活动商品购买数量已达上限${instead}`
  return mayTakePart(promotion) ? '' : `活动仅对【${[brandsName, levels].filter(Boolean).join(' - ')}】开放${instead}`
}

const PICTURES = { before: 'oneyuanNotbegin', running: 'oneyuanBuying', over: 'oneyuanEnded' }

/** The mark over the picture of goods in a promotion. */
export function promotionRibbon({ oneBuyPromotionVO: promotion }: { oneBuyPromotionVO?: Promotion | null }) {
  const state = promotion?.id ? promotionState(promotion) : undefined
  return state && `/static/images/score/${PICTURES[state]}.png`
}
