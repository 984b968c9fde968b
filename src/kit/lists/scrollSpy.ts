import { onWatcherCleanup, ref, watch, type Ref } from 'vue'
import { usePage } from '@/platform/pages'

/** What ends a way that the page goes by itself. */
const HANDS = ['pointerdown', 'wheel', 'keydown']

/**
 * Says which of a page's blocks lies just under the bars at its top, and scrolls to each. The blocks carry their place
 * as `data-block`; `above` is the height of the bars, in px. The last one needs the height of the screen to come up to them.
 */
export function useScrollSpy(blocks: Readonly<Ref<readonly HTMLElement[] | null>>, above: () => number) {
  const page = usePage()
  const current = ref(0)
  let under = 0
  /** On its way to a block that was asked for, the blocks passed by don't count. */
  let heading = false
  /** The block that was asked for, until the page stands still: what is drawn on the way moves it. */
  let asked: number | undefined

  const blockOf = (index: number) => blocks.value?.find(({ dataset }) => Number(dataset.block) === index)

  function pass(entries: IntersectionObserverEntry[]) {
    const entry = entries.findLast(({ isIntersecting }) => isIntersecting)
    if (entry) under = Number((entry.target as HTMLElement).dataset.block)
    // After a jump to the page's head none of them lies there.
    else if ((blockOf(0)?.getBoundingClientRect().top ?? 0) > entries[0]!.rootBounds!.top) under = 0
    if (heading && under !== current.value) return
    arrive()
  }
  function arrive() {
    heading = false
    current.value = under
  }
  function stop() {
    const index = asked
    asked = undefined
    if (index === undefined || !moveTo(index)) arrive()
  }

  watch(
    () => [page.el, ...(blocks.value ?? [])],
    ([root, ...shown]) => {
      if (!root || !shown.length) return
      let line: IntersectionObserver | undefined
      // Told at once, and again whenever the screen is turned or the page comes back into view.
      const frame = new ResizeObserver(() => {
        line?.disconnect()
        const top = Math.ceil(above()) + 1
        line = new IntersectionObserver(pass, { root, rootMargin: `${-top}px 0px ${top + 1 - root.clientHeight}px` })
        for (const block of shown) line.observe(block!)
      })
      const free = () => {
        heading = false
        asked = undefined
      }
      frame.observe(root)
      for (const hand of HANDS) root.addEventListener(hand, free, { passive: true })
      root.addEventListener('scrollend', stop)
      onWatcherCleanup(() => {
        frame.disconnect()
        line?.disconnect()
        for (const hand of HANDS) root.removeEventListener(hand, free)
        root.removeEventListener('scrollend', stop)
      })
    },
    { flush: 'post', immediate: true },
  )

  /** Says whether the page moves. */
  function moveTo(index: number) {
    const block = blockOf(index)
    if (!block || !page.el) return false
    heading = true
    current.value = index
    const { scrollTop, scrollHeight, clientHeight } = page.el
    const way = block.getBoundingClientRect().top - page.el.getBoundingClientRect().top - above()
    page.el.scrollBy({ top: Math.round(way), behavior: 'smooth' })
    return Math.abs(Math.max(-scrollTop, Math.min(way, scrollHeight - clientHeight - scrollTop))) > 1
  }
  function goTo(index: number) {
    asked = moveTo(index) ? index : undefined
  }
  return { current, goTo }
}
