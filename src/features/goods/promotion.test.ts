import { afterEach, expect, test, vi } from 'vitest'
import { timeStamp } from '@/common/dates'
import { noteClock } from '@/platform/clock'
import { promotionRibbon, promotionState } from './promotion'

const promotion = { id: 1, startTime: '2025-05-01 10:00:00', endTime: '2025-05-02 10:00:00' }
afterEach(() => {
  vi.useRealTimers()
})

test.each([
  [0, '2025-05-01 12:00:00', 'before'],
  [1, '2025-05-01 09:59:59', 'before'],
  [1, '2025-05-01 10:00:00', 'running'],
  [1, '2025-05-02 10:00:00', 'running'],
  [1, '2025-05-02 10:00:01', 'over'],
  [2, '2025-05-01 12:00:00', 'over'],
  [3, '2025-05-01 12:00:00', undefined],
])('status %i at %s: %s', (status, now, state) => {
  expect(promotionState({ ...promotion, status }, timeStamp(now))).toBe(state)
})

test('the mark of a promotion whose end has passed meanwhile', () => {
  vi.useFakeTimers({ now: timeStamp('2025-05-03 00:00:00') })
  expect(promotionRibbon({ oneBuyPromotionVO: { ...promotion, status: 1 } })).toBe(
    '/static/images/score/oneyuanEnded.png',
  )
  expect(promotionRibbon({ oneBuyPromotionVO: null })).toBeUndefined()
})

test('it begins by the server, also on a phone that is half a minute behind', () => {
  vi.useFakeTimers({ now: timeStamp('2025-05-01 09:59:40') })
  noteClock(new Date(Date.now() + 30_000).toUTCString())
  expect(promotionState({ ...promotion, status: 1 })).toBe('running')
})
