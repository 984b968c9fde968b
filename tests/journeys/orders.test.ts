/*
 * Follows orders after they have been placed: cancelling, receiving, buying again, changing the
 * address, exchanging goods, and the lists that lead to all this. Screen and server are checked
 * side by side, the one by its texts, the other by the requests it got. `backEnd` moves the shop's
 * own clock or an exchange behind the app's back, and `fail` makes an answer go wrong until it is
 * called again without a reply. With `drop` the request is lost; with `late` the server has acted
 * and only its answer is lost. Helpers further down fill in the form for an exchange, and its
 * tests start from there.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

/**
 * `status` picks the tab that the list opens on. `world` is spread last, so it can replace the
 * user as well as add a cart or failures.
 */
const orders = (status: number, world = {}) =>
  openApp({ path: `/pages/order/myOrder?status=${status}&source=order`, user: 'member', ...world })
/** As fast as a finger can: the second tap falls on whatever is there by then. */
async function tapTwice({ page, screen }: App, name: string) {
  // Where several buttons bear the name, the last in the document is meant.
  const button = screen.getByRole('button', { name, exact: true }).last()
  // A box that still slides in takes no taps.
  await button.tap({ trial: true })
  // Measured only after the trial tap, when the box stands still; earlier, the point would belong
  // to a place that the button has left.
  const { x, y, width, height } = (await button.boundingBox())!
  // A touch at a bare point looks for no element and waits for none. With x 100 and width 80 it
  // falls at 140, whether the button is still there or not.
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  // Both are started before either is awaited, so the app gets no pause in between.
  await Promise.all([tap(), tap()])
}
const cancelled = async (app: App) => (await app.requests('/order/v2/iterat/cancel')).map(({ body }) => body)

test('an order is cancelled once, and the list below its page knows it', async () => {
  const app = await orders(2)
  await app.tap('氨基酸温和洁面乳 120g')
  await app.see('联系客服')
  await app.see(/自动取消/)
  await app.see('公益捐赠')
  await app.tap('取消订单')
  await tapTwice(app, '确定')
  await app.see('取消成功')
  await app.see('已取消')
  await app.miss('公益捐赠')
  // `toEqual` allows no second body, so the two taps have sent one request.
  expect(await cancelled(app)).toEqual([{ id: expect.any(String), cancelReason: '不想买了' }])
  await app.tap('返回')
  await app.see('暂无订单')
  // The unpaid tab has lost the order, so it's looked for among all of them, where it must stand
  // as cancelled.
  await app.tap('全部')
  await app.see('已取消')
})

test('an order that has ended meanwhile: the shop says so, and it is no longer among the unpaid', async () => {
  const app = await orders(2)
  await app.see('氨基酸温和洁面乳 120g')
  await app.tap('取消订单')
  // The shop's clock jumps while the question is open. The order has run out by the time the
  // answer is tapped, and the app learns it only from the reply.
  await app.backEnd('clock', { minutes: 60 })
  await app.tap('确定')
  await app.see('订单已取消')
  await app.see('暂无订单')
  expect(await cancelled(app)).toHaveLength(1)
})

test('an order whose cancelling got no answer has left the unpaid', async () => {
  // The server cancels and then answers 504. The app can't go by the reply, and the list has to
  // show what really became of the order.
  const app = await orders(2, { failing: { 'POST /order/v2/iterat/cancel': { status: 504, late: true } } })
  await app.tap('取消订单')
  await app.tap('确定')
  await app.see('暂无订单')
})

test('nobody pays: the order ends while one looks at it', async () => {
  // Installed later, it shows 1970 for an instant, and the app would go by that.
  const app = await orders(2, { prepare: (context: BrowserContext) => context.clock.install() })
  await app.tap('氨基酸温和洁面乳 120g')
  // Between 20 and 29 minutes are left, so the 30 minutes below pass the end in any case.
  await app.see(/剩余 2\d分/)
  // Two clocks have to move. The shop's goes first: when the page's timers fire and it asks again,
  // the order has already ended there.
  await app.backEnd('clock', { minutes: 30 })
  await app.page.clock.fastForward('30:00')
  await app.see('已取消')
  await app.miss('付款')
})

test('a tab in parts opens on the first that has orders', async () => {
  const app = await orders(3, { user: 'vip' })
  // Nothing is tapped before this: the tab has to find the part with orders by itself.
  await app.see(/共6件商品/)
  await app.miss('暂无订单')
})

test('held goods are asked for, received goods are confirmed once', async () => {
  const app = await orders(3)
  await app.tap('提货')
  await app.type(/提货备注/, '周末送')
  await app.tap('我要提货')
  await app.see('提货成功，可在待发货中查看订单')
  await app.see('暂无订单')
  expect((await app.requests('/mall/order/take-delivery'))[0]!.body).toMatchObject({ scheduleRemark: '周末送' })

  await app.tap('待收货')
  await app.tap('确认收货')
  await tapTwice(app, '确定')
  await app.see('确认成功！')
  await app.see('暂无订单')
  // The order's id follows in the address, and the shorter path finds it all the same. One request
  // stands for both taps.
  expect(await app.requests('/order/completed')).toHaveLength(1)
  await app.tap('已完成')
  await app.see('玫瑰柔润身体乳 300ml')
})

test('without a connection nothing is lost: the list stays, and the button works again', async () => {
  const app = await orders(4)
  await app.see('确认收货')
  // Fails until it is lifted below. In between the order must stay in the list with its button, or
  // the second try would find nothing to tap.
  await app.fail('POST /order/completed/:orderId', { drop: true })
  await app.tap('确认收货')
  await app.tap('确定')
  await app.see('网络不太顺畅，请稍后再试')
  await app.fail('POST /order/completed/:orderId')
  await app.tap('确认收货')
  await app.tap('确定')
  await app.see('确认成功！')
})

test('a list opens an order that the server keeps back, with what it knows itself', async () => {
  // The page of the order gets nothing but errors, so the number and the sum below can only come
  // from what the list had loaded.
  const app = await orders(4, { failing: { 'GET /mall/order/new/:orderId': { status: 500 } } })
  await app.tap('玫瑰柔润身体乳 300ml')
  await app.see('订单编号')
  await app.see('￥229.00')
})

test('an old order is bought again once, and without what lay in the cart', async () => {
  const app = await orders(5, { cart: [{ skuCode: '50101', amount: 2 }] })
  await app.tap('胶原蛋白补水面膜 10片')
  await tapTwice(app, '再次购买')
  await app.see('加入购物车成功！')
  await app.see(/去结算/)
  const lines: { skuCode: string; isSelect: number }[] = await app.call('GET /goods/v2/car')
  // The shop's own cart is asked, not the screen. `Number` matters, because a '0' that came as
  // text would count as true; 50101 still lies there, but unticked.
  expect(lines.filter(({ isSelect }) => Number(isSelect)).map(({ skuCode }) => String(skuCode))).toEqual(['51301'])
  // Other changes to the cart may go to the same path, so only the bodies with addType 1 are
  // counted.
  const added = (await app.requests('/goods/car')).filter(({ body }) => (body as { addType?: number }).addType === 1)
  expect(added).toHaveLength(1)
})

test('an order goes elsewhere after all; a shop that refuses says why', async () => {
  const app = await orders(2)
  await app.tap('氨基酸温和洁面乳 120g')
  await app.tap('修改地址')
  await app.tap(/江南大道 88 号/)
  await app.fail('GET /mall/order/updateOrderAddress/:orderId/:addressId', { body: { code: 1, msg: '该地区暂不配送' } })
  await app.tap('提交修改')
  await app.see('原因：该地区暂不配送')
  await app.tap('好的')
  // Lifted before the second try, which begins again at 修改地址 because the refusal has ended the
  // first.
  await app.fail('GET /mall/order/updateOrderAddress/:orderId/:addressId')
  await app.tap('修改地址')
  await app.tap(/江南大道 88 号/)
  await app.tap('提交修改')
  await app.see('地址已成功修改至')
  await app.tap('好的')
  await app.see(/滨江区江南大道 88 号/)
})

// An exchange of goods of a whole order

const picture = {
  name: 'bottle.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
    'base64',
  ),
}
async function addPicture({ page, tap }: App) {
  // The wait stands first in the list, so it is already listening when the tap opens the chooser.
  // Of the two results only the chooser is used.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap('添加')])
  await chooser.setFiles([picture])
}
const IN_REVIEW = '平台正在审核换货申请，请等待处理结果！'
/**
 * Leaves the form filled in but not sent, without a picture. The goods are tapped twice by the
 * same name: first to open the order, then to choose them in the form.
 */
async function exchangeForm() {
  const app = await orders(5)
  await app.tap('胶原蛋白补水面膜 10片')
  await app.tap('申请换货')
  await app.see('选择换货商品')
  await app.tap('胶原蛋白补水面膜 10片')
  await app.tap('换货原因')
  await app.tap('质量问题')
  await app.type(/换货描述/, '袋子漏了')
  return app
}
/**
 * Sending, changing and asking share one path, so the method tells them apart; unless another is
 * wanted, new applications are meant.
 */
const applications = async (app: App, wanted = 'POST') =>
  (await app.requests('/mall/order/exchange')).filter(({ method }) => method === wanted).map(({ body }) => body)

test("an exchange keeps its words and pictures through a lost upload, a way back, a reload and the shop's refusal", async () => {
  const app = await exchangeForm()
  await app.fail('POST /user/upload', { drop: true })
  await addPicture(app)
  await app.see('点此重试')
  await app.tap('提交')
  await app.see('有图片没有上传成功，请重试或删除')
  // The upload has failed, so the server has no picture yet. It must outlive the way back within
  // the app for the retry to have something to send.
  await app.tap('返回')
  await app.tap('申请换货')
  await app.fail('POST /user/upload')
  await app.tap('点此重试')
  // The tile must have stopped waiting before the reload: from then on the picture has to be found
  // by what the server knows of it.
  await app.screen.locator('.upload-tiles li:not(.waiting) img').waitFor()
  await app.page.reload()
  // Refused once, so the tap after the message goes through with the same form, not filled in
  // again.
  await app.fail('POST /mall/order/exchange', { body: { code: 1, msg: '商家休息中' }, times: 1 })
  await app.tap('提交')
  await app.see('商家休息中')
  await app.tap('提交')
  await app.see(IN_REVIEW)

  await app.backEnd('exchange', { to: 'refused' })
  await app.tap('返回')
  await app.tap('申请换货')
  await app.see('已与当事人沟通，不符合换货标准')
  await app.tap('重新申请')
  // After a refusal the words and the picture come back, but the goods have to be chosen anew.
  // This tap is stopped in the app and sends nothing.
  await app.tap('提交')
  await app.see('请选择换货产品')
  await app.tap('胶原蛋白补水面膜 10片')
  await app.tap('提交')
  await app.see(IN_REVIEW)
  const said = {
    reason: '质量问题',
    description: '袋子漏了',
    proofPhoto1: expect.stringMatching(/^http.*\.png$/),
    proofPhoto2: '',
    goodsList: [{ count: 2 }],
  }
  // Three applications: the one refused by 商家休息中, the one accepted, and the one made again after
  // the shop's refusal. All carry the same words and picture.
  expect(await applications(app)).toMatchObject([said, said, said])

  await app.tap('取消换货')
  await app.tap('确定')
  await app.see('取消成功')
  await app.see('申请换货')
  await app.tap('返回')
  await app.see('商城订单')
})

test('an exchange reaches its end though the answer to every step gets lost, and the shop is faster than a change', async () => {
  const app = await exchangeForm()
  // No `times` is given, so these steps fail to the end of the test. The server does its part
  // nonetheless, and the app has to ask how things stand instead of sending again.
  for (const step of [
    'POST /mall/order/exchange',
    'PUT /mall/order/exchange/logistics',
    'PUT /mall/order/exchange/confirm',
  ])
    await app.fail(step, { status: 502, late: true })
  await app.tap('提交')
  await app.see(IN_REVIEW)
  expect(await applications(app)).toHaveLength(1)

  await app.tap('修改')
  await app.type(/换货描述/, '两袋都漏了')
  // The shop agrees while the change is still being typed. The change comes too late, and the app
  // must lead on to the parcel's number.
  await app.backEnd('exchange', { to: 'agreed' })
  await app.tap('提交')
  await app.tap('我已寄出，点击填写物流单')
  await app.type('填写物流公司', '云达')
  await app.type('填写物流单号', '123')
  await app.tap('提交')
  await app.see('发货的小姐姐，正在努力发货中，请稍待哦~')

  await app.backEnd('exchange', { to: 'shipped' })
  await app.tap('查看物流')
  await app.see(/物流单号/)
  await app.tap('返回')
  await app.tap('确认收货')
  await app.tap('确定')
  await app.see('换货完成')
})

test('an exchange that the shop has agreed to isn’t told as cancelled, nor one that has closed as sent back', async () => {
  const app = await exchangeForm()
  await app.tap('提交')
  await app.see(IN_REVIEW)
  await app.backEnd('exchange', { to: 'agreed' })
  await app.fail('PUT /mall/order/exchange/cancel', { drop: true })
  await app.tap('取消换货')
  await app.tap('确定')
  await app.tap('我已寄出，点击填写物流单')
  await app.type('填写物流公司', '云达')
  await app.type('填写物流单号', '123')
  // The exchange has to be gone before the request is cut off: as soon as that fails, the app may
  // ask for the state, and it must then get nothing.
  await app.page.route('**/exchange/logistics', async (route) => {
    await app.fail('GET /mall/order/exchange', { body: { code: 0, msg: '', data: null } })
    await route.abort()
  })
  await app.tap('提交')
  await app.see('没有收到答复，请在「订单详情」查看')
  // `said` holds the messages since the page was loaded. No reload has come between, so the first
  // 提交成功 is in it, and no other success may be.
  const said = await app.page.evaluate(() => window.said.map(({ text }) => text))
  expect(said.filter((text) => text.includes('成功'))).toEqual(['提交成功'])
})

// Other lists of orders

test('a farm order is received; a completed one offers nothing', async () => {
  const app = await openApp({ path: '/pages/order/newOrder?status=1&source=product', user: 'member' })
  await app.see('实付：¥80.00(含运费¥8.00)')
  await app.tap('确认收货')
  await app.tap('确定')
  await app.miss('待收货')
  await app.miss('查看物流')
})

test('the warehouse is filtered and searched, and leads to the order that holds the goods', async () => {
  const app = await openApp({ path: '/pages/order/orderStoreHouse?status=4', user: 'member' })
  await app.see('玫瑰柔润身体乳 300ml')
  await app.tap('商品类型')
  await app.tap('积分商品')
  await app.see('暂无商品')
  // A second tap on the same filter takes it back; the next one then stands alone.
  await app.tap('积分商品')
  await app.tap('普通商品')
  // The word has a blank in front and one inside, and the filtered warehouse must still count 2
  // under 待收货.
  await app.type('搜索仓库商品', ' 沐浴 露')
  await app.tap('搜索')
  await app.miss('玫瑰柔润身体乳 300ml')
  await app.comeBack()
  await app.see('普通商品')
  await app.miss('玫瑰柔润身体乳 300ml')
  await app.tap(/^2\s*待收货$/)
  await app.tap(/订单号 \d+/)
  await app.see('确认收货')
})

test("an agent follows a customer's order to its parcel", async () => {
  const app = await openApp({ path: '/pages/tabBar/my', user: 'agent' })
  await app.page.evaluate(() =>
    localStorage.setItem('points', JSON.stringify({ brandId: 10035, brandsName: '赤岩', grade: 1 })),
  )
  await app.page.goto(new URL('/pages/order/partnerOrder', app.page.url()).href)
  await app.see(/共3件, 实付 ￥229.00/)
  // In another brand, which the window is about by now, he's no agent.
  await app.page.evaluate(() =>
    sessionStorage.setItem('page-window points', JSON.stringify({ value: { brandId: 10001, grade: 3 } })),
  )
  // The window's own entry is read anew on loading. The order must still open as the agent's,
  // though the window now names a brand where he has another grade.
  await app.page.reload()
  await app.tap(/共3件, 实付 ￥229.00/)
  // A tenth of the 229.00 paid.
  await app.see('￥22.90')
  await app.see('普通会员-林晓月')
  await app.see('下单人')
  await app.tap('查看物流信息')
  await app.see(/商家已发货/)
})

test('a guest reads an order that was shared with him, but not its number', async () => {
  const owner = await orders(5)
  await owner.tap('胶原蛋白补水面膜 10片')
  await owner.see('订单编号')
  const id = new URL(owner.page.url()).searchParams.get('orderId')!
  const app = await openApp({ path: `/pages/order/shareOrderDetail?orderId=${id}&refereeId=600010001` })
  // Three digits stay at either end: 47000031 would read 470****031.
  await app.see(`订单号 ${id.slice(0, 3)}****${id.slice(-3)}`)
  await app.see('小计 ￥238.00')
  await app.tap('胶原蛋白补水面膜 10片')
  await app.see('加入购物车')
})
