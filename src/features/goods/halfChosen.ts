import { watch } from 'vue'
import { pageRef, pageValue } from '@/platform/pages'

/** What has led from a page to the checkout above it, until that is ordered. */
export const sentOn = pageValue<{ of: string; choice: unknown } | null>('sentOn', null)

/**
 * What is being chosen of some goods. A reload closes their sheet, and so does the checkout, from which one may come back: `take()`
 * answers at the next opening what stood in it then. Whoever closes it himself has let go of that. `of`: the goods, and for whom
 * they are.
 */
export function halfChosen<Choice>(of: readonly unknown[], isOpen: () => boolean, now: () => Choice) {
  const key = of.join()
  const kept = pageRef<Choice>(`half ${key}`)
  const sent = sentOn.use()
  let left = kept.value
  watch(
    () => (isOpen() ? now() : undefined),
    (choice) => (kept.value = choice),
  )
  return {
    take() {
      const isSent = sent.value?.of === key
      const choice = left ?? (isSent ? (sent.value!.choice as Choice) : undefined)
      left = undefined
      if (isSent) sent.value = null
      return choice
    },
    /** Called when it leads to the checkout. */
    sendOn: () => void (sent.value = { of: key, choice: now() }),
  }
}
