import type { User } from '../world/users'
import type { World } from '../world/world'

export type Account = 'balance' | 'points' | 'earnings'
/** A movement; `type` is the code by which the lists filter. */
export interface Entry { id: number; userId: string; account: Account; amount: number; type: number; at: number; orderId: string; after: number }

/** Moves money (in cents) or points, and writes it down. */
export function book(world: World, user: User, account: Account, amount: number, type: number, orderId = '') {
  if (!amount) return
  user[account] += amount
  world.ledger.unshift({ id: world.next('entry', 6001), userId: user.id, account, amount, type, at: world.now(), orderId, after: user[account] })
}
