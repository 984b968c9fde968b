// /dev: what only development and journeys may do.
import { Hono, type Context } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { userVo } from './account/userAnswers'
import type { User } from './account/users'
import { allCarts } from './cart/carts'
import { changedSettings, type Settings } from './config/settings'
import { files } from './files'
import { skuByCode } from './goods/goods'
import { checkout } from './payment/providers'
import { refuse, Refusal } from './refusal'
import { control, hands, tidy } from './subject'
import { cents, MINUTE } from './units'
import type { Fault, World } from './world'
import { forgetWorld, newWorld, worldNamed } from './worlds'

export const controls = new Hono()
// A foreign page could press these buttons, with the developer's cookie: by a form, and by the address of a picture.
controls.use(async (c, next) => {
  const foreign = /^(cross|same)-site$/.test(c.req.header('sec-fetch-site') ?? '')
  const looks = c.req.method === 'GET' && /^\/dev\/\w+\/./.test(c.req.path)
  return foreign && !looks ? c.json({ error: 'not from another site' }, 403) : next()
})

const worldOf = (c: Context) => worldNamed(getCookie(c, 'world') ?? 'main')

interface Seed {
  name?: string
  /** Logs this user in: a role, such as "member". */
  user?: string
  /** The user's stored value in yuan. */
  balance?: string | number
  /** Pieces in stock by SKU code. */
  stocks?: Record<string, number>
  /** The user's cart. */
  cart?: { skuCode: string; amount: number }[]
  /** App settings that differ: value and the two extras. */
  settings?: Settings
}

function sow(world: World, { user: role, balance, stocks, cart, settings }: Seed) {
  Object.assign(changedSettings(world), settings)
  const user = world.users.find((one) => one.role === role)
  if (role && !user) throw new Error(`no user "${role}": ${world.users.map((one) => one.role).join(', ')}`)
  for (const [code, pieces] of Object.entries(stocks ?? {})) skuByCode(world, code)!.sku.stocks = pieces
  if (!user) return {}
  if (balance !== undefined) user.balance = cents(balance)
  if (cart) {
    allCarts(world)[user.id] = cart.map(({ skuCode, amount }) => ({
      goodId: skuByCode(world, skuCode)!.good.id,
      skuCode,
      amount,
      isSelect: 1,
      lettering: '',
      refereeId: '',
      addedAt: world.now(),
    }))
  }
  return login(world, user)
}

const login = (world: World, user: User) => ({ tokens: world.logIn(user), userInfo: userVo(world, user) })

// The cookie comes with the answer: whoever makes a world is in it from then on.
controls.post('/world', async (c) => {
  const seed: Seed = await c.req.json()
  const name = seed.name ?? 'main'
  setCookie(c, 'world', name, { path: '/' })
  return c.json(sow(newWorld(name), seed))
})

controls.route('/checkout', checkout)
controls.route('/files', files)

controls.all('/:name', async (c) => {
  const hand = hands.get(c.req.param('name'))
  if (!hand) return c.json({ error: `no such control: ${[...hands.keys()].join(', ')}` }, 404)
  const world = worldOf(c).visit('', new URL(c.req.url).origin)
  tidy(world)
  try {
    return c.json((await hand((c.req.method === 'GET' ? c.req.query() : await c.req.json()) as never, world)) ?? {})
  } catch (thrown) {
    if (thrown instanceof Refusal) return c.json({ error: thrown.msg }, 400)
    throw thrown
  }
})

// A second person in the same world.
control('login', ({ user: role }: { user: string }, world) =>
  login(world, world.users.find((one) => one.role === role) ?? refuse(`no user "${role}"`)),
)

control('fail', ({ address, ...fault }: Fault & { address: string }, { faults }) => {
  if (Object.keys(fault).length) faults.set(address, fault)
  else faults.delete(address)
  return [...faults.keys()]
})

control('requests', ({ path = '' }: { path?: string }, { requests }) =>
  requests.filter((one) => one.path.startsWith(path)),
)
control('forget', (_, { name }) => forgetWorld(name))
control('complaints', (_, { complaints }) => complaints)

control('clock', ({ minutes }: { minutes: number }, world) => {
  world.clock.ahead += minutes * MINUTE
  tidy(world)
  return { now: new Date(world.now()).toISOString() }
})
