/*
 * Takes a device run from payment to its end on the screens of the app: paying, naming a customer,
 * cancelling, losing an answer, running out. Journeys open a phone at an address, act by visible
 * labels and wait for text, so the waits set the order of steps. Faults and changes of state are
 * set up on the back end or the network just before the tap or clock step that meets them. Where
 * text proves too little, the recorded requests or the page's storage are checked.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const PAYMENT = '/pages/device/graphene/payment?deviceId=7301'
const STATE = '/mall/nlc/device/getRunningDeviceState'

/**
 * The page's button and the default second button share one label, so the notice between them is
 * awaited first; otherwise the second tap could land on the page again.
 */
async function pay(app: App, how = '确认支付') {
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap(how)
}

test('a guest pays a run, and the store names the customer', async () => {
  const guest = await openApp({ path: PAYMENT })
  await guest.tap('确认支付')
  await guest.see('请选择支付方式')
  await guest.tap('支付宝')
  await pay(guest)
  await guest.see('付款成功')
  await guest.miss('查看订单')

  const staff = await guest.another({ user: 'staff', path: '/pages/stemCellsCloud/storeOrders/index?type=3' })
  // A locator is looked up anew at each use, so the same one later finds the changed article with
  // the customer's ID in it.
  const order = staff.screen.locator('article', { hasText: '74001001' })
  await order.getByRole('button', { name: '补充客户' }).tap()
  await staff.tap('选择')
  await staff.tap('选TA 林晓月')
  await staff.see('客户信息')
  await staff.fail('PUT /mall/nlc/device-order/supplementUser', {
    body: { code: 1, msg: '请稍后再试' },
    delay: 300,
    times: 1,
  })
  await staff.tap('确定')
  await staff.see('请稍后再试')
  await staff.tap('确定')
  await staff.see('修改成功')
  await order.getByText('600010001').waitFor()
})

test('the customer of a run outlives the phone that throws the page away, and is nobody’s whom the staff order for', async () => {
  const path = '/pages/device/addInfo/addCustomer?storeId=3001&orderId=74001001'
  const customer = { id: '600010003', nickName: '陈先生', phone: '13800000003' }
  const staff = await openApp({
    user: 'staff',
    path,
    prepare: (context) =>
      context.addInitScript(
        (value) => (localStorage['orl-customer'] ??= JSON.stringify({ value, dateTime: Date.now() })),
        customer,
      ),
  })
  await staff.tap('选择')
  await staff.see('门店客户')
  await staff.comeBack()
  await staff.tap('选TA 林晓月')
  await staff.see('客户信息')
  await staff.see('600010001')
  expect(await staff.page.evaluate(() => JSON.parse(localStorage['orl-customer']).value)).toEqual(customer)
})

test('a changed price is asked again, and a paid run can be cancelled', async () => {
  const app = await openApp({ user: 'vip', path: PAYMENT })
  await app.tap('支付宝')
  // The price changes after the page has been opened, so the screen still holds the old one when
  // payment is tapped.
  await app.backEnd('device', { id: 7301, price: 78 })
  await app.tap('确认支付')
  await app.see('付款金额变动')
  await app.tap('好的')
  await app.see('¥ 78')
  await pay(app)
  await app.tap('查看订单')
  await app.tap('取消订单')
  await app.tap('确定取消')
  await app.see('订单已取消')
  await app.see('已退款金额')
})

test("a run whose payment nobody knows of isn't said to have failed, nor is another one paid unasked", async () => {
  const app = await openApp({ path: PAYMENT })
  await app.page.route('**/dev/pay', (route) => route.abort())
  await app.tap('支付宝')
  await pay(app)
  await app.see('支付结果请以订单为准')
  await app.tap('确认支付')
  await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
  await app.tap('暂不支付')
  // The first payment submitted an order. The second tap only raised the question, and declining
  // it must add no request.
  expect(await app.requests('/mall/nlc/device-order/submitOrder')).toHaveLength(1)
})

test('an address alone is no payment', async () => {
  const app = await openApp({ user: 'member', path: '/pages/device/graphene/graphenePaySuccess?orderId=74000004' })
  await app.see('订单已取消')
  await app.miss('付款成功')
})

test('a run is read while it is shown, through a lost answer, and left once when it is over', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/device/graphene/ordersDetails?id=74000003',
    // The fake clock has to be there before the page starts its timers, or `runFor` wouldn't move
    // them.
    prepare: (context) => context.clock.install(),
  })
  await app.tap('服务进行中')
  await app.see('设备编号：NLC-3001-02')
  await app.fail(`GET ${STATE}`, { status: 502 })
  await app.page.clock.runFor(7000)
  await app.settled()
  await app.see('服务剩余时长')
  await app.fail(`GET ${STATE}`)
  await app.backEnd('device-run', { id: '74000003', to: 'ended' })
  await app.see('服务已结束')
  // Counted once the end is on screen; eleven more seconds of page time must leave the number as
  // it is.
  const asked = (await app.requests(STATE)).length
  await app.page.clock.runFor(11_000)
  await app.settled()
  expect(await app.requests(STATE)).toHaveLength(asked)
  await app.tap('温度记录')
  await app.see('多余部分请滑动查看')
})
