/*
 * Checks the texts and sums a coupon shows, with plain data in place of the server. Two discounts,
 * one of money and one a rate, run through the rule and progress texts together; a small cart of
 * nested lines runs through the coverage rules; the closing lines come from status and expiry.
 */
import { expect, test } from 'vitest'
import type { Discount } from '@/api/coupon'
import { coveredMoney, endLines, progressText } from './couponState'
import { ruleText } from './vouchers'

const thirtyOff: Discount = {
  category: 0,
  price: '30.00',
  rebate: 0,
  maxDiscount: '0.00',
  usageLimitation: 1,
  conditionPrice: '100.00',
}
/**
 * 8.5 stands for 8.5折, so 85 % is paid; without a usage limitation the condition price inherited
 * here is ignored.
 */
const rate: Discount = { ...thirtyOff, category: 1, rebate: 8.5, usageLimitation: 0 }
test.each([
  [thirtyOff, 0, '满100减30元', '快选择商品参加优惠吧~'],
  [thirtyOff, 99.9, '满100减30元', '还差￥0.1即可享受减30的优惠'],
  [thirtyOff, 100, '满100减30元', '已满足用券条件'],
  [{ ...rate, usageLimitation: 1 }, 50, '满100打8.5折', '还差￥50即可享受8.5折的优惠'],
  [rate, 1, '无门槛打8.5折', '已满足用券条件'],
  [{ ...thirtyOff, usageLimitation: 0 }, 1, '无门槛立减30元', '已满足用券条件'],
])('%o with %d in the cart', (coupon, money, rule, progress) =>
  expect([ruleText(coupon), progressText(coupon, money)]).toEqual([rule, progress]),
)

/**
 * Two pieces a line, so a price of 0.10 counts as 0.2.
 */
const line = (id: number | string, price: string, more = {}) => ({
  id,
  price,
  amount: 2,
  isSelect: 1,
  brandsId: 10001,
  ...more,
})
const cart = [
  { shoppingCarVOlist: [line(5, '0.10'), line(9, '1.00', { isSelect: 0 })] },
  // An upgrade offer's, of two brands.
  { shoppingCarVOlist: [line('g7', '10.00'), line(11, '99.00', { brandsId: 10035 })] },
]
test.each([
  ['all goods of the brand', 0, [], 20.2],
  ['only those listed', 1, ['g7', '9'], 20],
  ['all but those listed', 2, [5, 9], 20],
])('the cart counts: %s', (_, goodsType, goodsIds, money) =>
  expect(coveredMoney({ brandsId: '10001', goodsType, goodsIds }, cart)).toBe(money),
)

test.each([
  [{ status: 1, userCouponStatus: 0 }, false, []],
  [{ status: 2, userCouponStatus: 0 }, false, ['优惠券领取已结束']],
  [{ status: 1, userCouponStatus: 3 }, true, ['优惠券已领完', '优惠券超过有效期']],
  [{ status: 1, userCouponStatus: 4 }, false, ['暂无领取权限', '本优惠券仅限VIP领取使用']],
])('%o, expired: %s', (state, expired, lines) =>
  expect(endLines({ ...state, userGradeLimitStr: 'VIP' }, expired)).toEqual(lines),
)
