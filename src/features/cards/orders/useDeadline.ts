import { computed, watch } from 'vue'
import type { CardOrder } from '@/api/cardOrders'
import { residuaryText, tellExpired } from '@/features/visits/deadline'
import { useCountdown } from '@/kit/text/countdown'
import { onHide, onReturn } from '@/platform/pages'
import { deadlineOf } from './cardOrder'

/** The time that an order has left, while its page is seen. `leave` follows the notice that it is over. */
export function useDeadline(order: () => CardOrder | undefined, leave: () => unknown) {
  const { left, start, stop } = useCountdown(() => void tellExpired().then(() => leave()))
  function count() {
    const known = order()
    const until = known && deadlineOf(known)
    if (until) start(until)
    else stop()
  }
  watch(order, count, { immediate: true })
  onHide(stop)
  onReturn(count)
  return computed(() => residuaryText(left.value))
}
