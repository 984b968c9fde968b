/*
 * Drives the app through paying by stored value, WeChat, Alipay and PayPal, and checks that an
 * order is paid once, whatever happens to the page, the network or the answers meanwhile. Journeys
 * come to the cashier through the order list or open a pay page by its address, pay, and wait for
 * what the screen says. Then they count the payment requests that the server recorded. Faults and
 * routes have to be in place before the tap they are meant for, and a count that isn't polled is
 * read only after the screen has told the outcome.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { needs } from './browser'
import { orderNumber } from './examples'
import { openApp, type App } from './phone'
import { payUnseen } from './wallet'

/**
 * The amount is part of the address: /finance/v2/payment/1/2/198.00 is kind 1, way 2, amount
 * 198.00. The pattern lets one fault cover them all.
 */
const PAY = 'POST /finance/v2/payment/:kind/:way/:amount'
const PASSWORD = '123456'

/** Somebody with one order that isn't paid, at the cashier. */
async function atCashier(user: 'vip' | 'member', context = {}, prepare?: (context: BrowserContext) => unknown) {
  const app = await openApp({ user, context, prepare, path: '/pages/order/myOrder?status=1&source=order' })
  // Each of the two users has an unpaid order for another product, and the product's name opens
  // it.
  await app.tap(user === 'vip' ? '维C焕亮眼霜 20g' : '氨基酸温和洁面乳 120g')
  await app.see('订单编号')
  await app.tap('付款')
  await app.see('支付方式')
  return app
}

/**
 * Reads the total and not the rows, so the limit of 9 on a page doesn't cap the count.
 */
const unpaid = async (app: App): Promise<number> =>
  (await app.call('GET /mall/order/newPage?orderType=0&page=1&limit=9&status=0&q=')).total
/** The payments that reached the shop. */
const payments = async (app: App) =>
  (await app.requests('/finance/v2/payment/')).filter(({ method }) => method === 'POST')

/**
 * Leaves the confirming tap to the caller, so that a journey can confirm in a way of its own, such
 * as twice at once.
 */
async function enter(app: App, password: string) {
  for (const digit of password) await app.tap(digit)
}
/**
 * Returns right after the confirming tap, without waiting for a result. Callers rely on that to
 * reload or go back while the payment is under way.
 */
async function payByStoredValue(app: App) {
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  await enter(app, PASSWORD)
  await app.tap('确定')
}

test('stored value: a wrong password is told, a double tap pays once, and the password stays nowhere', async () => {
  const app = await atCashier('vip')
  const said: string[] = []
  // Listens before any password is typed, or an early line in the console would be missed.
  app.page.on('console', (message) => said.push(message.text()))
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  await enter(app, '654321')
  await app.tap('确定')
  await app.see('支付密码错误')

  // Set only after the wrong password was answered. The two seconds leave time for the second
  // click and for the back key while the payment is still open.
  await app.fail(PAY, { delay: 2000 })
  await enter(app, PASSWORD)
  // Clicks inside the page, since app.tap waits 400 ms after the last tap and until the button is
  // no longer busy. Two clicks in one script leave the page no chance to redraw the button between
  // them.
  await app.screen.getByRole('button', { name: '确定', exact: true }).evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  await app.see('支付中...')
  await app.back()
  await app.see('查看订单')
  // One, although two passwords were tried: the try with the wrong one isn't among the payments.
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)

  // Looks where a password could outlast the page: the address, the history entry and both
  // storages.
  const kept = await app.page.evaluate(() =>
    JSON.stringify([location.href, history.state, { ...localStorage }, { ...sessionStorage }]),
  )
  expect(kept + said.join()).not.toContain(PASSWORD)
})

test('a browser that wrongly says that there is no network keeps nobody from paying', async () => {
  // Goes in through prepare, so that it runs before the app's own scripts can read the value. The
  // network itself works.
  const app = await atCashier('vip', {}, (context) =>
    context.addInitScript(() => Object.defineProperty(navigator, 'onLine', { value: false })),
  )
  await payByStoredValue(app)
  await app.see('查看订单')
  // Searches the notices recorded since the page was loaded, so one that has already vanished
  // counts too.
  expect(await app.page.evaluate(() => window.said.map(({ text }) => text).join())).not.toContain('网络')
})

test.each([
  ['the page is loaded anew', { delay: 4000 }],
  ['two quick backs break the call off', { delay: 5000 }],
  ["a gateway answers in the shop's place", { status: 502, late: true }],
] as const)('when %s in mid-payment, the order is paid once', async (name, fault) => {
  if (name.startsWith('two')) await needs('back presses that break calls off')
  const app = await atCashier('vip')
  await app.fail(PAY, { ...fault, times: 1 })
  await payByStoredValue(app)
  // The gateway case has no delay and needs no hand: its first answer is the disturbance.
  if ('delay' in fault) {
    // The reload or the backs must come after the request has reached the server. Earlier they
    // could stop it from being sent, and no payment would be left to find.
    await expect.poll(() => payments(app)).toHaveLength(1)
    if (name.includes('anew')) await app.page.reload()
    else
      await app.page.evaluate(() => {
        history.back()
        history.back()
      })
  }
  await app.see('正在确认支付结果...')
  await app.see('查看订单')
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)
})

test('WeChat: cancelled, the order waits; then it is paid, by whoever wants to', async () => {
  const app = await atCashier('member')
  async function decide(decision: string) {
    await app.see('本地环境，不会真的扣款')
    await app.tap(decision)
  }
  async function choose() {
    await app.tap('微信支付')
    await app.tap('确认支付')
  }
  await choose()
  await decide('取消')
  await app.see('正在确认支付结果...')
  // The shop may hear of the money later than the phone is back, and the phone forget the page meanwhile.
  await app.page.reload()
  await choose()
  await app.tap('仍要支付')
  await decide('取消')
  await app.see(/^暂未收到付款/)
  // Two cancelled tries have left the order among the unpaid, so the third one has something to
  // pay.
  expect(await unpaid(app)).toBe(1)
  await app.tap('付款')
  await choose()
  await app.tap('仍要支付')
  await decide('确认支付')
  await app.see('查看订单')
  expect(await unpaid(app)).toBe(0)
})

test.each([
  ['an examination', '/pages/stemCells/physical/physicalOrderList?type=0', '付款', '检前注意事项'],
  ['a clinic visit', '/pages/stemCellsCloud/clinicAppointmentDetail?id=914', '去支付', '预约申请已提交'],
])('%s is paid in the WeChat mini program, and the app knows it', async (_, path, button, success) => {
  const app = await openApp({ user: 'member', path })
  await app.tap(button)
  await app.tap('微信支付')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  // The same words as on the button before. Waiting for the local notice in between makes sure
  // that this tap lands on the payment window and not on the cashier again.
  await app.tap('确认支付')
  await app.see(success)
})

test.each([
  ['a recharge', '/pages/pointCount/recharge', '确认充值', '充值成功', '/finance/v2/point-recharges'],
  [
    'a run of a device',
    '/pages/device/graphene/payment?deviceId=7301',
    '确认支付',
    '付款成功',
    '/mall/nlc/device-order/submitOrder',
  ],
])(
  '%s that was paid while the phone threw the page away is known, and not paid again',
  async (kind, path, button, sees, made) => {
    const app = await openApp({ user: 'vip', path })
    if (kind === 'a recharge') await app.type('充值金额', '20')
    else await app.tap('支付宝')
    await app.tap(button)
    await app.see('本地环境，不会真的扣款')
    await payUnseen(app, '确认支付')
    await app.see(sees)
    // Counts the requests that create the recharge or the device order, so a second one made after
    // the return would show.
    expect(await app.requests(made)).toHaveLength(1)
  },
)

test("an order whose time is over isn't paid, and the page says so", async () => {
  const app = await atCashier('vip')
  // The page must have loaded while the order was still open; otherwise the clock would change
  // what it shows from the start.
  await app.settled()
  await app.backEnd('clock', { minutes: 31 })
  await payByStoredValue(app)
  await app.see(/订单已关闭/)
  await app.see('订单详情')
  // The order is turned down before any payment request goes out, not by the answer to one.
  expect(await payments(app)).toEqual([])
})

test('without a network nothing is sent, and the cashier stays; money that a provider took without a word has come', async () => {
  const app = await atCashier('member')
  await app.tap('支付宝')
  await app.page.context().setOffline(true)
  await app.tap('确认支付')
  await app.see(/还没有付款/)
  await app.page.context().setOffline(false)
  // Alipay isn't chosen again: the cashier has kept the choice through the failed try.
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.page.route('**/dev/pay', async (route) => {
    // The request really goes to the server, and only its answer is swapped for a 502. The page
    // hears of a failure though the payment was taken, and has to learn the truth from the order.
    await route.fetch()
    await route.fulfill({ status: 502, json: {} })
  })
  await app.tap('确认支付')
  await app.see('查看订单')
  expect(await payments(app)).toHaveLength(1)
})

test("a wallet whose word got lost isn't said to have failed, nor is the order paid again unasked", async () => {
  const app = await atCashier('member')
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  // Unlike an answer that is swapped, an aborted request never reaches the server, so the order
  // stays unpaid and the outcome open.
  await app.page.route('**/dev/pay', (route) => route.abort())
  await app.tap('确认支付')
  await app.see('支付结果请以订单为准')
  await app.tap('付款')
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
  await app.tap('暂不支付')
  // The question comes before the second request, so declining leaves the count at one.
  expect(await payments(app)).toHaveLength(1)
})

/**
 * Loads a new document instead of moving within the app, so whatever the page held in memory is
 * gone.
 */
const visit = (app: App, path: string) => app.page.goto(new URL(path, app.page.url()).href)

/** Alipay has the money, and the shop doesn't hear of it. */
async function payUnheard(app: App, button: string) {
  // Answers in the server's place without passing the request on. The route stays for the life of
  // the page, so later payments there go unheard as well.
  await app.page.route('**/dev/pay', (route) => route.fulfill({ json: {} }))
  await app.tap('支付宝')
  await app.tap(button)
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
}
const RENEWAL =
  '/pages/payment/indexTimesPay?orderId=912&payMoney=600.00&payBusinessType=12&source=halden&paySource=1&cardType=0&TimesPay=true'

test.each([
  [
    "a friend's order",
    'vip',
    `/pages/replace/subPayment/index?orderId=${orderNumber(1001, 8)}&userId=600010001&isShare=true`,
    '订单已付款',
  ],
  ['an order for points', 'collector', '/pages/score/order/pay?orderNum=8800001', '购买成功'],
  ['a foundation card', 'vip', '/pages/payment/confirmPayment?orderNum=7302&payBusinessType=3', '我的卡包'],
] as const)('%s is paid once, though the shop hears of it later', async (what, user, path, sees) => {
  const app = await openApp({ user, path })
  // Only the friend's order has a step in front of the choice of payment.
  if (what === "a friend's order") await app.tap('豪爽付款')
  await payUnheard(app, '确认支付')
  await app.see(sees)
  // The shop wasn't told through the payment window, yet the same address must show the outcome
  // and not offer the payment again.
  await visit(app, path)
  await app.see(sees)
  expect(await payments(app)).toHaveLength(1)
})

test("after a part that the shop hasn't heard of, the next one is paid only by whoever wants to", async () => {
  const app = await openApp({ user: 'vip', path: RENEWAL })
  await app.type('本次付款金额', '10')
  await payUnheard(app, '立即支付')
  await app.see('支付成功')
  await visit(app, RENEWAL)
  // A further part is a proper payment, so the form comes back here, where a whole order would
  // show its result. The doubt is raised only when the part is about to be paid.
  await app.type('本次付款金额', '10')
  await app.tap('支付宝')
  await app.tap('立即支付')
  await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
  await app.tap('暂不支付')
  expect(await payments(app)).toHaveLength(1)
})

/** The VIP's unpaid order, at the older pay page. */
async function atOlderPage() {
  const app = await openApp({ user: 'vip', path: '/pages/order/myOrder?status=1&source=order' })
  await app.tap('维C焕亮眼霜 20g')
  // The address is read right after this. Before the order is open it is still that of the list,
  // which has no orderId, and the path would carry the word null.
  await app.see('订单编号')
  const path = `/pages/payment/confirmPayment?orderNum=${new URL(app.page.url()).searchParams.get('orderId')}&payBusinessType=1`
  await visit(app, path)
  await app.see('剩余支付时间')
  return { app, path }
}

test("the older pay page hands over to the result, which pays once; a paid order isn't offered again", async () => {
  const { app, path } = await atOlderPage()
  await app.page.reload()
  await payByStoredValue(app)
  await app.see('支付成功')
  // The password has gone, and the result stays one.
  await app.page.reload()
  await app.see('支付成功')
  await visit(app, path)
  await app.see('订单已付款')
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)
})

test('the result page, loaded anew while the money is on its way, waits for it', async () => {
  const { app } = await atOlderPage()
  await app.fail(PAY, { delay: 2500, times: 1 })
  await payByStoredValue(app)
  // Reloading sooner could cancel the request, and the result page would wait for money that was
  // never asked for.
  await expect.poll(() => payments(app)).toHaveLength(1)
  await app.page.reload()
  await app.see('支付成功')
  expect(await payments(app)).toHaveLength(1)
})

test("the older pay page pays the order's own company, and an order that stays unpaid is shown among the unpaid", async () => {
  const { app } = await atOlderPage()
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.tap('取消')
  await app.see(/^暂未收到付款/)
  await app.page.waitForURL('**/myOrder?status=2*')
  // Comparing the whole list checks two things at once: that there was one payment, and that it
  // named company 1.
  expect((await payments(app)).map(({ query }) => query.payCompany)).toEqual(['1'])
})

test("the order knows its amount when the list that led to the cashier doesn't", async () => {
  // The address ends in an empty payMoney, so the 198.00 expected below can't have come from it.
  const order = `orderId=${orderNumber(1001, 8)}&payBusinessType=1&paySource=6`
  const app = await openApp({ user: 'member', path: `/pages/payment/index?${order}&payMoney=` })
  await app.tap('支付宝')
  await app.tap('确认支付')
  // Polled, because nothing on the screen is awaited after the tap and the request may still be on
  // its way.
  await expect
    .poll(async () => (await payments(app)).map(({ path }) => path))
    .toEqual(['/finance/v2/payment/1/2/198.00'])
})

test('on a web page: left unopened, he chooses again; what isn’t heard of yet is paid again only with his yes', async () => {
  const app = await atCashier('member')
  async function choose() {
    await app.tap('PayPal支付')
    await app.tap('确认支付')
  }
  await choose()
  await app.see('去付款')
  // Going back before the payment page was opened leaves nothing in doubt, so the next choice gets
  // no question.
  await app.back()
  await choose()
  await app.tap('去付款')
  await app.tap('已完成付款')
  await app.see(/^暂未收到付款/)
  await app.tap('付款')
  await choose()
  await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
  // The first two choices each sent a request; the third stopped at the question.
  expect(await payments(app)).toHaveLength(2)
})

test('PayPal takes no fee where none is named', async () => {
  const app = await atCashier('vip')
  // Read before PayPal is chosen. With a fee of 0.00 the amount must be the same afterwards.
  const amount = await app.screen.locator('.amount').textContent()
  await app.fail('GET /finance/v2/payment/paypal/tax/:amount', { terse: true })
  // The fault is set while the cashier is already open, so the page is loaded anew to ask for the
  // fee under it.
  await app.page.reload()
  await app.tap('PayPal支付')
  await app.see('含手续费0.00')
  expect(await app.screen.locator('.amount').textContent()).toBe(amount)
})

test('a deposit is paid only when its amount is known, and can be tried again after a cancelled window', async () => {
  const PROPOSAL = 'GET /zq/proposal/:id'
  const app = await openApp({
    user: 'vip',
    path: '/pages/payment/confirmPaymentzq?orderNum=905&payBusinessType=5',
    failing: { [PROPOSAL]: { status: 500 } },
  })
  await app.see('支付方式没有加载出来')
  await app.tap('确认支付')
  await app.see(/应付金额还没有加载出来/)
  // Without a second value this lifts the fault, and the reload tapped next gets its answer.
  await app.fail(PROPOSAL)
  await app.tap('重新加载')
  await app.tap('微信支付')
  await app.tap('确认支付')
  await app.tap('取消')
  await app.see(/^暂未收到付款/)
  await payByStoredValue(app)
  await app.page.waitForURL('**/poppetTest/detection/paySuccess')
  // Kind 5, first by way 1, which was cancelled, then by way 3, each for 500.00. The tap made
  // before the amount was known has left no entry.
  expect((await payments(app)).map(({ path }) => path.split('/payment/')[1])).toEqual(['5/1/500.00', '5/3/500.00'])
})

const IN_PARTS =
  '/pages/payment/indexTimesPay?orderId=910&payMoney=6800.00&amount=6800.00&totalAmount=6800.00&payBusinessType=10&source=halden&paySource=1&cardType=0&TimesPay=true'
async function payPart(app: App, amount: string) {
  await app.type('本次付款金额', amount)
  await app.tap(/^储值支付/)
  await app.tap('立即支付')
  await enter(app, PASSWORD)
  await app.tap('确定')
}

test("a part isn't taken for the whole after a reload, nor an earlier part for one that was cancelled", async () => {
  const app = await openApp({ user: 'vip', path: IN_PARTS })
  await app.fail(PAY, { delay: 2500, times: 1 })
  await payPart(app, '1000')
  await expect.poll(() => payments(app)).toHaveLength(1)
  await app.page.reload()
  await app.page.waitForURL('**/renewalSucceededTimes*')

  await visit(app, IN_PARTS)
  // The same amount as the part already paid, on purpose: a page that matched payments by amount
  // alone would take the cancelled part for the earlier one.
  await app.type('本次付款金额', '1000')
  await app.tap('支付宝')
  await app.tap('立即支付')
  await app.tap('取消')
  // A cancelled part leads to the order's details, while a paid one leads to the page for
  // succeeded parts.
  await app.page.waitForURL('**/cardOrderDetail*')
})

test('a card that is too dear for one payment is paid in parts, and each part leads to how it stands', async () => {
  const card =
    '/pages/payment/index?orderId=910&payMoney=6800.00&amount=6800.00&totalAmount=6800.00&payBusinessType=10&source=halden&paySource=1&cardType=0'
  // The two parts come to 6800, so the balance is raised to 8000 to cover both.
  const app = await openApp({ user: 'vip', balance: 8000, path: card })
  await app.tap(/^大额分批支付/)
  // One cent above what is owed, the smallest amount that has to be refused.
  await app.type('本次付款金额', '6800.01')
  await app.tap(/^储值支付/)
  await app.tap('立即支付')
  await app.see('最高付款金额6800.00')

  await payPart(app, '1800.5')
  await app.page.waitForURL('**/renewalSucceededTimes*')
  // The opener still names the old amount.
  await visit(app, IN_PARTS)
  await app.see(/已付 ¥1800.50元/)
  // 6800.00 less the 1800.50 already paid leaves 4999.50, so this part completes the card and
  // leads to another page than the first.
  await payPart(app, '4999.50')
  await app.page.waitForURL('**/cardPaymentSucceeded*')
  // Takes the last piece of each path, the amount. It is sent without the closing zero: 4999.50 as
  // typed becomes 4999.5.
  expect((await payments(app)).map(({ path, query }) => [path.split('/').at(-1), query.mix])).toEqual([
    ['1800.5', '1'],
    ['4999.5', '1'],
  ])
})

test("the browser's pay page leads to Alipay, and sends nobody there whose money has come", async () => {
  const { app, path } = await atOlderPage()
  // Takes the digits after orderNum from the older page's path; this page wants the same number as
  // orderId.
  const waiting = `/pages/pay/pay?orderId=${/orderNum=(\d+)/.exec(path)![1]}`
  await visit(app, waiting)
  await app.tap('我已完成付款')
  await app.see(/还没有收到付款/)

  // The second window shares the login, and its payment goes unnoticed by the first, which still
  // shows the order as waiting.
  const { page: other } = await app.window(waiting)
  // The taps of app reach only the first window, so the other one is driven through its own page.
  await other.getByRole('button', { name: '立即支付' }).tap()
  await other.getByRole('button', { name: '确认支付' }).tap()
  await other.getByText('支付成功').waitFor()
  await app.page.bringToFront()
  // The page has to ask how the order stands at the moment of the tap, not trust what it loaded
  // earlier.
  await app.tap('立即支付')
  await app.see('订单已付款')
  expect(await payments(app)).toHaveLength(1)
  await app.tap('查看订单')
  await app.see('支付成功')
})

test("stored value: a balance that didn't come is asked for again, and the records go by kind", async () => {
  const FINANCE = 'GET /user/finance/v2'
  const app = await openApp({
    user: 'vip',
    path: '/pages/pointCount/myPointCount',
    failing: { [FINANCE]: { status: 500 } },
  })
  await app.see('没有加载出来')
  await app.fail(FINANCE)
  await app.tap('重新加载')
  await app.see('1,500.00')
  await app.tap('消费记录')
  await app.tap('全部')
  await app.tap('开卡退款')
  await app.see('还没有储值消费记录哦~')
  // The filter now bears the name of the chosen kind, so the same words open the list again.
  await app.tap('开卡退款')
  // A tap by name takes the last visible match of several sorts; asking for the role pins it to
  // the option in the list.
  await app.screen.getByRole('option', { name: '现金充值' }).tap()
  await app.tap(/^余额 /)
  await app.see('交易后余额')
})

test('inside WeChat its own window takes the money, after WeChat has said who pays', async () => {
  const app = await atCashier('member', {
    userAgent: 'Mozilla/5.0 (Linux; Android 13; Phone) Chrome/120 Mobile Safari/537.36 MicroMessenger/8.0',
  })
  // Answers for WeChat's login page by sending the browser straight back with a code and the state
  // it came with. An address that already has a query gets them after an ampersand, others after a
  // question mark.
  await app.page.context().route('https://open.weixin.qq.com/**', (route) => {
    const asked = new URL(route.request().url()).searchParams
    const back = asked.get('redirect_uri')!.replace('https:', 'http:')
    return route.fulfill({
      status: 302,
      headers: { location: `${back}${back.includes('?') ? '&' : '?'}code=local&state=${asked.get('state')}` },
    })
  })
  // An init script takes effect from the next document on. That is enough here, as the way through
  // the login page loads the app anew.
  await app.page.addInitScript(() =>
    Object.assign(window, {
      WeixinJSBridge: {
        async invoke(_: string, { package: order }: { package: string }, answer: (reply: object) => void) {
          // The payment is recorded before the app gets its answer, so the order is already paid
          // when the app looks it up.
          await fetch('/dev/pay', {
            method: 'POST',
            headers: { 'content-type': 'application/json' },
            body: JSON.stringify({ order, result: 'paid' }),
          })
          answer({ err_msg: 'get_brand_wcpay_request:ok' })
        },
      },
    }),
  )
  await app.tap('微信支付')
  await app.tap('确认支付')
  await app.see('查看订单')
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)
})
