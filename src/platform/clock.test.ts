/*
 * Puts the phone's clock wrong with fake timers, hands reply dates to noteClock() and checks the
 * server's time that comes out.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { noteClock, presentMoment, serverNow } from './clock'

const MINUTE = 60_000
afterEach(() => {
  vi.useRealTimers()
})

test.each([
  ['behind', -10 * MINUTE],
  ['ahead', 10 * MINUTE],
])("a phone's clock that was %s is set right, and the server's time stays what it is", (_, ahead) => {
  const now = Date.UTC(2026, 4, 1)
  vi.useFakeTimers({ now: now + ahead })
  noteClock(new Date(now).toUTCString())
  vi.setSystemTime(now)
  vi.advanceTimersByTime(MINUTE)
  expect(serverNow()).toBe(now + MINUTE)
  // The ten-minute jump is over the 1000 ms allowed between two offsets, so the earlier reading is
  // dropped and this one alone sets the difference to 0.
  noteClock(new Date(now + MINUTE).toUTCString())
  expect([serverNow(), presentMoment()]).toEqual([now + MINUTE, now + MINUTE])
})

test.each([
  ['among many', [0, 0, 5000, 0, 0]],
  ['among the first', [5000, 0]],
])("one reply of a machine whose clock is wrong doesn't move the server's time: %s", (_, replies) => {
  // On another day each: what was heard before the phone's clock was set counts no more.
  const now = Date.UTC(2026, 5, replies.length)
  vi.useFakeTimers({ now })
  // Of five readings, sorted as -5000, 0, 0, 0, 0, the one at round(5 / 4) = 1 counts; of two it
  // is round(2 / 4) = 1, again a 0.
  for (const late of replies) noteClock(new Date(now + late).toUTCString())
  expect(serverNow()).toBe(now)
})
