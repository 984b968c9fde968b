/*
 * Walks through buying at a store: choosing goods, cart, checkout, payment, pick-up, and the
 * store's side of an order. shop builds the address of a category, add puts goods into the cart
 * and toCheckout opens the order page; many tests then upset one thing on the way, such as a lost
 * answer, a stock that fell or a reload. Where it matters, the calls recorded by app.requests are
 * checked beside the screen, because a second order or payment need not be visible.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const shop = (category: string, more = '') =>
  `/pages/stemCells/serviceEntry?serviceTab=2&serviceTabOne=purchase&serviceTabTwo=${category}${more}`
const SUBMIT = '/mall/halden-store/order/V2021/v3/submit'
const ORDER = '/pages/stemCells/storeOrders/storeCateringDetails'

/**
 * Takes the kind and the number that the sheet offers as they are. It returns once the sheet is
 * gone, so that the next tap is meant for the page again.
 */
async function add(app: App, name: string) {
  await app.tap(`选购${name}`)
  await app.see('购买数量')
  await app.tap('确定')
  await app.miss('购买数量')
}
async function toCheckout(app: App) {
  await app.tap('去结算')
  await app.see('应付金额')
}

test('a meal is chosen, ordered, paid and picked up with its code', async () => {
  const app = await openApp({ user: 'vip', path: shop('restaurant') })
  await app.tap('选购杂粮饭套餐')
  await app.see('已选：标准 ; 微辣')
  await app.tap('大份')
  await app.see('库存 7件')
  await app.tap('增加')
  await app.tap('确定')
  await app.see('共2件')
  await app.tap('选购产品')
  await app.see('共0件')
  await app.tap('门店点餐')
  await app.see('共2件')
  await toCheckout(app)
  await app.see('尽快就餐')
  await app.tap(/订单备注/)
  await app.page.getByPlaceholder('请输入您的留言').fill('少盐')
  await app.tap('保存')
  await app.tap('提交订单')
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  for (const digit of '123456') await app.tap(digit)
  await app.tap('确定')
  await app.see('自提点：老城门店')
  await app.see('取餐码')
  await app.see(/^\d{10}$/)
  const [sent] = await app.requests(SUBMIT)
  expect(sent!.body).toMatchObject({ orders: { type: 5, storeId: '3005', totalMoney: 53.2, remark: '少盐' } })
  await app.tap('查看订单')
  await app.see('取餐时，请提供取餐码给店员进行核销')
  await app.tap('确认取餐')
  await app.see('是否确认取餐？')
  await app.tap('确认取餐')
  await app.see('已完成')
  await app.back()
  await app.see('自提点：老城门店')
  await app.page.getByRole('button', { name: '返回' }).filter({ hasText: '返回' }).tap()
  await app.see('共0件')
})

test('whoever settles at once orders what he has just put in, too', async () => {
  const app = await openApp({ user: 'member', path: shop('restaurant') })
  await add(app, '全麦三明治')
  await app.see('共1件')
  // The reading of the cart is held back until 去结算 has been tapped, so the checkout can't rely on
  // a cart that already shows the salad. The sandwich at 22 and the salad at 28 make 50; a
  // checkout that went ahead with the old cart would show 22.
  const release = await app.hold('GET /mall/halden-store/goods/v2/car')
  await app.tap('选购时蔬沙拉碗')
  await app.tap('确定')
  await app.see('加入购物车成功')
  await app.tap('去结算')
  release()
  await app.see('应付金额：¥50')
  await app.tap('提交订单')
  // There is one way to pay it.
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
})

test('goods that are not paid yet stay goods, on the one page of their order', async () => {
  const app = await openApp({ user: 'vip', path: shop('product') })
  await app.tap(/^选购(?!产品)/)
  await app.see('购买数量')
  await app.tap('确定')
  await toCheckout(app)
  // Leaving the payment has to be confirmed with 放弃 and ends on the unpaid order. It runs twice,
  // from the checkout and from the order itself, to show that both ways end on the same page.
  const giveUp = async () => {
    await app.see('支付方式')
    await app.tap('返回')
    await app.tap('放弃')
    await app.see('待付款')
  }
  await app.tap('提交订单')
  await giveUp()
  await app.tap('去支付')
  await giveUp()
  expect(await app.page.evaluate(() => location.pathname)).toBe('/pages/stemCells/storeOrders/storeProductDetails')
  await app.back()
  await app.see('选购产品')
})

test("what the provider has been paid for isn't asked for again, though the shop hears of it later", async () => {
  const app = await openApp({ user: 'vip', path: shop('restaurant') })
  await add(app, '全麦三明治')
  await toCheckout(app)
  await app.tap('提交订单')
  // Answered inside the browser, the call never reaches the back end: the app takes the payment as
  // done while the shop still has the order as unpaid, which is why 去支付 is on offer below.
  await app.page.route('**/dev/pay', (route) => route.fulfill({ json: {} }))
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
  await app.see('自提点：老城门店')
  await app.tap('查看订单')
  await app.tap('去支付')
  await app.see('自提点：老城门店')
  // Other calls may share this address, so the POSTs alone are counted; a second one would mean
  // paying twice.
  const paid = (await app.requests('/finance/v2/payment/')).filter(({ method }) => method === 'POST')
  expect(paid).toHaveLength(1)
})

test("another store's meal: what is tapped can be had, in whole pieces, and its cart is the one that opens", async () => {
  const app = await openApp({ user: 'vip', path: '/pages/stemCellsCloud/shopMeal/mealDetails?id=3001001' })
  await app.see('已选：标准 ; 微辣')
  await app.tap('原味')
  await app.see('已选：大份 ; 原味')
  await app.page.getByRole('textbox', { name: '数量' }).tap()
  // Typed key by key, as on a phone; the fraction of 3.7 is dropped with a hint, and three pieces
  // arrive in the cart.
  await app.page.getByRole('textbox', { name: '数量' }).pressSequentially('3.7')
  await app.see('件数只能为整数')
  // What the meal doesn't know of its store comes at the third try.
  const STORE = 'GET /mall/halden/store/getStoreInfo'
  await app.fail(STORE, { status: 500, times: 2 })
  await app.tap('加入购物车')
  await app.see('滨江旗舰店')
  await app.tap('点此重试')
  await app.see('共3件')
})

test('too many pieces at the goods: what is left of the chosen kind is offered', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/productDetail?id=3005101' })
  const count = app.page.getByRole('textbox', { name: '数量' })
  await app.tap('原味')
  await count.fill('5')
  // The stock falls after the page has opened, so what the page knows is out of date when 加入购物车 is
  // tapped. Accepting the offer must put 3 into the field and keep the kind 原味.
  await app.backEnd('store-stock', { skuCode: '30051012', stocks: 3 })
  await app.tap('加入购物车')
  await app.see('库存不足，仅剩3件')
  await app.tap('好的')
  await expect.poll(() => count.inputValue()).toBe('3')
  await app.see('已选：原味')
})

test('an order whose answer got lost is found, not placed again', async () => {
  const app = await openApp({ user: 'member', path: shop('restaurant') })
  await add(app, '全麦三明治')
  await toCheckout(app)
  // The order is taken although the answer is a 502. The app has to look for it and go on to the
  // payment; a repeated submit would place it twice.
  await app.fail(`POST ${SUBMIT}`, { status: 502, late: true, times: 1 })
  await app.tap('提交订单')
  await app.see('支付方式')
  expect(await app.requests(SUBMIT)).toHaveLength(1)
})

test('a broken line and a reload make no second order', async () => {
  const app = await openApp({ user: 'member', path: shop('restaurant') })
  const LIST = 'GET /mall/halden-store/order/my/storeOrderList'
  await add(app, '全麦三明治')
  await toCheckout(app)
  // The delay keeps the submit under way while the order list is made to fail, too, so the app
  // can't find out from the list what became of the order before the reload.
  await app.fail(`POST ${SUBMIT}`, { status: 502, late: true, delay: 1000, times: 1 })
  await app.tap('提交订单')
  await expect.poll(() => app.requests(SUBMIT)).toHaveLength(1)
  await app.fail(LIST, { status: 502 })
  await app.settled()
  await app.page.reload()
  // Without a second argument the failure is lifted. The list answers again, and the reloaded page
  // has to go on to the payment without another submit.
  await app.fail(LIST)
  await app.see('支付方式')
  expect(await app.requests(SUBMIT)).toHaveLength(1)
})

test('staff order for a customer: the way of paying is asked once and first, and the order is the customer’s', async () => {
  const app = await openApp({ user: 'staff', path: shop('product') + '&storeId=3001' })
  await app.see('滨江旗舰店')
  await add(app, '菊花枸杞茶 30包')
  await toCheckout(app)
  // As the store's ordering page prepares it.
  await app.page.evaluate(() => {
    // The order waits in sessionStorage, wrapped in an object with value, and outlives the page
    // change below because the tab stays the same. Both entries must be written before goto, as
    // the next page starts from them.
    const key = 'page-window storeOrder'
    const { value: order } = JSON.parse(sessionStorage.getItem(key)!)
    const forCustomer = { ...order, owner: { ...order.owner, subUserId: '600010001' } }
    sessionStorage.setItem(key, JSON.stringify({ value: forCustomer }))
    const customer = { id: '600010001', nickName: '林晓月', phone: '13800000001' }
    localStorage.setItem('orl-customer', JSON.stringify({ value: customer, dateTime: Date.now() }))
  })
  await app.page.goto(
    new URL('/pages/independentStores/confirmOrder?isProxyCustomer=true&goodsType=1&storeId=3001', app.page.url()).href,
  )
  await app.see('林晓月')
  await app.settled()
  await app.backEnd('store-stock', { skuCode: '30011051', stocks: 1 })
  await app.tap('提交订单')
  await app.see('选择支付方式')
  await app.tap('确定')
  // The customer's own cart holds nothing.
  await app.see(/已不在购物车中/)
  await app.tap('仍要提交')
  await app.see('请注意以下商品情况')
  await app.tap('继续下单')
  await app.see('确认支付')
  const [sent] = await app.requests('/mall/halden-store/order/proxy/store/submit')
  expect(sent!.body).toMatchObject({
    orders: { buyerId: '600010001', storePaySource: '2', deliveryPhone: '13800000001' },
  })
})

test('a name at the side leads to its group', async () => {
  const app = await openApp({ path: shop('restaurant') })
  const name = app.page.getByRole('tab', { name: '茶饮甜品' })
  await name.tap()
  // The distance from the top edge of the screen: below 150 the heading has been scrolled up to
  // its place. The poll waits for the scrolling to get there.
  const top = async (text: string) => (await app.page.getByRole('heading', { name: text }).boundingBox())!.y
  await expect.poll(() => top('茶饮甜品'), { timeout: 15_000 }).toBeLessThan(150)
  await expect.poll(() => name.getAttribute('aria-selected')).toBe('true')
})

test('what has sold out meanwhile is left out of the order', async () => {
  const app = await openApp({ user: 'member', path: shop('restaurant') })
  await add(app, '全麦三明治')
  await add(app, '时蔬沙拉碗')
  await app.see('共2件')
  await toCheckout(app)
  // This skuCode is the sandwich's. Of 22 and 28, the salad's 28 is what remains to pay.
  await app.backEnd('store-stock', { skuCode: '30050031', stocks: 0 })
  await app.tap('提交订单')
  await app.see('抱歉，以下商品（1件）无法下单购买')
  await app.tap('其他商品下单')
  await app.miss('全麦三明治')
  await app.see('应付金额：¥28')
})

test('a chosen store stays chosen, has a cart of its own, and leaves the mall’s cart alone', async () => {
  const app = await openApp({ user: 'member', path: shop('product') })
  await app.see('老城门店')
  await add(app, await app.page.locator('.offer h4').first().innerText())
  await app.see('共1件')
  await app.tap(/^老城门店/)
  await app.see('全国（为您查询到 23 家门店）')
  await app.tap('全国')
  await app.tap('杭州市')
  await app.tap(/^滨江旗舰店/)
  await app.tap('确认选择')
  await app.see('注意：您当前所在位置距离该门店较远')
  await app.tap('确定')
  await app.see('我要开卡')
  await app.tap('选购产品')
  await app.see('共0件')
  await app.tap(/膳食纤维满满/)
  await app.see('当前商品每人限购2件')
  // The number starts at 1, so the first tap reaches the limit of 2 and the second is refused with
  // the hint.
  await app.tap('增加')
  await app.tap('增加')
  await app.see('最多可购买2件')
  await app.tap('加入购物车')
  await app.see('共2件')
  await app.comeBack()
  await app.see('共2件')
  await app.see('滨江旗舰店')
  expect(await app.page.evaluate(() => localStorage.getItem('orl-brandCartList') ?? '')).not.toContain('3001102')
})

test('a link names the store; one that sells only cards offers nothing else', async () => {
  const app = await openApp({ path: shop('restaurant', '&storeId=3007&time=1') })
  await app.see('江滩会员中心')
  await app.see('我要开卡')
  await app.miss('门店点餐')
  await app.tap('本店订单')
  await app.see('抱歉，您尚未登录')
  await app.miss('门店中心')
  // One that is gone takes nobody's own store away.
  await app.page.goto(new URL(shop('restaurant', '&storeId=3999&time=1'), app.page.url()).href)
  await app.see('江滩会员中心')
  await app.see('我要开卡')
})

test('the store lowers a price and cancels with a reason, which the buyer reads; its remark stays its own', async () => {
  const staff = await openApp({ user: 'staff', path: `${ORDER}?id=48000001&source=1` })
  await staff.tap('改价')
  await staff.page.getByPlaceholder('输入金额').fill('6')
  await staff.page.getByPlaceholder('输入改价原因').fill('老顾客')
  await staff.tap('确认')
  await staff.see('-¥6')
  await staff.tap('备注')
  await staff.page.getByPlaceholder('请输入门店备注').fill('常客')
  await staff.tap('提交')
  await staff.see('备注成功')
  // Both the remark and the cancelling end with a button 提交; the first must be gone before the
  // second is opened.
  await staff.miss('提交')
  await staff.tap('取消订单')
  await staff.tap('提交')
  await staff.see('请输入取消原因!')
  await staff.page.getByPlaceholder('请输入取消原因').fill('提前打烊')
  await staff.tap('提交')
  await staff.see('已关闭')
  // The same order seen by others: the buyer reads the reason but not the remark, and otherStaff
  // are told that there is no such order.
  const buyer = await staff.another({ user: 'member', path: `${ORDER}?id=48000001&source=1` })
  await buyer.see('门店取消了订单，原因：提前打烊')
  await buyer.miss('常客')
  const stranger = await staff.another({ user: 'otherStaff', path: `${ORDER}?id=48000001` })
  await stranger.see('订单不存在')
})

test('the hub’s tabs: the order centre is still there after a list, and staff have their door', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/serviceEntry' })
  await app.tap(/仓储快递发货/)
  await app.see('门店同款香薰蜡烛 180g')
  await app.tap('我的')
  await app.see('我的资产')
  await app.tap('订单中心')
  await app.tap(/待取餐/)
  await app.see('查看取餐码')
  await app.back()
  await app.see('待提货')
  await app.miss('我的资产')
  const staff = await app.another({ user: 'staff', path: '/pages/stemCells/serviceEntry?serviceTab=5' })
  await staff.see('门店主页')
})

test("the mall's brand stays over a reload, which reads its goods once", async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/serviceEntry?serviceTab=3' })
  await app.tap(app.screen.getByRole('tab', { name: '赤岩' }))
  await app.settled()
  // The last piece of the path is the brand asked for.
  const read = async () =>
    (await app.requests('/goods/goods-group/brandsGoods')).map(({ path }) => path.split('/').at(-1))
  // Calls made before the reload are cut off with slice, so the list holds what the reload caused:
  // 10035 once, and no other brand before it.
  const before = (await read()).length
  await app.comeBack()
  await expect.poll(async () => (await read()).slice(before)).toEqual(['10035'])
  expect(await app.screen.getByRole('tab', { name: '赤岩' }).getAttribute('aria-selected')).toBe('true')
})
