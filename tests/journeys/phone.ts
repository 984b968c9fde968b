// A phone in a person's hand: opens the app in a shop of its own, taps what is written on the screen and reads it.
import { setTimeout as after } from 'node:timers/promises'
import type { BrowserContext, BrowserContextOptions, Locator, Request } from 'playwright-core'
import { expect, inject, onTestFinished } from 'vitest'
import { sheetBarriers } from './barriers'
import { ownBrowser } from './browser'
import * as rough from './rough'

export interface World {
  /** Who is logged in at the start, by role ("member", "agent", "staff" …); nobody when left out. */
  user?: string
  /** Calls that fail from the start, as in fail(). */
  failing?: Record<string, Fault>
  /** Everything else that the back end's /dev/world takes. */
  [seed: string]: unknown
}
export interface Received {
  method: string
  path: string
  query: Record<string, string>
  body: unknown
}
export interface Fault {
  status?: number
  body?: unknown
  delay?: number
  drop?: true
  late?: true
  terse?: true
  times?: number
}

const phone: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
  // WebKitGTK shows none.
  reducedMotion: process.env.ENGINE === 'webkit' ? 'reduce' : 'no-preference',
  serviceWorkers: 'block',
}

let phones = 0

interface Opening {
  path?: string
  /** Addresses are links from outside, of which a page takes only what it lists; otherwise the app itself has opened them. */
  byLink?: boolean
  context?: BrowserContextOptions
  /** Runs before the app does: routes, permissions, scripts. */
  prepare?: (context: BrowserContext) => unknown
  /** Errors in the console and complaints of the shop that the journey brings about on purpose. */
  expected?: RegExp
}

const controlsOf = (world: string) => async (control: string, body?: unknown) => {
  const answer = await fetch(`${inject('app')}/dev/${control}`, {
    method: body ? 'POST' : 'GET',
    body: body ? JSON.stringify(body) : undefined,
    headers: { 'content-type': 'application/json', cookie: `world=${world}` },
  })
  if (!answer.ok) throw new Error(`/dev/${control}: ${await answer.text()}`)
  return answer.json()
}

export async function openApp({
  path,
  byLink,
  context,
  prepare,
  expected,
  failing = {},
  ...seed
}: Opening & World = {}) {
  const world = crypto.randomUUID()
  const ask = controlsOf(world)
  const login = await ask('world', { name: world, ...seed })
  for (const [address, how] of Object.entries(failing)) await ask('fail', { address, ...how })
  onTestFinished(async () => {
    const complaints: string[] = await ask('complaints')
    await ask('forget', {})
    expect(
      complaints.filter((one) => !expected?.test(one)),
      'what no sound app asks of the server',
    ).toEqual([])
  })
  return {
    ...(await openPhone(world, login, { path, byLink, context, prepare, expected })),
    /** A second person's phone in the same shop; without `user` a guest's. */
    another: async ({ user, ...opening }: Opening & { user?: string }) =>
      openPhone(world, user ? await ask('login', { user }) : {}, opening),
  }
}

interface Login {
  tokens?: { access_token: string; refresh_token: string }
  userInfo?: unknown
}

const DOUBLE_TAP = 400

async function openPhone(
  world: string,
  { tokens, userInfo }: Login,
  { path = '/', byLink, context: extra, prepare, expected }: Opening,
) {
  const app = inject('app')
  const ask = controlsOf(world)
  const kept = tokens
    ? { access_token: tokens.access_token, refresh_token: tokens.refresh_token, user_info: userInfo }
    : {}
  const records = Object.entries(kept).map(([name, value]) => ({
    name: `orl-${name}`,
    value: JSON.stringify({ value, dateTime: Date.now() }),
  }))

  const context = await (
    await ownBrowser()
  ).newContext({
    ...phone,
    storageState: {
      cookies: [
        {
          name: 'world',
          value: world,
          domain: new URL(app).hostname,
          path: '/',
          expires: -1,
          httpOnly: false,
          secure: false,
          sameSite: 'Lax',
        },
      ],
      origins: [{ origin: app, localStorage: records }],
    },
    ...extra,
  })
  context.setDefaultTimeout(15_000)
  let arrived = false
  await rough.slowLine(context, () => arrived)
  // The browser has one clipboard for all phones, and journeys run side by side.
  await context.addInitScript(() => {
    let copied = ''
    const clipboard = {
      write: async ([item]: ClipboardItem[]) => {
        if (window.journey?.isTapped() === false) throw new DOMException('Only a tap may copy', 'NotAllowedError')
        copied = await (await item!.getType('text/plain')).text()
      },
      writeText: async (text: string) => {
        copied = text
      },
      readText: async () => copied,
    }
    Object.defineProperty(navigator, 'clipboard', { value: clipboard, configurable: true })
  })
  // A clock that a journey sets dates a tap only when it's asked for: at once, or it would seem as late as the next one.
  await context.addInitScript(() => addEventListener('click', (tap) => void tap.timeStamp, true))
  // What the app says stands for two seconds: a busy machine may look too late, a person doesn't.
  await context.addInitScript(() => {
    if (window !== top) return
    window.said = []
    let last = ''
    new MutationObserver(() => {
      const text = document.querySelector('[role=status] .notice')?.textContent?.trim() ?? ''
      if (text && text !== last) window.said.push({ text, at: Date.now() })
      last = text
    }).observe(document, { childList: true, subtree: true, characterData: true })
  })
  if (!byLink) {
    await context.addInitScript(() => {
      // A reload isn't an opening, and whoever comes back from WeChat brings its answer along.
      if (
        window !== top ||
        history.state ||
        performance
          .getEntriesByType('navigation')
          .some((load) => (load as PerformanceNavigationTiming).type === 'reload') ||
        !location.pathname.startsWith('/pages/') ||
        /[?&]state=/.test(location.search)
      )
        return
      const query = Object.fromEntries(new URLSearchParams(location.search.replaceAll('+', '%2B')))
      const page = { id: crypto.randomUUID(), route: location.pathname.slice(1), query }
      history.replaceState({ stack: [page], floor: true }, '')
    })
  }
  await prepare?.(context)

  // A fault that nobody caught, in any window, fails the journey, whatever else it checks.
  const faults: string[] = []
  const number = `-${++phones}`
  context.on('weberror', (fault) => {
    // A new window is empty at first, and lacks what a journey prepares.
    if (fault.page()?.url() !== 'about:blank') faults.push(fault.error().stack ?? fault.error().message)
  })
  context.on('console', (message) => {
    if (
      (message.type() === 'error' || message.text().startsWith('[Vue warn]')) &&
      !message.text().startsWith('Failed to load resource') &&
      !expected?.test(message.text())
    )
      faults.push(message.text())
  })
  onTestFinished(async ({ task }) => {
    const picture = `node_modules/.cache/journeys/${task.name.replace(/[^\p{L}\d]+/gu, '-')}${number}.png`
    const [page] = context.pages()
    if (task.result?.state === 'fail' && (await page?.screenshot({ path: picture }).catch(() => undefined)))
      console.log(`What the phone showed: ${picture}`)
    // An answer that a journey changes may be on its way still.
    if (process.env.ENGINE !== 'webkit')
      for (const one of [context, ...context.pages()]) await one.unrouteAll({ behavior: 'ignoreErrors' })
    // Chromium may never close a window that is just loading another document; that one goes with the browser, at the end.
    await Promise.race([context.close(), after(5000, undefined, { ref: false })])
    expect(faults, 'faults in the app').toEqual([])
  })

  return openWindow(path, { context, ask, arrive: () => (arrived = true) })
}

interface Phone {
  context: BrowserContext
  ask: ReturnType<typeof controlsOf>
  /** The app is there: from now on the line may be slow. */
  arrive: () => void
}

async function openWindow(path: string, phone: Phone) {
  const { context, ask } = phone
  const page = await context.newPage()
  // The scripts run in the empty window too, which has neither storage nor camera. That is no fault of the app.
  await page.evaluate(() => {})

  /** Code and calls that are on their way; a stream never ends and doesn't count. */
  const pending = new Set<Request>()
  page.on('request', (request) => {
    if (/fetch|script|xhr/.test(request.resourceType()) && request.headers().accept !== 'text/event-stream')
      pending.add(request)
  })
  page.on('requestfinished', (request) => pending.delete(request))
  page.on('requestfailed', (request) => pending.delete(request))
  page.on('domcontentloaded', () => pending.clear())
  async function isQuiet() {
    const isWaiting = async () => pending.size > 0 || (await rough.callsUnderWay(page)) > 0
    if (await isWaiting()) return false
    // What has just arrived is drawn, and may ask for more.
    await page
      .evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))))
      .catch(() => {})
    return !(await isWaiting())
  }
  const standsStill = () =>
    expect.poll(() => page.locator('#frame > :is(.enter, .uncover), .layer-leave-active').count()).toBe(0)
  async function settled() {
    await expect.poll(isQuiet, { message: 'the page comes to rest' }).toBe(true)
    await standsStill()
  }

  await page.goto(inject('app') + path)
  /** What a finger can reach: the page on top and the layers over it. */
  const screen = page.locator('#frame > :not([inert], .leave, .cover), body > dialog:not([aria-hidden])')
  await screen.first().waitFor()
  phone.arrive()
  /** A person lets the first page come before the first tap; a call that was made slow isn't waited for to its end. */
  let arrival: Promise<void> | undefined
  /** When the latest tap began, and when its finger had gone. */
  let [tapped, lifted] = [0, 0]
  async function arrive() {
    for (const until = Date.now() + 3000; Date.now() < until && !(await isQuiet());) await after(30)
  }
  const field = (name: string | RegExp) =>
    screen.getByLabel(name).or(screen.getByPlaceholder(name)).filter({ visible: true }).last()
  const find = (name: string | RegExp) => {
    const options = { name, exact: true }
    return (
      screen
        .getByRole('button', options)
        .or(screen.getByRole('link', options))
        .or(screen.getByRole('tab', options))
        // A heart beside a count.
        .or(screen.getByRole('img', options))
        // The title is there before the page's button of the same name.
        .or(screen.getByText(name, { exact: true }).and(page.locator(':not(.title-bar h1, .top-bar h1)')))
        .filter({ visible: true })
        .last()
    )
  }

  const meant = (what: string | RegExp | Locator) =>
    typeof what === 'string' || what instanceof RegExp ? find(what) : what

  return {
    page,
    screen,
    /** A second window of the same browser: they share the login and what the phone keeps. */
    window: (address: string) => openWindow(address, phone),
    /** Taps the button, link, tab or text of that name; of several the one that lies on top. Or what is meant, where a name doesn't tell. */
    async tap(what: string | RegExp | Locator) {
      await (arrival ??= arrive())
      // What comes sooner is the second half of a double tap, and doesn't count.
      await after(lifted + DOUBLE_TAP - Date.now())
      const target = meant(what)
      // People tap what stands still.
      await standsStill()
      // Nor does a tap on what is still at work.
      await Promise.all([
        expect.poll(() => target.getAttribute('aria-busy')).not.toBe('true'),
        sheetBarriers(page, target),
      ])
      tapped = Date.now()
      await rough.thrownAway(page, isQuiet, () => rough.tap(page, target))
      lifted = Date.now()
    },
    /** The phone's back key, pressed by somebody who has seen where he is. */
    async back() {
      await after(DOUBLE_TAP)
      await page.goBack()
    },
    /** Another app is opened, and the page is seen again. */
    async putAway() {
      for (const hidden of [true, false])
        await page.evaluate((value) => {
          Object.defineProperty(document, 'hidden', { value, configurable: true })
          document.dispatchEvent(new Event('visibilitychange'))
        }, hidden)
      await settled()
    },
    /** The phone has thrown the page away while another app was open. */
    async comeBack() {
      await page.reload()
      await screen.first().waitFor()
      await settled()
    },
    /** Two taps at the same spot, as an impatient hand does. */
    async tapTwice(what: string | RegExp | Locator) {
      await (arrival ??= arrive())
      tapped = Date.now()
      await rough.tapTwice(page, meant(what))
      lifted = Date.now()
    },
    /** The user is quicker than the line: the server gets calls like `GET /order`, and its answers wait until the result is called. */
    async hold(address: string) {
      const [method, path] = address.split(' ') as [string, string]
      let release = () => {}
      const released = new Promise<void>((resolve) => (release = resolve))
      await page.route(
        ({ pathname }) => pathname.startsWith(`/api${path}`) || pathname.startsWith(`/acc${path}`),
        async (route) => {
          if (route.request().method() !== method) return route.fallback()
          // The journey may have ended by then.
          const response = await route.fetch().catch(() => undefined)
          if (!response) return
          await released
          await route.fulfill({ response }).catch(() => {})
        },
      )
      return release
    },
    /** Waits until the text is on the screen, or has been said since the last tap. */
    async see(text: string | RegExp) {
      try {
        await screen.getByText(text).filter({ visible: true }).first().waitFor()
      } catch (missed) {
        const said = await page.evaluate(() => window.said)
        const fits = (one: string) => (typeof text === 'string' ? one.includes(text) : text.test(one))
        if (!said.some((one) => one.at >= tapped && fits(one.text))) throw missed
      }
    },
    /** Waits until the page has all it asked for. */
    settled,
    /** Waits until no such text is on the screen of a page that has loaded. */
    miss: (text: string | RegExp) =>
      expect
        .poll(async () =>
          (await isQuiet()) ? screen.getByText(text).filter({ visible: true }).count() : 'still loading',
        )
        .toBe(0),
    /** A dialog gets the focus only once it has been painted, and hears no key before. */
    focused: () => page.waitForFunction(() => document.activeElement?.closest('.layer')),
    /** Two thumbs: the second comes down before the first has gone. */
    async tapBoth(...names: [string | RegExp, string | RegExp]) {
      // A pad of keys may still be on its way up.
      await Promise.all(names.map((name) => find(name).tap({ trial: true })))
      const boxes = await Promise.all(names.map((name) => find(name).boundingBox()))
      const [first, second] = boxes.map((box, id) => ({ x: box!.x + box!.width / 2, y: box!.y + box!.height / 2, id }))
      const touches = await context.newCDPSession(page)
      const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: object[]) =>
        touches.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints as { x: number; y: number }[] })
      tapped = Date.now()
      await touch('touchStart', first!)
      await touch('touchStart', first!, second!)
      await touch('touchMove', second!)
      await touch('touchEnd')
      await touches.detach()
      lifted = Date.now()
    },
    /** Fills the field with that label or placeholder. */
    type: (name: string | RegExp, text: string) => field(name).fill(text),
    /** Adds a word as an input method does: it stays underlined until something ends it. */
    async compose(name: string | RegExp, word: string) {
      await field(name).tap()
      const keyboard = await context.newCDPSession(page)
      const end = word.length
      await keyboard.send('Input.imeSetComposition', { text: word, selectionStart: end, selectionEnd: end })
      await keyboard.detach()
    },
    /** Puts in at once what was copied elsewhere, in place of what the field holds. */
    async paste(name: string | RegExp, text: string) {
      await field(name).tap()
      await field(name).selectText()
      const isLeft = await field(name).evaluate((target, copied) => {
        const clipboardData = new DataTransfer()
        clipboardData.setData('text/plain', copied)
        const event = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true })
        // WebKit gives a made event none.
        if (!event.clipboardData?.types.length) Object.defineProperty(event, 'clipboardData', { value: clipboardData })
        return target.dispatchEvent(event)
      }, text)
      if (isLeft) await page.keyboard.insertText(text)
    },
    /** Asks the shop in the user's name, for what a journey only needs to exist: `call('PUT /user/v2/address', address)`. */
    call: (address: string, body?: object) =>
      page.evaluate(
        async ([[method, path], sent]) => {
          const authorization = `Bearer ${JSON.parse(localStorage.getItem('orl-access_token')!).value}`
          const headers = { authorization, 'content-type': 'application/json' }
          const answer = await fetch(`/api${path}`, { method, body: sent, headers, cache: 'no-store' })
          const { code, msg, data } = await answer.json()
          if (code !== 0) throw new Error(`${method} ${path}: ${msg}`)
          return data
        },
        [address.split(' '), body && JSON.stringify(body)] as const,
      ),
    /** What the server received at addresses that begin so. */
    requests: (path: string): Promise<Received[]> => ask(`requests?path=${encodeURIComponent(path)}`),
    /** Makes calls fail: `fail('GET /user/summary', { status: 500 })`; without the second value they work again. */
    fail: (address: string, how: Fault = {}) => ask('fail', { address, ...how }),
    /** The back end's further controls: `backEnd('order', { id, to: 'shipped' })`, `backEnd('sms?mobile=…')`. */
    backEnd: ask,
  }
}
export type App = Awaited<ReturnType<typeof openPhone>>
