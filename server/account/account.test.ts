import { expect, test } from 'vitest'
import { encipher } from '@/common/cipher'
import { shop } from '../testShop'
import { USER } from './users'

const PHONE = { member: '13800000001', next: '13912345678' }

test('a stolen login gets no new phone number; whoever has the old one does', async () => {
  const member = await (await shop())('member')
  const code = async (mobile: string) => (await member(`GET /dev/sms?mobile=${mobile}`)).code
  const change = async () =>
    (await member(`PUT /api/user/mobile/${PHONE.member}/86/${PHONE.next}/${await code(PHONE.next)}`)).msg
  await member(`GET /api/user/v2/mobile/checkNewMobile/code?mobile=${PHONE.next}&type=phone&countryCode=86`)
  expect(await change()).toBe('请先验证当前手机号')
  await member(`GET /api/mobile/code?mobile=${PHONE.member}&type=phone&countryCode=86`)
  await member(`GET /api/user/mobile/${PHONE.member}/86/${await code(PHONE.member)}/phone`)
  await change()
  expect((await member('GET /api/user/summary')).data.userVo.phone).toBe(PHONE.next)
})

test('a logout ends the token by which the login was renewed, too', async () => {
  const as = await shop()
  const [member, other] = [await as('member'), await as('vip')]
  const sign = encodeURIComponent(await encipher('grant_type=refresh_token&origin=123456&openId=123456'))
  const renew = ({ tokens }: typeof member) =>
    other(
      `POST /api/auth/oauth/token?grant_type=refresh_token&origin=123456&openId=123456&sign=${sign}&refresh_token=${tokens.refresh_token}&scope=server`,
    )
  await member('DELETE /api/auth/token/logout')
  expect(await renew(member)).toMatchObject({ code: 1 })
  expect(await renew(other)).toMatchObject({ access_token: expect.any(String) })
})

test('what somebody has written of himself is read by those who know him', async () => {
  const as = await shop()
  const birthdayOf = async (id: string, role: string) =>
    (await (await as(role))(`GET /api/user/own-info?id=${id}`)).data.user.birthday
  expect(await birthdayOf(USER.member, 'agent')).toBeTruthy()
  expect(await birthdayOf(USER.member, 'otherStaff')).toBe('')
})
