/*
 * Plays the app against the whole shop through its HTTP handler and checks the rules about money,
 * stock, coupons, refunds and rights. `enter` makes a world with one user logged in and returns
 * helpers bound to it; a test acts through them and then reads the order, the balance or the stock
 * back over the routes. The /dev addresses stand in for what happens outside the app: time
 * passing, a provider's payment, a parcel sent, a request agreed to. Because some of them act on
 * the world's latest state, the order of the calls within a test matters.
 */
import { expect, test } from 'vitest'
import { encipher } from '@/common/cipher'
import { refundText } from '@/features/afterSale/afterSale'
import { refundOf, orderRefund } from '@/features/afterSale/application'
import { contractOf } from '../build/openapi/write'
import { USER } from './account/users'
import { app, missedByTheApp } from './main'
import { takenTwice } from './subject'
import { asRead } from './testShop'

/**
 * Every call of `enter` takes a new number, so the tests can share one `app` without seeing each
 * other's orders or stock.
 */
let worlds = 0

/** A shop of one's own with somebody in it; `ask` answers the whole reply. */
async function enter(user: string, seed: Record<string, unknown> = {}) {
  const name = `test-${worlds++}`
  let token = ''
  // The cookie picks the world. The token is still empty for the call that creates the world, and
  // spreading '' adds no header. Authorization comes last, so `named` can add headers but not
  // replace the login.
  async function ask(address: string, body?: unknown, named: Record<string, string> = {}) {
    const [method, path] = address.split(' ') as [string, string]
    const reply = await app.request(path, {
      method,
      headers: {
        cookie: `world=${name}`,
        'content-type': 'application/json',
        ...named,
        ...(token && { authorization: `Bearer ${token}` }),
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    })
    // A body is spread over the HTTP status, so a field named `status` in it would win. A list
    // turns into keys 0, 1 and so on, which is why `complaints` below takes the values and keeps
    // only the strings.
    return { status: reply.status, ...(asRead(address, await reply.json()) as any) }
  }
  const { tokens } = await ask('POST /dev/world', { name, user, ...seed })
  token = tokens.access_token
  return {
    ask,
    token,
    // `total` is what the buyer claims to owe, which lets a test send a wrong one. The goods'
    // number is the start of the SKU code: 50101 belongs to 501.
    buy: async (total: string, ...goods: [skuCode: string, count: number][]) =>
      await ask('POST /api/order/v2/submit', {
        orders: {
          receiverName: '林晓月',
          receiverMobile: '86-13800000001',
          receiverAddress: '文三路 100 号',
          totalMoney: total,
          deliveryWay: 0,
        },
        orderGoods: goods.map(([skuCode, count]) => ({ goodsId: skuCode.slice(0, 3), skuCode, count })),
      }),
    // Pays from the user's balance. The amount and the password are parameters so that a test can
    // get either of them wrong.
    pay: async (id: string, amount: string, payPwd = '123456') =>
      await ask(
        `POST /api/finance/v2/payment/1/3/${amount}?payType=app&orderId=${id}&payPwd=${payPwd}&payCompany=&mix=&openid=`,
      ),
    // Reads the stock from the goods' details, as a customer would see it, and not from the shop's
    // inner state.
    stock: async (skuCode: string) =>
      (await ask(`GET /api/goods/V2021/v2/details/${skuCode.slice(0, 3)}/1/0`)).data.goodsSkuStockList.find(
        (sku: { id: string }) => sku.id === skuCode,
      ).stocks as number,
    complaints: () =>
      ask('GET /dev/complaints').then((list) => Object.values(list).filter((text) => typeof text === 'string')),
  }
}

test('money moves once, and only for the right amount and password', async () => {
  const { ask, buy, pay, complaints } = await enter('member', { balance: 200 })
  const { data: id } = await buy('128.00', ['50101', 1])
  expect(await pay(id, '128.00', '000000')).toMatchObject({ code: 1, msg: '支付密码错误' })
  expect(await pay(id, '1.28')).toMatchObject({ code: 1, msg: '支付金额与订单金额不符' })
  expect(await pay(id, '128.00')).toMatchObject({ code: 0 })
  expect(await pay(id, '128.00')).toMatchObject({ code: 1, msg: '订单已支付，请勿重复支付' })
  // 200 less 128.00 once. The two refused attempts and the repeated payment have taken nothing.
  expect((await ask('GET /api/user/finance/v2')).data.points).toBe('72.00')
  expect((await ask(`GET /api/mall/order/new/${id}`)).data).toMatchObject({
    status: 1,
    subStatus: 10,
    paymentInfoVO: { paymentType: 0 },
  })
  // Three of the four attempts were refused, but only two of them count as a complaint about the
  // app.
  expect(await complaints()).toHaveLength(2)
})

test('whoever got hold of a login alone changes no payment password', async () => {
  const { ask, pay, buy } = await enter('member', { balance: 200 })
  // Both flows use the same login, so the test shows that the proof of identity belongs to the
  // flow in which the old password was entered.
  const [own, other] = [{ 'x-flow-id': 'own' }, { 'x-flow-id': 'other' }]
  const change = (phone: object) => ask('PUT /api/user/payment-pwd/258036', { pwd: '258036' }, { ...phone })
  const refused = { code: 1, msg: '请先完成身份认证' }
  expect(await change(own)).toMatchObject(refused)
  // A wrong password is asked first, so that merely having called the check is seen not to be
  // enough.
  await ask('GET /api/user/payment-pwd/verify/000000', undefined, own)
  expect(await change(own)).toMatchObject(refused)
  await ask('GET /api/user/payment-pwd/verify/123456', undefined, own)
  expect(await change(other)).toMatchObject(refused)
  // The second one is sent when the first answer got lost.
  expect([(await change(own)).code, (await change(own)).code]).toEqual([0, 0])
  const { data: id } = await buy('128.00', ['50101', 1])
  expect(await pay(id, '128.00', '258036')).toMatchObject({ code: 0 })
  // The proof wears out: half an hour and a minute later the same flow has to give the password
  // again.
  await ask('POST /dev/clock', { minutes: 31 })
  expect(await change(own)).toMatchObject(refused)
})

// Each row has the way used in the address, the `paymentType` the order must record and the fee.
// PayPal's 5.12 is four per cent of 128.00.
test.each([
  ['Alipay', 2, 2],
  ['the fused WeChat channel', 12, 12],
  ['the WeChat mini program', 8, 8],
  ['PayPal, which adds its fee,', 5, 5, '5.12'],
])('a payment by %s counts when the provider says so', async (name, way, recorded, tax = '0.00') => {
  const { ask, buy, token } = await enter('member')
  const { data: id } = await buy('128.00', ['50101', 1])
  // The mini program is opened with a path that the app builds itself, so the test builds it too
  // and asks the shop for nothing. For the other ways the shop's answer is what the provider gets.
  const start = name.endsWith('mini program')
    ? `/pages/index/index?sign=${encodeURIComponent(encipher(`payBusinessType=1&environment=app&payWay=8&payMoney=128.00&token=Bearer ${token}&orderId=${id}&mix=&xcx=true`))}`
    : (
        await ask(
          `POST /api/finance/v2/payment/1/${way}/128.00?payType=app&orderId=${id}&payPwd=&payCompany=1&mix=&openid=`,
        )
      ).data
  const status = async () => (await ask(`GET /api/mall/order/new/${id}`)).data
  // Starting a payment must not count as paying: the order stays at 0 until the provider reports
  // it.
  expect(await status()).toMatchObject({ status: 0 })
  // PayPal has a page of its own.
  const order = way === 5 ? start.split('/').at(-1) : start
  expect(await ask('POST /dev/pay', { order, result: 'paid' })).toMatchObject({ status: 200 })
  expect(await status()).toMatchObject({ status: 1, tax, paymentInfoVO: { paymentType: recorded } })
})

test('the last pieces are sold once, and come back when nobody pays', async () => {
  const { ask, buy, stock } = await enter('member', { stocks: { 50101: 3 } })
  const { data: id } = await buy('256.00', ['50101', 2])
  // An order takes its pieces when it is submitted, not when it is paid: 3 less 2 leaves 1, and a
  // second order for 2 is refused.
  expect(await stock('50101')).toBe(1)
  expect(await buy('256.00', ['50101', 2])).toMatchObject({ code: 1, msg: '库存不足，仅剩1件' })
  await ask('POST /dev/clock', { minutes: 31 })
  expect(await stock('50101')).toBe(3)
  expect((await ask(`GET /api/mall/order/new/${id}`)).data.status).toBe(5)
  // The order closed by itself when its time ran out. Cancelling it again is refused, so its
  // pieces can't come back a second time.
  expect(await ask('POST /api/order/v2/iterat/cancel', { id, cancelReason: '' })).toMatchObject({ code: 1 })
})

test('an order is taken at the price that the shop reckons, freight included', async () => {
  const { buy } = await enter('member')
  // The goods alone cost 79.00; the shop adds 8.00 of freight and takes the order only at 87.00.
  expect(await buy('79.00', ['50401', 1])).toMatchObject({ code: 1, msg: '订单金额有变化，请重新确认订单' })
  expect(await buy('87.00', ['50401', 1])).toMatchObject({ code: 0 })
  const vip = await enter('vip')
  // 2 × 128.00 at seven tenths.
  expect(await vip.buy('179.20', ['50101', 2])).toMatchObject({ code: 0 })
})

test.each([-1, 0, 0.5])('nobody orders %d pieces', async (count) => {
  const { buy } = await enter('member')
  // The total is made to fit the count, 64.00 for half a piece, so that the refusal is about the
  // count and not about the price.
  expect(await buy(`${count * 128}.00`, ['50101', count])).toMatchObject({ code: 1, msg: '购买数量有误' })
})

test.each([
  ['a form', '/dev/clock', { method: 'POST', body: '{"minutes":0}' }],
  ['a picture', '/dev/clock?minutes=0', {}],
])('%s on another site presses none of the shop’s buttons', async (_, address, how) => {
  // Browsers set this header themselves and a page can't change it. A neighbouring subdomain sends
  // `same-site` and must be turned away like a foreign site.
  const press = async (from: string) =>
    (await app.request(address, { ...how, headers: { 'sec-fetch-site': from } })).status
  expect([await press('cross-site'), await press('same-site'), await press('same-origin')]).toEqual([403, 403, 200])
})

// The order doesn't say where it came from. Buying the 2 that are in the cart empties it, while
// buying 1 is taken as a separate purchase and leaves both there.
test.each([
  [1, 'at once', [2]],
  [2, 'out of the cart', []],
])('of two pieces in the cart %d bought %s leave %j', async (count, _, left) => {
  const { ask, buy } = await enter('member', { cart: [{ skuCode: '50101', amount: 2 }] })
  expect(await buy(`${count * 128}.00`, ['50101', count])).toMatchObject({ code: 0 })
  const { data } = await ask('GET /api/goods/v2/car')
  expect(data.map(({ amount }: { amount: number }) => amount)).toEqual(left)
})

// The link carries the order's number and its owner's id, and both have to fit. With another
// user's id the answer is the same as for an order that doesn't exist.
test('a friend’s link shows the order to whoever has it, and its number alone shows nothing', async () => {
  const { ask, buy } = await enter('member')
  const { data: id } = await buy('128.00', ['50101', 1])
  expect(await ask(`GET /api/order/payForAnother/${id}/${USER.member}`)).toMatchObject({
    data: { totalMoney: '128.00' },
  })
  expect(await ask(`GET /api/order/payForAnother/${id}/${USER.vip}`)).toMatchObject({ code: 1, msg: '订单不存在' })
})

test('what the app sends otherwise than the contract says is complained of', async () => {
  const { ask, complaints } = await enter('member')
  // The contract has to be handed over first; the calls after it are measured against it.
  await ask('POST /dev/contract', await contractOf())
  const sku = { price: 198, properties: '[]', select: true, appointNum: 1 }
  const booking = {
    serviceId: 1,
    serviceType: 1,
    personsId: 1,
    serviceMoney: 198,
    extraMoney: 0,
    payMoney: 198,
    freight: 0,
    haldenServiceSkuDTOS: [sku],
  }
  const book = (more: object) =>
    ask('POST /api/mall/halden/store-appoint/submitServiceAppoint', { ...booking, ...more }, { 'x-flow-id': 'phone' })
  // A booking that keeps to the contract comes first. Without it, a check that complained of
  // everything would pass the rest of this test.
  await book({})
  expect(await complaints()).toEqual([])
  // Three deviations in one call: text for a number, null, and a number for a boolean inside a
  // list. They must come as one complaint that names each field by its path.
  await book({ extraMoney: '0', payMoney: null, haldenServiceSkuDTOS: [{ ...sku, select: 1 }] })
  expect(await complaints()).toEqual([
    expect.stringContaining('sent extraMoney: "0", payMoney: null, haldenServiceSkuDTOS.select: 1: the contract'),
  ])
  // This address expects a body of another kind than JSON, so here the content type itself is
  // complained of.
  await ask('POST /api/user/avatar', {}, { 'x-flow-id': 'phone' })
  expect((await complaints()).at(-1)).toContain('/user/avatar is sent a body as application/json: the contract')
})

test('a double tap on submit makes two orders, and the shop says so', async () => {
  const { buy, complaints } = await enter('member')
  // Both requests are under way before either is answered, as with a real double tap. The shop
  // takes both and doesn't merge them, so the app has to prevent this; the complaint makes it
  // visible.
  const [first, second] = await Promise.all([buy('128.00', ['50101', 1]), buy('128.00', ['50101', 1])])
  expect(first.data).not.toBe(second.data)
  expect(await complaints()).toEqual([expect.stringContaining('submitted twice')])
})

// Two pieces are asked for in every row. 'nobody is refused' stands for an empty answer, and rows
// without a third value use the check of stock and delivery. SKUs 53001 and 52701 pass that one
// and fail only at `buyCount`, so the app needs both checks.
test.each([
  ['50201', 'nobody is refused'],
  ['52401', '商品已抢光'],
  ['51501', '商品还未开售'],
  ['54701', '商品已下架'],
  ['53001', 'nobody is refused'],
  ['53001', '暂不符合购买条件', 'buyCount'],
  ['52701', 'nobody is refused'],
  ['52701', '超出限购数量，最多还可购买1件', 'buyCount'],
])('what stands in the way of SKU %s: %s', async (skuCode, tip, check = 'stocksAndLogistics') => {
  const { ask } = await enter('member')
  const { data } = await ask(
    `GET /api/goods/V2021/v2/purchaseCheck/${check}?skuCodes=${skuCode}&counts=2&addressId=401&deliveryWay=0`,
  )
  expect(data).toEqual(tip === 'nobody is refused' ? [] : [{ skuCode, tipList: [tip] }])
})

test('a coupon is spent with its order, and can be used again when the order is cancelled', async () => {
  const { ask } = await enter('member')
  const submit = (total: string) =>
    ask('POST /api/order/v2/submit', {
      orders: {
        receiverName: '林晓月',
        receiverMobile: '1',
        receiverAddress: '文三路',
        totalMoney: total,
        couponIds: '8102',
      },
      orderGoods: [{ goodsId: 501, skuCode: '50101', count: 2 }],
    })
  // Two at 128.00 are 256.00, and the coupon takes off 30.00. The order isn't paid yet, but the
  // coupon is already bound to it, so the same order can't be placed twice.
  const { data: id } = await submit('226.00')
  expect(await submit('226.00')).toMatchObject({ code: 1, msg: '优惠券不可用，请重新选择' })
  await ask('POST /api/order/v2/iterat/cancel', { id, cancelReason: '不想买了' })
  expect(await submit('226.00')).toMatchObject({ code: 0 })
})

test('a refund moves what was paid, in part and then the rest', async () => {
  const { ask, buy, pay } = await enter('member', { balance: 400 })
  const { data: id } = await buy('384.00', ['50101', 3])
  await pay(id, '384.00')
  const line = (await ask(`GET /api/mall/order/new/${id}`)).data.orderGoodsBrandsVO[0].orderGoods[0]
  const refund = async (num: number) => {
    const reply = await ask('POST /api/mall/after_sale/submit', {
      afterSaleGoodsDTO: { orderGoodsId: line.id, num },
      afterSale: { type: 0, reason: '不想要了', description: '', resourcePic: '' },
    })
    // Nothing has been sent, so the refund needs no agreement: letting five minutes pass is enough
    // to see the money back.
    await ask('POST /dev/clock', { minutes: 5 })
    return [
      reply.code,
      (await ask('GET /api/user/finance/v2')).data.points,
      (await ask(`GET /api/mall/order/new/${id}`)).data.status,
    ]
  }
  // Paying 384.00 leaves 16.00 of the 400. One piece back makes 144.00; then 3 are refused because
  // only 2 remain, and those 2 restore 400.00 and move the order to status 6.
  expect(await refund(1)).toEqual([0, '144.00', 1])
  expect(await refund(3)).toEqual([1, '144.00', 1])
  expect(await refund(2)).toEqual([0, '400.00', 6])
})

type Ask = Awaited<ReturnType<typeof enter>>['ask']
/**
 * The balance comes as text with two decimals, so it can be compared with a string directly. The
 * subtraction further down turns it into a number.
 */
const balance = async (ask: Ask) => (await ask('GET /api/user/finance/v2')).data.points

test('a refund is what the app has promised, to the cent: in parts with a coupon, and the rest', async () => {
  const { ask, pay } = await enter('member', { balance: 1000 })
  // 30.00 off three pieces of one brand and none of the other.
  const { data: id } = await ask('POST /api/order/v2/submit', {
    orders: {
      receiverName: '林晓月',
      receiverMobile: '1',
      receiverAddress: '文三路',
      totalMoney: '441.00',
      couponIds: '8102',
    },
    orderGoods: [
      { goodsId: 501, skuCode: '50101', count: 3 },
      { goodsId: 504, skuCode: '50401', count: 1 },
    ],
  })
  await pay(id, '441.00')
  // Once the parcel is on its way, freight is no longer part of a refund, and a request has to be
  // agreed to before money moves.
  await ask('POST /dev/order', { id, to: 'shipped' })
  const lines = (await ask(`GET /api/mall/order/new/${id}`)).data.orderGoodsBrandsVO.flatMap(
    (brand: { orderGoods: { id: number }[] }) => brand.orderGoods,
  )
  // Gives the same sum from three sides: what the app reckons from the order line, what the
  // request's record shows, and what reaches the balance. The promise and the old balance have to
  // be read before the request is submitted, since submitting changes both the line and, later,
  // the money.
  const comesBack = async (at: number, num: number) => {
    const promised = refundOf((await ask(`GET /api/mall/order/goods/${lines[at].id}`)).data, num)
    const before = await balance(ask)
    await ask('POST /api/mall/after_sale/submit', {
      afterSaleGoodsDTO: { orderGoodsId: lines[at].id, num },
      afterSale: { type: 0, reason: '不想要了', description: '', resourcePic: '' },
    })
    await ask('POST /dev/after-sale', { to: 'agreed' })
    // The list is asked for a single record, which has to be the request just made.
    const {
      data: {
        records: [record],
      },
    } = await ask('GET /api/mall/after_sale/page?page=1&limit=1&searchStr=&goodsType=')
    const paid = `¥${((await balance(ask)) - before).toFixed(2)}`
    return [promised, refundText(record), paid]
  }
  // Three pieces share the 30.00, so each returns 128.00 - 10.00 = 118.00 and two return 236.00.
  // The other brand had no part in the coupon and returns its full 79.00, without the 8.00 of
  // freight.
  expect(await comesBack(0, 1)).toEqual(['¥118.00', '¥118.00', '¥118.00'])
  expect(await comesBack(1, 1)).toEqual(['¥79.00', '¥79.00', '¥79.00'])
  expect(await comesBack(0, 2)).toEqual(['¥236.00', '¥236.00', '¥236.00'])
})

test('no piece is both refunded and exchanged', async () => {
  const { ask, buy, pay } = await enter('member', { balance: 300 })
  const { data: orderId } = await buy('256.00', ['50101', 2])
  await pay(orderId, '256.00')
  await ask('POST /dev/order', { id: orderId, to: 'shipped' })
  const [{ id: orderGoodsId }] = (await ask(`GET /api/mall/order/new/${orderId}`)).data.orderGoodsBrandsVO[0].orderGoods
  const refund = () =>
    ask('POST /api/mall/after_sale/submit', {
      afterSaleGoodsDTO: { orderGoodsId, num: 1 },
      afterSale: { type: 0, reason: '不想要了', description: '', resourcePic: '' },
    })
  const exchange = (selectedCount: number) =>
    ask('POST /api/mall/order/exchange', { orderId, reason: '破损', goodsList: [{ goodsId: 501, selectedCount }] })
  // One of the two pieces is refunded first, so only one is left for an exchange: asking for 2
  // fails although 2 were bought.
  await refund()
  await ask('POST /dev/after-sale', { to: 'agreed' })
  expect(await exchange(2)).toMatchObject({ code: 1, msg: '换货数量超过购买数量' })
  expect(await exchange(1)).toMatchObject({ code: 0 })
  // The last piece is now being exchanged, and that blocks a refund from the other side as well.
  expect(await refund()).toMatchObject({ code: 1, msg: '该订单有商品在换货中！' })
})

test('an order that was not sent comes back whole, its freight included', async () => {
  const { ask, buy, pay } = await enter('member', { balance: 300 })
  const { data: id } = await buy('140.00', ['50401', 1], ['51801', 1])
  await pay(id, '140.00')
  // The order is read before the refund is asked for, because `orderRefund` has to foretell the
  // sum from the order as the app shows it at that moment.
  const { data: order } = await ask(`GET /api/mall/order/new/${id}`)
  await ask('POST /api/mall/after_sale/submit-order', {
    orderId: id,
    afterSale: { reason: '不想要了', description: '', resourcePic: '' },
  })
  // 300 less 140.00 leaves 160.00. All 140.00 comes back, which is more than the price of the
  // goods, since each brand's freight was paid for a parcel that never left.
  await ask('POST /dev/clock', { minutes: 5 })
  expect([orderRefund(order), await balance(ask), (await ask(`GET /api/mall/order/new/${id}`)).data.status]).toEqual([
    '140.00',
    '300.00',
    6,
  ])
})

test('what is never sent costs no freight, also line by line and after a withdrawal; a line has one request at a time', async () => {
  const { ask, buy, pay } = await enter('member', { balance: 300 })
  const { data: id } = await buy('140.00', ['50401', 1], ['51801', 1])
  await pay(id, '140.00')
  const lines = (await ask(`GET /api/mall/order/new/${id}`)).data.orderGoodsBrandsVO.flatMap(
    (brand: { orderGoods: { id: number }[] }) => brand.orderGoods,
  )
  const refund = (at: number) =>
    ask('POST /api/mall/after_sale/submit', {
      afterSaleGoodsDTO: { orderGoodsId: lines[at].id, num: 1 },
      afterSale: { type: 0, reason: '不想要了', description: '', resourcePic: '' },
    })
  await refund(0)
  // While a request is open the same line takes no other. Withdrawing it frees the line, as the
  // next calls show.
  expect(await refund(0)).toMatchObject({ code: 1, msg: '该商品已在售后中' })
  await ask('PUT /api/mall/after_sale/cancel?afterSaleId=SH700001')
  expect([(await refund(0)).code, (await refund(1)).code]).toEqual([0, 0])
  await ask('POST /dev/clock', { minutes: 5 })
  // Refunding the lines one at a time ends at the same sum as refunding the whole order: the
  // freight isn't lost by going line by line.
  expect(await balance(ask)).toBe('300.00')
})

test('freight comes back with the last goods of a parcel, and not when others were kept after all', async () => {
  const { ask, buy, pay } = await enter('member', { balance: 300 })
  const { data: id } = await buy('72.90', ['51801', 1], ['54401', 1])
  await pay(id, '72.90')
  // Both lines are in one brand's group and share one freight. Paying 72.90 leaves 227.10.
  const [tea, wipes] = (await ask(`GET /api/mall/order/new/${id}`)).data.orderGoodsBrandsVO[0].orderGoods
  const refund = (line: { id: number }) =>
    ask('POST /api/mall/after_sale/submit', {
      afterSaleGoodsDTO: { orderGoodsId: line.id, num: 1 },
      afterSale: { type: 0, reason: '不想要了', description: '', resourcePic: '' },
    })
  await refund(tea)
  await refund(wipes)
  // When the wipes were asked for, the tea was to go back too, so they looked like the last goods
  // of the parcel. Withdrawing the tea's request changes that, and the freight must be decided
  // anew.
  await ask('PUT /api/mall/after_sale/cancel?afterSaleId=SH700001')
  await ask('POST /dev/after-sale', { to: 'agreed' })
  // Only the 19.90 of the wipes has come back, for the tea is kept and its parcel still costs
  // freight. The tea then returns the remaining 53.00, freight included.
  expect(await balance(ask)).toBe('247.00')
  await refund(tea)
  await ask('POST /dev/after-sale', { to: 'agreed' })
  expect(await balance(ask)).toBe('300.00')
})

test('a code lets in once; a token ends with its logout', async () => {
  const { ask } = await enter('member')
  await ask('GET /api/mobile/code?mobile=13800000003&type=login&countryCode=86')
  const { code } = await ask('GET /dev/sms?mobile=13800000003')
  // `ask` keeps the token it got from `enter`; the one from this login is only looked at. The
  // summary and the logout below therefore concern the first login.
  const logIn = () => ask(`POST /api/auth/mobile/token?mobile=13800000003&code=${code}&type=login&countryCode=86`)
  expect(await logIn()).toHaveProperty('access_token')
  expect(await logIn()).toMatchObject({ code: 1, msg: '验证码错误' })
  expect(await ask('GET /api/user/summary')).toMatchObject({ code: 0 })
  await ask('DELETE /api/auth/token/logout')
  expect(await ask('GET /api/user/summary')).toMatchObject({ status: 401, code: 1 })
  // The reply is a list spread into an object, so its first entry sits under the key 0. The code
  // must appear in this log only as '…', never as it was sent.
  const { 0: seen } = await ask('GET /dev/requests?path=/auth')
  expect(seen.query.code).toBe('…')
})

test('two calls to one address have one answer, whatever they call its parts', async () => {
  const { ask } = await enter('member')
  expect((await ask(`GET /api/user/inviter/${USER.agent}`)).data).toMatchObject({ id: USER.agent })
  // "/page" isn't an order's number.
  expect((await ask('GET /api/user/v2/address/page?page=1&limit=10')).data.records).toHaveLength(2)
})

test('every call that the app makes has an answer', () => {
  expect(missedByTheApp()).toEqual([])
})

test('a foundation card pays for each of its pieces once, and gets back what comes to nothing', async () => {
  const { ask, stock } = await enter('vip')
  // Asks through an order confirmation how many pieces the card still covers. When nothing is left
  // the card may be missing from the answer, which counts as 0.
  const left = async () =>
    (
      await ask('POST /api/order/v2/order-confirm', {
        orderConfirmGoodsList: [{ goodsId: 530, price: '138.60', count: 1 }],
      })
    ).data.foundationCard?.residueAmount ?? 0
  // `usedAmount` says how many of the `count` pieces the card is to pay for. The app sends this
  // part as JSON text inside the JSON body.
  const order = (totalMoney: string, usedAmount: number, count = 4) =>
    ask('POST /api/order/v2/submit', {
      orders: {
        receiverName: '王雨桐',
        receiverMobile: '86-13800000003',
        receiverAddress: '沿江大道 12 号',
        totalMoney,
        useFCardGoodsListJson: JSON.stringify({ usedGoods: { goodsId: '530', usedAmount } }),
      },
      orderGoods: [{ goodsId: 530, skuCode: '53001', count }],
    })
  const before = await stock('53001')
  // The card covers 3 pieces, so letting it pay for 4 is refused. The next line claims 2 pieces on
  // an order of 1, which would make the total negative.
  expect(await order('0.00', 4)).toMatchObject({ code: 1, msg: '筑基卡剩余购买量有变化，请重新确认订单' })
  expect(await order('-138.60', 2, 1)).toMatchObject({ code: 1 })
  // Of 4 pieces the card pays for 3, and one is paid at 138.60. A refund is about that money
  // alone.
  const { data: id } = await order('138.60', 3)
  expect(await left()).toBe(0)
  const { data } = await ask(`GET /api/mall/order/new/${id}`)
  expect([data.totalMoney, orderRefund(data)]).toEqual(['138.60', '138.60'])
  await ask('POST /api/order/v2/iterat/cancel', { id, cancelReason: '拍错了' })
  // Cancelling gives the card its 3 pieces and the shelf all 4. Comparing with `before` also shows
  // that the refused orders took no stock.
  expect([await left(), await stock('53001')]).toEqual([3, before])
})

// No request is made here: the list is read as it stands after the imports have run, so a clash
// fails the run even if no other test touches it.
test('no address, kind of payment or name has two owners', () => expect(takenTwice).toEqual([]))
