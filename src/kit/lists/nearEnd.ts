import { onMounted, onUnmounted, watch, type Ref } from 'vue'
import { scrollerOf } from '@/platform/pages'
import type { ListState } from './paged'

/** The next rows are asked for before the reader sees that there are none. */
const AHEAD = 600

/** Asks for `more` when the list's end mark comes near what its box shows, and again if it stays there. */
export function useNearEnd(mark: Ref<HTMLElement | null>, state: () => ListState, more: () => unknown) {
  let watcher: IntersectionObserver | undefined
  onMounted(() => {
    watcher = new IntersectionObserver(([entry]) => entry!.isIntersecting && state() === 'more' && more(), {
      root: scrollerOf(mark.value!),
      rootMargin: `0px 0px ${AHEAD}px`,
    })
    watcher.observe(mark.value!)
  })
  onUnmounted(() => watcher?.disconnect())
  // It speaks only of changes.
  watch(
    state,
    (now) => {
      if (now !== 'more') return
      watcher?.unobserve(mark.value!)
      watcher?.observe(mark.value!)
    },
    { flush: 'post' },
  )
}
