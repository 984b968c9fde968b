// What was on the screen, for the next start to show until the app is there.
import { getStorage, setStorage } from './storage'

const KEY = 'first_screen'
/** The build that draws this; another one's styles wouldn't fit the copy. */
const build = () => document.querySelector<HTMLElement>('script[data-app]')?.dataset.app

/** Keeps what can be seen of an element, without what lies over it or beside it, or is marked `data-personal`. */
export function keepSeen(element: Element) {
  if (!build()) return
  const { left, right, bottom } = element.getBoundingClientRect()
  const copy = element.cloneNode(true) as HTMLElement
  copy.inert = true
  cut(element, copy)
  setStorage(KEY, { build: build(), html: copy.outerHTML })

  function cut(original: Element, twin: Element) {
    const twins = [...twin.children]
    for (const [index, child] of [...original.children].entries()) {
      const box = child.getBoundingClientRect()
      const away = box.width > 0 && (box.left + box.width / 2 < left || box.left >= right || box.top >= bottom)
      if (away || child.matches('.layer, [data-personal]')) twins[index]!.remove()
      else cut(child, twins[index]!)
    }
  }
}

export function lastSeen() {
  const seen = getStorage<{ build: string; html: string }>(KEY)
  return seen && seen.build === build() ? seen.html : undefined
}
