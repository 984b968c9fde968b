/*
 * Drives the shop through its HTTP calls to check who may get hold of a registrant. One test uses
 * up the tries at a phone and then moves the clock, the other adds a person to a customer's card
 * with and without naming the customer.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const PERSONS = '/api/mall/stem-cells/reinfusion-persons'

test('a registrant’s phone can’t be found by trying', async () => {
  const fresh = await (await shop())('fresh')
  const share = (phone: string) =>
    fresh(`POST ${PERSONS}/saveValidPhone`, {
      realName: '林晓月',
      idCard: '990101199205180021',
      countryCode: '86',
      phone,
    })
  for (const digit of '12345') expect((await share(`138000${digit}0001`)).msg).toBe('手机号不正确，请重新输入')
  // The right phone is refused too, since five wrong ones came before it.
  expect((await share('13800000001')).msg).toBe('错误次数过多，请24小时后再试')
  expect((await fresh(`GET ${PERSONS}/5101`)).msg).toBe('挂号人不存在')
  // 1441 minutes, one more than the 24 hours of the lock.
  await fresh('POST /dev/clock', { minutes: 24 * 60 + 1 })
  expect((await share('13800000001')).data).toBe('5101')
})

test.each([
  [undefined, { msg: '只能绑定卡主的挂号人' }],
  [USER.member, { code: 0 }],
])('an agent adds a person to a customer’s card only as the customer’s (for %s)', async (proxyUserId, reply) => {
  const agent = await (await shop())('agent')
  const person = { realName: '许安宁', idCard: '99010119800101002X', countryCode: '86', phone: '13900002601' }
  expect(
    await agent(`POST ${PERSONS}/save`, { ...person, userCardId: 650001, userCardType: 1, proxyUserId }),
  ).toMatchObject(reply)
})
