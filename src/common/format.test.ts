/*
 * Checks how amounts and counts are written for display. Each table feeds one formatter, or both
 * halves of an amount together.
 */
import { expect, test } from 'vitest'
import { firstMoney, numMoreThousand, secondMoney, setNumFormat, switchNums } from './format'

test.each([
  [1000, '1,000'],
  ['999', '999'],
  [-1234.5, '-1,234.5'],
  [-123, '-123'],
  [1234567.891, '1,234,567.891'],
  ['0.12345', '0.12345'],
  [undefined, '--'],
])('thousands of %s', (value, text) => {
  expect(setNumFormat(value)).toBe(text)
})

// Below 10000 the count comes back as a number, and `toBe` tells 9999 from '9999'.
test.each([
  [0, ''],
  [9999, 9999],
  [10000, '1w'],
  [29999, '2w'],
  [9999999, '999w'],
  [10000000, '1kw'],
  [123456789, '12kw'],
])('a count of %i', (count, text) => {
  expect(numMoreThousand(count)).toBe(text)
})

// 123456789 over 10 ** 7 gives 12 and its next digit is 3, so "12.3kw"; 10500 has a 0 there and
// gets no decimal.
test.each([
  [0, '0'],
  [9999, '9999'],
  [10500, '1w'],
  [123456, '12.3w'],
  [99999999, '9999.9w'],
  [100000000, '10kw'],
  [123456789, '12.3kw'],
])('%i on a post', (count, text) => {
  expect(switchNums(count)).toBe(text)
})

test.each([
  ['1,234.50', '1,234', '50'],
  [12.5, '12', '5'],
  [100, '100', '00'],
  ['', '0', '00'],
  [0, '0', '00'],
])('%s in two halves', (amount, first, second) => {
  expect([firstMoney(amount), secondMoney(amount)]).toEqual([first, second])
})
