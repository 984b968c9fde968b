/*
 * Checks the rules that lists and pages of orders share: status text and buttons, delivery
 * promises, early pick-up, services, buying again, prices and the note about a foundation card.
 * The cases lay changed fields over one small order or line, so each row shows just what makes the
 * difference. Today's date is passed in where it matters, which keeps the results the same on
 * every day.
 */
import { describe, expect, test } from 'vitest'
import {
  buyAgain,
  cardGoods,
  deliveryText,
  isEarly,
  linePrice,
  mayAskService,
  orderMoney,
  prepareOrder,
  spotMsg,
} from './orderModel'

const line = { goodsId: 501, count: 2 }
const order = { id: 1, status: 1, newStatus: 1, subStatus: 10, orderGoods: [line, { ...line, count: 1 }] }

// The status stays 1 in all rows, so text, stamp and buttons follow newStatus and, for a paid
// order, subStatus. An unknown subStatus such as 99 shows nothing at all. One line with ifAfter 1
// takes away the button that confirms receipt, and exchangeStatus 1 puts the exchange in place of
// picking up, while 2 changes nothing.
test.each([
  [{ newStatus: 0 }, '待付款', 'dfk', ['取消订单', '付款']],
  [{ newStatus: 1, subStatus: 10 }, '待发货', 'fk', []],
  [{ newStatus: 1, subStatus: 11 }, '部分发货', 'fk', []],
  [{ newStatus: 1, subStatus: 20 }, '待提货', 'fk', ['提货']],
  [{ type: 2, newStatus: 1, subStatus: 20 }, '待提货', 'fk', ['提货']],
  [{ newStatus: 1, subStatus: 30 }, '排单中', 'fk', ['取消排单']],
  [{ newStatus: 1, subStatus: 31 }, '部分排单', 'fk', []],
  [{ newStatus: 1, subStatus: 99 }, '', '', []],
  [{ newStatus: 2 }, '待收货', 'sh', ['查看物流', '确认收货']],
  [{ newStatus: 2, orderGoods: [line, { ...line, ifAfter: 1 }] }, '待收货', 'sh', ['查看物流']],
  [{ newStatus: 3 }, '已完成', 'cg', ['查看物流']],
  [{ newStatus: 4 }, '已关闭', 'gb', ['删除订单']],
  [{ newStatus: 5 }, '已取消', 'qx', ['删除订单']],
  [{ newStatus: 6 }, '已退款', 'tk', ['删除订单']],
  [{ newStatus: 7 }, '部分发货', 'sh', ['查看物流']],
  [{ newStatus: 1, subStatus: 20, exchangeStatus: 1 }, '待提货', 'fk', ['换货中']],
  [{ newStatus: 2, exchangeStatus: 2 }, '待收货', 'sh', ['查看物流', '确认收货']],
])('%o reads "%s"', (state, statusText, stamp, buttons) => {
  const shown = prepareOrder({ ...order, ...state })
  expect(shown).toMatchObject({ statusText, signUrl: stamp && `/static/images/order-status-${stamp}.png`, buttons })
})

// The first brand has 2 + 1 pieces and the second 2, which makes 5. The order's own orderGoods are
// taken out so that only the brands can supply them.
test('pieces are counted over all brands', () => {
  const { orderGoods, ...head } = order
  expect(prepareOrder({ ...head, orderGoodsBrandsVO: [{ orderGoods }, { orderGoods: [line] }] }).allCount).toBe('5')
})

// The first character is a flag, not part of the hour: '015:00,1' is flag 0, 15:00, and a closing
// 1 that adds the note on weekends and holidays. After flag 1 the rest is shown as it stands, and
// a lone 0 falls back to 15.
test.each([
  ['015:00,1', '15点前下单当天发货，15\n点后的订单次日发货周末及法定节假日顺延'],
  ['018:00,0', '18点前下单当天发货，18\n点后的订单次日发货'],
  ['0', '15点前下单当天发货，15\n点后的订单次日发货'],
  ['1本周五发货', '本周五发货'],
  [null, ''],
])('%s is sent: %s', (message, text) => expect(spotMsg(message)).toBe(text))

// The second argument is the list's own message and steps in when the goods have none. Unlike
// spotMsg, this text has no line break.
test('an empty rule promises only what the list says', () => {
  const silent = { count: 1, spotDeliveryTypeMsg: '' }
  expect([deliveryText(silent), deliveryText(silent, '0')]).toEqual(['', '15点前下单当天发货，15点后的订单次日发货'])
})

// The second date of prepareDeliveryTime is the planned day. Picking up is early up to and
// including that day, and one such line makes the whole order early.
describe('taking delivery', () => {
  const ahead = { ...line, presellOn: 1, prepareDeliveryTime: '2025-03-01,2025-03-10,1' }
  test.each([
    ['no goods sold ahead', [line], '2025-03-01', false],
    ['the day before', [line, ahead], '2025-03-09', true],
    ['the planned day itself', [ahead], '2025-03-10', true],
    ['the day after', [ahead], '2025-03-11', false],
    ['an unknown day', [{ ...ahead, prepareDeliveryTime: '' }], '2025-03-01', false],
  ])('%s', (_, lines, today, early) => expect(isEarly(lines, today)).toBe(early))
})

// An undefined canAfterSale overwrites the 1 of the base line, since spreading copies undefined
// too. It stands for a line that doesn't tell, which still allows a service, whereas 0 forbids it.
test.each([
  ['paid', {}, {}, true],
  ['unpaid', { newStatus: 0 }, {}, false],
  ['partly shipped', { subStatus: 11 }, {}, false],
  ['partly shipped, bought as a newcomer', { subStatus: 11, oneBuyPromotionId: 7 }, {}, true],
  ['not for these goods', {}, { canAfterSale: 0 }, false],
  ['of the points mall', {}, { canAfterSale: undefined }, true],
  ['of the points mall, asked for already', {}, { canAfterSale: undefined, ifAfter: 1 }, false],
  ['of the points mall, cancelled', { newStatus: 5 }, { canAfterSale: undefined }, false],
  ['an order of kind 4', { type: 4 }, {}, false],
])('a service can be asked for: %s', (_, state, more, may) => {
  expect(mayAskService({ ...order, ...state }, { ...line, canAfterSale: 1, ...more })).toBe(may)
})

test('only goods that may still be bought go into the cart again, with their engraving', () => {
  const lines = [
    { ...line, id: 1, skuCode: 'a', isLettering: 1, letteringMsg: '平安' },
    { ...line, id: 2, skuCode: 'b', isLettering: 0, letteringMsg: '旧的' },
    { ...line, id: 3, skuCode: 'c' },
  ]
  const answers = [
    { orderGoodsId: '3', isBuy: true, status: 1 },
    { orderGoodsId: '2', isBuy: true, status: 0 },
  ]
  expect(buyAgain(lines, answers)).toEqual([
    { id: 501, skuCode: 'a', amount: 2, letteringMsg: '平安' },
    { id: 501, skuCode: 'b', amount: 2, letteringMsg: '' },
  ])
})

test.each([
  [{ scoreAmount: null, price: '12.50' }, '￥12.50'],
  [{ scoreAmount: 300, price: '0.00' }, '300积分'],
  [{ scoreAmount: 300, price: '9.90' }, '300积分+￥9.90'],
])('%o costs %s', (goods, text) => expect(linePrice(goods)).toBe(text))

// The fee counts only in some states: 100.00 + 9.5 = 109.50 when paid with payType 5, or unpaid
// with type 1. For type 2 it is the tax in paymentInfoVO that is added, and only while unpaid, so
// 9.5 is ignored there.
test.each([
  [{ status: 2, payType: 5 }, '109.50'],
  [{ status: 2, payType: 1 }, '100.00'],
  [{ status: 0, payType: 5 }, '100.00'],
  [{ status: 0, type: 1 }, '109.50'],
  [{ status: 0, type: 2, paymentInfoVO: { tax: '0.20' } }, '100.20'],
  [{ status: 2, type: 2, paymentInfoVO: { tax: '0.20' } }, '100.00'],
])('with a fee of 9.5, %o costs %s', (state, text) =>
  expect(orderMoney({ totalMoney: '100.00', tax: '9.5', ...state })).toBe(text),
)

test('a broken note about a foundation card marks nothing', () => {
  expect(cardGoods('{"usedGoods":{"goodsId":5,"usedAmount":2}}')).toEqual({ goodsId: 5, usedAmount: 2 })
  // Cut-off JSON, empty text and null all give undefined instead of throwing.
  expect([cardGoods('{'), cardGoods(''), cardGoods(null)]).toEqual([undefined, undefined, undefined])
})
