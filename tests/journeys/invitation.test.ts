import { expect, test } from 'vitest'
import { logsIn } from './logsIn'
import { openApp } from './phone'

test("an invitation leads to a registration with its sender as referee, also while others can't register", async () => {
  const app = await openApp({
    path: '/pages/register/H5-teamInvited?refereeId=600010004',
    settings: { registerSwitch: ['on'] },
  })
  await app.tap('没有账号，立即加入')
  await app.see('邀请您加入泓屿云养')
  await app.type('手机号', '13800000001')
  await app.tap('获取验证码')
  await app.see('该手机号已注册，请直接登录')
  await app.type('手机号', '13900000055')
  await app.tap('获取验证码')
  await app.see(/\d+s后重新获取/)
  await app.type('验证码', (await app.backEnd('sms?mobile=13900000055')).code)
  await app.tap('我已阅读并同意')
  await app.tap('提交注册')
  await app.see('注册成功')
  expect(await app.requests('/user/v2/register-login')).toMatchObject([{ body: { refereeId: '600010004' } }])
})

test('who is invited and has an account is led on into the app, not back to the invitation', async () => {
  const app = await openApp({ path: '/pages/register/H5-teamInvited?refereeId=600010004' })
  await app.tap('已有账号，立即登录')
  await logsIn(app, '13800000001')
  await app.page.waitForURL('**/tabBar/index')
})

test('a poster says when there is no inviter, and is drawn without the picture of one', async () => {
  const app = await openApp({ path: '/pages/register/H5-invite-poster?refereeId=600000000', user: 'agent' })
  await app.see('没有找到邀请人')
  await app.tap('返回')
  await app.page.route('**/people/**', (route) => route.abort())
  await app.page.goto(`${new URL(app.page.url()).origin}/pages/register/H5-invite-poster?refereeId=600010004`)
  await app.screen.getByAltText('邀请海报').waitFor()
})
