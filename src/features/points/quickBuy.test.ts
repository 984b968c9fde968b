// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { ExchangeTerms, ScoreDetail } from '@/api/points'
import type { UserBrandInfo } from '@/api/user'
import { pointsPayment } from '@/features/order/orderDetail'
import { pointsGoodsCover } from './goods'
import { mapData } from './ledger'
import { audience, bound, exchangeRefusal, mayHave, type Mode } from './quickBuy'

/**
 * Ten pieces at 300 points each and no cash price, so points, stock and limits can each be made
 * the tightest bound by changing one field.
 */
const terms = (more: Partial<ExchangeTerms>) =>
  ({
    status: 1,
    buyType: 2,
    integralAmount: 300,
    repertoryAmount: 10,
    brandsId: 10001,
    brandsName: '碧泠',
    ...more,
  }) as ExchangeTerms
/**
 * The rule reads days first, then pieces: two in seven days.
 */
const weekly = (alreadyBuyGoodsNum: number) => ({ purchaseLimitType: 1, purchaseLimitRules: '7,2', alreadyBuyGoodsNum })

// 1000 points at 300 each make 3 pieces. With 100 points none is affordable, yet the maximum stays
// 1 and only the text tells. A cash price lifts the points bound, which leaves the stock of 10.
test.each<[Partial<ExchangeTerms>, number, number, string]>([
  [{}, 1000, 3, '积分只够买3件'],
  [{}, 100, 1, '积分不足,无法购买'],
  [{ buyCostPrice: 1 }, 100, 10, '商品只有10件，不能再多了哦'],
  [weekly(0), 9000, 2, '每周限购2件,不能在多了'],
  [weekly(2), 9000, 1, '每周限购2件,已购买2件'],
  [{ purchaseLimitType: 1, purchaseLimitRules: '365,4' }, 9000, 4, '每月限购4件,不能在多了'],
])('%j with %i points: at most %i', (more, scores, max, why) =>
  expect(bound(terms(more), scores)).toEqual({ max, why }),
)

// The first row is both off the shelf and out of stock, and so fixes which reason comes first. All
// rows hold 1000 points: four pieces need 1200, which is refused with `stop` 3, or without an
// action where cash would do.
test.each<[Partial<ExchangeTerms>, Mode, number, unknown]>([
  [{ status: 2, repertoryAmount: 0 }, 'opening', 1, { reason: '商品已下架，无法购买' }],
  [{ repertoryAmount: 2 }, 'exchange', 3, { title: '温馨提示', stop: 2 }],
  [{ integralAmount: 2000 }, 'opening', 1, { title: '积分不足', action: { text: '做任务赚积分' } }],
  [{}, 'exchange', 4, { title: '请修改购买数量', stop: 3 }],
  [{ buyCostPrice: 1 }, 'exchange', 4, { title: '积分不足', action: undefined }],
  [weekly(1), 'exchange', 2, { title: '该商品每周限购2件，您已购买1件', stop: 1 }],
  [
    { purchaseLimitType: 2, purchaseLimitRules: '3', alreadyBuyGoodsNum: 3 },
    'opening',
    1,
    { title: '该商品限购3件，您已购买3件' },
  ],
])('%j, %s %i is refused', (more, mode, count, tip) =>
  expect(exchangeRefusal(terms(more), { scores: 1000 }, { mode, count, early: false })).toMatchObject(tip as object),
)

// Four pieces would need 1200 points and the buyer has none, but in 'buy' mode a cash price skips
// the points check.
test('the cash price needs no points', () =>
  expect(
    exchangeRefusal(terms({ buyCostPrice: 1 }), { scores: 0 }, { mode: 'buy', count: 4, early: false }),
  ).toBeUndefined())

const ranks = {
  purchaseUserLimit: 2,
  purchaseUserLevels: '1,2,3',
  purchaseUserLevelsStr: '总代/VIP/会员',
  purchaseMasterLevels: '1',
  purchaseMasterLevelsStr: '导师',
}
// Grade 1 needs master rank 1 here, while grade 3 passes whatever its rank. In the last row the
// grade belongs to another brand and counts for nothing.
test.each([
  [[{ brandId: 10001, grade: 1, master: 1 }], true],
  [[{ brandId: 10001, grade: 1, master: 0 }], false],
  [[{ brandId: 10001, grade: 3, master: 0 }], true],
  [[{ brandId: 10035, grade: 3, master: 0 }], false],
])('standing %j may have goods for mentors and customers: %s', (brands, may) =>
  expect(mayHave(terms(ranks), { scores: 0, brands: brands as UserBrandInfo[] })).toBe(may),
)

// Rank 0 is missing from the first row's master levels, so '总代' gives way to the rank names; the
// second row includes it and keeps both. The third has three grades but four names, and its short
// form stops at three.
test.each([
  [ranks, '碧泠—VIP/会员会员专享', '碧泠—VIP/会员/导师等会员专享'],
  [{ ...ranks, purchaseMasterLevels: '0,1' }, '碧泠—总代/VIP/会员...会员专享', '碧泠—总代/VIP/会员/导师等会员专享'],
  [
    { purchaseUserLimit: 1, purchaseVelmoraGrade: '1,2,3', purchaseVelmoraGradeStr: '甲/乙/丙/丁' },
    '甲/乙/丙...会员专享',
    '甲/乙/丙/丁等会员专享',
  ],
])('whom goods are for: %#', (more, short, long) => expect(audience(terms(more))).toEqual({ short, long }))

// With a bar in the text the comma no longer separates pictures.
test.each([
  ['a,b|c', 'a,b'],
  ['a,b', 'a'],
])('of the pictures %s the first is %s', (displayPic, first) => expect(pointsGoodsCover({ displayPic })).toBe(first))

// Joining with spaces shows both the order and the presence of rows. Type 6 has a proxy user too,
// but its kind lacks `adviser`, so the sentence is absent; types 9 and 40 have no kind and leave
// the time alone.
test.each<[Partial<ScoreDetail>, string, string]>([
  [{ type: 1, proxyUserId: 4, afterSaleId: 'S1' }, '购物消费', '交易完成 T 77 S1 5 该订单由上级顾问代为下单'],
  [{ type: 6, proxyUserId: 4, remark: '兑换' }, '积分兑换扣除', '扣除成功 T 77 5 兑换'],
  [{ type: 10, remark: '卡' }, '开卡奖励', '交易完成 T 77 5 卡'],
  [{ type: 9 }, '商品退款', 'T'],
  [{ type: 40 }, '其他', 'T'],
])('the ledger entry %j', (more, caption, values) => {
  const { type, items } = mapData({ createTime: 'T', orderId: 77, scoresAfter: 5, remark: '', ...more } as ScoreDetail)
  expect([type, items!.map(({ value }) => value).join(' ')]).toEqual([caption, values])
})

// One `payType` reads differently by kind: 4 adds nothing to kind 3 but names a card for kind 4.
test.each([
  [2, 0, '积分支付'],
  [3, 9, '积分+微信支付'],
  [3, 4, '积分'],
  [4, 4, '筑基卡支付'],
  [4, 0, ''],
  [4, 6, '连连支付'],
])('an order of kind %i paid by %i reads "%s"', (buyType, payType, text) =>
  expect(pointsPayment({ buyType, payType })).toBe(text),
)
