/*
 * Checks how a foundation card, promotions and discounts share out the cost of an order. First the
 * card takes its pieces from the lines, then promotions get the pieces that remain, and last the
 * sum to pay is what the card's worth and the discounts leave of the first group's subtotal. The
 * cases need no server or page, since the tested functions work on plain values.
 */
import { expect, test } from 'vitest'
import type { OrderGroup } from '@/features/cart/checkout/orderGroups'
import { goodsToPay, paidByCard, payable } from './firmOrder'

/**
 * The cast lets a case pass an amount as text, as the second card case does with '3'.
 */
const line = (id: number, amount: number | string, price = 19.9) => ({ id, amount: amount as number, price })

// Lines draw on the card in their order. In the case of two parcels, 3 pieces are left: the first
// line takes 2 at 19.9 and the second only 1 at 10.1, so the worth is 39.8 + 10.1 = 49.9.
test.each([
  ['all pieces', 5, [line(530, 3), line(501, 1)], { usedAmount: 3, worth: 59.7 }],
  ['as many as are left', 2, [line(530, '3')], { usedAmount: 2, worth: 39.8 }],
  [
    'each piece on it once, though the goods come in two parcels',
    3,
    [line(530, 2), line(530, 2, 10.1)],
    { usedAmount: 3, worth: 49.9 },
  ],
  ['nothing when it is used up', 0, [line(530, 3)], undefined],
  ['nothing of other goods', 5, [line(501, 3)], undefined],
])('a card pays %s', (_, residueAmount, lines, paid) => {
  expect(paidByCard({ goodsList: '530', residueAmount }, lines)).toEqual(paid && { goodsId: '530', ...paid })
})

test.each([
  [
    'without the card',
    undefined,
    [
      [530, 3],
      [501, 1],
    ],
  ],
  [
    'besides those on the card',
    2,
    [
      [530, 1],
      [501, 1],
    ],
  ],
  ['and not goods that it pays in full', 3, [[501, 1]]],
])('promotions count all pieces %s', (_, usedAmount, counted) => {
  // The worth can be 0 here because only the article and the number of pieces decide what is left
  // to count.
  const goods = goodsToPay(
    [line(530, 3), line(501, 1)],
    usedAmount ? { goodsId: '530', usedAmount, worth: 0 } : undefined,
  )
  expect(goods.map(({ goodsId, count }) => [goodsId, count])).toEqual(counted)
})

// Card and discounts are added up before they come off: 554.40 less 15.00 + 10.50 is 528.90. In
// the third case plain floating point would make 0.1 + 0.2 slightly more than 0.30, and the last
// one stops at 0.00 instead of going to -2.00.
test.each([
  ['every discount', '554.40', 0, ['15.00', '10.50'], '528.90'],
  ['the card, but not its freight', '67.70', 59.7, [], '8.00'],
  ['card and discount', '0.30', 0.1, ['0.20'], '0.00'],
  ['no more than there is', '8.00', 0, ['10.00'], '0.00'],
])('what is to be paid leaves out %s', (_, all_subtotalPrice, worth, off, left) => {
  expect(
    payable(
      [{ all_subtotalPrice } as OrderGroup],
      { goodsId: 530, usedAmount: 1, worth },
      off.map((discounts) => ({ discounts })),
    ),
  ).toBe(left)
})
