// /dev: what only development and journeys may do.
import { Hono, type Context } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { userVo } from './answers/user'
import { checkout, conclude, type Outcome } from './providers'
import { sellerDoes, sellerMoves } from './shop/afterSale'
import { exchangeMoves, sellerExchanges } from './shop/exchange'
import { ship } from './shop/orders'
import { tidy } from './shop/time'
import { cents, MINUTE } from './world/units'
import type { Fault, World } from './world/world'
import { newWorld, worldNamed } from './world/worlds'

export const controls = new Hono()
const worldOf = (c: Context) => worldNamed(getCookie(c, 'world') ?? 'main')

interface Seed {
  name?: string
  /** Logs this user in: "member", "fresh", "vip" or "agent". */
  user?: string
  /** The user's stored value in yuan. */
  balance?: string | number
  /** Pieces in stock by SKU code. */
  stocks?: Record<string, number>
  /** The user's cart. */
  cart?: { skuCode: string; amount: number }[]
  /** App settings that differ: value and the two extras. */
  settings?: World['settings']
}

function sow(world: World, { user: role, balance, stocks, cart, settings }: Seed) {
  Object.assign(world.settings, settings)
  const user = world.users.find(one => one.role === role)
  if (role && !user) throw new Error(`no user "${role}": ${world.users.map(one => one.role).join(', ')}`)
  for (const [code, pieces] of Object.entries(stocks ?? {})) world.sku(code)!.sku.stocks = pieces
  if (!user) return {}
  if (balance !== undefined) user.balance = cents(balance)
  if (cart) {
    world.carts[user.id] = cart.map(({ skuCode, amount }) => ({
      goodId: world.sku(skuCode)!.good.id, skuCode, amount, isSelect: 1, lettering: '', refereeId: '', addedAt: world.now(),
    }))
  }
  return { tokens: world.logIn(user), userInfo: userVo(user) }
}

// The cookie comes with the answer: whoever makes a world is in it from then on.
controls.post('/world', async (c) => {
  const seed: Seed = await c.req.json()
  const name = seed.name ?? 'main'
  setCookie(c, 'world', name, { path: '/' })
  return c.json(sow(newWorld(name), seed))
})

controls.post('/fail', async (c) => {
  const { address, ...fault }: Fault & { address: string } = await c.req.json()
  const { faults } = worldOf(c)
  if (Object.keys(fault).length) faults.set(address, fault)
  else faults.delete(address)
  return c.json([...faults.keys()])
})

controls.get('/requests', c => c.json(worldOf(c).requests.filter(({ path }) => path.startsWith(c.req.query('path') ?? ''))))
controls.get('/complaints', c => c.json(worldOf(c).complaints))

controls.get('/sms', (c) => {
  const mobile = c.req.query('mobile') ?? ''
  const sent = [...worldOf(c).codes].filter(([key]) => key.endsWith(` ${mobile}`)).at(-1)
  return c.json({ code: sent?.[1].code ?? '' })
})

controls.post('/pay', async (c) => {
  const { order, result = 'paid' }: { order: unknown; result?: Outcome } = await c.req.json()
  const error = conclude(order, result, worldOf(c).name)
  return error ? c.json({ error }, 400) : c.json({ result })
})
controls.route('/checkout', checkout)

controls.post('/order', async (c) => {
  const { id, to }: { id: string; to: 'shipped' } = await c.req.json()
  const world = worldOf(c)
  const order = world.orders.find(one => one.id === String(id))
  if (!order || to !== 'shipped') return c.json({ error: 'no such order, or nothing the seller does' }, 400)
  ship(world, order)
  return c.json({ status: order.status })
})

/** The seller's hand in refunds and exchanges: without an id in the latest one. */
controls.post('/after-sale', async (c) => {
  const { id, to, why }: { id?: string; to: string; why?: string } = await c.req.json()
  const world = worldOf(c)
  const sale = world.afterSales.find(one => !id || one.id === id)
  return sale && sellerDoes(world, sale, to, why) ? c.json({ id: sale.id, status: sale.status }) : c.json({ error: `no such request, or not at this point: ${sellerMoves.join(', ')}` }, 400)
})
controls.post('/exchange', async (c) => {
  const { orderId, to }: { orderId?: string; to: string } = await c.req.json()
  const world = worldOf(c)
  const exchange = world.exchanges.findLast(one => !orderId || one.orderId === orderId)
  return exchange && sellerExchanges(world, exchange, to) ? c.json({ status: exchange.status }) : c.json({ error: `no such application, or not at this point: ${exchangeMoves.join(', ')}` }, 400)
})

controls.post('/clock', async (c) => {
  const { minutes }: { minutes: number } = await c.req.json()
  const world = worldOf(c)
  world.clock.ahead += minutes * MINUTE
  tidy(world)
  return c.json({ now: new Date(world.now()).toISOString() })
})
