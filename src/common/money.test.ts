/*
 * Pins down the arithmetic on amounts, the ways they are written and the reading of typed ones.
 * Results are compared exactly, so a tail such as 0.30000000000000004 would fail.
 */
import { expect, test } from 'vitest'
import { add, div, firstKnown, fixed, money, mul, orDash, plain, sub, typedAmount, type Amount } from './money'

type Operation = (x: Amount, y: Amount) => number

// An empty text adds as 0 but makes `mul` NaN, since only `mul` and `div` pass their operands
// through `known`. `toBe` takes NaN as equal to NaN.
test.each<[Operation, Amount, Amount, number]>([
  [add, 0.1, 0.2, 0.3],
  [add, 1.15, 2.3, 3.45],
  [add, 0.01, 0.14, 0.15],
  [add, '19.90', 0.1, 20],
  [add, -0.05, 0.15, 0.1],
  [sub, 1, 0.9, 0.1],
  [sub, 10.25, '0.05', 10.2],
  [sub, 0.1, 0.3, -0.2],
  [mul, 19.9, 3, 59.7],
  [mul, 1.15, 100, 115],
  [mul, -0.05, 2, -0.1],
  [div, 0.1, 5, 0.02],
  [div, 0.3, 0.1, 3],
  [div, 7, 1000, 0.007],
  [div, 12.5, 5, 2.5],
  [div, 1, 0, Infinity],
  [div, 0, 0, NaN],
  [add, undefined, 1, NaN],
  [add, 12.5, '', 12.5],
  [mul, '', 2, NaN],
])('%o of %s and %s is %s', (operation, x, y, result) => {
  expect(operation(x, y)).toBe(result)
})

// The three texts are those of `orDash`, `plain` and `money`, in that order.
test.each<[Amount, string, string, string]>([
  ['12.50', '12.50', '12.5', '12.50'],
  [0, '0', '0', '0.00'],
  ['0.00', '0.00', '0', '0.00'],
  ['面议', '面议', '面议', '--'],
  ['', '--', '--', '--'],
  [null, '--', '--', '--'],
  [NaN, '--', '--', '--'],
])('%j reads %s, or %s, or %s', (amount, ...written) => {
  expect([orDash(amount), plain(amount), money(amount)]).toEqual(written)
})

// 1.005 is stored a little below itself, so `fixed` gives "1.00" where `round` would give 1.01.
test('writes decimals as the stored value rounds', () => {
  expect(fixed(add(mul(12.5, 2), '6'), 2)).toBe('31.00')
  expect(fixed(1.005, 2)).toBe('1.00')
  expect(fixed('abc', 2)).toBe('NaN')
})

// Leading zeros vanish only above 1, else they shrink to one: "0012" becomes "12", "000" becomes
// "0" and "01" stays.
test.each([
  ['12.', '12.'],
  ['0012', '12'],
  ['00.5', '0.5'],
  ['.5', '0.5'],
  ['01', '01'],
  ['000', '0'],
  ['', ''],
  ['12,50', '12.50'],
  ['12。5', '12.5'],
  ['１２．５０', '12.50'],
  ['1,234.50', '1234.50'],
  ['1,234,567', '1234567'],
  ['¥ 100.00', '100.00'],
  ['￥99元', '99'],
  ['158 cm', '158'],
  ['48.5公斤', '48.5'],
  ['3件', '3'],
])('"%s" is an amount of %s', (typed, amount) => expect(typedAmount(typed)).toEqual({ amount, clear: true }))

// What follows the readable start decides: only digits ("12.345"), or neither digits nor Chinese
// characters ("12a"), leave that start; a mix such as the ".3" of "1.2.3" empties it.
test.each([
  ['1,234', ''],
  ['1.234,50', ''],
  ['12 50', ''],
  ['$100', ''],
  ['-5', ''],
  ['97斤', ''],
  ['3万', ''],
  ['1.2.3', ''],
  ['1.2.', '1.2'],
  ['12a', '12'],
  ['12.345', '12.34'],
  ['12345678901', '1234567890'],
])('"%s" may be something else, and leaves "%s"', (typed, amount) =>
  expect(typedAmount(typed)).toEqual({ amount, clear: false }),
)

test('a price of 0 is known, nothing and an empty text are none', () => {
  expect(firstKnown<Amount>(undefined, null, '', 0, 5)).toBe(0)
  expect(firstKnown<Amount>('', null)).toBeUndefined()
})
