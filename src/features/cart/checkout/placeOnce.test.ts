// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { getOrderList, type Order } from '@/api/orders'
import { storeOrderPage, type StoreOrder } from '@/api/storeOrders'
import { dateTime } from '@/common/dates'
import { msg } from '@/common/msg'
import { defaultCustomerId } from '@/features/cart/chosenCustomer'
import { forgetPerson } from '@/session/logout'
import { userInfo } from '@/session/user'
import { placeOnce, wanted } from './placeOnce'

// The rest of the module stays real: `placeOnce` reads its order states and types from there, and
// only the list is played by the test.
vi.mock('@/api/orders', async (original) => ({ ...(await original<object>()), getOrderList: vi.fn() }))
vi.mock('@/api/storeOrders', async (original) => ({ ...(await original<object>()), storeOrderPage: vi.fn() }))
vi.mock('@/platform/pages', () => ({ nav: { push: vi.fn() }, holdOn() {} }))

const [ME, GUEST] = ['9', '1']
const lost = { code: 1, msg: '网络不太顺畅', status: 0, told: true }
/** The order, though not its answer. */
let hasArrived = false
/**
 * Reads `hasArrived` at each call, so a look before the sending gets an empty list and a later one
 * gets the order.
 */
const page = <T>(record: T) => ({ code: 0, msg: '', data: { records: hasArrived ? [record] : [], total: 1 } })

beforeEach(() => {
  // The clock stands still until a test moves it, and with it the creation time of the orders.
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  vi.spyOn(msg, 'showModal').mockReset().mockResolvedValue({ confirm: false, cancel: true })
  forgetPerson()
  userInfo.value = { id: ME }
  // An order with an empty `buyerId` is compared as if it named this one.
  defaultCustomerId.value = GUEST
})

/** The id of the order that is found, where nothing has answered. */
async function found(lines: Parameters<typeof wanted>[0], whose?: Parameters<typeof wanted>[2]) {
  // A test may call this twice, and the second order mustn't be there before it's sent.
  hasArrived = false
  const send = () => {
    hasArrived = true
    return Promise.reject(lost)
  }
  // Not awaited yet: a faked `setTimeout` on the way fires only once the clock is moved below. A
  // rejection becomes `undefined`, so "not found" can be compared like an id.
  const outcome = placeOnce(wanted(lines, '100.00', whose), send).then(
    ({ id }) => id,
    () => undefined,
  )
  await vi.advanceTimersByTimeAsync(10_000)
  return outcome
}

// The fields replace those of the listed order. Two parcels with 1 + 1 pieces of 501 and one of
// 502 still make up the 2 and 1 that were wanted; the amount isn't compared at all.
test.each<[string, object, isFound: boolean]>([
  ['the very order', {}, true],
  [
    'one whose pieces go in two parcels',
    { orderGoods: [501, 502, 501].map((goodsId) => ({ skuCode: `${goodsId}01`, goodsId, count: 1 })) },
    true,
  ],
  ['one whose amount a coupon has changed', { totalMoney: '99.00' }, true],
  ['other goods', { orderGoods: [{ skuCode: '50101', goodsId: 501, count: 3 }] }, false],
  ['one that was cancelled', { status: 5 }, false],
])('in the mall: %s', async (_, more, isFound) => {
  const orderGoods = [
    { skuCode: '50101', goodsId: 501, count: 2 },
    { skuCode: '50201', goodsId: 502, count: 1 },
  ]
  const order = { id: '7', status: 0, totalMoney: '100.00', orderGoods, ...more }
  vi.mocked(getOrderList).mockImplementation(async () => page({ createTime: dateTime(Date.now()), ...order } as Order))
  // Another sequence than in the order, and one amount as a string: neither may matter.
  const bySku = [
    { skuCode: '50201', amount: 1 },
    { skuCode: '50101', amount: '2' },
  ]
  expect(await found(bySku)).toBe(isFound ? '7' : undefined)
  // The mock spreads `order` anew at each call, so the second search, by `goodsId` without a
  // `skuCode`, must bring the new id.
  order.id = '8'
  expect(
    await found([
      { goodsId: 502, amount: 1 },
      { goodsId: 501, amount: 2 },
    ]),
  ).toBe(isFound ? '8' : undefined)
})

test.each<[string, Partial<StoreOrder>, boolean]>([
  ['my guest’s', { buyerId: '' }, true],
  ['my guest’s, by the buyer that stands for all', { buyerId: GUEST }, true],
  ['the next till’s', { proxyUserId: '10' }, false],
  ['a customer’s', { buyerId: '4' }, false],
])('at the counter: %s', async (_, more, isFound) => {
  const order = { id: '7', status: 0, totalMoney: '100.00', createTime: dateTime(Date.now()), buyerId: GUEST }
  // At the counter the goods are compared by name and count, so no `skuCode` is needed here.
  const orderGoodsList = [{ id: 501, name: '花草茶', count: 2 }]
  vi.mocked(storeOrderPage).mockImplementation(async () =>
    page({ ...order, proxyUserId: ME, orderGoodsList, ...more } as StoreOrder),
  )
  // `customerId` and `atCounter` together lead to `storeOrderPage`; with either missing, another
  // list would be read.
  const whose = { customerId: GUEST, storeId: 3001, atCounter: true }
  expect(await found([{ skuCode: '50101', name: '花草茶', amount: 2 }], whose)).toBe(isFound ? '7' : undefined)
})
