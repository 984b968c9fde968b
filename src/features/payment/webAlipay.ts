// The browser's own way to Alipay.
import { financePayForAnotherApi, PAY_WAY, type Payment, type PaymentStart } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { whileLoading } from '@/common/msg'
import { API_BASE } from '@/common/project'
import { leaveForAddress } from '@/platform/addresses'
import { asker, asOwnWork, isOver } from '@/platform/work'
import { isFused, notBegun } from './payChannels'
import { AWAY, note, paysAgain } from './payOutcome'

/** Its page for what the payment request answered: the fused channel answers the address whole. */
export const alipayPage = (reference: PaymentStart, payWay: Id) =>
  Number(payWay) === PAY_WAY.fusedAlipay
    ? String(reference)
    : `${API_BASE}/finance/third-payment/wap/page/${encodeURIComponent(String(reference))}`

/** For pages without a cashier, in the app's own window: resolves when the payment page has taken its place, or the user has thought better of it. */
export async function ali(payment: Payment, paySource?: string) {
  const { orderId, payBusinessType, payMoney } = payment
  const asked = { orderId: String(orderId), payBusinessType: String(payBusinessType), payMoney, paySource }
  // Whoever comes back can be here before the server has heard of the money.
  if (!(await paysAgain(asked))) return
  const payWay = (await isFused(Number(payBusinessType), orderId)) ? PAY_WAY.fusedAlipay : payment.payWay
  await whileLoading(async () => {
    const { data } = await financePayForAnotherApi({ ...payment, payWay })
    // Whoever has gone back meanwhile stays there: nothing is paid yet, though this call counts as a change.
    if (isOver({ page: asker(), changes: false })) return
    const leaving = leaveForAddress(alipayPage(data, payWay))
    if (!leaving) throw notBegun('支付页面打不开，没有扣款')
    note(asked, 'lost', undefined, AWAY)
    // On a slow line he'd tap again.
    await asOwnWork(leaving)
  }, '支付中...')
}
