/*
 * Pins down the wording of a card's validity and condition, and how many cards may still be given.
 * Each table row is one case, its inputs first and the expected result last. Cards are cut down to
 * the fields that a helper reads, hence the casts.
 */
import { expect, test } from 'vitest'
import type { PromotedCard } from '@/api/concessionCards'
import { conditionText, effectiveHoursText, mostFor } from './texts'

// 48 and 0 are the edges: whole days drop the hours, but nothing at all still reads as 0 hours.
test.each([
  [48, '2天'],
  [50, '2天2小时'],
  [5, '5小时'],
  [0, '0小时'],
])('a card that lasts %i hours', (effectiveHours, text) =>
  expect(effectiveHoursText({ expirationType: 1, effectiveHours, endTime: '' })).toBe(`领取后${text}内有效`),
)

test.each<[Partial<PromotedCard>, string]>([
  [{ category: 1, usageLimitation: 1, conditionPrice: '100.00', maxDiscount: '20.00' }, '满￥100可用 最多可减¥20'],
  [{ category: 1, usageLimitation: 1, conditionPrice: '100.00', maxDiscount: '0.00' }, '满￥100可用'],
  [{ category: 0, usageLimitation: 1, conditionPrice: '99.50', maxDiscount: '20.00' }, '满￥99.5可用'],
  [{ category: 1, usageLimitation: 0, maxDiscount: '20.00' }, '无门槛使用'],
])('the condition of %o', (card, text) => expect(conditionText(card as PromotedCard)).toBe(text))

// In turn the personal limit (5 - 3), the number left to promote and the stock are the tightest
// bound. The last row holds more than the limit, 5 - 6 = -1, and must give 0.
test.each([
  [3, 10, 8, 2],
  [0, 1, 8, 1],
  [0, 10, 2, 2],
  [6, 10, 8, 0],
])(
  'of 5 a person, %i held, %i to promote and %i in stock leave %i',
  (userGetAmount, remainingPublishTotal, stock, most) =>
    expect(mostFor({ userLimitAmount: 5, userGetAmount, remainingPublishTotal, stock } as PromotedCard)).toBe(most),
)
