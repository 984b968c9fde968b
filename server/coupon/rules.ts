// Coupons and discount cards: what they are worth and whose they are.
import { COVERS } from '@/api/coupon'
import type { User } from '../account/users'
import { priceFor, type Wanted } from '../goods/prices'
import type { OrderLine } from '../order/orders'
import type { World } from '../world'
import { allVoucherRules, allVouchers, type Voucher, type VoucherRule } from './vouchers'

export interface Held {
  voucher: Voucher
  rule: VoucherRule
}

export const held = (world: World, user: User | undefined): Held[] =>
  allVouchers(world)
    .filter(({ userId }) => userId === user?.id)
    .map((voucher) => ({ voucher, rule: allVoucherRules(world).find(({ id }) => id === voucher.ruleId)! }))

export const usable = (world: World, user: User | undefined) =>
  held(world, user).filter(
    ({ voucher, rule }) =>
      !voucher.orderId && !rule.withdrawn && voucher.gotAt <= world.now() && voucher.until > world.now(),
  )

export const covers = ({ brandId, goodsType, goodsIds }: VoucherRule, good: { id: number; brandId: number }) =>
  good.brandId === brandId && (goodsType === COVERS.all || goodsIds.includes(good.id) === (goodsType === COVERS.listed))

/** In cents; 0 when the order doesn't reach the threshold. */
export function worth(user: User | undefined, rule: VoucherRule, wanted: Wanted[]) {
  const covered = wanted
    .filter(({ good }) => covers(rule, good))
    .reduce((sum, { good, sku, count }) => sum + priceFor(user, good, sku) * count, 0)
  if (!covered || covered < rule.from) return 0
  if (!rule.category) return Math.min(rule.price, covered)
  const off = Math.round((covered * (100 - Math.round(rule.rebate * 10))) / 100)
  return rule.maxDiscount ? Math.min(off, rule.maxDiscount) : off
}

/** The best of one brand's vouchers for these goods. */
export function best(user: User | undefined, list: Held[], wanted: Wanted[]) {
  const rated = list.map((one) => ({ ...one, off: worth(user, one.rule, wanted) })).filter(({ off }) => off > 0)
  return rated.sort((a, b) => b.off - a.off)[0]
}

/** Lays what a voucher takes off over the lines that it covers: to the cent, all shares together are the whole. */
export function spread(off: number, lines: OrderLine[]) {
  const toPay = ({ price, count, discount }: OrderLine) => price * count - discount
  const whole = lines.reduce((sum, line) => sum + toPay(line), 0)
  let money = 0
  let laid = 0
  for (const line of lines) {
    money += toPay(line)
    const until = Math.round((off * money) / whole)
    line.discount += until - laid
    laid = until
  }
}
