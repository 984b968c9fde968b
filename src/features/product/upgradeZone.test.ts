/*
 * Checks both sentences of an offer for each `upgradeFlag`.
 */
import { expect, test } from 'vitest'
import { upgradeGain, upgradeState } from './upgradeZone'

// With flag 0, only `type` 0 mentions renewal. `targetUser` changes the gain only for `type` 1:
// the fourth row has 1 too, yet reads as VIP.
test.each([
  [{ upgradeFlag: 0, type: 0, targetUser: 0 }, '登录查看是否需要升级/续期', '升级至全平台VIP'],
  [{ upgradeFlag: 0, type: 1, targetUser: 1 }, '登录查看是否需要升级', '升级至赤岩预备总代'],
  [{ upgradeFlag: 1, type: 1, targetUser: 2 }, '您当前满足升级条件', '升级至全平台预备总代'],
  [{ upgradeFlag: 2, type: 2, targetUser: 1 }, '您当前满足续期条件', '续期全平台VIP'],
  [{ upgradeFlag: 3, type: 2, targetUser: 0 }, '您当前无需购买升级', '升级至全平台VIP'],
])('%j', (offer, state, gain) => {
  expect(upgradeState(offer)).toBe(state)
  expect(upgradeGain(offer)).toBe(`一起结算下单，即可${gain}`)
})
