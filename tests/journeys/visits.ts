// Opens the built pages one by one: on a good day in every run, and on eight bad and two slow ones in `npm run crawl`.
import { existsSync, readdirSync } from 'node:fs'
import { setTimeout as after } from 'node:timers/promises'
import type { Route } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { CONTROL } from '../../src/platform/secondTap'
import { barriers } from './barriers'
import type { Examples } from './examples'
import { jumps, watchJumps } from './jumps'
import { openApp } from './phone'

const { CRAWL_ROUTES = '', CRAWL_DAYS, SEED = '1' } = process.env
const examples: Examples = Object.assign(
  {},
  ...Object.values(import.meta.glob('./examples/*.ts', { eager: true, import: 'default' })),
)
const built = readdirSync('src/pages', { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.vue'))
  .map((file) => file.slice(0, -'.vue'.length))
  .sort()

const json =
  (body: unknown, status = 200) =>
  (route: Route) =>
    route.fulfill({ status, json: body })

/** Every field of an answer becomes null; lists and records keep their shape at the top. */
function hollow(value: unknown, depth = 0): unknown {
  if (Array.isArray(value)) return depth < 2 ? value.map((one) => hollow(one, depth + 1)) : null
  if (!value || typeof value !== 'object') return null
  return Object.fromEntries(
    Object.entries(value).map(([key, one]) => [
      key,
      key === 'id' || key === 'total' ? one : key === 'records' ? hollow(one, 1) : null,
    ]),
  )
}

/** Between 0 and 1: always the same for the same text, and looks like chance. */
function chance(text: string) {
  let hash = 2166136261
  for (const letter of text) hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619)
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507)
  hash = Math.imul(hash ^ (hash >>> 13), 3266489909)
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32
}

/**
 * The real answer with gaps: each value deep inside is empty with a chance of one in six. Names of records, counts and
 * the lists' shape stay. Six numbers in a row (SEED) leave out every value once.
 */
function sparse(value: unknown, place: string, left: 'null' | 'out'): unknown {
  if (Array.isArray(value)) return value.map((one, i) => sparse(one, `${place}.${i}`, left))
  if (!value || typeof value !== 'object') return value
  return Object.fromEntries(
    Object.entries(value).flatMap(([key, one]) => {
      const at = `${place}.${key}`
      const stays = /^(id|ids|total|records|code)$|Ids?$/.test(key)
      if (stays || Math.floor(chance(at) * 6) !== Number(SEED) % 6) return [[key, sparse(one, at, left)]]
      return left === 'null' ? [[key, null]] : []
    }),
  )
}
const withGaps = (left: 'null' | 'out') => async (call: Route, page: string) => {
  const body = await (await call.fetch()).json()
  const address = new URL(call.request().url()).pathname
    .replace(/^\/api/, '')
    .replace(/\/(?!v\d+(?:\/|$))[^/]*\d[^/]*/g, '/:id')
  const place = `${Math.floor(Number(SEED) / 6)} ${page} ${call.request().method()} ${address}`
  return json(body?.code === 0 ? { ...body, data: sparse(body.data, place, left) } : body)(call)
}

/** Each answer takes a time of its own, in ms, and each picture a shorter one. */
const ANSWER = [300, 1200] as const
const PICTURE = [50, 250] as const
/** Of two answers each comes first on one of the two slow days. */
const slowly = (turned: boolean) => async (call: Route, page: string) => {
  const dice = chance(`${SEED} ${page} ${call.request().method()} ${new URL(call.request().url()).pathname}`)
  const [from, to] = call.request().resourceType() === 'image' ? PICTURE : ANSWER
  await after(from + (to - from) * (turned ? 1 - dice : dice))
  await call.continue()
}

const days: Record<string, ((route: Route, page: string) => Promise<void>) | undefined> = {
  good: undefined,
  offline: (route) => route.abort(),
  refusal: json({ code: 1, msg: '操作失败', data: null }),
  gateway: (route) => route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>502 Bad Gateway</h1>' }),
  empty: json({ code: 0, msg: '', data: null }),
  async hollow(route) {
    const body = await (await route.fetch()).json()
    return json(body?.code === 0 ? { ...body, data: hollow(body.data) } : body)(route)
  },
  sparse: withGaps('null'),
  lacking: withGaps('out'),
  expired: json({ code: 1, msg: '令牌已过期', data: null }, 401),
  slow: slowly(false),
  slowTurned: slowly(true),
}
const isSlow = (day: string) => day.startsWith('slow')
/** Days on which the server answers as it promised, or nearly so. */
const mustLoad = ['good', 'sparse', 'lacking', 'slow', 'slowTurned']
const chosenDays = CRAWL_DAYS === 'all' ? Object.keys(days) : (CRAWL_DAYS ?? 'good').split(',')

/** What a user would mind on the page on top. Runs in the browser. */
function complaints(mustLoad: boolean) {
  const top = [...document.querySelectorAll<HTMLElement>('.page:not([inert], .leave, .cover)')].at(-1)
  const body = top?.querySelector<HTMLElement>('.scroll') ?? top
  const text = body?.innerText ?? ''
  const shows = (what: string) =>
    [...(top?.querySelectorAll(what) ?? [])].some(
      (one) => one.checkVisibility!() && one.getBoundingClientRect().top < innerHeight,
    )
  return [
    !text.trim() &&
      !shows('.scroll :is(img,canvas,iframe,video,input,textarea)') &&
      !document.querySelector('dialog[open]') &&
      'blank',
    shows('.bone,[aria-busy=true],[role=progressbar]:not([aria-valuenow])') && 'still waiting',
    /.{0,20}(undefined|NaN|\bnull\b|\[object |Invalid Date).*/.exec(text)?.[0],
    mustLoad && /没有加载出来/.exec(top?.innerText ?? '')?.[0],
  ].filter(Boolean)
}

/** Controls that a tap on their middle doesn't reach, since something lies over them. Runs in the browser. */
function covered(control: string) {
  const top = [...document.querySelectorAll('.page:not([inert], .leave, .cover), dialog[open], .layer')].at(-1)
  return [...(top?.querySelectorAll<HTMLButtonElement>(control) ?? [])].flatMap((one) => {
    if (one.disabled || one.localName === 'video' || !one.checkVisibility!({ visibilityProperty: true })) return []
    one.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' })
    const [box] = one.getClientRects()
    const hit = box && document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
    return !hit || hit.closest('[role=tooltip]') || one.contains(hit) || hit.contains(one)
      ? []
      : `${one.outerHTML.slice(0, 150)} lies under ${hit.outerHTML.slice(0, 150)}`
  })
}

async function visit(route: string, day: string) {
  const {
    query,
    sees,
    user = 'member',
    ...seed
  } = (examples[route] ?? {}) as Exclude<Examples[string], { journey: string }>
  const spoil = days[day]
  const app = await openApp({
    path: `/pages/${route}${query ? `?${query}` : ''}`,
    user: user || undefined,
    // Nothing is opened here, and carousels that move on six hundred pages take their time.
    context: { reducedMotion: 'reduce' },
    ...seed,
    async prepare(context) {
      if (!spoil) return
      if (isSlow(day)) await watchJumps(context)
      const spoilt = isSlow(day) ? /^https?:\/\/[^/]+\/(api|acc|static)\// : `${inject('app')}/api/**`
      await context.route(spoilt, (call) =>
        call.request().headers().accept === 'text/event-stream' ? call.abort() : spoil(call, route).catch(() => {}),
      )
    },
    // An answer that breaks its own contract may be logged as a fault, and some of it sent on; what the user sees still
    // counts, and whatever else the shop complains of, which begins with a date. Where no script may run, the journeys'
    // own can't either.
    expected: ['empty', 'hollow', 'sparse', 'lacking'].includes(day)
      ? /^(?!\d{4}-)|the contract says otherwise$/
      : /^Blocked script execution/,
  })
  await app.page.locator('.page:not([inert], .leave, .cover)').first().waitFor()
  if (sees && !spoil) await app.see(sees)
  await app.settled()
  await expect.poll(() => app.page.evaluate(complaints, mustLoad.includes(day)), { timeout: 8000 }).toEqual([])
  const moved = isSlow(day) ? await jumps(app.page) : []
  expect(moved, `Things move while answers come:\n${moved.join('\n')}\n`).toEqual([])
  if (CRAWL_DAYS && !spoil)
    await app.page.screenshot({ path: `node_modules/.cache/pages/${route.replace(/[/?]/g, '_')}.png`, scale: 'css' })
  if (spoil) return
  expect(await barriers(app.page)).toEqual([])
  expect(await app.page.evaluate(covered, CONTROL)).toEqual([])
}

/** One of `lanes` shares of the pages, so that several files open them side by side. */
export function visitPages(lane: number, lanes: number) {
  test(`the examples of lane ${lane} name pages and journeys that exist`, () => {
    const wrong = Object.entries(examples).filter(
      ([route, example], i) =>
        i % lanes === lane &&
        (!built.includes(route.split('?')[0]!) ||
          ('journey' in example && !existsSync(`tests/journeys/${example.journey}.test.ts`))),
    )
    expect(wrong).toEqual([])
  })
  const own = [...built, ...Object.keys(examples).filter((route) => route.includes('?'))]
    .filter((route) => new RegExp(CRAWL_ROUTES).test(route) && !('journey' in (examples[route] ?? {})))
    .filter((_, i) => i % lanes === lane)
  for (const day of chosenDays) for (const route of own) test(`${route} opens (${day})`, () => visit(route, day))
}
