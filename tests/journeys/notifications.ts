// Notifications, and the way that a tap on one leads: over whatever page stands open.
import type { BrowserContext } from 'playwright-core'
import { expect } from 'vitest'
import type { App } from './phone'

export interface Shown {
  title: string
  options: { body?: string; tag?: string; data?: unknown }
  closed: boolean
  onclick?: () => void
}
export type Phone = typeof globalThis & { shown: Shown[] }

/** A browser without a screen shows no notifications. */
export const withNotifications = (context: BrowserContext) =>
  context.addInitScript(() => {
    const shown: Shown[] = []
    class Noted {
      static permission = 'granted'
      closed = false
      constructor(
        readonly title: string,
        readonly options: Shown['options'],
      ) {
        for (const one of shown) if (options.tag && one.options.tag === options.tag) one.closed = true
        shown.push(this)
      }
      get data() {
        return this.options.data
      }
      close() {
        this.closed = true
      }
    }
    Object.assign(globalThis, { shown, Notification: Noted })
  })

/** A push arrives, and its notification is tapped. */
export async function follow({ backEnd, page, settled }: App, payload: object, to: RegExp) {
  // What is sent before the app listens is lost.
  await expect.poll(async () => (await backEnd('streams?user=member')).open).toBeGreaterThan(0)
  const before = await page.evaluate(() => (globalThis as Phone).shown.length)
  await backEnd('push', { user: 'member', title: '通知', content: '', payload })
  await page.waitForFunction((count) => (globalThis as Phone).shown.length > count, before)
  await page.evaluate(() => (globalThis as Phone).shown.at(-1)!.onclick!())
  await page.waitForURL(to)
  await settled()
}
