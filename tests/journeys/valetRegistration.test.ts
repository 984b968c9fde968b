/*
 * Walks an agent through registering somebody else by phone number, then filling in a nickname,
 * and checks what the browser keeps and what is sent.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('an agent registers a customer and completes the profile', async () => {
  const app = await openApp({ path: '/pages/login/replaceRegister/choiceBrand', user: 'agent' })
  await app.screen.getByText('选TA').first().tap()
  await app.tap('我知道了')
  // Somebody who is a member already
  await app.type('手机号', '13800000001')
  await app.tap('获取验证码')
  await app.tap('重新输入')
  await app.type('手机号', '13900000077')
  await app.tap('获取验证码')
  await app.tap('语音验证码')
  await app.see(/请注意接听该号码来电/)
  await app.tap('好的')
  await app.type('验证码', (await app.backEnd('sms?mobile=13900000077')).code)
  await app.tap('注册')
  await app.see('代客注册成功')
  // The number typed above may stay neither in the address, nor in the history state, nor in
  // localStorage.
  expect(await app.page.evaluate(() => JSON.stringify([location.href, history.state, localStorage]))).not.toContain(
    '13900000077',
  )
  await app.tap('帮TA完善信息')
  await app.tap('昵称')
  await app.type('昵称', '小北')
  await app.tap('保存')
  await app.see('小北')
  // Arrays match only at equal length, so a second save would fail here too.
  expect(await app.requests('/user/agent/join/info')).toMatchObject([{ body: { nickName: '小北', id: '600020001' } }])
})
