import { beforeEach, expect, test, vi } from 'vitest'
import { getOrderList, type Order } from '@/api/orders'
import { placeOnce } from './placeOnce'
import { forgetPerson } from '@/session/saved'

vi.mock('@/api/orders', () => ({ getOrderList: vi.fn() }))
const list = vi.mocked(getOrderList)

const lines = [
  { skuCode: '50201', amount: 1 },
  { skuCode: '50101', amount: 2 },
]
const place = (send: Parameters<typeof placeOnce>[2], total = '100.00') => settled(placeOnce(lines, total, send))
const reply = <T>(data: T) => ({ code: 0, msg: '', data })
const lost = { code: 1, msg: '网络不太顺畅', status: 0, told: true }
const refused = { code: 1, msg: '库存不足', status: 200, told: true }
// The server's clock stands at UTC+8.
const now = () => new Date(Date.now() + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')
const order = (id: string, more: object = {}) =>
  ({
    id,
    totalMoney: '100.00',
    createTime: now(),
    orderGoods: [
      { skuCode: '50101', count: 2 },
      { skuCode: '50201', count: 1 },
    ],
    ...more,
  }) as unknown as Order
const orders = (...records: Order[]) => list.mockResolvedValue(reply({ records, total: records.length }))

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  vi.resetAllMocks()
  forgetPerson()
})

/** Lets the waits between two looks pass. */
async function settled<T>(run: Promise<T>) {
  const outcome = run.then(
    (value) => ({ value }),
    (error) => ({ error }),
  )
  await vi.advanceTimersByTimeAsync(60_000)
  return outcome
}

test('an order whose answer got lost is found, and not sent again', async () => {
  orders(order('7'))
  expect(await place(() => Promise.reject(lost))).toEqual({ value: { id: '7', total: '100.00' } })
})

test('an order that the server finishes only later is found at the next tap', async () => {
  orders()
  const send = vi.fn().mockRejectedValueOnce(lost)
  expect(await place(send)).toEqual({ error: lost })
  orders(order('8'))
  expect(await place(send)).toEqual({ value: { id: '8', total: '100.00' } })
  expect(send).toHaveBeenCalledOnce()
})

test.each([
  ['another amount', { totalMoney: '99.00' }],
  ['other goods', { orderGoods: [{ skuCode: '50101', count: 3 }] }],
  ['long ago', { createTime: '2020-01-01 08:00:00' }],
])('an order of %s is another one', async (_, more) => {
  orders(order('9', more))
  expect(await place(() => Promise.reject(lost))).toEqual({ error: lost })
})

test('the same goods can be ordered again on purpose', async () => {
  orders(order('10'))
  expect(await place(async () => reply('10'))).toEqual({ value: { id: '10', total: '100.00' } })
  expect(await place(async () => reply('11'))).toEqual({ value: { id: '11', total: '100.00' } })
  expect(list).not.toHaveBeenCalled()
  // …and an earlier order isn't taken for one whose answer got lost.
  expect(await place(() => Promise.reject(lost))).toEqual({ error: lost })
})

test('a refusal is final, unless the browser had sent the order twice', async () => {
  orders()
  expect(await place(() => Promise.reject(refused))).toEqual({ error: refused })
  list.mockClear()
  expect(await place(async () => reply('12'))).toEqual({ value: { id: '12', total: '100.00' } })
  expect(list).not.toHaveBeenCalled()
  orders(order('13'))
  expect(await place(() => Promise.reject(refused))).toEqual({ value: { id: '13', total: '100.00' } })
})

test('with another coupon the order that was placed still counts, at its own price', async () => {
  orders()
  await place(() => Promise.reject(lost))
  orders(order('14'))
  const send = vi.fn()
  expect(await place(send, '90.00')).toEqual({ value: { id: '14', total: '100.00' } })
  expect(send).not.toHaveBeenCalled()
})
