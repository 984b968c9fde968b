/*
 * Plays the staff at their lists of visits and health orders, and customers at their own, in a
 * browser against the played back end. Each test opens an app for one user and path, finds an
 * order by a text within its `article`, taps a button there and waits for the text that tells the
 * outcome. Where a second side matters, another user's app is opened after the first has acted, or
 * the back end is changed under the open page.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const AT = '/pages/stemCellsCloud'
const row = (app: Pick<App, 'screen'>, text: string) => app.screen.locator('article', { hasText: text })
/**
 * The tap stays within the one article, as several rows may offer the same button, and `exact`
 * keeps a longer label that contains the name from matching.
 */
const press = (app: Pick<App, 'screen'>, text: string, name: string) =>
  row(app, text).getByRole('button', { name, exact: true }).tap()

test('the staff cancel what they booked and delete it; the customer keeps the record', async () => {
  const app = await openApp({ user: 'clerk', path: `${AT}/storeValetOrderList/index` })
  await app.see('预约备注：第一次体验，请安排顾问陪同')
  await press(app, '47017001', '取消预约')
  await app.tap('确定')
  await app.see('取消预约成功')
  await press(app, '47017001', '删除')
  await app.tap('确认')
  await app.miss('47017001')

  // Opened after the deletion, so the record found here shows that deleting takes the visit from
  // the staff's list alone.
  const customer = await app.another({ user: 'person1', path: '/pages/stemCells/storeOrders/storeOrders?type=service' })
  await row(customer, '微压氧舱 60 分钟').getByText('已取消').waitFor()
})

test('the staff hear why a visit can’t be cancelled any more', async () => {
  const app = await openApp({ user: 'clerk', path: `${AT}/storeValetOrderList/index` })
  await app.see('47017001')
  // The visit changes behind the open page, whose row still offers the button; the refusal has to
  // come from the tap.
  await app.backEnd('appointment', { id: '47017001', to: 'missed' })
  await press(app, '47017001', '取消预约')
  await app.see('预约状态已变更')
  await app.tap('确认')
  await row(app, '47017001').getByText('已取消').waitFor()
})

test('a store’s health orders go by kind and state, and a parcel sent home is completed', async () => {
  const app = await openApp({ user: 'staff', path: `${AT}/agencyOrders/index?currentModuleId=health` })
  await app.see('47017003')
  await app.miss('47017005')
  await app.screen.getByRole('tab', { name: '待完成' }).tap()
  await app.miss('47017003')
  await app.tap('菌群')
  await app.see('47017004')
  await press(app, '47017005', '确认完成')
  await app.tap('确认')
  await row(app, '47017005').getByText('已完成').waitFor()
})

test('a customer’s health orders are that customer’s alone, kind by kind', async () => {
  const app = await openApp({ user: 'staff', path: `${AT}/storeCustomerTeam/userDetails?userId=140000001` })
  await app.tap('订单')
  await app.tap('健康订单')
  await app.see('暂无购买AI检测订单记录')
  await app.tap('AI检测')
  await app.see('暂无AI舌诊检测记录')
  await app.tap('健康定制')
  // Waiting for an order of this customer first makes sure that the list has come; on an empty
  // page the other number would be absent anyway.
  await app.see('47017003')
  await app.miss('47017006')
  await app.tap('菌群')
  await app.see('47017005')
  await app.tap('体检')
  await app.see('暂无订单')
})

test('among the store orders an unpaid visit can be cancelled', async () => {
  const app = await openApp({
    user: 'person2',
    path: '/pages/stemCells/storeOrders/storeOrders?type=service&statusId=60',
  })
  await app.see('肩颈舒缓调理')
  // `allInnerTexts` doesn't wait, hence the `see` before it. The comparison is exact, so a further
  // button or another order of them fails too.
  expect(await row(app, '肩颈舒缓调理').getByRole('button').allInnerTexts()).toEqual(['修改时间', '取消预约', '去支付'])
  await app.tap('取消预约')
  await app.tap('确定')
  await app.see('暂无服务预约记录')
})

test('the calendar turns to a month that is picked', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/selectTime?cardId=650001&serviceId=65000101` })
  await app.tap('选择其他日期')
  await app.see('选择时间：')
  const months = app.screen.getByLabel('选择月份')
  // Index 2 is the third option, the same one that is chosen below.
  const third = (await months.locator('option').nth(2).textContent())!.trim()
  await months.selectOption({ index: 2 })
  // The label's text includes that of the options inside its select, so the month would be found
  // somewhere in it even before the choice. Only the anchor `^` ties the match to what the label
  // shows in front.
  await expect
    .poll(async () =>
      (await app.screen.locator('label', { has: app.page.getByLabel('选择月份') }).textContent())!.trim(),
    )
    .toMatch(new RegExp(`^${third}`))
})
