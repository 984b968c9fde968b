import type { Id } from '@/common/endpoint'

/** Whose cart or prepared order something is. Without anything it is the user's own in the mall. */
export interface CartOwner {
  /** "isHaldenModel": the store chain's part of the user's cart. */
  isHaldenModel?: string
  /** The customer for whom the user orders. */
  subUserId?: Id
  brandId?: Id
  storeId?: Id
  /** A store's own meals or goods, by `goodsType`. */
  isHaldenStore?: boolean
  goodsType?: Id
  /** Goods that are added to an order that was paid without any. */
  replenish?: Id
}

/** The store chain's part of the user's cart. */
export const CHAIN_CART: CartOwner = { isHaldenModel: 'isHaldenModel' }

/** The same text for the same owner, whether ids come as numbers or as texts. */
export function ownerKey({ isHaldenStore, goodsType, ...owner }: CartOwner) {
  const kind = isHaldenStore ? `kind ${goodsType}` : ''
  return [owner.isHaldenModel, owner.subUserId, owner.brandId, owner.storeId, kind, owner.replenish].join('|')
}
export const sameOwner = (one: CartOwner, other: CartOwner) => ownerKey(one) === ownerKey(other)

/** An empty `subUserId` is a customer who got lost on the way, and never means the user. */
export function requireBuyer({ subUserId }: CartOwner) {
  if (subUserId === '') throw new Error("A customer's cart needs its customer")
}
