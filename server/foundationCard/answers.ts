/*
 * Lists foundation cards, sells them and seeds the collector's examples. A purchase takes two
 * steps: due checks the offer against the visitor and returns the price, then settle makes the
 * card once the payment is through. Offers and held cards go out in one shape, built by record.
 * The HELD table feeds two seeds, one for orders and one for cards, and both must form the same
 * order ids, because the history looks up the order of each draw.
 */
import * as api from '@/api/foundationCard'
import { PAID_BY, PAY_FOR } from '@/api/payment'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { goodById } from '../goods/goods'
import { lineRecord } from '../order/answers'
import { allOrders } from '../order/orders'
import { payable } from '../payment/payments'
import { collectorsOrder, COLLECTOR } from '../points/seed'
import { DAY, picture, timeText, yuan } from '../units'
import type { World } from '../world'
import {
  allFoundationCards,
  allOffers,
  holds,
  isValid,
  newCard,
  takeFrom,
  type FoundationCard,
  type Offer,
} from './cards'

const offerById = (world: World, id: string | number) =>
  allOffers(world).find((one) => one.id === Number(id)) ?? refuse('筑基卡不存在')
const mine = (world: World) => allFoundationCards(world).filter(({ userId }) => userId === world.user.id)
/**
 * Searches the user's own cards only, so somebody else's card is refused just like one that
 * doesn't exist.
 */
const ownCard = (world: World, id: string | number) =>
  mine(world).find((card) => card.id === Number(id)) ?? refuse('筑基卡不存在')
/**
 * The lowest grade number among the standings counts, and 3 is the ceiling: grades 2 and 3 give 2,
 * no standings at all give 3.
 */
const userTypeOf = ({ standings }: User) => Math.min(3, ...standings.map(({ grade }) => grade))

/**
 * Without a card this describes the offer, with all its pieces left and no status. With one,
 * status 0 is usable, 1 ran out of time with pieces left, and 2 is used up, even if its time is
 * over too.
 */
function record(world: World, offer: Offer, card?: FoundationCard): api.FoundationCard {
  const { name } = goodById(world, offer.goodId)
  return {
    id: card?.id ?? null,
    cardDefinitionId: offer.id,
    cardDefinitionName: offer.name,
    buyStatus: card ? 2 : 1,
    status: card ? (isValid(world, card) ? 0 : card.left ? 1 : 2) : null,
    goodsAmountList: String(offer.pieces),
    goodsAmountLeftList: String(card?.left ?? offer.pieces),
    leftAmount: offer.left,
    limitFlag: offer.left === null ? 0 : 1,
    canBuy: holds(world, world.visitor, offer.id) ? 1 : 0,
    cardDefinitionStatus: offer.stopped ? 0 : 1,
    userType: offer.userType,
    price: yuan(offer.price),
    validTime: offer.days,
    activeTime: card ? timeText(card.boughtAt) : null,
    endTime: card ? timeText(card.until) : null,
    pic: picture('banner', offer.goodId === 516 ? 3 : 2),
    rightDesc: `一次购卡，有效期内可分次领取${offer.pieces}件${name}。`,
    userDesc: '下单时自动抵扣，不与其他优惠同时使用；订单取消后购买量退回卡内；过期未用完的购买量不予退还。',
    goodsName: name,
  }
}
/**
 * Refuses when the offer is gone, which would fail the whole of cardLists. An offer with cards in
 * circulation is therefore marked as stopped and not removed.
 */
const heldRecord = (world: World, card: FoundationCard) => record(world, offerById(world, card.offerId), card)

answer(api.cardLists, (_, world) => [
  ...mine(world).map((card) => heldRecord(world, card)),
  ...allOffers(world)
    .filter(({ userType }) => userType === userTypeOf(world.user))
    .map((offer) => record(world, offer)),
])
// With type 1 the id is that of an offer, otherwise that of a card the user holds.
for (const call of [api.cardDetails, api.cardDetailsV2])
  answer(call, ({ id, type }, world) =>
    Number(type) === 1 ? record(world, offerById(world, id)) : heldRecord(world, ownCard(world, id)),
  )

answer(api.recordHistory, ({ id }, world) => {
  const card = ownCard(world, id)
  return card.draws.map(({ orderId, pieces, left }) => {
    const order = allOrders(world).find((one) => one.id === orderId)!
    // Sorts a copy, so the order keeps its own sequence of lines; the card's article comes first.
    const lines = order.lines.toSorted((a, b) => Number(b.goodId === card.goodId) - Number(a.goodId === card.goodId))
    return {
      id: orderId,
      createTime: timeText(order.createdAt),
      status: order.status,
      orderGoods: lines.map((line) => {
        // Hides the outer record function within this callback.
        const record = lineRecord(world, order, line)
        return { ...record, orderId, properties: record.skuProperties }
      }),
      cardsGoods: { usedGoods: [{ usedAmount: pieces, leftAmount: left }] },
    }
  })
})

// An offer is paid by its own id; the card is made when the money has come.
payable(PAY_FOR.foundationCard, {
  due(world, id) {
    const offer = offerById(world, id)
    const buyer = world.visitor
    if (offer.stopped) refuse('筑基卡已停止发行')
    // Compared with 0 exactly, because null stands for any number and must pass.
    if (offer.left === 0) refuse('筑基卡已售罄')
    if (buyer && userTypeOf(buyer) !== offer.userType) refuse('该筑基卡不适用于您的会员等级')
    // Only a valid card stands in the way; once it is used up or has run out, the same offer can
    // be bought again.
    if (holds(world, buyer, offer.id)) refuse('已购买相同的筑基卡')
    return offer.price
  },
  // The orderId is the offer's id here, as it was for due.
  settle(world, { orderId, userId }) {
    const offer = offerById(world, orderId)
    // A provider's word comes without the buyer's login.
    if (holds(world, world.userById(userId), offer.id)) refuse('已购买相同的筑基卡')
    // Skips null, which stays unlimited, and 0, so the count can't go negative.
    if (offer.left) offer.left -= 1
    allFoundationCards(world).unshift(newCard(world.next('foundationCard', 7300101), offer, userId, world.now()))
  },
})

// The collector's cards: one in use, one used up, one that ran out.
const HELD = [
  {
    id: 7300002,
    offerId: 7301,
    days: 30,
    draws: [
      [25, 1, 3],
      [12, 2, 5],
    ],
  },
  {
    id: 7300003,
    offerId: 7302,
    days: 90,
    draws: [
      [85, 3, 3],
      [50, 3, 3],
    ],
  },
  { id: 7300004, offerId: 7303, days: 160, draws: [[150, 1, 3]] },
] satisfies { id: number; offerId: number; days: number; draws: [daysAgo: number, pieces: number, status: number][] }[]
const CANCELLED = 5

allOrders.alsoSeed('foundation cards', (orders, world) => {
  for (const { id, offerId, draws } of HELD)
    for (const [i, [days, pieces, status]] of draws.entries()) {
      const { goodId } = offerById(world, offerId)
      const order = collectorsOrder(world, `${id}${i}`, {
        ago: days * DAY,
        status,
        paidBy: status === CANCELLED ? null : PAID_BY.foundationCard,
        goods: [[goodId, pieces]],
      })
      // The discount takes up the whole goods money, which leaves the freight as total. The copy
      // pushed below shares this lines array and so carries the discount.
      order.lines[0]!.discount = order.goodsMoney
      orders.push({ ...order, byCard: { goodId, pieces }, goodsMoney: 0, total: order.freight })
    }
})
allFoundationCards.alsoSeed('collector', (cards, world) => {
  for (const { id, offerId, days, draws } of HELD) {
    const card = newCard(id, offerById(world, offerId), COLLECTOR, world.now() - days * DAY)
    // Draws are listed oldest first, since takeFrom puts each new one in front. Card 7300002
    // starts with 3 pieces, goes to 2 and then 0, and the cancelled draw returns 2. Its history
    // still shows 0 left for that draw.
    for (const [i, [, pieces, status]] of draws.entries()) {
      takeFrom(card, `${id}${i}`, pieces)
      if (status === CANCELLED) card.left += pieces
    }
    cards.push(card)
  }
})
