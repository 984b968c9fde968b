/*
 * Buys two pieces for 179.20, refunds one and completes the order, in both sequences, and checks
 * how far the growth value has moved after each step.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

// Completion first: 179.20 counts 179, then the refund of 89.60 takes 89 and leaves 90. Refund
// first: nothing moves until completion, which then counts the remaining 89.60 as 89.
test.each([
  ['after', [179, 90]],
  ['before', [0, 89]],
])('a completed order adds to the growth value, less a refund %s its completion', async (when, expected) => {
  const ask = await (await shop())('vip')
  const value = async () => (await ask('GET /api/user/grade/user-grade')).data.gradeNum
  const before = await value()
  const { data: id } = await ask('POST /api/order/v2/submit', {
    orders: {
      receiverName: '陈思远',
      receiverMobile: '86-13800000003',
      receiverAddress: '文三路 100 号',
      totalMoney: '179.20',
      deliveryWay: 0,
    },
    orderGoods: [{ goodsId: '501', skuCode: '50101', count: 2 }],
  })
  await ask(`POST /api/finance/v2/payment/1/3/179.20?payType=app&orderId=${id}&payPwd=123456`)
  async function complete() {
    await ask('POST /dev/order', { id, to: 'shipped' })
    // Shipping alone must leave the value as it was. This holds in both sequences, as an early
    // refund brings no record either.
    expect(await value()).toBe(before)
    await ask(`POST /api/order/completed/${id}`)
  }
  async function refund() {
    const [line] = (await ask(`GET /api/mall/order/new/${id}`)).data.orderGoodsBrandsVO[0].orderGoods
    await ask('POST /api/mall/after_sale/submit', {
      afterSaleGoodsDTO: { orderGoodsId: line.id, num: 1 },
      afterSale: { type: 0, reason: '不想要了', description: '', resourcePic: '' },
    })
    for (const _ of [1, 2, 3]) await ask('POST /dev/clock', { minutes: 5 })
  }
  const gained = []
  for (const step of when === 'after' ? [complete, refund] : [refund, complete]) {
    await step()
    gained.push((await value()) - before)
  }
  expect(gained).toEqual(expected)
})
