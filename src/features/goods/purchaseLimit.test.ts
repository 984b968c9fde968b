/*
 * Checks how a limit's type and rules become a number of pieces left and the texts shown for it.
 */
import { expect, test } from 'vitest'
import { limitText, limitPeriod, limitReason, purchaseLimit } from './purchaseLimit'

// Empty rules hold no second number, so there is no limit. With 3 bought of 2, `left` stops at 0
// instead of going negative.
test.each([
  [0, '7,3', 0, undefined, ''],
  [null, null, 2, undefined, ''],
  [1, '7,3', 2, 1, '每周限购3件(已购2件)'],
  [1, '1,2', null, 2, '每天限购2件'],
  [1, '30,2', '3', 0, '每月限购2件(已购3件)'],
  [2, '5', 0, 5, '限购5件'],
  [1, '', 0, undefined, ''],
])('type %s, rules %s, %s bought: %s left', (purchaseLimitType, purchaseLimitRules, alreadyBuyNum, left, reason) => {
  const goods = { purchaseLimitType, purchaseLimitRules, alreadyBuyNum }
  expect(purchaseLimit(goods)?.left).toBe(left)
  expect(limitReason(goods)).toBe(reason)
})

test('tiles show a limit only where it is asked for', () => {
  expect(limitText(1, '1,2', 1)).toBe('每天限购2件')
  expect(limitText(1, '1,2', 0)).toBeUndefined()
})

test('periods in the purchase dialog', () => {
  expect([6, 7, 31, 32, Infinity].map(limitPeriod)).toEqual(['每天', '每周', '每月', '每年', '永久'])
})
