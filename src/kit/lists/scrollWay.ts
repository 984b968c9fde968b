import { ref } from 'vue'
import { onPageScroll, usePage } from '@/platform/pages'

/** What a finger moves without meaning it, in px. */
const TREMBLE = 10

/** Which way the page was scrolled last. What floats over a list goes by it, so as not to lie over its buttons. */
export function useScrollWay(changed?: () => void) {
  const way = ref<'up' | 'down'>()
  let from = usePage().scrollTop
  onPageScroll(({ scrollTop }) => {
    if (Math.abs(scrollTop - from) < TREMBLE) return
    way.value = scrollTop < from ? 'up' : 'down'
    from = scrollTop
    changed?.()
  })
  return way
}
