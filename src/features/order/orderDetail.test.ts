/*
 * Checks what an order's page derives from the server's record: sums, discount, payment text,
 * picture and the moment the order moves on. Most cases lay a few changed fields over one shared
 * paid order and compare only the facts that these fields affect. The last ones give deadline the
 * shop's periods directly.
 */
import { expect, test } from 'vitest'
import type { OrderDetail } from '@/api/orders'
import { piecesText } from '@/common/money'
import { orderFacts, deadline, statusImage } from './orderDetail'
import { freightText } from './orderModel'

const line = { id: 1, goodsId: 501, price: '60.00', count: 2, canAfterSale: 1 }
/**
 * Two brands, so that sums by brand and over the order differ: the first comes to 2 × 60.00 + 8.00
 * freight = 128.00, the second to 3 × 0.10 = 0.30.
 */
const order = {
  id: '1',
  status: 1,
  newStatus: 1,
  subStatus: 10,
  goodsMoney: '120.00',
  totalMoney: '128.00',
  paymentInfoVO: { paymentType: 2 },
  payForAnother: 0,
  useFCardGoodsListJson: '',
  orderGoodsBrandsVO: [
    { brandsName: '甲', brandsLogo: '', expressFee: '8.00', orderGoods: [line] },
    {
      brandsName: '乙',
      brandsLogo: '',
      expressFee: '0.00',
      orderGoods: [{ ...line, goodsId: 502, price: '0.10', count: 3 }],
    },
  ],
} as unknown as OrderDetail

test('money by brand, to the cent', () => {
  expect(orderFacts(order).groups.map(({ subtotal }) => subtotal)).toEqual(['128.00', '0.30'])
})

// Two pieces at 300 points and 9.90 make 600 points and 19.80. buyType decides which of the two
// prices counts, and goodsMoney is left undefined so that the sum has to come from the lines.
test.each([
  ['points', 2, 600, '0.00'],
  ['points and money', 3, 600, '19.80'],
  ['money', 4, 0, '19.80'],
])('of goods with two prices only what was paid counts: %s', (_, buyType, points, goodsMoney) => {
  const orderGoods = [{ ...line, name: '', thumPic: '', price: '9.90', scoreAmount: 300 }]
  const bought = {
    ...order,
    type: 2,
    buyType,
    goodsMoney: undefined,
    orderGoodsBrandsVO: [{ expressFee: '0.00', orderGoods }],
  }
  expect(orderFacts(bought)).toMatchObject({ points, goodsMoney })
})

test('what a foundation card paid for counts as goods bought', () => {
  expect(
    orderFacts({ ...order, useFCardGoodsListJson: '{"usedGoods":{"goodsId":"502","usedAmount":2}}' }),
  ).toMatchObject({ foundationPrice: 0.2, goodsMoney: '120.20' })
})

// A discount that is told wins. Otherwise it is worked out: 120.00 + 8.00 - 118.00 = 10.00. The
// last case would come to 112.00 the same way, but orders of the points mall are left out of that
// sum.
test.each([
  ['as told', { discountMoney: '3.00' }, '3.00'],
  ['as the sums say', { expressFee: '8.00', totalMoney: '118.00' }, '10.00'],
  ['none', { expressFee: '8.00' }, ''],
  ['none where points have paid', { totalMoney: '8.00', type: 2 }, ''],
])('what is taken off an order: %s', (_, more, discountMoney) => {
  expect(orderFacts({ ...order, expressFee: '0.00', ...more })).toMatchObject({ discountMoney })
})

// With no goodsMoney and no lines there is nothing to add up, and a dash must show instead of
// 0.00. One line without a count is enough to make the whole number of pieces unknown.
test('what an order does not tell is neither nothing nor free', () => {
  const silent = orderFacts({ ...order, goodsMoney: '', orderGoodsBrandsVO: [] })
  expect([silent.goodsMoney, silent.allCount]).toEqual(['--', '--'])
  expect(piecesText([line, {}])).toBe('--')
  expect(['', '0.00', '8.00'].map(freightText)).toEqual(['￥--', '免运费', '￥8.00'])
})

test.each([
  [{}, '支付宝'],
  [{ payForAnother: 1 }, '支付宝(好友代付)'],
  [{ paymentInfoVO: null }, '其他'],
])('paid by: %o', (payment, text) => expect(orderFacts({ ...order, ...payment }).paymentText).toBe(text))

// Both are refunded orders with the same sub-status; only the last argument, taken from the first
// line's ifAfterSuccess, tells them apart.
test('an order that came back is closed, a refunded one is not', () => {
  expect([statusImage(6, 10, 1), statusImage(6, 10, 0)]).toEqual([
    '/static/images/dengdai4.png',
    '/static/images/dengdai5.png',
  ])
})

/**
 * The offset is written out so that the expected moments don't depend on the time zone of the
 * machine that runs the tests.
 */
const at = (time: string) => Date.parse(`2025-03-10T${time}+08:00`)
const times = { createTime: '2025-03-10 10:00:00', updateTime: '2025-03-10 11:00:00', receivingStartTime: null }
// Periods are in milliseconds. Unpaid: 10:00:00 plus 30 minutes plus 1 second gives 10:30:01.
// Shipped: the count starts from updateTime, 11:00:00 plus an hour and 1 second. A
// receivingStartTime replaces that sum and gets 2 seconds.
test.each([
  ['unpaid', { status: 0 }, at('10:30:01')],
  ['shipped', { status: 2 }, at('12:00:01')],
  ['shipped, with a time of its own', { status: 2, receivingStartTime: '2025-03-10 13:00:00' }, at('13:00:02')],
  ['completed', { status: 3 }, undefined],
])('%s: moves on by itself', (_, state, moment) =>
  expect(deadline({ ...times, ...state }, { cancel: '1800000', finish: 3600000 })).toBe(moment),
)
test("without the shop's periods nothing is promised", () =>
  expect(deadline({ ...times, status: 0 }, {})).toBeUndefined())
