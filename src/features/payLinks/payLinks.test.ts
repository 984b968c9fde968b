/*
 * Checks the rules that decide what a payer by link sees and sends: how an order's status code is
 * read, which amounts are accepted and how a WeChat payment gets its signature. The functions are
 * called directly with plain values, and the signing with a key really computes the MD5.
 */
import { expect, test } from 'vitest'
import { amountProblem, linkedOrderState } from './linkedOrder'
import { signedForWeChat } from './signed'

// The same code can mean different things by kind: 5 is closed for kind 20 and paid for kind 25.
test.each([
  [16, { unpaid: [60], paid: [70, 80, 12, 14, 30], closed: [40, 43, 44, 50] }],
  [20, { unpaid: [0], paid: [3, 8], closed: [4, 5, 6] }],
  [25, { unpaid: [0], paid: [20, 5], closed: [7, 9, 11] }],
  [10, { unpaid: [0], paid: [1, 2], closed: [3, 4, 5, 7] }],
])('an order of kind %i is read by its own codes', (payBusinessType, states) => {
  const isVisit = payBusinessType === 16
  for (const [state, codes] of Object.entries(states))
    for (const status of codes)
      expect(linkedOrderState({ payBusinessType, status, isVisit }), `status ${status}`).toBe(state)
})

// '.' isn't empty but gives NaN, which fails the comparison with 0.01 and so gets the message for
// the minimum.
test.each([
  ['', '请输入付款金额'],
  ['0', '最低0.01'],
  ['.', '最低0.01'],
  ['0.01', ''],
  ['999999.99', ''],
  ['1000000', '最大限制999999.99'],
])('the amount "%s"', (amount, problem) => expect(amountProblem(amount)).toBe(problem))

test("the server's signature is taken; a key is used only without one, and isn't passed on", async () => {
  const start = { appid: 'a', timestamp: '1', noncestr: 'n', prepayid: 'p', key: 'k' }
  const payment = { appid: 'a', timestamp: '1', noncestr: 'n', package: 'prepay_id=p', signType: 'MD5' }
  // toEqual would fail on an additional `key`, so this also proves that it is left out.
  expect(await signedForWeChat({ ...start, paySign: 'theirs' })).toEqual({ ...payment, paySign: 'theirs' })
  expect(await signedForWeChat(start)).toEqual({ ...payment, paySign: 'E5BFD65B680F280B132D3B0A334F3A20' })
})
