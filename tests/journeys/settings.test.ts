/*
 * Walks through the settings of an account: logging out, cancelling it, changing phone and
 * passwords, profile, WeChat, bank cards and privacy. The tests look less at the screens than at
 * what remains: leftBehind gathers what the phone stores and shows into one text, and forgotten
 * searches it for traces of the agent. Codes are read from the back end by number, which also
 * shows where they were sent. Calls are made to fail, hang or lose their answer, and further
 * windows or phones check that all of them agree.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const HUB = '/pages/setting/passWord/passWordSafe'
const path = ({ page }: App) => page.evaluate(() => location.pathname)
/**
 * Pages change some time after a tap, so the path is polled and not read once.
 */
const arrivesAt = (app: App, where: string) => expect.poll(() => path(app)).toBe(where)
const smsTo = async (app: App, mobile: string) => (await app.backEnd(`sms?mobile=${mobile}`)).code as string

/** Everything that the phone keeps, and every page that back and forward could lead to. */
const leftBehind = ({ page }: App) =>
  page.evaluate(async () => {
    // Of the database only the keys are listed, not what is stored under them. A database without
    // the store counts as empty.
    const files = await new Promise<string[]>((resolve) => {
      const request = indexedDB.open('app', 1)
      request.onsuccess = () => {
        const keys = request.result.objectStoreNames.contains('values')
          ? request.result.transaction('values').objectStore('values').getAllKeys()
          : undefined
        if (keys) keys.onsuccess = () => resolve(keys.result.map(String))
        else resolve([])
      }
    })
    // Everything becomes one string, so that a trace is found wherever it stands, in the address,
    // in a nested state or on the screen.
    return JSON.stringify([
      location.href,
      history.state,
      { ...localStorage },
      { ...sessionStorage },
      files,
      document.body.innerText,
    ])
  })
/** Nothing of the agent: id, phone, name, the ids of orders. */
async function forgotten(app: App) {
  const left = await leftBehind(app)
  // The phone number is searched for both in full and masked, since a masked one left on a page
  // would also give the user away. The trace is passed as the message, so a failure tells which
  // one was found.
  for (const trace of ['600010004', '13800000004', '138****0004', '李建国', 'access.6'])
    expect(left, trace).not.toContain(trace)
}

/** An agent who has looked around: tabs, an order list and the settings are open. */
async function agent(world: object = {}) {
  // What world holds comes last and wins, so a caller can also replace the user.
  const app = await openApp({ user: 'agent', ...world })
  await app.tap('我的')
  await app.see('李建国')
  await app.tap('设置')
  return app
}

test('logging out without a network leaves nothing of the user, also not ahead in the history', async () => {
  const app = await agent()
  await app.tap('账号与安全')
  await app.see('138****0004')
  await app.back()
  await app.see('退出登录')
  // Cut off before the logout, so the server can't help: whatever is cleared is cleared by the
  // phone itself.
  await app.page.context().setOffline(true)
  await app.tap('退出登录')
  await app.tap('确定')
  await arrivesAt(app, '/pages/tabBar/index')
  await forgotten(app)
  // Going forward must find nothing of the old visit. It may also run into its timeout, which is
  // no failure; the path is what counts.
  await app.page.goForward({ timeout: 500 }).catch(() => {})
  expect(await path(app)).toBe('/pages/tabBar/index')
  await app.page.context().setOffline(false)
  await app.tap('我的')
  await app.see('未登录')
  await forgotten(app)
})

test('a second window follows when another one logs out', async () => {
  const app = await agent()
  const second = await app.window('/pages/tabBar/my')
  await second.see('李建国')
  await app.page.bringToFront()
  await app.tap('退出登录')
  // It starts afresh, for its open pages still hold what they had loaded.
  await Promise.all([second.page.waitForEvent('load'), app.tap('确定')])
  await second.see('未登录')
  await second.miss('李建国')
})

test("an answer that comes after the logout is nobody's", async () => {
  // The server refuses the logout, so the old token would still do.
  const failing = { 'GET /user/v2/address/page': { delay: 2000 }, 'DELETE /auth/token/logout': { status: 500 } }
  const app = await openApp({ path: '/pages/setting/setting', user: 'member', failing })
  // Listens before the tap that sends the call. The answer takes two seconds and so arrives after
  // the logout.
  const answer = app.page.waitForResponse(/address\/page/)
  await app.tap('我的收货地址')
  await arrivesAt(app, '/pages/setting/address/addressManage')
  await app.back()
  await app.tap('退出登录')
  await app.tap('确定')
  await app.see('用户已退出登录')
  // Without waiting for the whole answer the checks below could pass simply because it hadn't come
  // yet.
  await (await answer).finished()
  await app.tap('我的')
  await app.see('未登录')
  // The refused logout isn't sent again, and the address from the late answer must not have been
  // stored for anyone.
  expect(await app.requests('/auth/token/logout')).toHaveLength(1)
  expect(await leftBehind(app)).not.toContain('文三路')
})

test('a cancelled account: from the page that explains it to the phone that knows nothing of it any more', async () => {
  const app = await agent()
  await app.tap('账号与安全')
  await app.tap('账号注销')
  await app.see('注销由客服人工办理')
  await app.tap('提交注销申请')
  await arrivesAt(app, '/pages/ecologyCircle/helpFeedback/submitFrom')
  await app.back()
  // The operator has done it.
  await app.fail('/user', { status: 401 })
  await app.back()
  await app.see('令牌已失效，请重新登录')
  await app.fail('/user')
  await app.tap('确定')
  await app.see('获取验证码')
  await app.back()
  await app.see('未登录')
  await forgotten(app)
})

test('a new phone: refused with a reason, then changed, and codes go there from now on', async () => {
  const app = await openApp({ path: HUB, user: 'member' })
  await app.tap('手机号')
  await app.tap('获取验证码')
  await app.see(/\d+S/)
  // The first code proves the old number, the second one further down the new.
  await app.type('验证码', await smsTo(app, '13800000001'))
  await app.tap('下一步')

  await app.type(/^手机号$/, '13800000001')
  await app.tap('发送验证码')
  await app.see('新手机号不能和原手机号相同!')
  // A number that belongs to someone else is refused as well, with a reason of its own.
  await app.type(/^手机号$/, '13800000003')
  await app.tap('发送验证码')
  await app.see('该手机号已存在')
  await app.tap('取消')
  await app.type(/^手机号$/, '13900000009')
  await app.tap('重新获取')
  await app.see(/\d+S/)
  await app.type('验证码', await smsTo(app, '13900000009'))
  // The change is made, and only the answer gets lost. The check of the code comes later, when the code has been used.
  await app.fail('PUT /user/mobile/:old/:country/:mobile/:code', { drop: true, late: true, times: 1 })
  await app.fail('GET /user/mobile/:mobile/:country/:code/:type', { delay: 2000, times: 1 })
  await app.tap('确定')
  await arrivesAt(app, HUB)
  await app.see('139****0009')
  await app.settled()
  // The delayed check meets a code that the change has already used up. Its complaint must not
  // reach the user, whose phone has in fact been changed.
  expect(await app.page.evaluate(() => window.said.map(({ text }) => text))).not.toContain('验证码错误')
  expect(await leftBehind(app)).not.toContain('13800000001')

  await app.tap('修改登录密码')
  await app.tap('获取验证码')
  await app.see(/\d+S/)
  // smsTo finds a code under the new number, so the app asked for it there.
  expect(await smsTo(app, '13900000009')).toMatch(/^\d{6}$/)
})

test.each([
  ['the payment password', '/pages/setting/setting', [/支付密码/, '不记得']],
  ['the login password', HUB, ['修改登录密码']],
  ['another number', HUB, ['手机号']],
])('the code for %s goes to the number as another phone has changed it', async (_, path, steps) => {
  const here = await openApp({ path, user: 'member' })
  // This phone has loaded the old number before the other one changes it, and it isn't reloaded:
  // it must learn of the new number by itself.
  await here.settled()
  const there = await here.another({ path: HUB, user: 'member' })
  await there.tap('手机号')
  // Two rounds on the other phone: the old number only needs its code, the new one has to be typed
  // in first.
  for (const [mobile, send, then] of [
    ['13800000001', '获取验证码', '下一步'],
    ['13900000009', '发送验证码', '确定'],
  ] as const) {
    if (then === '确定') await there.type(/^手机号$/, mobile)
    await there.tap(send)
    await there.see(/\d+S/)
    await there.type('验证码', await smsTo(here, mobile))
    await there.tap(then)
  }
  await there.see('139****0009')
  for (const step of steps) await here.tap(step)
  await here.tap('获取验证码')
  await here.see(/\d+S/)
  await here.see(/139\*{4}0009/)
  // The masked number on the screen could be right while the code went elsewhere, so the last
  // request is read, too.
  expect((await here.requests('/mobile/code')).at(-1)?.query.mobile).toBe('13900000009')
})

test('a login password whose answer got lost may hold already: the way leads back to a new code', async () => {
  const app = await openApp({ user: 'member', path: HUB })
  await app.tap('修改登录密码')
  await app.tap('获取验证码')
  await app.see(/\d+S/)
  await app.type('验证码', await smsTo(app, '13800000001'))
  await app.tap('下 一 步')
  await app.type(/^密码$/, 'new-secret')
  // The password is changed and only the answer is lost. The app can't know that, so it has to say
  // that the new one may hold already.
  await app.fail('PUT /user/pwd/', { status: 504, late: true, times: 1 })
  await app.tap('完 成')
  await app.see('新密码可能已经生效')
  await app.tap('好的')
  await app.see('接收验证码')
})

test('a forgotten login password: nobody comes past the code, and what proves the phone stays in memory', async () => {
  const app = await openApp({
    path: '/pages/setting/passWord/modify/modifyPassWord?code=123456&mobile=13800000003&forget=forget',
  })
  await app.see('请先验证注册时所用的手机号')
  await app.type(/^手机号$/, '13800000003')
  await app.tap('获取验证码')
  await app.see(/\d+S/)
  const code = await smsTo(app, '13800000003')
  await app.type('验证码', code)
  await app.tap('下 一 步')
  await app.see('密码为6-20位字母/数字/符号')
  // Neither the code nor the number may stand in the address, the history or the local storage.
  expect(
    await app.page.evaluate(() => JSON.stringify([location.href, history.state, { ...localStorage }])),
  ).not.toMatch(new RegExp(`${code}|13800000003`))
  await app.type(/^密码$/, 'new secret')
  await app.tap('完 成')
  await app.see('密码中不可输入空格')
  await app.tap('显示密码')
  // Typed with a full-width exclamation mark, while the login below uses the plain one: the
  // character is turned into its plain form before it is saved.
  await app.type(/^密码$/, 'new-secret！')
  await app.tap('完 成')
  await arrivesAt(app, '/pages/login/login')
  await app.type(/^手机号$/, '13800000003')
  await app.type(/^密码$/, 'new-secret!')
  await app.tap('我已阅读并同意')
  await app.tap('登录')
  await app.see('王雨桐')
})

test('whoever goes back while something is being saved is taken no further, and what is refused is not shown as saved', async () => {
  const app = await openApp({
    path: '/pages/setting/setting',
    user: 'member',
    failing: { 'PUT /user/info/': { delay: 700 } },
  })
  await app.tap('林晓月')
  await app.tap('昵称')
  await app.type('输入昵称', '晓月')
  await app.tap('保存')
  // Leaves within the 700 ms that saving takes. The message still comes, but the app must not step
  // back once more on its account.
  await app.back()
  await app.see('个人资料')
  await app.see('保存成功!')
  await app.tap('昵称')
  await app.see('修改昵称')
  // One step back from the form has to reach the profile again, which shows that the late answer
  // has left the history in order.
  await app.tap('返回')
  await app.see('所在地区')

  await app.fail('PUT /user/info/', { body: { code: 1, msg: '系统繁忙' } })
  await app.tap('性别')
  await app.tap('男')
  await app.see('系统繁忙')
  // The refused choice must not stay on the screen: the row still reads 女 after 男 was tapped.
  expect(await app.screen.getByRole('button', { name: /^性别/ }).textContent()).toBe('性别女')
})

test('WeChat is tied to the account and taken off again', async () => {
  const app = await openApp({ path: HUB, user: 'member' })
  await app.tap('微信')
  await app.tap('同意')
  await app.miss('绑定中...')
  await app.tap('微信')
  await app.see('已绑定 微信 账号')
  expect(await leftBehind(app)).not.toContain('local-union-weixin')
  // Fails once, so the account must still be tied afterwards and can be taken off with a second
  // try.
  await app.fail('DELETE /user/v2/unBinding', { status: 500, times: 1 })
  await app.tap('解除绑定')
  await app.tap('解绑')
  await app.see('服务器开小差了，请稍后再试')
  await app.tap('解除绑定')
  await app.tap('解绑')
  await arrivesAt(app, HUB)
  await app.see('点击绑定')
  expect(await leftBehind(app)).not.toContain('local-weixin')
})

test('a bank card is bound with a code that is asked for once, and unbound with the payment password', async () => {
  const app = await openApp({
    path: '/pages/setting/setting',
    user: 'agent',
    failing: { 'POST /user/bank-card/v2': { status: 500, times: 1 } },
  })
  await app.tap('银行卡管理')
  await app.tap('添加银行卡')
  await app.type('银行卡号', '6222 0212 3456 7890 123')
  await app.type('开户支行', '滨江 & 西湖 #2')
  await app.type('身份证号', '11010519491231002X')
  await app.settled()
  await app.tap('下一步')
  // The first number, ending in 123, is bound already; only the one ending in 999 gets as far as a
  // code.
  await app.see('银行卡号已经绑定过')
  await app.type('银行卡号', '6222 0212 3456 7890 999')
  await app.tap('下一步')
  await app.see(/\d+S/)
  // The phone throws the page away while the message is read: its code still counts.
  await app.comeBack()
  // Card and identity number are typed again because the page doesn't keep them, and the check
  // below makes sure that they aren't in the address or the history. The branch isn't typed again
  // and still has to arrive whole, with its & and #.
  await app.type('银行卡号', '6222 0212 3456 7890 999')
  await app.type('身份证号', '11010519491231002X')
  await app.tap('下一步')
  await app.see('重新获取')
  expect(await app.page.evaluate(() => JSON.stringify([location.href, history.state]))).not.toMatch(/6222|1101/)
  await app.type('验证码', await smsTo(app, '13800000004'))
  await app.tap('下一步')
  await app.see('服务器开小差了，请稍后再试')
  await app.tap('下一步')
  await app.see(/恭喜您，绑卡成功/)
  // Binding is sent twice because the first try fails, yet the code is asked for once and checked
  // once.
  for (const path of ['/mobile/code', '/check/mobile/code']) expect(await app.requests(path)).toHaveLength(1)
  expect((await app.requests('/user/bank-card/v2')).at(-1)!.body).toMatchObject({ branchName: '滨江 & 西湖 #2' })

  // Not back into the form: out of the whole way.
  await app.tap('返回')
  await arrivesAt(app, '/pages/setting/setting')
  await app.tap('银行卡管理')
  // The button lies beyond the edge of the row. The browser stops the scroll at the end, so any
  // number that is large enough will do.
  await app.page
    .locator('.swipe-row')
    .filter({ hasText: '0999' })
    .evaluate((row) => row.scrollTo({ left: 999 }))
  await app.tap('解绑')
  for (const digit of '123456') await app.tap(digit)
  await app.tap('确定')
  await app.see('解绑成功')
  await app.miss(/0999/)
})

test('the switch for the real name stands as the server has it, also for the other phone', async () => {
  const path = '/pages/setting/screat/screat'
  const app = await openApp({
    path,
    user: 'vip',
    failing: { 'PUT /user/privacy/:type': { status: 500, times: 1 } },
  })
  const isOn = (on: boolean, page = app.page) =>
    expect.poll(() => page.getByRole('switch').getAttribute('aria-checked')).toBe(String(on))
  // Opened before the switch is changed, so it can show the new state only by asking the server
  // when the privacy page opens.
  const tablet = await app.another({ user: 'vip', path: '/pages/setting/setting' })
  await tablet.see('隐私')
  await app.tap('分享时显示真实姓名')
  await app.see('服务器开小差了，请稍后再试')
  await isOn(false)
  await app.tap('分享时显示真实姓名')
  // The refused attempt counts, too, hence two requests.
  await expect.poll(async () => (await app.requests('/user/privacy')).length).toBe(2)
  await app.settled()
  // After a reload the switch can't rest on what was tapped but shows what was stored.
  await app.page.reload()
  await isOn(true)
  await tablet.tap('隐私')
  await isOn(true, tablet.page)
})
