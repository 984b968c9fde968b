// The older pay pages: the cashier, with an amount that it has to ask for.
import { PAY_FOR } from '@/api/payment'
import { usePage } from '@/platform/pages'
import { olderRules } from './offeredWays'
import { OlderPayment } from './olderPayments'
import { useCashier } from './useCashier'

/** `kind`: what is paid for when the opener doesn't say. */
export function useLegacyPay(kind: number) {
  return useCashier({
    rules: olderRules,
    payment: new OlderPayment(usePage().query, kind),
    moneyFirst: true,
    unlimited: kind === PAY_FOR.proposal,
  })
}
