import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const PAY = 'POST /finance/v2/payment/:kind/:way/:amount'
const PASSWORD = '123456'

/** Somebody with one order that isn't paid, at the cashier. */
async function atCashier(user: 'vip' | 'member', context = {}) {
  const app = await openApp({ user, context, path: '/pages/order/myOrder?status=1&source=order' })
  await app.tap(user === 'vip' ? '维C焕亮眼霜 20g' : '氨基酸温和洁面乳 120g')
  await app.see('订单编号')
  await app.tap('付款')
  await app.see('支付方式')
  return app
}

const unpaid = ({ page }: App) => page.evaluate(async () => {
  const token = JSON.parse(localStorage.getItem('orl-access_token')!).value
  const reply = await fetch('/api/mall/order/newPage?orderType=0&page=1&limit=9&status=0&q=', { headers: { authorization: `Bearer ${token}` } })
  return (await reply.json()).data.total as number
})
/** The payments that reached the shop. */
const payments = async (app: App) => (await app.requests('/finance/v2/payment/')).filter(({ method }) => method === 'POST')

async function enter(app: App, password: string) {
  for (const digit of password) await app.tap(digit)
}
async function payByStoredValue(app: App) {
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  await enter(app, PASSWORD)
  await app.tap('确定')
}

test('stored value: a wrong password is told, a double tap pays once, and the password stays nowhere', async () => {
  const app = await atCashier('vip')
  const said: string[] = []
  app.page.on('console', message => said.push(message.text()))
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  await enter(app, '654321')
  await app.tap('确定')
  await app.see('支付密码错误')

  await app.fail(PAY, { delay: 600 })
  await enter(app, PASSWORD)
  await app.screen.getByRole('button', { name: '确定', exact: true }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  await app.see('支付中...')
  await app.page.goBack()
  await app.see('查看订单')
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)

  const kept = await app.page.evaluate(() => JSON.stringify([location.href, history.state, { ...localStorage }, { ...sessionStorage }]))
  expect(kept + said.join()).not.toContain(PASSWORD)
})

test.each([
  ['the page is loaded anew', { delay: 2500 }],
  ['a gateway answers in the shop\'s place', { status: 502, late: true }],
] as const)('when %s in mid-payment, the order is paid once', async (name, fault) => {
  const app = await atCashier('vip')
  await app.fail(PAY, { ...fault, times: 1 })
  await payByStoredValue(app)
  if (name.includes('anew')) {
    await expect.poll(() => payments(app)).toHaveLength(1)
    await app.page.reload()
  }
  await app.see('正在确认支付结果...')
  await app.see('查看订单')
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)
})

test('WeChat: cancelled, the order waits; then it is paid', async () => {
  const app = await atCashier('member')
  const decide = async (decision: string) => {
    await app.tap('微信支付')
    await app.tap('确认支付')
    await app.see('本地环境，不会真的扣款')
    await app.tap(decision)
  }
  await decide('取消')
  await app.see('支付未完成，可以在订单中继续付款')
  expect(await unpaid(app)).toBe(1)
  await app.tap('付款')
  await decide('确认支付')
  await app.see('查看订单')
  expect(await unpaid(app)).toBe(0)
})

test('an order whose time is over isn\'t paid, and the page says so', async () => {
  const app = await atCashier('vip')
  await app.backEnd('clock', { minutes: 31 })
  await payByStoredValue(app)
  await app.see('订单已取消')
  await app.see('订单详情')
})

test('without a network nothing is sent, and the cashier stays', async () => {
  const app = await atCashier('member')
  await app.tap('支付宝')
  await app.page.context().setOffline(true)
  await app.tap('确认支付')
  await app.see(/还没有付款/)
  await app.page.context().setOffline(false)
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
  await app.see('查看订单')
  expect(await payments(app)).toHaveLength(1)
})

test('the older pay page hands over to the result, which pays once', async () => {
  const app = await openApp({ user: 'vip', path: '/pages/order/myOrder?status=1&source=order' })
  await app.tap('维C焕亮眼霜 20g')
  await app.see('订单编号')
  const id = new URL(app.page.url()).searchParams.get('orderId')
  await app.page.goto(new URL(`/pages/payment/confirmPayment?orderNum=${id}&payBusinessType=1`, app.page.url()).href)
  await payByStoredValue(app)
  await app.see('支付成功')
  // The password is gone with its page.
  await app.page.reload()
  await app.see('订单详情')
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)
})

test('a card that is too dear for one payment is paid in parts, and each part leads to how it stands', async () => {
  const card = '/pages/payment/index?orderId=910&payMoney=6800.00&amount=6800.00&totalAmount=6800.00&payBusinessType=10&source=halden&paySource=1&cardType=0'
  const app = await openApp({ user: 'vip', balance: 8000, path: card })
  await app.tap(/^大额分批支付/)
  await app.type('本次付款金额', '6800.01')
  await app.tap(/^储值支付/)
  await app.tap('立即支付')
  await app.see('最高付款金额6800.00')

  const payPart = async (amount: string) => {
    await app.type('本次付款金额', amount)
    await app.tap(/^储值支付/)
    await app.tap('立即支付')
    await enter(app, PASSWORD)
    await app.tap('确定')
  }
  await payPart('1800.5')
  await app.page.waitForURL('**/renewalSucceededTimes*')
  await app.page.goto(new URL('/pages/payment/indexTimesPay?orderId=910&payMoney=6800.00&amount=4999.50&totalAmount=6800.00&payBusinessType=10&source=halden&paySource=1&cardType=0&TimesPay=true', app.page.url()).href)
  await app.see(/已付 ¥1800.50元/)
  await payPart('4999.50')
  await app.page.waitForURL('**/cardPaymentSucceeded*')
  expect((await payments(app)).map(({ path, query }) => [path.split('/').at(-1), query.mix])).toEqual([['1800.5', '1'], ['4999.5', '1']])
})

test('inside WeChat its own window takes the money, after WeChat has said who pays', async () => {
  const app = await atCashier('member', { userAgent: 'Mozilla/5.0 (Linux; Android 13; Phone) Chrome/120 Mobile Safari/537.36 MicroMessenger/8.0' })
  await app.page.context().route('https://open.weixin.qq.com/**', (route) => {
    const asked = new URL(route.request().url()).searchParams
    const back = asked.get('redirect_uri')!.replace('https:', 'http:')
    return route.fulfill({ status: 302, headers: { location: `${back}&code=local&state=${asked.get('state')}` } })
  })
  await app.page.addInitScript(() => Object.assign(window, {
    WeixinJSBridge: {
      async invoke(_: string, { package: order }: { package: string }, answer: (reply: object) => void) {
        await fetch('/dev/pay', { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ order, result: 'paid' }) })
        answer({ err_msg: 'get_brand_wcpay_request:ok' })
      },
    },
  }))
  await app.tap('微信支付')
  await app.tap('确认支付')
  await app.see('查看订单')
  expect(await payments(app)).toHaveLength(1)
  expect(await unpaid(app)).toBe(0)
})
