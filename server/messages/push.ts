// Says things to people unasked, over the event stream that each logged-in browser holds.
import { Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { streamSSE } from 'hono/streaming'
import { relationClientid, syncClinetId } from '@/api/notices'
import { answer, refuse } from '../answer'
import { control, records } from '../subject'
import type { World } from '../world'
import { worldNamed } from '../worlds'

export interface Pushed {
  title: string
  content: string
  /** `redirectType` and the ids of the page that a tap opens. */
  payload?: object
}
interface Line {
  userId: string
  token: string
  say: (event: string, data?: Pushed) => void
  end: () => void
}

const HEARTBEAT = 25_000
const lines = records('pushLines', () => new Set<Line>())

/** Reaches the browsers that are open now; nothing is kept for later. */
export function push(world: World, user: { id: string }, what: Pushed) {
  for (const line of lines(world)) {
    if (line.userId !== user.id) continue
    if (world.bearer(line.token, 'access')) line.say('push', what)
    else line.end()
  }
}

export const routes = new Hono().get('/api/push/stream', (c) => {
  const world = worldNamed(getCookie(c, 'world') ?? 'main')
  const token = /^Bearer (.+)/.exec(c.req.header('authorization') ?? '')?.[1] ?? ''
  const user = world.bearer(token, 'access')
  if (!user) return c.json({ code: 1, msg: '令牌已过期', data: null }, 401)
  if (world.takeFault('GET', '/push/stream')) return c.body(null, 503)
  return streamSSE(c, async (stream) => {
    const say = (event: string, data?: Pushed) => void stream.writeSSE({ event, data: JSON.stringify(data ?? {}) })
    const line: Line = { userId: user.id, token, say, end() {} }
    const beating = setInterval(say, HEARTBEAT, 'heartbeat').unref()
    lines(world).add(line)
    say('open')
    await new Promise<void>((ended) => {
      line.end = ended
      stream.onAbort(ended)
    })
    clearInterval(beating)
    lines(world).delete(line)
  })
})

// The stream goes by the login, so this shop has no use for client ids.
for (const call of [relationClientid, syncClinetId])
  answer<object, void>(call, (input, world) => {
    if (world.user && Object.values(input).includes('')) world.complain('an empty push client id')
  })

export const named = (world: World, role: string) =>
  world.users.find((one) => one.role === role) ?? refuse(`no user "${role}"`)

control('push', ({ user, ...what }: Pushed & { user: string }, world) => push(world, named(world, user), what))
/** How many streams a user has open; `cut` ends them, as a tunnel would. */
control('streams', ({ user, cut }: { user: string; cut?: boolean }, world) => {
  const own = [...lines(world)].filter(({ userId }) => userId === named(world, user).id)
  if (cut) for (const line of own) line.end()
  return { open: own.length }
})
