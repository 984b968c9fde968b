// A bad line and impatient hands for all journeys, always the same for the same seed: `npm run rough`. Without its
// settings nothing here does anything.
import { appendFileSync } from 'node:fs'
import { setTimeout as after } from 'node:timers/promises'
import type { BrowserContext, Locator, Page } from 'playwright-core'
import { expect } from 'vitest'

const { LINE, HANDS, RELOAD, REPORT, SEED = '1' } = process.env
/** In ms, from and to. */
const CALL = [50, 1500] as const
const SCRIPT = [100, 700] as const
const AGAIN = 120

/** Between 0 and 1, always the same for the same text. It also runs in the page. */
function chance(text: string) {
  let hash = 2166136261
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619)
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507)
  return ((hash ^ (hash >>> 13)) >>> 0) / 4294967296
}

/** Runs in the page: each call waits before it is sent, and its answer before it is told. */
function slowCalls(seed: string, from: number, to: number, dice: typeof chance) {
  const [send, later] = [fetch.bind(window), setTimeout.bind(window)]
  const wait = (ms: number) => new Promise((done) => later(done, ms))
  const times: Record<string, number> = {}
  window.underWay = 0
  window.fetch = async (input, init) => {
    const url = new URL(input instanceof Request ? input.url : input, location.href)
    const isStream = new Headers(init?.headers).get('accept') === 'text/event-stream'
    if (url.origin !== location.origin || isStream) return send(input, init)
    const call = `${init?.method ?? 'GET'} ${url.pathname}`
    const key = `${seed} ${call} ${(times[call] = (times[call] ?? 0) + 1)}`
    const ms = from + (to - from) * dice(key)
    const before = ms * dice(`before ${key}`)
    window.underWay!++
    try {
      await wait(before)
      const reply = await send(input, init)
      await wait(ms - before)
      return reply
    } finally {
      window.underWay!--
    }
  }
}

/** The app itself is there at once; what it fetches after `arrived` takes its time. */
export async function slowLine(context: BrowserContext, arrived: () => boolean) {
  if (LINE !== 'slow') return
  await context.addInitScript({ content: `(${slowCalls})('${SEED}', ${CALL}, ${chance})` })
  const times: Record<string, number> = {}
  await context.route(/\/assets\/.*\.js/, async (route) => {
    // Names of files carry a hash that a build changes; the name before it stays.
    const name = new URL(route.request().url()).pathname.replace(/-[\w-]{8}\.js$/, '')
    times[name] = (times[name] ?? 0) + 1
    if (arrived()) await after(SCRIPT[0] + (SCRIPT[1] - SCRIPT[0]) * chance(`${SEED} ${name} ${times[name]}`))
    await route.continue().catch(() => {})
  })
}
export const callsUnderWay = (page: Page) =>
  LINE === 'slow' ? page.evaluate(() => window.underWay ?? 0).catch(() => 0) : 0

const MEANT_ONCE =
  '[role=switch],[role=checkbox],[role=radio],[role=tab],[aria-pressed],[aria-expanded],[aria-selected],[aria-checked],[aria-current],input,select,label,summary,.tabbar'
/** Counters, keys and switches of a field. */
const KEYS =
  /^([+\-−＋×]|\d[A-Z]*|删除|退格|完成|增加.*|减少.*|加一|减一|语音|键盘|密码登录|.*验证码登录|\p{Extended_Pictographic})$/u

/** Two taps at the same spot. The second comes from within the page: a busy machine would send it too late. */
export async function tapTwice(page: Page, target: Locator) {
  await page.evaluate((ms) => {
    addEventListener(
      'click',
      ({ clientX, clientY, timeStamp }) => {
        setTimeout(() => {
          // The page was busy for so long that this would be no double tap any more.
          if (performance.now() - timeStamp > 300) return
          const found = document.elementFromPoint(clientX, clientY)
          // A finger can't press what is disabled; a made event would.
          if (!found?.closest(':disabled'))
            found?.dispatchEvent(
              new MouseEvent('click', { clientX, clientY, bubbles: true, cancelable: true, composed: true, detail: 1 }),
            )
        }, ms)
      },
      { capture: true, once: true },
    )
  }, AGAIN)
  await target.tap()
  await after(AGAIN + 30)
}

/** As a hand taps, and an impatient one taps twice what isn't a switch by nature. */
export async function tap(page: Page, target: Locator) {
  if (HANDS !== 'twice') return target.tap()
  const name = (element: HTMLElement | SVGElement) => (element.ariaLabel ?? element.textContent ?? '').trim()
  const isSwitch = await target
    .evaluate((element, selector) => {
      // The name beside a checkbox switches it too.
      const boxes = [...document.querySelectorAll('[role=checkbox], [role=radio], [role=switch]')]
      return !!element.closest(selector) || boxes.some((box) => box.ariaLabel === element.textContent?.trim())
    }, MEANT_ONCE)
    .catch(() => true)
  if (isSwitch || KEYS.test(await target.evaluate(name).catch(() => ''))) await target.tap()
  else await tapTwice(page, target)
}

/** What stands on the page on top, fields included. Runs in the page. */
function look() {
  const [top] = [...document.querySelectorAll<HTMLElement>('#frame > .page:not([inert], .leave, .cover)')].slice(-1)
  const fields = [...(top?.querySelectorAll<HTMLInputElement>('input, textarea') ?? [])]
  const texts = [top?.innerText ?? '', ...fields.filter((one) => one.checkVisibility!()).map(({ value }) => value)]
  const stack: { id: string; route: string }[] = history.state?.stack ?? []
  return {
    ...stack.at(-1),
    isCovered: !!document.querySelector('body > dialog:not([aria-hidden])'),
    lines: texts.flatMap((text) => text.split('\n')).map((line) => line.trim()),
  }
}
async function until(isSo: () => Promise<boolean>, ms: number) {
  for (const end = Date.now() + ms; Date.now() < end && !(await isSo());) await after(40)
}
/** The phone throws away each page that a tap leads to: it's loaded anew, and what then reads otherwise is written down. */
export async function thrownAway(page: Page, isQuiet: () => Promise<boolean>, tapping: () => Promise<void>) {
  if (!RELOAD) return tapping()
  const seen = () => page.evaluate(look).catch(() => undefined)
  const from = await seen()
  await tapping()
  const hasMoved = async () => ((await seen())?.id ?? from?.id) !== from?.id
  await after(300)
  await until(async () => (await hasMoved()) || (await isQuiet()), 3000)
  if (!(await hasMoved())) return
  await after(300)
  await until(isQuiet, 5000)
  const before = await seen()
  // A question that the page has just asked is for the journey to answer.
  if (before?.isCovered) return
  await page.reload()
  await page.locator('#frame > :not([inert], .leave, .cover)').first().waitFor()
  await after(300)
  await until(isQuiet, 6000)
  const now = await seen()
  const lost = before?.lines.filter((line) => line && !now?.lines.includes(line)) ?? []
  const come = now?.lines.filter((line) => line && !before?.lines.includes(line)) ?? []
  if (lost.length + come.length || before?.route !== now?.route)
    appendFileSync(
      REPORT!,
      `${expect.getState().currentTestName}\n  ${before?.route} → ${now?.route}\n  - ${lost.join(' | ')}\n  + ${come.join(' | ')}\n`,
    )
}
