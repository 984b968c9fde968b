/*
 * Reads news and notices as a member and as a guest, and checks who is let in. The shared link is
 * taken from the clipboard and opened again, while the guest's path runs through a login by code
 * and must end at the notice he first asked for.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('news are read from the list and shared with a link that says who sent it', async () => {
  const app = await openApp({ path: '/pages/hotInfo/hotInfoList', user: 'member' })
  await app.tap('一杯好茶的正确泡法')
  await app.see('从一件小事开始')
  await app.tap('分享')
  await app.tap('复制链接')
  await app.see('链接复制成功，快去分享吧~')
  const link = new URL(await app.page.evaluate(() => navigator.clipboard.readText()))
  expect(Object.fromEntries(link.searchParams)).toMatchObject({ detailDate: '2', refereeId: '600010001' })

  // Only path and query are kept, so the link opens on the host under test whatever host it names.
  await app.page.goto(new URL(link.pathname + link.search, app.page.url()).href)
  await app.see('从一件小事开始')
})

test('a notice for members asks a guest to log in, and can be read afterwards', async () => {
  const app = await openApp({ path: '/pages/hotInfo/noticeClassification' })
  await app.tap('全部分类')
  await app.tap('活动通知')
  await app.tap(/^会员生日礼遇说明/)
  await app.see('密码登录')
  // Back means back, not the login once more.
  await app.back()
  await app.tap('去登录')
  await app.tap('我已阅读并同意')
  await app.type('手机号', '13800000001')
  await app.tap('获取验证码')
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  // The code is fetched from the back end, which can only have it after 获取验证码 was tapped.
  await app.type('验证码', (await app.backEnd('sms?mobile=13800000001')).code)
  await app.tap('登录')
  await app.see('生日当月，会员可在领券中心领取一张生日券。')
})

test('who may not read a notice is told so and led home', async () => {
  const app = await openApp({ path: '/pages/hotInfo/noticeDetail?id=99', user: 'member' })
  await app.see('该公告无查看权限')
  await app.tap('好的')
  await app.page.waitForURL('**/pages/tabBar/index')
})
