import type { BankCard } from '@/api/user'
import { currentPages, nav } from '@/platform/pages'

/** The page below asked for a card: it exposes `bankData`. */
export async function handBack(card: BankCard) {
  const below = currentPages().at(-2)
  if (below?.vm) below.vm.bankData = card
  await nav.back()
}
