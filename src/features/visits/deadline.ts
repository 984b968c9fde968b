// The time that is left to pay an order of the store chain.
import { computed, watch } from 'vue'
import { differenceTime, timeStamp } from '@/common/dates'
import { msg } from '@/common/msg'
import { useCountdown } from '@/kit/text/countdown'
import { presentMoment } from '@/platform/clock'
import { top, usePage } from '@/platform/pages'

/** "1天02:03:04", "02:03:04", "03:04" */
export function timeLeftText(left: number) {
  const [days, hours, minutes, seconds] = differenceTime(0, left, true)
  return `${days ? `${days}天` : ''}${days || hours !== '00' ? `${hours}:` : ''}${minutes}:${seconds}`
}

export const tellExpired = () =>
  msg.notice('订单状态已变更，请稍后刷新订单', { title: '订单状态已过期', confirmText: '确定' })

/** Whether there is time left; if not, the user has been told. */
export async function validateLimitedTime(closeTime: string) {
  // Where nobody says, the server decides.
  if (!(timeStamp(closeTime) <= presentMoment())) return true
  await tellExpired()
  return false
}

/** Counts down while `deadline` names a time. */
export function useTimeLeft(deadline: () => string | null | undefined | false, onEnd?: () => void) {
  const { left, start, stop } = useCountdown(onEnd)
  watch(deadline, (until) => (until ? start(timeStamp(until)) : stop()), { immediate: true })
  return computed(() => timeLeftText(left.value))
}

/**
 * The time that the page's order has left, up to the moment `until` (0: it isn't to be paid). When it runs out while the
 * page is seen, `leave` follows the notice. `tellIfOver` is for an order that has just come unpaid with no time left.
 */
export function useTimeToPay(until: () => number, leave: () => unknown) {
  const page = usePage()
  const expired = () => void (until() && top.value === page && tellExpired().then(() => leave()))
  const { left, start } = useCountdown(expired)
  watch(until, start, { immediate: true })
  return {
    timeLeft: computed(() => timeLeftText(left.value)),
    tellIfOver: () => void (until() <= presentMoment() && expired()),
  }
}
