/*
 * Checks the wording and arithmetic of the earnings: list rows and details, ledger titles, the
 * bill's form, order states, totals and periods. The tables give the inputs first and the expected
 * result last. The helpers are called directly with literal records, and the period helper is
 * handed its day, so the outcome doesn't hang on today's date.
 */
import { expect, test } from 'vitest'
import { billProblem } from './bills'
import { commissionDetail, commissionRecord } from './commission'
import { conditionList, earningsRemark, ledgerTitle, revenueTitle } from './incomeTypes'
import { revenueStatus, totalPrice } from './revenue'
import { shortAreaName, periodUntilToday } from './turnover/turnover'

/**
 * The base that the cases override: a share of an order, but without `orderId`, so that a case has
 * to add one to get the order rows.
 */
const record = { id: 1, type: 1, status: 0, amount: '12.50', createTime: '2026-03-01 10:00:00', remark: '' }

test.each([
  ['0.50', '+0.50', 'major'],
  ['-0.50', '-0.50', 'danger'],
  ['0.00', '0.00', 'danger'],
])('%s is listed as %s', (amount, shown, amountColor) => {
  expect(commissionRecord({ ...record, amount })).toMatchObject({ amount: shown, amountColor })
})

// The last column lists the labels after state and time, joined by spaces, so it checks their
// order as well as their presence. '580.00' brings the 筑基卡支付 row, '0.00' leaves it out.
test.each([
  [
    { orderId: 7, useFCardGoodsMoney: '580.00' },
    '奖励成功',
    '订单号 订单金额 筑基卡支付 会员类型 会员名 手机号 支付用户ID 备注 订单商品',
  ],
  [
    { type: 5, orderId: 7, useFCardGoodsMoney: '0.00' },
    '退款成功',
    '订单号 订单金额 会员类型 会员名 手机号 支付用户ID 备注 订单商品',
  ],
  [{ type: 3, status: 4 }, '提现审批拒绝', '拒绝理由 提现银行 提现卡号 提现户主 提现时间 备注'],
  [{ type: 3, status: 3 }, '提现待处理', '提现银行 提现卡号 提现户主 提现时间 备注'],
  [{ type: 4, status: 1 }, '订单未完成', '备注'],
])('the detail of %o', (more, state, rest) => {
  // The first row is the state; the second, the time, is skipped.
  const [first, , ...rows] = commissionDetail({ ...record, ...more }).items!
  expect([first!.value, rows.map(({ key }) => key).join(' ')]).toEqual([state, rest])
})

// Type 5 is the case where the two titles part; 17 stands for a code without a name.
test.each([
  [15, 1, '服务推荐分佣', '服务推荐分佣'],
  [24, 2, '服务奖励', '服务奖励'],
  [5, 0, '订单分佣退款', '客户购物退款'],
  [4, 0, '推荐人奖励', '推荐人奖励'],
  [17, 0, '其他', '其他'],
])('type %i with business %i', (type, businessType, ledger, revenue) => {
  expect([ledgerTitle({ type, businessType }), revenueTitle({ type, businessType })]).toEqual([ledger, revenue])
})

test('the filter has no refund of a withdrawal, and a share is called a refund only when it is one', () => {
  // 4 and 7 are the gaps. The order is sure, because an object's integer keys are listed in
  // ascending order, however they were written.
  expect(conditionList.map(({ value }) => value).slice(0, 8)).toEqual([0, 1, 2, 3, 5, 6, 8, 9])
  expect([earningsRemark(1, '5.00'), earningsRemark(1, '-5.00')]).toEqual(['', '订单退款，扣除收益'])
})

test.each([
  ['2026-03-02', 'a@b.cn', '开始日期不能大于结束日期'],
  ['2026-03-01', '', '请输入邮箱'],
  ['2026-03-01', 'a@b', '邮箱格式不正确'],
  ['2026-03-01', 'a.b+c@d-e.com.cn', ''],
])('a bill from %s to "%s"', (startTime, email, problem) => {
  expect(billProblem({ startTime, endTime: '2026-03-01' }, email)).toBe(problem)
})

// The second number counts only in state 1: there 0 has no words and gives an empty text, while in
// state 3 the 30 is ignored.
test.each([
  [0, 0, '待付款'],
  [1, 30, '排单中'],
  [1, 0, ''],
  [3, 30, '已完成'],
  [7, 0, '部分发货'],
])('order state %i/%i', (status, sub, text) => {
  expect(revenueStatus(status, sub)).toBe(text)
})

// Binary fractions make 0.1 + 0.2 slightly more than 0.3. The second case has no share, which
// counts as zero.
test('the parts of an earning add up exactly', () => {
  expect([totalPrice({ performanceMoney: '0.1', shareMoney: '0.2' }), totalPrice({ performanceMoney: '3' })]).toEqual([
    '0.30',
    '3.00',
  ])
})

// 2026-03-01 is a Sunday and still belongs to the week begun on Monday, 23 February; the day after
// starts its own.
test.each([
  ['week', '2026-03-01', '2026-02-23'],
  ['week', '2026-03-02', '2026-03-02'],
  ['month', '2026-03-31', '2026-03-01'],
  ['quarter', '2026-06-30', '2026-04-01'],
  ['year', '2026-06-30', '2026-01-01'],
] as const)('the %s of %s begins on %s', (type, today, startTime) => {
  // Without a zone the text is read as local time, so the day is the same wherever the test runs.
  expect(periodUntilToday(type, new Date(`${today}T12:00`))).toEqual({ startTime, endTime: today })
})

test('a district goes by the last part of its name', () => {
  // The second name has twelve characters after the dash; ten are kept before the dots.
  expect(['华东-浙江', '华东-一二三四五六七八九十十一'].map(shortAreaName)).toEqual(['浙江', '一二三四五六七八九十...'])
})
