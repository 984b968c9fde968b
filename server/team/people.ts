// What is known of the people in a team: who may become a customer, notes on them, what they have bought.
import { CARD_ORDER } from '@/api/cardOrders'
import { MALL_ORDER } from '@/api/orders'
import { brandsIdCloud } from '@/common/project'
import { personId, USER, type User } from '../account/users'
import { appointments, isEnded } from '../booking/appointments'
import { brands, dealBrand } from '../brands/brands'
import { isActive, leads, refereeIdOf, standing } from '../brands/standings'
import { visits } from '../brands/visits'
import { cardOrders } from '../cards/orders'
import { counterOrders } from '../counter/orders'
import { allOrders, type Order } from '../order/orders'
import { storeOrders } from '../storeShop/orders'
import { records } from '../subject'
import { HOUR } from '../units'
import type { World } from '../world'

type BrandId = number | string

/** The caller's visitors who haven't bought yet, nor joined under somebody else; the latest first. */
export const prospects = (world: World, brandId: BrandId) =>
  visits(world)
    .filter((one) => one.brandId === dealBrand(brandId))
    .map((one) => ({ ...one, user: world.userById(one.userId)! }))
    .filter(
      ({ user, refereeId }) =>
        !isActive(user, brandId) &&
        (standing(user, brandId) ? refereeIdOf(user, brandId) : refereeId) === world.user.id,
    )
    .sort((a, b) => b.at - a.at)

/** In the caller's team in some brand, or on the way there. */
export const isFollowed = (world: World, user: User) =>
  leads(world, world.user, user) || brands.some(({ id }) => prospects(world, id).some((one) => one.user === user))

/** By "writer member". */
export const notes = records(
  'teamNotes',
  () => new Map([[`${USER.agent} ${personId(603)}`, { remarks: '偏爱茶饮，每月月初回访', pic: '' }]]),
)
export const noteOn = (world: World, member: User) =>
  notes(world).get(`${world.user.id} ${member.id}`) ?? { remarks: '', pic: '' }

export const matches = ({ id, phone, nickName, realName }: User, text = '') =>
  [id, phone, nickName, realName].some((one) => one.includes(text.trim()))

export const isPaid = ({ status }: Order) => status >= MALL_ORDER.paid && status <= MALL_ORDER.completed
export const sumOf = (orders: { total: number }[]) => orders.reduce((sum, { total }) => sum + total, 0)
/** The newest first. */
export const ordersOf = (world: World, buyers: User[], brandId?: BrandId) =>
  allOrders(world).filter(
    (order) => (!brandId || order.brandId === dealBrand(brandId)) && buyers.some(({ id }) => id === order.buyerId),
  )

const CARDS_KEPT: number[] = [CARD_ORDER.toActivate, CARD_ORDER.done]
const boughtAtStores = (world: World, { id }: User) => [
  ...cardOrders(world).filter(({ ownerId, status }) => ownerId === id && CARDS_KEPT.includes(status)),
  ...appointments(world).filter((one) => one.userId === id && one.paid && !isEnded(one)),
  ...storeOrders(world).filter(({ buyerId, paid, ended }) => buyerId === id && paid && !ended),
  ...counterOrders(world).filter(({ buyerId, paid, refundReason }) => buyerId === id && paid && !refundReason),
]
/** What was paid and not given back, the latest first: in the mall, and for the stores' brand at the stores too. */
export const purchasesOf = (world: World, user: User, brandId: BrandId) =>
  [
    ...ordersOf(world, [user], brandId).filter(isPaid),
    ...(Number(brandId) === brandsIdCloud ? boughtAtStores(world, user) : []),
  ].sort((a, b) => b.createdAt - a.createdAt)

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
