import { onScopeDispose, ref } from 'vue'
import { presentMoment } from '@/platform/clock'

/**
 * Counts down to a moment, second by second, and ends with the component. One at a time: a new start replaces the old one.
 * `onEnd` isn't called for a moment that is over at the start, or a page that reloads at the end would never stop.
 */
export function useCountdown(onEnd?: () => void) {
  /** What is left, in whole seconds' milliseconds. */
  const left = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined

  function stop() {
    clearTimeout(timer)
    left.value = 0
  }
  function count(until: number, now: () => number) {
    const exactly = Math.max(0, until - now()) || 0
    left.value = Math.ceil(exactly / 1000) * 1000
    if (!exactly) return true
    // Just after the second is over, so that no second is shown twice and none is left out.
    timer = setTimeout(
      () => {
        if (count(until, now)) onEnd?.()
      },
      exactly % 1000 || 1000,
    )
  }
  /**
   * `until` is a moment of the server's, as timeStamp() tells it. The end waits until it has come there too: what is asked
   * a second early, on a phone whose clock is a little ahead, would find nothing changed.
   */
  function start(until: number) {
    clearTimeout(timer)
    count(until, presentMoment)
  }
  /** So many milliseconds from now on. */
  function wait(ms: number) {
    clearTimeout(timer)
    count(Date.now() + ms, Date.now)
  }
  onScopeDispose(stop)
  return { left, start, wait, stop }
}
