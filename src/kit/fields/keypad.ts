import type { Directive } from 'vue'

/**
 * For a pad of keys under two quick thumbs: each counts as soon as it's touched, or let go where the pad is `swiped`, too.
 * A browser makes no click of a tap during which another finger lies on the screen.
 */
export const vKeypad: Directive<HTMLElement, void, 'swiped'> = {
  mounted(pad, { modifiers: { swiped } }) {
    pad.addEventListener(
      swiped ? 'touchend' : 'touchstart',
      (event) => {
        // It was a swipe.
        if (!event.cancelable) return
        for (const { target, clientX, clientY } of event.changedTouches) {
          const key = (target as Element).closest('button')
          if (!key) continue
          // A finger that ends elsewhere has swiped, though nothing could move.
          const { left, right, top, bottom } = key.getBoundingClientRect()
          if (clientX < left || clientX > right || clientY < top || clientY > bottom) continue
          // Or the browser's own click would follow.
          event.preventDefault()
          key.animate({ filter: ['brightness(0.85)', 'none'] }, 200)
          key.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX, clientY }))
        }
      },
      { passive: false },
    )
  },
}
