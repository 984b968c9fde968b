import { computed, watch } from 'vue'
import type { CardOrder } from '@/api/cardOrders'
import { notice } from '@/features/booking/tell'
import { useCountdown } from '@/kit/text/countdown'
import { onHide, onReturn } from '@/platform/pages'
import { deadlineOf } from './cardOrder'

export const tellExpired = () => notice('订单状态已变更，请稍后刷新订单', '确定', '订单状态已过期')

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
  return computed(() => {
    const days = Math.floor(left.value / 86_400_000)
    const clock = new Date(left.value).toISOString().slice(11, 19)
    return days ? `${days}天${clock}` : clock.replace(/^00:/, '')
  })
}
