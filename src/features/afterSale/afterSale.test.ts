/*
 * Checks how a refund or an exchange is told to the customer: the sum that comes back, its text
 * with points and money, the buttons for each state, and the parcel to follow.
 */
import { expect, test } from 'vitest'
import { moneyBack, refundText, standing, parcelOf } from './afterSale'

/**
 * Without a discount: 10 × 2 + 0.50 tax + 5 freight = 25.50. With one, the price is taken once and
 * the tax left out: 10 + 5 = 15.
 */
const refund = { price: '10', amount: 2, expressFee: '5', tax: '0.50', discountMoney: '0', useScores: 0 }
test.each([
  ['pieces, freight and tax', refund, 25.5],
  // With a discount the price stands for all pieces.
  ['a discount', { ...refund, discountMoney: '3' }, 15],
  ['no cent too many', { ...refund, price: '0.10', amount: 3, expressFee: '0.00', tax: '0.00' }, 0.3],
])('what comes back: %s', (_, given, sum) => expect(moneyBack(given)).toBe(sum))

test.each([
  [refund, '¥25.50'],
  [{ ...refund, price: '0.00', expressFee: '0.00', tax: '0.00', useScores: 600 }, '1200.00积分'],
  [{ ...refund, price: '9.90', expressFee: '0.00', tax: '0.00', useScores: 900, amount: 1 }, '900.00积分 + ¥9.90'],
  [{ ...refund, price: '0.00', expressFee: '', tax: '' }, '¥0.00'],
  [{ ...refund, price: '' }, '¥--'],
])('%o reads %s', (given, text) => expect(refundText(given)).toBe(text))

// childStatus matters in two states: in 10 any value but 0 takes the withdrawal away, and in 60
// the value 63 rules out another application.
test.each([
  [0, 10, 0, ['撤销申请']],
  [0, 10, 1, []],
  [1, 20, 0, ['填写退货物流']],
  [1, 30, 0, ['修改退货物流']],
  [1, 31, 0, []],
  [2, 40, 0, ['确认收货']],
  [1, 50, 0, []],
  [1, 60, 61, ['再次申请']],
  [2, 60, 62, ['再次申请']],
  [0, 60, 63, []],
])('type %i in status %i, %i: %o', (type, status, childStatus, buttons) => {
  const state = standing({ type, status, childStatus })
  expect(state.buttons).toEqual(buttons)
  expect(state.label && state.why).not.toBe('')
})

const parcels = { id: 'SH1', receiverWaybill: 'A/1', sendWaybill: 'B2' }
// In status 30 the parcel sent back is followed, although the record has a sendWaybill too. The
// slash must arrive encoded.
test.each([
  [30, parcels, 'waybillNum=A%2F1&type=1'],
  [40, parcels, 'waybillNum=B2&type=2'],
  [50, { ...parcels, sendWaybill: '' }, 'waybillNum=A%2F1&type=1'],
])('in status %i the parcel to follow is %o', (status, given, end) =>
  expect(parcelOf({ ...given, status })?.url).toContain(end),
)
test('no parcel, nothing to follow', () =>
  expect(parcelOf({ ...parcels, receiverWaybill: '', sendWaybill: '', status: 20 })).toBeUndefined())
