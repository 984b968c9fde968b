/*
 * Checks the rules of the sign form and the letter from one complete form that passes. Rows of the
 * table overwrite a few of its fields and expect the first complaint, and the later tests look at
 * what is sent and at the guest's code.
 */
import { expect, test } from 'vitest'
import {
  basicProblem,
  emptyForm,
  furtherProblem,
  letterProblem,
  signRequest,
  upgradeProblem,
  type Entries,
} from './rules'

const filled: Entries = {
  ...emptyForm(),
  signUserId: '140000001',
  phone: '19012345678',
  realName: '林晓月',
  idCard: '33010619920518000X',
  weixin: 'yue',
  upGradeName: '打款',
  isPay: 1,
  payModeName: '微信',
  payerName: '林',
  payMoney: '1',
  payAccount: 'a',
  payTime: '2025-01-01',
  pictures: ['a', 'b'],
  emergencyContact: '林',
  countryCode: '852',
  emergencyContactPhone: '61234567',
  region: '浙江省-杭州市-西湖区',
  agentDistrictId: 110,
}

test.each<[Partial<Entries>, string]>([
  [{}, ''],
  [{ phone: '61234567' }, '请输入正确的手机号码'],
  [{ phone: '13800000001x', realName: '' }, '请输入正确的手机号码'],
  [{ realName: '林，月' }, '请输入正确的姓名'],
  [{ realName: '阿依古丽·买买提' }, ''],
  [{ idCard: '12345' }, '请输入正确的身份证号'],
  [{ mail: 'a@b' }, '请输入正确的邮箱'],
  [{ pictures: [] }, '请上传打款截图'],
  [{ pictures: [], payerName: '', isPay: 0 }, ''],
  [{ countryCode: '86' }, '请输入正确的紧急联系方式'],
])('a sign form with %j: "%s"', (more, problem) => {
  const form = { ...filled, ...more }
  // The three checks are chained, so the earliest complaint wins: with a wrong phone and no name,
  // the phone is told.
  expect(basicProblem(form) || upgradeProblem(form) || furtherProblem(form)).toBe(problem)
})

test('what was typed about a payment or a district is sent only where it belongs', () => {
  const about = { brandId: 1, signType: 2, submitUserId: 3 }
  expect(signRequest(filled, about, true)).toMatchObject({
    payImage: 'a,b',
    agentDistrictId: 110,
    phone: '19012345678',
    emergencyContactPhone: '852-61234567',
    city: '杭州市',
  })
  // The pattern catches keys that begin with "pay" or end in "DistrictId". `isPay` and
  // `agentDistrictIds` match neither and may be sent regardless.
  expect(
    Object.keys(signRequest({ ...filled, isPay: 0 }, about, false)).filter((key) => /^pay|DistrictId$/.test(key)),
  ).toEqual([])
})

test('only a guest needs a code for a letter', () => {
  const letter = {
    feedbackTypeName: '其他',
    realName: '林',
    phone: '13800000001',
    countryCode: '86',
    code: '',
    email: "o'k@a.cn",
    feedbackContent: '好',
  }
  expect([letterProblem(letter, true), letterProblem(letter, false)]).toEqual(['请输入验证码', ''])
})
