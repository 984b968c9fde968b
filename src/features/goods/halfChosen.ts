import { watch } from 'vue'
import { pageRef } from '@/platform/pages'

/**
 * What is being chosen of some goods. A reload closes their sheet: answers what stood in it then, for its next opening. Whoever
 * closes it himself has let go of that. `of`: the goods, and for whom they are.
 */
export function halfChosen<Choice>(of: readonly unknown[], isOpen: () => boolean, now: () => Choice) {
  const kept = pageRef<Choice>(`half ${of.join()}`)
  const left = kept.value
  watch(
    () => (isOpen() ? now() : undefined),
    (choice) => (kept.value = choice),
  )
  return left
}
