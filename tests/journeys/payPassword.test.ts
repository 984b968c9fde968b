/*
 * Two journeys through the pages that set and change a payment password, each in an app opened for
 * it alone. Both type on the pad through one helper and wait for the page's answer before the next
 * entry. At the end they count the requests that the server received, so a password sent once too
 * often shows even where the screen looks right.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const FOLDER = '/pages/setting/payPassWord'
async function enter(app: App, password: string) {
  for (const digit of password) await app.tap(digit)
  await app.tap('确定')
}
const sent = async (app: App, method: string) =>
  (await app.requests('/user/payment-pwd')).filter((one) => one.method === method)

test('a payment password is typed twice, after a code', async () => {
  const app = await openApp({ path: `${FOLDER}/set/validateMob`, user: 'fresh' })
  await app.settled()
  // Where the server can't say whose phone it is by now, the code goes to the known one.
  await app.fail('GET /user/summary', { status: 500, times: 1 })
  await app.tap('获取验证码')
  await app.see(/\d+S/)
  const { code } = await app.backEnd('sms?mobile=13800000002')
  // The wrong code has to differ from the real one: if 111111 was sent, 222222 is typed.
  await app.type('验证码', code === '111111' ? '222222' : '111111')
  await app.tap('验证')
  await app.see('验证码错误')
  await app.type('验证码', code)
  await app.tap('验证')
  await app.see('设置6位数字支付密码')
  await enter(app, '234567')
  await app.see('6位密码不能为连续数字')
  await enter(app, '258036')
  await app.see('请再输入一次新密码')
  await enter(app, '258037')
  await app.see('两次密码不一致，请重试!')
  // A mismatch throws away the first entry too, so the new password is typed twice again.
  await enter(app, '258036')
  await app.see('请再输入一次新密码')
  await app.fail('POST /user/payment-pwd/:pwd', { drop: true, late: true, times: 1 })
  await enter(app, '258036')
  await app.see('支付密码设置成功!')
  expect(await sent(app, 'POST')).toHaveLength(1)
})

test('who remembers the old one needs no code, and no link leads past it', async () => {
  const app = await openApp({ path: `${FOLDER}/modify/setPayPwd`, user: 'member' })
  await app.tap('记得')
  await enter(app, '258036')
  await app.see('支付密码错误')
  await enter(app, '123456')
  await app.see('设置6位数字密码')
  await enter(app, '258036')
  await app.see('请再输入一次新密码')
  // Here the page doesn't settle the lost answer itself: it asks for patience, and the next entry
  // sends the second PUT.
  await app.fail('PUT /user/payment-pwd/:pwd', { drop: true, late: true, times: 1 })
  await enter(app, '258036')
  await app.see('请稍后再试')
  await enter(app, '258036')
  await app.see('支付密码重置成功!')
  expect(await sent(app, 'PUT')).toHaveLength(2)
})
