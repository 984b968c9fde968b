import { expect, test } from 'vitest'
import { encipherOrderId, receiptPrice } from './shareOrder'

test.each([
  ['2024000123', '202****123'], ['a1b2c3d', 'a1b*c3d'], ['202400', '202400'], ['20240A0123', '20240A0123'], [2024000123, ''],
])('others see of the order number %s: %s', (id, shown) => {
  expect(encipherOrderId(id)).toBe(shown)
})

const sku = { price: '99.00', properties: '', integralAmount: 500, exchangePrice: '0' }
test.each([
  ['money', { buyType: 1 }, {}, '￥99.00'],
  ['in a set meal the price within it', { buyType: 1, setMealId: 7 }, {}, '￥80.00'],
  ['a promotion', { buyType: 1, oneBuyPromotionId: 71 }, {}, '￥80.00'],
  ['points', { buyType: 2 }, {}, '500积分'],
  ['points and money', { buyType: 3 }, { exchangePrice: '9.90' }, '500积分+￥9.90'],
  ['points without the money part', { buyType: 3 }, {}, '500积分'],
])('a receipt says what was paid: %s', (_, order, stock, shown) => {
  expect(receiptPrice({ setMealId: null, oneBuyPromotionId: null, ...order }, { price: '80.00', goodsSkuStock: { ...sku, ...stock } })).toBe(shown)
})
