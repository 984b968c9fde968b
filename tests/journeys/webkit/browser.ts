// In place of playwright's Chromium: as much of its interface as the journeys use, over WebKitGTK. What that lacks leaves
// the journey out, and says so.
import type { Browser, BrowserContextOptions } from 'playwright-core'
import { startBrowser, type Driver, type Window } from './driver'
import { leaveOut, orLeftOut } from './leaveOut'
import { openLine } from './line'
import { Phone } from './phone'

type Options = BrowserContextOptions & { storageState?: any }
/** For all phones alike, or without a meaning here. */
const SAME = new Set(['deviceScaleFactor', 'isMobile', 'hasTouch', 'locale', 'timezoneId', 'permissions'])

const started: Driver[] = []
const rested: Driver[] = []
async function takeBrowser() {
  const known = rested.pop()
  if (known) return known
  const one = await startBrowser()
  started.push(one)
  return one
}

/** Runs in the phone's first document, before the app. The cookie stands for all of it: a phone keeps what it has. */
function fill({ cookies, origins }: { cookies: Cookie[]; origins: { localStorage: Cookie[] }[] }) {
  if (cookies.every(({ name, value }) => document.cookie.includes(`${name}=${value}`))) return
  for (const { name, value } of cookies) document.cookie = `${name}=${value}; path=/`
  for (const { localStorage: records } of origins)
    for (const { name, value } of records) localStorage.setItem(name, value)
}
/** A camera that shows a test pattern and needs no permission. Runs in the phone too. */
function fakeCamera() {
  // What is set on `mediaDevices` itself WebKit forgets.
  MediaDevices.prototype.getUserMedia = async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 })
    const pen = canvas.getContext('2d')!
    const draw = () => {
      pen.fillStyle = `hsl(${(Date.now() / 20) % 360} 60% 60%)`
      pen.fillRect(0, 0, canvas.width, canvas.height)
    }
    draw()
    setInterval(draw, 100)
    return canvas.captureStream()
  }
}
const standAt = (coords: object) =>
  Object.assign(navigator.geolocation, { getCurrentPosition: (tell: (found: object) => void) => tell({ coords }) })
/** WeChat and Alipay open the app in this engine too. */
const callItself = (userAgent: string) => Object.defineProperty(navigator, 'userAgent', { value: userAgent })
interface Cookie {
  name: string
  value: string
}

async function newContext(
  app: string,
  hasCamera: boolean,
  { storageState, viewport, reducedMotion, serviceWorkers, userAgent, geolocation, ...options }: Options,
) {
  if (reducedMotion !== 'reduce') leaveOut('moving pages')
  if (serviceWorkers !== 'block') leaveOut('a service worker')
  for (const name of Object.keys(options)) if (!SAME.has(name)) leaveOut(name)

  const [driver, line] = await Promise.all([takeBrowser(), openLine(app)])
  const windows: Window[] = []
  const pages: Phone[] = []
  async function newPage() {
    const window = pages.length ? await driver.openWindow() : driver.first
    await window.resize(viewport!)
    windows.push(window)
    pages.push(orLeftOut('page', new Phone(window, line, () => context)))
    return pages.at(-1)!
  }
  const phone = await newPage()
  await phone.addInitScript(fill, storageState)
  if (hasCamera) await phone.addInitScript(fakeCamera)
  if (geolocation) await phone.addInitScript(standAt, geolocation)
  if (userAgent) await phone.addInitScript(callItself, userAgent)
  let isFirstOpen = false
  const context = orLeftOut('context', {
    setDefaultTimeout() {},
    addInitScript: phone.addInitScript,
    route: phone.route,
    clock: phone.clock,
    exposeFunction: phone.exposeFunction,
    on(name: string, hear: (value: unknown) => void) {
      if (name === 'weberror') line.events.on(name, (text) => hear({ error: () => new Error(text), page: () => null }))
      else phone.on(name, hear)
    },
    async newPage() {
      if (isFirstOpen) return newPage()
      isFirstOpen = true
      return phone
    },
    pages: () => pages,
    async setOffline(value: boolean): Promise<void> {
      line.setOffline(value)
      for (const page of pages)
        await page.evaluate((isOffline) => {
          Object.defineProperty(navigator, 'onLine', { value: !isOffline, configurable: true })
          dispatchEvent(new Event(isOffline ? 'offline' : 'online'))
        }, value)
    },
    async close() {
      for (const window of windows.slice(1)) await window.close().catch(() => {})
      await driver.first.post('/url', { url: 'about:blank' })
      line.close()
      rested.push(driver)
    },
  })
  return context
}

export const openWebKit = (app: string, hasCamera: boolean) =>
  ({
    newContext: (options: Options) => newContext(app, hasCamera, options),
    newPage: async () => new Phone((await takeBrowser()).first, await openLine(app), () => undefined),
    close: () => Promise.all(started.map((one) => one.close())),
  }) as unknown as Browser
