/*
 * Checks how paidByCard spreads a card's remaining pieces over the order lines, with article 530
 * on the card.
 */
import { expect, test } from 'vitest'
import { paidByCard } from './useFoundationCard'

/**
 * The cast lets a test pass the amount as text.
 */
const line = (id: number, amount: number | string, price = '19.90') => ({ id, amount: amount as number, price })

// Two parcels, three pieces: 2 × 19.90 + 1 × 10.10 = 49.90.
test.each([
  ['all pieces', 5, [line(530, 3), line(501, 1)], { usedAmount: 3, worth: 59.7 }],
  ['as many as are left', 2, [line(530, '3')], { usedAmount: 2, worth: 39.8 }],
  ['each piece on it once, though the goods come in two parcels', 3, [line(530, 2), line(530, 2, '10.10')], { usedAmount: 3, worth: 49.9 }],
  ['nothing when it is used up', 0, [line(530, 3)], undefined],
  ['nothing of other goods', 5, [line(501, 3)], undefined],
])('a card pays %s', (_, residueAmount, lines, paid) => {
  expect(paidByCard({ goodsList: '530', residueAmount }, lines)).toEqual(paid && { goodsId: '530', ...paid })
})
