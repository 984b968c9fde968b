/*
 * Plays the working day of a store's staff in the app: bookings are confirmed, moved, repriced,
 * cancelled and completed, card orders are settled and points looked up. Tests find a booking by
 * its number through `booking` and `press`, and open further people with `another` to see the
 * result from the customer's or a colleague's side. Answers are failed, held back or rewritten
 * where a test is about bad timing. `movedBy` does so for a change of branch: it alters the
 * store's data until the test sets `night.isOver`, so that flag must change before the app is
 * woken.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const CLOUD = '/pages/stemCellsCloud'
const MESSAGES = '/pages/systemMessage/cardOpeningAppointment'
/**
 * Matches any article that contains the number, so give it in full: a shorter one could fit
 * several, and a tap or wait on more than one element throws. The locator searches anew at each
 * use and so outlives a redrawn list.
 */
const booking = (app: App, id: number) => app.screen.locator('article', { hasText: String(id) })
const press = (app: App, id: number, name: string) => app.tap(booking(app, id).getByRole('button', { name }))

/** Both taps of an impatient finger land on one spot, whatever lies there by then. */
async function tapTwice(app: App, name: string) {
  const button = app.page.getByRole('alertdialog').getByRole('button', { name })
  // A trial click does all the waiting of a real one, until the button is visible, still and
  // enabled, but doesn't press. Without it the box below could be measured while the dialog is
  // still moving.
  await button.click({ trial: true })
  const { x, y, width, height } = (await button.boundingBox())!
  await app.page.evaluate(
    async (at) => {
      for (let tap = 1; tap <= 2; tap++) {
        // Looked up again for the second tap, since the dialog may be gone by then and the tap
        // falls on what lay beneath. A locator would wait for the button instead.
        const there = document.elementFromPoint(at.clientX, at.clientY)
        there?.dispatchEvent(new MouseEvent('click', { ...at, detail: 1, bubbles: true, cancelable: true }))
        // One frame between the taps gives the page time to react to the first, as it would have
        // between two real ones.
        await new Promise(requestAnimationFrame)
      }
    },
    { clientX: x + width / 2, clientY: y + height / 2 },
  )
}

test('from the store centre a service is completed, and its reward reaches the balance', async () => {
  const staff = await openApp({ user: 'staff', path: '/pages/stemCells/serviceEntry?serviceTab=5' })
  await staff.tap('预约管理')
  await staff.screen.getByRole('tab', { name: '待服务' }).tap()
  await press(staff, 47000704, '确认完成')
  await tapTwice(staff, '确认')
  await staff.miss('47000704')
  await staff.tap('返回')

  await staff.tap('门店余额')
  // Several entries may show the same sum, so the first is opened; the booking's number below
  // proves that it is the right one.
  await staff.screen.getByRole('button', { name: '+47.40' }).first().tap()
  await staff.see('门店完成服务所得的奖励')
  await staff.see('47000704')
})

test('the count of what awaits the store leads to just that', async () => {
  const staff = await openApp({ user: 'staff', path: '/pages/stemCells/serviceEntry?serviceTab=5' })
  await staff.tap('2待确认预约单')
  await staff.see('共2单')
  // `count` doesn't wait for anything, hence the poll. The number on the tile, the total of the
  // list and the buttons in it must all come to 2.
  await expect.poll(() => staff.screen.getByRole('button', { name: '确认预约' }).count()).toBe(2)
})

test('a flora booking is confirmed with contact, time and remark, though the answer gets lost, and its customer sees that', async () => {
  const staff = await openApp({ user: 'staff', path: `${CLOUD}/appointmentDetails?id=47000709` })
  await staff.tap('确认预约')
  await staff.tap('选择门店联系人')
  await staff.tap('13800000010')
  await staff.tap('确定')
  await staff.tap('输入服务备注')
  await staff.type('请描述服务前注意事项', '前一晚清淡饮食')
  await staff.tap('保存')
  await staff.see('确认服务信息')
  // The confirmation reaches the back end but the clerk gets a 504. That is why the second tap is
  // told that the booking is already confirmed, rather than confirming it twice.
  await staff.fail('PUT /mall/halden/store-appoint/confirmAppoint', { status: 504, late: true, times: 1 })
  await staff.tap('确认预约')
  await staff.see('没有收到答复，请在「预约详情」查看')
  await staff.tap('确认预约')
  await staff.see('该预约已确认')
  await staff.see('待发货')

  const customer = await staff.another({ user: 'person1304', path: MESSAGES })
  await customer.tap('预约已确认')
  await customer.see('前一晚清淡饮食')
})

test('whoever confirms for a store that has named no contacts is its contact', async () => {
  const staff = await openApp({
    user: 'staff',
    path: `${CLOUD}/appointmentConfirm?id=47000709`,
    failing: { 'GET /mall/halden/store/contacts/:storeId': { body: { code: 0, msg: '', data: [] } } },
  })
  await staff.see(/\| 13800000009$/)
})

test.each([
  ['has been moved to another branch finds the bookings of that one', 'staff', '确认完成'],
  ['works in none any more is told so', 'member', '抱歉，您非门店人员'],
])('a clerk who %s', async (_, user, seen) => {
  const staff = await openApp({
    user,
    path: `${CLOUD}/bookingManagement`,
    prepare: (context) =>
      context.addInitScript(() => {
        // An init script runs at every page load. `??=` fills in the branch only where none is
        // stored, so a later load doesn't overwrite what the app has saved since.
        localStorage.storeList ??= JSON.stringify({ id: '3004', name: '老城门店', storePic: '' })
      }),
  })
  await staff.see(seen)
})

/** The store is another one until `night.isOver`. */
const movedBy = (night: { isOver: boolean }) => (context: BrowserContext) =>
  context.route(/store\/(storeDetails|storeInfo)/, async (route) => {
    // Read at each request, from the object that the test holds, so the test can switch branches
    // while the app is running. `fallback` leaves the request to the other handlers, as though
    // this one weren't there.
    if (night.isOver) return route.fallback()
    const response = await route.fetch()
    // The id may come as a number or as text: both `"id":3001` and `"id":"3001"` become
    // `"id":"3004"`. The name is changed along with it, so that the two agree.
    const body = (await response.text()).replace(/"id":"?3001"?/g, '"id":"3004"').replaceAll('滨江旗舰店', '老城门店')
    // Passing the real response keeps its status and headers; only the body is replaced.
    await route.fulfill({ response, body })
  })

test('a clerk who is moved overnight orders at the new branch, though his app was never closed', async () => {
  const night = { isOver: false }
  const staff = await openApp({
    user: 'staff',
    path: '/pages/stemCells/serviceEntry?serviceTab=5',
    prepare: movedBy(night),
  })
  await staff.see('老城门店')
  await staff.settled()
  night.isOver = true
  await staff.putAway()
  await staff.see('滨江旗舰店')
  const figures = () => staff.requests('/mall/halden/store-appoint/statistics')
  // Only the latest request counts, as the earlier ones were rightly about the old branch. With
  // none listed yet `path` is undefined, the match fails and the poll tries again.
  await expect.poll(async () => (await figures()).at(-1)?.path).toMatch(/3001$/)
  await staff.tap('开单收银')
  await staff.tap('购买餐食')
  await staff.see('全麦三明治')
})

// The last column is a selector for something that only the new branch shows. It must find nothing
// in the evening and something in the morning.
test.each([
  ['the bookings', `${CLOUD}/bookingManagement`, 'text=确认完成'],
  ['the till', '/pages/independentStores/invoiceAndCashier?storeId=3004', 'a[href*="storeId=3001"]'],
])('what lay open overnight is about the new branch in the morning: %s', async (_, path, there) => {
  const night = { isOver: false }
  const staff = await openApp({
    user: 'staff',
    path,
    prepare: async (context) => {
      // The clock has to be installed before the page runs, or the app's timers would be on the
      // real one and `fastForward` could not move them.
      await context.clock.install()
      // The hub before has heard of the store.
      await context.addInitScript(() => {
        localStorage.storeList ??= JSON.stringify({ id: '3004', name: '老城门店', storePic: '' })
      })
      await movedBy(night)(context)
    },
  })
  await staff.settled()
  expect(await staff.screen.locator(there).count()).toBe(0)
  night.isOver = true
  // The jump of ten hours comes after the switch of branch, because due timers fire during it and
  // may already ask for the store.
  await staff.page.clock.fastForward('10:00:00')
  await staff.putAway()
  await staff.screen.locator(there).first().waitFor()
})

test("the day's bookings are filtered and completed together", async () => {
  const staff = await openApp({ user: 'staff', path: `${CLOUD}/bookingManagement?type=0&tabNum=2` })
  await staff.see('47000706')
  await staff.tap('筛选')
  // Confirming without a filter is refused and leaves the sheet open, so the next taps go on in
  // the same sheet.
  await staff.tap('确定')
  await staff.see('至少选择一个筛选条件')
  await staff.tap('今天')
  await staff.tap('微压氧和石墨烯')
  await staff.tap('确定')
  // This booking was seen before filtering, so its absence is the filter's doing and not a list
  // that never had it.
  await staff.miss('47000706')
  await staff.miss('47000703')

  await staff.tap('批量完成')
  await staff.screen.getByRole('checkbox', { name: '预约单47000701' }).tap()
  await staff.screen.getByRole('checkbox', { name: '预约单47000702' }).tap()
  await staff.tap('批量确认完成')
  await staff.tap('确认')
  await staff.see('批量确认成功')
  await staff.miss(/4700070[12]/)
})

test('a booking is found, gets a remark and is cancelled; the word is remembered', async () => {
  const staff = await openApp({ user: 'staff', path: `${CLOUD}/appointmentSearch` })
  // The number is typed with a space, as people copy it, and must still find 47000708.
  await staff.type('输入单号', '4700 0708')
  await staff.tap('搜索')
  await booking(staff, 47000708).waitFor()
  await staff.comeBack()
  await press(staff, 47000708, '服务备注')
  await staff.type('最多200字', '已电话提醒')
  await staff.tap('提交')
  await staff.see('服务备注成功')
  // The remark's sheet has to be gone first: the sheet for cancelling has a field with the same
  // placeholder, and the reason could otherwise land in the wrong one.
  await staff.miss('/200字')
  await press(staff, 47000708, '取消预约')
  await staff.tap('确定')
  await staff.see('请输入原因!')
  await staff.type('最多200字', '技师请假')
  await staff.tap('确定')
  await booking(staff, 47000708).getByText('已取消').waitFor()
  await staff.tap('清空')
  await staff.see('最近搜索')
  await staff.see('47000708')
})

test("an answer to one booking doesn't touch the sheet of another", async () => {
  const staff = await openApp({ user: 'staff', path: `${CLOUD}/bookingManagement` })
  const [first, second] = [47000708, 47017001]
  // `hold` gives back the function that lets the answer through. The first remark is saved but
  // unanswered while the sheet of the second booking is opened and filled in.
  const cancelled = await staff.hold('PUT /mall/halden/store-appoint')
  await press(staff, first, '服务备注')
  await staff.type('最多200字', '给第一位')
  await staff.tap('提交')
  await staff.tap('关闭')
  await press(staff, second, '服务备注')
  await staff.type('最多200字', '给第二位')
  cancelled()
  await staff.see('服务备注成功')
  // The late success belongs to the first booking. Had it closed or emptied whatever sheet was
  // open, this text would be lost.
  expect(await staff.screen.getByPlaceholder('最多200字').inputValue()).toBe('给第二位')

  const allowed = await staff.hold('GET /mall/halden/store-appoint')
  await staff.tap('关闭')
  await press(staff, first, '改价')
  await press(staff, second, '取消预约')
  // The price sheet of the first booking waits for this answer. By now the sheet for cancelling
  // the second is open, so the price sheet must stay away and the cancelling must still work.
  allowed()
  await staff.settled()
  await staff.miss('修改价格')
  await staff.type('最多200字', '技师请假')
  await staff.tap('确定')
  await staff.see('取消预约成功')
  await booking(staff, second).getByText('已取消').waitFor()

  const allowedLater = await staff.hold('GET /mall/halden/store-appoint/change-price/check')
  await press(staff, first, '改价')
  await press(staff, 47000009, '确认完成')
  allowedLater()
  await staff.settled()
  // Being able to tap this shows that the late answer left the third booking's dialog open. Once
  // it is closed, no price sheet may appear from behind it either.
  await staff.tap('取消')
  await staff.miss('修改价格')
})

test('a lowered price is what the customer pays, and the store hears of the booking', async () => {
  const staff = await openApp({ user: 'staff', path: `${CLOUD}/bookingManagement` })
  await press(staff, 47000708, '改价')
  // The amount is what is taken off, not the new price: the customer sees -¥58 and has ¥100 to
  // pay, so the booking cost ¥158 before.
  await staff.type('输入金额', '58')
  await staff.type('输入改价原因', '老客户')
  await staff.tap('确认')
  await booking(staff, 47000708).getByText('需付：¥100').waitFor()

  const customer = await staff.another({ user: 'person1303', path: `${CLOUD}/storeAppointmentDetail?id=47000708` })
  await customer.see('-¥58')
  await customer.tap('去支付')
  await customer.tap('支付宝')
  await customer.tap('确认支付')
  await customer.see('本地环境，不会真的扣款')
  await customer.tap('确认支付')
  await customer.see(/成功/)

  // The clerk's window is neither reloaded nor touched after the customer pays, so the new state
  // has to reach it by itself. A paid booking can't be repriced, hence the vanished button.
  await booking(staff, 47000708).getByText('实付：¥100').waitFor()
  await booking(staff, 47000708).getByRole('button', { name: '改价' }).waitFor({ state: 'detached' })

  const clerk = await staff.another({ user: 'clerk', path: MESSAGES })
  await clerk.tap('门店有新的预约')
  await booking(clerk, 47000708).getByText('待到店').waitFor()
})

test('a shipment is received, the transplant and a slot are moved, and a card leads to its order', async () => {
  const staff = await openApp({ user: 'staff', path: `${CLOUD}/appointmentSearch` })
  // Part of a number is enough for the search; the full one then picks the booking out of the
  // results.
  await staff.type('输入单号', '4700071')
  await staff.tap('搜索')
  await press(staff, 47000711, '确认收货')
  await staff.tap('确认')
  await press(staff, 47000711, '修改时间')
  // Confirming the time that is already set is refused and the sheet stays open, so an hour can be
  // chosen right after.
  await staff.tap('确定')
  await staff.see('预约时间未修改')
  await staff.tap('17时')
  await staff.tap('确定')
  await staff.tap('确认')
  await booking(staff, 47000711).getByText('17:00').waitFor()

  await staff.type('输入单号', '47000706')
  await staff.tap('搜索')
  await press(staff, 47000706, '修改时间')
  await staff.tap('后天')
  await staff.tap('10:00')
  await staff.tap('确定')
  await staff.tap('确认')
  await booking(staff, 47000706).getByText('10:00~11:00').waitFor()
  await staff.tap('卡片订单')
  await staff.see('46651301')
})

test("a customer's unpaid card orders are cancelled and paid at the store", async () => {
  const staff = await openApp({ user: 'staff', path: `${CLOUD}/bookingManagement?type=1` })
  // With `exact` the whole name must match. Otherwise 订单91 would also fit 订单910 and 订单912.
  const order = (id: number) => staff.screen.getByRole('article', { name: `订单${id}`, exact: true })
  await order(912).getByRole('button', { name: '取消订单' }).tap()
  await staff.see('确定要取消吗？')
  await staff.tap('取消订单')
  await order(912).getByText('已取消').waitFor()
  await order(910).getByRole('button', { name: '付款' }).tap()
  await staff.tap('支付宝')
  await staff.tap('确认支付')
  await staff.see('本地环境，不会真的扣款')
  // The same label appears twice on the way: first to confirm the method, then on the notice that
  // no real money is taken.
  await staff.tap('确认支付')
  await expect.poll(() => staff.page.url()).toContain('cardPaymentSucceeded')
  await staff.see(/成功/)
})

test('store points are looked up for one person after another, and back leaves them all', async () => {
  const agent = await openApp({ user: 'agent', path: '/pages/stemCells/serviceEntry?serviceTab=4' })
  await agent.tap('开店积分查询')
  await agent.tap('更换查询人')
  await agent.type('请输入用户ID', '140000003')
  await agent.tap('搜索')
  // The search must narrow the list before the tap on 选TA, which would otherwise fit more than one
  // person.
  await agent.miss('140000004')
  await agent.tap('选TA')
  await agent.tap('确定')
  await agent.see('开店积分构成')
  await agent.see('ID:140000003')
  // A single step back must reach the assets. If choosing a person added a page of its own, this
  // would show the previous person instead.
  await agent.tap('返回')
  await agent.see('我的资产')
})
