/*
 * Checks two rules of store orders: a repeated submission does not create a second order, and a
 * payment begun at an old price does not go through. The first test uses the calls of a browser,
 * the second works on a World directly.
 */
import { expect, test } from 'vitest'
import { pay, openPayments, settle } from '../payment/payments'
import { shop } from '../testShop'
import { yuan } from '../units'
import { World } from '../world'
import { storeOrderById } from './orders'

test('an order that a browser sends twice is placed once, and can be ordered again from the cart', async () => {
  const ask = await (await shop())('fresh')
  // One object serves both calls: the cart reads amount, the order reads count.
  const line = { id: 3005003, skuCode: '30050031', amount: 1, count: 1 }
  const fill = () =>
    ask('POST /api/mall/halden-store/goods/car', {
      storeId: 3005,
      goodsType: 0,
      addType: 1,
      tag: 1,
      shoppingCarList: [line],
    })
  const order = () =>
    ask('POST /api/mall/halden-store/order/V2021/v3/submit', {
      orders: { totalMoney: '22', storeId: 3005, type: 5, remark: '' },
      orderGoods: [line],
    })
  await fill()
  expect([await order(), await order()]).toMatchObject([{ code: 0 }, { code: 1, msg: '订单已提交' }])
  // The first order emptied the cart, so filling it again is what makes the same goods orderable
  // once more.
  await fill()
  expect(await order()).toMatchObject({ code: 0 })
})

test('a payment that was begun before the store changed the price pays nothing', () => {
  const all = new World('test')
  const world = all.visit(all.logIn(all.users.find(({ role }) => role === 'member')!).access_token)
  // This sample order is unpaid and belongs to the member logged in above; anyone else would be
  // refused, unless they work at its store.
  const order = storeOrderById(world, 48000001)
  const ticket = pay(world, { kind: 25, way: 1, amount: yuan(order.total), orderId: order.id, payPwd: '' })!
  // The ticket still carries the old amount, 600 cents more than is now due.
  order.total -= 600
  expect(() => settle(world, openPayments(world).get(ticket)!)).toThrow()
  expect(order.paid).toBeNull()
})
