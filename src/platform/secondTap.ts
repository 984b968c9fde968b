// The second tap of a double tap was meant for what the first one hit, not for what has come to lie at that spot since.
const DOUBLE_TAP_MS = 400
const FINGER = 48
/** When what lies there is looked at, in ms after the tap: at once, and while answers and pages may come. */
const LOOKS = [0, 80, 180, 290]
export const CONTROL =
  'a, button, label, input, textarea, select, summary, video, [role=link], [role=option], [role=tab], [role=radio], [role=checkbox], [role=switch], [role=textbox]'

let last: MouseEvent | undefined
/** What the latest tap hit, as it read then. */
let hit: { part: Element; control: HTMLElement | null; name?: string | null } | undefined
export const tappedControl = () => hit?.control

const nameOf = (control: Element | null) => control?.ariaLabel ?? control?.textContent
/** Something else lies there now, or the control reads otherwise, as 编辑 that has become 完成. */
function isOther({ clientX, clientY }: MouseEvent, { part, control, name } = hit!) {
  const now = document.elementFromPoint(clientX, clientY)
  return !!now && ((!part.contains(now) && !now.contains(part)) || nameOf(control) !== name)
}
function look(tap: MouseEvent) {
  if (tap === last && isOther(tap)) catchSecondTap()
}
const isSecond = (tap: MouseEvent, first: MouseEvent) =>
  tap.timeStamp - first.timeStamp < DOUBLE_TAP_MS &&
  Math.max(Math.abs(tap.clientX - first.clientX), Math.abs(tap.clientY - first.clientY)) < FINGER / 2

export const noteTaps = () =>
  addEventListener(
    'click',
    (event) => {
      // It has changed since the last look.
      if (event.detail && last?.detail && isSecond(event, last) && isOther(last)) {
        event.preventDefault()
        return event.stopImmediatePropagation()
      }
      last = event
      const target = event.target as Element
      const control = target.closest<HTMLElement>(CONTROL)
      hit = { part: control ?? target, control, name: nameOf(control) }
      if (event.detail) for (const ms of LOOKS) setTimeout(look, ms, event)
    },
    true,
  )

/** Covers the spot of the latest tap for as long as another could follow it. For a control that stays and, reading the same, means something new. */
export function catchSecondTap() {
  const left = last?.detail ? last.timeStamp + DOUBLE_TAP_MS - performance.now() : 0
  if (left <= 0) return
  const cover = document.createElement('div')
  cover.style.cssText = `position:fixed;z-index:9999999;left:${last!.clientX - FINGER / 2}px;top:${last!.clientY - FINGER / 2}px;width:${FINGER}px;height:${FINGER}px`
  // The keyboard stays open, if it is.
  cover.addEventListener('mousedown', (event) => event.preventDefault())
  document.body.append(cover)
  setTimeout(() => cover.remove(), left)
  last = undefined
}
