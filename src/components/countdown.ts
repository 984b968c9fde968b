import { onScopeDispose, ref } from 'vue'

/** Counts down to a moment, second by second, and ends with the component. One at a time: a new start replaces the old one. */
export function useCountdown(onEnd?: () => void) {
  /** What is left, in whole seconds' milliseconds. */
  const left = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined

  function stop() {
    clearTimeout(timer)
    left.value = 0
  }
  /** `until` is a moment in milliseconds, on the phone's clock. */
  function start(until: number) {
    clearTimeout(timer)
    const exactly = Math.max(0, until - Date.now()) || 0
    left.value = Math.ceil(exactly / 1000) * 1000
    // Just after the second is over, so that no second is shown twice and none is left out.
    if (exactly) timer = setTimeout(start, exactly % 1000 || 1000, until)
    else onEnd?.()
  }
  onScopeDispose(stop)
  return { left, start, stop }
}
