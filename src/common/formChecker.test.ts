import { expect, test } from 'vitest'
import { formChecker, type Rule } from './formChecker'

test.each<[Rule['checkType'], string | undefined, string[], string[]]>([
  ['string', '1,6', ['张三', ' 123456 '], ['', '   ', '1234567']],
  ['newString', '0,3', ['', '123'], ['1234']],
  ['int', '1,6', ['123456'], ['', '12a', '1234567']],
  ['zipcode', undefined, ['000000'], ['12345', '1234567', '12345a']],
  ['phoneno', undefined, ['13812345678'], ['12812345678', '1381234567']],
  ['bankcard', undefined, ['6222021234567890123'], ['6222', '622202123456789012a']],
  ['idcard', undefined, ['11010519491231002X', '11010519491231002x'], ['110105194912310021', '11010519491231002']],
])('%s %s', (checkType, checkRule, right, wrong) => {
  const accepts = (value: string) =>
    formChecker.check({ value }, [{ name: 'value', checkType, checkRule, errorMsg: '错误' }])
  expect(right.map(accepts)).toEqual(right.map(() => true))
  expect(wrong.map(accepts)).toEqual(wrong.map(() => false))
})

test('tells the first mistake only, and forgets it', () => {
  const rules: Rule[] = [
    { name: 'code', checkType: 'string', checkRule: '1,6', errorMsg: '请输入验证码' },
    { name: 'code', checkType: 'zipcode', errorMsg: '请输入正确的验证码' },
  ]
  const tell = (form: object) => {
    formChecker.check(form, rules)
    return formChecker.error
  }
  expect([{}, { code: '12' }, { code: '123456' }].map(tell)).toEqual(['请输入验证码', '请输入正确的验证码', ''])
})
