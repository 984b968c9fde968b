// How many pieces of some goods one person may buy: so many per period, or so many for ever.
import { LIMIT } from '@/api/goods'

export interface LimitedGoods {
  /** `LIMIT` */
  purchaseLimitType?: number | null
  /** "7,3": 3 pieces in 7 days; for ever just "3". */
  purchaseLimitRules?: string | number | null
  alreadyBuyNum?: number | string | null
}

/** Nothing when there is no limit; `left` is never below 0. */
export function purchaseLimit({ purchaseLimitType: type, purchaseLimitRules: rules, alreadyBuyNum }: LimitedGoods) {
  if (!Number(type)) return
  const [days, count] =
    Number(type) === LIMIT.inDays ? String(rules).split(',').map(Number) : [Infinity, Number(rules ?? NaN)]
  if (days === undefined || count === undefined || Number.isNaN(count)) return
  const bought = Number(alreadyBuyNum ?? 0)
  return { days, count, bought, left: Math.max(0, count - bought) }
}

/** "每周限购3件" in carts and on tiles; nothing without a limit, or when `show` isn't 1. */
export function limitText(type: number | null | undefined, rules: string | number | null | undefined, show = 1) {
  const limit = purchaseLimit({ purchaseLimitType: type, purchaseLimitRules: rules })
  if (!limit || show !== 1) return
  const period = limit.days === Infinity ? '' : limit.days === 7 ? '每周' : limit.days === 1 ? '每天' : '每月'
  return `${period}限购${limit.count}件`
}

/** The limit as the reason why a line can't be bought: "每周限购3件(已购2件)" */
export function limitReason(goods: LimitedGoods) {
  const bought = purchaseLimit(goods)?.bought
  return `${limitText(goods.purchaseLimitType, goods.purchaseLimitRules) ?? ''}${bought ? `(已购${bought}件)` : ''}`
}

/** The period as the purchase dialog and the upgrade zone call it; carts have words of their own. */
export function limitPeriod(days: number) {
  if (days === Infinity) return '永久'
  if (days < 7) return '每天'
  if (days === 7) return '每周'
  return days <= 31 ? '每月' : '每年'
}
