// The second tap of a double tap was meant for what the first one hit, not for what has come to lie at that spot since.
const DOUBLE_TAP_MS = 400
const FINGER = 48
/** When what lies there is looked at, in ms after the tap: at once, and while answers and pages may come. */
const LOOKS = [0, 80, 180, 290]
const CONTROL =
  'a, button, label, input, textarea, [role=link], [role=option], [role=tab], [role=radio], [role=checkbox], [role=switch], [role=textbox]'

let last: MouseEvent | undefined

const nameOf = (control: Element | null) => control?.ariaLabel ?? control?.textContent
/** Something else lies there now, or the control reads otherwise, as 编辑 that has become 完成. */
function look(tap: MouseEvent, hit: Element, control: Element | null, name?: string | null) {
  if (tap !== last) return
  const now = document.elementFromPoint(tap.clientX, tap.clientY)
  if (now && ((!hit.contains(now) && !now.contains(hit)) || nameOf(control) !== name)) catchSecondTap()
}
export const noteTaps = () =>
  addEventListener(
    'click',
    (event) => {
      last = event
      const hit = event.target as Element
      const control = hit.closest(CONTROL)
      if (event.detail) for (const ms of LOOKS) setTimeout(look, ms, event, control ?? hit, control, nameOf(control))
    },
    true,
  )

/** Covers the spot of the latest tap for as long as another could follow it. For a control that stays and, reading the same, means something new. */
export function catchSecondTap() {
  const left = last?.detail ? last.timeStamp + DOUBLE_TAP_MS - performance.now() : 0
  if (left <= 0) return
  const cover = document.createElement('div')
  cover.style.cssText = `position:fixed;z-index:9999999;left:${last!.clientX - FINGER / 2}px;top:${last!.clientY - FINGER / 2}px;width:${FINGER}px;height:${FINGER}px`
  document.body.append(cover)
  setTimeout(() => cover.remove(), left)
  last = undefined
}
