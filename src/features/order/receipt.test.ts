/*
 * Checks how an order's number is masked and which price a shared order shows for a piece.
 */
import { expect, test } from 'vitest'
import { encipherOrderId, sharedPrice } from './receipt'

test.each([
  ['2503100001', '250****001'],
  ['a1b2c3d', 'a1b*c3d'],
  ['AB12345678', 'AB12345678'],
  ['123456', '123456'],
  [2503100001, ''],
])('%s is shown as "%s"', (id, text) => {
  expect(encipherOrderId(id)).toBe(text)
})

/**
 * The SKU costs 60.00 and the line itself 50.00, so the expected text reveals which of the two was
 * taken. Each case overrides just the fields of `order` that matter to it.
 */
const sku = { price: '60.00', properties: '', integralAmount: 300, exchangePrice: '9.90' }
const order = { buyType: 1, setMealId: null, oneBuyPromotionId: null }
test.each([
  ['money', {}, sku, '￥60.00'],
  ['money, as a set meal', { setMealId: 5 }, sku, '￥50.00'],
  ["the newcomers' price", { oneBuyPromotionId: 'p7', buyType: 2 }, sku, '￥50.00'],
  ['points', { buyType: 2 }, sku, '300积分'],
  ['points and money', { buyType: 3 }, sku, '300积分+￥9.90'],
  ['points, with no money to add', { buyType: 3 }, { ...sku, exchangePrice: '0.00' }, '300积分'],
  ['nothing known', {}, null, ''],
])('%s', (_, kind, goodsSkuStock, text) =>
  expect(sharedPrice({ ...order, ...kind }, { price: '50.00', goodsSkuStock })).toBe(text),
)
