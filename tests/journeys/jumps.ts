// What a page moves by itself while its answers come, as the browser measures it.
import type { BrowserContext, Page } from 'playwright-core'

/** The share of the screen that moves, times the share of its height that it moves by. */
const SMALL = 0.05

interface Shift extends PerformanceEntry {
  value: number
  hadRecentInput: boolean
  sources: { node: Node | null; previousRect: DOMRectReadOnly; currentRect: DOMRectReadOnly }[]
}

/** Runs in the page. */
function watch(small: number) {
  const found: string[] = []
  window.jumps = found
  // The browser also counts a box that draws nothing. It moves nobody's eye, unless something in it stood there before.
  const frames: number[] = []
  const nextFrame = (time: number) => {
    frames.push(time)
    requestAnimationFrame(nextFrame)
  }
  requestAnimationFrame(nextFrame)
  const since = new WeakMap<Node, number>()
  new MutationObserver((changes) => {
    for (const { addedNodes } of changes) for (const node of addedNodes) since.set(node, frames.length)
  }).observe(document, { childList: true, subtree: true })
  const draws = (element: Element) => {
    const { backgroundColor, backgroundImage, borderTopWidth, borderBottomWidth, boxShadow } = getComputedStyle(element)
    const plain = /^(transparent|rgba\(.*, 0\))$/.test(backgroundColor) && backgroundImage === 'none'
    return (
      !plain ||
      boxShadow !== 'none' ||
      parseFloat(borderTopWidth) + parseFloat(borderBottomWidth) > 0 ||
      /^(img|svg|canvas|video|input|textarea)$/.test(element.localName)
    )
  }
  /** It keeps its place when the box around it moves. */
  const isFixed = (node: Node) => node instanceof Element && getComputedStyle(node).position === 'fixed'
  /** Whether something that can be seen in it was drawn before this frame. */
  const stood = (node: Node, frame: number): boolean => {
    if ((since.get(node) ?? 0) >= frame) return false
    if (!(node instanceof Element)) return !!node.textContent?.trim()
    return draws(node) || [...node.childNodes].some((child) => !isFixed(child) && stood(child, frame))
  }
  const moved = ({ startTime, sources }: Shift) => {
    // What was put in since the frame before is new in this one.
    const frame = frames.filter((time) => time <= startTime).length - 1
    return sources.some(({ node, previousRect }) => previousRect.width > 0 && (!node || stood(node, frame)))
  }
  const name = (node: Node | null) => {
    const element = node instanceof Element ? node : node?.parentElement
    const words = node?.textContent?.replace(/\s+/g, ' ').trim().slice(0, 20)
    return `${element?.localName} ${element?.className} "${words}"`
  }
  const place = ({ x, y, width, height }: DOMRectReadOnly) => [x, y, width, height].map(Math.round).join(' ')
  new PerformanceObserver((list) => {
    for (const shift of list.getEntries() as Shift[]) {
      const { value, hadRecentInput, startTime, sources } = shift
      if (value > small && !hadRecentInput && moved(shift))
        found.push(
          [
            `${value.toFixed(2)} after ${Math.round(startTime)} ms`,
            ...sources.map(
              ({ node, previousRect, currentRect }) => `${name(node)}: ${place(previousRect)} → ${place(currentRect)}`,
            ),
          ].join('\n'),
        )
    }
  }).observe({ type: 'layout-shift', buffered: true })
}

export const watchJumps = (context: BrowserContext) => context.addInitScript(watch, SMALL)
export async function jumps(page: Page) {
  // Pictures have just come, too.
  await page.waitForTimeout(400)
  return page.evaluate(() => window.jumps)
}
