/*
 * Tables of cases for who is shown bank cards, how phone and card numbers are masked, and which
 * problem a name to certify has. Each row goes straight into the function under test, and its last
 * value is the exact result expected.
 */
import { expect, test } from 'vitest'
import { maskCard } from './bankCard'
import { certificationProblem, earns, maskAccount } from './rules'

test.each([
  ['nobody knows', undefined, true],
  ['no brand', [], true],
  ['an ordinary member everywhere', [3, 3], false],
  ['a VIP customer in the second brand', [3, 2], true],
  ['a general agent', [1], true],
])('bank cards for %s: %s', (_, grades, shown) => {
  expect(earns(grades?.map((grade) => ({ grade })))).toBe(shown)
})

test.each([
  ['13812345678', '138****5678'],
  ['852-91234567', '852-912****4567'],
  [undefined, ''],
])('phone %s is shown as "%s"', (phone, shown) => {
  expect(maskAccount(phone)).toBe(shown)
})

// Nine digits are the fewest that get masked, five or more to hide and four to show; eight stay as
// they are.
test.each([
  ['6222 0212 3456 7890 123', '**** **** **** 0123'],
  ['123456789', '**** **** **** 6789'],
  ['12345678', '12345678'],
])('card %s is shown as "%s"', (number, shown) => {
  expect(maskCard(number)).toBe(shown)
})

/**
 * A form without problems; each row below spoils some fields of it. Where two are spoilt, the row
 * proves which is reported first.
 */
const whole = { realName: '林晓月', idCard: '11010519491231002x', idCardUser: 'a', idCardFront: 'b', idCardBack: 'c' }
test.each([
  [{}, ''],
  [{ idCard: '110105491231002' }, ''],
  [{ realName: '  ' }, '请填写真实姓名'],
  [{ idCard: ' ' }, '请填写身份证号码'],
  [{ idCard: '1101051949123100' }, '身份证格式错误'],
  [{ idCard: '11010519491231002Y' }, '身份证格式错误'],
  [{ idCardUser: '', idCardBack: '' }, '请填双手持的身份证'],
  [{ idCardFront: '', idCardBack: '' }, '请填身份证正面'],
  [{ idCardBack: '' }, '请填身份证背面'],
])('a name to certify with %o: "%s"', (change, problem) => {
  expect(certificationProblem({ ...whole, ...change })).toBe(problem)
})
