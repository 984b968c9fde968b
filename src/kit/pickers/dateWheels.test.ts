/*
 * Checks the text that turned wheels give, the options at the edges of a range, and the check of a
 * start and an end. The clock stands still because missing parts of a date are taken from today.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { checkRange, dateWheels, type DateMode } from './dateWheels'

beforeEach(() => {
  // Months count from 0 here, so this is 17 May.
  vi.useFakeTimers({ now: new Date(2024, 4, 17, 9, 30) })
})
afterEach(() => {
  vi.useRealTimers()
})

const FREE = ['1950-01-01', '2024-12-31'] as const

// The turned numbers replace the chosen ones from the mode's first wheel on, and the rest stays.
// Turning 31 January to April by month keeps the hidden 31, which settles on the 30th.
test.each<[mode: DateMode, text: string, turned: number[], result: string]>([
  ['date', '2023-5-7', [2023, 5, 7], '2023-05-07'],
  ['date', '2023-5-7 08:30:00', [], '2023-05-07'],
  ['date', '2024-03-31', [2024, 2, 31], '2024-02-29'],
  ['date', '2023-03-31', [2023, 2, 31], '2023-02-28'],
  ['month', '2024-01-31', [2024, 4], '2024-04-30'],
  ['time', '7:5', [7, 6], '07:06'],
  ['datetime', '2024-01-31 23:59', [2024, 2, 31, 0, 5], '2024-02-29 00:05'],
  ['date', '', [2024, 5, 17], '2024-05-17'],
  ['date', '1900-01-02', [1950, 1, 1], '1950-01-01'],
])('%s "%s" turned to %j is %s', (mode, text, turned, result) => {
  expect(dateWheels(text, mode, ...FREE).turned(turned)).toBe(result)
})

test.each([
  ['2021-06-15', [1, 6], [1, 15]],
  ['2020-01-20', [1, 12], [1, 31]],
  ['2020-02-01', [1, 12], [1, 29]],
])('between 1 January 2020 and 15 June 2021, %s offers months %j and days %j', (date, months, days) => {
  const ends = dateWheels(date, 'date', '2020-01-01', '2021-06-15').wheels.map(({ options }) => [
    options[0]!.value,
    options.at(-1)!.value,
  ])
  expect(ends).toEqual([[2020, 2021], months, days])
})

// A label without digits counts as no end date. By month both texts are cut to seven characters,
// so the 15th and the 1st are equal.
test.each([
  ['2024-03-15', '结束日期', false, { error: '结束日期不能为空' }],
  ['2024-03-15', '2024-03-01', false, { error: '开始日期不能大于结束日期' }],
  ['2024-03-15', '2024-03-01', true, { start: '2024-03', end: '2024-03' }],
  ['2024-03-15', '2024-03-15', false, { start: '2024-03-15', end: '2024-03-15' }],
])('from %s to %s, by month %s', (start, end, byMonth, result) => {
  expect(checkRange(start, end, byMonth)).toEqual(result)
})
