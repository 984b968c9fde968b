/*
 * Checks which typed ids and phones may be searched for, and which found customers are warned
 * about or stopped. Ordering and booking judge the same person side by side, because their wording
 * and the order of their checks differ.
 */
import { expect, test } from 'vitest'
import { valetWarning } from '@/features/cards/valet/useCustomerSearch'
import { customerSearchWarning, validateUserIdOrPhone } from './choosing'

// Nine digits must begin with 140, while shorter ids such as 1234567 pass.
test.each([
  ['', '请输入ID号或手机号'],
  ['0123', '请输入正确的ID号/手机号'],
  ['-13800000001', '请输入正确的ID号/手机号'],
  ['138a', '请输入正确的ID号/手机号'],
  ['86-12800000001', '手机号码有误，请重新输入'],
  ['86-13800000001', ''],
  ['81-12345', '国际用户手机号有误'],
  ['81-09012345678', ''],
  ['12800000001', '请输入正确的手机号码'],
  ['16200000001', ''],
  ['150000001', '请输入正确的id号'],
  ['140000001', ''],
  ['1234567', ''],
])('a search for "%s"', (text, problem) => expect(validateUserIdOrPhone(text)).toBe(problem))

/**
 * The number 1 here meets the string '1' below, so ids must be compared as strings. In the second
 * case a store account shares this phone: ordering names the store account first, booking the
 * agent himself.
 */
const me = { id: 1, phone: '13800000009' }
test.each([
  [{ id: '1', phone: '' }, '不能代自己补单', '代客预约，不能代自己预约', true],
  [{ id: 2, phone: me.phone, isStoreAppUser: 1 }, '此用户为门店账号，无法代TA补单', '代客预约，不能代自己预约', true],
  [
    { id: 2, phone: '', isStoreAppUser: 1, isProxyable: 0 },
    '此用户为门店账号，无法代TA补单',
    '此用户为门店账号，无法代TA预约',
    true,
  ],
  [{ id: 2, phone: '', isProxyable: 0 }, '此用户非您团队成员，谨慎代TA补单', '此用户非您团队成员，谨慎代TA预约', false],
])('the warnings about %o', (person, ordering, booking, stops) => {
  expect(customerSearchWarning(person, me, '补单')).toEqual({ text: ordering, stops })
  expect(valetWarning(person, me, '预约')).toEqual({ text: booking, stops })
})
