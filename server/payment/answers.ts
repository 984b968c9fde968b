/*
 * Starts payments and answers what the app asks around them: methods, fees, the payment password,
 * whether an order is paid, and the user's balance records. Both pay calls run through begin,
 * which evens out the input, lets pay do the work and shapes the resulting ticket for the page
 * that asked. The balance records are read from the wallet's ledger and narrowed to the signed-in
 * user before they are searched or paged.
 */
import { MALL_ORDER } from '@/api/orders'
import * as api from '@/api/payment'
import { PAY_FOR, PAY_WAY } from '@/api/payment'
import { answer, refuse } from '../answer'
import { brands } from '../brands/brands'
import { allOrders } from '../order/orders'
import { paged } from '../paged'
import { doneOnce } from '../repeats'
import { timeText, yuan } from '../units'
import { allEntries } from '../wallet/ledger'
import type { World } from '../world'
import { pay } from './payments'
import { PAYPAL_FEE } from './payTypes'

/**
 * Values may come as text or as numbers; payment settles each on one type.
 */
type Sent = Record<'payBusinessType' | 'payWay' | 'payMoney' | 'orderId' | 'payPwd' | 'payType', string | number> & {
  mix?: string | number
}
/**
 * A missing mix becomes NaN and so means paying in full; only 1 asks for a part.
 */
const payment = ({ payBusinessType, payWay, payMoney, orderId, payPwd, mix }: Sent) => ({
  kind: Number(payBusinessType),
  way: Number(payWay),
  amount: String(payMoney),
  orderId: String(orderId),
  payPwd: String(payPwd),
  inParts: Number(mix) === 1,
})

/** In a wallet's own browser, whoever was sent a store's link pays these kinds without a login. */
const BY_LINK: number[] = [
  PAY_FOR.mallOrder,
  PAY_FOR.card,
  PAY_FOR.renewal,
  PAY_FOR.storeVisit,
  PAY_FOR.staffOrder,
  PAY_FOR.storeGoods,
]
/**
 * The ways to pay that can open without a login from a link.
 */
const WALLETS: number[] = [
  PAY_WAY.wechat,
  PAY_WAY.alipay,
  PAY_WAY.miniProgram,
  PAY_WAY.fusedWeChat,
  PAY_WAY.fusedAlipay,
]

/** PayPal needs the address of its page, the fused channels a record; everybody else the order text. */
function begin(world: World, input: Sent, forFriend = false) {
  const way = Number(input.payWay)
  // All three must hold: not the app, a wallet's way to pay, and a kind from BY_LINK. Stored value
  // is therefore never paid by link.
  const byLink = input.payType !== 'app' && WALLETS.includes(way) && BY_LINK.includes(Number(input.payBusinessType))
  const asked = { ...payment(input), forFriend: forFriend || byLink }
  // A part leaves its order open, so nothing else would refuse the same request when it comes again.
  if (asked.inParts && way === PAY_WAY.storedValue)
    return doneOnce(world, { partOf: asked.orderId, amount: asked.amount }, () => pay(world, asked))
  const ticket = pay(world, asked)
  // No ticket means there is no page or wallet to open.
  if (!ticket) return null
  // Outside the app the fused channels need an address, so this comes before the jsapi case, which
  // would otherwise answer first.
  if (input.payType !== 'app' && (way === PAY_WAY.fusedWeChat || way === PAY_WAY.fusedAlipay))
    return `${world.origin}/dev/checkout/${ticket}`
  // Signed for WeChat's own browser.
  if (input.payType === 'jsapi')
    return { appid: 'local', timestamp: '0', noncestr: 'local', package: ticket, signType: 'MD5', paySign: 'local' }
  // What remains is PayPal, which gets an address, the fused channels in the app, which get a
  // record, and the others, which get the bare ticket.
  return way === PAY_WAY.payPal
    ? `${world.origin}/dev/checkout/${ticket}`
    : way === PAY_WAY.fusedWeChat || way === PAY_WAY.fusedAlipay
      ? { ticket }
      : ticket
}
answer(api.pay, (input, world) => begin(world, input))
// Sets forFriend whatever the kind or way to pay.
answer(api.payStore, (input, world) => begin(world, input, true))

const feeLines = [
  `1. 使用 PayPal 付款，按订单金额的 ${PAYPAL_FEE}% 收取手续费；`,
  '2. 手续费由 PayPal 在付款时一并收取；',
  '3. 使用国内支付方式不收手续费。',
]
/**
 * Lines sit 60 apart, at 50, 110 and 170, inside a height of 240; a fourth at 230 would just fit.
 */
const feePicture = `<svg xmlns="http://www.w3.org/2000/svg" width="700" height="240" font-family="sans-serif" font-size="27" fill="#555">${feeLines
  .map((line, row) => `<text x="16" y="${50 + row * 60}">${line}</text>`)
  .join('')}</svg>`
// The picture must be encoded because the # of its colour would otherwise end the data address.
answer(api.paypalTax, () => ({ tax: PAYPAL_FEE, feeDesUrl: `data:image/svg+xml,${encodeURIComponent(feePicture)}` }))
const on = { value: 'on', ext1: 'on' } as const
answer(api.getPayMethod, () => ({
  aliPaySwitch: on,
  pointsPaySwitch: on,
  paypalSwitch: on,
  llpaySwitch: on,
  wxPaySwitch: on,
  haldenAppWeixinPay: on,
  dfPaySwitch: on,
}))
// A company that no brand uses gets empty lists, so no way to pay is offered.
answer(api.getPayWay, ({ company }) =>
  brands.some(({ payCompany }) => payCompany === Number(company)) ? { wx: ['8'], zfb: ['2'] } : { wx: [], zfb: [] },
)
answer(api.validatePayPwd, ({ pwd }, { user }) => {
  // Tested first, so that a user without a password is told so and not that it was wrong.
  if (!user.payPassword) refuse('未设置支付密码')
  if (String(pwd) !== user.payPassword) refuse('支付密码错误')
})
answer(api.checkOrderOrigin, () => 0)
answer(api.getStoreIdAppid, () => 4)
answer(api.getWeixinOpenid, ({ company }) => ({ openid: `local-openid-${company}`, refresh_token: 'local' }))
answer(api.checkOrderStatus, ({ orderId }, world) =>
  allOrders(world).find(({ id }) => id === String(orderId))?.status === MALL_ORDER.unpaid ? {} : { status: true },
)
// The link names who asks; an order's number alone shows nobody's sum.
answer(api.payForAnother, ({ orderId, userId }, world) => {
  // An unknown order and a user who doesn't belong to it get the same refusal.
  const { total } =
    allOrders(world).find(
      ({ id, buyerId, proxyUserId }) => id === String(orderId) && [buyerId, proxyUserId].includes(String(userId)),
    ) ?? refuse('订单不存在')
  return { totalMoney: yuan(total), type: 0 }
})

const records = (world: World) =>
  allEntries(world)
    .filter(({ userId, account }) => userId === world.user.id && account === 'balance')
    .map(({ id, type, amount, at, orderId, after }) => ({
      id,
      type,
      amount: yuan(amount),
      createTime: timeText(at),
      orderId: orderId || undefined,
      balance: yuan(after),
    }))
// A type of 0 or none keeps all records. Filtering comes before paging, so the total counts only
// the chosen type.
answer(api.getPointRecords, ({ type, page, limit }, world) =>
  paged(
    records(world).filter((record) => !Number(type) || record.type === Number(type)),
    page,
    limit,
  ),
)
// The search covers the user's own records, so another user's id is refused like an unknown one.
answer(
  api.getPointRecord,
  ({ id }, world) => records(world).find((record) => record.id === Number(id)) ?? refuse('记录不存在'),
)
// A top-up belongs to no order and gets pay's result directly, without begin's shaping.
answer(api.rechargePoints, ({ amount, payWay }, world) =>
  pay(world, { kind: PAY_FOR.topUp, way: Number(payWay), amount, orderId: '', payPwd: '' }),
)
