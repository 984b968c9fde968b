/*
 * Tries the amounts at the edges of stock, purchase limits and the cap of 200, together with the
 * tip expected there. `line` has 300 in stock, so stock binds only where a case lowers it.
 */
import { expect, test } from 'vitest'
import { allowedSets, mostAllowed, nextAmount, typedAmount } from './cartAmounts'
import type { BrandLine } from './cartRules'

const line = (amount: number, more: Partial<BrandLine> = {}) => ({ amount, stocks: 300, prepareStocks: 0, ...more })
const weekly = { purchaseLimitType: 1, purchaseLimitRules: '7,3', alreadyBuyNum: 2 }

// At 200 the wanted 201 is capped first, so nothing exceeds the limit and no tip appears. Stocks
// of 2 and 3 add up: 4 may become 5, but 5 can't become 6.
test.each<[number, 1 | -1, Partial<BrandLine>, number, string?]>([
  [1, -1, {}, 1, '不能再减少了哦'],
  [2, -1, {}, 1],
  [200, 1, {}, 200],
  [1, 1, weekly, 1, '不能购买更多了哦'],
  [4, 1, { stocks: 2, prepareStocks: 3 }, 5],
  [5, 1, { stocks: 2, prepareStocks: 3 }, 5, '不能购买更多了哦'],
])('%i pieces, a tap by %i, %o: %i %s', (amount, direction, more, next, tip) => {
  expect(nextAmount(line(amount, more), direction)).toEqual(tip ? { amount: next, tip } : { amount: next })
})

test('a store counts by a limit of its own', () => {
  const goods = line(1, { isLimit: 1, limitAmount: 5, ...weekly })
  // The store's limit of 5 less 2 bought leaves 3, whatever is wanted; zero stock still answers 1.
  expect([mostAllowed(goods, 9, true), mostAllowed(goods, 9), mostAllowed(line(1, { stocks: 0 }), 9)]).toEqual([
    3, 1, 1,
  ])
})

test.each<[string, string | undefined]>([
  ['0', '请输入正确的数量'],
  ['-2', '请输入正确的数量'],
  ['2.5', '请输入正确的数量'],
  ['三', '请输入正确的数量'],
  ['', '请输入正确的数量'],
  ['201', '购买数量不能大于200件'],
  ['200', undefined],
])('typing %s: %s', (text, tip) => {
  expect(typedAmount(line(1), text).tip).toBe(tip)
})
test('typing more than may be bought names the limit', () => {
  expect(typedAmount(line(1, { stocks: 12 }), '13').tip).toBe('购买数量不能大于12件')
})

// With a limit of 5, 7 ordered and 5 wanted, the larger count decides, hence the tip.
test.each([
  [{ residueStocks: 3 }, 4, 5, 3, '购买数量不能大于3件'],
  [{ residueStocks: null, buyCount: null }, 1, 2, 2, undefined],
  [{ residueStocks: 0 }, 1, 2, 1, '非常抱歉，套餐库存不足'],
  [{ purchaseLimit: 5, buyCount: 5 }, 1, 2, 1, '您已购买5件商品，最多可购买5件商品'],
  [{ purchaseLimit: 5, buyCount: 2 }, 3, 4, 3, '您已购买2件商品，最多可购买5件商品'],
  [{ purchaseLimit: 5 }, 7, 5, 5, '购买数量不能大于5件'],
  [{}, 1, 2, 2, undefined],
])('sets of %o, %i ordered, %i wanted: %i %s', (meal, count, wanted, allowed, tip) => {
  expect(allowedSets(meal, count, wanted)).toEqual(tip ? { count: allowed, tip } : { count: allowed })
})
