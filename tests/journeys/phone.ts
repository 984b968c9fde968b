// A phone in a person's hand: opens the app in a shop of its own, taps what is written on the screen and reads it.
import { setTimeout as after } from 'node:timers/promises'
import { chromium, type Browser, type BrowserContextOptions } from 'playwright-core'
import { expect, inject, onTestFinished } from 'vitest'

export interface World {
  /** Who is logged in at the start; nobody when left out. */
  user?: 'member' | 'fresh' | 'vip' | 'agent'
  /** Calls that fail from the start, as in fail(). */
  failing?: Record<string, Fault>
  /** Everything else that the back end's /dev/world takes. */
  [seed: string]: unknown
}
export interface Received { method: string; path: string; query: Record<string, string>; body: unknown }
export interface Fault { status?: number; body?: unknown; delay?: number; drop?: true; late?: true; times?: number }

const phone: BrowserContextOptions = {
  viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, isMobile: true, hasTouch: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai',
  reducedMotion: 'reduce', serviceWorkers: 'block',
}

let browser: Promise<Browser> | undefined

export async function openApp({ path = '/', context: extra = {}, failing = {}, ...seed }: { path?: string; context?: BrowserContextOptions } & World = {}) {
  const app = inject('app')
  const world = crypto.randomUUID()
  const ask = async (control: string, body?: unknown) => {
    const answer = await fetch(`${app}/dev/${control}`, {
      method: body ? 'POST' : 'GET', body: body ? JSON.stringify(body) : undefined, headers: { 'content-type': 'application/json', cookie: `world=${world}` },
    })
    if (!answer.ok) throw new Error(`/dev/${control}: ${await answer.text()}`)
    return answer.json()
  }

  const { tokens, userInfo } = await ask('world', { name: world, ...seed })
  const kept = userInfo ? { access_token: tokens.access_token, refresh_token: tokens.refresh_token, user_info: userInfo } : {}
  for (const [address, how] of Object.entries(failing)) await ask('fail', { address, ...how })
  const records = Object.entries(kept).map(([name, value]) => ({ name: `orl-${name}`, value: JSON.stringify({ value, dateTime: Date.now() }) }))

  const context = await (await (browser ??= chromium.connect(inject('browser')))).newContext({
    ...phone,
    storageState: {
      cookies: [{ name: 'world', value: world, domain: new URL(app).hostname, path: '/', expires: -1, httpOnly: false, secure: false, sameSite: 'Lax' }],
      origins: [{ origin: app, localStorage: records }],
    },
    ...extra,
  })
  context.setDefaultTimeout(15_000)
  // The browser has one clipboard for all phones, and journeys run side by side.
  await context.addInitScript(() => {
    let copied = ''
    const clipboard = {
      write: async ([item]: ClipboardItem[]) => { copied = await (await item!.getType('text/plain')).text() },
      readText: async () => copied,
    }
    Object.defineProperty(navigator, 'clipboard', { value: clipboard })
  })
  const page = await context.newPage()

  // A fault that nobody caught, in any window, fails the journey, whatever else it checks.
  const faults: string[] = []
  context.on('weberror', (fault) => faults.push(fault.error().stack ?? fault.error().message))
  context.on('console', (message) => {
    if (message.type() === 'error' && !message.text().startsWith('Failed to load resource')) faults.push(message.text())
  })
  onTestFinished(async ({ task }) => {
    const picture = `node_modules/.cache/journeys/${task.name.replace(/[^\p{L}\d]+/gu, '-')}.png`
    if (task.result?.state === 'fail' && (await page.screenshot({ path: picture }).catch(() => undefined))) console.log(`What the phone showed: ${picture}`)
    // Chromium may never close a window that is just loading another document; that one goes with the browser, at the end.
    await Promise.race([context.close(), after(5000, undefined, { ref: false })])
    expect([...faults, ...await ask('complaints')], 'faults in the app, and what no sound app asks of the server').toEqual([])
  })

  await page.goto(app + path)
  /** What a finger can reach: the page on top and the layers over it. */
  const screen = page.locator('#frame > :not([inert]), body > dialog:not([aria-hidden])')
  await screen.first().waitFor()
  const find = (name: string | RegExp) => {
    const options = { name, exact: true }
    return screen.getByRole('button', options).or(screen.getByRole('link', options)).or(screen.getByRole('tab', options))
      .or(screen.getByText(name, { exact: true })).filter({ visible: true }).last()
  }

  return {
    page,
    screen,
    /** Taps the button, link, tab or text of that name; of several the one that lies on top. */
    tap: (name: string | RegExp) => find(name).tap(),
    /** Waits until the text is on the screen. */
    see: (text: string | RegExp) => screen.getByText(text).filter({ visible: true }).first().waitFor(),
    /** Waits until no such text is on the screen. */
    miss: (text: string | RegExp) => expect.poll(() => screen.getByText(text).filter({ visible: true }).count()).toBe(0),
    /** Fills the field with that label or placeholder. */
    type: (field: string | RegExp, text: string) => screen.getByLabel(field).or(screen.getByPlaceholder(field)).filter({ visible: true }).last().fill(text),
    /** What the server received at addresses that begin so. */
    requests: (path: string): Promise<Received[]> => ask(`requests?path=${encodeURIComponent(path)}`),
    /** Makes calls fail: `fail('GET /user/summary', { status: 500 })`; without the second value they work again. */
    fail: (address: string, how: Fault = {}) => ask('fail', { address, ...how }),
    /** The back end's further controls: `backEnd('order', { id, to: 'shipped' })`, `backEnd('sms?mobile=…')`. */
    backEnd: ask,
  }
}
export type App = Awaited<ReturnType<typeof openApp>>
