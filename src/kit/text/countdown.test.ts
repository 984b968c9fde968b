import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { noteClock } from '@/platform/clock'
import { useCountdown } from './countdown'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

test('shows every second once, ends once, and a new start replaces the old one', () => {
  const end = vi.fn()
  const { left, start } = effectScope().run(() => useCountdown(end))!
  start(Date.now() + 60_000)
  vi.advanceTimersByTime(700)
  start(Date.now() + 2300)
  const seen = [left.value]
  for (let tenth = 0; tenth < 40; tenth++) {
    vi.advanceTimersByTime(100)
    if (seen.at(-1) !== left.value) seen.push(left.value)
  }
  expect(seen).toEqual([3000, 2000, 1000, 0])
  expect(end).toHaveBeenCalledOnce()
})

test('a moment that is over ends nothing', () => {
  const end = vi.fn()
  effectScope()
    .run(() => useCountdown(end))!
    .start(Date.now() - 1)
  vi.advanceTimersByTime(5000)
  expect(end).not.toHaveBeenCalled()
})

test('dies with its component', () => {
  const end = vi.fn()
  const scope = effectScope()
  scope.run(() => useCountdown(end))!.start(Date.now() + 1000)
  scope.stop()
  vi.advanceTimersByTime(5000)
  expect(end).not.toHaveBeenCalled()
})

test("the server's moment ends when it has come there too, though the phone's clock is ahead", () => {
  const end = vi.fn()
  noteClock(new Date(Date.now() - 2000).toUTCString(), Date.now())
  effectScope()
    .run(() => useCountdown(end))!
    .start(Date.now() + 1000)
  vi.advanceTimersByTime(2900)
  expect(end).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1200)
  expect(end).toHaveBeenCalledOnce()
})
