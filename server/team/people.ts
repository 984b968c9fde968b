// What is known of the people in a team: who may become a customer, notes on them, what they have bought.
import { CARD_ORDER } from '@/api/cardOrders'
import { brandsIdCloud } from '@/common/project'
import { cardOrders } from '../cards/orders'
import { personId, type User } from '../account/users'
import { brands, dealBrand } from '../brands/brands'
import { isActive, leads } from '../brands/standings'
import { allOrders, type Order } from '../order/orders'
import { records } from '../subject'
import { HOUR } from '../units'
import type { World } from '../world'

type BrandId = number | string
const AGENT_ID = '600010004'

/** Who came to a brand through whose link, and when last. One for each visitor and brand. */
export const visits = records('prospects', ({ now }) =>
  [641, 642, 643, 605].flatMap((n, i) =>
    brands.map(({ id }) => ({
      userId: personId(n),
      brandId: id,
      refereeId: AGENT_ID,
      at: now() - (3 + i * 17) * HOUR,
    })),
  ),
)
export const visitOf = (world: World, user: User, brandId: BrandId) =>
  visits(world).find((one) => one.userId === user.id && one.brandId === dealBrand(brandId))
export function noteVisit(world: World, user: User, brandId: BrandId, refereeId: string) {
  const known = visitOf(world, user, brandId)
  if (known) Object.assign(known, { refereeId, at: world.now() })
  else visits(world).push({ userId: user.id, brandId: dealBrand(brandId), refereeId, at: world.now() })
}
/** The caller's visitors who haven't bought yet, the latest first. */
export const prospects = (world: World, brandId: BrandId) =>
  visits(world)
    .filter((one) => one.refereeId === world.user.id && one.brandId === dealBrand(brandId))
    .map(({ userId, at }) => ({ user: world.userById(userId)!, at }))
    .filter(({ user }) => !isActive(user, brandId))
    .sort((a, b) => b.at - a.at)

/** In the caller's team in some brand, or on the way there. */
export const isFollowed = (world: World, user: User) =>
  leads(world, world.user, user) ||
  visits(world).some((one) => one.userId === user.id && one.refereeId === world.user.id)

/** By "writer member". */
export const notes = records(
  'teamNotes',
  () => new Map([[`${AGENT_ID} ${personId(603)}`, { remarks: '偏爱茶饮，每月月初回访', pic: '' }]]),
)
export const noteOn = (world: World, member: User) =>
  notes(world).get(`${world.user.id} ${member.id}`) ?? { remarks: '', pic: '' }

export const matches = ({ id, phone, nickName, realName }: User, text = '') =>
  [id, phone, nickName, realName].some((one) => one.includes(text.trim()))

export const isPaid = ({ status }: Order) => status >= 1 && status <= 3
export const sumOf = (orders: { total: number }[]) => orders.reduce((sum, { total }) => sum + total, 0)
/** The newest first. */
export const ordersOf = (world: World, buyers: User[], brandId?: BrandId) =>
  allOrders(world).filter(
    (order) => (!brandId || order.brandId === dealBrand(brandId)) && buyers.some(({ id }) => id === order.buyerId),
  )
export const paidOrdersOf = (...whose: Parameters<typeof ordersOf>) => ordersOf(...whose).filter(isPaid)

/** Paid orders of the mall, and at the stores those for cards too. */
export function purchasesOf(world: World, user: User, brandId: BrandId) {
  const cards = Number(brandId) === brandsIdCloud ? cardOrders(world) : []
  const kept: number[] = [CARD_ORDER.toActivate, CARD_ORDER.done]
  return [
    ...paidOrdersOf(world, [user], brandId),
    ...cards.filter(({ ownerId, status }) => ownerId === user.id && kept.includes(status)),
  ].sort((a, b) => b.createdAt - a.createdAt)
}

/** Goods that somebody has looked at, the latest first. */
export const browsed = records('browsed', ({ now }) =>
  [516, 520, 517, 502, 529, 521, 513].map((goodId, i) => ({
    userId: personId(603),
    goodId,
    at: now() - (2 + i * 19) * HOUR,
  })),
)
export function noteBrowsed(world: World, goodId: number) {
  const [last] = browsed(world)
  const userId = world.visitor?.id
  if (userId && (last?.userId !== userId || last.goodId !== goodId))
    browsed(world).unshift({ userId, goodId, at: world.now() })
}
