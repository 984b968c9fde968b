/*
 * Checks the tip for an empty cart, an amount that falls short and one that is just reached, with
 * the emphasised parts in brackets.
 */
import { expect, test } from 'vitest'
import type { CartGroup } from './cartRules'
import { upgradeZoneTips } from './upgradeTip'

const offer = (money: number, more: Partial<CartGroup> = {}) =>
  ({
    goodsFullReduction: '1000.00',
    type: 2,
    upgradeFlag: 1,
    shoppingCarVOlist: money ? [{ price: money, amount: 1, radio: true }] : [],
    ...more,
  }) as unknown as CartGroup

// 1000 − 599.9 must read 400.1, without floating-point digits, and '1000.00' must lose its zeros.
test.each([
  [offer(0), '以下商品满[1000]元一起结算，即可[升级至全平台VIP]'],
  [offer(599.9, { upgradeFlag: 2 }), '再凑[400.1]的商品一起结算，即可[续期全平台VIP]'],
  [offer(1000, { type: 1, targetUser: 1 }), '勾选商品已达[1000]一起结算，即可升级至[赤岩预备总代]'],
])('%#: %s', (group, text) => {
  expect(
    upgradeZoneTips(group)
      .map((part, i) => (i % 2 ? `[${part}]` : part))
      .join(''),
  ).toBe(text)
})
