/*
 * Checks the voucher rules from the single discount up to the whole charge. First comes what one
 * voucher takes off, then which vouchers cover an order, which are best and how a tap changes the
 * choice, and last what the order costs with the buyer's choice. The fixtures hold only some of
 * the fields, hence the casts.
 */
import { expect, test } from 'vitest'
import type { CheckedGroup } from '@/api/cart'
import { worth } from '@/features/coupon/vouchers'
import type { OrderGroup } from './orderGroups'
import { bestPlan, charge, discountOf, toggledVoucher, usableVouchers, type VoucherChoice } from './voucherPlan'

// A rebate of 9 leaves nine tenths: 10.05 loses 1.005, rounded to 1.01. `maxDiscount` caps 15 at
// 10, and a fixed 20.00 can't exceed the 15.50 of the goods.
test.each([
  [{ category: 1, rebate: 9 }, '10.05', 1.01],
  [{ category: 1, rebate: 8.5 }, '99.99', 15],
  [{ category: 1, rebate: 8.5, maxDiscount: '10.00' }, '99.99', 10],
  [{ category: 0, price: '20.00' }, '15.50', 15.5],
  [{ category: 0, price: '20.00' }, 199, 20],
])('%o on goods of %s takes off %d', (rules, covered, off) => {
  expect(worth(rules, covered)).toBe(off)
})

const order = [
  {
    brandsId: 10001,
    shopData: [
      { id: 501, price: '19.90', amount: 3 },
      { id: 502, price: '0.30', amount: 1 },
    ],
  },
  { brandsId: 10035, shopData: [{ id: 535, brandsName: '赤岩', price: '15.50', amount: 1 }] },
] as unknown as OrderGroup[]
const coupon = (id: string, couponId: string, price: string, more: object = {}) => ({
  id,
  couponId,
  brandsId: '10001',
  category: 0,
  price,
  goodsType: 0,
  goodsIds: [],
  getTime: '2025-03-01 08:00:00',
  ...more,
})
/**
 * Coupons 1 and 2 share rule A and differ in the time of claiming. Coupon 4 excludes both lines
 * and so covers nothing. Coupon 5 names '502' as text, which doesn't match the numeric id, so it
 * drops out too.
 */
const ofFirstBrand = {
  brandsId: '10001',
  brandsName: '碧泠',
  maxDiscountCoupon: { id: 'A' },
  couponList: [
    coupon('1', 'A', '10.00'),
    coupon('2', 'A', '10.00', { getTime: '2025-03-02 08:00:00' }),
    coupon('3', 'B', '5.00', { goodsType: 1, goodsIds: [502] }),
    coupon('4', 'C', '5.00', { goodsType: 2, goodsIds: [501, 502] }),
    coupon('5', 'D', '5.00', { goodsType: 1, goodsIds: ['502'] }),
  ],
}
/**
 * No line belongs to brand 10046, so its coupon 7 can't be used.
 */
const checked = [
  ofFirstBrand,
  // The same brand's upgrade offer, which names its coupons once more.
  ofFirstBrand,
  {
    brandsId: 10035,
    brandsName: '升级专区',
    maxDiscountCoupon: { id: 'E' },
    couponList: [coupon('6', 'E', '20.00', { brandsId: 10035 })],
  },
  {
    brandsId: 10046,
    brandsName: '门店',
    maxDiscountCoupon: null,
    couponList: [coupon('7', 'F', '20.00', { brandsId: 10046 })],
  },
] as unknown as CheckedGroup[]

test('only what covers goods of the order can be used, and of equal ones the latest is the best', () => {
  const usable = usableVouchers('coupon', checked, order)
  // Coupon 3 covers only the line of 0.30, so it takes off 0.3 instead of 5. Coupon 6 bears the
  // brand name of its line, not that of the offer.
  expect(usable.map(({ id, discount, brandsName }) => [id, discount, brandsName])).toEqual([
    ['2', 10, '碧泠'],
    ['1', 10, '碧泠'],
    ['3', 0.3, '碧泠'],
    ['6', 15.5, '赤岩'],
  ])
  // The server names a rule, not a claimed coupon: A finds coupon 2 because the latest stands
  // first. The repeated group finds it again, and it is kept once.
  const best = bestPlan('coupon', checked, usable)
  expect(best.map(({ id }) => id)).toEqual(['2', '6'])
  // 10 and 15.5 make 25.5, but never more than the order's total of 20.
  expect([discountOf(best, '100.00'), discountOf(best, '20.00'), discountOf([], '20.00')]).toEqual([25.5, 20, 0])
  // Coupon 3 replaces 2 of the same brand; tapping 2 itself, already chosen, drops it.
  expect(toggledVoucher(best, usable[2]!).map(({ id }) => id)).toEqual(['6', '3'])
  expect(toggledVoucher(best, usable[0]!).map(({ id }) => id)).toEqual(['6'])
})

// An absent list leaves the choice to the app, while an empty one means that he wants none.
test.each<[string, VoucherChoice, coupons: string[], cards: string[], payable: string]>([
  ['the better kind, while he has chosen none', {}, ['2'], [], '70.00'],
  ['his own, though it takes off less', { kind: 'card', card: ['9'] }, [], ['9'], '80.00'],
  ['none, where he wants none', { kind: 'coupon', coupon: [], card: [] }, [], [], '100.00'],
  ['the best in place of one that is gone', { kind: 'coupon', coupon: ['7'] }, ['2'], [], '70.00'],
])('an order uses %s', (_, choice, coupons, cards, payable) => {
  const goods = {
    brandsId: 10001,
    all_subtotalPrice: '100.00',
    shopData: [{ id: 501, price: '50', amount: 2, saleChannel: 0 }],
  }
  const offered = {
    brandsId: 10001,
    brandsName: '碧泠',
    maxDiscountCoupon: { id: 'A' },
    couponList: [coupon('2', 'A', '30.00')],
    maxDiscountConcessionCard: { id: 'C' },
    concessionCardList: [{ ...coupon('9', '', '20.00'), couponId: undefined, concessionCardId: 'C' }],
  }
  const order = { brandOrderList: [goods], orderCouponData: [offered], vouchers: choice }
  const charged = charge(order as unknown as Parameters<typeof charge>[0])
  expect([charged.coupon.used.map(({ id }) => id), charged.card.used.map(({ id }) => id), charged.payable]).toEqual([
    coupons,
    cards,
    payable,
  ])
  // Only the coupon that isn't offered any more counts as lost; an empty choice doesn't.
  expect(charged.coupon.isLost).toBe(choice.coupon?.includes('7') ?? false)
})
