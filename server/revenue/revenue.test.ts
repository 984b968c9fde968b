/*
 * Runs one action on a seeded visit or order through the shop's own routes and checks that the
 * income record, the fund's balance and the income totals tell the same story. The balance is read
 * before and after the action, so the tests compare differences and hold whatever else the store
 * was seeded with. A role's handle takes "METHOD address" and an optional body.
 */
import { expect, test } from 'vitest'
import type { IncomeRecord } from '@/api/revenue'
import { shop } from '../testShop'

const API = '/api/mall/halden'

test.for([
  ['a completed visit', '1147000704', [`PUT ${API}/store-appoint/confirmCompletion/47000704/2`], 0],
  ['a cancelled visit', '1147000701', [`PUT ${API}/store-appoint/storeCancel`, { id: 47000701, reason: '停电' }], 2],
  ['a meal that is fetched', '1648000002', [`POST ${API}-store/order/confirmPickGoods`, { orderId: 48000002 }], 0],
  [
    'goods that are cancelled',
    '1648000003',
    [`POST ${API}-store/order/v2/store/iterat/cancel`, { id: 48000003, cancelReason: '缺货' }],
    2,
  ],
] as const)('%s moves its share, and revenue and balance agree', async ([, id, [address, body], after]) => {
  const staff = await (await shop())('staff')
  const record = async (): Promise<IncomeRecord> =>
    (await staff(`GET ${API}/store-income/detail?id=${id}&storeId=3001`)).data
  const fund = async () => (await staff(`GET ${API}/store-fund`)).data
  const [{ status, amount }, was] = [await record(), await fund()]
  await staff(address, body)
  const now = await fund()

  expect([status, (await record()).status]).toEqual([1, after])
  // Either outcome takes the share out of what is awaited. Only a completion, with `after` 0, adds
  // it to the performance; a cancelled share goes to neither sum.
  expect(was.awaitPerformance - now.awaitPerformance).toBeCloseTo(Number(amount))
  expect(now.performance - was.performance).toBeCloseTo(after ? 0 : Number(amount))
  expect((await staff(`GET ${API}/store-income/total/3001`)).data).toEqual({
    performanceMoney: now.performance,
    performanceWaitMoney: now.awaitPerformance,
  })
})

test("a card's refund takes its reward back in a line of its own; other stores see nothing", async () => {
  const as = await shop()
  const staff = await as('staff')
  // The refund is reported twice on purpose. `toMatchObject` also compares an array's length, so a
  // second pair of lines for this order would fail below.
  for (let step = 0; step < 2; step++) await staff('POST /dev/card-refund', { id: '46651302' })
  const lines = await staff.all(`GET ${API}/store-fund/page`)
  expect(lines.filter((line: { orderId: string }) => line.orderId === '46651302')).toMatchObject([
    { type: 22, amount: '-198.00' },
    { type: 18, amount: '198.00' },
  ])
  expect((await (await as('otherStaff'))(`GET ${API}/store-income/list?type=0&storeId=3001`)).code).toBe(1)
})
