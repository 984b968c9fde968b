// Two windows of one browser share the login and what the phone keeps, and each is about something of its own.
import { expect, test } from 'vitest'
import { logsIn } from './logsIn'
import { follow, withNotifications } from './notifications'
import { openApp, type App } from './phone'

const HOME = '文三路 100 号云栖小区 3 幢 502 室'
const OFFICE = '江南大道 88 号创意园 B 座 9 层'
const CART = [{ skuCode: '50101', amount: 2 }]
/**
 * Gives only the bodies of the requests to one path, in the order that `requests` lists them, so a
 * test can compare what was sent with a plain array. It asks anew on each call, which is what lets
 * `expect.poll` repeat it.
 */
const sent = async (app: App, path: string) => (await app.requests(path)).map(({ body }) => body)

test('an order goes to the address that its own window shows, also after a reload', async () => {
  const app = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: CART })
  await app.tap(/^去结算/)
  await app.see(HOME)
  const other = await app.window('/pages/product/proDetails?goodsId=507')
  await other.tap('立即购买')
  await other.page.getByRole('dialog').getByRole('button', { name: '立即购买' }).tap()
  // The second window moves its own order from HOME to OFFICE. If the chosen address were kept
  // once for the whole browser, the first window would pick up OFFICE here.
  await other.tap(new RegExp(HOME))
  await other.tap(new RegExp(OFFICE))
  await other.see('提交订单')
  await other.see(OFFICE)
  await app.page.bringToFront()
  await app.comeBack()
  await app.see(HOME)
  await app.tap('提交订单')
  // `toMatchObject` also compares the length of arrays, so this demands exactly one submitted
  // order, with HOME. The poll is needed because the tap can return before the request is listed.
  await expect.poll(() => sent(app, '/order/v2/submit')).toMatchObject([{ orders: { receiverAddress: HOME } }])
})

test('a card is ordered as its own window has chosen it, also after a reload', async () => {
  // Both numbers differ between the two windows (4201 at 3005, 4205 at 3001), so a mix-up of
  // either the card or the store shows.
  const card = (id: number, storeId: number) => `/pages/stemCells/serviceCardDetail?id=${id}&storeId=${storeId}`
  const app = await openApp({ user: 'member', path: card(4201, 3005) })
  await app.tap('立即开卡')
  await app.see('老城门店')
  const other = await app.window(card(4205, 3001))
  await other.tap('立即开卡')
  await other.see('滨江旗舰店')
  await app.page.bringToFront()
  await app.comeBack()
  await app.see('老城门店')
  await app.see('微压氧十次卡')
})

test("a card's order stays about its card and store, whatever else is looked at over it", async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/stemCells/serviceCardDetail?id=4205&storeId=3005',
    prepare: withNotifications,
  })
  await app.tap('立即开卡')
  await app.see('旗舰店专享卡')
  await follow(app, { redirectType: 14, cardId: 650001 }, /cardDetails/)
  await app.tap('激活权益包')
  await app.see('年度权益包')
  await app.settled()
  // Two pages were opened over the order, so two steps back are needed. The list names them in the
  // order in which they reappear, the order itself last.
  for (const page of ['激活权益包', '旗舰店专享卡']) {
    await app.back()
    await app.see(page)
  }
  await follow(app, { redirectType: 20, configId: 31 }, /upgradeZone/)
  await app.tap(/我要购卡$/)
  await app.tap(/^服务门店/)
  await app.tap(/^老城门店/)
  // This choice of 老城门店 belongs to the purchase opened from the second notification. The order
  // underneath must go on naming 滨江旗舰店, which is checked at the end.
  await app.see('老城门店')
  for (const page of ['去购物车', '旗舰店专享卡']) {
    await app.back()
    await app.see(page)
  }
  // The same two checks run on the page as it stands and again after `comeBack`. Both functions
  // are taken off `app` and called bare, so they must work without `this`.
  for (const looks of [app.settled, app.comeBack]) {
    await looks()
    await app.see('旗舰店专享卡')
    await app.see('滨江旗舰店')
  }
})

// Each row gives a name for the title, the page to start from, the taps that lead to the order,
// and the goods that the order must show.
test.each([
  ['goods for points', '/pages/score/goods/list?groupId=10202', ['兑换', '积分兑换'], '床品除螨喷雾 300ml'],
  [
    'a meal',
    '/pages/stemCells/serviceEntry?serviceTab=2&serviceTabOne=purchase&serviceTabTwo=restaurant',
    ['选购全麦三明治', '确定', '去结算'],
    '全麦三明治',
  ],
  ['the older cart', '/pages/tabBar/cart', ['全选', '去结算'], '芦荟舒缓保湿精华水 150ml'],
])(
  'an order of %s stays itself when the window is about something else by the time that it is seen again',
  async (_, path, taps, goods) => {
    const app = await openApp({ user: 'member', path, cart: CART })
    for (const name of taps) await app.tap(name)
    await app.see('提交订单')
    await app.settled()
    await app.page.evaluate(() => {
      // `Object.keys` makes its list before the loop begins, so removing entries on the way skips
      // none. Only keys with this prefix go; the rest of the session, such as `owner`, stays.
      for (const key of Object.keys(sessionStorage)) if (key.startsWith('page-window ')) sessionStorage.removeItem(key)
    })
    await app.comeBack()
    await app.see('提交订单')
    await app.see(goods)
  },
)

test("a member's request for another referrer is about the brand of its own window", async () => {
  const path = '/pages/referer/modifyReason?brandId='
  const app = await openApp({ user: 'member', path: `${path}10001` })
  const other = (await app.window(`${path}10035`)) as App
  // Both windows fill in the form before either one submits. Doing one window from start to end
  // and then the other would never have two unfinished requests side by side.
  for (const window of [app, other]) {
    await window.page.bringToFront()
    await window.tap('推荐人长期联系不上')
    await window.tap('下一步')
    await window.tap('请选择新推荐人')
    await window.type('输入推荐人的ID号/手机号', '140000601')
    await window.tap('搜索')
    await window.tap('选TA做推荐人')
    await window.type('补充描述', '半年没有回复消息')
  }
  for (const window of [app, other]) {
    await window.page.bringToFront()
    await window.comeBack()
    await window.tap('确认并预览')
    await window.tap('提交修改')
    await window.see('申请已提交')
  }
  // The comparison goes by position: `app` submits first in the loop above, so 10001 has to come
  // before 10035. Changing the order of the windows there changes it here.
  expect(await sent(app, '/user/saveUpdateRefereeApply')).toMatchObject([{ brandsId: '10001' }, { brandsId: '10035' }])
})

// Whose it is

const NAME = '请填写收货人姓名'
/**
 * Reads what the field holds now, not its `value` attribute, which typing leaves alone. It waits
 * for the field to exist but not for a certain text, so poll it where the text may come later.
 */
const typed = ({ page }: App) => page.getByPlaceholder(NAME).inputValue()
/** All that the window shows and keeps, and what is stored beside it. */
const there = ({ page }: App) =>
  page.evaluate(() =>
    JSON.stringify([
      { ...localStorage },
      { ...sessionStorage },
      history.state,
      document.body.innerHTML,
      [...document.querySelectorAll('input')].map(({ value }) => value),
    ]),
  )
/** The window has learnt that it is somebody else's, and holds nothing of the member. */
async function isFor(app: App, id: string) {
  // This must come first. A page that hasn't noticed the new login yet, or is still blank, could
  // pass the search for leftovers below without proving a thing.
  await expect.poll(() => app.page.evaluate(() => sessionStorage.owner)).toBe(id)
  await app.settled()
  // The name also catches 林晓月的母亲, the text typed into the form. `there` lists the values of inputs
  // separately because `innerHTML` doesn't contain what was typed.
  await expect.poll(() => there(app)).not.toMatch(/林晓月|600010001/)
}

test.each(['stays open', 'is thrown away by the phone'])(
  'what the member has half typed is not there for the next one to log in elsewhere: his window %s',
  async (fate) => {
    const app = await openApp({ user: 'member', path: '/pages/setting/address/addressAdd' })
    await app.type(NAME, '林晓月的母亲')
    const other = await app.window('/pages/setting/setting')
    // Leaving for a blank page ends the form's document before the logout, so this window can't
    // react to it while it happens. `goBack` returns to the form when the next person is already
    // logged in.
    if (fate !== 'stays open') await app.page.goto('about:blank')
    await other.page.bringToFront()
    await other.tap('退出登录')
    await other.tap('确定')
    await other.see('用户已退出登录')
    await other.tap('我的')
    await other.tap('去登录')
    await logsIn(other, '13800000002')
    await other.see('陈志远')
    await app.page.bringToFront()
    if (fate !== 'stays open') await app.page.goBack()
    await app.see('保存')
    await isFor(app, '600010002')
  },
)

/** One window holds something half typed, and in the other one the login runs out. */
async function runsOut() {
  const ADDRESSES = 'GET /user/v2/address/page'
  const app = await openApp({ path: '/pages/setting/address/addressAdd', user: 'member' })
  await app.type(NAME, '林晓月的母亲')
  const other = await app.window('/pages/setting/setting')
  // Only one request is refused. With a lasting 401 the address list could not load after the new
  // login, which a caller waits for.
  await other.fail(ADDRESSES, { status: 401, times: 1 })
  await other.tap('我的收货地址')
  await other.tap('确定')
  await other.see('密码登录')
  // Callers take over with `app` still on the half-filled form, in the background, and `other` at
  // the login form.
  return { app, other }
}

test('after a login that ran out the same person finds his things in each window', async () => {
  const { app, other } = await runsOut()
  await app.comeBack()
  await logsIn(other, '13800000001')
  await other.see('文三路')
  await app.page.bringToFront()
  expect(await typed(app)).toBe('林晓月的母亲')
  // Typing again after the login shows that the draft is still being kept, and not just that the
  // old one was restored once.
  await app.type(NAME, '林晓月的姐姐')
  await app.comeBack()
  expect(await typed(app)).toBe('林晓月的姐姐')
})

test('so he does where the phone has thrown the app away while he read the code, and nobody else does', async () => {
  // Each round opens an app of its own. The first phone number is the member's own and must find
  // everything; the second is somebody else's and must find neither the address nor the letter.
  for (const phone of ['13800000001', '13800000002']) {
    const app = await openApp({ path: '/pages/cleanser/signed/letterBox', user: 'member' })
    await app.type('想说的话', '早上的露水')
    // A full page load, not a step within the app, so the letter can survive only where it was
    // stored. Resolving against the current address keeps the same origin.
    await app.page.goto(new URL('/pages/setting/address/addressAdd', app.page.url()).href)
    await app.type(NAME, '林晓月的母亲')
    await app.type(/^粘贴/, '文三路 1 号')
    await app.fail('GET /user/address/resolution', { status: 401, times: 1 })
    await app.tap('识别')
    await app.tap('确定')
    await app.see('密码登录')
    await app.comeBack()
    await logsIn(app, phone)
    const isBack = phone === '13800000001'
    if (isBack) expect(await typed(app)).toBe('林晓月的母亲')
    else await isFor(app, '600010002')
    await app.page.goto(new URL('/pages/cleanser/signed/letterBox', app.page.url()).href)
    expect(await app.screen.getByPlaceholder('想说的话').inputValue()).toBe(isBack ? '早上的露水' : '')
  }
})

test('a login that ran out on a tab leaves his letter to him, though the phone throws the app away', async () => {
  const app = await openApp({ path: '/pages/cleanser/signed/letterBox', user: 'member' })
  await app.type('想说的话', '早上的露水')
  await app.page.goto(new URL('/pages/tabBar/my', app.page.url()).href)
  await app.see('林晓月')
  await app.fail('GET /user/summary', { status: 401, times: 1 })
  await app.tap('确定')
  await app.tap('未登录')
  await app.see('密码登录')
  await app.comeBack()
  await logsIn(app, '13800000001')
  await app.see('林晓月')
  await app.page.goto(new URL('/pages/cleanser/signed/letterBox', app.page.url()).href)
  // Polled because the field can be there before the stored letter has been put into it.
  await expect.poll(() => app.screen.getByPlaceholder('想说的话').inputValue()).toBe('早上的露水')
})

test.each(['this', 'the other'])('somebody else who then logs in in %s window finds nothing', async (which) => {
  const { app, other } = await runsOut()
  // For "the other", `runsOut` has already brought that window to the login form. For "this", the
  // first window needs a refused request of its own to get there, after which both wait at a
  // login.
  if (which === 'this') {
    await app.page.bringToFront()
    await app.type(/^粘贴/, '文三路 1 号')
    await app.fail('GET /user/address/resolution', { status: 401, times: 1 })
    await app.tap('识别')
    await app.tap('去登录')
  }
  await logsIn(which === 'this' ? app : other, '13800000002')
  await app.page.bringToFront()
  await isFor(app, '600010002')
})

test('two windows that check out in the same moment each have their own goods', async () => {
  const path = '/pages/tabBar/cart'
  const cart = ['50101', '50201'].map((skuCode) => ({ skuCode, amount: 1 }))
  const app = await openApp({ user: 'member', path, cart })
  const other = (await app.window(path)) as App
  // The function given to `new Promise` runs at once, so `open` is already the real resolver when
  // the route is set up. The empty function only satisfies the type until then.
  let open = () => {}
  const opened = new Promise<void>((resolve) => (open = resolve))
  // Set on this page alone and for one request, so the first window's order waits while the second
  // one's goes through.
  await app.page.route(
    /firmOrder/,
    async (route) => {
      await opened
      await route.continue()
    },
    { times: 1 },
  )
  await app.page.bringToFront()
  const choose = async ({ screen, tap }: Pick<App, 'screen' | 'tap'>, at: number) => {
    const line = screen.getByRole('checkbox', { name: /^选择/ }).nth(at)
    await tap(line)
    // The goods' name is taken from the checkbox label by cutting off 选择, so 选择X gives X. That is
    // the text to look for in the order.
    return (await line.getAttribute('aria-label'))!.replace('选择', '')
  }
  const first = await choose(app, 0)
  // Listening starts before the tap, since a request sent earlier would be missed. It resolves
  // when the request goes out, not when it is answered, so the first order is still held when the
  // second window starts.
  await Promise.all([app.page.waitForRequest(/firmOrder/), app.tap('去结算')])
  await other.page.bringToFront()
  const second = await choose(other, 1)
  await other.tap('去结算')
  await other.see('提交订单')
  await other.see(second)
  await app.page.bringToFront()
  open()
  await app.see('提交订单')
  await app.see(first)
  // The first order was answered last, after the other window had finished its own. Showing its
  // own goods isn't enough: the other window's must be absent too.
  await app.miss(second)
})

test('what a guest has typed is his when he logs in, in whichever window', async () => {
  const app = await openApp({ path: '/pages/ecologyCircle/helpFeedback/submitFrom' })
  await app.type('请描述您的问题和意见', '登录前写的')
  const other = await app.window('/pages/login/newLogin/newLogin')
  await logsIn(other, '13800000001')
  await other.see('登录成功')
  await app.page.bringToFront()
  // The login happened in the other window. Reading the field before this one has taken over the
  // new owner would only show that nothing had happened yet.
  await expect.poll(() => app.page.evaluate(() => sessionStorage.owner)).toBe('600010001')
  await app.see('提交工单')
  expect(await app.page.getByPlaceholder('请描述您的问题和意见').inputValue()).toBe('登录前写的')
})

test('what was on its way when its user logged out leaves nothing for the next one', async () => {
  const LETTER = '检查结果出来了'
  const app = await openApp({ user: 'member', path: '/pages/tabBar/my' })
  await app.tap('消息')
  await app.tap('王雨桐')
  await app.type('请输入内容', LETTER)
  await app.fail('POST /circle/message', { status: 502, times: 1 })
  // Both the failure and the hold must stand before the letter is sent. `release` is called only
  // after the next user has sent something himself.
  const release = await app.hold('POST /circle/message')
  await app.tap('发送')
  for (const page of ['消息', '我的']) {
    await app.back()
    await app.see(page)
  }
  await app.tap('设置')
  await app.tap('退出登录')
  await app.tap('确定')
  await app.see('用户已退出登录')
  await app.tap('我的')
  await app.tap('去登录')
  await logsIn(app, '13800000002')
  await app.see('陈志远')
  // He writes to the same person, whatever is still on its way for the member.
  await app.backEnd('private-message', { from: 'vip', to: 'fresh', content: '你好' })
  await app.tap('消息')
  await app.tap('王雨桐')
  for (const text of ['在吗', '周末来喝茶']) {
    await app.type('请输入内容', text)
    await app.tap('发送')
  }
  // His first text must have gone out before the release, so that the member's letter is still
  // pending while he writes. The second text is awaited after it.
  await expect.poll(async () => JSON.stringify(await app.requests('/circle/message'))).toContain('在吗')
  release()
  await expect.poll(async () => JSON.stringify(await app.requests('/circle/message'))).toContain('周末来喝茶')
  await app.settled()
  // Comes last, when everything released has settled, because a late answer could still write the
  // letter into storage or onto the page.
  expect(await there(app)).not.toContain(LETTER)
})
