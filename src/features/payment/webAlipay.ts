import { checkOrderOrigin, financePayForAnotherApi, FUSED_ORIGIN, PAY_FOR, PAY_WAY, type Payment } from '@/api/payment'
import { API_BASE } from '@/common/project'
import { leaveForAddress } from '@/platform/addresses'
import { notBegun } from './payChannels'

/** Alipay in a browser: resolves when the browser is on its way to the payment page. */
export async function ali(payment: Payment) {
  const kind = Number(payment.payBusinessType)
  const fused =
    kind === PAY_FOR.card ||
    (kind === PAY_FOR.mallOrder && (await checkOrderOrigin({ orderId: payment.orderId })).data === FUSED_ORIGIN)
  const payWay = fused ? PAY_WAY.fusedAlipay : payment.payWay
  const reply = await financePayForAnotherApi({ ...payment, payWay })
  const page =
    Number(payWay) === PAY_WAY.fusedAlipay
      ? String(reply.data)
      : `${API_BASE}/finance/third-payment/wap/page/${encodeURIComponent(String(reply.data))}`
  if (!leaveForAddress(page)) throw notBegun('支付页面打不开，没有扣款')
  return reply
}
