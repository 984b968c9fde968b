// What keeps somebody out who sees, hears or moves otherwise: WCAG 2.2, levels A and AA.
import type { AxeResults, ElementContext, RunOptions } from 'axe-core'
import source from 'axe-core/axe.min.js?raw'
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'

const rules: RunOptions = {
  runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'],
  // Who speaks to the phone says what is written. The rule is on trial, and off by itself.
  rules: { 'label-content-name-mismatch': { enabled: true } },
  resultTypes: ['violations'],
  iframes: false,
  preload: false,
}

interface Checked {
  axe: { run: (context: ElementContext, options: RunOptions) => Promise<AxeResults> }
}

/** Looks at what can be reached: the page on top, or what lies over it. */
export async function barriers(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(`(() => {${source}})()`)
  const onTop = page.locator('.page:not([inert]), .layer, dialog[open]').filter({ visible: true }).last()
  return onTop.evaluate(async (top, options) => {
    // What is still fading in is pale.
    const moves = top.getAnimations({ subtree: true }).filter(({ effect }) => effect?.getTiming().iterations === 1)
    await Promise.allSettled(moves.map(({ finished }) => finished))
    const { violations } = await (window as unknown as Checked).axe.run(top, options)
    return violations.flatMap(({ id, nodes }) =>
      nodes.map(({ html, any }) => `${id}: ${html.slice(0, 200)} ${any[0]?.message ?? ''}`),
    )
  }, rules)
}

/** What the sheets and dialogs are made of that this file's journeys have looked at. */
const known = new Set<string>()

/** Looks at each sheet and dialog once, when something in it is about to be tapped. */
export async function sheetBarriers(page: Page, target: Locator) {
  const made = await target.evaluate((control) => {
    const parts = control.closest('.layer, dialog')?.querySelectorAll('*')
    return parts && [...new Set(Array.from(parts, ({ classList }) => classList[0]))].join()
  })
  if (!made || known.has(made)) return
  known.add(made)
  expect(await barriers(page), 'what keeps somebody out of this sheet').toEqual([])
}
