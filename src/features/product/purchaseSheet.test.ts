/*
 * Pins down how `sellingPrice` ranks its sources, promotion price first, then the reply, then the
 * page's own price, and which confirmation page goods for points lead to.
 */
import { expect, test } from 'vitest'
import { confirmationUrl, SELLS, sellingPrice, type PurchaseGoods } from './purchaseSheet'

const reply = { price: '49.00', exchangePrice: '9.90', integralAmount: 200 } as const
// For points alone the reply has no `exchangePrice`; the money must come out as 0, not undefined,
// or `??` would fall through to the page's 52.00.
test.each<[string, Parameters<typeof sellingPrice>[0], Parameters<typeof sellingPrice>[1], string | number, number]>([
  ['ordinary goods', {}, reply, '49.00', 0],
  ['a promotion', { oneBuyPromotionVO: { price: '1.00' } }, reply, '1.00', 0],
  ['a promotion that tells no price', { oneBuyPromotionVO: {} }, reply, '49.00', 0],
  ['an exchange', { integral: SELLS.exchange }, reply, '9.90', 200],
  [
    'an exchange for points alone',
    { integral: SELLS.exchange, price: '52.00' },
    { price: '49.00', integralAmount: 200 },
    0,
    200,
  ],
  ['no answer yet', { price: '52.00' }, undefined, '52.00', 0],
  ['an exchange without an answer yet', { ...reply, integral: SELLS.exchange }, undefined, '9.90', 200],
])('one piece costs: %s', (_, goods, answer, price, points) =>
  expect(sellingPrice(goods, answer)).toMatchObject({ price, points }),
)

// `remarks` count only together with `hideTemporarySave`; without it `integral` decides the
// product type.
test('goods for points are paid with points, whatever remarks the server has on them', () => {
  const goods = { integral: SELLS.exchange, remarks: '进口' } as PurchaseGoods
  expect(confirmationUrl(goods)).toContain('productType=score')
})
