/*
 * Pays by link and by the store's code as a guest in WeChat, in Alipay or in a plain browser, with
 * both wallets played by the test. The user agent says which of them the app takes itself to be
 * in. `weChat` stands in for the login redirect and for the payment bridge, and deals out its
 * results in order, while Alipay payments end on a local pay page outside the app. Two things are
 * checked throughout: which amount is asked for, and whether money could be taken twice when an
 * answer is late or never comes.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './phone'
import { payUnseen } from './wallet'

const AT = '/pages/stemCellsCloud/storeManage/customerReg'
const ALIPAY = { context: { userAgent: 'Mozilla/5.0 (Linux; Android 13) Mobile AlipayClient/10.5' } }

/** WeChat says at once who pays; its window ends with these results, one after the other. */
const weChat = (...results: ('paid' | 'cancelled' | 'unheard')[]) => ({
  context: { userAgent: 'Mozilla/5.0 (Linux; Android 13) Mobile MicroMessenger/8.0' },
  // Runs on the whole context, so that the redirect and the bridge are there from the first page
  // on.
  async prepare(context: BrowserContext) {
    await context.route('https://open.weixin.qq.com/**', (route) => {
      const asked = new URL(route.request().url()).searchParams
      // The browser is sent straight back with a code and the very state it came with. If the
      // address has a query already, the code is joined to it by &.
      const back = asked.get('redirect_uri')!.replace('https:', 'http:')
      return route.fulfill({
        status: 302,
        headers: { location: `${back}${back.includes('?') ? '&' : '?'}code=local&state=${asked.get('state')}` },
      })
    })
    // The results are kept in the test and not in the page, so they outlive reloads and page
    // changes. Each payment takes the next; once they're used up it gets undefined, which the
    // bridge reports as cancelled.
    await context.exposeFunction('nextResult', () => results.shift())
    await context.addInitScript(() =>
      Object.assign(window, {
        WeixinJSBridge: {
          // The shop is told before the app gets its answer, so a paid order is already known
          // there when the app asks. With 'unheard' the shop is told too, but the reply lacks
          // err_msg.
          async invoke(_: string, { package: order }: { package: string }, answer: (reply: object) => void) {
            const result = await Reflect.get(window, 'nextResult')()
            const headers = { 'content-type': 'application/json' }
            await fetch('/dev/pay', { method: 'POST', headers, body: JSON.stringify({ order, result }) })
            answer(
              result === 'unheard' ? {} : { err_msg: `get_brand_wcpay_request:${result === 'paid' ? 'ok' : 'cancel'}` },
            )
          },
        },
      }),
    )
  },
})

test('a guest pays by link what the order costs now, and the staff see it', async () => {
  const order = 'orderId=47000031&payBusinessType=16&source=storemall'
  const staff = await openApp({ user: 'staff', path: `${AT}/haldenPayment?${order}` })
  await staff.see('请向客户展示此码')
  // The link claims 0.01, and that sum must not show: the order's own counts.
  const guest = await staff.another({ ...ALIPAY, path: `${AT}/haldenPayOrder?${order}&totalMoney=0.01` })
  await guest.see('剩余支付时间')
  await guest.miss('0.01')
  // The same order under another payBusinessType still has to come out as an appointment.
  const takenForGoods = await staff.another({ path: `${AT}/haldenPayOrder?orderId=47000031&payBusinessType=20` })
  await takenForGoods.see('剩余支付时间')
  await takenForGoods.see('预约服务')

  const before = Number(await guest.screen.locator('.amount b').textContent())
  const { tokens } = await staff.backEnd('login', { user: 'staff' })
  // Goes straight to the server with the staff's token, so the guest's page keeps showing the old
  // sum until he taps.
  await staff.page.request.post(new URL('/api/mall/halden/store-appoint/changePrice', staff.page.url()).href, {
    headers: { authorization: `Bearer ${tokens.access_token}` },
    data: { orderId: '47000031', afterMoney: 66, discountMoney: before - 66, reason: '老顾客' },
  })
  // The first tap finds the sum changed and only says so. It takes a second one, after the guest
  // has seen 66.00, to reach the wallet.
  await guest.tap('确认支付')
  await guest.see('订单金额已变更为¥66.00')
  await guest.tap('知道了')
  await guest.tap('确认支付')
  await guest.page.getByText('本地环境').waitFor()
  await guest.page.getByText('¥66.00').waitFor()
  await guest.page.getByRole('button', { name: '确认支付' }).tap()
  // The staff's page has not been touched since it was opened; it has to notice the payment by
  // itself.
  await staff.see('客户已支付')
})

// The last column is the address where the order must be read, which proves that the sum comes
// from the server.
test.each([
  ['a renewal', 'orderId=912&payBusinessType=12&buyCard=1&source=halden', '/mall/halden/card-order/912'],
  [
    'a meal',
    'orderId=925&payBusinessType=25&source=storemall&storeId=3001&totalMoney=0.01',
    '/mall/halden/store-pay/store-order/925',
  ],
  [
    'an order of the counter',
    'orderId=920&payBusinessType=20&source=storemall&storeId=3001&totalMoney=0.01',
    '/mall/halden/store-pay/order/920',
  ],
])('a guest pays %s by link', async (_, order, read) => {
  const app = await openApp({ ...ALIPAY, path: `${AT}/haldenPayOrder?${order}` })
  // The lookahead turns down a countdown of exactly 00:00.
  await app.see(/剩余支付时间 (?!00:00$)/)
  // Both are taken down before the app is left for the pay page: the sum to compare it there, the
  // address to come back by.
  const [address, due] = [app.page.url(), await app.screen.locator('.amount b').textContent()]
  expect(Number(due)).toBeGreaterThan(1)
  expect(await app.requests(read)).not.toEqual([])
  await app.tap('确认支付')
  await app.page.getByText('本地环境').waitFor()
  await app.page.getByText(`¥${due}`).waitFor()
  await app.page.getByRole('button', { name: '确认支付' }).tap()
  await app.page.getByText('支付成功').waitFor()
  await app.page.goto(address)
  await app.screen.getByAltText('已支付').waitFor()
})

test("a guest pays at the store's code in WeChat: a second try pays the same order, and no address shows a success", async () => {
  const app = await openApp({ ...weChat('cancelled', 'paid'), path: `${AT}/payment?storeId=3001&source=halden` })
  await app.tap('付款')
  await app.see('请输入付款金额')
  // The third decimal is dropped: 12.345 is paid as 12.34.
  await app.type('消费金额', '12.345')
  await app.type('最多50字', '两杯茶')
  await app.tap('付款')
  await app.see('支付未完成')
  await app.tap('付款')
  await app.see('您本次付款已成功')
  await app.see('￥12.34')
  // Two tries but one order: the cancelled one is taken up again, or the store would have two.
  expect(await app.requests('/mall/halden/store-pay/submit')).toHaveLength(1)
  // Nobody finds an empty form to pay once more. Before the first tap the browser would leave the app.
  await app.tap('￥12.34')
  await app.back()
  await app.page.waitForURL('**/tabBar/index')

  const forger = await app.another({ path: `${AT}/paymentSuccesed?totalMoney=999&storeName=x&storeId=3001` })
  await forger.page.waitForURL(/serviceEntry/)
  await forger.miss('付款已成功')
})

test('an order that names no amount costs what the staff have asked for, and not what its goods did', async () => {
  const orderGoods = [{ thumPic: '', name: '红枣桂圆茶', skuProperties: '[]', price: '168.00', count: 1 }]
  // The order's answer names no total, only goods at 168.00. The 137.00 of the link has to win
  // over them, on the staff's page as on the guest's.
  const ordersDetails = { newStatus: 0, createTime: '2099-01-01 00:00:00', orderGoodsBrandsVO: [{ orderGoods }] }
  const app = await openApp({
    user: 'staff',
    path: `${AT}/haldenPayment?orderId=920&payBusinessType=20&source=halden&payMoney=137.00`,
    failing: { 'GET /mall/halden/store-pay/order/:orderId': { body: { code: 0, msg: '', data: { ordersDetails } } } },
  })
  await app.see('¥137')
  const guest = await app.another({
    ...ALIPAY,
    path: `${AT}/haldenPayOrder?orderId=920&payBusinessType=20&source=halden&totalMoney=137.00`,
  })
  await guest.see('137.00')
  await guest.tap('确认支付')
  await guest.page.getByText('本地环境').waitFor()
  await guest.page.getByText('¥137.00').waitFor()
})

test("a link's store doesn't stand on the receipt: the order's does", async () => {
  const order = 'orderId=920&payBusinessType=20&source=halden&storeId=3004'
  const app = await openApp({ ...weChat('paid'), path: `${AT}/haldenPayOrder?${order}` })
  // Read before paying, while the page shows the order's store; the receipt must name the same
  // one. The link says 3004, the way into the store ends at 3001.
  const store = await app.screen.locator('.store-head h2').textContent()
  await app.tap('确认支付')
  await app.see('您本次付款已成功')
  await app.see(store!)
  await app.tap('进入门店首页')
  await app.page.waitForURL(/storeId=3001/)
})

test("what WeChat has taken isn't asked for again by the same link, though the shop hears of it later", async () => {
  const path = `${AT}/haldenPayOrder?orderId=920&payBusinessType=20&source=halden`
  const app = await openApp({ ...weChat('paid'), path })
  // Swallows the word to the shop: WeChat says ok, but the server still holds the order for
  // unpaid. The app itself has to remember the payment when the link is opened again.
  await app.page.route('**/dev/pay', (route) => route.fulfill({ json: {} }))
  await app.tap('确认支付')
  await app.see('您本次付款已成功')
  await app.page.goto(new URL(path, app.page.url()).href)
  await app.screen.getByAltText('已支付').waitFor()
  await app.miss('确认支付')
})

test('whoever comes back from Alipay before the shop has heard of the money pays again only if he wants to', async () => {
  const app = await openApp({ ...ALIPAY, path: `${AT}/haldenPayOrder?orderId=920&payBusinessType=20&source=halden` })
  const sent = async () => (await app.requests('/finance/v2/payment/')).length
  await app.tap('确认支付')
  await app.page.getByText('本地环境').waitFor()
  // Counted on the pay page, when the first payment has been asked for. Going back and declining
  // must leave the number as it is.
  const before = await sent()
  await app.page.goBack()
  await app.tap('确认支付')
  await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
  await app.tap('暂不支付')
  expect(await sent()).toBe(before)
})

test("where WeChat doesn't say what came of it, nobody is told that he hasn't paid, or pays again unasked", async () => {
  const path = `${AT}/haldenPayOrder?orderId=920&payBusinessType=20&source=halden`
  // The reply says neither ok nor cancel, so the app may claim neither, and has to ask before a
  // second try.
  const app = await openApp({ ...weChat('unheard'), path })
  await app.tap('确认支付')
  await app.see('支付结果请以订单为准')
  await app.tap('确认支付')
  await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
})

test("whoever paid at the store's code, and finds the page thrown away, sees it paid", async () => {
  const app = await openApp({ ...weChat('paid'), path: `${AT}/payment?storeId=3001&source=halden` })
  await app.type('消费金额', '12.34')
  await payUnseen(app, '付款')
  await app.see('您本次付款已成功')
  await app.see('￥12.34')
  // The receipt belongs to the order that was sent before, with no second one made to get there.
  expect(await app.requests('/mall/halden/store-pay/submit')).toHaveLength(1)
})

test("what has been paid at the store's code isn't paid again while the next page is on its way", async () => {
  const app = await openApp({ ...weChat('paid', 'paid'), path: `${AT}/payment?storeId=3001&source=halden` })
  let arrives = () => {}
  // The function given to a promise runs at once, so `arrives` already opens the gate when the
  // route below begins to wait on it.
  const awaited = new Promise<void>((resolve) => (arrives = resolve))
  await app.page.route(/paymentSuccesed/, async (route) => {
    await awaited
    await route.continue()
  })
  await app.type('消费金额', '12')
  await app.tap('付款')
  await app.see('支付成功')
  // `force` skips the checks whether the button can take a tap, for it may be covered or disabled
  // by now. A second 'paid' lies ready, so a second payment would go through and be counted.
  await app.screen.getByRole('button', { name: '付款' }).tap({ force: true })
  arrives()
  await app.see('您本次付款已成功')
  expect(await app.requests('/finance/v2/payment/')).toHaveLength(1)
})

test("at the store's code another amount can be paid while the first one isn't known, which isn't paid again unasked", async () => {
  // 12 gets no answer, 20 is cancelled, 12 is paid at last. With 503 for the order the first
  // payment can't be cleared up, so the doubt remains and is raised for the other sum as well.
  const app = await openApp({
    ...weChat('unheard', 'cancelled', 'paid'),
    path: `${AT}/payment?storeId=3001&source=halden`,
    failing: { 'GET /mall/halden/store-pay/order/:orderId': { status: 503 } },
  })
  const DOUBT = '上一次的支付还没有结果，再次支付可能会重复扣款。'
  await app.type('消费金额', '12')
  await app.tap('付款')
  await app.see('支付结果请以订单为准')
  await app.type('消费金额', '20')
  await app.tap('付款')
  await app.see(DOUBT)
  await app.tap('仍要支付')
  await app.see('支付未完成')
  await app.type('消费金额', '12')
  await app.tap('付款')
  await app.see(DOUBT)
  await app.tap('仍要支付')
  await app.see('￥12')
})

test('a card order is paid in WeChat without a login; a foreign code pays nothing, nor does another browser', async () => {
  const path = `${AT}/haldenPayOrder?orderId=910&payBusinessType=10&buyCard=1&source=halden`
  const plain = await openApp({ path })
  await plain.tap('确认支付')
  await plain.see('请使用支付宝/微信扫码打开此页面')

  // The code in the address was not asked for by this browser. Opening the link with it must start
  // no payment, which is checked once the page has come to rest.
  const app = await plain.another({ ...weChat(), path: `${path}&code=foreign&state=1` })
  await app.see('臻享年卡')
  await app.settled()
  expect(await app.requests('/finance/v2/payment/')).toEqual([])
  await app.tap('确认支付')
  await app.page.getByText('本地环境').waitFor()
  await app.page.getByRole('button', { name: '确认支付' }).tap()
  await app.page.getByText('支付成功').waitFor()

  // The plain browser couldn't pay, but it sees the same order as paid after a reload.
  await plain.page.reload()
  await plain.screen.getByAltText('已支付').waitFor()
})
