// Who may order for whom. What a request says of a customer proves nothing: the login decides.
import { GRADE } from '@/api/user'
import type { User } from '../account/users'
import { brands } from '../brands/brands'
import { gradeOf, leads, standing } from '../brands/standings'
import { visitOf } from '../brands/visits'
import { refuse } from '../refusal'
import { allStaff, defaultBuyerId, stores } from '../stores/stores'
import type { World } from '../world'

type Key = string | number

/** Staff with the right to order for customers: in that store, or without one in their own. */
export function mayOrderAt(world: World, storeId?: Key) {
  const post = allStaff(world)[world.user.role]
  return !!post?.mayOrder && (!storeId || post.storeId === Number(storeId))
}
export const isStoreAccount = (world: World, user: User) => user.role in allStaff(world)
export const isDefaultBuyer = ({ id }: Pick<User, 'id'>) => stores.some((store) => defaultBuyerId(store.id) === id)

/** The customer stands below the user, or has come by the user's link and not joined under anybody yet. */
function follows(world: World, customer: User, brandId: Key) {
  if (standing(customer, brandId)) return leads(world, world.user, customer, brandId)
  const sharer = visitOf(world, customer, brandId)?.refereeId ?? customer.refereeId
  return sharer ? sharer === world.user.id : leads(world, world.user, customer)
}

/** Whether the user is the customer's agent: in that brand, or without one in any. */
export const isAgentOf = (world: World, customer: User, brandId?: Key) =>
  (brandId ? [brandId] : brands.map(({ id }) => id)).some(
    (id) => gradeOf(world.user, id) < GRADE.member && follows(world, customer, id),
  )

/**
 * The buyer for whom the user orders; the answer ends here when they may not. With `storeId` the user is of that
 * store's staff, with `brandId` alone the customer's agent there. A call that names neither serves both.
 */
export function buyerFor(
  world: World,
  customerId: Key | undefined,
  { storeId, brandId }: { storeId?: Key; brandId?: Key } = {},
): User {
  if (storeId && !mayOrderAt(world, storeId)) refuse('您没有代客下单的权限')
  const buyer = (world.user && world.userById(customerId ?? '')) ?? refuse('客户不存在')
  if (buyer.id === world.user.id) refuse('不能为自己代客下单')
  if (isStoreAccount(world, buyer)) refuse('不能为门店账号代客下单')
  const ownStore = (storeId || !brandId) && mayOrderAt(world) && allStaff(world)[world.user.role]!.storeId
  const allowed = isDefaultBuyer(buyer)
    ? ownStore && buyer.id === defaultBuyerId(ownStore)
    : !buyer.locked && (ownStore || isAgentOf(world, buyer, brandId))
  return allowed ? buyer : refuse('该用户不是您的客户')
}

/** The world as that buyer sees it; the user's own where a call names nobody else. */
export const viewFor = (world: World, customerId: Key | undefined, where?: Parameters<typeof buyerFor>[2]) =>
  !Number(customerId) || String(customerId) === world.user.id ? world : world.as(buyerFor(world, customerId, where).id)

/** Before a customer is chosen the user names themselves, and what they pay is no customer's price. */
export function shelvesFor(world: World, customerId: Key) {
  const view = viewFor(world, customerId)
  return view === world ? world.asGuest() : view
}
