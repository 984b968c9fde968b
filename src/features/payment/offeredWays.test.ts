/*
 * Runs the three sets of rules through `offeredWays`, one table for each. A row names just the
 * facts in which it differs from a plain mall order. The first two tables compare the ways joined
 * by blanks, so their order counts as much as their presence; the last looks for `friendPay`
 * alone.
 */
import { expect, test } from 'vitest'
import type { PaySwitches } from '@/api/payment'
import { cashierRules, offeredWays, olderRules, partPaymentRules, type Facts } from './offeredWays'

/**
 * Both fields are set since part payments read WeChat's `value` on iPhones and its `ext1`
 * elsewhere.
 */
const on = { value: 'on', ext1: 'on' } as const
const off = { value: 'off', ext1: 'off' } as const
const switches: PaySwitches = {
  aliPaySwitch: on,
  pointsPaySwitch: on,
  paypalSwitch: on,
  llpaySwitch: on,
  wxPaySwitch: on,
  haldenAppWeixinPay: on,
  dfPaySwitch: on,
}
/**
 * Without grades, stored value hangs on its switch, and without `channels` no company hides a way.
 * `more` is spread last, so a row's facts win.
 */
const facts = (more: Partial<Facts>): Facts => ({
  kind: 1,
  family: 6,
  seller: 'shoppingmall',
  amount: 0,
  isStoreReplace: false,
  switches,
  grades: [],
  platform: 'android',
  ...more,
})
/**
 * Changes single switches and keeps the others: `facts` merges one level deep, so a bare
 * `switches` in a row would replace them all.
 */
const but = (more: Partial<PaySwitches>) => ({ switches: { ...switches, ...more } })

// Of the listed rows the last that applies holds: a mall order placed by the store matches two,
// and the later one leaves `wxPay aliPayOff`. The visit lists three ways, but loses WeChat as a
// store's kind and stored value for want of a grade; grade 2 brings the latter back.
test.each<[string, Partial<Facts>, string]>([
  ['mall order', {}, 'storeValue wxPay aliPayOff friendPay paypayFu'],
  [
    'mall order, all switches off',
    but({ aliPaySwitch: off, pointsPaySwitch: off, paypalSwitch: off, wxPaySwitch: off, dfPaySwitch: off }),
    'wxPay friendPay',
  ],
  ['points order', { family: 7 }, 'storeValue aliPayOff friendPay paypayFu'],
  ['order of the chain', { family: 5, seller: 'halden' }, 'storeValue wxPay aliPayOff quickPay'],
  [
    'order of the chain without WeChat',
    { family: 5, seller: 'halden', ...but({ haldenAppWeixinPay: off }) },
    'storeValue aliPayOff quickPay',
  ],
  ['company without Alipay', { channels: { wx: ['8'], zfb: [] } }, 'storeValue wxPay friendPay paypayFu'],
  ['company without WeChat', { channels: { wx: [], zfb: ['2'] } }, 'storeValue aliPayOff friendPay paypayFu'],
  ['member', { grades: [3, 3] }, 'wxPay aliPayOff friendPay paypayFu'],
  [
    'VIP in one brand, stored value switched off',
    { grades: [3, 2], ...but({ pointsPaySwitch: off }) },
    'storeValue wxPay aliPayOff friendPay paypayFu',
  ],
  ['card of 5000', { kind: 10, family: 1, amount: 5000 }, 'storeValue wxPay aliPayOff quickPay'],
  ['card above 5000', { kind: 10, family: 1, amount: 6000 }, 'storeValue aliPayOff quickPay'],
  ['detection', { kind: 24, family: 17, seller: 'halden' }, 'storeValue aliPayOff'],
  ['examination', { kind: 9, family: 4, seller: 'halden' }, 'storeValue wxPay aliPayOff'],
  ['visit booked by the store', { kind: 16, family: 13, seller: 'storemall', isStoreReplace: true }, 'aliPayOff'],
  [
    'the same, for a VIP',
    { kind: 16, family: 13, seller: 'storemall', isStoreReplace: true, grades: [2] },
    'storeValue aliPayOff',
  ],
  ['mall order placed by the store', { isStoreReplace: true }, 'wxPay aliPayOff'],
  ['store order from the list', { kind: 20, family: 15, seller: 'storemall' }, 'storeValue aliPayOff wxPay'],
])('%s', (_, more, ways) => expect(offeredWays(cashierRules, facts(more)).join(' ')).toBe(ways))

// The limit goes by family, not by kind: 6000 under family 10 keeps WeChat, under family 1 it
// doesn't. Grades don't count here.
test.each<[string, Partial<Facts>, string]>([
  ['card', { kind: 10, family: 10, grades: [3], amount: 6000 }, 'storeValue wxPay aliPayOff quickPay'],
  ['card above 5000 bought by the customer', { kind: 10, family: 1, amount: 6000 }, 'storeValue aliPayOff quickPay'],
  [
    'WeChat off for iPhones',
    { platform: 'ios', ...but({ wxPaySwitch: { value: 'off', ext1: 'on' } }) },
    'storeValue aliPayOff quickPay',
  ],
  [
    'WeChat off for iPhones, on Android',
    but({ wxPaySwitch: { value: 'off', ext1: 'on' } }),
    'storeValue wxPay aliPayOff quickPay',
  ],
])('in parts: %s', (_, more, ways) => expect(offeredWays(partPaymentRules, facts(more)).join(' ')).toBe(ways))

test.each<[string, object | undefined, boolean]>([
  ['goods', {}, true],
  ['goods for points', { scoreAmount: 200 }, false],
  ['a line of type 1', { type: 1 }, false],
  ['no mall order', undefined, false],
])('at the older pages a friend may pay for %s', (_, line, offered) => {
  // An empty line is still an order with goods; `undefined` stays no order.
  const order = line && ({ orderGoodsBrandsVO: [{ orderGoods: [line] }] } as unknown as Facts['order'])
  expect(offeredWays(olderRules, facts({ order })).includes('friendPay')).toBe(offered)
})
