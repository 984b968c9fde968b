/*
 * Checks the wording of upgrade offers: the tip about the amount still missing, then the user's
 * standing and the gain. Expected texts are written out in full, so a changed word fails here.
 */
import { expect, test } from 'vitest'
import type { CartGroup } from './cartRules'
import { upgradeGain, upgradeState, upgradeZoneTips } from './upgradeOffer'

/**
 * A `money` of 0 leaves the cart empty; any other amount becomes one ticked line.
 */
const offer = (money: number, more: Partial<CartGroup> = {}) =>
  ({
    goodsFullReduction: '1000.00',
    type: 2,
    upgradeFlag: 1,
    shoppingCarVOlist: money ? [{ price: money, amount: 1, radio: true }] : [],
    ...more,
  }) as unknown as CartGroup

test.each([
  [offer(0), '以下商品满[1000]元一起结算，即可[升级至全平台VIP]'],
  [offer(599.9, { upgradeFlag: 2 }), '再凑[400.1]的商品一起结算，即可[续期全平台VIP]'],
  [offer(1000, { type: 1, targetUser: 1 }), '勾选商品已达[1000]一起结算，即可升级至[赤岩预备总代]'],
])('%#: %s', (group, text) => {
  // Parts with an odd index are the ones that stand out; brackets make their place visible in the
  // joined text.
  expect(
    upgradeZoneTips(group)
      .map((part, i) => (i % 2 ? `[${part}]` : part))
      .join(''),
  ).toBe(text)
})

test.each([
  [{ upgradeFlag: 0, type: 0, targetUser: 0 }, '登录查看是否需要升级/续期', '升级至全平台VIP'],
  [{ upgradeFlag: 0, type: 1, targetUser: 1 }, '登录查看是否需要升级', '升级至赤岩预备总代'],
  [{ upgradeFlag: 1, type: 1, targetUser: 2 }, '您当前满足升级条件', '升级至全平台预备总代'],
  [{ upgradeFlag: 2, type: 2, targetUser: 1 }, '您当前满足续期条件', '续期全平台VIP'],
  [{ upgradeFlag: 3, type: 2, targetUser: 0 }, '您当前无需购买升级', '升级至全平台VIP'],
])('%j', (offer, state, gain) => {
  // `type` 0 matters only while the flag is 0: it adds renewal to the login hint.
  expect(upgradeState(offer)).toBe(state)
  expect(upgradeGain(offer).join('')).toBe(gain)
})
