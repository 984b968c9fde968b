// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { msg } from '@/common/msg'
import { nav, type usePage } from '@/platform/pages'
import { access_token, refresh_token } from '@/session/user'
import { getWechatPayWay, initCompany } from './payChannels'
import type { PayWayKey } from './payCodes'
import { Payment } from './payment'
import { note, outcome, paysAgain } from './payOutcome'
import { payRoute } from './payRoutes'
import { whyNotHere, type PayArguments, type PaymentQuery } from './payWays'

/**
 * Vitest lifts the mocks below above the imports, so the state that they share has to be hoisted
 * too; a plain const would not exist yet when they run. Tests fill `providers` to choose which
 * wallets the phone has, and read from `path` what the mini program was opened with.
 */
const elsewhere = vi.hoisted(() => ({ path: '', providers: [] as string[] }))
vi.mock('@/platform/wechat', () => ({ takeIdentity: () => 'code', payInWeChat: async () => true }))
vi.mock('@/platform/payments', () => ({
  // Both questions read the same list. Emptying it therefore makes the app a browser for WeChat
  // and for Alipay alike.
  hasProvider: (name: string) => elsewhere.providers.includes(name),
  paymentProviders: () => elsewhere.providers,
  payWith: async () => true,
  payOutside: async () => true,
  openMiniProgram: async ({ path }: { path: string }) => {
    elsewhere.path = path
  },
}))

/** What the server answers by the beginning of an address; everything else is an empty success. */
let server: Record<string, unknown>
let sent: string[]
// The answers are built anew for each test, because tests change them in place, nested settings
// included.
beforeEach(() => {
  sent = []
  Object.assign(elsewhere, { path: '', providers: ['wxpay', 'alipay'] })
  server = {
    '/api/mall/order/new/7': { status: 1 },
    '/acc/app-configs': {
      'wx-random-pay': { ext1: '8' },
      openCardPayCompanySwitch: { value: 'off', ext1: '5,14', ext2: '9' },
    },
    '/api/finance/v2/company-pay-ways': { wx: ['9'], zfb: ['2'] },
  }
  vi.stubGlobal('fetch', async (url: string, { method }: RequestInit) => {
    // Reading requests leave no trace in `sent`. An empty `sent` means that no payment was posted,
    // not that the server was left alone.
    if (method === 'POST') sent.push(url.replace('/api/finance/v2/payment/', ''))
    // The first key that the address begins with wins, in the order of insertion. A key that is
    // the beginning of another must therefore be added after it.
    const found = Object.keys(server).find((address) => url.startsWith(address))
    return new Response(JSON.stringify({ code: 0, msg: '', data: found ? server[found] : null }))
  })
})

const page = { id: 1, query: {} } as unknown as ReturnType<typeof usePage>
/**
 * The default is a mall order of 100.00 in the app. `query` overrides what the cashier was opened
 * with, `args` what the user chose there.
 */
const pay = (way: PayWayKey, query: Partial<PaymentQuery>, args: Partial<PayArguments> = {}) => {
  const order = { payMoney: '100.00', orderId: '7', payBusinessType: '1', paySource: '6', source: 'shoppingmall' }
  const payment = new Payment({ ...order, ...query }, page)
  // The ways read the company from the payment, so it has to be set before `run`. The card rows
  // below send an empty `payCompany` although 1 is passed in here: whether the company is kept
  // depends on `paySource`.
  payment.goodsPayCompany = initCompany(payment.query.paySource, { goodsPayCompany: 1 })
  return payment.run({ keyName: way, ...args })
}

/**
 * With this source, and a `paySource` other than that of the chain's goods, a card counts as a
 * service of the chain.
 */
const card = { payBusinessType: '10', paySource: '1', source: 'halden' }
// An address reads kind, way, amount, then the query. A part of a card gives 10/12/30 with
// `mix=1`: `customAmount` takes the place of the 100.00, and `TimesPay` sets the mark. The store's
// row gets another beginning, and its `storePayWay` of 2 returns as the last parameter.
test.each<[string, PayWayKey, Partial<PaymentQuery>, Partial<PayArguments>, string]>([
  [
    'stored value',
    'storeValue',
    {},
    { payPwd: '111111' },
    '1/3/100.00?payType=app&orderId=7&payPwd=111111&payCompany=&mix=&openid=',
  ],
  [
    "Alipay by the company's channel",
    'aliPayOff',
    {},
    {},
    '1/2/100.00?payType=app&orderId=7&payPwd=&payCompany=1&mix=&openid=',
  ],
  ['Alipay for a card', 'aliPayOff', card, {}, '10/13/100.00?payType=app&orderId=7&payPwd=&payCompany=&mix=&openid='],
  ['WeChat for a card', 'wxPay', card, {}, '10/12/100.00?payType=app&orderId=7&payPwd=&payCompany=&mix=&openid='],
  [
    'a part of a card',
    'wxPay',
    { ...card, TimesPay: 'true' },
    { customAmount: '30' },
    '10/12/30?payType=app&orderId=7&payPwd=&payCompany=&mix=1&openid=',
  ],
  [
    'WeChat for a store',
    'wxPay',
    { payBusinessType: '20', paySource: '15', source: 'storemall', storePayWay: '2' },
    {},
    'payForAnother/20/1/100.00?payType=app&orderId=7&payPwd=&payCompany=1&openid=&isNotPayForAnother=2',
  ],
])('%s sends one request', async (_, way, query, args, address) => {
  await pay(way, query, args)
  // The whole list is compared, so a second request would fail the test as surely as a wrong one.
  expect(sent).toEqual([address])
})

// Amounts are compared by value, not as text: 100 equals 100.00, while 90.00 doesn't. A price that
// the server leaves out is no objection.
test.each([
  ['as before', '25', { totalMoney: '100' }, true],
  ['lowered', '25', { totalMoney: '90.00' }, false],
  ["goods whose price isn't told", '25', {}, true],
  ["a visit whose price isn't told", '16', { payMoney: null }, true],
])('what a store asks for stands: %s', async (_, payBusinessType, order, stands) => {
  // Goods and visits are read from different addresses. Both get the same answer, so that the kind
  // in the row decides which one is used.
  server['/api/mall/halden-store/order/v2/7'] = server['/api/mall/halden/store-appoint/7'] = order
  const payment = new Payment({ payMoney: '100.00', orderId: '7', payBusinessType }, page)
  expect(payment.amountStands(await payment.readPrice())).toBe(stands)
})

test('what is under way without an answer isn’t paid again unasked, however long the server needs', async () => {
  // The clock has to be replaced before `outcome` starts, or its waiting would run on real timers
  // that nothing here moves on.
  vi.useFakeTimers()
  server['/api/mall/order/new/7'] = { id: '7', status: 0 }
  const query = { payMoney: '100.00', orderId: '7', payBusinessType: '1' }
  note(query, 'sent', undefined, 60_000)
  // Not awaited yet: it waits for time to pass, which happens in the next step. Awaiting it here
  // would hang the test.
  const state = outcome(query)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await state).toBeUndefined()
  const asks = vi.spyOn(msg, 'showModal').mockResolvedValue({ confirm: false, cancel: true })
  expect(await paysAgain(query)).toBe(false)
  // It comes while the question stands there.
  access_token.value = refresh_token.value = 'own'
  // The order turns paid before the second question is answered with yes. The result is still
  // false, so the order's state outweighs the user's consent.
  server['/api/mall/order/new/7'] = { id: '7', status: 1 }
  asks.mockResolvedValue({ confirm: true, cancel: false })
  expect(await paysAgain(query)).toBe(false)
  // One question for each call of `paysAgain`; the spy has counted since the first.
  expect(asks).toHaveBeenCalledTimes(2)
  // The page leads on to what it has brought him.
  expect(await outcome(query)).toBe('paid')
  vi.useRealTimers()
})

test('what the provider has taken isn’t paid again before its order says so, however often he tries', async () => {
  server['/api/mall/order/new/7'] = { id: '7', status: 0 }
  const query = { payMoney: '100.00', orderId: '7', payBusinessType: '1' }
  note(query, 'taken')
  // Each tap gets a new payment and a copy of the query, so the refusal must come from what was
  // noted for the order, not from an object that remembers it.
  for (let tap = 0; tap < 2; tap++) expect(await new Payment({ ...query }, page).checkDue('unpaid')).toBe(false)
})

test('a visit that was to be paid as a clinic’s is asked about where it’s paid as a store’s', async () => {
  const visit = { payMoney: '100.00', orderId: '9' }
  // Noted under kind 14 and asked about under 16; what the two share is the order's number and
  // amount.
  note({ ...visit, payBusinessType: '14' }, 'lost')
  vi.spyOn(msg, 'showModal').mockResolvedValue({ confirm: false, cancel: true })
  expect(await paysAgain({ ...visit, payBusinessType: '16' })).toBe(false)
})

test('an order from elsewhere is paid through the fused channels', async () => {
  // This answer makes `isFused` true. Without it the same two calls would open the mini program
  // and send Alipay's way 2, as other tests here show.
  server['/api/order/origin/7'] = 1
  await pay('wxPay', {})
  await pay('aliPayOff', {})
  expect(sent.map((address) => address.split('?')[0])).toEqual(['1/12/100.00', '1/13/100.00'])
})

test('the WeChat mini program starts the payment itself', async () => {
  await pay('wxPay', {})
  expect(sent).toEqual([])
  expect(elsewhere.path).toMatch(/^\/pages\/index\/index\?sign=\w/)
})

test('an order for points is paid by the settings’ channel, not by one of the mall’s', async () => {
  // With no channels for the company, `initPayWay` would refuse. The test passes because an order
  // for points leaves `wxPay` before that step, with the channel of the settings.
  server['/api/finance/v2/company-pay-ways'] = { wx: [], zfb: [] }
  await pay('wxPay', { paySource: '7' })
  expect(elsewhere.path).toContain('sign=')
})

test("a browser is led to Alipay's page: by a mall order's own, and for all else in a second window", async () => {
  elsewhere.providers = []
  const replace = vi.spyOn(nav, 'replace').mockResolvedValue()
  const push = vi.spyOn(nav, 'push').mockResolvedValue()
  await pay('aliPayOff', {})
  expect(sent).toEqual([])
  // Said in memory only: a reload of that page begins no other payment.
  expect(replace.mock.calls).toEqual([['/pages/pay/pay?orderId=7&payMoney=100.00', { secret: true }]])

  server['/api/finance/v2/payment'] = 'https://alipay.example/7'
  await pay('aliPayOff', card)
  server['/api/finance/v2/payment'] = 'a/7'
  // Also a mall order, but `forFriend` rules out the page of its own, so a request is sent and a
  // second window opened.
  await pay('aliPayOff', { forFriend: '600010001' })
  expect(sent.map((address) => address.split('&')[0])).toEqual([
    '10/13/100.00?payType=wap',
    'payForAnother/1/2/100.00?payType=wap',
  ])
  // A full address is passed on as it is, a bare reference becomes part of ours. Reading the
  // parameter decodes once, so the %2F that remains shows that the reference was encoded by itself
  // before the whole was.
  expect(push.mock.calls.map(([url]) => new URLSearchParams(url.split('?')[1]).get('url'))).toEqual([
    'https://alipay.example/7',
    '/api/finance/third-payment/wap/page/a%2F7',
  ])
})

test("within WeChat the chain's services are paid to the company that the settings name, and its goods to their own", async () => {
  vi.stubGlobal('navigator', { userAgent: 'MicroMessenger' })
  // Kinds 1 and 10 are both listed, so the list alone would send both payments to company 9. The
  // second goes to 1 because `paySource` 5 marks the chain's goods, for which the settings aren't
  // asked.
  Object.assign(server['/acc/app-configs'] as object, {
    openCardPayCompanySwitch: { value: 'on', ext1: '1,10', ext2: '9' },
  })
  server['/api/finance/v2/wechat-openid/9'] = { openid: 'of 9' }
  server['/api/finance/v2/wechat-openid/1'] = { openid: 'of 1' }
  await pay('wxPay', card)
  await pay('wxPay', { paySource: '5', source: 'halden' })
  // This removes the stub of `fetch` as well, so it has to come after the last payment;
  // `beforeEach` puts it back for the next test.
  vi.unstubAllGlobals()
  expect(
    sent
      .map((address) => new URLSearchParams(address.split('?')[1]))
      .map((asked) => [asked.get('payCompany'), asked.get('openid')]),
  ).toEqual([
    ['9', 'of 9'],
    ['1', 'of 1'],
  ])
})

test.each<[string, PayWayKey, Partial<PaymentQuery>, string]>([
  ['no channel of the company', 'aliPayOff', {}, '该支付方式暂不可用，请选择其他支付方式'],
  [
    'less than a yuan by WeChat',
    'wxPay',
    { ...card, payMoney: '0.99' },
    '微信支付不能少于一块钱，请选择其他支付方式进行支付!',
  ],
])('%s: nothing is sent, and the user learns why', async (_, way, query, msg) => {
  // The empty lists matter to the first row. The card has no company and reaches the fused
  // channel, where 0.99 is refused before anything is sent.
  server['/api/finance/v2/company-pay-ways'] = { wx: [], zfb: [] }
  await expect(pay(way, query)).rejects.toMatchObject({ msg, told: false })
  expect(sent).toEqual([])
})

test('the settings name a company for some kinds, which they list as text', async () => {
  Object.assign(server['/acc/app-configs'] as object, {
    openCardPayCompanySwitch: { value: 'on', ext1: '5,14', ext2: '9' },
  })
  expect(await getWechatPayWay('5')).toEqual({ payway: 12, paycompany: 9 })
  // The number 5 isn't found in the text list "5,14", so it gets the general channel, just as no
  // kind at all does.
  expect(await getWechatPayWay(5)).toEqual({ payway: '8', paycompany: '' })
  expect(await getWechatPayWay()).toEqual({ payway: '8', paycompany: '' })
  // The whole entry is replaced, so its `ext1` is gone and no general channel is left.
  Object.assign(server['/acc/app-configs'] as object, { 'wx-random-pay': { value: 'on' } })
  await expect(getWechatPayWay()).rejects.toMatchObject({ msg: '该支付方式暂不可用，请选择其他支付方式' })
  // Alipay is paid to that company too, and needs no channel of WeChat's.
  await pay('aliPayOff', { payBusinessType: '5' })
  // Two companies play a part: way 2 comes from the channels of company 1, while the money goes to
  // 9, which the settings name for kind 5.
  expect(sent).toEqual(['5/2/100.00?payType=app&orderId=7&payPwd=&payCompany=9&mix=&openid='])
})

// Kind 1 stands in neither table of routes and falls back to the mall's pages. A rest outweighs
// the kind: 10 leads to another page once something is still due.
test.each<[string, boolean, boolean, string]>([
  ['1 6', true, false, '/pages/order/orderSuccess?id=7'],
  ['1 6', false, false, '/pages/order/orderDetail?orderId=7'],
  ['1 7', false, false, '/pages/score/order/orderDetail?orderId=7&source=score'],
  ['10 1', true, true, '/pages/stemCellsCloud/renewalSucceededTimes?orderId=7&paySource=1&cardType=0'],
  ['10 1', true, false, '/pages/stemCellsCloud/cardPaymentSucceeded?orderId=7&cardType=0'],
  ['10 10', false, false, '/pages/stemCellsCloud/storeCardOrdersDetails?id=7'],
  ['14 12', true, false, '/pages/stemCellsCloud/submittedSuccessfullyType?institutionType=14&orderId=7'],
  ['25 19 5', false, false, '/pages/stemCells/storeOrders/storeCateringDetails?id=7&source=0'],
  ['25 19 6', false, false, '/pages/stemCells/storeOrders/storeProductDetails?id=7&source=0'],
  ['25 19 5', true, false, '/pages/stemCellsCloud/shopMeal/mealSuc?orderId=7'],
  ['25 18 6', true, false, '/pages/stemCells/storeProductPaymentSuccess?orderId=7'],
])('kind, family and sort %s, paid %s, with a rest %s: %s', (codes, paid, rest, page) => {
  const [payBusinessType = '', paySource, type] = codes.split(' ')
  expect(payRoute({ payBusinessType, paySource, type, orderId: '7', payMoney: '1', cardType: '0' }, paid, rest)).toBe(
    page,
  )
})

// The last two columns are the reasons in an ordinary browser and in WeChat's own; an empty one
// means that the way can be chosen.
test.each<[PayWayKey, Partial<PaymentQuery>, string, string]>([
  ['wxPay', {}, '请在微信中打开后使用', ''],
  ['aliPayOff', {}, '', ''], // a page of ours says how to get out of WeChat
  ['aliPayOff', { forFriend: '600010001' }, '', '请在浏览器中打开订单付款'],
  ['aliPayOff', card, '', '请在浏览器中打开订单付款'],
  ['storeValue', card, '', ''],
])('in a browser without any wallet %s says why it can not be chosen: %o', (way, query, why, inWeChat) => {
  elsewhere.providers = []
  const asked = { payMoney: '1', orderId: '7', payBusinessType: '1', ...query }
  expect(whyNotHere(way, asked)).toBe(why)
  vi.stubGlobal('navigator', { userAgent: 'MicroMessenger' })
  expect(whyNotHere(way, asked)).toBe(inWeChat)
  vi.unstubAllGlobals()
})
