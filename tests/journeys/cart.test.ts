/*
 * Drives the shop in a browser from the cart through the confirmation to the cashier, and checks
 * both what the screen shows and what the shop has received. A test opens the app with goods in
 * the cart, puts faults or holds on named requests, taps its way on, and then reads the screen,
 * the submits that were sent and the shop's own orders. A fault has to be in place before the tap
 * that sets off its request. The sums hang on the goods in the cart: the usual ones come to
 * 281.90, and to 251.90 once the coupon of 30.00 is taken.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { logsIn } from './logsIn'
import { openApp, type App, type World } from './phone'

/**
 * Two pieces at 128.00 and one at 25.90 make the 281.90 that the tests look for, and 2 + 1 the 3
 * in 去结算(3). Changing a line here changes the expected sums all over the tests below.
 */
const CART = [
  { skuCode: '50101', amount: 2 },
  { skuCode: '53501', amount: 1 },
]
/**
 * What a test passes comes last and so replaces the defaults whole: a `cart` given there isn't
 * merged with `CART`, and a `path` opens another page with the same goods.
 */
const toCart = (world: World = {}) => openApp({ path: '/pages/cart/tabcart', user: 'member', cart: CART, ...world })
/**
 * Fits only worlds whose order comes to 251.90, since it waits for that sum. By then the coupon
 * has been taken off, so a tap on 提交订单 sends the final figure. Tests with other goods walk to the
 * confirmation by themselves.
 */
async function toConfirmation(world?: World) {
  const app = await toCart(world)
  await app.tap(/^去结算/)
  await app.see('确认订单')
  await app.see('￥251.90')
  return app
}

/**
 * One entry for each submit that was sent, so the list answers two questions: its length tells how
 * often the order went out, its contents for how much.
 */
const submits = async (app: App) =>
  (await app.requests('/order/v2/submit')).map(
    ({ body }) => (body as { orders: { totalMoney: string } }).orders.totalMoney,
  )
/** What the cashier was opened with. */
const cashier = ({ page }: App) =>
  expect
    .poll(
      () =>
        page.evaluate(() => {
          // Runs inside the page: the last entry of the stack kept in `history.state` is the page
          // now open, and its query carries the sum handed to the cashier. It is polled because
          // the cashier opens only after the submit has been answered.
          const { route, query } = history.state.stack.at(-1)
          return `${route} ${query.payMoney}`
        }),
      { timeout: 15_000 },
    )
    .toBe('pages/payment/index 251.90')
/** Unpaid orders of these goods; the shop also remembers whatever no sound app does. */
async function oneOrder(app: App) {
  // Asks the shop itself and not the screen, as a second order would not show at the cashier. Only
  // the first 20 records are looked at.
  const { records } = await app.call('GET /mall/order/newPage?orderType=0&page=1&limit=20&status=0&q=')
  // Orders with other sums may stand beside it; it's two of 251.90, or none, that fail here. The
  // helper is thus of no use to a test whose order costs something else.
  expect(records.filter(({ totalMoney }: { totalMoney: string }) => totalMoney === '251.90')).toHaveLength(1)
  expect(await app.backEnd('complaints')).toEqual([])
}

test('from the cart to the cashier: what is on the screen is sent and charged', async () => {
  const app = await toCart()
  await app.see('￥281.90')
  await app.see('你可能还想买')
  // Leaves the cart scrolled down, which matters only at the very end, when the emptied cart is
  // looked at again.
  await app.screen.locator('.scroll').evaluate((page) => page.scrollBy(0, 400))
  await app.tap(/^去结算/)
  // The best coupon is taken by itself.
  await app.see('-￥30.00')
  await app.tap('无留言')
  await app.type('留言', '放门口')
  await app.tap('确定')
  await app.tap('提交订单')
  await cashier(app)
  expect(await submits(app)).toEqual(['251.90'])
  const [sent] = await app.requests('/order/v2/submit')
  const { orders } = sent!.body as { orders: { remark: string } }
  // The remark travels as JSON text inside the order. One text was typed for the whole order, yet
  // it has to stand under each of the two SKUs.
  expect(JSON.parse(orders.remark)[1].remark).toEqual({ 50101: '放门口', 53501: '放门口' })
  await oneOrder(app)
  // The order waits to be paid. What was ordered has left the cart, and there's no way back into the confirmation.
  await app.back()
  await app.see('待付款')
  await app.back()
  await app.see('购物车还是空的~')
  // Text that lies above the upper edge still counts as visible. The cart was left scrolled by
  // 400, so a position kept from then could put this line at a negative y.
  await expect.poll(async () => (await app.screen.getByText('购物车还是空的~').boundingBox())!.y).toBeGreaterThan(0)
})

test("goods that aren't ticked open with their price, and not as a gift", async () => {
  const app = await toCart({ cart: [{ skuCode: '50101', amount: 2, isSelect: 0 }] })
  // With the details held back, the price on the product page can't come from the server's answer;
  // it has to be what the cart already knew. Releasing before the check would prove nothing.
  const release = await app.hold('GET /goods/V2021/v2/details')
  await app.tap(/^芦荟/)
  await app.see('¥128')
  release()
})

test('coupons that were unticked and not confirmed still count when the order is prepared anew', async () => {
  const app = await toConfirmation()
  await app.tap(/^优惠券/)
  await app.tap('确定')
  await app.tap(/^优惠券/)
  // Unticks the coupon, but 关闭 leaves the sheet without confirming. Choosing 暂不发货 then has the
  // order prepared again, and the 30.00 must still be taken off: 281.90 - 30.00 = 251.90.
  await app.tap(/本单可减/)
  await app.see('不使用优惠券')
  await app.tap('关闭')
  await app.tap('暂不发货')
  await app.see('需要时再申请提货')
  await app.see('-￥30.00')
  await app.see('￥251.90')
})

test('the coupon of an order that is cancelled from the checkout comes back to it', async () => {
  const app = await toConfirmation()
  await app.tap('提交订单')
  await app.see('支付方式')
  // The first order took its goods out of the cart, so there must be something new in it to reach
  // a second checkout. At that point the better coupon is tied up in the unpaid order and ￥10 is
  // on offer.
  await app.call('POST /goods/car', { addType: 1, shoppingCarList: [{ id: 501, skuCode: '50101', amount: 2 }] })
  await app.page.goto(new URL('/pages/cart/tabcart', app.page.url()).href)
  await app.tap(/^去结算/)
  await app.tap(/^优惠券/)
  await app.see('￥10')
  await app.tap('查看订单')
  await app.tap(app.screen.getByRole('button', { name: '取消订单' }).first())
  await app.tap('确定')
  await app.see('取消成功')
  await app.back()
  // Nothing is reloaded by the test after the cancellation: the coupon sheet has to learn by
  // itself that the ￥30 can be had again.
  await app.see('￥30')
  await app.tap('确定')
  await app.see('-￥30.00')
})

test('fast taps leave one order', async () => {
  const app = await toConfirmation()
  // A disabled button ignores `click()`, so the taps below would be lost if they came before the
  // button is ready.
  await app.screen.getByRole('button', { name: '提交订单', disabled: false }).waitFor()
  const button = app.page.getByRole('button', { name: '提交订单' })
  // The first two clicks fall into the same turn of the event loop, before the page can draw the
  // button as disabled; the third comes 30 ms later, while the order is likely still on its way.
  // Playwright's own taps would wait between them and miss the first case.
  await button.evaluate((it: HTMLElement) => {
    it.click()
    it.click()
    setTimeout(() => it.click(), 30)
  })
  await cashier(app)
  await oneOrder(app)
})

test.each([
  ['the line breaks', { drop: true, late: true, times: 1 }],
  ['a gateway gives up', { status: 504, late: true, times: 1 }],
] as const)('the shop has taken the order, but %s: the order is found', async (_, fault) => {
  const app = await toConfirmation()
  // With `times: 1` only the first submit is disturbed. The shop has the order although the app
  // got no proper answer, so sending it again blindly would leave two, which `oneOrder` would
  // notice.
  await app.fail('POST /order/v2/submit', fault)
  await app.tap('提交订单')
  await cashier(app)
  await oneOrder(app)
})

test('a reload while the order is on its way', async () => {
  const app = await toConfirmation()
  // The delay keeps the answer out long enough for the reload to fall between sending and
  // answering. The poll before the reload makes sure that the order has really gone out.
  await app.fail('POST /order/v2/submit', { delay: 1500, times: 1 })
  await app.tap('提交订单')
  await expect.poll(() => submits(app)).toHaveLength(1)
  await app.page.reload()
  await app.tap('提交订单')
  await cashier(app)
  await oneOrder(app)
})

test('a limit that his own order has used up while the page was loaded anew keeps nobody from paying it', async () => {
  const app = await toCart({ cart: [{ skuCode: '52701', amount: 1 }] })
  await app.tap(/^去结算/)
  await app.see('确认订单')
  // The hold is never released: this page doesn't get its answer, and what it knows after the
  // reload it must have found out otherwise.
  await app.hold('POST /order/v2/submit')
  await app.tap('提交订单')
  await expect.poll(() => submits(app)).toHaveLength(1)
  await app.page.reload()
  await app.see('提交订单')
  await app.settled()
  // Absence means something only after `settled`, as the warning could still come with a late
  // answer.
  await app.miss('以下商品限制购买')
  await app.tap('提交订单')
  await app.see('支付方式')
  // Still one submit after the second tap: the cashier was reached with the order that was already
  // there, and the limit it used up itself wasn't held against it.
  expect(await submits(app)).toHaveLength(1)
})

test('an order that the phone no longer knows leads back to the cart, and not to a second one', async () => {
  const app = await toConfirmation()
  // As it starts anew: before, it may still write something down.
  await app.page.addInitScript(() => {
    // `Object.keys` takes a copy of the names first, so removing entries during the loop skips
    // none. An init script runs before the page's own code, which therefore starts without these
    // entries.
    for (const key of Object.keys(sessionStorage)) if (key.startsWith('page-')) sessionStorage.removeItem(key)
  })
  await app.comeBack()
  await app.page.waitForURL('**/pages/cart/tabcart')
  await app.see('去结算(3)')
})

/** The app has been replaced since it was opened: what it fetches only now is gone until it's loaded anew. */
const afterRelease = (context: BrowserContext) => {
  // Counts page loads, the first one included. While it stands at 1 the code of the confirmation
  // is answered with 404, as after a release; from the second load on requests go through, so a
  // single reload is enough to cure it.
  let loads = 0
  context.on('request', (request) => void (loads += Number(request.isNavigationRequest())))
  return context.route(/\/confirmOrder[^/]*\.(js|vue)/, (route) =>
    loads > 1 ? route.fallback() : route.fulfill({ status: 404 }),
  )
}
test.each([
  {
    path: '/pages/product/proDetails?goodsId=529',
    async choose(app: App) {
      await app.tap(/^规格/)
      await app.tap('原味')
      await app.tap('确定')
      await app.see('已选: 原味')
      await app.tap('立即购买')
      // The page and the dialog both have a button of this name; the search is narrowed to the
      // dialog because that one carries the choice on.
      await app.tap(app.screen.getByRole('dialog').getByRole('button', { name: '立即购买' }))
    },
    ordered: '原味',
    below: '已选: 原味',
  },
  {
    path: '/pages/cart/tabcart',
    async choose(app: App) {
      await app.see('去结算(3)')
      // Unticks the line with a single piece: 3 - 1 leaves the 2 that the next button must show.
      await app.screen.getByRole('checkbox', { name: /柠檬/ }).tap()
      await app.tap('去结算(2)')
    },
    ordered: '共2件',
    below: '去结算(2)',
  },
])('after a release $path leads to the order that was chosen, and back to the choice', async (way) => {
  const app = await toCart({ path: way.path, prepare: afterRelease })
  await way.choose(app)
  await app.see('确认订单')
  await app.see(way.ordered)
  // The test never reloads, so a navigation of type `reload` proves that the app did, and that the
  // choice was carried across it.
  expect(await app.page.evaluate(() => performance.getEntriesByType('navigation')[0])).toMatchObject({ type: 'reload' })
  await app.back()
  await app.see(way.below)
})

test('the back key while the order is on its way', async () => {
  const app = await toConfirmation()
  await app.fail('POST /order/v2/submit', { delay: 800, times: 1 })
  await app.tap('提交订单')
  await expect.poll(() => submits(app)).toHaveLength(1)
  // Going back so early must not lose the order: its answer comes after 800 ms and still has to
  // lead to the cashier.
  await app.page.evaluate(() => history.back())
  await cashier(app)
  await oneOrder(app)
})

test('an order that takes too long can be left, and says when it has arrived', async () => {
  // The clock has to be installed before the page starts its timers, or moving it forward later
  // wouldn't reach them.
  const app = await toConfirmation({ prepare: (context: BrowserContext) => context.clock.install() })
  const release = await app.hold('POST /order/v2/submit')
  await app.tap('提交订单')
  await expect.poll(() => submits(app)).toHaveLength(1)
  // Moves the page's clock by 11 seconds while the submit is still held. After that the back key
  // does leave, unlike in the test before, and the late answer only brings a message and empties
  // the cart.
  await app.page.clock.fastForward('00:11')
  await app.page.evaluate(() => history.back())
  await app.see('去结算(3)')
  release()
  await app.see(/可在「我的订单」查看/)
  await app.see('购物车还是空的~')
})

test('without a network the cart stays, and says why', async () => {
  const app = await toCart()
  await app.see('￥281.90')
  // The next page's code has come, which the cart fetches once it's idle.
  await app.page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => /confirmOrder/.test(name)),
  )
  await app.settled()
  await app.page.context().setOffline(true)
  await app.tap(/^去结算/)
  await app.see(/请检查网络|网络不太顺畅/)
  await app.see('￥281.90')
  // Whatever failed must have come to rest before the network returns, so that the second tap
  // starts from a quiet cart.
  await app.settled()
  await app.page.context().setOffline(false)
  await app.tap(/^去结算/)
  await app.see('确认订单')
})

test('too few pieces left: the buyer hears it before the order is sent', async () => {
  // One piece in stock against two in the cart, hence the 1 in the message.
  const app = await toConfirmation({ stocks: { 50101: 1 } })
  await app.tap('提交订单')
  await app.see('库存不足，仅剩1件')
  expect(await submits(app)).toEqual([])
  await app.tap('返回上一页')
  await app.see('购物车')
  await app.see('￥281.90')
})

test('where the stock cannot be asked the buyer hears it, and nothing goes', async () => {
  const app = await toConfirmation()
  await app.fail('GET /goods/V2021/v2/purchaseCheck/stocksAndLogistics', { status: 500 })
  await app.tap('提交订单')
  // Reads the last text the page has said rather than looking for it on the screen. Before
  // anything was said this is undefined, which doesn't match, so the poll goes on.
  await expect.poll(() => app.page.evaluate(() => window.said.at(-1)?.text)).toMatch('服务器开小差了')
  expect(await submits(app)).toEqual([])
})

test('a refusal leaves the order and the remark on the screen, and what was warned of isn’t taken for its reason', async () => {
  const app = await toConfirmation()
  await app.tap('无留言')
  await app.type('留言', '放门口')
  await app.tap('确定')
  const warning = { code: 0, msg: '', data: [{ skuCode: '50101', tipList: ['预计发货较慢'] }] }
  await app.fail('GET /goods/V2021/v2/purchaseCheck/stocksAndLogistics', { body: warning, times: 1 })
  // Both faults count once: the first try meets the warning and then the refusal, the second meets
  // neither and gets through.
  await app.fail('POST /order/v2/submit', { body: { code: 1, msg: '优惠券已失效' }, times: 1 })
  await app.tap('提交订单')
  await app.see('预计发货较慢')
  await app.tap('继续下单')
  await app.see('优惠券已失效')
  await app.see('放门口')
  await app.miss('预计发货较慢')
  await app.tap('提交订单')
  await cashier(app)
})

/** He says something, and wants no coupon. */
async function chooses(app: App) {
  await app.tap('无留言')
  await app.type('留言', '放门口')
  await app.tap('确定')
  await app.tap(/^优惠券/)
  await app.tap(/本单可减/)
  await app.tap('确定')
  await app.see('￥281.90')
}
test('what was chosen at a checkout outlives a reload; whoever leaves begins anew, with the best coupon', async () => {
  const app = await toConfirmation()
  await chooses(app)
  await app.tap('暂不发货')
  await app.see('需要时再申请提货')
  await app.comeBack()
  await app.see('放门口')
  await app.see('需要时再申请提货')
  await app.see('￥281.90')
  // Up to here the page came back and kept the remark, the shipping choice and the missing coupon.
  // Going back to the cart drops all three, as the next checkout shows: 251.90 again, no remark,
  // normal shipping.
  await app.back()
  await app.tap(/^去结算/)
  await app.see('￥251.90')
  await app.see('无留言')
  await app.see(/^正常发货商品/)
})

test('a quantity shows at once; when the server refuses it, it goes back', async () => {
  const app = await toCart()
  await app.see('￥281.90')
  // The delay leaves time to see the sum raised by one piece, 281.90 + 128.00 = 409.90, before the
  // refusal takes it back.
  await app.fail('POST /goods/car', { delay: 300, body: { code: 1, msg: '库存不足，仅剩2件' }, times: 1 })
  await app.page.getByRole('button', { name: '增加' }).first().tap()
  await app.see('￥409.90')
  await app.see('库存不足，仅剩2件')
  await app.see('￥281.90')
})

test('where the freight can’t be had the order stays, and asks for it again before it’s sent', async () => {
  const app = await toConfirmation({ prepare: (context: BrowserContext) => context.clock.install() })
  await chooses(app)
  await app.fail('POST /order/V2021/v2/freight', { status: 500 })
  await app.tap(app.screen.getByRole('link').first())
  await app.tap(/^江南大道 88 号/)
  await app.see('服务器开小差了，请稍后再试')
  await app.back()
  await app.see('放门口')
  await app.see(/合计：--/)
  await app.settled()
  await app.page.clock.fastForward(3000)
  await app.see('放门口')
  await app.tap('提交订单')
  await app.see('运费还没有算出来，请稍后再试')
  expect(await submits(app)).toEqual([])
  // Without a fault as second argument the call ends the failure, as the submit that follows must
  // succeed.
  await app.fail('POST /order/V2021/v2/freight')
  await app.settled()
  // The first tap may be spent on asking for the freight, the second then sends the order. The
  // list has to hold one sum only, and 281.90 because the coupon was declined.
  await app.tap('提交订单')
  await app.settled()
  await app.tap('提交订单')
  await expect.poll(() => submits(app)).toEqual(['281.90'])
})

test('an order that can’t be split leads back to the cart', async () => {
  const app = await toConfirmation()
  await app.fail('POST /mall/order/V2021/getSplitOrders', { status: 500 })
  await app.tap('暂不发货')
  await app.see('去结算(3)')
})

test.each([
  ['the same person goes on where he was', '13800000001'],
  ['somebody else finds nothing of it', '13800000002'],
])('the login expires at the checkout: %s', async (_, mobile) => {
  const app = await toConfirmation()
  await app.tap('无留言')
  await app.type('留言', '放门口')
  await app.tap('确定')
  await app.fail('GET /goods/V2021/v2/purchaseCheck/stocksAndLogistics', { status: 401, times: 1 })
  await app.tap('提交订单')
  await app.see('令牌已失效，请重新登录')
  await app.tap('确定')
  await logsIn(app, mobile)
  // For the other person the test ends here: the remark must be gone. Only the first goes on to
  // submit with what was typed before the login.
  if (mobile === '13800000002') {
    await app.see('陈志远')
    await app.back()
    return app.miss('放门口')
  }
  await app.see('放门口')
  await app.tap('提交订单')
  await cashier(app)
})

test('a full cart says where it is once the login has ended', async () => {
  const app = await toCart()
  await app.see('去结算(3)')
  // Not limited by `times`, so the cart is refused until the fault is lifted below; the tab then
  // has to speak of the login and not of an empty cart.
  await app.fail('GET /goods/v2/car', { status: 401 })
  await app.page.reload()
  await app.see('令牌已失效，请重新登录')
  await app.fail('GET /goods/v2/car')
  await app.tap('确定')
  await app.tap('购物车')
  await app.see('登录后查看购物车')
  await app.tap('去登录')
  await logsIn(app, '13800000001')
  await app.see('去结算(3)')
})

test('goods that are sent in two parcels are refused once, and leave nothing else to order', async () => {
  // Each parcel holds 1 piece of the same SKU. The refusal must show them as one line of 1 + 1 =
  // 2, and with that SKU refused there are no other goods to go on with.
  const parcel = { orderGoodsDTOS: [{ skuCode: '50101', count: 1 }] }
  const answers = (data: unknown) => ({ body: { code: 0, msg: '', data } })
  const app = await toCart({
    cart: [{ skuCode: '50101', amount: 2 }],
    failing: {
      'POST /mall/order/V2021/getSplitOrders': answers([parcel, parcel]),
      'GET /goods/V2021/v2/purchaseCheck/buyCount': answers([{ skuCode: '50101', tipList: ['超出限购数量'] }]),
    },
  })
  await app.tap(/^去结算/)
  await app.see('超出限购数量')
  await app.see('× 2')
  await app.miss('其他商品下单')
})

test('from the goods to the cart: the tab counts along, a line changes its SKU, and can be deleted', async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=501', user: 'member' })
  await app.tap('加入购物车')
  await app.page.getByRole('dialog').getByRole('button', { name: '加入购物车' }).tap()
  await app.see('加入购物车成功！')
  // A full load drops what the page had in memory, so the count on the tab has to be found anew.
  await app.page.goto(new URL('/pages/tabBar/index', app.page.url()).href)
  await app.screen.getByLabel('1 件', { exact: true }).waitFor()
  await app.page.getByRole('navigation').getByText('购物车').tap()
  await app.page.getByRole('button', { name: '增加' }).tap()
  await app.screen.getByLabel('2 件', { exact: true }).waitFor()
  await app.tap(/^修改规格/)
  await app.tap('2瓶装')
  await app.tap('确定')
  await app.see('￥472.00')
  // A keyboard, or a screen reader, goes on at that line.
  await expect.poll(() => app.page.evaluate(() => document.activeElement?.textContent)).toContain('2瓶装')
  await app.tap('编辑')
  await app.tap('删除')
  await app.see('是否确定删除商品？')
  await app.tap('确定')
  await app.see('购物车还是空的~')
})

test('the older cart: too many pieces are lowered to what may be had, then the order is prepared; what is ticked can be deleted', async () => {
  const app = await openApp({
    path: '/pages/tabBar/cart',
    user: 'member',
    cart: [
      { skuCode: '50101', amount: 1 },
      { skuCode: '52101', amount: 4 },
    ],
  })
  await app.tap('全选')
  // The first tap only leads to the limit and lowers the amount, the second prepares the order.
  // One piece of each stays: 128.00 + 129.00 = 257.00.
  await app.tap('去结算')
  await app.see('以下商品限制购买')
  await app.tap('好的')
  await app.see('￥257.00')
  await app.tap('去结算')
  await app.see('确认订单')
  await app.see('共2件')

  await app.comeBack()
  await app.tap('返回')
  await app.tap('编辑')
  await app.tap('删除')
  await app.see('确定删除选中的商品吗？')
  await app.tap('确定')
  await app.see('购物车还是空的~')
})

test('the older cart: one kind of some goods goes, the other stays', async () => {
  // Two SKUs of the same goods, one piece each. Deleting by goods instead of by SKU would take
  // both, and the count at the end would be 0.
  const cart = ['50101', '50102'].map((skuCode) => ({ skuCode, amount: 1 }))
  const app = await openApp({ path: '/pages/tabBar/cart', user: 'member', cart })
  await app.tap('编辑')
  await app.screen.getByLabel(/^选择/).first().tap()
  await app.tap('删除')
  await app.tap('确定')
  await app.see('删除成功')
  await app.settled()
  await expect.poll(() => app.screen.getByLabel(/^选择/).count()).toBe(1)
})
