// The browser's own way to Alipay, for pages without a cashier.
import { financePayForAnotherApi, PAY_WAY, type Payment } from '@/api/payment'
import { API_BASE } from '@/common/project'
import { leaveForAddress } from '@/platform/addresses'
import { isFused, notBegun } from './payChannels'
import { note, paysAgain } from './payOutcome'

/** Alipay in a browser: resolves when the browser is on its way to the payment page, or the user has thought better of it. */
export async function ali(payment: Payment) {
  const { orderId, payBusinessType, payMoney } = payment
  const asked = { orderId: String(orderId), payBusinessType: String(payBusinessType), payMoney }
  // Whoever comes back can be here before the server has heard of the money.
  if (!(await paysAgain(asked))) return
  const payWay = (await isFused(Number(payBusinessType), orderId)) ? PAY_WAY.fusedAlipay : payment.payWay
  const reply = await financePayForAnotherApi({ ...payment, payWay })
  const page =
    Number(payWay) === PAY_WAY.fusedAlipay
      ? String(reply.data)
      : `${API_BASE}/finance/third-payment/wap/page/${encodeURIComponent(String(reply.data))}`
  if (!leaveForAddress(page)) throw notBegun('支付页面打不开，没有扣款')
  note(asked, 'lost')
}
