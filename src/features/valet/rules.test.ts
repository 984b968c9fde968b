/*
 * Checks the rules for selling on a customer's behalf: who is refused which goods and with what
 * words, and how goods are added afterwards to a paid order. The refusals are tested through
 * valetRefusal as a whole, so the names of levels and the limit texts from the goods rules are
 * covered too. No test needs a server or shared state.
 */
import { expect, test } from 'vitest'
import type { GoodsDetail } from '@/api/goods'
import type { BrandLine } from '@/features/cart/cartRules'
import { valetRefusal } from './goodsTap'
import { makeUpTotals, mayEditLines, withPicked } from './makeUp'

const goods = (more: Partial<GoodsDetail>) => ({ brandsId: 10001, purchaseMasterLevels: '', ...more }) as GoodsDetail

// The last customer has no grade, so his key is the string "undefined", which no list contains.
test.each([
  ['1,21', { grade: 2, vipGrade: 1 }, undefined],
  ['1,20', { grade: 2, vipGrade: 1 }, '总代/预备总代'],
  ['2', { grade: 2, vipGrade: 0 }, undefined],
  ['1,20,21', { grade: 3 }, '总代/预备总代/VIP客户'],
  ['3', {}, '普通会员'],
])('goods for levels %s and the customer %o: refused in favour of %s', (purchaseUserLevels, customer, allowed) => {
  expect(valetRefusal(goods({ purchaseUserLimit: 1, purchaseUserLevels }), customer)).toEqual(
    allowed && { why: 'level', purchaseLimitStr: allowed },
  )
})

// The limits are the same for each brand; only the brand's own name for the rank changes.
test.each([
  [10001, '预备导师/总代'],
  [10035, '区域经理/总代'],
  [10046, '总监/总代'],
])('the goods of brand %i are for general agents of a rank: %s', (brandsId, purchaseLimitStr) => {
  const limits = { purchaseUserLimit: 1, purchaseUserLevels: '1', purchaseMasterLevels: '2' }
  expect(valetRefusal(goods({ brandsId, ...limits }), { grade: 3 })).toEqual({ why: 'level', purchaseLimitStr })
})

// Under type 1 the rule "7,2" reads as two a week, under type 2 a bare "3" as three for good. One
// bought of two is still below the limit.
test.each([
  [1, '7,2', 1, undefined],
  [1, '7,2', 2, '当前商品每周限购2件\n该客户已购2件，已无法再购买'],
  [2, '3', 5, '当前商品永久限购3件\n该客户已购3件，已无法再购买'],
] as const)(
  'a limit of type %i, "%s", with %i bought',
  (purchaseLimitType, purchaseLimitRules, alreadyBuyNum, tips) => {
    expect(valetRefusal(goods({ purchaseLimitType, purchaseLimitRules, alreadyBuyNum }), { grade: 3 })).toEqual(
      tips && { why: 'limit', tips },
    )
  },
)

// An empty string passes because Number turns it into 0, while undefined is ruled out before the
// conversion.
test.each([
  [0, true],
  ['0', true],
  ['', true],
  [7, false],
  [undefined, false],
])('the lines of an order rung up by %o may be edited: %s', (proxyUserId, may) => {
  expect(mayEditLines({ proxyUserId })).toBe(may)
})

test('goods that are picked again are counted up to their stock, and empty lines are left out', () => {
  const line = (skuCode: string, amount: number) => ({ skuCode, amount, stocks: 4, price: 0.1 }) as BrandLine
  const lines = withPicked([line('1', 1), line('2', 3)], [line('1', 1), line('2', 3), line('3', 0)])
  expect(lines.map(({ amount }) => amount)).toEqual([2, 4])
  // Six pieces at 0.1 make 0.60, and 0.50 paid leaves 0.10 as the store's discount.
  expect(makeUpTotals(lines, '0.50')).toEqual({ goodsMoney: '0.60', storePreferential: '0.10' })
  // Paying more than the goods cost would make the discount negative, so it is held at zero.
  expect(makeUpTotals(lines, '9.00').storePreferential).toBe('0.00')
})
