import type { BankCard } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { nav, pageValue } from '@/platform/pages'

/** The id of the card that is chosen for the page; its number isn't kept on the phone. */
export const chosenCard = pageValue<Id>('bankCard', '')

export async function handBackCard({ id }: BankCard) {
  chosenCard.give(id)
  await nav.back()
}
