import { expect, test } from 'vitest'
import { shop } from '../testShop'

const MEMBER = '600010001'
const TEA = [{ skuCode: '60301', count: 2 }]
const detail = (id: number) => `GET /api/order/storeOrderDetail/${id}`
const MAKE_UP = 'POST /api/mall/order/replenishOrder'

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

test.each(['member', 'otherStaff'])('%s neither lists nor changes the orders of store 3001', async (role) => {
  const ask = await (await shop())(role)
  const replies = await Promise.all([
    ask('GET /api/mall/order/storeOrderPage?storeId=3001'),
    ask('POST /api/mall/order/storeOrderCancel', { id: 920 }),
    ask('POST /api/mall/order/storeOrderRemark', { orderId: 920, remark: '改' }),
    ask(MAKE_UP, { orderId: 52000001, buyerId: MEMBER, orderGoods: TEA, remark: '' }),
  ])
  expect(replies.map(({ code }) => code)).toEqual([1, 1, 1, 1])
})

test('an order is made up once, with a customer and goods in stock, and keeps its amount', async () => {
  const staff = await (await shop())('staff')
  const makeUp = async (more: object) =>
    (await staff(MAKE_UP, { orderId: 52000001, buyerId: MEMBER, orderGoods: TEA, remark: '', ...more })).msg
  expect(await makeUp({ buyerId: '' })).toBe('请选择消费客户')
  expect(await makeUp({ orderGoods: [] })).toBe('请添加商品')
  expect(await makeUp({ orderGoods: [...TEA, { skuCode: '60301', count: 49 }] })).toContain('库存不足')
  await makeUp({})
  expect((await staff(detail(52000001))).data).toMatchObject({
    status: 3,
    buyerId: MEMBER,
    totalMoney: '128.00',
    orderGoodsList: TEA,
  })
  expect(await makeUp({})).toContain('订单状态已变更')
})

test('goods that the staff rang up for a guest stay as they were', async () => {
  const staff = await (await shop())('staff')
  await staff(MAKE_UP, { orderId: 52000002, buyerId: MEMBER, orderGoods: TEA, remark: '' })
  expect((await staff(detail(52000002))).data).toMatchObject({ status: 3, orderGoodsList: [{ count: 1 }] })
})
