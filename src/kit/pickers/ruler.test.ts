/*
 * Takes starting values to their tick and back, and holds ticks within the scale.
 */
import { expect, test } from 'vitest'
import { rulerOf } from './ruler'

const weights = rulerOf(25, 200)
// A start outside the scale, such as 24, falls back to the middle.
test.each([
  ['max', 200],
  ['center', 112.5],
  ['0', 25],
  [64.3, 64.3],
  [24, 112.5],
])('asked for %s it starts at %s', (active, value) => {
  expect(weights.valueAt(weights.tickOf(weights.startAt(active)))).toBe(value)
})
test('pulled beyond its ends it reads them', () => {
  expect([-3, 1800].map((tick) => weights.valueAt(weights.within(tick)))).toEqual([25, 200])
})
