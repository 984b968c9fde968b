// The goods of an order that staff make up for a customer, on their way from the goods' page back to the order's.
import { ref } from 'vue'
import type { BrandLine, CartGroup } from '@/features/cart/brandCart'
import { chosenHere, ofWindow, saved } from '@/session/saved'

export const repairOrder = chosenHere<CartGroup[]>('repairOrder', [])
export const setRepairOrder = (groups: CartGroup[]) => void (repairOrder.value = groups)
/** What all visits to the goods' page have brought so far: a reload keeps it. */
export const repairLines = ofWindow<BrandLine[]>('repairLines', [])

/** True at every start, whatever was stored. */
export const isRepairOrder = ref(true)
const stored = saved('isRepairOrder', true)
export const setisRepairOrder = (flag: boolean) => void (isRepairOrder.value = stored.value = flag)
