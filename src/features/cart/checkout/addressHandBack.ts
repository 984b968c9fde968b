// The address book works for other flows too: what each of them expects of a chosen or saved address.
import type { Address } from '@/api/address'
import { inBackground } from '@/common/request'
import { addressCur, chosenAddress, GET_ADDRESS_CUR, getAddress } from '@/features/address/address'
import { asOwnWork, type Query } from '@/platform/pages'
import { prepareAgain } from './orderPreparation'

/** The keys that the list passes on to the form. */
export const MODES = ['checkOrder', 'sale', 'isReplace', 'isReservation', 'pageSource'] as const

const given = (value?: string) => !!value && value !== 'undefined'

/** Makes it the current address of whoever has asked for one, and tells the flow. Rejects when the order can't be had with it. */
export async function handBackAddress(address: Partial<Address>, query: Query) {
  const { isReservation, sale, checkOrder, isReplace, pageSource, proxyUserId } = query
  if (!MODES.some((mode) => given(query[mode]))) return void inBackground(() => getAddress({ toDefault: true }))
  if (given(checkOrder) && given(isReplace)) {
    // The user's own stays the same one, as it reads now.
    if (address.id === addressCur.value.id) GET_ADDRESS_CUR(address)
    return void (await prepareAgain({ address }))
  }
  if (!given(proxyUserId)) GET_ADDRESS_CUR(address)
  if (given(isReservation)) (await asOwnWork(import('@/features/booking/draft'))).addToDraft({ addressAsked: true })
  else if (given(sale)) chosenAddress.give(address)
  else if (given(checkOrder)) await prepareAgain()
  else if (pageSource) chosenAddress.give(address)
}

export const isOrder = ({ checkOrder }: Query) => given(checkOrder)
export const isBooking = ({ isReservation }: Query) => given(isReservation)
