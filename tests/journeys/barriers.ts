// What keeps somebody out who sees, hears or moves otherwise: WCAG 2.2, levels A and AA.
import type { AxeResults, ElementContext, RunOptions } from 'axe-core'
import source from 'axe-core/axe.min.js?raw'
import type { Page } from 'playwright-core'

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
  await page.evaluate(`${source};0`)
  return page.evaluate(async (options) => {
    const top = [...document.querySelectorAll('.page:not([inert]), .layer, dialog[open]')].at(-1)!
    const { violations } = await (window as unknown as Checked).axe.run(top, options)
    return violations.flatMap(({ id, nodes }) =>
      nodes.map(({ html, any }) => `${id}: ${html.slice(0, 200)} ${any[0]?.message ?? ''}`),
    )
  }, rules)
}
