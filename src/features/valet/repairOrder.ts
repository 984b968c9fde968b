// The goods of an order that staff make up for a customer, on their way from the goods' page back to the order's.
import { ref } from 'vue'
import type { CartGroup } from '@/features/cart/brandCart'
import { chosenHere, saved } from '@/session/saved'

export const repairOrder = chosenHere<CartGroup[]>('repairOrder', [])
export const setRepairOrder = (groups: CartGroup[]) => void (repairOrder.value = groups)

/** True at every start, whatever was stored. */
export const isRepairOrder = ref(true)
const stored = saved('isRepairOrder', true)
export const setisRepairOrder = (flag: boolean) => void (isRepairOrder.value = stored.value = flag)
