/*
 * Acts as a member on the store's page and checks two things: the arrival code is asked for while
 * somebody looks at it, and a cancelled visit returns its use to the card. inStore picks the tab
 * through the address, and the taps build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

const inStore = (tab: string) => `/pages/stemCells/serviceEntry?serviceTab=2&serviceTabOne=${tab}&storeId=3005`
const CODE = 'GET /user/goToStoreCode'

test('the arrival code is renewed only while it is shown, and never drawn when it is missing or refused', async () => {
  const app = await openApp({
    user: 'member',
    path: inStore('record'),
    prepare: (context) => context.clock.install(),
    failing: { [CODE]: { status: 500, times: 1 } },
  })
  // Refused calls count too: one with status 500, one that brings twelve digits and one renewal
  // after 03:01 of the installed clock make three.
  const asked = async () => (await app.requests('/user/goToStoreCode')).length
  await app.tap('查看到店码')
  await app.see('到店码没有加载出来')
  await app.tap('刷新二维码')
  await app.see(/^\d{12}$/)
  await app.page.clock.fastForward('03:01')
  await expect.poll(asked).toBe(3)
  // Somebody at home cancels the visit.
  await app.backEnd('appointment', { id: 47000002, to: 'cancelled' })
  await app.tap('刷新二维码')
  await app.miss(/^\d{12}$/)
  await app.see('预约状态已变更，请刷新后重试')
  await app.tap('关闭')
  // Counted after closing, so a timer that went on would show as a higher number.
  const before = await asked()
  await app.page.clock.fastForward('03:01')
  await app.settled()
  expect(await asked()).toBe(before)
})

test("cancelling gives the card's use back", async () => {
  const app = await openApp({ user: 'member', path: inStore('store') })
  await app.see('剩22次')
  await app.tap('本店订单')
  await app.screen
    .locator('article', { hasText: /待到店.*微压氧舱/ })
    .getByRole('button', { name: '取消预约' })
    .tap()
  await app.tap('确定')
  await app.see('取消预约成功')
  await app.tap('本店卡片')
  await app.see('剩23次')
  await app.screen.getByLabel('NO.650002').getByRole('button', { name: '预约' }).tap()
  await app.see('服务时间')
})
