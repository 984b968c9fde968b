/*
 * Follows a store's orders from the staff's side, and from the customer's where both must agree:
 * searching, paying, changing a price, cancelling, handing over and running out of time. A test
 * opens the staff's app, acts on a row found by its text and, if need be, opens the customer's app
 * beside it with `another`. What must not happen is checked by a text that is missing or by the
 * requests that the back end has counted. Where time runs out, the clocks of the back end and the
 * page are moved together.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const VALET_LIST = '/pages/stemCellsCloud/storeValetOrderList/index'
const HUB = '/pages/stemCellsCloud/storeOrders/index'
/**
 * A text may occur in several articles, and a tap on more than one match is an error, hence the
 * first.
 */
const row = (app: App, text: string) => app.screen.locator('article', { hasText: text }).first()
const press = (app: App, text: string, name: string) => row(app, text).getByRole('button', { name, exact: true }).tap()

test("staff find a counter order by its buyer's phone, also after a search that found nothing", async () => {
  const staff = await openApp({ user: 'staff', path: `${VALET_LIST}?module=store&type=0` })
  await staff.tap('搜索')
  await staff.see('请输入关键词')
  // The search that finds nothing comes first: the field must still be there to search again. The
  // next number has spaces around it, which must not matter.
  await staff.type('输入订单号/用户ID/手机号', '13900000000')
  await staff.tap('搜索')
  await staff.see('暂无订单')
  await staff.type('输入订单号/用户ID/手机号', ' 13800000001 ')
  await staff.tap('搜索')
  await staff.see('共2件，应付：¥137')
  await staff.miss('140000002')
})

test('staff pay a counter order for the customer, who then has it among the finished ones', async () => {
  const staff = await openApp({ user: 'staff', path: `${VALET_LIST}?module=store&type=0` })
  await press(staff, '600010001', '去付款')
  await staff.see('用户线下付现金')
  await staff.tap('确定')
  await staff.tap('支付宝')
  // Confirmed twice: once in the app, then on the page that stands in for the payment provider.
  await staff.tap('确认支付')
  await staff.see('本地环境，不会真的扣款')
  await staff.tap('确认支付')
  await staff.see(/您已成功在/)

  const member = await staff.another({ user: 'member', path: '/pages/stemCellsCloud/storeOrders?navId=2' })
  await member.tap(/实付：¥137/)
  // Anchored, as the amount before it contains the same word; here the label stands alone.
  await member.see(/^实付$/)
  await member.tap('更多订单信息')
  await member.see('支付宝支付')
})

// The link in each row is what the customer's code leads to, with the order, its kind, the store
// and the sum. The sum has to agree with the amount that staff see: `137.00` against ¥137.
test.each([
  [
    'a counter order',
    `${VALET_LIST}?module=store&type=0`,
    '600010001',
    '去付款',
    '137',
    'orderId=920&payBusinessType=20&storeId=3001&totalMoney=137.00',
  ],
  [
    'a meal',
    `${HUB}?type=4`,
    '48000001',
    '去支付',
    '46',
    'orderId=48000001&payBusinessType=25&storeId=3001&totalMoney=46.00',
  ],
])('the customer pays %s by the code that staff open from their list', async (_, path, order, button, due, link) => {
  const staff = await openApp({ user: 'staff', path })
  await press(staff, order, button)
  await staff.tap('客户在线支付')
  await staff.tap('确定')
  await staff.see('请向客户展示此码')
  await staff.see(`¥${due}`)

  // No user is named here, as the payer comes by the code. The user agent is that of Alipay's own
  // browser.
  const customer = await staff.another({
    path: `/pages/stemCellsCloud/storeManage/customerReg/haldenPayOrder?${link}&source=storemall`,
    context: { userAgent: 'Mozilla/5.0 (iPhone) AlipayClient/10.5' },
  })
  await customer.tap('确认支付')
  // The payment page is no screen of the app, so it is searched through `page` itself.
  await customer.page.getByText('本地环境').waitFor()
  await customer.page.getByRole('button', { name: '确认支付' }).tap()
  // Nothing is tapped on the staff's side; the open code has to learn of the payment by itself.
  await staff.see('客户已支付')
})

test.each([
  ['a counter order', `${VALET_LIST}?module=store&type=0`, /应付：¥137/, '超时订单将取消'],
  ['a meal', `${HUB}?type=4&storeStatus=0`, /待付：¥46/, '内完成支付'],
])(
  'when the time to pay %s runs out, its page says so and leads back to the list',
  async (_, path, amount, counting) => {
    const staff = await openApp({ user: 'staff', path })
    await staff.tap(amount)
    await staff.see(counting)
    // Lets the requests under way come to rest before the time jumps.
    await staff.settled()
    // Both clocks go 25 hours ahead, 1500 minutes here and 90,000,000 milliseconds below, past the
    // order's day. Moving just one would set the page and the back end at odds.
    await staff.backEnd('clock', { minutes: 25 * 60 })
    await staff.page.clock.setFixedTime(Date.now() + 25 * 3600_000)
    await staff.see('订单状态已过期')
    await staff.tap('确定')
    // The search belongs to the list, so seeing it shows that the page was left.
    await staff.see('搜索')
    await staff.miss(amount)
  },
)

test("a store's remark on a counter order stays with the store, and a cancelled order offers nothing more", async () => {
  const staff = await openApp({
    user: 'staff',
    path: '/pages/stemCellsCloud/storeValetOrderList/storeOrdersDetails?id=920',
  })
  await staff.tap('备注')
  // Sent empty first: the form has to ask for a text and stay open.
  await staff.tap('提交')
  await staff.see('请填写备注')
  await staff.type('最多200字', '客户改了主意')
  await staff.tap('提交')
  // The button goes with the form, so the text seen next is the one on the order and not the one
  // in the field.
  await staff.miss('提交')
  await staff.see('客户改了主意')
  await staff.tap('取消订单')
  await staff.see('订单还未付款完毕')
  // The first tap only brings the question; this one answers it.
  await staff.tap('取消订单')
  await staff.see('订单已关闭，主动取消')
  await staff.miss('去付款')

  // The same order from the buyer's side, where the cancelling shows but the store's remark must
  // not.
  const member = await staff.another({ user: 'member', path: '/pages/stemCellsCloud/storeOrdersDetails?id=920' })
  await member.see('用户主动取消')
  await member.miss('客户改了主意')
})

test('a counter order whose day is over is neither paid nor cancelled', async () => {
  const staff = await openApp({ user: 'staff', path: `${VALET_LIST}?module=store&type=0` })
  // The list has to be loaded while the order can still be paid, so that its buttons are there
  // when the time has run out.
  await staff.see('去付款')
  await staff.backEnd('clock', { minutes: 25 * 60 })
  await staff.page.clock.setFixedTime(Date.now() + 25 * 3600_000)
  await staff.tap('取消订单')
  await staff.see('订单状态已过期')
  await staff.tap('确定')
  await staff.see('暂无订单')
  // The page stops the attempt itself: no request to cancel may have gone out.
  expect(await staff.requests('/mall/order/storeOrderCancel')).toEqual([])
})

test('in the hub staff lower the price of a meal twice, each time from its first price, and hand another over', async () => {
  const staff = await openApp({ user: 'staff', path: `${HUB}?type=4` })
  await press(staff, '48000001', '改价')
  await staff.type('输入金额', '6')
  await staff.tap('确认')
  await staff.see('请输入改价原因')
  await staff.type('输入改价原因', '老顾客')
  await staff.tap('确认')
  // ¥46 less 6 is ¥40.
  await staff.see('待付：¥40')
  await press(staff, '48000001', '改价')
  await staff.tap('折扣')
  await staff.type('输入折扣', '5')
  await staff.type('输入改价原因', '打烊前')
  await staff.tap('确认')
  // A discount of 5 halves the first price: 46 becomes 23. Taken from the lowered price of 40 it
  // would be 20.
  await staff.see('待付：¥23')

  await press(staff, '48000002', '确认取餐')
  await staff.see('确认完成取餐吗？')
  await staff.tap('确认')
  await row(staff, '48000002').getByText('已完成').waitFor()
  const member = await staff.another({
    user: 'member',
    path: '/pages/stemCells/storeOrders/storeOrders?type=catering&statusId=60',
  })
  // The customer has to be asked for the price that staff set last.
  await member.see('需付：¥23')
  await member.miss('实付')
  await member.tap('柜台订单')
  await member.see('门店商品')
})

test('tabs under tabs stay as they were chosen over a reload; those that were left start anew', async () => {
  const app = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/agencyOrders/index?currentModuleId=store' })
  // The chosen tabs of each level, in the order in which they stand on the page.
  const chosen = () => app.screen.getByRole('tab', { selected: true }).allInnerTexts()
  for (const tab of ['健康订单', '菌群', '待发货']) await app.tap(tab)
  await app.comeBack()
  await expect.poll(chosen).toEqual(['健康订单', '菌群', '待发货'])
  await app.tap('线上商城')
  await app.tap('健康订单')
  // Leaving the group and coming back drops the choices beneath it, so the first kind and all
  // states are selected again.
  await expect.poll(chosen).toEqual(['健康订单', '健康定制', '全部'])
})

test("the mall's orders keep their state after an action", async () => {
  const staff = await openApp({
    user: 'staff',
    path: '/pages/stemCellsCloud/agencyOrders/index?currentModuleId=onlineShopping',
  })
  await staff.screen.getByRole('tab', { name: '待收货' }).tap()
  // Waits until the orders that can still be cancelled are gone, so that the tap below meets the
  // list of the chosen state.
  await staff.miss('取消订单')
  await press(staff, '140001401', '确认收货')
  await staff.tap('确定')
  await staff.see('确认成功！')
  // The order has left this state, so it vanishes from a list that still shows it. Had the list
  // gone back to all states, the number would be there again.
  await staff.miss('140001401')
})

test("a customer's order offers staff nothing that only its buyer may do", async () => {
  const staff = await openApp({
    user: 'staff',
    path: '/pages/stemCellsCloud/agencyOrders/index?currentModuleId=onlineShopping',
  })
  await staff.screen.getByRole('tab', { name: '待收货' }).tap()
  // The first article is taken whatever it is, so the list of the chosen state has to be in place
  // by then.
  await staff.settled()
  await staff.screen.getByRole('article').first().getByRole('link').first().tap()
  await staff.see('订单编号')
  await staff.miss('申请售后')
})

test('a filter belongs to the services alone, and each change asks once', async () => {
  const staff = await openApp({
    user: 'staff',
    path: '/pages/stemCellsCloud/agencyOrders/index?currentModuleId=nothing',
  })
  // The address names a module that isn't among the tabs, so the kind is chosen by hand.
  await staff.tap('服务')
  await staff.settled()
  await staff.tap('筛选')
  await staff.tap('确认')
  // Confirming without a choice keeps the filter open and, as the count below shows, asks the
  // server for nothing.
  await staff.see('至少选择一个筛选条件')
  await staff.tap('美业')
  await staff.tap('确认')
  await staff.miss('订单筛选')
  await staff.tap('产品')
  await staff.see('确认提货')
  const services = await staff.requests('/mall/halden/store-appoint/appointOrderPage')
  // Two requests in all: one as the list opened, without a filter, and one with the kind that was
  // picked.
  expect(services.map(({ query }) => query.serviceType ?? '')).toEqual(['', '2'])
  // The goods are asked for once and without the filter of the services; `again` would hold a
  // second request.
  const [goods, ...again] = await staff.requests('/mall/halden-store/order/store/page')
  expect([goods!.query.serviceType, again]).toEqual([undefined, []])
})

test("a customer's orders are there to read, kind by kind, each starting on all states", async () => {
  const staff = await openApp({
    user: 'staff',
    path: '/pages/stemCellsCloud/storeCustomerTeam/userDetails?userId=600010001',
  })
  await staff.tap('订单')
  await staff.tap('餐饮')
  await staff.tap('待支付')
  await staff.miss('实付')
  await staff.see('待付：¥46')
  // The same meal can be given another price in the hub; here it is only read.
  await staff.miss('改价')
  await staff.tap('产品')
  await staff.see('实付：¥168')
  await staff.tap('商城订单')
  await staff.see(/^订单号：\d+$/)
  await staff.tap(/共3件商品/)
  await staff.see('订单编号')
  // Anchored, so that a longer text with these words in it doesn't count as the button.
  await staff.miss(/^确认收货$/)
})

test("a customer's card orders go by their state, and lead back to the customer", async () => {
  const staff = await openApp({
    user: 'otherStaff',
    path: '/pages/stemCellsCloud/storeCustomerTeam/userDetails?userId=600010001',
  })
  await staff.tap('订单')
  await staff.tap('待审核')
  await staff.miss('微压氧十次卡')
  await staff.tap('焕颜美容卡')
  await staff.see('打款截图已上传，请等待审核')
  // Going back has to lead to the customer with the card orders still shown, not to the start of
  // the page.
  await staff.back()
  await staff.see('客户详情')
  await staff.see('焕颜美容卡')
})

test('whoever works in no store is told so, and no list is asked for', async () => {
  const member = await openApp({ user: 'member', path: `${HUB}?type=4` })
  await member.see('您非门店人员')
  // The notice alone isn't enough: the list must not have been requested behind it.
  expect(await member.requests('/mall/halden-store/order/store/page')).toEqual([])
})
