import { ownCustomer } from '../storeCustomers/customers'
import type { World } from '../world'

/** Whose lists and orders a call may reach: the user's own, and for a store's staff those of its customers. */
export function reachable(world: World, userId?: string | number) {
  if (!userId || String(userId) === world.user.id) return world.user.id
  ownCustomer(world, userId)
  return String(userId)
}
