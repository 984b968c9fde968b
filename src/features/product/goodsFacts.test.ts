/*
 * Checks what the goods page works out from its records: fertiliser, freight terms and the query
 * of a shared link, plus the cart's progress towards an upgrade. Each case passes plain records in
 * and compares the exact result.
 */
import { describe, expect, it } from 'vitest'
import type { OneBuyPromotion } from '@/api/goods'
import type { UserBrandInfo } from '@/api/user'
import { countZoneMoney } from '@/features/cart/upgradeOffer'
import { fertilizerText, freightTerms, shareQuery } from './goodsFacts'

/**
 * The goods below are of brand 10002, yet the grade held in 10001 is expected to count for them.
 */
const inBrand = (grade: number) => [{ brandId: 10001, grade }] as UserBrandInfo[]

// The grade picks the entry, counted from one: grade 2 finds -1, which is raised to 0, and a
// missing third entry gives 0 as well. Without a grade the result is empty, not 0.
it.each([
  ['5,-1,2', 2, 0],
  ['5,-1,2', 3, 2],
  ['5', 3, 0],
  ['5,-1,2', 0, ''],
])('fertiliser %s for grade %d is %j', (fertilizerNums, grade, number) =>
  expect(fertilizerText({ fertilizerOn: 1, fertilizerNums, brandsId: 10002 }, inBrand(grade))).toBe(number),
)

// The count defaults to 1, so in the third case one piece falls short of three, whatever the price
// of 500.
it.each([
  [{ freeType: 1, freeMoney: '99.00', freeAmount: 0, continuousFreight: '0.00' }, 98.5, '满￥99包邮'],
  [{ freeType: 1, freeMoney: '99.00', freeAmount: 0, continuousFreight: '2.00' }, 99, '包邮'],
  [{ freeType: 2, freeMoney: '', freeAmount: 3, continuousFreight: '2.00' }, 500, '满3件包邮，续件运费￥2'],
  [{ freeType: 1, freeMoney: '', freeAmount: 0, continuousFreight: '' }, 500, ''],
])('%j at %d', (freight, price, text) => expect(freightTerms(freight, price)).toBe(text))

describe('a shared link', () => {
  // Grade 3 is enough by itself, while grade 1 also needs its rank among the mentors: rank 0 isn't
  // in "1".
  const running = { id: 71, status: 1, inviteStatus: 1, userScope: '{"grade":"1,3","mentor":"1"}' } as OneBuyPromotion
  const plain = 'goodsId=501&shareFrom=share'
  it.each([
    ['nothing', null, 3, 0, plain],
    ['the promotion, to members in its scope', running, 3, 0, `${plain}&activityId=71&promotionId=71`],
    ['only its name, to agents without the rank', running, 1, 0, `${plain}&activityId=71`],
    ['only its name once it is over', { ...running, status: 2 }, 3, 0, `${plain}&activityId=71`],
  ] as const)('carries %s', (_, promotion, brandType, brandMaster, query) =>
    expect(shareQuery(501, promotion, { brandType, brandMaster })).toBe(query),
  )
})

it('says what is missing to an upgrade', () => {
  // The first group has no upgrade id, so its 999 stays out: 2 × 249.95 = 499.9, and 1980 − 499.9
  // leaves 1480.1.
  const cart = [
    { shoppingCarVOlist: [{ price: '999', amount: 1 }] },
    { upgradeConfigId: 31, shoppingCarVOlist: [{ price: '249.95', amount: 2 }] },
  ]
  expect(countZoneMoney(cart, { id: '31', goodsFullReduction: '1980' })).toEqual({
    totalMoney: 499.9,
    displayAmount: '再凑￥1480.1',
  })
  // Meeting the threshold exactly counts as reached.
  expect(countZoneMoney(cart, { id: '31', goodsFullReduction: '499.90' }).displayAmount).toBe('已达￥499.90')
})
