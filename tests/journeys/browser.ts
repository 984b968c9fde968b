// Each file of journeys has a browser of its own: one for all would do their work one after the other.
import { setTimeout as after } from 'node:timers/promises'
import { chromium, type Browser } from 'playwright-core'
import { afterAll } from 'vitest'
import { findChromium, quiet } from '../../build/chromium.mjs'

/** A test pattern in place of a camera, for phones that are given the permission. */
const FAKE_CAMERA = '--use-fake-device-for-media-stream'

let started: Promise<Browser> | undefined
export const ownBrowser = () =>
  (started ??= chromium.launch({ executablePath: findChromium(), args: [...quiet, FAKE_CAMERA] }))

afterAll(async () => {
  await Promise.race([started?.then((browser) => browser.close()), after(40_000, undefined, { ref: false })])
})
