// The shop that the app talks to in development and in journeys. See README.md beside this file.
import { Hono, type Context } from 'hono'
import { getCookie } from 'hono/cookie'
import type { Declaration } from '@/common/endpoint'
import { address, find } from './answer'
import { answeredOtherwise, cut, operationOf, operations, sentOtherwise, unnamed, wayOf } from './contract'
import { controls } from './controls'
import { readInput, withoutSecrets } from './reading'
import { Refusal } from './refusal'
import { breakOff } from './repeats'
import { tidy } from './subject'
import { declared } from './unanswered'
import type { Fault } from './world'
import { worldNamed } from './worlds'

// Every folder is a subject. One with addresses of its own, such as a stream or media, exports them as `routes`.
const subjects = import.meta.glob<{ routes?: Hono }>(['./*/**/*.ts', '!**/*.test.ts'], { eager: true })

export { missedByTheApp, unanswered } from './unanswered'
export const app = new Hono()

for (const { routes } of Object.values(subjects)) if (routes) app.route('/', routes)
app.route('/dev', controls)
// The pages of quick pay and of Alipay in a browser, at the addresses that the app opens.
for (const page of ['v2/payment/wap/llpay', 'third-payment/wap/page']) {
  app.get(`/api/finance/${page}/:ticket`, (c) => c.redirect(`/dev/checkout/${c.req.param('ticket')}`))
}
app.all('/api/*', (c) => serve(c, 'api'))
app.all('/acc/*', (c) => serve(c, 'acc'))

/** One address may have several declarations. */
const declarations = new Map<string, Declaration[]>()
for (const { declaration } of declared)
  declarations.set(address(declaration), [...(declarations.get(address(declaration)) ?? []), declaration])
/** A refusal is one under each of these, as it is for the user. */
const REFUSED = [200, 400, 422, 428]

const wait = (ms: number) => new Promise((done) => setTimeout(done, ms))

/** Browsers keep such an answer for days, unless they're told not to. */
const LONG_AGO = 'Wed, 01 Jan 2020 00:00:00 GMT'

async function serve(c: Context, service: 'api' | 'acc') {
  c.header('last-modified', LONG_AGO)
  const url = new URL(c.req.url)
  const path = url.pathname.slice(service.length + 1)
  const method = c.req.method
  const world = worldNamed(getCookie(c, 'world') ?? 'main')
  c.header('date', new Date(world.now()).toUTCString())
  tidy(world)

  const found = find(declared, service, method, path, url.searchParams)
  const declaration = found?.route.declaration
  const { input, body, seen } = await readInput(c.req, found, path)
  world.requests.push({ ...seen, at: new Date(world.now()).toISOString() })

  const fault = world.takeFault(method, path)
  if (fault?.delay) await wait(fault.delay)
  const spoiled = () =>
    fault?.drop ? drop(c) : fault?.status || fault?.body !== undefined ? broken(c, fault) : undefined
  const early = fault?.late ? undefined : spoiled()
  if (early) return early

  const handler = found?.route.handler
  if (!handler) {
    world.complain(`Nobody ${found ? 'answers' : 'declares'} ${method} ${declaration?.path ?? withoutSecrets(path)}`)
    return c.json({ code: 1, msg: '没有这个服务', data: null }, 404)
  }
  const there = declaration ? address(declaration) : path
  const known = declarations.get(there) ?? []
  const takes = known.map((one) => one.takes ?? 1)
  const strange = unnamed(input, takes).filter(
    (name) => !found?.route.fixed.some((part) => part.startsWith(`${name}=`)),
  )
  if (strange.length)
    world.complain(`${method} ${declaration?.path} is sent ${strange.join(', ')}, which its type doesn't name`)
  // Whatever doesn't name the phone isn't the app's: a journey may ask by itself, and leave out what it likes.
  const isHeld = operations.size > 0 && c.req.header('x-flow-id')
  const operation = isHeld && declaration ? operationOf(declaration) : undefined
  const compare = (what: string, misfits: string[] = []) =>
    misfits.length &&
    world.complain(`${method} ${declaration?.path} ${what} ${misfits.join(', ')}: the contract says otherwise`)
  const sent = { query: url.searchParams, type: c.req.header('content-type'), body }
  compare('is sent', operation ? sentOtherwise(operation, sent) : isHeld ? ['at all'] : [])
  const said = (answer: object) =>
    cut(
      answer,
      known.map(({ reply }) => reply ?? 1),
      there,
      fault?.terse,
    ) as object
  try {
    const token = /^Bearer (.+)/.exec(c.req.header('authorization') ?? '')?.[1] ?? ''
    const call = world.visit(token, url.origin, c.req.header('x-flow-id'))
    const data = (await handler(input as never, call)) ?? null
    compare('answers', operation && answeredOtherwise(operation, declaration?.bare ? data : { code: 0, data }))
    if (fault?.drop) breakOff(call)
    return (
      (fault?.late && spoiled()) ||
      c.json(declaration?.bare ? said(data as object) : { code: 0, msg: '', ...said({ data }) })
    )
  } catch (thrown) {
    if (thrown instanceof Refusal) {
      const { code, msg, data, status } = thrown
      if (code !== 1) return c.json({ code, msg, ...said({ data }) }, status as 200)
      // What the app reads of a refused file is said with status 200.
      const refused = declaration?.file ? 200 : REFUSED[wayOf(there, REFUSED.length)]
      return c.json({ code, msg, data }, (status === 200 ? refused : status) as 200)
    }
    console.error(`[back end] ${method} ${declaration?.path ?? path}`, thrown)
    return c.json({ code: 1, msg: '服务器开小差了，请稍后再试', data: null }, 500)
  }
}

function broken(c: Context, { status = 200, body }: Fault) {
  if (body !== undefined) return c.json(body as object, status as 200)
  if (status >= 502)
    return c.html(`<html><body><center><h1>${status} Bad Gateway</h1></center></body></html>`, status as 502)
  return c.json(
    { code: 1, msg: status === 401 ? '令牌已过期' : '服务器开小差了，请稍后再试', data: null },
    status as 500,
  )
}

/** Ends the connection without an answer. */
function drop(c: Context) {
  const { incoming } = (c.env ?? {}) as { incoming?: { socket: { destroy(): void } } }
  incoming?.socket.destroy()
  return new Response(null, { headers: { 'x-hono-already-sent': '1' } })
}
