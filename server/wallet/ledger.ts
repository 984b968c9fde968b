import { BALANCE, PAID_BY } from '@/api/payment'
import { POINTS } from '@/api/points'
import type { User } from '../account/users'
import { allOrders, type Order } from '../order/orders'
import { occasion, records } from '../subject'
import { DAY } from '../units'
import type { World } from '../world'

export type Account = 'balance' | 'points' | 'earnings'
/** A movement; `type` is one of `BALANCE`, `POINTS` or `EARNINGS`. */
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

const EARNED: number[] = [POINTS.purchase, POINTS.birthday, POINTS.card, POINTS.package]
/** After a refund each of an order's rewards is worth `left` at most. Points that are spent by now are owed. */
export function takeBackPoints(world: World, orderId: string, left = 0) {
  const entries = allEntries(world).filter((one) => one.account === 'points' && one.orderId === orderId)
  const rewards = entries.filter(({ type }) => EARNED.includes(type))
  const user = rewards[0] && world.userById(rewards[0].userId)
  if (!user) return
  const held = [...rewards, ...entries.filter(({ type }) => type === POINTS.refund)].reduce(
    (sum, { amount }) => sum + amount,
    0,
  )
  book(world, user, 'points', -Math.max(0, held - left * rewards.length), POINTS.refund, orderId)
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
      const paid = orders
        .filter(({ buyerId, paidBy }) => buyerId === user.id && paidBy === PAID_BY.storedValue)
        .reverse()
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
      const entries = [entry(after, BALANCE.topUp, now - 90 * DAY)]
      for (const { id, total, updatedAt } of paid) {
        after -= total
        entries.push(entry(-total, BALANCE.purchase, updatedAt, id))
      }
      return entries.reverse()
    })
}

/** The newest first. */
export const allEntries = records('ledger', (world): Entry[] =>
  makeLedger(world.now(), world.users, allOrders(world), world.next),
)
