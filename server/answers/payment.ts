/*
 * Starts payments and answers what a page asks before and after one. Both paying calls go through
 * begin, which normalises the input, lets pay create the ticket and shapes it for the chosen way.
 * The other answers are fixed values or short looks at the brands, the user's payment password and
 * the orders.
 */
import * as api from '@/api/payment'
import { answer, refuse } from '../answer'
import { pay } from '../shop/payments'
import { brands } from '../world/brands'
import type { World } from '../world/world'

type Sent = Record<'payBusinessType' | 'payWay' | 'payMoney' | 'orderId' | 'payPwd', string | number>
const payment = ({ payBusinessType, payWay, payMoney, orderId, payPwd }: Sent) =>
  ({ kind: Number(payBusinessType), way: Number(payWay), amount: String(payMoney), orderId: String(orderId), payPwd: String(payPwd) })

/** PayPal needs the address of its page, the fused channels a record; everybody else the order text. */
function begin(world: World, input: Sent) {
  // pay runs before the way is looked at; without a ticket the answer is null whatever the way.
  const ticket = pay(world, payment(input))
  const way = Number(input.payWay)
  if (!ticket) return null
  return way === 5 ? `${world.origin}/dev/checkout/${ticket}` : way === 12 || way === 13 ? { ticket } : ticket
}
answer(api.pay, (input, world) => begin(world, input))
answer(api.payStore, (input, world) => begin(world, input))

answer(api.paypalTax, () => ({ tax: 4, feeDesUrl: '/static/images/land/manure-wenhao.png' }))
const on = { value: 'on', ext1: 'on' } as const
answer(api.getPayMethod, () => ({
  aliPaySwitch: on, pointsPaySwitch: on, paypalSwitch: on, llpaySwitch: on, wxPaySwitch: on, haldenAppWeixinPay: on, dfPaySwitch: on,
}))
// A company that no brand pays through gets two empty lists, not a refusal.
answer(api.getPayWay, ({ company }) => (brands.some(({ payCompany }) => payCompany === Number(company)) ? { wx: ['8'], zfb: ['2'] } : { wx: [], zfb: [] }))
answer(api.validatePayPwd, ({ pwd }, { user }) => {
  if (!user.payPassword) refuse('未设置支付密码')
  if (String(pwd) !== user.payPassword) refuse('支付密码错误')
})
answer(api.checkOrderOrigin, () => 0)
answer(api.getStoreIdAppid, () => 4)
answer(api.getWeixinOpenid, ({ company }) => ({ openid: `local-openid-${company}`, refresh_token: 'local' }))
answer(api.refreshWxToken, () => ({ openid: 'local-openid', refresh_token: 'local' }))
answer(api.wapPaymentResults, ({ orderId }, world) => {
  if (world.order(orderId).status === 0) refuse('订单未支付')
})
// status is true while the order is unpaid. An unknown id gives false, since undefined isn't 0.
answer(api.checkOrderStatus, ({ orderId }, world) => ({ status: world.orders.find(({ id }) => id === String(orderId))?.status === 0 }))
