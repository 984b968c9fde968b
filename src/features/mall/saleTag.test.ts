/*
 * Checks the tags at a fixed moment: the first rows stand one second before the opening and
 * exactly on it, where the sale counts as open.
 */
import { expect, test } from 'vitest'
import { saleTag } from './saleTag'

const now = Date.parse('2024-05-01T10:00:00+08:00')

test.each([
  [1, '2024-05-01 10:00:01', 1, '即将开售'],
  [1, '2024-05-01 10:00:00', 0, undefined],
  [1, '2024-05-01 10:00:00', 1, '预售'],
  [1, null, 0, '即将开售'],
  [null, null, 1, '预售'],
  [2, '2099-01-01 00:00:00', 0, undefined],
])('sale type %s from %s, ahead %s: %s', (saleType, saleTime, presellOn, tag) => {
  expect(saleTag({ saleType, saleTime, presellOn }, now)).toBe(tag)
})
