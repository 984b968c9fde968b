/*
 * Checks how phone numbers are kept, looked up, read from typed or pasted text, masked and
 * refused. The tables for masks and problems call the functions while they are built, so their
 * rows already hold results to compare. Towards the end the table of dial codes is held against
 * the pattern that reads them, so a new entry has to suit both.
 */
import { expect, test } from 'vitest'
import { dialCodes } from './dialCodes'
import {
  accountPhone,
  barePhone,
  codeProblem,
  dealPhone,
  hideMobile,
  hidePhone,
  lookUp,
  namedCode,
  passwordProblem,
  phoneProblem,
  splitPhone,
  typedPerson,
  typedPhone,
} from './phone'

test.each([
  ['13812345678', '86', '13812345678'],
  ['12345678', '852', '852-12345678'],
])('%s with +%s is kept as %s', (phone, countryCode, account) => {
  expect(accountPhone(phone, countryCode)).toBe(account)
  expect(splitPhone(account)).toEqual({ phone, countryCode })
})

// `ask` knows a single account here and answers null to anything else. The text itself is tried
// first, then once more with the 0 added or dropped. With 39 the 0 belongs to the number, and an
// id counts as a mainland number, so neither gets a second try.
test.each([
  ['81-9012345678', '81-09012345678', true],
  ['81-09012345678', '81-9012345678', true],
  ['39-612345678', '39-0612345678', false],
  ['140000001', '0140000001', false],
])('who looks for %s finds the account of %s: %s', async (text, account, isFound) => {
  expect(await lookUp(text, async (asked) => (asked === account ? account : null))).toBe(isFound ? account : undefined)
})

// The code goes before the 0 does: "+600123456789" becomes "0123456789", then "123456789". A code
// other than the chosen one stays with its plus, as in the last row.
test.each([
  ['138 1234-5678', '86', '13812345678'],
  ['+86 138 1234 5678', '86', '13812345678'],
  ['008613812345678', '86', '13812345678'],
  ['１３８ 1234 5678', '86', '13812345678'],
  ['\u202A+86 138 1234 5678\u202C', '86', '13812345678'],
  ['8612 3456', '852', '86123456'],
  ['+852 6123 4567', '852', '61234567'],
  ['012 345 6789', '60', '123456789'],
  ['+60 (0)12-345 6789', '60', '123456789'],
  ['06 1234 5678', '39', '0612345678'],
  ['+852 6123 4567', '60', '+85261234567'],
])('"%s" with +%s is typed as %s', (text, countryCode, phone) => {
  expect(typedPhone(text, countryCode)).toBe(phone)
})

// Only the first hyphen is kept, after the dial code; later ones merely group digits. "852-" keeps
// its hyphen so that typing can go on.
test.each([
  ['+86 138 1234 5678', '13812345678'],
  ['86-13812345678', '13812345678'],
  ['138-1234-5678', '13812345678'],
  ['140 000 001', '140000001'],
  ['ID：140000001', '140000001'],
  ['+852 6123 4567', '852-61234567'],
  ['852-6123-4567', '852-61234567'],
  ['852-', '852-'],
  ['1-310-555-1234', '1-3105551234'],
])('"%s" looks for %s', (text, person) => {
  expect(typedPerson(text)).toBe(person)
  // The same comes out of it key by key.
  expect([...text].reduce((typed, key) => typedPerson(typed + key), '')).toBe(person)
})

test.each([
  '+86 138-1234-5678',
  '电话：+86 138-1234-5678',
  '13812345678（微信同号）',
  '林晓月 138 1234 5678',
  '(138) 1234-5678',
  '+86 (138) 1234 5678',
])('"%s" looks for its phone number', (text) => {
  expect(barePhone(text)).toBe('13812345678')
})

// A mainland number doesn't count within something longer: letters or another dial code before it,
// or more digits after it, leave the text whole, down to its full-width digits.
test.each(['维生素 C １', '138 号', 'SF13812345678', '1381 2345 6780 0012', '+1 310 555 1234', '852-13812345678'])(
  '"%s" is looked for as it stands',
  (text) => {
    expect(barePhone(text)).toBe(text)
  },
)

// A dial code overrides `head` and `tail`, so 5 and 5 still keep two digits at each end. With a
// `codeRule` of 1 the hyphen is masked like any character.
test.each([
  [dealPhone('13812345678'), '138****5678'],
  [dealPhone('13812345678', 0, 2), '*********78'],
  [dealPhone('852-12345678', 5, 5), '852-12****78'],
  [dealPhone('852-12345678', 3, 4, 1), '852*****5678'],
  [dealPhone(''), undefined],
  [hidePhone('13812345678'), '138****5678'],
  [hidePhone('1381234567'), '1381234567'],
  [hidePhone('852-12345678'), '852-12345678'],
  [hideMobile('86-13812345678'), '86-138****5678'],
  [hideMobile('852-123456'), '852-123456'],
  [hideMobile('852-1234567'), '852-1234567'],
])('a masked phone number: %s', (masked, expected) => {
  expect(masked).toBe(expected)
})

// "000" parses to 0 and so counts as empty, while "13812345678a" parses and fails only at the
// pattern.
test.each([
  [phoneProblem('13812345678'), ''],
  [phoneProblem(''), '手机号不能为空'],
  [phoneProblem('000'), '手机号不能为空'],
  [phoneProblem('12812345678'), '手机号码有误'],
  [phoneProblem('13812345678a'), '手机号码有误'],
  [phoneProblem('123456', '852'), ''],
  [phoneProblem('12345', '852'), '手机号码有误'],
  [codeProblem(''), '验证码不能为空'],
  [codeProblem('12345a'), '验证码输入有误'],
  [codeProblem('012345'), ''],
  [passwordProblem(''), '密码不能为空'],
  [passwordProblem('abc 123'), '密码中不可输入空格'],
  [passwordProblem('12345'), '密码为6-20位数字、字母或符号组成'],
  [passwordProblem('a'.repeat(21)), '密码为6-20位数字、字母或符号组成'],
  [passwordProblem('a'.repeat(20)), ''],
])('"%s"', (problem, expected) => {
  expect(problem).toBe(expected)
})

test('every entry of the dial codes can be read', () => {
  const entries = dialCodes.flatMap(({ data }) => data)
  expect(entries.filter(({ name, tel }) => !name || !/^\d{1,4}$/.test(tel))).toEqual([])
  expect(entries).toContainEqual({ name: '中国', tel: '86' })
  // The code read must be exactly the entry's own, so one that the pattern cuts shorter, reads
  // longer or misses is listed in the failure.
  expect(entries.filter(({ tel }) => namedCode(`+${tel} 555 1234`) !== tel)).toEqual([])
})
// "00" stands for a plus only before a digit from 1 to 9.
test('zeros name no dial code', () => {
  expect(namedCode('000 0000')).toBeUndefined()
})
