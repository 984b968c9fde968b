/*
 * Shows that steps avoid the binary tail of 0.1 + 0.2, and that a left field is clamped to its
 * range or, when empty, becomes 1.
 */
import { expect, test } from 'vitest'
import { settled, stepped } from './quantity'

test('a step leaves no decimal tail', () => {
  expect(stepped(0.2, 0.1, 1)).toBe(0.3)
  expect(stepped('3', 1, -1)).toBe(2)
})

test.each([
  ['', 1],
  [9, 5],
  [0, 1],
  ['4', 4],
])('leaving the field with "%s" settles on %s', (typed, quantity) => {
  expect(settled(typed, 1, 5)).toBe(quantity)
})
