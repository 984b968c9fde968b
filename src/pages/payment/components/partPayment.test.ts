import { expect, test } from 'vitest'
import { cleanAmount, refusePart } from './partPayment'

test.each([
  ['12.345', '12.34'], ['12.', '12.'], ['1.2.3', '1.2'], ['0012', '12'], ['00.5', '0.5'], ['01', '01'], ['000', '0'], ['a12', ''], ['-5', ''], ['12元', '12'], ['', ''],
])('"%s" is kept as "%s"', (typed, kept) => expect(cleanAmount(typed)).toBe(kept))

test.each([
  ['', undefined, '请输入付款金额'], ['100', undefined, '请选择支付方式'], ['0', 'wxPay', '最低付款金额0.01'], ['6000.01', 'wxPay', '最高付款金额6000'],
  ['6000', 'wxPay', undefined], ['0.01', 'wxPay', undefined],
])('%s of 6000 by %s: %s', (amount, way, refusal) => expect(refusePart(amount, '6000', way)).toBe(refusal))
