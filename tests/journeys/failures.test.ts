/*
 * Breaks single requests while a page is already in use and checks that what was shown or chosen
 * before survives. The one test goes through three pages in turn: a member's cart up to payment, a
 * centre page for staff, and an appointment page on which a chosen day must outlast two failed
 * loads.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('one call that fails takes neither the cart nor the ways of paying, a store’s centre or a clinic’s days along', async () => {
  const grades = 'GET /user/summary'
  const app = await openApp({
    path: '/pages/cart/tabcart',
    user: 'member',
    cart: [{ skuCode: '50101', amount: 2 }],
    failing: { [grades]: { status: 500 } },
  })
  await app.see('芦荟舒缓保湿精华水 150ml')
  await app.fail(grades)
  await app.tap(/^去结算/)
  await app.tap('提交订单')
  await app.tap('支付宝')
  await app.fail('GET /finance/v2/payment-methods', { drop: true })
  await app.putAway()
  expect(await app.screen.getByRole('radio', { name: '支付宝' }).isChecked()).toBe(true)

  const centre = 'GET /mall/halden/store/storeInfo'
  const staff = await app.another({ user: 'staff', path: '/pages/stemCells/serviceEntry?serviceTab=5' })
  await staff.see('门店主页')
  await staff.fail(centre, { status: 502 })
  await staff.putAway()
  await staff.see('门店主页')
  // Whoever isn't staff any more doesn't stay.
  await staff.fail(centre, { status: 403 })
  await staff.putAway()
  await staff.miss('门店主页')

  const days = 'GET /mall/stem-cells/appoint-rostering/getRosteringList'
  const patient = await app.another({ user: 'member', path: '/pages/stemCells/modifyAppointmentTime?id=26000001' })
  const chosen = patient.screen.getByRole('button', { name: /已选$/ })
  const day = await chosen.innerText()
  await patient.fail(days, { status: 500 })
  await patient.tap('泓屿杭州门诊部')
  await patient.see('没有加载出来')
  await patient.tap('泓屿武汉门诊部')
  await patient.see('没有加载出来')
  // Without options, fail lifts the failure set on this request before, so the retry can bring the
  // days back and the chosen one can be compared with the text read at the start.
  await patient.fail(days)
  await patient.tap('点此重试')
  expect(await chosen.innerText()).toBe(day)
})
