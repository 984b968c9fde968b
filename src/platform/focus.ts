// The keyboard's place while something lies over the page.

/** Moves the focus into the box. The result gives it back, unless the user has gone elsewhere. */
export function focusInto(box: HTMLElement) {
  const before = document.activeElement as HTMLElement | null
  const first = box.querySelector<HTMLElement>('[autofocus]') ?? box
  first.focus({ preventScroll: true })
  return () => { if (box.contains(document.activeElement)) before?.focus({ preventScroll: true }) }
}

/** Lets the Tab key go round inside the box. */
export function goRound(event: KeyboardEvent, box: HTMLElement) {
  const stops = [...box.querySelectorAll<HTMLElement>('a[href], button, input, textarea, select, [tabindex="0"]')]
    .filter((stop) => stop.offsetParent && !stop.matches(':disabled, [tabindex="-1"]'))
  const [end, start] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]]
  const now = document.activeElement
  if (now !== end && now !== box && stops.length) return
  event.preventDefault()
  start?.focus()
}
