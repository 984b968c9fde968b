/*
 * Calls the pricing, coupon, points and upgrade-text rules as plain functions, without mounting a
 * page. The price table and the coupons `fifty` and `tenth` are built once and shared by the cases
 * below, so changing one of them shifts several expected sums. The rows pin edges such as a frozen
 * customer, a grade given as text, a coupon worth more than its goods, and a sheet with nothing
 * chosen.
 */
import { expect, test } from 'vitest'
import type { CardCoupon } from '@/api/cardTypes'
import { calculationServiceCharge, countDiscountMoney, countFrom, identityPriceUser, packagePrice } from '../cardPrice'
import { pointsFor, upgradeTerms } from './cardFacts'

const prices = { price: 100, agentPrice: 70, prepareAgentPrice: 80, vipPrice: 85 }
// The two figures differ only for grade 3, because packagePrice gives a member `showPrice`, 120,
// before it looks at the grade prices. A `vipGrade` of '0' picks `prepareAgentPrice`, while a
// missing one falls to `vipPrice`.
test.each([
  [{ grade: 1 }, 70, 70],
  [{ grade: '2', vipGrade: '0' }, 80, 80],
  [{ grade: 2, vipGrade: 1 }, 85, 85],
  [{ grade: 2 }, 85, 85],
  [{ grade: 1, freezeStatus: 2 }, 100, 100],
  [{ grade: 3 }, 100, 120],
])('a customer %o pays', (customer, card, unit) => {
  expect([
    identityPriceUser(prices, customer),
    packagePrice({ ...prices, id: 1, name: '', cardCover: '', showPrice: 120 }, customer),
  ]).toEqual([card, unit])
})

const coupon = (id: number, more: Partial<CardCoupon>): CardCoupon => ({
  id,
  couponName: '',
  brandsName: '',
  brandsLogo: '',
  category: 0,
  price: '0',
  rebate: 0,
  maxDiscount: '0',
  usageLimitation: 0,
  conditionPrice: '0',
  ...more,
})
const fifty = coupon(1, { price: '50' })
const tenth = coupon(2, { category: 1, rebate: 9 })

// With both coupons the whole is 199.70 + 3 × 33.30 = 299.60; `fifty` takes 50 and `tenth` takes
// 9.99 of the packages' 99.90, which leaves 239.61.
test.each([
  ['a card with packages', { units: 3 }, 0, 299.6],
  ['both coupons', { units: 3, cardCoupon: fifty, childCardCoupon: tenth }, 59.99, 239.61],
  ['a rate counts on one of several cards', { cards: 3, cardCoupon: tenth }, 19.97, 579.13],
  ['a coupon takes no more than its card costs', { cardPrice: '30', units: 1, cardCoupon: fifty }, 30, 33.3],
  ['packages alone', { cards: 0, units: 1, cardCoupon: fifty, childCardCoupon: fifty }, 33.3, 0],
])('%s', (_, more, discountMoney, totalMoney) => {
  expect(calculationServiceCharge({ cardPrice: '199.70', cards: 1, unitPrice: '33.30', units: 0, ...more })).toEqual({
    discountMoney,
    totalMoney,
  })
})

// With nothing chosen, the sum is what the best coupons would save, 50 + 10 = 60, yet the count
// stays 0.
test.each([
  [fifty, tenth, { state: 'best', totalCoupon: 2, couponPrice: 60 }],
  [fifty, null, { state: 'other', totalCoupon: 1, couponPrice: 50 }],
  [tenth, tenth, { state: 'other', totalCoupon: 2, couponPrice: 20 }],
  [null, null, { state: 'none', totalCoupon: 0, couponPrice: 60 }],
])('the coupon sheet sums up its choices %#', (first, second, summary) => {
  expect(
    countDiscountMoney([
      { best: fifty, chosen: first, amount: 100 },
      { best: tenth, chosen: second, amount: 100 },
    ]),
  ).toEqual(summary)
})

test('a count in the address stays within its bounds', () => {
  expect([undefined, 'x', '-2', '2.9', '7'].map((text) => countFrom(text, 3))).toEqual([1, 1, 1, 2, 3])
})

test("points follow the grade in the store chain, wherever that stands in the user's list", () => {
  const card = { integralAgent: 1, integralPrepareAgent: 2, integralVip: 3, integralMember: 4 }
  const other = { brandId: 10001, grade: 1, vipGrade: 0 }
  expect(
    [undefined, [other], [{ brandId: 10046, grade: 2, vipGrade: 0 }, other]].map((infos) => pointsFor(card, infos)),
  ).toEqual([4, 4, 2])
})

test.each([
  [0, 0, 0, 'VIP升级专区购买满100即可升级全平台品牌VIP', '登录查看是否需要升级/续期'],
  [0, 0, 2, 'VIP升级专区购买满100即可续期全平台品牌VIP', '您当前满足续期条件'],
  [1, 1, 3, '老用户专区购买满100即可升级赤岩预备总代', '您当前无需购买升级'],
])('the upgrade notice of type %i for %i at flag %i', (type, targetUser, flag, grade, condition) => {
  expect(upgradeTerms({ type, targetUser, cardsFullReduction: '100.00' }, flag)).toEqual({ grade, condition })
})
