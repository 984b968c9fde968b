/*
 * Checks that goods count as still to come only while both their status and the clock say so.
 */
import { expect, test } from 'vitest'
import { isToCome } from './goodsMarks'

const before = '2020-01-01 10:00:00'
/**
 * So far off that the real clock can serve here without fake timers.
 */
const ahead = '2999-01-01 10:00:00'

test.each([
  ['its day is ahead', { status: 0, saleTime: ahead }, true],
  ['so it is in a search', { status: 0, saleTimeStr: ahead }, true],
  ['its day has come, though the server still says "not yet"', { status: 0, saleTime: before }, false],
  ['it is on sale', { status: 1, saleTime: ahead }, false],
])('a sale: %s', (_, goods, toCome) => expect(isToCome(goods)).toBe(toCome))
