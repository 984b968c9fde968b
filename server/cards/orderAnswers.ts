// A card order from its placing on: lists, cancelling, proofs of a transfer, refunds.
import { isDeepStrictEqual } from 'node:util'
import * as api from '@/api/cardOrders'
import { BY_TRANSFER, CARD_ORDER } from '@/api/cardOrders'
import { answer, refuse } from '../answer'
import { workplaceOf } from '../booking/places'
import { toPay } from '../booking/rights'
import { takesUploads } from '../files'
import { paged } from '../paged'
import { Refusal } from '../refusal'
import { madeOnce } from '../repeats'
import { control } from '../subject'
import { timeText } from '../units'
import type { World } from '../world'
import { cardTypeById, packageOf, renewalOptions } from './cardTypes'
import {
  anyOrder,
  buyersOrder,
  cardOrders,
  endCardOrder,
  ENDED,
  fulfil,
  leftOf,
  mayReadOrder,
  NO_MORE,
  placeCardOrder,
  priced,
  type CardOrder,
} from './orders'
import { cardOrderRecord } from './present'
import { addPackages, cardById, userCards } from './userCards'

type Draft = Parameters<typeof priced>[1]
/** A renewal by option is an order of so many units of the card's package. */
function inUnits(world: World, sent: Draft & { cardItemId?: string | number }): Draft {
  // Drafts without an option, such as orders for new cards, pass through untouched.
  if (!sent.cardItemId) return sent
  const type = cardTypeById(cardById(world, sent.userCardId ?? '').typeId)
  const option = renewalOptions(type).find(({ id }) => id === Number(sent.cardItemId)) ?? refuse('续卡方案不存在')
  // Two of an option with an `itemAmount` of 3 become 6 units. The package's id takes the place of
  // `cardId`, because `wanted` compares that with the card type's `packageId`.
  return { ...sent, cardId: packageOf(type)!.id, amount: Number(sent.amount) * option.itemAmount }
}
// A dry run: `priced` goes through all the checks of a real order, but its result is dropped, so
// no order is stored and no coupon taken.
answer(api.submitBeforeCheck, (draft, world) => {
  // One refusal is swallowed, and only for a draft with `cardItemId`; all others are thrown on.
  // Submitting the same draft still fails, since `placeCardOrder` prices it again.
  try {
    priced(world, inUnits(world, draft))
  } catch (refusal) {
    // Where they are chosen by option, the page itself tells how many are left.
    if (!('cardItemId' in draft && refusal instanceof Refusal && refusal.msg === NO_MORE)) throw refusal
  }
})
// `madeOnce` gets the draft as it was sent, and the conversion into units happens inside the
// callback.
answer(api.cardOrderSubmit, (draft, world) =>
  madeOnce(world, draft, () => placeCardOrder(world, inUnits(world, draft))),
)
/**
 * The fields for someone who has the order's id but no right to read it, such as a person asked to
 * pay for another. Owner, store and proofs aren't among them.
 */
const TO_PAY = [
  'status',
  'createTime',
  'payTime',
  'multipartPayment',
  'totalMoney',
  'amount',
  'orderType',
  'openAmount',
  'extendAmount',
  'cardName',
  'cardCover',
] as const
// Uses `anyOrder` and not `cardOrderById`, which would refuse a stranger who is only to see what
// there is to pay.
answer(api.getCardOrderDetail, ({ orderId }, world) => {
  const order = anyOrder(world, orderId)
  const record = cardOrderRecord(world, order)
  return mayReadOrder(world, order) ? record : toPay(record, TO_PAY)
})

function pageOf(
  world: World,
  wanted: (order: CardOrder) => boolean,
  { page, limit, status }: Record<'page' | 'limit' | 'status', string | number>,
) {
  // Only a missing or empty status means all, so a status of 0 still works as a filter.
  const found = paged(
    cardOrders(world).filter((one) => wanted(one) && (String(status ?? '') === '' || one.status === Number(status))),
    page,
    limit,
  )
  return { ...found, records: found.records.map((one) => cardOrderRecord(world, one)) }
}
answer(api.getCardOrderList, (query, world) => {
  const { id } = world.user
  const storeId = workplaceOf(world, world.user)
  // Orders for someone else, placed by this user or belonging to the store where they work.
  const forCustomer = (one: CardOrder) => one.buyerId !== one.ownerId && (one.buyerId === id || one.storeId === storeId)
  // Buyer or owner is enough, so an order placed for a customer shows up in both of its buyer's
  // lists.
  const own = (one: CardOrder) =>
    [one.buyerId, one.ownerId].includes(id) && (!query.openStoreId || one.storeId === Number(query.openStoreId))
  return pageOf(world, Number(query.proxyType) ? forCustomer : own, query)
})
answer(api.getCardOrderPage, (query, world) => {
  // `cardById` comes first, so whoever is refused the card doesn't get its orders either. An
  // unpaid order for new cards isn't found this way, as it has no card ids before `fulfil`.
  const { id } = cardById(world, query.userCardId)
  return pageOf(world, ({ userCardIds }) => userCardIds.includes(id), query)
})

const CHANGED = '订单状态已变更，请刷新后重试'

answer(api.cancelCardOrder, ({ orderId }, world) => {
  const order = buyersOrder(world, orderId)
  // Once a proof is in review the order is no longer unpaid and can't be cancelled here.
  if (order.status !== CARD_ORDER.unpaid) refuse(CHANGED)
  endCardOrder(world, order, CARD_ORDER.cancelled)
})

/**
 * Holds for an unpaid order and for one in review alike, so a further proof may replace one that
 * is still being looked at.
 */
const awaitsTransfer = (order: CardOrder) =>
  order.payType === BY_TRANSFER && !order.paidAt && !ENDED.includes(order.status)
takesUploads(api.uploadProof)
answer(api.uploadBargainInfoOfCard, ({ orderId, paymentAccount, paymentTime, paymentRemark, imgUrls }, world) => {
  const order = buyersOrder(world, orderId)
  if (!awaitsTransfer(order)) refuse(CHANGED)
  if (!/^\d{1,30}$/.test(paymentAccount) || !paymentTime || !imgUrls) refuse('打款信息不完整')
  // This compares texts, so both must be written alike, with the year first, for the order to be
  // right.
  if (paymentTime > timeText(world.now())) refuse('打款时间不能晚于今天')
  const proof = { account: paymentAccount, day: paymentTime, pictures: imgUrls, remark: paymentRemark }
  // Read before the status is set below: true means that this proof replaces one still in review,
  // and the list of proofs shows it as type 1.
  const changed = order.status === CARD_ORDER.inReview
  // The newest proof comes first. Laying the new fields over it keeps its `changed` and `at`, so
  // the comparison rests on the four fields that were sent.
  const [last] = order.proofs ?? []
  // Sent again after a lost answer, it changes nothing.
  if (changed && isDeepStrictEqual(last, { ...last, ...proof })) return
  // Earlier proofs are kept behind the new one, and `getBargainDetailOfCard` lists them all.
  order.proofs = [{ ...proof, changed, at: world.now() }, ...(order.proofs ?? [])]
  order.status = CARD_ORDER.inReview
  // The old refusal no longer applies. While it stood, it also kept the unpaid order from timing
  // out.
  order.refuseRemark = ''
})
// Being allowed to read the order isn't enough here; an order without proofs gives an empty list.
answer(api.getBargainDetailOfCard, ({ id }, world) =>
  (buyersOrder(world, id).proofs ?? []).map(({ changed, at, account, day, pictures, remark }) => ({
    type: Number(changed),
    createTime: timeText(at),
    paymentAccount: account,
    paymentTime: day,
    paymentScreenshot: pictures,
    paymentRemarks: remark,
  })),
)

control('card-transfer', ({ id, why }: { id: string; why?: string }, world) => {
  const order = anyOrder(world, id)
  if (!awaitsTransfer(order)) refuse('no transfer is awaited')
  // A reason means that the proof is refused: the order is open for payment again and, with
  // `refuseRemark` set, doesn't time out.
  if (why) Object.assign(order, { status: CARD_ORDER.unpaid, refuseRemark: why })
  else {
    // `leftOf` is worked out before the push, so this part closes exactly what is open: 30000 less
    // an earlier 10000 gives 20000.
    order.parts.push({ way: BY_TRANSFER, amount: leftOf(order), at: world.now(), payerId: order.buyerId })
    fulfil(world, order)
  }
  return { status: order.status }
})

control('card-refund', ({ id, why = '客户申请退卡' }: { id: string; why?: string }, world) => {
  const order = anyOrder(world, id)
  // The first call only marks the order as being refunded; the cards keep working until the
  // second. Any other status is refused.
  if (order.status === CARD_ORDER.done) Object.assign(order, { status: CARD_ORDER.refunding, refuseReason: why })
  else if (order.status !== CARD_ORDER.refunding) refuse('not at this point')
  else {
    endCardOrder(world, order, CARD_ORDER.refunded)
    // An order that opened cards ends them all. An order for packages alone takes its units off
    // again and leaves the card in use.
    for (const card of userCards(world).filter((one) => order.userCardIds.includes(one.id)))
      if (order.cards) card.refunded = true
      else addPackages(card, -order.units)
  }
  return { status: order.status }
})
