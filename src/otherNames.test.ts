// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getObjType, immediateThrottle } from '@/common/util'
import * as pages from '@/platform/pages'
import {
  createInterval,
  debounce,
  differenceTimeOne,
  differenceTimePackage,
  farmLevelsSwitch,
  findStringIndex,
  fnThrottle,
  formatTime,
  getArrDiff,
  isNull,
  masterLevelsSwitch,
  secondMoneySH,
  spliceById,
} from './otherNames'

// isNull first asks getObjType for 'object', so an empty list, null and an empty text all answer
// false.
test('only a record without keys is empty', () => {
  expect([{}, { 0: '' }, [], null, undefined, ''].map(isNull)).toEqual([true, false, false, false, false, false])
  expect([/a/, new Date(), new Map(), null].map(getObjType)).toEqual(['regExp', 'date', undefined, 'null'])
})

test('lists', () => {
  // The two ids that match lie side by side: a loop that removed them front to back would skip the
  // second.
  const lines = [{ id: 1 }, { id: '1' }, { id: 2 }]
  spliceById(lines, '1')
  expect(lines).toEqual([{ id: 2 }])
  expect(getArrDiff([3, 1, 3], [2, 1])).toEqual([3, 1, 2])
  expect(findStringIndex('a-b-c', '-')).toEqual([2, 4])
  // Matches do not overlap: 'aaa' splits into '' and 'a', so the only end is 0 + 2.
  expect(findStringIndex('aaa', 'aa')).toEqual([2])
  expect(findStringIndex('abc', '')).toEqual([])
})

test('levels, amounts and moments', () => {
  // One is added to the rank before the lookup: 0 takes the first name, 3 becomes 4 and runs past
  // the three names.
  expect([0, 3, -1].map(masterLevelsSwitch)).toEqual(['非导师', undefined, ''])
  expect(farmLevelsSwitch('4')).toBe('三级有机大使')
  // '12.50' passes through Number and becomes 12.5, hence '5' and not '50'.
  expect(['12.50', '100.00', ''].map(secondMoneySH)).toEqual(['5', '', '00'])
  expect(formatTime(new Date(2024, 2, 5, 8, 7, 6).getTime())).toBe('2024-3-5 08:07:06')
  expect(formatTime(null)).toBeNull()
})

const HOUR = 3_600_000
// 119.6 seconds count as two full minutes. From a day on the text drops the seconds, while the
// parts drop the day.
test.each([
  [999, 0, 0],
  [119_600, '00时02分00秒', ['00', '02', '00']],
  [25 * HOUR + 61_000, '1天01时01分', ['01', '01', '01']],
  [NaN, 0, 0],
])('%i ms before the end', (left, text, parts) => {
  expect(differenceTimeOne(0, left)).toBe(text)
  expect(differenceTimePackage(0, left)).toEqual(parts)
})

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('which calls get through, and when', () => {
  const runs: Record<string, string[]> = { debounce: [], immediateThrottle: [], fnThrottle: [] }
  // The faked clock also drives Date.now, so the offsets are exact.
  const started = Date.now()
  const note = (name: string) => (call: string) => {
    runs[name]!.push(`${call}@${Date.now() - started}`)
  }
  const wrapped = [
    debounce(note('debounce'), 500),
    immediateThrottle(note('immediateThrottle'), 500),
    fnThrottle(note('fnThrottle'), 500),
  ]
  for (const [call, pause] of [
    ['a', 100],
    ['b', 1100],
    ['c', 900],
  ] as const) {
    // The calls come at 0, 100 and 1200 ms. fnThrottle last ran at 600, so c is more than 500 ms
    // later and runs at once.
    for (const one of wrapped) one(call)
    vi.advanceTimersByTime(pause)
  }
  expect(runs).toEqual({
    debounce: ['b@600', 'c@1700'],
    immediateThrottle: ['a@0', 'c@1200'],
    fnThrottle: ['b@600', 'c@1200'],
  })
})

test('a count-down ends by itself or with its page', () => {
  // Pages are compared by identity, so two empty objects are enough.
  const [own, other] = [{}, {}] as pages.Page[]
  const open = vi.spyOn(pages, 'currentPages').mockReturnValue([own!])
  const [endless, short] = [vi.fn(), vi.fn(() => true)]
  createInterval(endless)
  createInterval(short)
  vi.advanceTimersByTime(2000)
  open.mockReturnValue([own!, other!])
  vi.advanceTimersByTime(5000)
  // Two ticks on its own page and one more at 3000 ms: the tick runs before the page is compared.
  expect(endless).toHaveBeenCalledTimes(3)
  expect(short).toHaveBeenCalledTimes(1)
})
