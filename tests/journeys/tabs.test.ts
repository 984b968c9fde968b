/*
 * Checks the main tabs: what they show after a login, when a call fails, without a network and
 * once the login has ended. Failures are set at the opening or later with app.fail; where a tab is
 * to ask anew, the test leaves it and shows it again. Amounts stay masked until 显示金额 is tapped.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

const MY = '/pages/tabBar/my'

test('a login on the my tab: counts, and the orders behind them', async () => {
  const app = await openApp({ path: MY })
  await app.see('未登录')
  await app.tap('待付款')
  await app.see('您还未登录，请先登录!')
  await app.tap('去登录')
  await app.tap('我已阅读并同意')
  await app.type('手机号', '13800000001')
  await app.tap('获取验证码')
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  // The code has to be fetched after 获取验证码, since that tap has it sent.
  await app.type('验证码', (await app.backEnd('sms?mobile=13800000001')).code)
  await app.tap('登录')
  await app.see('林晓月')
  await app.see('****')
  await app.tap('显示金额')
  await app.see('300.00')
  const unpaid = app.screen.getByRole('button', { name: /待付款/ })
  await expect.poll(() => unpaid.textContent()).toBe('1待付款')
  await unpaid.tap()
  await app.see('¥198.00')
  await app.see('付款')
})

test('goods of the mall go into the cart, and its tab counts them', async () => {
  const app = await openApp({ path: '/pages/tabBar/mall', user: 'member' })
  const classes = app.screen.getByRole('navigation', { name: '分类' })
  await classes.getByRole('button', { name: '宝贝日常' }).tap()
  await expect.poll(async () => (await app.screen.getByText('婴儿润肤霜 100g').boundingBox())!.y).toBeLessThan(200)
  // The selector leaves out pages that are inert, leaving or covering, so it's the visible one
  // that scrolls. Each poll scrolls to 200 pixels again and then reads which class is marked.
  const scrollUp = () =>
    app.page.evaluate(() => document.querySelector('.page:not([inert], .leave, .cover) > .scroll')!.scrollTo(0, 200))
  // The page may still be gliding to the tapped class.
  await expect.poll(() => scrollUp().then(() => classes.locator('[aria-current]').textContent())).toBe('焕新护肤')
  await app.tap('把茉莉绿茶 80g加入购物车')
  // The number starts at 1; one more makes the 2 that the cart's tab must show, so pieces are
  // counted, not kinds.
  await app.tap('增加')
  await app.tap('加入购物车')
  await app.see('加入购物车成功')
  await expect.poll(() => app.screen.getByRole('link', { name: /购物车/ }).textContent()).toMatch(/2/)
  await app.tap(/购物车$/)
  await app.see('茉莉绿茶 80g')
})

test('what one call fails to bring keeps nothing else from the my tab', async () => {
  const app = await openApp({
    path: MY,
    user: 'member',
    failing: { 'GET /user/summary': { status: 500 }, 'GET /user/finance/v2': { drop: true } },
  })
  await expect.poll(() => app.screen.getByRole('button', { name: /待付款/ }).textContent()).toBe('1待付款')
  await app.see('林晓月')
})

test('nothing of a user is left when the login ends', async () => {
  const app = await openApp({ path: MY, user: 'vip' })
  await app.see(/VIP身份】将于/)
  await app.tap('显示金额')
  await app.see('1500.00')
  // Set after the first summary has been read, so the login ends while private figures are on the
  // screen. Going to 首页 and back makes the tab ask again and meet the 401.
  await app.fail('GET /user/summary', { status: 401, body: { code: 1, msg: '令牌已过期' } })
  await app.tap('首页')
  await app.tap('我的')
  await app.see('令牌已失效，请重新登录')
  await app.tap('确定')
  await app.see('未登录')
  await app.miss(/1500\.00|王雨桐|VIP身份/)
  expect(await app.page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/1500\.00|王雨桐/)
})

test('without a network the tabs show what they know, and say so', async () => {
  const app = await openApp({ path: '/pages/tabBar/mall', user: 'member' })
  await app.see('芦荟舒缓保湿精华水 150ml')
  await app.page.context().setOffline(true)
  await app.see('无法连接到网络，请检查网络设置')
  await app.see('芦荟舒缓保湿精华水 150ml')
  await app.page.context().setOffline(false)
  await app.miss('无法连接到网络，请检查网络设置')
})

test('what a tab could not fetch comes when it is shown again', async () => {
  const menu = 'GET /content/navigate/list/:place'
  const app = await openApp({ failing: { [menu]: { status: 500 } } })
  await app.tap('我的')
  await app.see('未登录')
  await app.settled()
  await app.fail(menu)
  await app.tap('首页')
  await app.see('门店服务')
})
