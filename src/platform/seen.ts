/** What was on the screen, for the next start to show until the app is there. */
export interface Seen {
  /** The build that drew it. */
  app: string
  html: string
}

/** The markup of what can be seen of an element, without what lies over it, beside it or further down. */
export function visibleMarkup(element: Element) {
  const { left, right, bottom } = element.getBoundingClientRect()
  const copy = element.cloneNode(true) as HTMLElement
  copy.inert = true
  cut(element, copy)
  return copy.outerHTML

  function cut(original: Element, twin: Element) {
    const twins = [...twin.children]
    ;[...original.children].forEach((child, index) => {
      const box = child.getBoundingClientRect()
      const beside = box.left + box.width / 2 < left || box.left >= right
      if (beside || box.top >= bottom || child.matches('.layer')) twins[index]!.remove()
      else cut(child, twins[index]!)
    })
  }
}
