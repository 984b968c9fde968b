/*
 * Buys cards and packages as a customer, an agent or a store, and checks prices, coupons, stores
 * and the orders that were sent. The usual path goes from a card's page to the order page, through
 * `submit` with its terms, and on to the cashier, where `pay` finishes it. Many journeys break the
 * answer to the order on purpose: the app then has to find an order that was made, and must not
 * mistake another one for it. The screen shows what the buyer is told, `orders` what really went
 * out.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const card = (id: number, storeId = 3005) => `/pages/stemCells/serviceCardDetail?id=${id}&storeId=${storeId}`
const SUBMIT = '/mall/halden/card-order/submit'
/**
 * The exact path is compared because that of `submitBeforeCheck` begins with the same text and
 * would otherwise count as an order.
 */
const orders = async (app: App) =>
  (await app.requests(SUBMIT)).filter(({ path }) => path === SUBMIT).map(({ body }) => body)

/**
 * The first tap opens the terms, the second one orders. After agreeing, the journeys that try
 * again tap 提交订单 directly, even after a reload.
 */
async function submit(app: Omit<App, 'another'>) {
  await app.tap('提交订单')
  await app.see('尊敬的用户')
  await expect
    .poll(async () => {
      // Scrolls to the end in each round until the button for agreeing is no longer idle. Before
      // the terms are open there is no such button either, so 尊敬的用户 must be seen first.
      await app.screen.locator('.confirm-read .text').evaluate((text) => text.scrollTo(0, text.scrollHeight))
      return app.screen.locator('.yes.idle').count()
    })
    .toBe(0)
  await app.tap('我已阅读并同意')
  await app.tap('提交订单')
}
async function pay(app: App) {
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
}

test('a card is bought with packages and both coupons, upgrades its owner, and can be booked', async () => {
  const app = await openApp({ user: 'person201', path: card(4202) })
  await app.see('您当前满足升级条件')
  await app.screen.getByRole('button', { name: '一键下单' }).first().tap()
  await app.see('¥8700.00')
  await app.tap('增加')
  await app.see('¥9700.00')
  await app.tap('优惠券')
  await app.tap('开卡满减券')
  await app.see('已选2张，可省¥300')
  await app.tap('确定')
  // The total rises because the tapped coupon replaces a better one: 10100 + 300 = 10400 without
  // coupons, so the choice at 9700 had saved 700.
  await app.see('¥10100.00')
  await app.comeBack()
  await app.see('¥10100.00')
  await submit(app)
  await app.see('新客温养券')
  await app.tap('继续下单')
  await pay(app)

  await app.see('恭喜升级')
  // Escape goes to whatever has the focus, so the dialog needs it before the key is pressed.
  await app.focused()
  await app.page.keyboard.press('Escape')
  await app.see('还可激活1份')
  await app.tap('立即预约')
  await app.tap('面部深层清洁护理')
  await app.tap('紧致')
  await app.tap('下一步')
  await app.see('服务时间')
  await app.see('紧致;75 分钟')
  // `toMatchObject` also compares the length of an array, so this proves that a single order was
  // sent. Fields left out here may have any value.
  expect(await orders(app)).toMatchObject([
    { isBuyExt: 1, amount: 2, cardCouponId: '8351', childCardCouponId: '8353', storeId: '3005', upgradeConfigId: '31' },
  ])
})

test('whoever buys a card with a package from its page hears which coupons the upgrade takes', async () => {
  const app = await openApp({ user: 'person201', path: '/pages/stemCellsCloud/cardDetails/packageDetails?id=4291' })
  await app.screen.getByRole('button', { name: '一键下单' }).first().tap()
  // The usual one may have been found by now.
  await app.tap(/请选择服务门店|老城门店/)
  await app.settled()
  // Anchored at the start, to hit the store's entry in the list.
  await app.tap(/^老城门店/)
  await submit(app)
  await app.see('确定继续下单吗？')
  await app.see('新客温养券')
  await app.tap('先去用券')
  await app.see('去使用')
})

test('a card that a coupon pays for is opened at once, and only once', async () => {
  const app = await openApp({ user: 'person201', path: card(4204) })
  await app.tap('立即开卡')
  await app.see('¥0.00')
  // The order is made although its answer is a 502. The app must report success without a second
  // request, and the limit met by the second phone shows that the order counted.
  await app.fail(`POST ${SUBMIT}`, { status: 502, late: true })
  await submit(app)
  await app.see('开卡成功')
  expect(await orders(app)).toHaveLength(1)

  const again = await app.another({ user: 'person201', path: card(4204) })
  await again.tap('立即开卡')
  await again.see('温养新客卡限购1张，您已购买1张，已无法再购买')
})

test('a coupon that was taken out is not spent, whatever the phone did with the page', async () => {
  const app = await openApp({ user: 'person201', path: card(4204) })
  await app.tap('立即开卡')
  await app.see('¥0.00')
  await app.tap('优惠券')
  await app.screen.getByRole('checkbox', { checked: true }).tap()
  await app.tap('确定')
  await app.miss('¥0.00')
  await app.putAway()
  await app.comeBack()
  // Something of the page has to be there first, as a blank one would not show ¥0.00 either.
  await app.see('优惠券')
  await app.miss('¥0.00')
})

test('a coupon that is refused gives way to the best one', async () => {
  const refusal = '有券不可用，已为您重新选择了最佳优惠的券'
  const app = await openApp({
    user: 'person201',
    path: card(4202),
    failing: { 'POST /mall/halden/card-order/submitBeforeCheck': { body: { code: 1, msg: refusal } } },
  })
  await app.screen.getByRole('button', { name: '一键下单' }).first().tap()
  await app.see('¥8700.00')
  await app.tap('优惠券')
  await app.tap('开卡满减券')
  await app.tap('确定')
  // The tapped coupon saves less than the one chosen at the start, so 8700 disappears. Its return
  // at the end shows that the best one is back.
  await app.miss('¥8700.00')
  await submit(app)
  await app.tap('继续下单')
  await app.see(refusal)
  await app.tap('确定')
  await app.see('¥8700.00')
})

test('whoever leaves the cashier sees the order that waits, and finds it again where it keeps him from another one', async () => {
  const app = await openApp({ user: 'person201', path: card(4204) })
  await app.tap('立即开卡')
  await app.tap('优惠券')
  await app.screen.getByRole('checkbox', { checked: true }).tap()
  await app.tap('确定')
  await submit(app)
  await app.see('确认支付')
  await app.back()
  await app.see('待付款')
  await app.page.goto(new URL(card(4204), app.page.url()).href)
  await app.tap('立即开卡')
  // An order counts towards the limit of one even while it is unpaid, so the buyer needs a way
  // back to it.
  await app.see('温养新客卡限购1张，您已购买1张，已无法再购买')
  await app.tap('查看订单')
  await app.tap('付款')
  await app.see('¥ 99.00')
})

test('a card order that a reload cut off from its answer is found, and not placed again', async () => {
  const app = await openApp({ user: 'member', path: card(4201) })
  await app.tap('立即开卡')
  // Holds the answer back for a second, so that the reload falls between request and answer. The
  // poll below makes sure that the request has left by then.
  await app.fail(`POST ${SUBMIT}`, { delay: 1000, times: 1 })
  await submit(app)
  await expect.poll(() => orders(app)).toHaveLength(1)
  await app.comeBack()
  await app.tap('提交订单')
  await app.see('确认支付')
  expect(await orders(app)).toHaveLength(1)
})

test('another card’s order at the same price is not taken for the one that got lost', async () => {
  const app = await openApp({ user: 'member', path: card(4201) })
  // Renames the card in the list of orders. The one order at the right price then seems to be for
  // another card, and the app has to say that no answer came.
  await app.page.route(/card-order\/page/, async (route) => {
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replaceAll('微压氧十次卡', '焕颜美容卡') })
  })
  await app.tap('立即开卡')
  await app.fail(`POST ${SUBMIT}`, { status: 504, late: true, times: 1 })
  await submit(app)
  await app.see('没有收到答复，请在「门店订单」查看')
})

test('a card that costs something else by now is shown so, and its order found that came back without a number', async () => {
  const app = await openApp({ user: 'member', path: '/pages/tabBar/index' })
  const DETAIL = /queryCardDetail/
  await app.page.route(DETAIL, async (route) => {
    const response = await route.fetch()
    const reply = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...reply.data, cardOriginalMoney: 1234.5 } } })
  })
  await app.page.goto(new URL(card(4201), app.page.url()).href)
  await app.tap('立即开卡')
  await app.see('¥1234.50')
  // The raised price has been shown by now. From here on a new request gets the real one, which
  // the refusal below must bring onto the page.
  await app.page.unroute(DETAIL)
  await app.fail('POST /mall/halden/card-order/submitBeforeCheck', {
    body: { code: 1, msg: '价格已发生变化，请重新下单' },
    times: 1,
  })
  await app.fail(`POST ${SUBMIT}`, { late: true, body: { code: 0, msg: '', data: null }, times: 1 })
  await submit(app)
  await app.see('价格已发生变化，请重新下单')
  await app.tap('确定')
  await app.miss('¥1234.50')
  await app.tap('提交订单')
  await app.see('确认支付')
  // The first attempt ended at the check and sent no order. The second sent one whose answer held
  // no number, and the app found it without sending another.
  expect(await orders(app)).toHaveLength(1)
})

test('two cards of a spec are ordered by transfer', async () => {
  const app = await openApp({ user: 'member', path: card(4203) })
  await app.tap(/开卡有礼/)
  await app.see('赠送优惠券如下，共1张')
  await app.tap('关闭')
  await app.tap('立即开卡')
  await app.see('选择规格')
  await app.tap('尊享 12 次')
  await app.tap('增加')
  await app.tap('立即购买')
  await app.tap('线下转账')
  await submit(app)
  await app.see('￥4760.00')
  await app.tap('复制全部')
  await app.see('复制成功')
  expect(
    (await app.page.evaluate(() => navigator.clipboard.readText())).split('\n').map((line) => line.slice(0, 5)),
  ).toEqual(['收款账户：', '收款账号：', '收款银行：', '转款备注：'])
  // `cardId` is the chosen spec, `combinationId` the card whose page was opened, and `mainAmount`
  // the two pieces.
  expect(await orders(app)).toMatchObject([{ cardId: '4212', combinationId: '4203', mainAmount: 2, payType: 13 }])
  await app.back()
  await app.page.waitForURL('**/serviceEntry*')
})

test('a card of one store is bought there, whichever store led to it', async () => {
  const app = await openApp({ user: 'vip', path: card(4205) })
  await app.see('滨江旗舰店')
  await app.tap('立即开卡')
  await submit(app)
  await app.see('确认支付')
  // The link named 3005, the default of `card`, yet the order goes to 3001, the card's own store.
  expect(await orders(app)).toMatchObject([{ storeId: '3001', totalMoney: 748 }])
})

test('a store chosen on a card’s page stays in place of its link’s, also after a reload', async () => {
  const app = await openApp({ user: 'vip', path: card(4202, 3001), byLink: true })
  await app.tap('服务门店')
  await app.tap('老城门店')
  await app.miss('滨江旗舰店')
  await app.comeBack()
  await app.see('老城门店')
})

test("an agent buys a package for a customer's card at the customer's price, also after a reload", async () => {
  const app = await openApp({
    user: 'agent',
    path: '/pages/stemCellsCloud/cardPaymentSucceeded?orderId=46650007&cardType=1',
  })
  await app.tap('激活权益包')
  await app.see('¥1020.00')
  await app.comeBack()
  await app.see('¥1020.00')
  await app.tap('提交订单')
  await app.see('确认支付')
  // `belongUserId` and `userCardId` name the customer and the customer's card, although the agent
  // orders and pays.
  expect(await orders(app)).toMatchObject([
    { cardId: '4291', userCardId: '650007', isBuyExt: 0, type: 1, belongUserId: '600010003' },
  ])
})

test("a store sells a spec at its customer's price and asks how it is paid", async () => {
  const app = await openApp({ user: 'staff', path: '/pages/ui/ui?storeId=3001', byLink: true })
  await app.tap('StoreSale')
  await app.type('客户ID或手机号', '600010003')
  await app.tap('开卡')
  await app.see('¥1088')
  await app.tap('立即购买')
  await submit(app)
  // The question how to pay comes after the terms, so `submit` has to finish first.
  await app.tap('客户在线支付')
  await app.tap('确定')
  await app.page.waitForURL('**/haldenPayment*')
  expect(await orders(app)).toMatchObject([
    { cardId: '4211', type: 1, belongUserId: '600010003', storeId: '3001', totalMoney: 1088 },
  ])
})

test('an older order is not taken for one that never arrived', async () => {
  const app = await openApp({ user: 'member', path: card(4201) })
  const again = await app.another({ user: 'member', path: card(4201, 3001) })
  // This page is opened before the first order exists, and for another store, so that order is no
  // match for what gets lost here.
  await again.tap('立即开卡')
  await app.tap('立即开卡')
  await submit(app)
  await app.see('确认支付')
  await app.fail(`POST ${SUBMIT}`, { status: 502, body: { code: 1, msg: '服务暂不可用' } })
  await submit(again)
  await again.tap('再次提交')
  // The other phone's order and this failed attempt make two, as `orders` counts the requests of
  // both phones, whatever their answer was.
  await expect.poll(() => orders(app)).toHaveLength(2)
  // A tap while the failed attempt is still running might do nothing, so its end is awaited before
  // the fault is lifted.
  await again.screen.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  await app.fail(`POST ${SUBMIT}`)
  await again.tap('提交订单')
  await again.tap('再次提交')
  await again.see('确认支付')
  expect(await orders(app)).toMatchObject([{ storeId: '3005' }, { storeId: '3001' }, { storeId: '3001' }])
})
