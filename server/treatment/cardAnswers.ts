/*
 * Lists, shows and deletes experience cards, binds registrants to them and offers those that can
 * be booked with. Rights come from the lookups in the cards module: cardOrder for what the user
 * holds, usableCard for an owner's card in effect, cardWithRoom for the limit of people. The
 * detail is the exception, as it finds any paid card and then hides what a stranger shouldn't see.
 * Appointments are read from treatments, since they decide whether somebody can be unbound.
 */
import { stemCellsOrderOrderId } from '@/api/payment'
import * as api from '@/api/treatment'
import { dealPhone } from '@/common/phone'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { registrantRecord } from '../registrants/present'
import { registrantOf, registrants, registrantsOf } from '../registrants/registrants'
import { dayText, timeText, yuan } from '../units'
import type { World } from '../world'
import {
  cardOrder,
  cardWithRoom,
  CLASSES,
  endOf,
  experienceCards,
  heldBy,
  statusOf,
  usableCard,
  type ExperienceCard,
} from './cards'
import { projectRecord, treatments } from './treatments'

const { CARD_STATUS, CARD_TAB } = api
const phoneOf = (world: World, userId: string) => world.userById(userId)!.phone
/**
 * The part that the list, the detail and the booking share. Both times are null until the card is
 * paid, as its term starts with the payment.
 */
const faceOf = (world: World, card: ExperienceCard) => ({
  cardNo: card.cardNo,
  cardBackdrop: card.type.backdrop,
  amount: card.type.uses,
  lastAmount: card.left,
  cardStatus: statusOf(world, card),
  activeTime: card.paidAt ? timeText(card.paidAt) : null,
  endTime: card.paidAt ? timeText(endOf(card)) : null,
})
/**
 * A cancelled appointment still counts until it is deleted, and so keeps its registrant bound.
 */
const appointCount = (world: World, card: ExperienceCard, personId: number) =>
  treatments(world).filter((one) => one.cardNo === card.cardNo && one.personId === personId && !one.deleted).length

/**
 * Null means unpaid and has to be caught first. Whatever is neither in effect nor used up, such as
 * an expired card, lands under `ended`.
 */
function tabOf(status: number | null) {
  if (status === null) return CARD_TAB.unpaid
  return status === CARD_STATUS.inEffect
    ? CARD_TAB.inEffect
    : status === CARD_STATUS.usedUp
      ? CARD_TAB.usedUp
      : CARD_TAB.ended
}

answer(api.classify, () => CLASSES)
// isMyCard has three cases: empty shows all held cards, 1 those the user owns, 0 those opened for
// another owner. A createTimeSort other than 0 puts the newest first. The sort works on the array
// that the filters made, so the stored order doesn't change.
answer(api.orderPage, ({ page, limit, status, isMyCard = '', classifyId, createTimeSort }, world) =>
  paged(
    heldBy(world)
      .filter((card) => tabOf(statusOf(world, card)) === Number(status))
      .filter(({ ownerId }) => isMyCard === '' || (ownerId === world.user.id) === !!Number(isMyCard))
      .filter(({ type }) => !classifyId || type.classId === Number(classifyId))
      .sort((a, b) => (a.orderedAt - b.orderedAt) * (Number(createTimeSort) ? -1 : 1))
      .map((card) => ({
        ...faceOf(world, card),
        id: card.id,
        cardConfigId: card.type.id,
        name: card.type.name,
        validityDate: card.type.years,
        totalMoney: yuan(card.type.price),
        belongUserId: card.ownerId,
        belongPhone: phoneOf(world, card.ownerId),
        buyerId: card.openerId,
        buyerPhone: phoneOf(world, card.openerId),
        personCount: card.personIds.length,
        userLimit: card.type.userLimit,
        needAdd: Number(registrantsOf(world, { id: card.ownerId }).length > 0),
      })),
    page,
    limit,
  ),
)
answer(stemCellsOrderOrderId, ({ orderId }, world) => ({ totalMoney: yuan(cardOrder(world, orderId).type.price) }))
answer(api.stemCellsDel, ({ orderId }, world) => {
  const card = cardOrder(world, orderId)
  if (card.paidAt) refuse('此卡已付款，不能删除')
  // Removes the card from the stored array itself. indexOf finds it because cardOrder returns the
  // stored object and not a copy.
  experienceCards(world).splice(experienceCards(world).indexOf(card), 1)
})

answer(api.stemCellsDateils, ({ orderId }, world) => {
  // Searches all cards, not only those the user holds, and treats an unpaid one as missing.
  const card =
    experienceCards(world).find(({ id, paidAt }) => id === String(orderId) && paidAt) ?? refuse('体验卡不存在')
  // The visitor is checked first, so heldBy, which needs a user, isn't asked without one. Whoever
  // is neither owner nor opener gets no owner id, no registrants, and phones only as dealPhone
  // returns them.
  const isKnown = !!world.visitor && heldBy(world).includes(card)
  const phone = (userId: string) => (isKnown ? phoneOf(world, userId) : dealPhone(phoneOf(world, userId))!)
  return {
    stemCellsCardOrder: { id: card.id, belongUserId: isKnown ? card.ownerId : '' },
    userAppointStemcellsCardVO: {
      ...faceOf(world, card),
      cardName: card.type.name,
      cardUserPhone: phone(card.ownerId),
      buyerPhone: phone(card.openerId),
      stemCellsReinfusionPersonsList: registrants(world)
        .filter(({ id }) => isKnown && card.personIds.includes(id))
        .map((one) => ({ ...registrantRecord(world, one), appointCount: appointCount(world, card, one.id) })),
    },
  }
})
answer(api.dateilsBind, ({ cardNo, personIdList, bindType }, world) => {
  // Each id must belong to a registrant of the user; this is settled before the card is looked at.
  const ids = personIdList.map((id) => registrantOf(world, world.user, id).id)
  const unbinds = Number(bindType) === api.BIND.unbind
  const card = unbinds ? usableCard(world, cardNo) : cardWithRoom(world, cardNo, ids)
  // One registrant with an appointment on this card is enough to refuse the whole request; nobody
  // is unbound then.
  if (unbinds && ids.some((id) => appointCount(world, card, id))) refuse('该挂号人已有预约记录，不能解除绑定')
  // Binding somebody twice changes nothing: [1, 2] with [2, 3] becomes [1, 2, 3].
  card.personIds = unbinds
    ? card.personIds.filter((id) => !ids.includes(id))
    : [...new Set([...card.personIds, ...ids])]
})

/**
 * Needs a paid card, since both dates are worked out from paidAt. Its callers pass only cards in
 * effect. Note that userCardId is the card number for persons but the card's id for projects.
 */
const bookingCard = (world: World, card: ExperienceCard): api.BookingCard => ({
  ...faceOf(world, card),
  id: card.id,
  cardName: card.type.name,
  cardUserPhone: phoneOf(world, card.ownerId),
  strActiveTime: dayText(card.paidAt!),
  strEndTime: dayText(endOf(card)),
  reinfusionPersonsCardList: card.personIds.map((personsId) => ({ personsId, userCardId: card.cardNo })),
  cardProjectSpecVOList: card.type.projects.map((one) => ({ ...projectRecord(one), userCardId: card.id })),
})
/** By its number alone: the id that its projects carry is for the appointment. */
answer(api.exeCardDetailApi, ({ userCardId }, world) => {
  const card = usableCard(world, userCardId)
  // usableCard also finds a card by its id, so the number is compared once more.
  return card.cardNo === String(userCardId) ? bookingCard(world, card) : refuse('体验卡不存在')
})
// Cards the user merely opened are left out, because usableCard would refuse them when booking.
answer(api.exeCardListApi, ({ page, limit }, world) =>
  paged(
    heldBy(world)
      .filter((card) => card.ownerId === world.user.id && statusOf(world, card) === CARD_STATUS.inEffect)
      .map((card) => bookingCard(world, card)),
    page,
    limit,
  ),
)
