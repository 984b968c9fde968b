/*
 * Pins down the rules for card orders, the proof of a transfer and held cards by passing plain
 * records to the functions and comparing what they answer. The order cases share one base order,
 * over which each lays its own fields. Buttons, sentences, deadlines and cashier links are all
 * derived from such an order, so a changed rule shows up as a changed text, number or URL.
 */
import { expect, test } from 'vitest'
import type { CardOrderDetail } from '@/api/cardOrders'
import { limitLines, operationRemark, serviceObstacle } from '../held/heldCard'
import {
  accSub,
  cancelDeadline,
  cardOrderButtons,
  cardOrderDeadline,
  cardPaymentUrl,
  gifts,
  statusDescription,
} from './cardOrder'
import { formatBankAccount, proofProblem } from './proof'

/**
 * An unpaid order of buyer '1', the same user that the button cases ask for. `more` is spread
 * last, so a case's own fields win.
 */
const order = (more: Partial<CardOrderDetail>) =>
  ({
    orderId: 7,
    buyerId: '1',
    status: 0,
    orderType: 0,
    payType: -1,
    multipartPayment: 0,
    replacePay: 0,
    totalMoney: '1000',
    totalAmount: '1000',
    amount: '400.5',
    createTime: '2026-01-01 08:00:00',
    payTime: null,
    ...more,
  }) as CardOrderDetail

test.each([
  [{}, '取消订单 付款', '请在T内支付，过时将自动取消'],
  [{ multipartPayment: 1 }, '取消订单 继续付款', '请在T内支付，过时将自动取消'],
  [{ payType: 13 }, '取消订单 上传打款截图', '请在T内上传打款截图'],
  [
    { payType: 13, refuseRemark: '模糊' },
    '取消订单 上传打款截图',
    '打款未审核通过，原因为：模糊，请在T内重新上传打款截图',
  ],
  [{ status: 7 }, '修改打款截图', '打款截图已上传，请等待审核'],
  [{ status: 1 }, '代客激活 发送激活链接/海报', 'T后将自动激活到您的账户中'],
  [{ status: 1, buyerId: '2' }, '', 'T后将自动激活到您的账户中'],
  [{ status: 2, orderType: 1 }, '', ''],
  [{ status: 6 }, '', '原因为：'],
])('an order %o', (more, buttons, sentence) => {
  // 'T' marks where the time left lands in the sentence. Joined buttons of '' mean none: user '1'
  // gets none on the order of buyer '2', though its sentence stays.
  expect([cardOrderButtons(order(more), '1').join(' '), statusDescription(order(more), 'T')]).toEqual([
    buttons,
    sentence,
  ])
})

test('a proof that was refused after the time to pay can still be sent anew', () => {
  const refused = order({ payType: 13, refuseRemark: '模糊' })
  // The time is dropped only if `left` equals timeLeftText(0), so this also fails if that text
  // stops being '00:00'.
  expect(statusDescription(refused, '00:00')).toBe('打款未审核通过，原因为：模糊，请重新上传打款截图')
})

test('parts have a second day to be paid, but not to be cancelled', () => {
  // 08:00 at UTC+8 is midnight UTC, so the results are whole days after the order was made. The
  // last one is 3: paid two days later, plus one day to activate.
  const days = (until?: number) => (until! - Date.UTC(2026, 0, 1)) / 86_400_000
  const inParts = order({ multipartPayment: 1 })
  expect(
    [
      cardOrderDeadline(order({})),
      cardOrderDeadline(inParts),
      cancelDeadline(inParts),
      cardOrderDeadline(order({ status: 1, payTime: '2026-01-03 08:00:00' })),
    ].map(days),
  ).toEqual([1, 2, 1, 3])
  expect(accSub(inParts.totalAmount, inParts.amount)).toBe('599.50')
})

// cardType=1 comes from replacePay here, as byStore is left out. The $ proves that nothing follows
// paySource unless the order is paid in parts.
test.each([
  [{ orderType: 2, replacePay: 1 }, /index\?.*payBusinessType=10&source=halden&cardType=1&paySource=1$/],
  [
    { orderType: 1, multipartPayment: 1 },
    /indexTimesPay\?.*amount=400.5.*payBusinessType=12.*paySource=2.*TimesPay=true/,
  ],
])('the cashier of %o', (more, url) => expect(cardPaymentUrl(order(more))).toMatch(url))

test.each([
  [0, 3, 700],
  [2, 2, 600],
  [5, 0, 0],
])('gifts in status %i', (status, totalGiftCouponNumber, totalCouponPrice) => {
  // Unpaid, these count 2 × 100 + 1 × 500 = 700 for three coupons; once given, each entry counts
  // once, which makes 600 for two.
  const couponList = [
    { category: 0, price: '100', maxDiscount: '0', couponNum: 2 },
    { category: 1, price: '0', maxDiscount: '500', couponNum: 1 },
  ]
  expect(gifts(order({ status, couponList }))).toEqual({ totalGiftCouponNumber, totalCouponPrice })
})

test.each([
  [{ paymentAccount: '' }, '请填写打款帐号'],
  [{ paymentAccount: '62 22' }, '请正确输入打款账号'],
  [{ paymentTime: '' }, '请选择打款时间'],
  [{ imageList: [] }, '请上传打款截图'],
  [{}, ''],
])('a proof with %o', (more, problem) => {
  // Each case spoils one field of a complete proof; the last spoils none and must give ''.
  expect(
    proofProblem({ paymentAccount: '6222', paymentTime: '2026-01-01', paymentRemark: '', imageList: ['a'], ...more }),
  ).toBe(problem)
})

// The first two rows differ in isRefund alone, and undefined means that nothing stands in the way.
test.each([
  [0, 3, 0, 0, 'package'],
  [1, 3, 0, 0, 'usedUp'],
  [0, 1, 1, 0, undefined],
  [0, 2, 0, 1, undefined],
])('package %i, group %i, unlimited %i, left %i', (isRefund, _serviceType, amountType, lastAmount, why) => {
  expect(serviceObstacle({ isRefund }, { _serviceType, amountType, lastAmount, isActivation: 1 })).toBe(why)
})

test('texts out of odd records', () => {
  expect(formatBankAccount('12 34567890123')).toBe('1234 5678 9012 3')
  // JSON without a remark, a JSON null and text that isn't JSON must all give '' instead of
  // throwing.
  expect(['{"remark":"好"}', '{}', 'null', '好'].map(operationRemark)).toEqual(['好', '', '', ''])
  expect(limitLines({ useLimit: 2, shopLimit: 2 }, { storeCity: '杭州', storeName: '' })).toEqual([
    '限2人用 | 仅杭州可用',
  ])
})
