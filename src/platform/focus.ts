// The keyboard's place while something lies over the page.
import { painted } from './idle'
import { tappedControl } from './secondTap'

/**
 * Moves the focus into the box. The result gives it back, unless the user has gone elsewhere. A field gets it at once, as
 * phones show their keyboard only during the tap; the box itself once it has been painted, which comes sooner that way.
 * `around`: what belongs to the box, such as its mask.
 */
export function focusInto(box: HTMLElement, around: Element = box) {
  // Safari gives no focus to the button that is tapped.
  const tapped = tappedControl()
  const focused = document.activeElement as HTMLElement | null
  const before = tapped && focused?.contains(tapped) ? tapped : focused
  const field = box.querySelector<HTMLElement>('[autofocus]')
  if (field) field.focus({ preventScroll: true })
  else
    void painted().then(() => {
      if (!box.contains(document.activeElement)) box.focus({ preventScroll: true })
    })
  return () => {
    if (around.contains(document.activeElement)) before?.focus({ preventScroll: true })
  }
}

/** Lets the Tab key go round inside the box. */
export function goRound(event: KeyboardEvent, box: HTMLElement) {
  const stops = [
    ...box.querySelectorAll<HTMLElement>('a[href], button, input, textarea, select, [tabindex="0"]'),
  ].filter((stop) => stop.offsetParent && !stop.matches(':disabled, [tabindex="-1"]'))
  const [end, start] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]]
  const now = document.activeElement
  if (now !== end && now !== box && stops.length) return
  event.preventDefault()
  start?.focus()
}
