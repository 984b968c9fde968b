/*
 * Checks how the price of a line reads for each way of buying, and when a donation is mentioned.
 */
import { expect, test } from 'vitest'
import { boxPrice, donation } from './proBox'

/**
 * All the prices are present at once, so `orderBuyType` alone decides which of them is shown.
 */
const line = { price: '12.50', integralAmount: 100, exchangePrice: '9.90' }
test.each([
  [1, '￥12.50'],
  [2, '100积分'],
  [3, '100积分+￥9.90'],
  [4, '￥12.50'],
  [undefined, '￥12.50'],
])('bought the way %s: %s', (orderBuyType, text) => {
  expect(boxPrice({ ...line, orderBuyType })).toBe(text)
})

test.each([
  ['3.00', '12', true],
  ['3.00', '', true],
  ['3.00', 5, false],
  ['3.00', undefined, false],
  ['0.00', 1, false],
  [0, 1, false],
])('%s given away of an order in state %s: %s', (zqPrice, status, told) =>
  expect(donation({ zqPrice }, status)).toBe(told ? `公益捐赠${zqPrice}元` : ''),
)
