// Foundation cards: pieces of one article that their holder has paid for already.
import { USER, type User } from '../account/users'
import type { Wanted } from '../goods/prices'
import type { Order, OrderLine } from '../order/orders'
import { refuse } from '../refusal'
import { records } from '../subject'
import { cents, DAY } from '../units'
import type { World } from '../world'

export interface Offer {
  id: number
  name: string
  goodId: number
  pieces: number
  /** In cents. */
  price: number
  days: number
  /** 1 general agents, 2 VIP customers, 3 members. */
  userType: number
  /** Cards still for sale; null: any number. */
  left: number | null
  stopped?: true
}

export interface FoundationCard {
  id: number
  offerId: number
  userId: string
  goodId: number
  left: number
  boughtAt: number
  until: number
  /** The latest first; `left` is what that order left on the card. */
  draws: { orderId: string; pieces: number; left: number }[]
}

const offer = (
  id: number,
  name: string,
  goodId: number,
  pieces: number,
  yuan: number,
  more: Partial<Offer> = {},
): Offer => ({ id, name, goodId, pieces, price: cents(yuan), days: 100, userType: 2, left: null, ...more })

export const allOffers = records('foundationCardOffers', (): Offer[] => [
  offer(7301, '益生菌百日筑基卡', 530, 3, 360),
  offer(7302, '深海鱼油百日筑基卡', 528, 6, 580, { left: 20 }),
  offer(7303, '陈皮白茶百日筑基卡', 516, 4, 320, { left: 0 }),
  offer(7304, '每日坚果百日筑基卡', 521, 2, 220, { userType: 3 }),
  offer(7305, '胶原蛋白百日筑基卡', 533, 6, 880, { stopped: true }),
])

export const newCard = (
  id: number,
  { id: offerId, goodId, pieces, days }: Offer,
  userId: string,
  boughtAt: number,
): FoundationCard => ({ id, offerId, userId, goodId, left: pieces, boughtAt, until: boughtAt + days * DAY, draws: [] })

export const allFoundationCards = records('foundationCards', (world): FoundationCard[] => [
  newCard(7300001, allOffers(world)[0]!, USER.vip, world.now() - 10 * DAY),
])

export const isValid = (world: World, { left, until }: FoundationCard) => left > 0 && until > world.now()

/** The user's card for one of these goods. An order notes the goods and the pieces alone, so they have to be of one kind. */
export const cardFor = (world: World, user: User | undefined, wanted: readonly Pick<Wanted, 'good'>[]) =>
  allFoundationCards(world).find(
    (card) =>
      card.userId === user?.id &&
      isValid(world, card) &&
      wanted.filter(({ good }) => good.id === card.goodId).length === 1,
  )

export function takeFrom(card: FoundationCard, orderId: string, pieces: number) {
  card.left -= pieces
  card.draws.unshift({ orderId, pieces, left: card.left })
}

export const holds = (world: World, user: User | undefined, offerId: number) =>
  allFoundationCards(world).some((card) => card.userId === user?.id && card.offerId === offerId && isValid(world, card))

/** The card that an order wants to draw on, if it may. */
export function draw(
  world: World,
  user: User,
  wanted: readonly Wanted[],
  { goodId, pieces }: NonNullable<Order['byCard']>,
) {
  const card = cardFor(world, user, wanted)
  const line = wanted.find(({ good }) => good.id === goodId)
  if (
    !line ||
    card?.goodId !== goodId ||
    !Number.isInteger(pieces) ||
    pieces < 1 ||
    pieces > Math.min(card.left, line.count)
  )
    refuse('筑基卡剩余购买量有变化，请重新确认订单')
  return { card, line }
}

/** What the card was worth for a line, in cents. */
export const worthFor = ({ byCard }: Order, { goodId, price }: OrderLine) =>
  byCard?.goodId === goodId ? byCard.pieces * price : 0

/** Goods that come back, or were never sent, are on the card again. */
export function putBack(world: World, { id, byCard }: Order, goodId: number, pieces?: number) {
  const card = allFoundationCards(world).find(({ draws }) => draws.some(({ orderId }) => orderId === id))
  if (card && byCard?.goodId === goodId) card.left += pieces ?? byCard.pieces
}

/** As records of orders carry it. */
export const cardText = ({ byCard }: Order) =>
  byCard ? JSON.stringify({ usedGoods: { goodsId: byCard.goodId, usedAmount: byCard.pieces } }) : ''
