// The older pay pages: the cashier, with an amount that it has to ask for.
import { PAY_FOR } from '@/api/payment'
import { usePage } from '@/platform/pages'
import { olderRules } from './offeredWays'
import { OlderPayment } from './olderPayments'
import { useCashier } from './useCashier'

/** `kind`: what is paid for when the opener doesn't say. */
export function useLegacyPay(kind: number) {
  const payment = new OlderPayment(usePage().query, kind)
  const amount = () => payment.needPay.value
  return useCashier({
    rules: olderRules,
    payment,
    amount,
    moneyFirst: true,
    unlimited: kind === PAY_FOR.proposal,
    // Nothing is paid before its amount is known.
    refuse: () => (Number(amount()) > 0 ? undefined : '应付金额还没有加载出来，请稍后再试'),
  })
}
