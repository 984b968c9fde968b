/*
 * Takes appointments and orders through their life on a phone: showing the code, moving,
 * cancelling, deleting and booking again, as a customer and as staff. Each test opens a page
 * directly by its path and follows the dialogs in the order they appear. Where the usual answers
 * don't lead to the case, `prepare` patches one before the page opens, `app.fail` spoils or delays
 * a later one, and `app.backEnd` changes the data while the page is open.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './phone'

const AT = '/pages/stemCellsCloud'

test('a customer shows the code, moves the time, cancels and deletes', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/storeAppointmentDetail?id=47000001` })
  await app.tap('查看到店码')
  await app.screen.getByAltText('二维码').waitFor()
  await app.tap('关闭')
  await app.tap('修改时间')
  await app.see(/^预约时间：\d{4}-\d\d-\d\d 14:00$/)
  await app.tap('后天')
  await app.tap('10:00')
  await app.tap('确定')
  await app.see('确认修改预约时间吗？')
  await app.tap('确认')
  await app.see('修改成功')
  await app.fail('GET /mall/halden/store-appoint/:id', { delay: 4000, times: 1 })
  await app.screen.getByText('取消预约').waitFor()
  // The next reading of the appointment takes four seconds, and `count()` doesn't wait as a
  // locator's `waitFor` does. So the new time has to be on the page before that answer comes.
  expect(await app.screen.getByText(/10:00~11:00/).count(), 'on a slow line the new time is there at once').toBe(1)
  await app.tap('取消预约')
  await app.see('确定要取消吗？')
  await app.tap('确认')
  await app.see('重新预约')
  await app.tap('删除记录')
  await app.tap('确定')
  await app.see('删除成功')
})

test('what is booked again is the same treatment, for the same person', async () => {
  const app = await openApp({
    user: 'member',
    path: `${AT}/storeAppointmentDetail?id=47000002`,
    prepare: (context: BrowserContext) =>
      context.route('**/store-appoint/47000002', async (route) => {
        const response = await route.fetch()
        const json = await response.json()
        // Only the name differs from the real answer. Finding it in the last step shows that the
        // person came along from the cancelled appointment.
        await route.fulfill({ response, json: { ...json, data: { ...json.data, personName: '林建平' } } })
      }),
  })
  await app.tap('取消预约')
  await app.tap('确认')
  await app.tap('重新预约')
  await app.see('下一步')
  await app.see('紧致;75 分钟')
  await app.tap('后天')
  await app.tap('10:00')
  await app.tap('下一步')
  await app.see(/^林建平 136/)
})

test('an appointment that was moved can go back to its first slot', async () => {
  // `toISOString` writes UTC, so 8 hours turn it into China's date and 48 more lead to 后天. At
  // 20:00 UTC on 1 May it's already 2 May in China, and the sum gives 4 May.
  const day = new Date(Date.now() + (8 + 48) * 3_600_000).toISOString().slice(0, 10)
  const app = await openApp({
    user: 'member',
    path: `${AT}/storeAppointmentDetail?id=47000001`,
    // Some servers keep the new time beside the first one.
    prepare: (context: BrowserContext) =>
      context.route('**/store-appoint/47000001', async (route) => {
        const response = await route.fetch()
        const json = await response.json()
        Object.assign(json.data, { appointStartTime: `${day} 10:00:00`, reAppointTime: `${day} 15:00:00` })
        await route.fulfill({ response, json })
      }),
  })
  await app.tap('修改时间')
  await app.see(`预约时间：${day} 15:00`)
  await app.tap('后天')
  await app.tap('10:00')
  await app.tap('确定')
  // 10:00 equals `appointStartTime` but not `reAppointTime`. The question comes only if the choice
  // is compared with the moved time, 15:00.
  await app.see('确认修改预约时间吗？')
})

test('a cancellation that is refused keeps the page and its reason', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/appointmentCancel?id=47000001` })
  const check = 'PUT /mall/halden/store-appoint/cancelCheck'
  await app.type('输入取消原因', '临时出差')
  // A refusal that looks like a success: status 200 and code 0, but `data` is 0. Its `msg` mustn't
  // be shown as the reason.
  await app.fail(check, { body: { code: 0, msg: 'success', data: 0 } })
  await app.tap('取消预约')
  // Without this wait, `miss` could pass before the check was even sent.
  await expect.poll(() => app.requests('/mall/halden/store-appoint/cancelCheck')).not.toEqual([])
  await app.settled()
  await app.miss('success')
  await app.fail(check, { status: 400, body: { code: 1, msg: '服务即将开始' } })
  await app.tap('取消预约')
  await app.see('服务即将开始')
  await app.tap('确认')
  await app.settled()
  expect(await app.screen.getByPlaceholder('输入取消原因').inputValue()).toBe('临时出差')
})

test('a stale list is refused and then shows the true state', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/collectiveOrderList/index?module=flora&type=10` })
  await app.see('取消预约')
  // The list was loaded before this change, so it still offers the button for an appointment whose
  // state is now another.
  await app.backEnd('appointment', { id: '47000035' })
  await app.tap('取消预约')
  await app.tap('确定')
  await app.see('预约状态已变更')
  await app.see('暂无订单')
})

test("a clinic's appointment moves to another place in the roster", async () => {
  const app = await openApp({ user: 'member', path: `${AT}/clinicAppointmentDetail?id=47000011` })
  await app.tap('修改时间')
  // Nothing was chosen in between, so the old time is sent back and no change may be confirmed.
  await app.tap('选好了')
  await app.see('预约时间未修改')
  await app.tap('修改时间')
  await app.tap(/09:00-10:30/)
  await app.tap('选好了')
  await app.see(/14:00~15:30 → .* 09:00~10:30$/)
  await app.tap('确认')
  await app.see('修改成功')
  await app.see(/09:00~10:30/)
})

test("staff cancel with a reason, and a customer who claims to be staff can't", async () => {
  const path = `${AT}/storeAppointmentDetail?id=47000009&source=1`
  const app = await openApp({ user: 'member', path })
  const staff = await app.another({ user: 'staff', path })
  // Both phones open the same address and differ only in their user, since `source=1` alone
  // mustn't give a customer the staff's rights. The customer goes first, while the appointment
  // still stands.
  for (const [phone, outcome] of [
    [app, '仅本店员工可操作'],
    [staff, '已取消'],
  ] as const) {
    await phone.tap('取消预约')
    await phone.type('输入取消原因', '设备检修')
    await phone.tap('确定')
    await phone.see(outcome)
  }
  // The refused customer keeps the typed reason.
  expect(await app.screen.getByPlaceholder('输入取消原因').inputValue()).toBe('设备检修')
})

test('the order centre leads to the detections, and an unpaid order of them is cancelled', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/serviceEntry?serviceTab=4' })
  await app.tap('订单中心')
  await app.tap('AI订单')
  await app.tap('取消订单')
  await app.tap('确认')
  // Once the order is cancelled, it can't be paid any more.
  await app.miss('去支付')
  await app.tap('AI检测')
  await app.see('舌诊评分：86')
})
