// Each file of journeys has a browser of its own: one for all would do their work one after the other.
import { setTimeout as after } from 'node:timers/promises'
import { chromium, type Browser } from 'playwright-core'
import { afterAll, inject } from 'vitest'
import { findChromium, quiet } from '../../build/chromium.mjs'
import type {} from './setup'

let hasCamera = false
/** This file's phones have a camera, which shows a test pattern and needs no permission. */
export const withFakeCamera = () => void (hasCamera = true)
const camera = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']

let started: Promise<Browser> | undefined
export const ownBrowser = () =>
  (started ??=
    process.env.ENGINE === 'webkit'
      ? import('./webkit/browser').then(({ openWebKit }) => openWebKit(inject('app'), hasCamera))
      : chromium.launch({ executablePath: findChromium(), args: hasCamera ? [...quiet, ...camera] : quiet }))

/** For what WebKitGTK lacks: there the journey is left out, and says so. */
export async function needs(what: string) {
  if (process.env.ENGINE === 'webkit') (await import('./webkit/leaveOut')).leaveOut(what)
}

afterAll(async () => {
  await Promise.race([started?.then((browser) => browser.close()), after(40_000, undefined, { ref: false })])
})
