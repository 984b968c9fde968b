/*
 * Plays orders that an agent or a store's staff place for somebody else, from the choice of the
 * customer to payment, refund or a later make-up. The helpers walk the common steps, and the tests
 * break in between them with lost answers, held requests, reloads, second windows and second
 * logins. The customer chosen decides prices, limits and cart, so a price on the page often tells
 * whose cart is shown. A request is held or made to fail before the tap that sends it. Results are
 * checked on the page and again in the requests or the server's own records.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const SHOP = '/pages/replace/valetPlaceAnOrder?brandsId=10001'
const STORE = '/pages/stemCells/representCustomer?storeId=3001'
const COUNTER_SUBMIT = '/order/proxy/store/submit'
/**
 * The same goods cost these two differently: SERUM is 199.00 for MEMBER and 139.30 for VIP. A
 * mixed-up customer therefore shows in the amount.
 */
const [MEMBER, VIP] = ['600010001', '600010003']
const SERUM = '烟酰胺亮肤精华液 30ml'

/**
 * Reads what the page itself keeps in localStorage, where the value sits in a wrapper object. A
 * key that isn't there gives undefined.
 */
const kept = ({ page }: App, name: string) =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '{}').value, `orl-${name}`)
/**
 * Asks the server for the cart of the login itself, which is not the one kept for a customer under
 * /goods/proxy/car. The strings read like 50201×3.
 */
const ownCart = async (app: Pick<App, 'call'>) =>
  (await app.call('GET /goods/v2/car')).map(
    ({ skuCode, amount }: { skuCode: string; amount: number }) => `${skuCode}×${amount}`,
  )
const balance = async (app: Pick<App, 'call'>) => Number((await app.call('GET /user/finance/v2')).points)

async function chooseOfTeam(app: App, id: string, tab?: string) {
  // The button reads 选择 before the first choice and 更换 after it, so the same helper chooses and
  // switches.
  await app.tap(/^(选择|更换)$/)
  await app.see('意向客户')
  if (tab) await app.tap(tab)
  // The id is pasted with its label in front, and the search has to find the customer all the
  // same.
  await app.paste('输入用户ID/手机号/姓名/昵称', `ID：${id}`)
  await app.tap('搜索')
  await app.settled()
  // The tap is bound to the article that holds the id, as the list may show other customers with
  // the same button.
  await app.screen.getByRole('article').filter({ hasText: id }).getByText('选TA').tap()
  await app.see('更换')
  await app.settled()
}
async function chooseOfStore(app: App, id: string) {
  await app.tap(/^(选择|更换)$/)
  await app.type('输入用户ID或者手机号', id)
  await app.tap('搜索')
  await app.see(id)
  await app.settled()
  await app.tap('选TA')
  await app.see('更换')
  await app.settled()
}
async function add(app: App, name: string) {
  await app.tap(name)
  await app.tap('加入购物车')
  await app.see('商品加购成功')
  // The cart is fetched again after the success message. Tests that need the moment before that
  // answer tap the steps themselves.
  await app.settled()
}
async function sendTo(app: App, name: string) {
  await app.tap('请选择收货地址')
  await app.tap(name)
  await app.see('提交订单')
  // The hint stands where an amount waits for the address. Once it is gone, the address has
  // reached the order.
  await app.miss('选择收货地址后计算')
}
async function payByAlipay(app: App) {
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  // The button is tapped twice: first on the app's payment page, then on the local page that
  // stands in for the payment service.
  await app.tap('确认支付')
}

test('an agent orders and pays for a customer: neither’s own cart or address is touched, and the refund goes to the agent', async () => {
  const app = await openApp({
    user: 'agent',
    path: '/pages/cart/cart',
    cart: [{ skuCode: '50201', amount: 3 }],
  })
  const customer = await app.another({ user: 'member', path: '/pages/hotInfo/hotInfoList' })
  // The customer gets 5 of the article of which the agent has 3, so a cart that was mixed up or
  // emptied shows in the number.
  await customer.call('POST /goods/car', { addType: 1, shoppingCarList: [{ skuCode: '50201', amount: 5 }] })
  await app.call('POST /user/v2/address', {
    name: '晓月收',
    mobile: '13800000001',
    province: '浙江省',
    city: '杭州市',
    area: '西湖区',
    address: '客户家 1 号',
    isDefault: 0,
  })
  // Waits until the agent's own cart has been loaded. The 3 that is kept on the phone is compared
  // again at the end.
  await app.see('去结算(3)')
  await app.page.goto(new URL('/pages/replace/ValetBrand', app.page.url()).href)
  await app.screen.getByText('选TA').first().tap()
  await app.tap(SERUM)
  await app.see('请先选择客户')
  // The agent's own three pieces must not appear as the customer's before anybody is chosen.
  await app.miss('共3件')

  await chooseOfTeam(app, MEMBER)
  await add(app, SERUM)
  await app.see('¥ 199.00')
  await app.tap('去结算')
  await app.see('林晓月')
  // A share of the agent's price is none of the customer's.
  await app.miss(/1\.39/)
  await sendTo(app, '客户家 1 号')
  await app.tap('提交订单')
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  for (const digit of '123456') await app.tap(digit)
  await app.tap('确定')
  await app.tap('查看订单')
  await app.see('客户家 1 号')

  expect(await ownCart(app)).toEqual(['50201×3'])
  expect(await ownCart(customer)).toEqual(['50201×5'])
  expect(await app.call(`GET /goods/proxy/car?subUserId=${MEMBER}&brandId=10001`)).toEqual([])
  // The order went to 客户家 1 号, yet the agent's current address is still the one from before.
  expect(await kept(app, 'addressCur')).toMatchObject({ name: '李建国' })
  expect(await kept(app, 'len')).toBe(3)
  // The agent started with 5200 and paid from the stored balance, so it must have gone down before
  // the refund can mean anything.
  expect(await balance(app)).toBeLessThan(5200)

  const orderId = new URL(app.page.url()).searchParams.get('orderId')
  // The customer reads the order and asks for the refund with a login of their own, so the order
  // is theirs although the agent paid.
  const order = await customer.call(`GET /mall/order/new/${orderId}`)
  await customer.call('POST /mall/after_sale/submit', {
    afterSaleGoodsDTO: { orderGoodsId: order.orderGoodsBrandsVO[0].orderGoods[0].id, num: 1 },
    afterSale: { type: 0, reason: '不想要了', description: '', resourcePic: '' },
  })
  // The server's clock is moved on so that the refund is carried out without waiting. Afterwards
  // the agent has the full 5200 again and the customer's 300 is unchanged.
  await app.backEnd('clock', { minutes: 15 })
  expect([await balance(app), await balance(customer)]).toEqual([5200, 300])
}, 120_000)

test('an agent whom the server refuses the goods reads why, and is offered no second try', async () => {
  const app = await openApp({
    user: 'agent',
    path: SHOP,
    failing: { 'GET /goods/goods-group/proxy/brandsGoods/:brandsId': { body: { code: 1, msg: '您不是该品牌的代理' } } },
  })
  // The answer is the server's refusal with a reason, not a broken connection. A retry would meet
  // the same refusal, so none is offered.
  await app.see('您不是该品牌的代理')
  await app.miss('点此重试')
})

test('each customer has a cart, prices and limits of their own; a refused change is put back', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  await chooseOfTeam(app, MEMBER)
  await app.tap('复合益生菌胶囊 60粒')
  await app.see('非常抱歉，该客户暂不符合购买条件')
  await app.tap('好的')
  await add(app, SERUM)
  await app.tap(/共1件/)
  // The first increase is refused. Two pieces would be 2 × 199.00 = 398.00, which must not stay on
  // the page after the message.
  await app.fail('POST /goods/proxy/car', { body: { code: 1, msg: '稍后再试' }, times: 1 })
  await app.tap('增加')
  await app.see('稍后再试')
  await app.miss('¥ 398.00')
  await app.tap('关闭')

  await chooseOfTeam(app, VIP, 'VIP客户')
  // MEMBER's cart holds one piece at this moment, and VIP's must start without it.
  await app.miss(/共1件/)
  await add(app, SERUM)
  await app.tap('¥ 139.30')
  await app.tap('清空商品')
  await app.tap('确认')
  await app.tap('去逛逛')
  await chooseOfTeam(app, MEMBER)
  // VIP's cart was cleared in between. MEMBER's piece is still there, and at MEMBER's price.
  await app.see('¥ 199.00')
})

test('goods are settled for a customer though the cart doesn’t show them yet', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  await chooseOfTeam(app, MEMBER)
  // The cart's answer is held back until release is called. The goods are added by hand here
  // because add would wait for the app to settle.
  const release = await app.hold('GET /goods/proxy/car')
  await app.tap(SERUM)
  await app.tap('加入购物车')
  await app.see('商品加购成功')
  await app.tap('去结算')
  // The tap on 去结算 came before the answer, so it has to be remembered and carried out when the
  // cart arrives.
  release()
  await app.see('提交订单')
})

test('goods that are being settled for one customer aren’t ordered for the next', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  await chooseOfTeam(app, MEMBER)
  const release = await app.hold('GET /goods/proxy/car')
  await app.tap(SERUM)
  await app.tap('加入购物车')
  await app.see('商品加购成功')
  await app.tap('去结算')
  await app.tap('更换')
  await app.tap('VIP客户')
  await app.tap(app.screen.getByRole('article').filter({ hasText: '梁志强' }).getByText('选TA'))
  await app.see('梁志强')
  // The answer for the first customer arrives after the switch. It must not open an order form for
  // 梁志强, and the wait to settle gives it time to do so before the check.
  release()
  await app.settled()
  await app.miss('提交订单')
  await app.see('更换')
})

test('an engraving that is given in the cart goes with the customer’s order', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  await chooseOfTeam(app, MEMBER)
  await app.tap('不锈钢保温杯 500ml')
  // The engraving is declined on the product page, so the text can come from nowhere but the cart.
  await app.screen.getByLabel('免费刻字').uncheck()
  await app.tap('加入购物车')
  await app.tap(/共1件/)
  await app.tap('去定制')
  // The text is asked for in a dialog that lies over the cart's own, hence the last one.
  await app.screen.getByRole('dialog').last().getByRole('textbox').fill('平安')
  await app.tap(/^(确定|确认|完成)/)
  await app.see('修改')
  await app.tap('去结算')
  await app.see('提交订单')
  await app.see('平安')
  expect(await ownCart(app)).toEqual([])
})

test('a lost answer places the customer’s order once, and the next order starts without an address', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  await chooseOfTeam(app, MEMBER)
  await add(app, SERUM)
  await app.tap('去结算')
  await app.tap('提交订单')
  await app.see('请选择收货地址')
  await sendTo(app, '珠江路 66 号 1 幢 301 室')
  // The order reaches the server and its answer is lost. The app must find its way to the payment
  // without submitting again, as a second request would place a second order.
  await app.fail('POST /order/proxy/submit', { status: 502, late: true, times: 1 })
  await app.tap('提交订单')
  await app.see('支付方式')
  expect(await app.requests('/order/proxy/submit')).toHaveLength(1)
  // What may still be bought is counted for the buyer.
  const checks = await app.requests('/goods/V2021/v2/purchaseCheck/buyCount')
  expect(new Set(checks.map(({ query }) => query.userId))).toEqual(new Set([MEMBER]))

  // Left unpaid, it can still be paid from the customer's orders.
  await app.back()
  await app.see('待付款')
  await app.page.goto(new URL(`/pages/teamCustomer/expensesRecord?userId=${MEMBER}&brandId=10001`, app.page.url()).href)
  await app.tap(SERUM)
  await app.tap('付款')
  await app.see('支付方式')

  await app.page.goto(new URL(SHOP, app.page.url()).href)
  await chooseOfTeam(app, MEMBER)
  await app.tap('套餐')
  await app.tap('清透洁面焕肤套餐')
  await app.see('套餐价 ￥')
  await app.settled()
  await app.back()
  // The package has been opened once already, so it can be bought from what is known while its
  // fresh details are still held back.
  const release = await app.hold('GET /mall/goods/set-meal/setMealDetail')
  await app.tap('清透洁面焕肤套餐')
  await app.tap('立即购买')
  release()
  // The helper looks for 请选择收货地址, so this step would fail if the address of the order before were
  // carried over.
  await sendTo(app, '珠江路 66 号 1 幢 301 室')
  await app.tap('提交订单')
  await app.see('支付方式')
  const { records } = await app.call('GET /mall/order/orderNewPage?page=1&limit=9&status=0')
  const last = records.slice(0, 2) as { userId: unknown; setMealName: string }[]
  // The newest order comes first: the package, then the serum, which has no package name. Both
  // belong to the customer and not to the agent.
  expect(last.map(({ userId, setMealName }) => [String(userId), setMealName])).toEqual([
    [MEMBER, '清透洁面焕肤套餐'],
    [MEMBER, ''],
  ])
})

test('an address that is half written for one customer stands in no other’s order, and not in the agent’s own book', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  // A locator is looked up anew at each use, so this one serves every address form that the test
  // opens.
  const name = app.screen.getByPlaceholder('请填写收货人姓名')
  async function writeAddress() {
    await app.tap('去结算')
    await app.tap('请选择收货地址')
    await app.tap('添加地址')
    await name.waitFor()
    await app.settled()
  }
  async function backToShop() {
    // Three steps undo the three taps of writeAddress: out of the form, the address list and the
    // order.
    for (let step = 0; step < 3; step++) await app.back()
  }
  await chooseOfTeam(app, MEMBER)
  await add(app, SERUM)
  await writeAddress()
  await name.fill('林晓月的妈妈')
  await backToShop()
  await chooseOfTeam(app, VIP, 'VIP客户')
  await add(app, SERUM)
  await writeAddress()
  // The draft written for MEMBER must not show here. It comes back below when MEMBER is chosen
  // again, and the agent's own address form stays empty too.
  expect(await name.inputValue()).toBe('')
  await backToShop()
  await chooseOfTeam(app, MEMBER)
  await writeAddress()
  expect(await name.inputValue()).toBe('林晓月的妈妈')
  await backToShop()
  await app.page.goto(new URL('/pages/setting/address/addressAdd', app.page.url()).href)
  await name.waitFor()
  await app.settled()
  expect(await name.inputValue()).toBe('')
})

test('a promotion is open once to a prospective customer, and then the ordinary article is offered', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  await chooseOfTeam(app, '140000641', '意向客户')
  await app.tap('氨基酸温和洁面乳 体验装 30g')
  await app.tap('立即购买')
  await sendTo(app, '珠江路 66 号 1 幢 301 室')
  await app.tap('提交订单')
  await app.see('支付方式')
  // A promotion is submitted to an endpoint of its own, and the buyer named in it has to be the
  // customer.
  expect((await app.requests('/order/proxy/oneBuy/submit'))[0]!.body).toMatchObject({
    orders: { buyerId: '140000641' },
  })

  await app.page.goto(new URL(SHOP, app.page.url()).href)
  await chooseOfTeam(app, '140000641', '意向客户')
  await app.tap('氨基酸温和洁面乳 体验装 30g')
  // The first order was left unpaid and still uses up the one purchase, so the page names the
  // ordinary article instead.
  await app.see('活动商品购买数量已达上限，客户可以购买下列商品：氨基酸温和洁面乳 120g')
  await app.tap('去购买')
  await app.tap('加入购物车')
  await app.see(/共1件/)
})

test('a guest’s counter order is placed once though its answer gets lost, paid, and made up with its customer', async () => {
  const app = await openApp({ user: 'staff', path: STORE })
  await app.tap('门店商品')
  await app.type('输入商品名称', '燕窝')
  await app.tap('搜索')
  await app.see('没有搜到该商品')
  await app.tap('清空')
  // A guest has no grade, so goods reserved for certain grades are refused before anything can be
  // added.
  await app.tap('会员定制面霜 50g')
  await app.see('总代/VIP客户')
  await app.tap('好的')
  await add(app, '术后舒缓面膜')
  await app.tap('去结算')
  await app.see('以游客身份')
  await app.tap('无留言')
  await app.type('留言', '多放冰袋')
  await app.tap('确定')
  // Leaving the order and coming back must not lose the message that was written for it.
  await app.back()
  await app.tap('去结算')
  await app.see('多放冰袋')
  // The server takes the order but its answer is lost. The later count of one submit shows that
  // the guest isn't charged for two.
  await app.fail(`POST ${COUNTER_SUBMIT}`, { status: 502, late: true, times: 1 })
  await app.tap('提交订单')
  await app.see('门店代付')
  await app.tap('确定')
  await payByAlipay(app)
  await app.see('您已成功在滨江旗舰店，支付¥68.00。')
  expect(await app.requests(COUNTER_SUBMIT)).toHaveLength(1)

  await app.tap('查看订单')
  await app.tap(app.screen.getByRole('button', { name: '立即补单' }).first())
  await app.see('术后舒缓面膜')
  // This order has its goods already, so what is left to name is the customer.
  await app.miss('添加商品')
  await chooseOfStore(app, MEMBER)
  await app.tap('确认提交')
  await app.see('共计¥68.00')
})

test('what could not be taken out of a guest’s cart is billed to him', async () => {
  const app = await openApp({ user: 'staff', path: STORE })
  await app.tap('门店商品')
  await add(app, '术后舒缓面膜')
  await app.tap(/共1件/)
  await app.fail('POST /goods/proxy/car', { status: 500 })
  await app.tap('清空商品')
  await app.tap('确认')
  // The server has refused to clear the cart, so the piece must stay in view. Hiding it would bill
  // the guest for goods he believes are gone.
  await app.see('已选商品1件')
  await app.fail('POST /goods/proxy/car')
  await app.comeBack()
  await app.see(/共1件/)
})

test('an amount that was paid by the store’s code is made up once, at the prices of the customer who is named last', async () => {
  const app = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/storeValetOrderList/addProduct?id=52000001' })
  await app.tap('+ 添加商品')
  await add(app, '休息区同款茶礼')
  await app.tap('确认提交')
  // The tea gift costs 158.00 and the order was paid with 128.00, which leaves 30.00.
  await app.see('¥30.00')
  // The goods picked for the make-up have to outlast a reload.
  await app.page.reload()
  await app.see('¥30.00')
  await app.tap('确认提交')
  await app.see('请选择消费客户')
  await chooseOfStore(app, VIP)
  // With a VIP named, the price falls to 70 per cent of 158.00, which is 110.60. A second piece
  // makes 221.20, and less the 128.00 already paid that is the 93.20 below.
  await app.see('¥110.60')
  await app.tap('增加')
  await app.see('¥93.20')
  // The first try fails and says so. The goods and the customer stay, so the second tap can send
  // the same make-up.
  await app.fail('POST /mall/order/replenishOrder', { status: 502, times: 1 })
  await app.tap('确认提交')
  await app.see('服务暂时不可用，请稍后再试')
  await app.tap('确认提交')
  await app.see('补单成功')
  // The total is still the 128.00 that was paid, whatever the goods add up to. The count is
  // compared as a number because it may come as text.
  expect(await app.call('GET /order/storeOrderDetail/52000001')).toMatchObject({
    status: 3,
    buyerId: VIP,
    totalMoney: '128.00',
    orderGoodsList: [{ name: '休息区同款茶礼', count: expect.toSatisfy((count) => Number(count) === 2) }],
  })
})

test('newcomers’ goods make up no order: the same at their full price do', async () => {
  const app = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/storeValetOrderList/addProduct?id=52000001' })
  // The server's real answer is taken and a running promotion put into it. The range from 2020 to
  // 2099 keeps it open, and linkGoodsId leads to the article at full price.
  await app.page.route('**/goods/V2021/proxy/v2/details/1606/**', async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    const promotion = { id: 71, status: 1, startTime: '2020-01-01 00:00:00', endTime: '2099-01-01 00:00:00' }
    await route.fulfill({
      response,
      json: { ...reply, data: { ...data, oneBuyPromotionVO: { ...promotion, price: '1.00', linkGoodsId: 1601 } } },
    })
  })
  await app.tap('+ 添加商品')
  await app.tap('休息区同款茶礼')
  await app.see('不能用来补单')
  await app.tap('选原价商品')
  await app.tap('加入购物车')
  await app.see('商品加购成功')
  await app.tap('确认提交')
  // The article now in the make-up is the linked one, not the one that was tapped.
  await app.see('术后舒缓面膜')
})

test('goods are found for a customer who is named, though the buyer of the others is not known', async () => {
  const app = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/storeValetOrderList/addProduct?id=52000001' })
  await chooseOfStore(app, VIP)
  // The default buyer is needed for prices when nobody has been named. Here VIP has been, so its
  // failure must not keep the goods away.
  await app.fail('GET /mall/halden/store/getDefaultBuyUserId', { status: 502 })
  await app.tap('+ 添加商品')
  await add(app, '休息区同款茶礼')
})

test('each window makes up its order with goods and a customer of its own', async () => {
  const path = '/pages/stemCellsCloud/storeValetOrderList/addProduct?id='
  const app = await openApp({ user: 'staff', path: `${path}52000001` })
  await app.tap('+ 添加商品')
  await add(app, '休息区同款茶礼')
  const other = (await app.window(`${path}52000002`)) as App
  await chooseOfStore(other, MEMBER)
  await app.page.bringToFront()
  await app.tap('确认提交')
  await app.see('请选择消费客户')
  // Coming back to a window makes it look at what is stored. The customer chosen in the other
  // window must not slip in here.
  await app.comeBack()
  await app.see('休息区同款茶礼')
  await app.see('请选择消费客户')
  await chooseOfStore(app, VIP)
  await other.page.bringToFront()
  await other.comeBack()
  await other.tap('确认提交')
  await other.see('补单成功')
  // VIP was chosen in the first window after MEMBER was in this one, and the order still goes to
  // MEMBER.
  expect(await other.call('GET /order/storeOrderDetail/52000002')).toMatchObject({ buyerId: MEMBER })
})

test('whoever makes up an order in between goes on ordering for the same customer', async () => {
  const app = await openApp({ user: 'staff', path: STORE })
  await app.tap('门店商品')
  await chooseOfStore(app, VIP)
  await add(app, '术后舒缓面膜')
  await app.tap('去结算')
  await app.tap('提交订单')
  await app.see('门店代付')
  await app.tap('确定')
  await payByAlipay(app)
  await app.tap('查看订单')
  await app.tap('立即补单')
  // The sale was for VIP, but the make-up begins without a customer and must not borrow that one.
  await app.see('请选择消费客户')
  await chooseOfStore(app, MEMBER)
  await app.comeBack()
  await app.see(MEMBER)
  await app.back()
  await app.see('订单列表')
  await app.back()
  await app.see('术后舒缓面膜')
  // The choice of MEMBER ends with the make-up. Back in the shop, the sale goes on for VIP.
  await app.see(VIP)
  await app.miss(MEMBER)
})

test('of two tills that make up one order, the second is told that it has changed, and sees it as it stands', async () => {
  const path = '/pages/stemCellsCloud/storeValetOrderList/addProduct?id=52000001'
  const first = await openApp({ user: 'staff', path })
  const second = await first.another({ user: 'staff', path })
  const picked = [
    [second, '院线修护精华 30ml'],
    [first, '休息区同款茶礼'],
  ] as const
  // Both tills open the goods list before either adds anything, so both start from the same state
  // of the order.
  for (const [app, goods] of picked) {
    await app.tap('+ 添加商品')
    await app.see(goods)
    await app.settled()
  }
  for (const [app, goods] of picked) await add(app, goods)
  for (const [app, goods] of picked) {
    await app.tap('确认提交')
    await app.see(goods)
    await chooseOfStore(app, VIP)
  }
  await first.tap('确认提交')
  await first.see('补单成功')
  await second.tap('确认提交')
  // The second till worked from a state that the first has since changed. It is refused, and its
  // page then shows the goods that the first one entered.
  await second.see('订单状态已变更，请刷新后再试')
  await second.see('休息区同款茶礼')
  // The list must match in length too, so nothing of the second till's pick has been added.
  expect(await first.call('GET /order/storeOrderDetail/52000001')).toMatchObject({
    orderGoodsList: [{ name: '休息区同款茶礼' }],
  })
})

test('a counter order that makes its customer a VIP says so', async () => {
  const app = await openApp({ user: 'staff', path: STORE })
  await chooseOfStore(app, '140000001')
  await app.tap('门店商品')
  await add(app, '院线修护精华 30ml')
  await app.tap(/共1件/)
  await app.tap('增加')
  await app.tap('去结算')
  await app.tap('提交订单')
  await app.see('门店代付')
  await app.tap('确定')
  await payByAlipay(app)
  await app.see('恭喜升级')
})

test('a counter order takes the customer’s coupon', async () => {
  const app = await openApp({ user: 'staff', path: STORE })
  await chooseOfStore(app, '140000007')
  await app.tap('门店商品')
  await add(app, '休息区同款茶礼')
  await app.tap('去结算')
  // The coupon is taken off without being chosen: 158.00 less 20.00 leaves the 138.00 that is
  // paid.
  await app.see('-￥20.00')
  await app.tap('提交订单')
  await app.see('门店代付')
  await app.tap('确定')
  await payByAlipay(app)
  await app.see('您已成功在滨江旗舰店，支付¥138.00。')
})

test('a make-up that renews its customer’s grade says so', async () => {
  const app = await openApp({ user: 'staff', path: STORE })
  await app.tap('门店商品')
  await add(app, '院线修护精华 30ml')
  await app.tap(/共1件/)
  await app.tap('增加')
  await app.tap('去结算')
  await app.tap('提交订单')
  await app.see('门店代付')
  await app.tap('确定')
  await payByAlipay(app)
  await app.see('支付¥720.00')
  await app.page.goto(new URL('/pages/stemCellsCloud/storeValetOrderList/addProduct?id=52001001', app.page.url()).href)
  await chooseOfStore(app, VIP)
  await app.tap('确认提交')
  // VIP has the grade already, so naming them for a guest's paid order renews it, where the
  // counter order further up brings an upgrade.
  await app.see('恭喜续期成功')
  await app.see(VIP)
})

test('an agent orders for two customers in two windows, and neither switches the other', async () => {
  const app = await openApp({ user: 'agent', path: SHOP })
  await chooseOfTeam(app, MEMBER)
  await add(app, SERUM)
  await app.tap('去结算')
  await sendTo(app, '珠江路 66 号 1 幢 301 室')
  const other = (await app.window(SHOP)) as App
  // A new window starts without a customer, although the first one is in the middle of an order
  // for MEMBER.
  await other.see('选择')
  await chooseOfTeam(other, VIP, 'VIP客户')
  await add(other, SERUM)
  await other.tap('去结算')
  await app.page.bringToFront()
  await app.comeBack()
  // Coming back must not bring in the customer of the other window, or this order would be
  // submitted for VIP.
  await app.see('林晓月')
  await app.tap('提交订单')
  await app.see('支付方式')
  await other.page.bringToFront()
  await sendTo(other, '珠江路 66 号 1 幢 301 室')
  await other.tap('提交订单')
  await other.see('支付方式')
  // Both windows submit through one login, so the buyer and the amount are checked together:
  // 199.00 belongs to MEMBER and 139.30 to VIP.
  expect(await app.requests('/order/proxy/submit')).toMatchObject([
    { body: { orders: { buyerId: MEMBER, goodsMoney: '199.00' } } },
    { body: { orders: { buyerId: VIP, goodsMoney: '139.30' } } },
  ])
})

test('a store orders a brand’s goods for a customer, keeps the cart through a reload, and sells a card at the price of a frozen grade', async () => {
  const till = { user: 'staff', path: '/pages/independentStores/onlineShoppingMall?storeId=3001&brandsId=10001' }
  const app = await openApp(till)
  await app.see(SERUM)
  await app.call('POST /user/v2/address', {
    name: '前台代收',
    mobile: '13800000009',
    province: '浙江省',
    city: '杭州市',
    area: '滨江区',
    address: '江南大道 188 号',
    isDefault: 0,
  })
  await chooseOfStore(app, VIP)
  await add(app, SERUM)
  await app.page.reload()
  await app.see('¥ 139.30')
  // Only a step back, and not the next sale.
  await app.page.goto(new URL(till.path, app.page.url()).href)
  // After a fresh opening the kept goods are offered with a question, as they may belong to the
  // sale before. After the reload they simply came back.
  await app.see('上次选的1件商品还在')
  await app.tap('继续选购')
  await app.see('¥ 139.30')
  await app.tap('去结算')
  await sendTo(app, '江南大道 188 号')
  // It empties all carts of the login.
  await (await app.another(till)).see(SERUM)
  // The carts on the server are empty by now, so the order has to go through with the goods that
  // the order form already holds.
  await app.tap('提交订单')
  await app.see('支付方式')
  const { records } = await app.call('GET /mall/order/orderNewPage?page=1&limit=9&status=0&storeId=3001')
  expect([String(records[0].userId), String(records[0].storeId)]).toEqual([VIP, '3001'])
  expect((await app.requests('/order/proxy/store/submit'))[0]!.body).toMatchObject({ orders: { goodsMoney: '139.30' } })

  await app.page.goto(new URL(STORE, app.page.url()).href)
  await app.tap('我要购卡')
  await app.see('请先选择客户')
  await chooseOfStore(app, VIP)
  const frozen = { grade: 2, vipGrade: 1, freezeStatus: 2 }
  // With status 200 and code 0 this is no failure but an answer of the test's own. It puts the
  // frozen grade in place before the card page asks for the customer.
  await app.fail(`GET /mall/halden/user/${VIP}`, { status: 200, body: { code: 0, msg: '', data: frozen } })
  await app.screen.getByText('我要购卡').first().tap()
  await app.page.waitForURL('**/serviceCard*')
  await app.see('王雨桐')
  await app.see('合计 ¥1980.00')
})
