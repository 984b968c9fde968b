// A store's share of what it has sold and served. Nothing of it is kept: it follows from the orders and appointments.
import { APPOINTMENT as AT } from '@/api/appointments'
import { CARD_ORDER } from '@/api/cardOrders'
import { DEVICE_ORDER } from '@/api/devices'
import { INCOME, type IncomeRecord } from '@/api/revenue'
import { COUNTER_ORDER, STORE_ORDER } from '@/api/storeOrders'
import { appointments, isEnded, reachedAt, usesOf } from '../booking/appointments'
import { workplaceOf } from '../booking/places'
import { serviceById } from '../booking/services'
import { cardOrders } from '../cards/orders'
import { cardOrderRecord } from '../cards/present'
import { userCards } from '../cards/userCards'
import { counterOrders, counterSku, worthOf } from '../counter/orders'
import { DEVICE_NAME } from '../devices/devices'
import { deviceOrders } from '../devices/orders'
import { storeOrderRecord } from '../storeShop/orderAnswers'
import { LOG, storeOrders } from '../storeShop/orders'
import { DAY, yuan } from '../units'
import type { World } from '../world'

/**
 * The numbers go out as the records' `type` and into their ids, and also choose the rate.
 */
export const KIND = { cardService: 9, cardCommission: 10, service: 11, order: 16, card: 18, referral: 24 }
/**
 * The store's part of `base`. A new kind needs an entry: without one its share is NaN, and
 * `incomesOf` drops the income as it drops a share of zero.
 */
const RATES = {
  [KIND.cardService]: 0.3,
  [KIND.service]: 0.3,
  [KIND.referral]: 0.05,
  [KIND.cardCommission]: 0.15,
  [KIND.card]: 0.1,
  [KIND.order]: 0.2,
}

/**
 * One earning of one store. Share and status aren't fields, since `shareOf` and `statusOf` derive
 * them from the base and the times.
 */
export interface Income {
  type: number
  orderId: string
  /** In cents: what the share is taken of. */
  base: number
  paidAt: number
  /**
   * Stays set when the income is voided later, because the ledger needs both times.
   */
  creditedAt?: number
  voidAt?: number
  title: string
  facts: Partial<IncomeRecord>
}
/**
 * Rounded to whole cents: 999 at 0.3 is 299.7 and becomes 300.
 */
export const shareOf = ({ type, base }: Income) => Math.round(base * RATES[type]!)
/**
 * `voidAt` is looked at first, as a refunded income may have been credited before.
 */
export const statusOf = ({ creditedAt, voidAt }: Income) =>
  voidAt ? INCOME.void : creditedAt ? INCOME.credited : INCOME.waiting

/** The serving store earns by a visit, and so does the store whose card was used elsewhere. */
function ofVisits(world: World, storeId: number) {
  // The cards that belong to this store, wherever they are used.
  const sold = new Set(
    userCards(world)
      .filter((card) => card.storeId === storeId)
      .map(({ id }) => id),
  )
  return appointments(world).flatMap((one): Income[] => {
    // The first step beyond `unpaid` tells when the visit was settled; a visit without one earns
    // nothing yet.
    const paid = one.steps.find(({ status }) => status !== AT.unpaid)
    // Skips visits that have nothing to do with the store and those not settled. A total of zero
    // passes without a payment, as there is nothing to pay.
    if ((one.placeId !== storeId && !sold.has(one.userCardId!)) || !paid || (one.total && !one.paid)) return []
    const { name, picture } = serviceById(one.serviceId)
    const [userName, uses] = [world.userById(one.userId)!.nickName, usesOf(one)]
    // Per use: 30000 cents for three uses are shown as the price of 10000.
    const price = yuan(one.serviceMoney / uses)
    // With an `origin` the share is taken of the total, otherwise of the service's worth. The end
    // of a visit is the time of its last step.
    const income = {
      orderId: one.id,
      title: name,
      base: one.origin ? one.total : one.serviceMoney,
      paidAt: paid.at,
      creditedAt: reachedAt(one, AT.done),
      voidAt: isEnded(one) ? one.steps.at(-1)!.at : undefined,
    }
    // Comes first because a visit elsewhere got past the check above by its card alone. For a
    // service worth 20000 without an `origin`, the serving store gets 6000 and the card's store
    // 1000. A store that is both gets just the serving share.
    if (one.placeId !== storeId)
      return [
        {
          ...income,
          type: KIND.referral,
          facts: {
            businessType: 1,
            cardServiceReferreOrderId: one.id,
            cardServiceReferreUserName: userName,
            cardServiceReferreBelongUserId: one.userId,
            cardServiceReferreName: name,
            cardServiceReferreServicePrice: price,
            cardServiceReferreAmount: uses,
            cardServiceReferrePic: picture,
          },
        },
      ]
    // Here the visit is in this store. Without an `origin` it counts as `cardService`, otherwise
    // as `service`; the rates are equal, but each kind has its own names for the facts.
    if (!one.origin)
      return [
        {
          ...income,
          type: KIND.cardService,
          facts: {
            cardServiceOrderId: one.id,
            cardServiceUserName: userName,
            cardServiceBelongUserId: one.userId,
            cardServiceName: name,
            cardServiceServicePrice: price,
            cardAppointServiceReferreAmount: uses,
            cardServicePic: picture,
          },
        },
      ]
    return [
      {
        ...income,
        type: KIND.service,
        facts: {
          appointServiceOrderId: one.id,
          appointServiceUserName: one.personName,
          appointServicePersonsId: one.personId ?? '',
          appointServiceName: name,
          appointServiceServiceMoney: price,
          appointServiceNum: uses,
          appointServicePic: picture,
        },
      },
    ]
  })
}

const ofCards = (world: World, storeId: number) =>
  cardOrders(world)
    .filter((one) => one.storeId === storeId && one.paidAt)
    .map((order): Income => {
      const { cardName, cardCover, userNickName, totalMoney } = cardOrderRecord(world, order)
      const paidAt = order.paidAt!
      // A buyer who works at this store makes it a commission at 0.15, anybody else a card sale at
      // 0.1. It waits while the card is still to be activated and is otherwise credited as of the
      // payment. A refunded order therefore has both times, and the ledger shows the credit and
      // its return; without an end time the refund is put three days after the payment.
      return {
        type: workplaceOf(world, world.userById(order.buyerId)!) === storeId ? KIND.cardCommission : KIND.card,
        orderId: order.id,
        title: cardName,
        base: order.total,
        paidAt,
        creditedAt: order.status === CARD_ORDER.toActivate ? undefined : paidAt,
        voidAt: order.status === CARD_ORDER.refunded ? (order.endedAt ?? paidAt + 3 * DAY) : undefined,
        facts: {
          cardOrderId: order.id,
          cardUserName: userNickName,
          cardBelongUserId: order.ownerId,
          cardName,
          cardCover,
          cardPrice: totalMoney,
          cardDiscountMoney: yuan(order.discount),
        },
      }
    })

/**
 * What differs between shop, till and device orders; `sale` adds the type and the facts.
 */
type Sale = Omit<Income, 'type' | 'title' | 'facts'> & { buyerId: string | null; discount: number; title?: string }
/**
 * An order without a known buyer gets an empty buyer id and the name for store visitors. The
 * default title steps in when the first item gives none.
 */
const sale = (world: World, { buyerId, discount, title = '门店收款', ...income }: Sale): Income => ({
  ...income,
  type: KIND.order,
  title,
  facts: {
    orderId: income.orderId,
    orderBuyerId: buyerId ?? '',
    orderUserName: world.userById(buyerId ?? '')?.nickName ?? '门店游客',
    orderDiscountMoney: yuan(discount),
  },
})

const ofMealsAndGoods = (world: World, storeId: number) =>
  storeOrders(world)
    .filter((one) => one.storeId === storeId && one.paid)
    .map((order) => {
      // The time of a logged step, or of the payment if the log lacks it, so that a finished or
      // ended order has a time in any case.
      const logged = (step: number) => order.logs.find(({ type }) => type === step)?.at ?? order.paid!.at
      return sale(world, {
        orderId: order.id,
        buyerId: order.buyerId,
        base: order.total,
        discount: order.goods - order.total,
        paidAt: order.paid!.at,
        creditedAt: order.status === STORE_ORDER.done ? logged(LOG.handedOver) : undefined,
        voidAt: order.ended ? logged(LOG.ended) : undefined,
        title: storeOrderRecord(world, order).orderGoodsList[0]?.name,
      })
    })

const ofTill = (world: World, storeId: number) =>
  counterOrders(world)
    .filter((one) => one.storeId === storeId && one.paid)
    .map((order) => {
      const paidAt = order.paid!.at
      // `updatedAt` is the time of making up only while the order is `done`. On a refunded order
      // the same field dates the refund, so the credit falls back to the payment.
      const madeUpAt = order.status === COUNTER_ORDER.done ? order.updatedAt : paidAt
      // Credited once the order has a buyer and lines and isn't waiting to be made up; until then
      // it waits. A total above the worth of the lines isn't a negative discount: a worth of 5000
      // and a total of 6000 give 0.
      return sale(world, {
        orderId: order.id,
        buyerId: order.buyerId,
        base: order.total,
        discount: Math.max(0, worthOf(order.lines) - order.total),
        paidAt,
        creditedAt:
          order.buyerId && order.lines.length && order.status !== COUNTER_ORDER.toMakeUp ? madeUpAt : undefined,
        voidAt: order.status === COUNTER_ORDER.refunded ? order.updatedAt : undefined,
        title: order.lines[0] && counterSku(world, order.lines[0].skuCode).good.name,
      })
    })

/**
 * A part refund lowers the base: 100000 less 30000 leaves 70000, a share of 14000. A cancelled
 * order keeps its full amount, so that it stays in the list as void instead of being dropped with
 * a share of zero. The credit comes with the end of the run, and without one the income waits.
 */
const ofDevices = (world: World, storeId: number) =>
  deviceOrders(world)
    .filter((one) => one.storeId === storeId && one.paidAt)
    .map(({ id, buyerId, amount, refunded, status, paidAt, run }) =>
      sale(world, {
        orderId: id,
        buyerId,
        base: status === DEVICE_ORDER.cancelled ? amount : amount - refunded,
        discount: 0,
        paidAt: paidAt!,
        creditedAt: run?.until ?? undefined,
        voidAt: status === DEVICE_ORDER.cancelled ? paidAt! : undefined,
        title: DEVICE_NAME,
      }),
    )

/** The newest first. */
export const incomesOf = (world: World, storeId: number) =>
  [ofVisits, ofCards, ofMealsAndGoods, ofTill, ofDevices]
    .flatMap((source) => source(world, storeId))
    .filter(shareOf)
    .sort((a, b) => b.paidAt - a.paidAt)
