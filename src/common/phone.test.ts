import { expect, test } from 'vitest'
import { dialCodes } from './dialCodes'
import {
  accountPhone,
  codeProblem,
  dealPhone,
  hideMobile,
  hidePhone,
  passwordProblem,
  phoneProblem,
  splitPhone,
  typedPhone,
} from './phone'

test.each([
  ['13812345678', '86', '13812345678'],
  ['12345678', '852', '852-12345678'],
])('%s with +%s is kept as %s', (phone, countryCode, account) => {
  expect(accountPhone(phone, countryCode)).toBe(account)
  expect(splitPhone(account)).toEqual({ phone, countryCode })
})

test.each([
  ['138 1234-5678', '86', '13812345678'],
  ['+86 138 1234 5678', '86', '13812345678'],
  ['008613812345678', '86', '13812345678'],
  ['8612 3456', '852', '86123456'],
])('"%s" with +%s is typed as %s', (text, countryCode, phone) => {
  expect(typedPhone(text, countryCode)).toBe(phone)
})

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
})
