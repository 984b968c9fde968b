/*
 * Checks the rounding, clamping and escaping that growth values and their texts go through.
 */
import { expect, test } from 'vitest'
import { amountText, keepWhiteSpace, share } from './growth'

// Rounding works on the size and puts the sign back, so -0.2 becomes negative zero, which prints
// as "0".
test.each([
  [0, '0'],
  [12.6, '+13'],
  ['-30.00', '-30'],
  [-0.2, '0'],
])('a change of %s reads %s', (amount, text) => expect(amountText(amount)).toBe(text))

test.each([
  [50, 200, 0.25],
  [300, 200, 1],
  [-5, 200, 0],
  [5, 0, 0],
])('%s of %s fills %s of the bar', (now, sum, filled) => expect(share(now, sum)).toBe(filled))

test('blanks and line breaks are kept in the text, and tags stay whole', () =>
  expect(keepWhiteSpace('<p style="color: red">a b\r\nc\n1 < 2</p>')).toBe(
    '<p style="color: red">a&nbsp;b<br/>c<br/>1&nbsp;<&nbsp;2</p>',
  ))
