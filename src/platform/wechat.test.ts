// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { payInWeChat, type SignedPayment } from './wechat'

// Only a message with the expected prefix gives true or false. The missing one becomes the text
// 'undefined', which lacks that prefix, so the result is undefined.
test.each([
  ['get_brand_wcpay_request:ok', true],
  ['get_brand_wcpay_request:cancel', false],
  ['get_brand_wcpay_request:fail', false],
  [undefined, undefined],
])('WeChat says %s', async (err_msg, paid) => {
  const invoke = (_: string, __: object, answer: (reply: object) => void) => answer({ err_msg })
  Object.assign(window, { WeixinJSBridge: { invoke } })
  expect(await payInWeChat({} as SignedPayment)).toBe(paid)
})
