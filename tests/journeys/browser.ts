// Each file of journeys has a browser of its own: one for all would do their work one after the other.
import { setTimeout as after } from 'node:timers/promises'
import { chromium, type Browser } from 'playwright-core'
import { afterAll } from 'vitest'
import { findChromium, quiet } from '../../build/chromium.mjs'

let started: Promise<Browser> | undefined
export const ownBrowser = () => (started ??= chromium.launch({ executablePath: findChromium(), args: quiet }))

afterAll(async () => {
  await Promise.race([started?.then((browser) => browser.close()), after(40_000, undefined, { ref: false })])
})
