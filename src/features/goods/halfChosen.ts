import { watch } from 'vue'
import { pageRef } from '@/platform/pages'

/**
 * What is being chosen in a sheet. A reload closes it: `take()` answers at the next opening what stood in it then. Whoever closes
 * it himself, goes on, or opens it `of` other goods or for somebody else, has let go of that.
 */
export function halfChosen<Choice>(of: readonly unknown[], isOpen: () => boolean, now: () => Choice) {
  const about = of.join()
  const kept = pageRef<{ about: string; choice: Choice }>('half')
  let left = kept.value?.about === about ? kept.value.choice : undefined
  watch(
    () => (isOpen() ? { about, choice: now() } : undefined),
    (half) => (kept.value = half),
    { immediate: !left && isOpen() },
  )
  return {
    take() {
      const choice = left
      left = undefined
      return choice
    },
  }
}
