// The address book works for other flows too: what each of them expects of a chosen or saved address.
import type { Address } from '@/api/address'
import { inBackground } from '@/common/request'
import { addressCur, addressList, chosenAddress, GET_ADDRESS_CUR, getAddress } from '@/features/address/address'
import type { Query } from '@/platform/pages'
import { renewOrder } from './orderPreparation'
import { openOrder } from './useOrder'

/** The keys that the list passes on to the form. */
export const MODES = ['checkOrder', 'sale', 'isReplace', 'isReservation', 'pageSource'] as const

const given = (value?: string) => !!value && value !== 'undefined'

/** Makes it the current address of whoever has asked for one, and tells the flow. Rejects when the order can't be had with it. */
export async function handBackAddress(address: Partial<Address>, query: Query) {
  if (!MODES.some((mode) => given(query[mode]))) return void inBackground(() => getAddress({ toDefault: true }))
  // It may just have been corrected.
  addressList.value = addressList.value.map((one) => (one.id === address.id ? { ...one, ...address } : one))
  // What is chosen for a customer leaves the user's own as it is.
  const before = isOrder(query) ? openOrder.given() : undefined
  const isOwn = !given(query.proxyUserId) && !before?.owner.subUserId
  if (isOwn || address.id === addressCur.value.id) GET_ADDRESS_CUR(address)
  if (!before) return void chosenAddress.give(address)
  const order = { ...before, address }
  openOrder.give(order)
  const renewed = await renewOrder(order)
  // Whoever has gone back by now, or chosen again, has another order before him, which asks for itself.
  if (openOrder.given() === order) openOrder.give(renewed)
}

export const isOrder = ({ checkOrder }: Query) => given(checkOrder)
export const isBooking = ({ isReservation }: Query) => given(isReservation)
