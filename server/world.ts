import { allUsers, type User } from './account/users'
import { refuse } from './refusal'
import { DAY, timeText } from './units'

/** What the app sent; passwords and codes are left out. */
export interface SeenRequest {
  method: string
  path: string
  query: Record<string, string>
  body: unknown
  at: string
}

/** `late`: the work is done, and only the answer goes wrong. */
export interface Fault {
  status?: number
  body?: unknown
  delay?: number
  drop?: boolean
  late?: boolean
  /** No fault: the answer says what its type promises, and nothing more. */
  terse?: boolean
  times?: number
}

/** One small shop: its clock, who is calling, and the records that its subjects keep in it. */
export class World {
  readonly clock = { ahead: 0 }
  /** The records of every subject; see `records()`. */
  readonly kept = new Map<string, object>()
  /** Tokens that were given back, and logins that have ended. */
  readonly spent = new Set<string>()
  readonly requests: SeenRequest[] = []
  readonly faults = new Map<string, Fault>()
  /** What no sound app does; a journey ends with an empty list. */
  readonly complaints: string[] = []
  private readonly counters: Record<string, number> = {}

  constructor(readonly name: string) {}

  private readonly began = Date.now()
  /** The world as a seed sees it. */
  readonly asItBegan = (): World => Object.freeze(Object.create(this, { now: { value: () => this.began } }))

  readonly now = () => Date.now() + this.clock.ahead
  /** Counts up, for each kind of record. */
  readonly next = (kind: string, from = 1) => (this.counters[kind] = (this.counters[kind] ?? from - 1) + 1)

  /** The token that came with the call in hand, and where the app is open; see `visit`. */
  readonly token: string = ''
  readonly origin: string = ''
  /** The device that calls, by its "x-flow-id". */
  readonly flow: string = ''

  /** The world as one call sees it. */
  visit(token: string, origin = '', flow = ''): World {
    return Object.freeze(
      Object.create(this, { token: { value: token }, origin: { value: origin }, flow: { value: flow } }),
    )
  }

  /** Who is logged in, if anybody. */
  get visitor(): User | undefined {
    return this.bearer(this.token, 'access')
  }

  /** Who is logged in; the answer ends here when nobody is. */
  get user(): User {
    return this.visitor ?? refuse(this.token ? '令牌已过期' : '令牌不能为空', 1, 401)
  }

  // A token says itself whose it is and how long it holds, so that a developer stays logged in when this server starts anew.
  logIn({ id }: User) {
    const login = crypto.randomUUID().slice(0, 8)
    const token = (kind: string, days: number) => `${kind}.${id}.${this.now() + days * DAY}.${login}`
    return { access_token: token('access', 7), refresh_token: token('refresh', 30), expires_in: (7 * DAY) / 1000 }
  }

  bearer(token: string, wanted: 'access' | 'refresh') {
    const [kind, id, until, login = ''] = token.split('.')
    const isSpent = this.spent.has(token) || this.spent.has(login)
    return kind === wanted && Number(until) > this.now() && !isSpent ? this.userById(id!) : undefined
  }
  /** A login goes with both of its tokens. */
  end(token: string) {
    this.spent.add(token.split('.')[3]!)
  }

  get users(): User[] {
    return allUsers(this)
  }
  userById(id: string | number) {
    return this.users.find((user) => user.id === String(id))
  }
  userByPhone(phone: string) {
    return this.users.find((user) => user.phone === phone)
  }

  /** The call in hand as a customer's: prices, limits and coupons are then theirs. */
  as(customerId: string | number): World {
    const customer = this.user && (this.userById(customerId) ?? refuse('客户不存在'))
    return Object.freeze(Object.create(this, { visitor: { value: customer } }))
  }

  /** The same as a guest's: what anybody pays. */
  asGuest(): World {
    return Object.freeze(Object.create(this, { visitor: { value: undefined } }))
  }

  /** The fault that somebody ordered for this call. */
  takeFault(method: string, path: string): Fault | undefined {
    for (const [address, fault] of this.faults) {
      const [wanted, pattern] = address.includes(' ') ? (address.split(' ') as [string, string]) : ['', address]
      if (wanted && wanted.toUpperCase() !== method) continue
      if (
        !new RegExp(
          `^${pattern
            .split('?')[0]!
            .replace(/[.+]/g, '\\$&')
            .replace(/:\w+\*?/g, '[^/]*')}${wanted ? '$' : '(/|$)'}`,
        ).test(path)
      )
        continue
      if (fault.times !== undefined && --fault.times <= 0) this.faults.delete(address)
      return fault
    }
  }

  complain(text: string) {
    this.complaints.push(`${timeText(this.now())} ${text}`)
    if (this.name === 'main') console.warn(`[back end] ${text}`)
  }
}
