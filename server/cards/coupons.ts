// Coupons for cards are the shop's own, with card types in place of goods.
import type { CardCoupon } from '@/api/cardTypes'
import { COVERS } from '@/api/coupon'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { brand } from '../brands/brands'
import { usable, type Held } from '../coupon/rules'
import { allVoucherRules, allVouchers, type VoucherRule } from '../coupon/vouchers'
import { dayText, DAY, yuan } from '../units'
import type { World } from '../world'
import type { CardType } from './cardTypes'

/** In cents; 0 below the threshold. */
export function worthOn({ category, price, rebate, maxDiscount, from }: VoucherRule, amount: number) {
  // The threshold is inclusive: an amount equal to `from` already earns the discount.
  if (amount < from) return 0
  // A fixed sum is capped by the amount, so it can't push the price below zero.
  if (!category) return Math.min(price, amount)
  // The rebate is the part still to pay, in tenths: 8.5 becomes 85, so 15 percent comes off, and
  // 9999 cents give 1499.85, rounded to 1500.
  const off = Math.round((amount * (100 - Math.round(rebate * 10))) / 100)
  // A maximum of 0 means no cap.
  return maxDiscount ? Math.min(off, maxDiscount) : off
}

/** The best first. A card that comes with coupons takes none. */
export const couponsFor = (world: World, user: User, type: CardType, amount: number) =>
  usable(world, user)
    .filter(({ rule }) => !type.coupons.length && rule.goodsType === COVERS.listed && rule.goodsIds.includes(type.id))
    .map((one) => ({ ...one, off: worthOn(one.rule, amount) }))
    .filter(({ off }) => off > 0)
    .sort((a, b) => b.off - a.off)

/**
 * Callers must pass the id of an existing rule, since `giveCoupon` reads `days` from the result at
 * once.
 */
export const ruleById = (world: World, id: string) => allVoucherRules(world).find((rule) => rule.id === id)!

/**
 * Draws a number only when no id is passed. The id is returned so that `reward` can note it on the
 * order and `endCardOrder` can let the coupon lapse.
 */
export function giveCoupon(
  world: World,
  userId: string,
  ruleId: string,
  id = String(world.next('cardVoucher', 88001)),
) {
  // The term runs from the moment of giving, and a null `orderId` means that no order has taken it
  // yet.
  allVouchers(world).push({
    id,
    ruleId,
    userId,
    gotAt: world.now(),
    until: world.now() + ruleById(world, ruleId).days * DAY,
    orderId: null,
  })
  return id
}

export const ruleRecord = (rule: VoucherRule): CardCoupon => ({
  id: rule.id,
  couponName: rule.name,
  category: rule.category,
  price: yuan(rule.price),
  rebate: rule.rebate,
  maxDiscount: yuan(rule.maxDiscount),
  usageLimitation: Number(rule.from > 0),
  conditionPrice: yuan(rule.from),
  brandsName: brand(brandsIdCloud).name,
  brandsLogo: brand(brandsIdCloud).logo,
  effectiveHoursStr: `${rule.days}天`,
})
/**
 * The spread has to come first: the voucher's own id then replaces the rule's, and a fixed end
 * date replaces the number of days.
 */
export const heldRecord = ({ rule, voucher }: Held): CardCoupon => ({
  ...ruleRecord(rule),
  id: voucher.id,
  effectiveHoursStr: '',
  endTimeStr: dayText(voucher.until),
})
