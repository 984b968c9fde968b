// What a link shows of an order without a login, and how a newcomer's card is activated.
import { CARD_ORDER, noLoginOrderDetail, returnOpenCard } from '@/api/cardOrders'
import { ACTIVATION_CODE, haldenUserHaldenCardsActive, userHaldenCardsActive } from '@/api/serviceCards'
import { brandsIdCloud } from '@/common/project'
import { account, useUpCode } from '../account/codes'
import { newUser, type User } from '../account/users'
import { answer, refuse } from '../answer'
import { workplaceOf } from '../booking/places'
import { phoneFor } from '../booking/rights'
import { isActive, joinBrand } from '../brands/standings'
import { NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { asTimePasses } from '../subject'
import { DAY } from '../units'
import type { World } from '../world'
import { cardTypeById } from './cardTypes'
import { opensCards } from './customers'
import { anyOrder, cardOrders, checkQuota, reward, type CardOrder } from './orders'
import { cardOrderRecord, details, serviceGroups, userCardRecord } from './present'
import { userCards } from './userCards'

const cardsOf = (world: World, order: CardOrder) => userCards(world).filter(({ id }) => order.userCardIds.includes(id))
/** Only an order that has opened cards has a link. */
function sharedOrder(world: World, id: string | number) {
  // `cards` is the number of cards opened; an order with none, or one not yet paid, gets the same
  // refusal.
  const order = anyOrder(world, id)
  return order.cards && order.paidAt ? order : refuse('订单不存在')
}

answer(noLoginOrderDetail, ({ orderId }, world) => {
  const order = sharedOrder(world, orderId)
  return {
    ...cardOrderRecord(world, order),
    userCardId: order.userCardIds[0]!,
    details: details(cardTypeById(order.typeId)),
  }
})
answer(returnOpenCard, ({ orderId }, world) => {
  const order = sharedOrder(world, orderId)
  // Works without a login: a missing visitor becomes an empty string, which matches no real id.
  // Only the buyer and the owner get the numbers as they are stored; for others `phoneFor` decides
  // what is shown.
  const isInvolved = [order.buyerId, order.ownerId].includes(world.visitor?.id ?? '')
  const person = (whose: string) => {
    const user = world.userById(whose)!
    const { id, avatar, nickName, phone } = user
    return { id, avatar, nickName, phone: isInvolved ? phone : phoneFor(world, user) }
  }
  return {
    refereeUser: { ...person(order.buyerId), type: Number(!!workplaceOf(world, world.userById(order.buyerId)!)) },
    belongUser: person(order.ownerId),
    belongId: order.ownerId,
    buyerId: order.buyerId,
    userCardList: cardsOf(world, order).map((card) => {
      // The record spells the field `cardCackdrop`, while this answer has to call it
      // `cardBackdrop`.
      const { userCardId, cardName, cardCackdrop, endTime } = userCardRecord(world, card)
      return { userCardId, cardName, endTime, cardBackdrop: cardCackdrop, ...serviceGroups(card) }
    }),
  }
})

/**
 * Hands the order and its cards to the owner, whether by code or by the passing of time. The
 * callers make sure that the order still waits for activation, as a second run would reward it
 * again.
 */
function activate(world: World, order: CardOrder, owner: User) {
  Object.assign(order, { status: CARD_ORDER.done, ownerId: owner.id })
  for (const card of cardsOf(world, order)) Object.assign(card, { dormant: false, ownerId: owner.id })
  reward(world, order)
  // Covers both those outside the brand and members without a paid order. `joinBrand` returns the
  // stored standing, old or new, so setting `activeAt` on it is lasting. Somebody already active
  // keeps their first date, and an existing standing keeps its referrer.
  if (!isActive(owner, brandsIdCloud))
    joinBrand(world, owner, brandsIdCloud, owner.refereeId || order.buyerId).activeAt = world.now()
  tell(world, owner, STORE_SERVICE, NEWS.card, {
    title: '开卡成功',
    content: `您的${cardTypeById(order.typeId).name}已激活，现在就可以预约服务了。`,
    about: { jsonContent: JSON.stringify({ cardId: order.userCardIds[0] }) },
  })
}

// The reply is the text "true" or "false", not a boolean.
answer(userHaldenCardsActive, ({ phone, countryCode }, world) =>
  String(!opensCards(world.userByPhone(account(phone, countryCode)))),
)
answer(haldenUserHaldenCardsActive, ({ userId, cardId, code, phone, countryCode }, world) => {
  const order =
    cardOrders(world).find(
      (one) => one.cards && one.buyerId === String(userId) && one.userCardIds.includes(Number(cardId)),
    ) ?? refuse('卡片不存在')
  // This refusal and the next come before `useUpCode`, so neither of them costs the person their
  // code.
  if (order.status !== CARD_ORDER.toActivate) refuse('卡片已激活，请刷新页面')
  let owner = world.userByPhone(account(phone, countryCode))
  if (opensCards(owner)) refuse('该用户已拥有自主开卡权，请更换其他手机号激活卡片')
  useUpCode(world, { mobile: phone, countryCode, code, type: ACTIVATION_CODE })
  // Checked only when the order passes to another existing user; who owns it already takes on no
  // more cards by activating it.
  if (owner && owner.id !== order.ownerId) checkQuota(world, owner, cardTypeById(order.typeId), order.cards)
  // The assignment within `push` puts the newcomer into the world and also makes them the owner
  // for `activate`.
  if (!owner)
    world.users.push((owner = newUser(world.next('user', 600020001), account(phone, countryCode), order.buyerId)))
  activate(world, order, owner)
})

// Whatever nobody activates within a day of payment goes to its buyer: paid at 10:00, it is due
// from 10:00 the next day. `activate` sets the status to done, so later runs pass the order over.
asTimePasses('cardActivation', (world) => {
  for (const order of cardOrders(world))
    if (order.status === CARD_ORDER.toActivate && world.now() - order.paidAt! >= DAY)
      activate(world, order, world.userById(order.buyerId)!)
})
