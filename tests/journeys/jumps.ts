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
  const name = (node: Node | null) => {
    const element = node instanceof Element ? node : node?.parentElement
    const words = node?.textContent?.replace(/\s+/g, ' ').trim().slice(0, 20)
    return `${element?.localName} ${element?.className} "${words}"`
  }
  const place = ({ x, y, width, height }: DOMRectReadOnly) => [x, y, width, height].map(Math.round).join(' ')
  new PerformanceObserver((list) => {
    for (const { value, hadRecentInput, startTime, sources } of list.getEntries() as Shift[])
      if (value > small && !hadRecentInput)
        found.push(
          [
            `${value.toFixed(2)} after ${Math.round(startTime)} ms`,
            ...sources.map(
              ({ node, previousRect, currentRect }) => `${name(node)}: ${place(previousRect)} → ${place(currentRect)}`,
            ),
          ].join('\n'),
        )
  }).observe({ type: 'layout-shift', buffered: true })
}

export const watchJumps = (context: BrowserContext) => context.addInitScript(watch, SMALL)
export async function jumps(page: Page) {
  // Pictures have just come, too.
  await page.waitForTimeout(400)
  return page.evaluate(() => window.jumps)
}
