import type { Address } from '@/api/address'
import { refuse } from '../refusal'
import { pastRefunds, type AfterSale } from '../shop/afterSale'
import type { Exchange } from '../shop/exchange'
import { makeFoundationCards } from '../shop/foundationCards'
import type { Entry } from '../shop/ledger'
import type { Payment } from '../shop/payments'
import { makeSetMeals, type SetMeal } from '../shop/setMeals'
import { makeBills } from './bills'
import { makeMessages } from './content'
import { makeGoods, type Good, type Sku } from './goods'
import { makeAddresses, makeLedger, makeOrders } from './history'
import type { Order } from './orders'
import { makePosts, type Post } from './posts'
import { DAY, timeText } from './units'
import { makeUsers, type User } from './users'
import { makeRules, makeVouchers, type Voucher, type VoucherRule } from './vouchers'

export interface CartLine {
  goodId: number
  skuCode: string
  amount: number
  isSelect: number
  lettering: string
  refereeId: string
  addedAt: number
}

/** What the app sent; passwords and codes are left out. */
export interface SeenRequest { method: string; path: string; query: Record<string, string>; body: unknown; at: string }

/** `late`: the work is done, and only the answer goes wrong. */
export interface Fault { status?: number; body?: unknown; delay?: number; drop?: boolean; late?: boolean; times?: number }

/** One small shop with everything that happened in it. */
export class World {
  readonly clock = { ahead: 0 }
  readonly goods: Good[]
  readonly users: User[]
  readonly carts: Record<string, CartLine[]> = {}
  readonly addresses: Address[] = makeAddresses()
  readonly orders: Order[]
  readonly promotions: { id: number; from: number; until: number; insteadId: number }[]
  readonly setMeals: SetMeal[]
  readonly voucherRules: VoucherRule[]
  readonly vouchers: Voucher[]
  readonly foundationCards = makeFoundationCards()
  readonly ledger: Entry[]
  readonly messages: ReturnType<typeof makeMessages>
  readonly afterSales: AfterSale[]
  readonly exchanges: Exchange[] = []
  readonly bills = makeBills()
  /** Payments that a provider has in hand. */
  readonly payments = new Map<string, Payment>()
  /** Chat circles that somebody has joined, as "circle user". */
  readonly joinedCircles = new Set<string>()
  readonly posts: Post[]
  /** Who follows whom, as "reader author". */
  readonly follows = new Set<string>()
  /** Settings that differ from the usual ones: value and the two extras. */
  readonly settings: Record<string, [string, string?, string?]> = {}
  /** Tokens that were given back. */
  readonly spent = new Set<string>()
  /** The last code by purpose and phone. */
  readonly codes = new Map<string, { code: string; until: number }>()
  readonly requests: SeenRequest[] = []
  readonly faults = new Map<string, Fault>()
  /** What no sound app does; a journey ends with an empty list. */
  readonly complaints: string[] = []
  private readonly counters: Record<string, number> = {}

  constructor(readonly name: string) {
    const now = this.now()
    this.goods = makeGoods(now)
    this.users = makeUsers()
    this.orders = makeOrders(now, this.goods, this.addresses, this.next)
    this.afterSales = pastRefunds(this.orders)
    this.ledger = makeLedger(now, this.users, this.orders, this.next)
    this.voucherRules = makeRules(now)
    this.vouchers = makeVouchers(now)
    this.setMeals = makeSetMeals(now)
    this.messages = makeMessages(now, this.users)
    this.posts = makePosts(now)
    this.promotions = [{ id: 71, from: now - 2 * DAY, until: now + 5 * DAY, insteadId: 507 }]
  }

  readonly now = () => Date.now() + this.clock.ahead
  /** Counts up, for each kind of record. */
  readonly next = (kind: string, from = 1) => (this.counters[kind] = (this.counters[kind] ?? from - 1) + 1)

  /** The token that came with the call in hand, and where the app is open; see `visit`. */
  readonly token: string = ''
  readonly origin: string = ''

  /** The world as one call sees it. */
  visit(token: string, origin = ''): World {
    return Object.freeze(Object.create(this, { token: { value: token }, origin: { value: origin } }))
  }

  /** Who is logged in, if anybody. */
  get visitor(): User | undefined { return this.bearer(this.token, 'access') }

  /** Who is logged in; the answer ends here when nobody is. */
  get user(): User {
    return this.visitor ?? refuse(this.token ? '令牌已过期' : '令牌不能为空', 1, 401)
  }

  // A token says itself whose it is and how long it holds, so that a developer stays logged in when this server starts anew.
  logIn({ id }: User) {
    const token = (kind: string, days: number) => `${kind}.${id}.${this.now() + days * DAY}.${crypto.randomUUID().slice(0, 8)}`
    return { access_token: token('access', 7), refresh_token: token('refresh', 30), expires_in: 7 * DAY / 1000 }
  }

  bearer(token: string, wanted: 'access' | 'refresh') {
    const [kind, id, until] = token.split('.')
    return kind === wanted && Number(until) > this.now() && !this.spent.has(token) ? this.userById(id!) : undefined
  }

  userById(id: string | number) { return this.users.find(user => user.id === String(id)) }
  userByPhone(phone: string) { return this.users.find(user => user.phone === phone) }

  good(id: string | number): Good { return this.goods.find(good => good.id === Number(id)) ?? refuse('商品不存在') }
  sku(code: string | number): { good: Good; sku: Sku } | undefined {
    for (const good of this.goods) {
      const sku = good.skus.find(one => one.code === String(code))
      if (sku) return { good, sku }
    }
  }

  cartAt(key: string): CartLine[] { return (this.carts[key] ??= []) }
  get cart(): CartLine[] { return this.cartAt(this.user.id) }

  /** The call in hand as a customer's: prices, limits and coupons are then theirs. */
  as(customerId: string | number): World {
    const customer = this.user && (this.userById(customerId) ?? refuse('客户不存在'))
    return Object.freeze(Object.create(this, { visitor: { value: customer } }))
  }

  /** An order that the user placed, for themselves or for a customer. */
  order(id: string | number): Order {
    const mine = ({ buyerId, proxyUserId }: Order) => [buyerId, proxyUserId].includes(this.user.id)
    return this.orders.find(order => order.id === String(id) && mine(order) && !order.deleted) ?? refuse('订单不存在')
  }

  /** The fault that somebody ordered for this call. */
  takeFault(method: string, path: string): Fault | undefined {
    for (const [address, fault] of this.faults) {
      const [wanted, pattern] = address.includes(' ') ? address.split(' ') as [string, string] : ['', address]
      if (wanted && wanted.toUpperCase() !== method) continue
      if (!new RegExp(`^${pattern.split('?')[0]!.replace(/[.+]/g, '\\$&').replace(/:\w+\*?/g, '[^/]*')}${wanted ? '$' : '(/|$)'}`).test(path)) continue
      if (fault.times !== undefined && --fault.times <= 0) this.faults.delete(address)
      return fault
    }
  }

  complain(text: string) {
    this.complaints.push(`${timeText(this.now())} ${text}`)
    if (this.name === 'main') console.warn(`[back end] ${text}`)
  }
}
