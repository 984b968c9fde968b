import { onMounted, onUnmounted, watch, type Ref } from 'vue'
import { scrollerOf } from '@/platform/pages'
import type { ListState } from './paged'

/** The next rows are asked for before the reader sees that there are none. */
const AHEAD = 600

/** Asks for `more` when the list's end mark comes near what its box shows, and again if it stays there. */
export function useNearEnd(mark: Ref<HTMLElement | null>, state: () => ListState, more: () => unknown) {
  let watcher: IntersectionObserver | undefined
  let box: Element | null | undefined
  /** The watcher speaks only of changes, and may miss an end that was jumped to while rows were finding their height. */
  function look() {
    if (!box || state() !== 'more' || !mark.value?.offsetParent) return
    if (mark.value.getBoundingClientRect().top < box.getBoundingClientRect().bottom + AHEAD) void more()
  }
  onMounted(() => {
    box = scrollerOf(mark.value!)
    box?.addEventListener('scroll', look, { passive: true })
    watcher = new IntersectionObserver(([entry]) => entry!.isIntersecting && state() === 'more' && more(), {
      root: box,
      rootMargin: `0px 0px ${AHEAD}px`,
    })
    watcher.observe(mark.value!)
  })
  onUnmounted(() => {
    watcher?.disconnect()
    box?.removeEventListener('scroll', look)
  })
  watch(state, look, { flush: 'post' })
}
