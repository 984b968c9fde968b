// What other apps and web pages are handed to take a payment.
import type { PaymentStart } from '@/api/payment'
import { ASKED_BY } from '@/api/payment'
import { encipher } from '@/common/cipher'
import type { Id } from '@/common/endpoint'
import { toQuery } from '@/common/pageUrl'
import { orlData, URL_BASE } from '@/common/project'
import { getPlatform } from '@/platform/device'
import { access_token } from '@/session/user'
import type { PaymentQuery } from './payWays'

/** A page of the mini program, not of ours. */
const CASHIER = '/pages/index/index'

/** Holds the login: it goes to the mini program and nowhere else. */
export function miniProgramPath(
  { payBusinessType, payMoney, orderId, TimesPay, paySource }: PaymentQuery,
  payWay: Id,
  customAmount = payMoney,
) {
  const token = `Bearer ${access_token.value}`
  const sign = encipher(
    Object.entries({
      payBusinessType,
      environment: orlData.environment,
      payWay,
      payMoney: customAmount,
      ...(Number(paySource) === ASKED_BY.pointsOrder ? { orderId, token } : { token, orderId, mix: TimesPay ? 1 : '' }),
      xcx: true,
    })
      .map((pair) => pair.join('='))
      .join('&'),
  )
  return `${CASHIER}?${toQuery({ sign })}`
}

/** The provider's own screen, on either system. */
export const forPlugin = (data: PaymentStart) =>
  getPlatform() === 'ios' ? { ...Object(data), universalLink: `${URL_BASE}ulink/` } : { mpayInfo: data }

/** The quick-pay provider's page for what the payment request answered. */
export const quickPayPage = (reference: PaymentStart, payType: 'app' | 'wap') =>
  `${URL_BASE}api/finance/v2/payment/wap/llpay/${encodeURIComponent(String(reference))}?${toQuery({ payType })}`
