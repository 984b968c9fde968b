// What a promoted card says about itself.
import { PROMOTION, type PromotedCard } from '@/api/concessionCards'
import { plain } from '@/common/money'

/**
 * With `expirationType` 1 the card runs for some hours from its receipt; with any other it ends on
 * a fixed date.
 */
export function effectiveHoursText({
  expirationType,
  effectiveHours,
  endTime,
}: Pick<PromotedCard, 'expirationType' | 'effectiveHours' | 'endTime'>) {
  if (expirationType !== 1) return `领取后有效期至${endTime ?? ''}`
  // `Number.isFinite` doesn't convert, so null, undefined and a numeric string such as '48' all
  // end here and never reach the arithmetic.
  if (!Number.isFinite(effectiveHours)) return '领取后限时有效'
  const [days, hours] = [Math.floor(effectiveHours / 24), effectiveHours % 24]
  // Hours are left out only beside whole days: 50 gives 2天2小时, 48 gives 2天, and 0 gives 0小时 rather
  // than an empty gap.
  return `领取后${days ? `${days}天` : ''}${hours || !days ? `${hours}小时` : ''}内有效`
}
/** As the card view takes it. */
export const shown = (card: PromotedCard) => ({
  ...card,
  endTime: card.endTime ?? '',
  effectiveHoursText: effectiveHoursText(card),
})

/**
 * Decides which field holds the value: `rebate` for a rate, `price` for a fixed sum.
 */
const isRate = ({ category }: PromotedCard) => category === 1
export const benefit = (card: PromotedCard) =>
  `下单立享${isRate(card) ? `${plain(card.rebate)}折` : `${plain(card.price)}元`}优惠`
export const valueText = (card: PromotedCard) => (isRate(card) ? `${plain(card.rebate)}折` : `￥${plain(card.price)}`)
export function conditionText(card: PromotedCard) {
  if (!card.usageLimitation) return '无门槛使用'
  // The cap is named only for a rate, and only when it isn't zero. `Number` is needed there, since
  // the string '0.00' is truthy.
  return `满￥${plain(card.conditionPrice)}可用${isRate(card) && Number(card.maxDiscount) ? ` 最多可减¥${plain(card.maxDiscount)}` : ''}`
}

/**
 * The dashes within the dates become dots first, so that the one between start and end stands out;
 * 16 characters cut the seconds: '2026-03-01 10:00:00' becomes '2026.03.01 10:00'.
 */
export const period = ({ activityStartTime, activityEndTime }: PromotedCard) =>
  [activityStartTime, activityEndTime].map((time) => time.replaceAll('-', '.').slice(0, 16)).join('-')

/** A bound that the server left out doesn't bind; it has the last word anyway. */
function least(...bounds: (number | null)[]) {
  const known = bounds.filter((bound) => Number.isFinite(bound)) as number[]
  // Never below 0, even when more is held than the limit allows. With no bound known it is 1, so
  // that giving isn't blocked here.
  return known.length ? Math.max(0, Math.min(...known)) : 1
}

export const hasEnded = ({ status }: PromotedCard) => status === PROMOTION.ended
/**
 * With both bounds missing this is 1, and in `mostFor` that 1 then counts as a known bound.
 */
export const leftToGive = ({ remainingPublishTotal, stock }: PromotedCard) => least(remainingPublishTotal, stock)
/** The most that the receiver may be given now. */
export const mostFor = (card: PromotedCard) =>
  least((card.userLimitAmount ?? NaN) - (card.userGetAmount ?? 0), leftToGive(card))
