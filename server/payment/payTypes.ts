import { PAID_BY, PAY_TYPE } from '@/api/payment'

/** Orders name the way of payment by other numbers than payments do. What isn't here is one of WeChat's channels. */
const PAY_TYPES: Record<number, number | undefined> = {
  [PAID_BY.storedValue]: PAY_TYPE.storedValue,
  [PAID_BY.alipay]: PAY_TYPE.alipay,
  [PAID_BY.fusedAlipay]: PAY_TYPE.alipay,
  [PAID_BY.points]: PAY_TYPE.points,
  [PAID_BY.payPal]: PAY_TYPE.payPal,
  [PAID_BY.quickPay]: PAY_TYPE.quickPay,
}
/** In percent. PayPal takes it on top of the order's sum. */
export const PAYPAL_FEE = 4
export const feeOf = (way: number | null, total: number) =>
  way === PAID_BY.payPal ? Math.round((total * PAYPAL_FEE) / 100) : 0

export const payTypeOf = (way: number | null | undefined) =>
  typeof way === 'number' ? (PAY_TYPES[way] ?? PAY_TYPE.wechat) : null
