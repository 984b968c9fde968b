/*
 * Tests the capsule calls by address, as different roles and from outside the code that answers
 * them. Calling shop gives a function that takes a role and returns that role's ask function, with
 * which the tests order, pay and move the clock. A payment takes three steps in this order: submit
 * the order, fetch a ticket for its id, and send the ticket to /dev/pay.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const ORDER = '/api/mall/nlc/device-order'
const SUPPLEMENT = `PUT ${ORDER}/supplementUser`
const SUBMIT = `POST ${ORDER}/submitOrder`

// Each row holds the role, the call, its body and a piece of the expected message. Several rows
// expect 不存在 for an order that exists but isn't the caller's.
test.each([
  ['vip', `GET ${ORDER}/74000001`, undefined, '不存在'],
  ['agent', `GET ${ORDER}/page?buyerId=${USER.member}`, undefined, '不是门店工作人员'],
  ['otherStaff', `GET ${ORDER}/page?storeId=3001`, undefined, '不是该门店'],
  ['vip', `GET ${ORDER}/cancel/74000002`, undefined, '不存在'],
  ['member', `GET ${ORDER}/cancel/74000003`, undefined, '不能取消'],
  ['vip', 'GET /api/mall/nlc/device/getRunningDeviceState?id=7302', undefined, '没有进行中'],
  [
    'vip',
    'GET /api/mall/nlc/device-temp-logs/getDeviceTempChangeList?deviceNo=NLC-3001-01&useLogsId=74000001',
    undefined,
    '不存在',
  ],
  ['member', SUPPLEMENT, { id: 74000006, buyerId: USER.member }, '不是门店工作人员'],
  ['otherStaff', SUPPLEMENT, { id: 74000006, buyerId: USER.member }, '不是该门店'],
  ['staff', SUPPLEMENT, { id: 74000001, buyerId: USER.vip }, '已有客户'],
  ['vip', SUBMIT, { deviceId: 7302, totalMoney: 88 }, '设备服务中'],
  ['vip', SUBMIT, { deviceId: 7301, totalMoney: 1 }, '价格已调整'],
  ['vip', SUBMIT, { deviceId: 7303, totalMoney: 68 }, '不在线'],
])('%s is refused %s %j', async (role, address, body, said) => {
  const ask = await (await shop())(role)
  // Looks for a part of the message, so the wording around it may change.
  expect((await ask(address, body)).msg).toContain(said)
})

test('a paid run keeps the capsule, starts and ends by the clock', async () => {
  const as = await shop()
  const [vip, fresh] = [await as('vip'), await as('fresh')]
  // The device's own price; another sum would be refused before there is an order.
  const order = { deviceId: 7301, totalMoney: 68 }
  const { data: id } = await vip(SUBMIT, order)
  const { data: ticket } = await vip(`POST /api/finance/v2/payment/22/2/68.00?payType=app&orderId=${id}`)
  await vip('POST /dev/pay', { order: ticket })
  // Before the payment this order would have been accepted; now the capsule is taken.
  expect((await fresh(SUBMIT, order)).code).toBe(209)
  // Ten minutes more than the run of 30, so a serviceTime of 30 shows that the run ended at its
  // own time and not when it was asked for.
  await vip('POST /dev/clock', { minutes: 40 })
  expect((await vip(`GET ${ORDER}/${id}`)).data).toMatchObject({
    status: 2,
    useStatus: 2,
    serviceTime: 30,
    refundMoney: 0,
  })
  expect((await fresh(SUBMIT, order)).code).toBe(0)
})

test('of two who have ordered the same capsule, only the first can pay', async () => {
  const as = await shop()
  const begun = []
  // Both order and fetch a ticket before either pays, so neither is turned away as busy at that
  // stage.
  for (const ask of [await as('vip'), await as('fresh')]) {
    const { data: id } = await ask(SUBMIT, { deviceId: 7301, totalMoney: 68 })
    const { data: ticket } = await ask(`POST /api/finance/v2/payment/22/2/68.00?payType=app&orderId=${id}`)
    begun.push({ ask, id, ticket })
  }
  const states = []
  // Pays in the order of ordering and reads each state right after its own payment.
  for (const { ask, id, ticket } of begun) {
    await ask('POST /dev/pay', { order: ticket })
    states.push((await ask(`GET ${ORDER}/${id}`)).data.status)
  }
  // The first order has moved on to 1, while the second stays at 0 although its ticket was sent.
  expect(states).toEqual([1, 0])
})
