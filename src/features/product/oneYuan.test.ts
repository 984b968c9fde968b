/*
 * Checks which state, condition and wording a promotion gets, each case changing a few fields of
 * one running promotion at a fixed moment.
 */
import { expect, it, vi } from 'vitest'
import type { OneBuyPromotion } from '@/api/goods'
import { promotionOffer } from './oneYuan'

const promotion: OneBuyPromotion = {
  id: 71,
  status: 1,
  startTime: '2024-05-01 10:00:00',
  endTime: '2024-05-03 10:00:00',
  price: '1.00',
  pic: '',
  userScope: '',
  inviteStatus: 1,
  identityCheck: '0',
  allNum: 1,
  alreadyNum: 0,
  linkGoodsId: 507,
}

// With both the grade and the limit against the user, the grade is what he is told.
it.each([
  [{}, 'running', 0, ''],
  [{ status: 0 }, 'before', 0, '活动尚未开始，您可以购买下列商品：'],
  // The server may be late with its state.
  [{ endTime: '2024-05-01 12:00:00' }, 'over', 0, '活动已结束，如需购买将以原价购买'],
  // It says nothing against this user.
  [{ identityCheck: undefined }, 'running', 0, ''],
  [{ identityCheck: '1', alreadyNum: 1 }, 'running', 1, '活动仅对【碧泠 - 普通会员】开放，您可以购买下列商品：'],
  [{ alreadyNum: 1 }, 'running', 2, '活动商品购买数量已达上限，您可以购买下列商品：'],
] as const)('%j', (change, state, condition, sureText) => {
  // Midway between start and end, so an end at noon on 1 May has passed although the status still
  // says 1.
  vi.setSystemTime('2024-05-02T00:00:00+08:00')
  expect(promotionOffer({ ...promotion, ...change }, { brandsName: '碧泠', levels: '普通会员', who: '您' })).toEqual({
    state,
    condition,
    sureText,
  })
  // The clock would otherwise stay fixed for whatever runs next.
  vi.useRealTimers()
})
