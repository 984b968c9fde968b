/*
 * Checks that each refused line lands in one list only, by the first reason that applies, and that
 * a line with no reason lands in none.
 */
import { expect, test } from 'vitest'
import { refusedLines } from './refusedLines'

test('refused lines by reason: the grade first, then the limit, then the time of the sale', () => {
  const weekly = { purchaseLimitType: 1, purchaseLimitRules: '7,3', alreadyBuyNum: 1 }
  // The first line shares the limit fields of the next two, yet is expected under the grade alone.
  const lines = [
    { id: 'grade', isBuy: true, amount: 9, ...weekly },
    { id: 'too many', amount: 3, ...weekly },
    { id: 'in time', saleType: 1, amount: 2, ...weekly },
    { id: 'none of them', saleType: 1, amount: 1 },
  ]
  const { limitgrade, limitamount, limittime } = refusedLines(lines)
  expect([limitgrade, limitamount, limittime].map((list) => list.map(({ id }) => id))).toEqual([
    ['grade'],
    ['too many'],
    ['in time'],
  ])
})
