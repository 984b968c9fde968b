import { afterEach, expect, test, vi } from 'vitest'
import { noteClock, presentMoment } from '@/platform/clock'
import {
  byMonth,
  dateTime,
  differenceTime,
  differenceTimeDetail,
  differenceTimePoppetTest,
  timeFormat,
  timeStamp,
  today,
  transTime,
  withDay,
} from './dates'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

test("reads the server's clock as UTC+8 wherever the phone is", () => {
  expect(timeStamp('2024-03-05 07:08:09')).toBe(Date.UTC(2024, 2, 4, 23, 8, 9))
  expect(timeStamp('2024/03/05 08:00')).toBe(Date.UTC(2024, 2, 5))
  expect(timeStamp('2024-03-05')).toBe(Date.UTC(2024, 2, 4, 16))
  expect(timeStamp('2024-03-05T00:00:00Z')).toBe(Date.UTC(2024, 2, 5))
  expect(timeStamp(String(Date.UTC(2024, 2, 5)))).toBe(Date.UTC(2024, 2, 5))
  expect(timeStamp('')).toBeNaN()
})

test("what the server's texts name can be held against now, though the phone's clock is wrong", () => {
  const now = Date.UTC(2024, 2, 5)
  vi.useFakeTimers({ now: now + 40 * MINUTE })
  noteClock(new Date(now).toUTCString())
  expect(timeStamp('2024-03-05 08:30:00') - presentMoment()).toBe(30 * MINUTE)
  expect(dateTime()).toBe('2024-03-05 08:00:00')
  // Replies that came sooner tell it better.
  for (let replies = 0; replies < 2; replies++) noteClock(new Date().toUTCString())
  expect(dateTime()).toBe('2024-03-05 08:40:00')
})

const moment = Date.UTC(2024, 2, 4, 23, 8, 9)

test.each([
  [dateTime(new Date(2024, 2, 5, 7, 8, 9)), '2024-03-05 07:08:09'],
  [dateTime(moment), '2024-03-05 07:08:09'],
  [dateTime(moment, true), '5日07时08分09秒'],
  [dateTime('2024-03-04T23:08:09Z'), '2024-03-05 07:08:09'],
  [dateTime('2024-03-05'), '2024-03-05 00:00:00'],
  [timeFormat(moment), '2024-03-05'],
  [timeFormat('2024-03-05 07:08:09', 'yy/mm/dd hh:MM:ss'), '24/03/05 07:08:09'],
  [timeFormat(moment / 1000, 'hh:MM:ss'), '07:08:09'],
  [timeFormat(String(moment), 'mm-mm'), '03-mm'],
  [timeFormat(''), timeFormat()],
  [timeFormat('soon'), ''],
  [dateTime(''), ''],
  [timeFormat(today()), timeFormat()],
])("writes the server's time: %s", (text, expected) => {
  expect(text).toBe(expected)
})

test.each([
  [0, '00秒'],
  [MINUTE - 1, '59秒'],
  [DAY + 5 * SECOND, '1天05秒'],
  [DAY + 2 * HOUR + 5 * MINUTE + 9 * SECOND, '1天02时05分09秒'],
])('a duration of %i ms is %s', (duration, text) => {
  expect(transTime(duration)).toBe(text)
})

test.each([
  [-1, 0, 0, 0],
  [0, '00时00分00秒', 0, 0],
  [999, '00时00分01秒', 0, 0],
  [5 * SECOND, '00时00分05秒', '00时00分05秒', '05秒'],
  [119.6 * SECOND, '00时02分00秒', '00时02分00秒', '02分00秒'],
  [HOUR, '01时00分00秒', '01时00分00秒', '01时00分00秒'],
  [DAY + HOUR + MINUTE + SECOND, '1天01时01分01秒', '1天01时01分01秒', '1天01时01分01秒'],
  [NaN, 0, 0, 0],
])('%i ms before the end', (left, plain, detail, short) => {
  expect(differenceTime(0, left)).toBe(plain)
  expect(differenceTimeDetail(0, left)).toBe(detail)
  expect(differenceTimePoppetTest(0, left)).toBe(short)
})

test('count-downs as parts', () => {
  expect(differenceTime(5000, 0, true)).toEqual([0, '00', '00', '00'])
  expect(differenceTimeDetail(0, DAY + 61 * SECOND, true)).toEqual([1, '00', '01', '01'])
})

test('records stand under their month', () => {
  const months = byMonth(['2026-03-02', '2026-03-01', '2025-03-31'].map((createTime) => ({ createTime })))
  expect(months.map(([month, records]) => [month, records.length])).toEqual([
    ['2026-03', 2],
    ['2025-03', 1],
  ])
})

afterEach(() => void vi.useRealTimers())
test.each([
  ['2026-12-31 17:00', '今天 17:00'],
  ['2027-01-01 17:00~18:00', '明天 17:00~18:00'],
  ['2027-01-07', '1月7日'],
  ['2026-12-30 09:00', '12月30日 09:00'],
  ['2025-12-31 09:00', '2025年12月31日 09:00'],
  ['', ''],
])('on the last day of 2026 people call %s %s', (time, said) => {
  vi.useFakeTimers({ now: Date.UTC(2026, 11, 31, 2) })
  expect(withDay(time)).toBe(said)
})
