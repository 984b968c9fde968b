/*
 * Tests counter orders through the shop's HTTP addresses: who may read and change them, how they
 * are made up, and how a paid one is refunded. Each test opens a shop with shop(), logs in by role
 * and gets a function that sends "METHOD address" with an optional body. Replies carry a code, 0
 * for done and 1 for refused, next to msg and data. The order ids and SKU codes must exist in the
 * shop's starting data.
 */
import { expect, test } from 'vitest'
import { TEST_PAY_PASSWORD, USER } from '../account/users'
import { shop } from '../testShop'

const TEA = [{ skuCode: '160601', count: 2 }]
const detail = (id: number) => `GET /api/order/storeOrderDetail/${id}`
const MAKE_UP = 'POST /api/mall/order/replenishOrder'

// The agent is let in as the buyer's superior: the empty remark shows that it isn't as staff.
test.each([
  ['staff', 0],
  ['member', 0],
  ['agent', 0],
  ['vip', 1],
  ['otherStaff', 1],
])("the member's order is answered to %s with code %i, and only the store reads its remark", async (role, code) => {
  const reply = await (await (await shop())(role))(detail(52000004))
  expect(reply.code).toBe(code)
  expect(!!reply.data?.storeRemark).toBe(role === 'staff')
})

// Being a customer gives no right to the store's side, and nor does working at another store.
test.each(['member', 'otherStaff'])('%s neither lists nor changes the orders of store 3001', async (role) => {
  const ask = await (await shop())(role)
  const replies = await Promise.all([
    ask('GET /api/mall/order/storeOrderPage?storeId=3001'),
    ask('POST /api/mall/order/storeOrderCancel', { id: 920 }),
    ask('POST /api/mall/order/storeOrderRemark', { orderId: 920, remark: '改' }),
    ask(MAKE_UP, { orderId: 52000001, buyerId: USER.member, orderGoods: TEA, remark: '' }),
  ])
  expect(replies.map(({ code }) => code)).toEqual([1, 1, 1, 1])
})

test('an order is made up once, with a customer and the store’s own goods in stock, and keeps its amount', async () => {
  const staff = await (await shop())('staff')
  // Sends a valid request with single fields replaced, and returns the message alone.
  const makeUp = async (more: object) =>
    (await staff(MAKE_UP, { orderId: 52000001, buyerId: USER.member, orderGoods: TEA, remark: '', ...more })).msg
  expect(await makeUp({ buyerId: '' })).toBe('请选择消费客户')
  expect(await makeUp({ orderGoods: [] })).toBe('请添加商品')
  // The same SKU on two lines, 2 + 15 = 17 pieces in all.
  expect(await makeUp({ orderGoods: [...TEA, { skuCode: '160601', count: 15 }] })).toContain('库存不足')
  for (const skuCode of ['165601', '60301'])
    expect(await makeUp({ orderGoods: [{ skuCode, count: 1 }] })).toBe('该门店没有此商品')
  // Works only if the refused tries above left the order as it was.
  await makeUp({})
  // The amount stays 128.00 although the goods come to 2 × 158 = 316: making up records what was
  // bought and doesn't charge anew.
  expect((await staff(detail(52000001))).data).toMatchObject({
    status: 3,
    buyerId: USER.member,
    totalMoney: '128.00',
    orderGoodsList: [{ price: 158, count: 2 }],
  })
  expect(await makeUp({})).toContain('订单状态已变更')
})

test('goods that the staff rang up for a guest stay as they were', async () => {
  const staff = await (await shop())('staff')
  await staff(MAKE_UP, { orderId: 52000002, buyerId: USER.member, orderGoods: TEA, remark: '' })
  // TEA asks for two pieces, so a count of 1 shows that the goods sent were not taken over.
  expect((await staff(detail(52000002))).data).toMatchObject({ status: 3, orderGoodsList: [{ count: 1 }] })
})

test('a counter order that stored value paid is refunded once, to who paid', async () => {
  const as = await shop()
  const [vip, member] = await Promise.all([as('vip'), as('member')])
  // Stored value of the vip, then of the member, in that order.
  const balances = () =>
    Promise.all([vip, member].map(async (ask) => Number((await ask('GET /api/user/finance/v2')).data.points)))
  const before = await balances()
  expect(await vip(`POST /api/finance/v2/payment/20/3/137?orderId=920&payPwd=${TEST_PAY_PASSWORD}`)).toMatchObject({
    code: 0,
  })
  expect(await balances()).toEqual([before[0]! - 137, before[1]])
  // The second refund may fail, so errors are swallowed here and the balances decide: refunded
  // twice, the vip would end 137 above the start.
  for (const _ of [1, 2]) await vip('POST /dev/counter-refund', { id: 920 }).catch(() => {})
  expect(await balances()).toEqual(before)
  expect((await member(detail(920))).data).toMatchObject({ status: 6, refuseReason: '客户申请退款' })
})
