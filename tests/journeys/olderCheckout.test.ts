/*
 * Drives the checkout at /pages/order/firmOrder in a browser, up to the pay page or to a refusal.
 * A test gets there by way of the cart, or through `checkout`, which lays lines into
 * sessionStorage and then loads the page. Waiting for a text or a sum paces the steps, and `sent`
 * reads afterwards what went to the server. Since toMatchObject wants arrays of equal length, a
 * list with one body also proves that the order was sent only once.
 */
import { expect, test } from 'vitest'
import { logsIn } from './logsIn'
import { openApp, type App, type World } from './phone'

/**
 * Failing and holding go by method and path, while `app.requests` takes the path alone; so this
 * one carries its POST, and SUBMIT gets one where it is made to fail.
 */
const FREIGHT = 'POST /order/V2021/v2/freight'
const SUBMIT = '/order/V2021/v3/submit'
/**
 * Loads the page anew instead of moving within the app, so what the next page knows has to come
 * from its address, from storage or from the server.
 */
const open = (app: App, path: string) => app.page.goto(new URL(path, app.page.url()).href)

/** A page has left these lines for the checkout. */
async function checkout(lines: object[], query = 'productData=product', world: World = {}) {
  // sessionStorage belongs to an origin, so a page of the app must stand open before the lines can
  // be written. `world` is spread last, and can put another user in the member's place.
  const app = await openApp({ path: '/pages/tabBar/cart', user: 'member', ...world })
  await app.page.evaluate(
    (text) => sessionStorage.setItem('page-window submitProduct', text),
    JSON.stringify({ value: lines }),
  )
  await open(app, `/pages/order/firmOrder?${query}`)
  return app
}
/**
 * The id is the first three digits of the code: '53001' gives 530. `more` comes last, so it can
 * add fields or replace these.
 */
const line = (skuCode: string, amount: number, more = {}) => ({
  id: Number(skuCode.slice(0, 3)),
  skuCode,
  amount,
  ...more,
})
/**
 * Waits, and fails if the sum doesn't come. The exact match keeps a short sum from being found
 * inside a longer text.
 */
const total = (app: App, text: string) => app.screen.locator('footer').getByText(text, { exact: true }).waitFor()
const sent = async (app: App, path = SUBMIT) => (await app.requests(path)).map(({ body }) => body)

test('from the older cart to the pay page: the order has its remark, and its lines leave the cart', async () => {
  const cart = [
    { skuCode: '52001', amount: 1 },
    { skuCode: '52002', amount: 1 },
    { skuCode: '50101', amount: 1 },
  ]
  // The slow answer leaves the first order under way while the second tap of the double click
  // below lands.
  const app = await openApp({
    path: '/pages/tabBar/cart',
    user: 'member',
    cart,
    failing: { [`POST ${SUBMIT}`]: { delay: 400 } },
  })
  await app.screen.getByRole('checkbox', { name: /^选择/ }).nth(1).tap()
  await app.tap('去结算')
  await total(app, '￥373.00')
  await app.type('选填，请输入30字以内的备注', '周六送')
  // He thinks again, and begins anew.
  await app.back()
  await app.tap('去结算')
  await total(app, '￥373.00')
  // `inputValue` takes what is there at that instant, so the sum is awaited first: by then the
  // checkout stands, and the earlier remark would show.
  expect(await app.screen.getByRole('textbox').inputValue()).toBe('')
  await app.type('选填，请输入30字以内的备注', '放门口')
  // The reload wipes the page's memory. The remark found in the order below must therefore have
  // been kept elsewhere.
  await app.page.reload()
  await app.see('免运费')
  await app.screen.getByRole('button', { name: '提交订单' }).dblclick()
  await app.see('确认支付')
  await app.see('373.00')
  expect(await sent(app)).toMatchObject([
    { orders: { reduceMoney: '15.00', remark: expect.stringContaining('放门口') } },
  ])
  await open(app, '/pages/tabBar/cart')
  // What stays is awaited before what has left is looked for; a cart that is still loading would
  // lack both.
  await app.see('芦荟舒缓保湿精华水 150ml')
  await app.see('1罐')
  await app.miss('礼盒2罐')
  // What was ordered can't be ordered again by its address.
  await open(app, '/pages/order/firmOrder?productData=product')
  await app.page.waitForURL(/cart\/cart/)
})

test('what is over its limit is named before the checkout, and lowered to what may be had', async () => {
  const app = await openApp({
    path: '/pages/tabBar/cart',
    user: 'member',
    cart: [{ skuCode: '52101', amount: 3 }],
    failing: { 'POST /goods/car': { delay: 1500 } },
  })
  await app.tap('全选')
  await app.tap('去结算')
  await app.see('以下商品超出限购数量，已为您调整为当前可购买的最大件数')
  await app.tap('好的')
  // The cart's slow answer may still be on its way at this second tap, and yet the checkout has to
  // count the lowered amount: 2 a week less 1 bought leaves 1.
  await app.tap('去结算')
  await app.see('提交订单')
  // Two a week, and one was bought before.
  await app.see('共1件')
})

test('the foundation card and the sums change together or not at all', async () => {
  // The refusal comes once. The first tap on the card meets it, and the switch and the sum must
  // both stay; the second tap gets through and changes both.
  const app = await checkout([line('53001', 4)], 'productData=product', {
    user: 'vip',
    failing: { 'POST /order/promotion': { body: { code: 1, msg: '系统繁忙' }, times: 1 } },
  })
  await total(app, '￥138.60')
  await app.tap('使用筑基卡')
  await app.see('系统繁忙')
  await app.screen.getByRole('switch', { checked: true }).waitFor()
  await total(app, '￥138.60')
  await app.tap('使用筑基卡')
  // 554.40, less both promotions.
  await total(app, '￥528.90')
  // With the card the sum was 138.60, a quarter of 554.40; without it 554.40 - 25.50 = 528.90. The
  // reload must not bring the card back.
  await app.page.reload()
  await total(app, '￥528.90')
  await app.tap('提交订单')
  await app.see('确认支付')
  expect(await sent(app)).toMatchObject([{ orders: { totalMoney: '528.90', useFCardGoodsListJson: '' } }])
})

test('no order is sent before its freight is known; another address has another freight', async () => {
  const app = await checkout([line('60301', 1, { goodsType: 1 })], 'productData=product', {
    failing: { [FREIGHT]: { drop: true } },
  })
  await app.see('运费没有算出来，点此重试')
  await app.tap('提交订单')
  await app.see('运费还没有算出来，请稍后再试')
  // Without a second argument `fail` lifts the failure, so the retry below can succeed.
  await app.fail(FREIGHT)
  // The answer waits until `release` is called. Only in between can the disabled button be seen
  // for certain.
  const release = await app.hold(FREIGHT)
  await app.tap('运费没有算出来，点此重试')
  await app.screen.getByRole('button', { name: '提交订单', disabled: true }).waitFor()
  release()
  await total(app, '￥57.00')

  await app.screen.getByRole('link').first().tap()
  const other = app.screen.locator('article [aria-pressed=false]').first()
  await other.waitFor()
  await app.settled()
  // The street is read before the tap, because the tap leads away from the address book.
  const street = (await other.locator('b').textContent())!
  await other.tap()
  // Both addresses come to the same sum, so it can't tell whether the freight was asked for again.
  // The count of addresses at the end of the test does.
  await total(app, '￥57.00')
  await app.see(street)
  await app.tap('提交订单')
  await app.see('确认支付')
  expect(await sent(app, '/order/v4/submit')).toMatchObject([
    { orders: { receiverAddress: street, expressFee: '8.00' } },
  ])
  // The set drops repeats: the failed try and its retry count as one address, and 2 means that the
  // freight was asked for both.
  expect(
    new Set((await sent(app, '/order/V2021/v2/freight')).map((body) => (body as { addressId: string }).addressId)).size,
  ).toBe(2)
})

test('an address counts that is chosen after a reload of the address book', async () => {
  const app = await checkout([line('60301', 1)])
  await total(app, '￥57.00')
  await app.screen.getByRole('link').first().tap()
  await app.see('添加地址')
  // Whatever the checkout had left in memory for the address book is gone now, and the choice must
  // still find its way back.
  await app.page.reload()
  await app.tap(/^江南大道 88 号/)
  await total(app, '￥57.00')
  await app.see(/江南大道 88 号/)
})

test('an address that is deleted meanwhile takes its freight with it, and the order goes to the default one', async () => {
  const app = await checkout([line('60301', 1)])
  await total(app, '￥57.00')
  await app.screen.getByRole('link').first().tap()
  await app.screen.getByRole('button', { name: /^编辑/ }).first().tap()
  await app.tap(/^删除/)
  await app.see('确定要删除这个地址吗？')
  await app.tap('删除')
  await app.see('添加地址')
  await app.tap('返回')
  await app.see(/江南大道 88 号/)
  await total(app, '￥57.00')
})

test('engraved goods and goods sold ahead stand by themselves; the engraving can be changed to the last', async () => {
  const app = await checkout([
    line('54001', 1, { letterdata: { letter: '平安' } }),
    line('53301', 1),
    line('50101', 2),
    line('50201', 1),
  ])
  await app.see('预计发货时间')
  await app.tap(/^商品清单/)
  // 5 pieces in all, less the engraved one and the one sold ahead, leave 2 + 1 = 3 in the common
  // list.
  await app.see('（共3件）')
  await app.tap('关闭')
  await app.tap('修改')
  await app.type(/请输入您想刻字的内容/, '喜乐')
  await app.tap('确定')
  await app.miss('平安')
  await app.see(/合计：￥/)
  await app.tap('提交订单')
  await app.see('确认支付')
  // `arrayContaining` leaves the order of the lines and the other goods open; what counts is that
  // the new words are sent with the engraved piece.
  expect(await sent(app)).toMatchObject([
    {
      orderGoods: expect.arrayContaining([
        expect.objectContaining({ skuCode: '54001', isLettering: 1, letteringMsg: '喜乐' }),
      ]),
    },
  ])
})

test('a promotion’s order goes to a service of its own', async () => {
  const app = await checkout([{ id: 601, amount: 1, price: 1 }], 'productData=product&activityId=71')
  await app.see('[新人专享]')
  // 1.00 for the goods and 8.00 on top.
  await total(app, '￥9.00')
  await app.tap('提交订单')
  await app.see('确认支付')
  expect(await sent(app, '/order/v3/new/submit')).toMatchObject([{ orders: { oneBuyPromotionId: '71' } }])
})

// The server takes the points and only then does the answer fail. 2 × 200 + 1 × 400 = 800, and the
// single body below shows that the exchange wasn't sent again.
test('goods for points travel free, and the points are taken once though the answer gets lost', async () => {
  const EXCHANGE = '/order/integralOrder/v2/scoresExchange'
  const app = await checkout(
    [
      { id: 804, amount: 2, price: 200 },
      { id: 805, amount: 1, price: 400 },
    ],
    'productData=score',
    {
      failing: { [`POST ${EXCHANGE}`]: { status: 504, late: true, times: 1 } },
    },
  )
  await total(app, '800积分')
  await app.see('免运费')
  await app.miss(/￥/)
  await app.tap('提交订单')
  await app.see('订单详情')
  await app.see('200积分')
  expect(await sent(app, EXCHANGE)).toMatchObject([{ orders: { buyType: 2, useScores: 800, totalMoney: 0 } }])
  expect(await app.requests('/order/v2/order-confirm')).toEqual([])
})

test('a refused order says why and stays as it was', async () => {
  // 50 × 1200 = 60000 points, more than the member has.
  const app = await checkout([{ id: 801, amount: 50, price: 1200 }], 'productData=score')
  await app.type('选填，请输入30字以内的备注', '谢谢')
  await app.tap('提交订单')
  await app.see('积分不足')
  expect(await app.screen.getByRole('textbox').inputValue()).toBe('谢谢')
})

test('pieces that have left the cart since are not ordered unheard', async () => {
  const app = await checkout([line('50101', 3)], 'productData=product&fromCart=true', {
    cart: [{ skuCode: '50101', amount: 2 }],
  })
  await app.see('免运费')
  await app.settled()
  await app.tap('提交订单')
  await app.see('购物车中的商品有变化，请核对后再提交')
  // A request still under way would escape the empty list below, so the page comes to rest first.
  await app.settled()
  expect(await sent(app)).toEqual([])
  await app.tap('提交订单')
  // Polled, since nothing on the screen is awaited here. The count is the cart's 2, no longer the
  // 3 that the page was opened with.
  await expect.poll(() => sent(app)).toMatchObject([{ orderGoods: [{ count: 2 }] }])
})

test('after a login the order is still of the ticked goods, and names the referee of their brand alone', async () => {
  // In the account's cart lies another brand.
  const { another } = await openApp({ user: 'member', cart: [{ skuCode: '50401', amount: 1 }] })
  const app = (await another({ path: '/pages/tabBar/mall' })) as App
  await app.tap(/^把芦荟舒缓保湿精华水.*加入购物车/)
  await app.tap('加入购物车')
  await open(app, '/pages/tabBar/cart')
  await app.tap('全选')
  await app.tap('去结算')
  await app.tap('去登录')
  await app.see('我已阅读并同意')
  await app.comeBack()
  // Held back before the login, so that the checkout has to show its sum while the account's cart
  // is still unknown.
  const release = await app.hold('GET /goods/v2/car')
  await logsIn(app, '13800000001')
  await total(app, '￥128.00')
  // The whole cart is checked only now.
  const checked = app.page.waitForResponse(/shopping-car/)
  // The wait for the response is set up before the release; the other way round, a quick answer
  // could slip by unseen.
  release()
  await checked
  await app.settled()
  await app.tap('提交订单')
  await app.see('确认支付')
  // One brand alone: the goods that lay in the account's cart bring no second one along.
  expect(await sent(app)).toMatchObject([{ brandsRefereeList: [{ brandsId: '10001' }] }])
})
