/*
 * Checks moving, deleting and repricing appointments through requests to a shop set up anew for
 * each case. The seeded appointments are the starting point, so the ids and statuses here must
 * agree with the seeds. Refusals are judged by part of their message, prices by what the member is
 * shown afterwards.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'
import { DAY, dayText } from '../units'

const AT = '/api/mall/halden/store-appoint'
/**
 * Nine days ahead of the run, so the slot is always in the future.
 */
const TIME = `${dayText(Date.now() + 9 * DAY)} 10:00:00`
/**
 * The status sent is the one the caller believes to be current. The time contains a space and
 * colons and has to be encoded.
 */
const move = (id: number, status: number, time = TIME) =>
  `GET ${AT}/updateAppointTime?appointId=${id}&appointStatus=${status}&appointDate=${encodeURIComponent(time)}`

test('a slot holds two, and who moves on frees it', async () => {
  const as = await shop()
  const member = await as('member')
  const {
    data: { storeId },
  } = await member(`GET ${AT}/47000009`)
  // Reads the status of the 10:00 slot on that day at the store of 47000009: 1 when full, 0 when
  // free.
  const taken = async () => {
    const day = TIME.slice(0, 10)
    const { data } = await member(
      `GET /api/mall/halden/storeAppointConfig/getServiceTime?storeId=${storeId}&appointServiceType=1&startTime=${day}&endTime=${day}`,
    )
    return data.at(-1).serviceTimeVOS.find((slot: { serviceDateTime: string }) => slot.serviceDateTime === TIME)
      .serviceStatus
  }
  // Two appointments at the same store are moved to the same time and fill the slot. Moving one of
  // them to 11:00 must free it again.
  await member(move(47000009, 70))
  await member(move(47000031, 60))
  expect(await taken()).toBe(1)
  await member(move(47000009, 70, TIME.replace('10:00', '11:00')))
  expect(await taken()).toBe(0)
})

test.each([
  ['member', move(47000009, 60), '预约状态已变更'],
  ['member', move(47000003, 80), '预约状态已变更'],
  ['member', move(47000009, 70, '2020-01-01 10:00:00'), '不可预约'],
  ['member', move(47000035, 10, dayText(Date.now() + 60 * DAY)), '不可预约'],
  ['otherStaff', move(47000009, 70), '不存在'],
  ['member', `DELETE ${AT}/47000009`, '还未结束'],
  ['agent', `DELETE ${AT}/47000004`, '仅预约本人'],
  ['member', 'PUT /api/mall/halden/department-appoint/cancel/47000033', '预约状态已变更'],
  ['vip', 'GET /api/mall/halden/halden-appoint-logistics/getDetailByAppointId?appointId=47000034', '不存在'],
])('%s is refused %s', async (role, address, said) => {
  const ask = await (await shop())(role)
  expect((await ask(address)).msg).toContain(said)
})

// Only the first row is accepted. Zero, an amount above the price, an appointment that is already
// paid, the customer and another store's staff all leave 268.00.
test.each([
  ['staff', 47000031, 100, '100.00'],
  ['staff', 47000031, 0, '268.00'],
  ['staff', 47000031, 300, '268.00'],
  ['staff', 47000009, 100, '268.00'],
  ['member', 47000031, 100, '268.00'],
  ['otherStaff', 47000031, 100, '268.00'],
])('%s sets the price of %i to %i, and it costs %s', async (role, orderId, afterMoney, payMoney) => {
  const as = await shop()
  await (
    await as(role)
  )(`POST ${AT}/changePrice`, { orderId, afterMoney, discountMoney: 0, reason: '' })
  // The price is read as the member, whose appointment it is, whoever tried to change it.
  expect((await (await as('member'))(`GET ${AT}/${orderId}`)).data.payMoney).toBe(payMoney)
})
