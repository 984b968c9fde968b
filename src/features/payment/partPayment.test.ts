/*
 * Checks that a missing amount is refused before a missing way, and that both limits themselves
 * can be paid.
 */
import { expect, test } from 'vitest'
import { refusePart } from './partPayment'

test.each([
  ['', undefined, '请输入付款金额'],
  ['100', undefined, '请选择支付方式'],
  ['0', 'wxPay', '最低付款金额0.01'],
  ['6000.01', 'wxPay', '最高付款金额6000'],
  ['6000', 'wxPay', undefined],
  ['0.01', 'wxPay', undefined],
])('%s of 6000 by %s: %s', (amount, way, refusal) => expect(refusePart(amount, '6000', way)).toBe(refusal))
