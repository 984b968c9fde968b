import { computed, shallowRef, type WritableComputedRef } from 'vue'
import { storage } from '@/common/storage'
import { removeStorage } from '@/platform/storage'

/** What belongs to the person who is logged in: it goes when they go. */
const PERSONAL = [
  'access_token', 'refresh_token', 'expries_in', 'user_info', 'requestGroup', 'addressList', 'addressCur', 'myFigures',
  'cart', 'len', 'haldenLen', 'brandCartList', 'brandOrderList', 'orderCouponData', 'orderAttempt', 'openPayments', 'cartMessage',
  'brandsId', 'subUserId', 'customer', 'defaultCustomerId', 'serviceAppointment', 'downloadReport',
]
/** The same, under names that are read without the wrapper. */
const PLAIN = ['isPlatformManager', 'showAsset', 'showTeam']
const resets = new Map<string, () => void>()

/** A value that survives a restart. Give it a new value to keep it; changes inside a record aren't seen. */
export function saved<T>(name: string, empty: T): WritableComputedRef<T> {
  const found = storage.getByName<T>(name)
  const kept = shallowRef<T>(Array.isArray(found) ? found as T : found.dateTime === undefined ? empty : found.value as T)
  resets.set(name, () => { kept.value = empty })
  return computed({
    get: () => kept.value,
    set(value) {
      kept.value = value
      storage.setStore({ key: name, value, type: 'sync' })
    },
  })
}

/** Leaves nothing of the former user on the phone, whether or not its store is loaded. */
export function forgetPerson() {
  for (const name of PERSONAL) {
    storage.removeStore({ key: name, type: 'sync' })
    resets.get(name)?.()
  }
  PLAIN.forEach(removeStorage)
}
