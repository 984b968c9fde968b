/*
 * Checks where a placed order leads by what is left to pay: nothing, a known sum, or an unreadable
 * one, which leaves `payMoney` out of the address.
 */
import { expect, test } from 'vitest'
import { afterOrderUrl } from './confirmation'
import type { Confirmed } from './orderDraft'

test.each([
  ['0.00', '/pages/order/orderSuccess?'],
  ['8.00', '/pages/payment/index?orderId=7&payMoney=8.00&'],
  // The cashier asks what the order costs.
  ['--', '/pages/payment/index?orderId=7&payBusinessType=1&'],
])('an order of %s leads to %s', (total, page) => {
  const order = { brandOrderList: [{}], owner: {}, productType: 'score' } as unknown as Confirmed
  expect(afterOrderUrl(order, { id: 7, total })).toContain(page)
})
