// The second tap of a double tap was meant for the page or the dialog that has just gone, not for what lies at
// that spot now.
const DOUBLE_TAP_MS = 400
const FINGER = 48

let last: MouseEvent | undefined
export const noteTaps = () =>
  addEventListener(
    'click',
    (event) => {
      last = event
    },
    true,
  )

/** Covers the spot of the latest tap for as long as another could follow it. */
export function catchSecondTap() {
  const left = last?.detail ? last.timeStamp + DOUBLE_TAP_MS - performance.now() : 0
  if (left <= 0) return
  const cover = document.createElement('div')
  cover.style.cssText = `position:fixed;z-index:9999999;left:${last!.clientX - FINGER / 2}px;top:${last!.clientY - FINGER / 2}px;width:${FINGER}px;height:${FINGER}px`
  document.body.append(cover)
  setTimeout(() => cover.remove(), left)
}
