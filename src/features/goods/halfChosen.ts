import { watch } from 'vue'
import { pageRef } from '@/platform/pages'

/**
 * What is being chosen in a sheet. A reload closes it: `take()` answers at the next opening what stood in it then. Whoever closes
 * it himself, or goes on, has let go of that. `of`: the goods, and for whom they are.
 */
export function halfChosen<Choice>(of: readonly unknown[], isOpen: () => boolean, now: () => Choice) {
  const kept = pageRef<Choice>(`half ${of.join()}`)
  let left = kept.value
  watch(
    () => (isOpen() ? now() : undefined),
    (choice) => (kept.value = choice),
  )
  return {
    take() {
      const choice = left
      left = undefined
      return choice
    },
  }
}
