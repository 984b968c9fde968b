import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const GOODS = '/pages/product/proDetails?goodsId=501'
const address = ({ page }: App) => page.evaluate(() => location.pathname)
const arrivesAt = (app: App, path: string) => expect.poll(() => address(app)).toBe(path)
const AGREE = '我已阅读并同意'

/** A guest wants to buy something, and is asked who he is. */
async function guest(world: object = {}) {
  const app = await openApp({ path: GOODS, ...world })
  await app.tap('加入购物车')
  await app.tap('去登录')
  await app.see(AGREE)
  return app
}

async function proves(app: App, mobile: string, way = '短信验证码') {
  await app.type('手机号', mobile)
  await app.tap('获取验证码')
  await app.tap(way)
  await app.see(/\d+s后重新获取/)
  const { code } = await app.backEnd(`sms?mobile=${mobile}`)
  await app.type('验证码', code)
}

/** Nothing that proves somebody stays behind on the phone. */
async function keepsNo(app: App, ...secrets: string[]) {
  const left = await app.page.evaluate(() =>
    JSON.stringify([location.href, history.state, { ...localStorage, 'orl-user_info': '' }]),
  )
  for (const secret of secrets) expect(left).not.toContain(secret)
}

test('by a code, and back to where the login was asked for', async () => {
  const app = await guest()
  await app.tap('登录')
  await app.see('请先阅读并同意《泓屿云养用户协议》和《隐私政策》')
  await app.tap(AGREE)
  await proves(app, '13800000001')
  await app.tap('登录')
  await app.see('登录成功')
  await arrivesAt(app, '/pages/product/proDetails')
})

test('what a link brings along arrives after the login in between', async () => {
  const app = await openApp({ path: '/pages/test/page?id=1' })
  await app.tap('登录后再开一页')
  await app.tap('去登录')
  await app.tap(AGREE)
  await proves(app, '13800000001')
  await app.tap('登录')
  await app.see('第2页')
  await app.see('带来一句话')
})

/** A guest has two goods in the cart, and logs in there. His account's cart may hold one of them already. */
async function logsInAtCart(how: object, amount = 0) {
  const other = await openApp({ user: 'fresh', cart: amount ? [{ skuCode: '50101', amount }] : [] })
  const app = await other.another({ path: '/pages/tabBar/mall' })
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  await app.tap('加入购物车')
  await app.tap('把玻尿酸补水面霜 50g加入购物车')
  await app.tap('加入购物车')
  await app.tap('购物车')
  await app.see('已为您留着2件商品')
  await app.tap('去登录')
  await app.tap(AGREE)
  await proves(app, '13800000002')
  await app.fail('POST /goods/car', how)
  const handedOver = app.page.waitForRequest(
    (request) => request.method() === 'POST' && request.url().endsWith('/goods/car'),
  )
  await app.tap('登录')
  await handedOver
  return app
}

test.each([
  ['arrives', {}],
  ["doesn't get through at first", { status: 502, times: 1 }],
  ['arrives, and nobody hears of it', { status: 502, late: true, times: 1 }],
  ['is refused for one of the goods', { body: { code: 1, msg: '商品已抢光', data: null }, times: 1 }],
] as const)('what a guest put into the cart waits there for the login: it %s', async (_, how) => {
  const app = await logsInAtCart(how, 2)
  await app.see('芦荟舒缓保湿精华水 150ml')
  await app.see('去结算(4)')
})

test("a guest's cart arrives once, though the page is loaded anew while the shop is still at work on it", async () => {
  const app = await logsInAtCart({ delay: 4000, times: 1 }, 2)
  await app.see('购物车')
  await app.page.reload()
  await app.see('去结算(4)')
  expect(await app.requests('/goods/car')).toHaveLength(1)
})

test("a guest's cart that the shop can't take yet isn't called empty", async () => {
  const app = await logsInAtCart({ status: 502 })
  await app.see('商品还在，请检查网络后再试')
  await app.fail('POST /goods/car')
  await app.tap('重新加载')
  await app.see('去结算(2)')
})

test('whoever has gone on as a guest after his login ran out finds what he chose meanwhile in his cart', async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/tabBar/mall', cart: [{ skuCode: '50101', amount: 1 }] })
  await app.see('芦荟舒缓保湿精华水 150ml')
  await app.fail('GET /goods/v2/car', { status: 401, times: 1 })
  await app.tap('购物车')
  await app.tap('确定')
  await app.tap('商城')
  await app.tap('把玻尿酸补水面霜 50g加入购物车')
  await app.tap('加入购物车')
  await app.tap('购物车')
  await app.tap('去登录')
  await app.tap(AGREE)
  await proves(app, '13800000002')
  // Who he is is known before what lies in his cart.
  await app.fail('GET /goods/v2/car', { delay: 1500 })
  await app.tap('登录')
  await app.see('去结算(2)')
})

test('a new number, recommended by a member', async () => {
  const app = await guest()
  await app.tap(AGREE)
  await proves(app, '13900000001')
  await app.tap('登录')
  await app.see('填写推荐人')
  await keepsNo(app, '13900000001')
  await app.type('推荐人ID', '999')
  await app.tap('确定')
  await app.see('推荐人不存在')
  await app.type('推荐人ID', '600010004')
  await app.tap('确定')
  await app.see('ID: 600010004')
  await app.tap('确认绑定')
  await arrivesAt(app, '/pages/product/proDetails')
  expect(await app.requests('/user/v2/register-login')).toMatchObject([
    { body: { refereeId: '600010004', promotionId: '0', reRefereeId: '0' } },
  ])
})

test("a newcomer's code is right although the phone threw the page away while it was read", async () => {
  const app = await guest()
  await proves(app, '13900000006')
  const code = await app.screen.getByLabel('验证码').inputValue()
  await app.comeBack()
  await app.tap(AGREE)
  await app.type('验证码', code)
  await app.tap('登录')
  await app.see('填写推荐人')
  await app.tap('确定')
  await arrivesAt(app, '/pages/product/proDetails')
})

test("a newcomer's wrong code is put right where it was typed", async () => {
  const app = await guest()
  await app.tap(AGREE)
  await proves(app, '13900000002')
  const code = await app.screen.getByLabel('验证码').inputValue()
  await app.type('验证码', '000000')
  await app.tap('登录')
  await app.type('推荐人ID', '600010004')
  await app.tap('确定')
  await app.tap('确认绑定')
  await app.see('验证码错误')
  await app.see(AGREE)
  await app.type('验证码', code)
  await app.tap('登录')
  await app.tap('确定')
  await app.see('ID: 600010004')
})

test('a password for a number that nobody has, and a wrong one', async () => {
  const app = await guest()
  await app.tap(AGREE)
  await app.tap('密码登录')
  await app.type('手机号', '+86 139 0000 0002')
  await app.type(/^密码$/, 'shop 123')
  await app.tap('登录')
  await app.see('密码中不可输入空格')
  await app.type(/^密码$/, 'shop123')
  await app.tap('登录')
  await app.tap('重新输入')
  await app.type('手机号', '13800000001')
  await app.tap('登录')
  await app.see('手机号或密码错误')
  await app.tap('确定')
  await app.type(/^密码$/, 'shop123456')
  await app.tap('登录')
  await arrivesAt(app, '/pages/product/proDetails')
})

test('with WeChat: the account of a proven phone is found again at the next login', async () => {
  const app = await guest()
  await app.tap(AGREE)
  await app.tap('微信登录')
  await app.tap('同意')
  await app.see('绑定手机号')
  await keepsNo(app, 'local-weixin')
  await proves(app, '13800000001')
  await app.tap('确定')
  await arrivesAt(app, '/pages/product/proDetails')
  expect(await app.requests('/user/v2/binding')).toHaveLength(1)
})

test('with QQ and a new number: what has been done is not done again after a failure', async () => {
  const app = await guest({ failing: { 'POST /user/v2/binding': { status: 500, times: 1 } } })
  await app.tap(AGREE)
  await app.tap('QQ登录')
  await app.tap('同意')
  await app.see('绑定手机号')
  await proves(app, '13900000003')
  await app.tap('确定')
  await app.see('填写推荐人')
  await app.tap('确定')
  await app.see('服务器开小差了，请稍后再试')
  await app.tap('确定')
  await arrivesAt(app, '/pages/product/proDetails')
  expect(await app.requests('/user/v2/register-login')).toHaveLength(1)
  expect(await app.requests('/user/v2/binding')).toHaveLength(2)
})

test('registered, but the answer got lost: the way goes on', async () => {
  const app = await guest({
    failing: { 'POST /user/v2/register-login': { drop: true, late: true, times: 1 } },
  })
  await app.tap(AGREE)
  await proves(app, '13900000005')
  await app.tap('登录')
  await app.tap('确定')
  await arrivesAt(app, '/pages/product/proDetails')
})

test('registered, but not logged in: the account is there', async () => {
  const app = await guest({ failing: { 'POST /auth/mobile/token': { status: 500, times: 1 } } })
  await app.tap(AGREE)
  await proves(app, '13900000004')
  await app.tap('登录')
  await app.tap('确定')
  await app.see('登录没有成功，请重新登录')
  await app.tap('登录')
  await app.see('登录成功')
})

test('while registration is closed no new number gets a code', async () => {
  const app = await guest({ settings: { registerSwitch: ['on'] } })
  await app.type('手机号', '13900000005')
  await app.tap('获取验证码')
  await app.see('当前手机号未注册')
  expect(await app.requests('/mobile/code')).toEqual([])
})

test('a puzzle comes before the code where the server wants it, and once', async () => {
  const app = await openApp({
    path: '/pages/login/newLogin/newLogin',
    settings: { GraphicVerification: ['on'] },
    failing: { 'GET /app-configs': { delay: 6000 } },
  })
  await app.type('手机号', '13800000001')
  await app.tap('获取验证码')
  const slider = app.screen.getByRole('slider')
  const push = (far: number) =>
    slider.evaluate((field: HTMLInputElement, far) => {
      const hole = Number(getComputedStyle(field).getPropertyValue('--x'))
      field.value = String(hole + far)
      field.dispatchEvent(new Event('input'))
      field.dispatchEvent(new Event('change'))
    }, far)
  await push(-20)
  await app.see('没有对准，请再试一次')
  expect(await app.requests('/mobile/code')).toEqual([])
  await push(0)
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
})

test('the login leads on to the page that asked for it, even if the phone threw the login away and nobody can say who logged in', async () => {
  const app = await openApp({ path: '/pages/setting/setting' })
  await app.tap('我的收货地址')
  await app.tap('去登录')
  await app.see(AGREE)
  await app.comeBack()
  await app.tap(AGREE)
  await proves(app, '13800000001')
  await app.fail('GET /user/summary', { status: 500, times: 1 })
  await app.tap('登录')
  await arrivesAt(app, '/pages/setting/address/addressManage')
  await app.back()
  await arrivesAt(app, '/pages/setting/setting')
})

test('nobody registers or binds by a link', async () => {
  const claim = encodeURIComponent(
    JSON.stringify({ mobile: '13900000006', openId: 'somebody-else', origin: 1, countryCode: '86', fastLogin: true }),
  )
  const app = await openApp({ path: `/pages/login/newLogin/setReferee?userParams=${claim}` })
  await arrivesAt(app, '/pages/login/newLogin/newLogin')
  await app.page.goto(app.page.url().replace('newLogin/newLogin', `newLogin/newValidateMob?userinfoParams=${claim}`))
  await arrivesAt(app, '/pages/login/newLogin/newLogin')
})

test('a private page that a link opens asks a guest once, and shows itself after the login', async () => {
  const app = await openApp({ path: '/pages/order/myOrder' })
  await app.see('您还未登录，请先登录!')
  await app.tap('去登录')
  await app.tap(AGREE)
  await proves(app, '13800000001')
  await app.tap('登录')
  await arrivesAt(app, '/pages/order/myOrder')
  await app.see('每日坚果 30包')
})

test("the code, the recommender and the login are those of the tap, though the user doesn't wait", async () => {
  const app = await guest()
  await app.tap(AGREE)
  await app.type('手机号', '13900000007')
  const known = await app.hold('GET /user/v2/isRegister')
  await app.tap('获取验证码')
  await app.type('手机号', '13900000008')
  known()
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  const { code } = await app.backEnd('sms?mobile=13900000007')
  await app.type('手机号', '13900000007')
  await app.type('验证码', code)
  await app.tap('登录')
  await app.type('推荐人ID', '600010004')
  const found = await app.hold('GET /user/inviter')
  await app.tap('确定')
  await app.type('推荐人ID', '600010003')
  found()
  await app.see('ID: 600010004')
  const registered = await app.hold('POST /user/v2/register-login')
  await app.tap('确认绑定')
  await app.back()
  registered()
  await arrivesAt(app, '/pages/product/proDetails')
  expect(await app.requests('/user/v2/register-login')).toMatchObject([{ body: { refereeId: '600010004' } }])
})
