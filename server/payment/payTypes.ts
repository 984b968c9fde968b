import { PAID_BY, PAY_TYPE, PAY_WAY } from '@/api/payment'

/** The store chain's orders name the way of payment by other numbers than the cashier does. */
const PAY_TYPES: Record<number, number> = {
  [PAID_BY.storedValue]: PAY_TYPE.storedValue,
  [PAY_WAY.wechat]: PAY_TYPE.wechat,
  [PAY_WAY.fusedWeChat]: PAY_TYPE.wechat,
  [PAY_WAY.alipay]: PAY_TYPE.alipay,
  [PAY_WAY.fusedAlipay]: PAY_TYPE.alipay,
}
export const payTypeOf = (way?: number) => (way === undefined ? null : (PAY_TYPES[way] ?? way))
