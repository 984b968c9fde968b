/*
 * Checks how the server's status and the clock together decide a promotion's state, and what
 * ribbon or refusal follows from it. Most cases fake the time around one promotion of a single
 * day; the table of states passes the moment in directly.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { OneBuyPromotion } from '@/api/goods'
import { timeStamp } from '@/common/dates'
import { noteClock } from '@/platform/clock'
import { promotionRefusal, promotionRibbon, promotionState } from './promotion'

const promotion = { id: 1, startTime: '2025-05-01 10:00:00', endTime: '2025-05-02 10:00:00' }
afterEach(() => {
  vi.useRealTimers()
})

// Status 0 and 2 stand whatever the time. Status 1 is measured against the dates, with both ends
// included: 10:00:00 on the last day still runs, one second later it is over. An unknown status
// gives no state.
test.each([
  [0, '2025-05-01 12:00:00', 'before'],
  [1, '2025-05-01 09:59:59', 'before'],
  [1, '2025-05-01 10:00:00', 'running'],
  [1, '2025-05-02 10:00:00', 'running'],
  [1, '2025-05-02 10:00:01', 'over'],
  [2, '2025-05-01 12:00:00', 'over'],
  [3, '2025-05-01 12:00:00', undefined],
])('status %i at %s: %s', (status, now, state) => {
  expect(promotionState({ ...promotion, status }, timeStamp(now))).toBe(state)
})

test('the mark of a promotion whose end has passed meanwhile', () => {
  vi.useFakeTimers({ now: timeStamp('2025-05-03 00:00:00') })
  expect(promotionRibbon({ oneBuyPromotionVO: { ...promotion, status: 1 } })).toBe(
    '/static/images/score/oneyuanEnded.png',
  )
  expect(promotionRibbon({ oneBuyPromotionVO: null })).toBeUndefined()
})

test('it begins by the server, also on a phone that is half a minute behind', () => {
  vi.useFakeTimers({ now: timeStamp('2025-05-01 09:59:40') })
  // The phone shows 09:59:40 and the server 30 seconds more, 10:00:10, which is past the start.
  // The fake time must be set first, because the server's time is reckoned from it.
  noteClock(new Date(Date.now() + 30_000).toUTCString())
  expect(promotionState({ ...promotion, status: 1 })).toBe('running')
})

// Each row changes a promotion that the user could have. When both the identity and the number
// bought stand against him, the identity is told.
test.each([
  [{}, ''],
  [{ status: 0 }, '活动尚未开始，您可以购买下列商品：'],
  // The server may be late with its state.
  [{ endTime: '2025-05-01 11:00:00' }, '活动已结束，如需购买将以原价购买'],
  // It says nothing against this user.
  [{ identityCheck: undefined }, ''],
  [{ identityCheck: '1', alreadyNum: 1 }, '活动仅对【碧泠 - 普通会员】开放，您可以购买下列商品：'],
  [{ alreadyNum: 1 }, '活动商品购买数量已达上限，您可以购买下列商品：'],
])('why it cannot be had with %j', (change, why) => {
  vi.useFakeTimers({ now: timeStamp('2025-05-01 12:00:00') })
  const now: OneBuyPromotion = {
    ...promotion,
    status: 1,
    price: '1.00',
    pic: '',
    userScope: '',
    inviteStatus: 1,
    identityCheck: '0',
    allNum: 1,
    alreadyNum: 0,
    linkGoodsId: 507,
    ...change,
  }
  expect(promotionRefusal(now, { brandsName: '碧泠', levels: '普通会员', who: '您' })).toBe(why)
})
