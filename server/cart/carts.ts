/*
 * Keeps carts by key, creating an empty one on first use; callers get the stored array itself, so
 * editing it edits the cart.
 */
import { records } from '../subject'
import type { World } from '../world'

export interface CartLine {
  goodId: number
  skuCode: string
  amount: number
  isSelect: number
  lettering: string
  refereeId: string
  addedAt: number
}

export const allCarts = records('carts', (): Record<string, CartLine[]> => ({}))
export const cartAt = (world: World, key: string): CartLine[] => (allCarts(world)[key] ??= [])
export const ownCart = (world: World) => cartAt(world, world.user.id)
