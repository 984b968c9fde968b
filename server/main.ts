// The shop that the app talks to in development and in journeys. See README.md beside this file.
import { Hono, type Context } from 'hono'
import { getCookie } from 'hono/cookie'
import type { Declaration } from '@/common/endpoint'
import { find } from './answer'
import { controls } from './controls'
import { files, keepFile } from './files'
import { Refusal } from './refusal'
import { readInput, withoutSecrets } from './reading'
import { tidy } from './shop/time'
import { declared } from './unanswered'
import type { Fault } from './world/world'
import { worldNamed } from './world/worlds'

import.meta.glob('./answers/*.ts', { eager: true })

export { missedByTheApp, unanswered } from './unanswered'
export const app = new Hono()

app.route('/dev', controls)
app.route('/dev/files', files)
// The pages of quick pay and of Alipay in a browser, at the addresses that the app opens.
for (const page of ['v2/payment/wap/llpay', 'third-payment/wap/page']) {
  app.get(`/api/finance/${page}/:ticket`, c => c.redirect(`/dev/checkout/${c.req.param('ticket')}`))
}
app.all('/api/*', c => serve(c, 'api'))
app.all('/acc/*', c => serve(c, 'acc'))

const wait = (ms: number) => new Promise(done => setTimeout(done, ms))

async function serve(c: Context, service: 'api' | 'acc') {
  const url = new URL(c.req.url)
  const path = url.pathname.slice(service.length + 1)
  const method = c.req.method
  const world = worldNamed(getCookie(c, 'world') ?? 'main')
  tidy(world)

  const found = find(declared, service, method, path, url.searchParams)
  const declaration = found?.route.declaration
  const { input, seen } = await readInput(c.req, found, path)
  world.requests.push({ ...seen, at: new Date(world.now()).toISOString() })

  const fault = world.takeFault(method, path)
  if (fault?.delay) await wait(fault.delay)
  const spoiled = () => (fault?.drop ? drop(c) : fault?.status || fault?.body !== undefined ? broken(c, fault) : undefined)
  const early = fault?.late ? undefined : spoiled()
  if (early) return early

  if (!found) {
    const data = keepFile(input, url.origin, path)
    if (data) return c.json({ code: 0, msg: '', data })
    world.complain(`Nobody declares ${method} ${withoutSecrets(path)}`)
    return c.json({ code: 1, msg: '没有这个服务', data: null }, 404)
  }
  const { handler } = found.route
  if (!handler) {
    sayOnce(`No answer yet: ${'name' in found.route ? found.route.name : ''} (${method} ${declaration!.path})`)
    return c.json(emptySuccess(declaration!))
  }
  try {
    const token = /^Bearer (.+)/.exec(c.req.header('authorization') ?? '')?.[1] ?? ''
    const data = (await handler(input as never, world.visit(token, url.origin))) ?? null
    return (fault?.late && spoiled()) || c.json(declaration!.bare ? data : { code: 0, msg: '', data })
  } catch (thrown) {
    if (thrown instanceof Refusal) return c.json({ code: thrown.code, msg: thrown.msg, data: thrown.data }, thrown.status as 200)
    console.error(`[back end] ${method} ${declaration!.path}`, thrown)
    return c.json({ code: 1, msg: '服务器开小差了，请稍后再试', data: null }, 500)
  }
}

const said = new Set<string>()
function sayOnce(text: string) {
  if (!said.has(text)) console.warn(`[back end] ${text}`)
  said.add(text)
}

/** Lets half-built pages open: a page of a list, a list, or a record without fields. */
function emptySuccess({ path, bare }: Declaration) {
  const data = /page|record/i.test(path) ? { records: [], total: 0 } : /list/i.test(path) ? [] : {}
  return bare ? data : { code: 0, msg: '', data }
}

function broken(c: Context, { status = 200, body }: Fault) {
  if (body !== undefined) return c.json(body as object, status as 200)
  if (status >= 502) return c.html(`<html><body><center><h1>${status} Bad Gateway</h1></center></body></html>`, status as 502)
  return c.json({ code: 1, msg: status === 401 ? '令牌已过期' : '服务器开小差了，请稍后再试', data: null }, status as 500)
}

/** Ends the connection without an answer. */
function drop(c: Context) {
  const socket = (c.env as { incoming?: { socket: { destroy(): void } } } | undefined)?.incoming?.socket
  if (!socket) throw new Error('connection dropped')
  socket.destroy()
  return new Response(null, { headers: { 'x-hono-already-sent': '1' } })
}
