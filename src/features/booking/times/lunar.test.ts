/*
 * Checks lunarDay on 2024 dates, among them a month's first, tenth, twentieth and thirtieth day.
 */
import { expect, test } from 'vitest'
import { lunarDay } from './lunar'

test.each([
  ['02-10', '正月'],
  ['02-19', '初十'],
  ['02-24', '十五'],
  ['02-29', '二十'],
  ['03-01', '廿一'],
  ['02-09', '三十'],
])('2024-%s is %s', (day, text) => {
  expect(lunarDay(new Date(`2024-${day}T12:00:00`))).toBe(text)
})
