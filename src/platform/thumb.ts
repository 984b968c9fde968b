// Small to look at, big enough for a thumb: a tap that hits no control goes to the small one within reach.
import { CONTROL } from './secondTap'
import { rpxToPx } from './size'

const SMALL = ':is(.touch, .button.small):not(:disabled)'
const THUMB = 80

/** How far the spot lies beyond the box, or nothing when that's more than a thumb covers. */
function beyond({ clientX: x, clientY: y }: MouseEvent, { left, right, top, bottom }: DOMRect) {
  const least = rpxToPx(THUMB)
  const [across, down] = [Math.max(left - x, x - right, 0), Math.max(top - y, y - bottom, 0)]
  if (across > Math.max(0, least - (right - left)) / 2 || down > Math.max(0, least - (bottom - top)) / 2) return
  return Math.hypot(across, down)
}
const isInSight = (one: Element, { left, right, top, bottom }: DOMRect) =>
  one.contains(document.elementFromPoint((left + right) / 2, (top + bottom) / 2))

/** What a tap was meant for; nothing where it hit a control, unless that holds the small one. */
function meant(tap: MouseEvent) {
  const target = tap.target as Element
  const hit = target.closest(CONTROL)
  const small = [...(target.closest('dialog, .page') ?? document).querySelectorAll<HTMLElement>(SMALL)]
  if (small.some((one) => one.contains(target))) return
  return small
    .filter((one) => one.matches(CONTROL) && (!hit || hit.contains(one)))
    .map((one) => ({ one, box: one.getBoundingClientRect() }))
    .flatMap(({ one, box }) => ({ one, box, away: beyond(tap, box) ?? Infinity }))
    .filter(({ one, box, away }) => away < Infinity && isInSight(one, box))
    .sort((a, b) => a.away - b.away)[0]?.one
}

export function reachSmallControls() {
  /** A page may move below the finger, as when a field gets the focus: then the tap was meant for what lay there before. */
  let pressed: EventTarget | null
  addEventListener('pointerdown', ({ target }) => (pressed = target), true)
  addEventListener(
    'click',
    (tap) => {
      const control = tap.isTrusted && tap.detail && tap.target === pressed ? meant(tap) : undefined
      if (!control) return
      tap.preventDefault()
      tap.stopImmediatePropagation()
      const { clientX, clientY, detail } = tap
      control.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, clientX, clientY, detail }))
    },
    true,
  )
  // Safari tells of taps only where somebody below the body listens.
  document.querySelector('#frame')?.addEventListener('click', () => {})
}
