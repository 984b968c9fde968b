import type { User } from '../account/users'
import type { World } from '../world'
import { occasion, records } from '../subject'
import { allOrders, type Order } from '../order/orders'
import { DAY } from '../units'

export type Account = 'balance' | 'points' | 'earnings'
/** A movement; `type` is the code by which the lists filter. */
export interface Entry {
  id: number
  userId: string
  account: Account
  amount: number
  type: number
  at: number
  orderId: string
  after: number
}

export const toppedUp = occasion<{ user: User; amount: number }>('toppedUp')

/** Moves money (in cents) or points, and writes it down. */
export function book(world: World, user: User, account: Account, amount: number, type: number, orderId = '') {
  if (!amount) return
  // First: a ledger that is seeded now explains the balances as they were before.
  const entries = allEntries(world)
  user[account] += amount
  entries.unshift({
    id: world.next('entry', 6001),
    userId: user.id,
    account,
    amount,
    type,
    at: world.now(),
    orderId,
    after: user[account],
  })
}

/** One top-up that paid for everything since. */
function makeLedger(
  now: number,
  users: User[],
  orders: Order[],
  next: (kind: string, from?: number) => number,
): Entry[] {
  return users
    .filter(({ balance }) => balance)
    .flatMap((user) => {
      const paid = orders.filter(({ buyerId, paidBy }) => buyerId === user.id && paidBy === 0).reverse()
      let after = user.balance + paid.reduce((sum, { total }) => sum + total, 0)
      const entry = (amount: number, type: number, at: number, orderId = ''): Entry => ({
        id: next('entry', 6001),
        userId: user.id,
        account: 'balance',
        amount,
        type,
        at,
        orderId,
        after,
      })
      const entries = [entry(after, 1, now - 90 * DAY)]
      for (const { id, total, updatedAt } of paid) {
        after -= total
        entries.push(entry(-total, 2, updatedAt, id))
      }
      return entries.reverse()
    })
}

/** The newest first. */
export const allEntries = records('ledger', (world): Entry[] =>
  makeLedger(world.now(), world.users, allOrders(world), world.next),
)
