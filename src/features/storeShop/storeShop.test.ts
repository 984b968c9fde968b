/*
 * Checks the rules for a store's goods and orders with tables of cases: what keeps goods from
 * being bought, how far a quantity is cut back, what an order says and offers to whoever looks at
 * it, and how a changed price is worked out. The functions are called directly, with nothing
 * mocked. A case for goods or order sentences names just the fields that differ and spreads them
 * over a base record.
 */
import { expect, test } from 'vitest'
import { bounded } from '@/features/goods/purchase'
import { changedPrice } from './orders/changePrice'
import { statusSentence, storeOrderButtons, storeOrderViewer } from './orders/storeOrder'
import { blockedLines, boundsOf, usedUp, whyNotOffered } from './storeGoods'

/**
 * On sale, without a limit or a promotion, so that a blocked result comes from the fields of the
 * row alone.
 */
const goods = {
  status: 1,
  goodsStatus: 1,
  saleTime: '',
  isLimit: 0,
  limitAmount: 0,
  alreadyBuyNum: 0,
  oneBuyPromotionVO: null,
}

/**
 * `left` is what remains of an allowance of 3: offer(2) has 1 bought already, offer(0) all 3.
 */
const offer = (left: number) => ({ pic: '', allNum: 3, alreadyNum: 3 - left })

test.each([
  [{}, undefined, []],
  [{ status: 2, goodsStatus: 3 }, '商品已售罄 (*╹▽╹*)', ['该商品已下架啦', '该商品已售罄']],
  [{ status: 0, saleTime: '2099-01-01 00:00:00' }, '商品暂未开售，请耐心等待', []],
  [{ status: 0, saleTime: '2020-01-01 00:00:00' }, undefined, []],
  [{ isLimit: 1, limitAmount: 2, alreadyBuyNum: 2 }, 2, ['您的已购已达购买上限，暂无法继续购买']],
  [{ isLimit: 2, limitAmount: 2, alreadyBuyNum: 2 }, 2, []],
  [{ oneBuyPromotionVO: offer(0) }, 3, ['您的已购已达购买上限，暂无法继续购买']],
  [{ oneBuyPromotionVO: offer(2) }, undefined, []],
])('goods with %o', (more, inList, inDetail) => {
  const it = { ...goods, ...more }
  // The first value is a sentence or, where there is none, the size of the allowance that is used
  // up. With `isLimit` 2 the two functions differ on purpose of the table: the 2 is reported, yet
  // no line blocks the purchase.
  expect([whyNotOffered(it) ?? usedUp(it)?.most, blockedLines(it)]).toEqual([inList, inDetail])
})

// With `isLimit` 1 what was bought counts: 3 - 1 leaves 2. With 0 the `limitAmount` is ignored,
// and with 2 one more can be had although 2 of 2 are bought.
test.each([
  [{}, 8, { quantity: 7, tip: '最多只能购买7件' }],
  [{ isLimit: 1, limitAmount: 3, alreadyBuyNum: 1 }, 3, { quantity: 2, tip: '最多可购买2件' }],
  [{ isLimit: 0, limitAmount: 1 }, 3, { quantity: 3 }],
  [{ isLimit: 2, limitAmount: 2, alreadyBuyNum: 2 }, 3, { quantity: 1, tip: '最多可购买1件' }],
  [{ oneBuyPromotionVO: offer(2) }, 3, { quantity: 2, tip: '最多只能购买2件' }],
  // Nobody says how many were had.
  [{ oneBuyPromotionVO: { pic: '', allNum: 2 } }, 3, { quantity: 2, tip: '最多只能购买2件' }],
  [{ oneBuyPromotionVO: offer(0) }, 1, { quantity: 0, tip: '已达到限购件数，不能购买' }],
])('of 7 in stock with %o, %i are asked for', (more, asked, expected) => {
  expect(bounded(asked, boundsOf({ ...goods, ...more }, 7))).toEqual(expected)
})

/**
 * `buyerId` is a string while the viewers' ids are numbers, so the buyer must be recognised across
 * the two types.
 */
const order = { type: 5, status: 20, buyerId: '7', logSource: 0, cancelReason: '打烊', refuseReason: '售完' }
test.each([
  [{}, 7, 1, '取餐时，请提供取餐码给店员进行核销'],
  [{ type: 6 }, 8, 0, '待客户提货'],
  [{}, 8, 1, '请提醒客户提供取餐码进行核销'],
  [{}, 8, 3, ''],
  [{ status: 7, logSource: 1 }, 8, 0, '用户：7取消了订单'],
  [{ status: 7, logSource: 2 }, 7, 0, '门店取消了订单，原因：打烊'],
  [{ status: 11 }, 7, 0, '平台取消了订单，原因：售完'],
])('an order with %o, seen by %i from source %i', (more, userId, source, sentence) => {
  expect(statusSentence({ ...order, ...more }, storeOrderViewer(order, userId, source))).toBe(sentence)
})

test.each([
  ['the buyer, whatever the address says', 7, 1, ['cancel', 'pay'], ['cancel', 'confirm', 'code']],
  ['staff', 8, 5, ['remark', 'cancel', 'changePrice', 'pay'], ['remark', 'cancel', 'confirm']],
  ['whoever has ordered for a customer', 8, 2, ['cancel', 'pay'], []],
])('%s can do with an order, unpaid and paid', (_, userId, source, unpaid, paid) => {
  const viewer = storeOrderViewer(order, userId, source)
  expect([0, 20].map((status) => storeOrderButtons({ status }, viewer))).toEqual([unpaid, paid])
})

// The upper bound is one cent below the price, 12.49. A rate counts in tenths: 12.5 × 0.85 =
// 10.625, rounded to 10.63, which leaves a discount of 1.87.
test.each([
  ['amount', '0.1', { afterMoney: 12.4, discountMoney: 0.1 }],
  ['amount', '12.5', { errTip: '请输入0.01~12.49之间的价格' }],
  ['rate', '8.5', { afterMoney: 10.63, discountMoney: 1.87 }],
  ['rate', '10', { errTip: '请输入0.01~9.99数字' }],
] as const)('12.50 changed by %s %s', (type, typed, expected) => {
  expect(changedPrice(12.5, type, typed)).toEqual(expected)
})

// 0.01 lies within the range that the tip names, but 4 × 0.001 = 0.004 rounds to 0.00, so the
// result has to be checked as well.
test('a rate never brings a price down to nothing', () => {
  expect(changedPrice(4, 'rate', '0.01')).toEqual({ errTip: '请输入0.01~9.99数字' })
})
