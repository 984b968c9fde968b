// What coupons and discount cards say about themselves, alike wherever they are shown.
import { add, div, mul, plain, round, sub, type Amount } from '@/common/money'

/** `score`: where a discount card is shown. While they are handed out: to somebody, to whoever claims one, in the lists of them. */
export const CARD_IN = { wallet: 0, gift: 2, goods: 3, claim: 4, list: 5 } as const

interface VoucherRules {
  /** 0 an amount of money, else a rate: `rebate` 8.5 means that 85 % are paid. */
  category: number
  price?: Amount
  rebate?: Amount
  maxDiscount?: Amount
  usageLimitation?: number
  conditionPrice?: Amount
}

/** The big figure and its unit. */
export const voucherValue = ({ category, rebate, price }: VoucherRules) =>
  (category ? [plain(rebate), '折'] : [plain(price), '元']) as [string, string]
export const threshold = ({ usageLimitation, conditionPrice }: VoucherRules) =>
  usageLimitation ? `满${plain(conditionPrice)}可用` : '无门槛使用'

/** "满199减30元", "无门槛打8.5折". */
export function ruleText(coupon: VoucherRules) {
  const { category, usageLimitation, conditionPrice, rebate, price } = coupon
  const taken = category ? `打${plain(rebate)}折` : `${usageLimitation ? '减' : '立减'}${plain(price)}元`
  return (usageLimitation ? `满${plain(conditionPrice)}` : '无门槛') + taken
}

/** How long it can be used. */
export function voucherValidity({
  effectiveHoursStr,
  startTimeStr,
  endTimeStr = '',
}: {
  effectiveHoursStr?: string
  startTimeStr?: string
  endTimeStr?: string
}) {
  if (effectiveHoursStr) return `领券后${effectiveHoursStr}内有效`
  return startTimeStr ? `${startTimeStr}-${endTimeStr}` : `有效期至${endTimeStr ?? ''}`
}

/** What is taken off goods that cost `covered`, in yuan. */
export function worth({ category, rebate, price, maxDiscount }: VoucherRules, covered: Amount) {
  if (!category) return Math.min(Number(price), Number(covered))
  const off = round(mul(covered, sub(1, div(rebate, 10))))
  return Number(maxDiscount) ? Math.min(off, Number(maxDiscount)) : off
}

/** What several take off together; never more than the whole order. */
export const worthTogether = (amounts: readonly number[], total: Amount) =>
  Math.min(amounts.reduce(add, 0), Number(total))
