/*
 * Days are found in strings, records and number triples, padded to two digits; a month alone gives
 * none.
 */
import { expect, test } from 'vitest'
import { daysIn } from './calendar'

test.each([
  [
    ['2026-03-05', '2026-12-31 08:00:00'],
    ['2026-03-05', '2026-12-31'],
  ],
  [{ records: [{ day: '2026-3-5T08:00:00' }] }, ['2026-03-05']],
  [[[2026, 3, 5]], ['2026-03-05']],
  [['2026-03'], []],
  [null, []],
])('the days of %j', (answer, days) => expect(daysIn(answer)).toEqual(days))
