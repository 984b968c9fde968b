/*
 * Checks who may buy restricted goods, how the permitted levels are named, and when a purchase
 * limit is used up.
 */
import { describe, expect, it } from 'vitest'
import type { UserBrandInfo } from '@/api/user'
import { allowedLevels, mayBuy, usedUpLimit } from './eligibility'

/**
 * `isBuy` and a limit other than 0 are both needed here, since `mayBuy()` otherwise says yes
 * before it looks at any level.
 */
const goods = (purchaseUserLevels: string, purchaseMasterLevels = '', brandsId = 10001) => ({
  brandsId,
  isBuy: true,
  purchaseUserLimit: 1,
  purchaseUserLevels,
  purchaseMasterLevels,
})
const user = (grade: number, more: Partial<UserBrandInfo> = {}, brandId = 10001) =>
  [{ brandId, grade, vipGrade: 0, master: 0, ...more }] as UserBrandInfo[]

describe('who may buy', () => {
  // A VIP customer with `vipGrade` 1 goes by the codes "2" and "21", so "2" lets him in and "20"
  // doesn't. An agent must pass twice: by grade, then by rank where ranks are listed.
  it.each([
    ['an ordinary member, what is for everybody', { ...goods('1'), purchaseUserLimit: 0 }, user(3), true],
    ['an ordinary member, what is for agents', goods('1,2'), user(3), false],
    ['a VIP customer of either kind', goods('2'), user(2, { vipGrade: 1 }), true],
    ['only the one kind of VIP customer', goods('20'), user(2, { vipGrade: 1 }), false],
    ['an agent with the rank', goods('1', '1,2'), user(1, { master: 2 }), true],
    ['an agent without it', goods('1', '1,2'), user(1), false],
    ["an agent, points goods for the brand's VIP customers", { ...goods('2'), purchaseUserLimit: 2 }, user(1), false],
    ['somebody without a grade in the brand', goods('1,2,3', '', 10035), user(1), false],
  ])('%s', (_, restricted, brands, may) => expect(mayBuy(restricted, brands)).toBe(may))

  it('is told by name', () => expect(allowedLevels(goods('1,20,21', '1,2'))).toBe('导师/预备导师/预备总代/VIP客户'))
})

// "7,2" is two pieces in seven days. With three bought of two nothing is left, and the text
// repeats the limit's 2, not the 3.
it.each([
  ['7,2', 2, '当前商品每周限购2件\n您已购2件，已无法再购买'],
  ['7,2', 1, undefined],
  ['365,2', 3, '当前商品每年限购2件\n您已购2件，已无法再购买'],
])('a limit of %s with %d bought', (purchaseLimitRules, alreadyBuyNum, text) =>
  expect(usedUpLimit({ purchaseLimitType: 1, purchaseLimitRules, alreadyBuyNum })).toBe(text),
)
