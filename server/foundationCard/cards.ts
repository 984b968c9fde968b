// Foundation cards: pieces of one article that their holder has paid for already.
import { refuse } from '../refusal'
import type { Order, OrderLine } from '../order/orders'
import type { User } from '../account/users'
import type { World } from '../world'
import type { Wanted } from '../goods/prices'
import { records } from '../subject'

export interface FoundationCard {
  userId: string
  goodId: number
  left: number
}

export const makeFoundationCards = (): FoundationCard[] => [{ userId: '600010003', goodId: 530, left: 3 }]

/** The user's card for one of these goods. An order notes the goods and the pieces alone, so they have to be of one kind. */
export const cardFor = (world: World, user: User | undefined, wanted: readonly Pick<Wanted, 'good'>[]) =>
  allFoundationCards(world).find(
    ({ userId, goodId, left }) =>
      userId === user?.id && left > 0 && wanted.filter(({ good }) => good.id === goodId).length === 1,
  )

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
export function putBack(world: World, { buyerId, byCard }: Order, goodId: number, pieces?: number) {
  const card = allFoundationCards(world).find((one) => one.userId === buyerId && one.goodId === goodId)
  if (card && byCard?.goodId === goodId) card.left += pieces ?? byCard.pieces
}

/** As records of orders carry it. */
export const cardText = ({ byCard }: Order) =>
  byCard ? JSON.stringify({ usedGoods: { goodsId: byCard.goodId, usedAmount: byCard.pieces } }) : ''

export const allFoundationCards = records('foundationCards', makeFoundationCards)
