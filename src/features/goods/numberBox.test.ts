/*
 * Checks the three ways a quantity is lowered: while typing, by a cart line's stock, and by what
 * the buyer may still buy.
 */
import { expect, test } from 'vitest'
import { capByStock, withinLimit, withinStock } from './numberBox'

// Both caps compare strictly with 200, so a stock of exactly 200 lets 250 through unchanged.
test.each([
  { typed: 80, stock: 50, quantity: 50, tip: '最多只能购买50件' },
  { typed: 250, stock: 300, quantity: 200, tip: '最多只能购买 200 件' },
  { typed: 40, stock: 50, quantity: 40 },
  { typed: 250, stock: 200, quantity: 250 },
])('typing $typed with $stock in stock gives $quantity', ({ typed, stock, ...expected }) => {
  expect(capByStock(typed, stock)).toEqual(expected)
})

const line = { id: 8, amount: 2, repertoryAmount: 5 }

test.each([
  [9, 200, 5],
  [10, 3, 3],
  ['4', 200, 4],
  ['0', 200, ''],
  ['', 200, ''],
  ['1.5', 200, ''],
  ['-3', 200, ''],
])('a cart line takes "%s" of at most %s as "%s"', (typed, max, quantity) => {
  expect(withinStock(typed, line, max)).toBe(quantity)
})

// "1,2" with one bought leaves 1. With three of three bought nothing is left, yet the amount stays
// at 1, its lowest value. Unreadable rules don't lower it.
test.each([
  { purchaseLimitType: 0, purchaseLimitRules: '1', alreadyBuyNum: 0, amount: 2 },
  { purchaseLimitType: 1, purchaseLimitRules: '1,2', alreadyBuyNum: 1, amount: 1 },
  { purchaseLimitType: 2, purchaseLimitRules: '3', alreadyBuyNum: 3, amount: 1 },
  { purchaseLimitType: 2, purchaseLimitRules: 'none', alreadyBuyNum: 3, amount: 2 },
])('limit $purchaseLimitType "$purchaseLimitRules" after $alreadyBuyNum bought: $amount', ({ amount, ...limit }) => {
  expect(withinLimit({ ...line, ...limit })).toBe(amount)
})
