/*
 * Checks the whole payment address, parameter order included, for a chain order and a mall order;
 * a null store drops out.
 */
import { expect, test } from 'vitest'
import { cashierUrl } from './cashier'

test.each([
  [{ brandsId: 10046, storeId: 8 }, 'source=halden&paySource=5&storeId=8'],
  [{ brandsId: 10001, storeId: null }, 'source=shoppingmall&paySource=6'],
])('%o is paid at %s', (seller, query) => {
  expect(cashierUrl({ id: 1, totalMoney: '128.00', ...seller })).toBe(
    `/pages/payment/index?orderId=1&payMoney=128.00&payBusinessType=1&${query}`,
  )
})
