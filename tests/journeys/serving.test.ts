/*
 * Walks staff through selling on behalf of others: carts of guests and named customers, limits,
 * checkout, payment, cards and bookings. Each test opens an app with a user and a path, and the
 * helpers build on one another: exchange names a customer through lookUp, and choose also waits
 * until the app has settled. Tests bend single calls with fail and hold to see what a lost, late
 * or refused answer does to the cart or the order. Where it matters what was really sold, the
 * recorded requests are read, or another app is opened as the customer to find the order, card or
 * booking there.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const HUB = '/pages/independentStores/invoiceAndCashier?storeId=3001'
/**
 * The type picks the tab that opens: the tests below use 4 for meals, 5 for products, 3 for single
 * services and 1 for cards.
 */
const billing = (type: number) => `/pages/independentStores/proxyCustomer?storeId=3001&type=${type}`
const CHOOSER = '/pages/stemCells/selectCustomer?storeId=3001'
const SUBMIT = '/mall/halden-store/order/proxy/store/submit'
/**
 * Anchored at both ends, so that longer texts such as 请选择代下单客户 or 更换成功 aren't taken for the
 * button.
 */
const EXCHANGE = /^(选择|更换)$/

async function lookUp(app: App, text: string, button = '立即查询') {
  await app.type('输入ID号/手机号查询', text)
  await app.tap(button)
}
/**
 * Ends as soon as the form for the customer is gone. Tests that hold a call back use this instead
 * of choose, since they go on while that call is still open.
 */
async function exchange(app: App, id: string) {
  await app.tap(EXCHANGE)
  await app.tap('其他客户')
  await lookUp(app, id)
  await app.tap('确定')
  await expect.poll(() => app.screen.getByText('输入客户信息').count()).toBe(0)
}
async function choose(app: App, id: string) {
  await exchange(app, id)
  await app.settled()
}
/**
 * Puts one piece into the cart, as the quantity is left as it stands. It returns once the sheet
 * has closed, so that the next tap meets the page beneath.
 */
async function add(app: App, name: string) {
  await app.tap(`选购${name}`)
  await app.see('购买数量')
  await app.settled()
  await app.tap('确定')
  await app.miss('购买数量')
}
async function chooseTime(app: App) {
  await app.tap('后天')
  await app.tap('16:00')
  await app.tap('下一步')
  await app.see('提交预约')
}
/**
 * Both steps have a button 确认支付. The notice between them shows that the second page has come, so
 * the second tap can't land on the first button again.
 */
async function pay(app: App) {
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
}

test('a guest’s lines don’t pass to the customer who is chosen next where staff begin anew', async () => {
  const app = await openApp({ user: 'staff', path: HUB })
  await app.tap('购买餐食')
  await add(app, '菌菇养生汤')
  await app.see('共1件')
  // Stops at the question whether to begin anew and leaves the answer to the caller. The other
  // number has to vanish first: then the list is narrowed to the one searched for, and 选TA can
  // only mean that customer.
  async function name() {
    await app.tap(EXCHANGE)
    await app.type('输入用户ID或者手机号', '13800000003')
    await app.tap('搜索')
    await app.miss('13800000001')
    await app.tap('选TA')
    await app.see('重新选购')
  }
  await name()
  // It isn't answered: the guest goes on.
  await app.back()
  await app.see('请选择代下单客户')
  await app.see('共1件')
  await name()
  await app.tap('重新选购')
  await app.see('共0件')
  await app.screen.getByRole('tab', { name: '茶饮甜品' }).tap()
  // The tab scrolls the list to its heading, which takes a moment, so the position is polled until
  // the heading stands near the top.
  await expect
    .poll(async () => (await app.screen.getByRole('heading', { name: '茶饮甜品' }).boundingBox())!.y)
    .toBeLessThan(150)
  await app.tap('已售罄清炒虾仁')
  await app.see('晚了一步，商品已经抢光啦')
})

test('a meal is billed to a customer at their price, though they were named after it was chosen, and is among their orders', async () => {
  const app = await openApp({ user: 'staff', path: billing(4) })
  await add(app, '全麦三明治')
  await choose(app, '13800000003')
  // The page is thrown away while the question about the cart is still open; the transfer must be
  // on offer afterwards all the same.
  await app.comeBack()
  await app.tap('转给客户')
  await app.see('共1件')
  await app.tap('去结算')
  // The same sandwich costs a guest ¥22 in the tests further down; the lower sum shows that the
  // price was worked out anew for this customer.
  await app.see('应付金额：¥15.4')

  await app.tap('提交订单')
  await app.see('选择支付方式')
  await app.tap('确定')
  await pay(app)
  await app.see('查看订单')
  // An array is matched with its length, so this also proves that the order was sent exactly once.
  expect((await app.requests(SUBMIT)).map(({ body }) => body)).toMatchObject([
    { orders: { buyerId: '600010003', deliveryPhone: '13800000003' } },
  ])

  const customer = await app.another({
    user: 'vip',
    path: '/pages/stemCells/storeOrders/storeOrders?type=catering&statusId=20',
  })
  await customer.see('全麦三明治')
})

test('each customer who is named keeps a cart of his own, until staff enter the shop anew', async () => {
  const app = await openApp({ user: 'staff', path: HUB })
  await app.tap('购买餐食')
  await choose(app, '13800000003')
  await add(app, '全麦三明治')
  await app.see('共1件')
  await choose(app, '13800000001')
  await app.see('共0件')
  await add(app, '菌菇养生汤')
  // The first customer's sandwich has to be back, although the cart was at 0 and then filled for
  // somebody else in between.
  await choose(app, '13800000003')
  await app.tap(/共1件/)
  await app.see('全麦三明治')
  await app.tap('关闭')
  await app.back()
  await app.tap('购买餐食')
  await app.tap('重新选购')
  await app.see('请选择代下单客户')
  // Both are looked at again, because beginning anew has to empty the carts of all customers named
  // before and not just the last one's.
  for (const phone of ['13800000001', '13800000003']) {
    await choose(app, phone)
    await app.see('共0件')
  }
})

test('what the customer may not have as a whole stays the guest’s, and goes once it’s fewer', async () => {
  const app = await openApp({ user: 'staff', path: billing(5) })
  // The sheet starts at one piece and more is added to it: 1 gives 2 bottles, 2 gives 3 cups,
  // which is one above the limit of 2 that the customer meets.
  async function chooseSeveral(name: string, more: number) {
    await app.tap(`选购${name}`)
    for (; more; more--) await app.tap('增加')
    await app.settled()
    await app.tap('确定')
    await app.miss('购买数量')
  }
  await chooseSeveral('果蔬膳食纤维饮 10瓶', 1)
  await app.see('共2件')
  await app.tap('购买餐食')
  await chooseSeveral('鲜果酸奶杯', 2)
  await choose(app, '13800000003')
  // The transfer takes two seconds, which leaves time to step back before it is refused. The
  // refusal must still be told, and the goods must still be the guest's.
  await app.fail('POST /mall/halden-store/goods/proxy/car', { delay: 2000 })
  await app.tap('转给客户')
  await expect.poll(() => app.screen.getByRole('dialog').count()).toBe(0)
  await app.back()
  await app.see(/限购2件/)
  await app.fail('POST /mall/halden-store/goods/proxy/car')
  await app.see('请选择代下单客户')
  // Three cups and this soup make 4 meals; with one cup less it is 3, and the transfer goes
  // through. The 2 products are counted on their own tab and must come along unharmed.
  await add(app, '菌菇养生汤')
  await app.tap('购买产品')
  await app.settled()
  await app.see('共2件')
  await app.tap('购买餐食')
  await app.tap(/共4件/)
  await app.tap('减少')
  await app.tap('关闭')
  await app.see('共3件')
  await choose(app, '13800000003')
  await app.tap('转给客户')
  await app.see('王雨桐')
  await app.see('共3件')
  await app.tap('购买产品')
  await app.settled()
  await app.see('共2件')
})

test('a lost answer keeps no till from selling what is limited', async () => {
  const app = await openApp({ user: 'staff', path: billing(4) })
  await choose(app, '13800000003')
  await app.tap('选购鲜果酸奶杯')
  await app.tap('增加')
  await app.settled()
  // With late the server does its work and only the answer is lost. The two cups are thus in the
  // cart already when they are submitted again.
  await app.fail('POST /mall/halden-store/goods/proxy/car', { status: 502, late: true, times: 1 })
  await app.tap('确定')
  await app.see(/没有收到答复/)
  await app.tap('确定')
  await app.tap('再次提交')
  await app.see('加入购物车成功！')
  await app.see('共2件')
  // The count of 2 shows that the repeat wasn't added on top. Nor may a message about the limit
  // have flashed by, which is why everything said so far is searched.
  expect(await app.page.evaluate(() => window.said.filter(({ text }) => text.includes('限购')))).toEqual([])
  await app.tap('选购鲜果酸奶杯')
  await app.settled()
  await app.tap('确定')
  await app.see('鲜果酸奶杯限购2件')
})

test('what was changed last for a guest goes to the customer, too, and only to the one who was chosen last', async () => {
  const app = await openApp({ user: 'staff', path: billing(4) })
  await add(app, '全麦三明治')
  await app.tap(/共1件/)
  // The step from 1 to 2 pieces hangs here while the first customer is named. It is released only
  // when the chooser is open again, so the offer of 2 pieces has to include it and go to the
  // second customer alone.
  const release = await app.hold('POST /mall/halden-store/goods/proxy/car')
  await app.tap('增加')
  await app.tap('关闭')
  await exchange(app, '13800000003')
  await app.see('王雨桐')
  await app.tap(EXCHANGE)
  await app.tap('其他客户')
  release()
  await app.settled()
  await lookUp(app, '13800000001')
  await app.tap('确定')
  await app.see('已选的2件商品一起转给该客户吗？')
  await app.tap('转给客户')
  await app.see('林晓月')
  await app.see('共2件')
})

const CHECKOUT = 'PUT /mall/halden-store/goods/V2021/proxy/shopping-car'
// The third value is the call that the tap waits for. It is held until the customer or the tab has
// changed, so that its answer comes too late to count.
test.each([
  ['meals', 'customer', CHECKOUT],
  ['a service', 'customer', 'GET /mall/halden/store-appoint/serviceAppointCheck'],
  ['meals', 'tab', CHECKOUT],
])('what was tapped of %s opens nothing for the next %s', async (what, next, asked) => {
  const app = await openApp({ user: 'staff', path: billing(what === 'meals' ? 4 : 3) })
  await choose(app, '13800000001')
  if (what === 'meals') {
    await add(app, '全麦三明治')
    await app.see('共1件')
  }
  const release = await app.hold(asked)
  const service = app.screen.locator('article', { hasText: '肩颈舒缓调理' }).getByRole('button')
  await app.tap(what === 'meals' ? '去结算' : service)
  if (next === 'customer') await exchange(app, '13800000003')
  else await app.tap('购买产品')
  // The change must be visible before the release, or the answer could still come in time and
  // rightly open the next page.
  await app.see(next === 'customer' ? '王雨桐' : '共0件')
  release()
  await app.settled()
  // Read only after the app has settled, when a belated answer would have led away already.
  expect(new URL(app.page.url()).pathname).toBe('/pages/independentStores/proxyCustomer')
})

test('a guest’s order takes the phone that the guest has proven', async () => {
  const app = await openApp({ user: 'staff', path: billing(4) })
  await add(app, '全麦三明治')
  await app.tap('去结算')
  await app.see('应付金额：¥22')
  await app.tap('更换')
  await app.type('请输入手机号', '13900001701')
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  await app.type('请输入验证码', (await app.backEnd('sms?mobile=13900001701')).code)
  await app.tap('确认更换')
  await app.see('更换成功')
  await app.tap('提交订单')
  await app.see('选择支付方式')
  await app.tap('确定')
  await app.see('确认支付')
  // The code was sent to this number and typed in, and it is the number that must reach the order,
  // not just the screen.
  expect((await app.requests(SUBMIT))[0]!.body).toMatchObject({ orders: { deliveryPhone: '13900001701' } })
})

test('what a guest has said stays over a step back, and when he is named, and isn’t the next guest’s', async () => {
  const app = await openApp({ user: 'staff', path: billing(4) })
  // A locator searches afresh at each use, so this one serves for every page and for both guests.
  const remark = app.screen.getByText('少放酱')
  await add(app, '全麦三明治')
  await app.tap('去结算')
  // Steps back to the shop after saving, so each caller has to open the checkout again and sees
  // whether the remark was kept.
  async function say() {
    await app.tap(/订单备注/)
    await app.type('留言', '少放酱')
    await app.tap('保存')
    await remark.waitFor()
    await app.back()
  }
  await say()
  await app.tap('去结算')
  await remark.waitFor()
  await app.back()
  // Emptying the cart ends this guest's visit. The next one buys the same sandwich, so only the
  // remark can tell the two apart.
  await app.tap(/共1件/)
  await app.tap('清空')
  await app.tap('好的')
  await app.see('购物车空空如也')
  await app.tap('关闭')
  await add(app, '全麦三明治')
  await app.tap('去结算')
  await app.see('应付金额：¥22')
  // count doesn't wait. The sum seen just before proves that the checkout is there, so 0 means no
  // remark and not an unfinished page.
  expect(await remark.count()).toBe(0)
  await say()
  await choose(app, '13800000003')
  await app.tap('转给客户')
  await app.see('共1件')
  await app.tap('去结算')
  await remark.waitFor()
  await app.tap(/订单备注/)
  await app.type('留言', '不要葱')
  await app.tap('保存')
  await app.see('不要葱')
  await app.back()
  await app.tap('去结算')
  await app.see('不要葱')
  expect(await remark.count()).toBe(0)
})

test('a guest buys goods, once although the answer is lost, and the next guest’s cart is empty', async () => {
  const app = await openApp({ user: 'staff', path: billing(5) })
  await app.type('请输入产品名称', '没有这个')
  await app.tap('搜索')
  await app.see('没有搜到该商品')
  await app.tap('清空')
  await app.tap(/^选购/)
  await app.see('购买数量')
  await app.settled()
  await app.tap('确定')
  await app.see('共1件')
  await app.miss('购买数量')
  await app.tap('去结算')
  await app.see('请先返回选择客户')
  // The store's own number stands in for the guest: the chooser refuses it further down as a store
  // account.
  await app.see('13800000009')
  await app.fail(`POST ${SUBMIT}`, { status: 502, late: true, times: 1 })
  await app.tap('提交订单')
  await app.tap('客户在线支付')
  await app.tap('确定')
  await app.page.waitForURL('**/haldenPayment*')
  // The order was made although its answer was lost. The app has to find it and go on to the
  // payment without sending a second one.
  expect(await app.requests(SUBMIT)).toHaveLength(1)
  await app.settled()
  await app.back()
  await app.see('共0件')
})

test.each([
  [5, /^选购/],
  [4, '选购杂粮饭套餐'],
])('two tills sell the same to guests at once, and each bills and orders its own: kind %i', async (kind, goods) => {
  const till = await openApp({ user: 'staff', path: billing(kind) })
  const next = await till.another({ user: 'staff', path: billing(kind) })
  async function fill(app: Pick<App, 'tap' | 'see' | 'miss' | 'settled'>) {
    await app.tap(goods)
    await app.see('购买数量')
    await app.settled()
    await app.tap('确定')
    await app.miss('购买数量')
    await app.see('共1件')
    await app.tap('去结算')
    await app.see('提交订单')
  }
  async function submit(app: Pick<App, 'tap'>) {
    await app.tap('提交订单')
    await app.tap('客户在线支付')
    await app.tap('确定')
  }
  // The id is taken from the top entry of the app's own page stack in the history state.
  async function ordered({ page }: Pick<App, 'page'>) {
    await page.waitForURL('**/haldenPayment*')
    return page.evaluate(() => history.state.stack.at(-1).query.orderId)
  }
  await fill(till)
  await fill(next)
  await submit(till)
  const first = await ordered(till)
  // Without late, the order is not made. What is set through one till holds for the other, too: it
  // is the next till that meets this failure.
  await till.fail(`POST ${SUBMIT}`, { status: 502, times: 1 })
  // Orders tell only their second.
  await next.page.waitForTimeout(2000)
  await submit(next)
  await next.see('服务暂时不可用，请稍后再试')
  // The failed attempt must have let go of the page before the button is pressed again.
  await next.screen.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  await submit(next)
  // Both tills sell the same goods as the same user, so the first till's order could be mistaken
  // for the one that failed. Three requests add up: one from the first till, a refused one and its
  // repeat from the second.
  expect(await ordered(next)).not.toBe(first)
  expect(await till.requests(SUBMIT)).toHaveLength(3)
})

test('what is rung up for a customer stays, though another till begins anew', async () => {
  const till = await openApp({ user: 'staff', path: billing(4) })
  await choose(till, '13800000003')
  await add(till, '全麦三明治')
  await till.see('共1件')
  const next = await till.another({ user: 'staff', path: billing(4) })
  await next.see('共0件')
  await add(till, '菌菇养生汤')
  await till.see('共2件')
  await till.tap('去结算')
  await till.see('全麦三明治')
  // Opening and reloading both start the second till with an empty cart; neither may touch the two
  // dishes that the first is about to submit.
  await next.page.reload()
  await next.see('共0件')
  await till.tap('提交订单')
  await till.tap('确定')
  await till.see('确认支付')
  const [sent] = await till.requests(SUBMIT)
  expect(sent!.body).toMatchObject({ orderGoods: [{ count: 1 }, { count: 1 }] })
})

test('without the store’s default buyer nothing is offered but a retry', async () => {
  const DEFAULT_BUYER = 'GET /mall/halden/store/getDefaultBuyUserId'
  // Given on opening, so that the very first load fails already. Naming the call later without a
  // status lifts the failure, and the retry succeeds.
  const app = await openApp({ user: 'staff', path: billing(4), failing: { [DEFAULT_BUYER]: { status: 500 } } })
  await app.see('没有加载出来')
  await app.fail(DEFAULT_BUYER)
  await app.tap('重新加载')
  await app.see('杂粮饭套餐')
})

test('a card is opened for a newcomer who is registered on the spot', async () => {
  const app = await openApp({ user: 'staff', path: billing(1) })
  await app.type('请输入商品名称或ID', '十次卡')
  await app.tap('搜索')
  await app.miss('臻享年卡')
  await app.tap('我要开卡')
  await app.see('请先选择客户')

  await app.tap(EXCHANGE)
  await app.tap('其他客户')
  await lookUp(app, '13900001702')
  // Pressed without a code at first: registering has to be refused with an alert before the code
  // is fetched.
  await app.tap('注册并代TA下单')
  await app.screen.getByRole('alert').getByText('请输入验证码').waitFor()
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  await app.type('验证码', (await app.backEnd('sms?mobile=13900001702')).code)
  await app.tap('注册并代TA下单')
  // The search had hidden this card. That it shows again means the shop has reopened for the new
  // customer with its full list.
  await app.see('臻享年卡')

  await app.screen.locator('article', { hasText: '微压氧十次卡' }).getByRole('button').tap()
  await app.see('提交订单')
  await app.see('13900001702')
})

test('a card that is sold to a customer is among their cards', async () => {
  const app = await openApp({ user: 'staff', path: billing(1) })
  await choose(app, '140000001')
  await app.screen.locator('article', { hasText: '焕颜美容卡' }).getByRole('button').tap()
  await app.tap('立即购买')
  await app.tap('提交订单')
  await app.see('尊敬的用户')
  // The button stays idle until the terms are read to their end. The scroll is repeated with each
  // poll, as the text may still grow after the first one.
  await expect
    .poll(async () => {
      await app.screen.locator('.confirm-read .text').evaluate((text) => text.scrollTo(0, text.scrollHeight))
      return app.screen.locator('.yes.idle').count()
    })
    .toBe(0)
  await app.tap('我已阅读并同意')
  // Agreeing doesn't submit by itself, so the order is sent with a second tap.
  await app.tap('提交订单')
  await app.see('选择支付方式')
  await app.tap('确定')
  await pay(app)
  await app.see(/成功/)
  const customer = await app.another({ user: 'person1', path: '/pages/stemCellsCloud/cardManagement' })
  await customer.see('焕颜美容卡')
})

test('the chooser refuses oneself and a clerk without the right, and a failed search registers nobody', async () => {
  const app = await openApp({ user: 'clerk', path: CHOOSER })
  await app.tap('选TA 林晓月')
  await app.see('登录账号没有代客下单/补单权限!')
  await app.tap('好的')
  await app.tap('其他客户')
  await lookUp(app, '13800000009')
  await app.see('此用户为门店账号，无法代TA下单')
  await app.miss('确定')
  await lookUp(app, '13900001703')
  await app.see('此用户尚未注册')
  // Typing another number has to take away what was said about the previous one. Otherwise the
  // message would stand there after the failed search and pass for its result.
  await app.type('输入ID号/手机号查询', '13900001704')
  await app.miss('此用户尚未注册')
  await app.fail('GET /mall/halden/store-customer/findStoreUser', { status: 500 })
  await app.tap('立即查询')
  await app.miss('此用户尚未注册')
})

test('a booking with a customer’s card ends in their records', async () => {
  const app = await openApp({ user: 'staff', path: HUB })
  await app.tap('卡项预约')
  await app.tap('其他客户')
  await lookUp(app, '13900001705', '查询')
  // This way to the chooser shows services too, so an unknown number is told both: not registered
  // and not served yet.
  await app.see('此用户尚未注册尚未获得服务')
  await lookUp(app, '140000922', '查询')
  await app.tap('代TA预约服务')
  await app.screen
    .getByRole('article', { name: /NO\.650012/ })
    .getByRole('button', { name: '代客预约' })
    .tap()
  await app.screen.getByRole('dialog').getByText('微压氧舱 60 分钟').first().tap()
  await chooseTime(app)
  await app.type('请输入预约人姓名', '王奶奶')
  await app.tap('提交预约')
  await app.see('代客预约成功')

  // Signs in as the customer whose id was looked up above; the name typed by staff has to show in
  // their own list.
  const customer = await app.another({
    user: 'person922',
    path: '/pages/stemCellsCloud/collectiveOrderList/index?module=storeAppointment',
  })
  await customer.see('预约人：王奶奶')
  await customer.see('查看到店码')
})

test('a single service is sold to a stranger', async () => {
  const app = await openApp({ user: 'staff', path: billing(3) })
  await choose(app, '140001511')
  await app.screen.locator('article', { hasText: '肩颈舒缓调理' }).getByRole('button').tap()
  await chooseTime(app)
  await app.type('请输入预约人姓名', '新朋友')
  // The booking is made and its answer lost. The way must still lead to the payment and not to an
  // error.
  await app.fail('POST /mall/halden/store-appoint/submitServiceAppoint', { status: 502, late: true, times: 1 })
  await app.tap('提交预约')
  await app.see('选择支付方式')
  await app.tap('确定')
  await pay(app)
  await app.see('代客预约成功')
  const customer = await app.another({
    user: 'person1511',
    path: '/pages/stemCellsCloud/collectiveOrderList/index?module=storeAppointment',
  })
  await customer.see('预约人：新朋友')
})

test('a class’s count leads to its cards, and a package is renewed for the owner', async () => {
  const app = await openApp({ user: 'staff', path: '/pages/stemCells/storeCenter/customerCard' })
  await app.screen
    .getByRole('article', { name: '微压氧十次卡' })
    .getByRole('button', { name: /卡片总数/ })
    .tap()
  // The count opens the list narrowed to this class. The filter for cards in use then drops
  // NO.650013, and the full list brings NO.650012, which the class had hidden.
  await app.see('NO.650013')
  await app.miss('NO.650012')
  await app.tap('卡片状态')
  await app.tap('使用中')
  await app.miss('NO.650013')
  await app.tap('卡片列表')
  await app.screen
    .getByRole('article', { name: /NO\.650012/ })
    .getByRole('button', { name: '续权益包' })
    .tap()
  await app.see('提交订单')
  await app.see('140000922')
})
