// The goods of an order that staff make up for a customer, on their way from the goods' page back to the order's.
import { ref } from 'vue'
import type { brandCartList } from '@/features/cart/brandCart'
import { saved } from '@/session/saved'

type Groups = typeof brandCartList.value
export const repairOrder = saved<Groups>('repairOrder', [])
export const setRepairOrder = (groups: Groups) => void (repairOrder.value = groups)

/** True at every start, whatever was stored. */
export const isRepairOrder = ref(true)
const stored = saved('isRepairOrder', true)
export const setisRepairOrder = (flag: boolean) => void (isRepairOrder.value = stored.value = flag)
