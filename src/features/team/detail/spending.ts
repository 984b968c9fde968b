// What the rows of a customer's appointments and card orders say.
import { APPOINTMENT as AT } from '@/api/appointments'
import type { CardOrder } from '@/api/cardOrders'
import type { TeamAppointment, TeamCardOrder } from '@/api/teamCustomers'
import { toMinutes } from '@/common/dates'
import {
  cardNumber,
  cardOrderStatus,
  cardOrderType,
  cardUnitPrice,
  fromTeam,
  gifts,
  paymentStatus,
} from '@/features/cards/orders/cardOrder'
import { timeOf, visitKind } from '@/features/visits/appointment'

/** Since then a store's service is told by one moment: when the customer is to come, or has come. */
const MOMENTS_SINCE = '2024-01-10'
export function spendingTime(one: TeamAppointment) {
  const { appointStatus: status, reAppointTime, appointStartTime, writeOffStoreTime } = one
  // Compared as text, which works while `createTime` starts with a zero-padded year, month and
  // day. "2024-01-10 08:00:00" is longer than the bound and so not smaller: that day already
  // follows the new rule.
  if (visitKind(one) !== 'slot' || one.createTime < MOMENTS_SINCE) return timeOf(one)
  if (status === AT.arrived || status === AT.done) return toMinutes(writeOffStoreTime) || timeOf(one)
  // A rebooked time goes before the original one; statuses other than these three leave the time
  // blank.
  return status === AT.toArrive ? toMinutes(reAppointTime || appointStartTime) : ''
}

export const PACKAGE = 1
export const CARD_AND_PACKAGE = 2

export function cardOrderFacts(record: TeamCardOrder) {
  const order = fromTeam(record)
  // A count of 0 leaves `gifts` undefined below, so a row can test the object itself.
  const { totalGiftCouponNumber: count, totalCouponPrice: worth } = gifts(order)
  return {
    kind: cardOrderType[order.orderType],
    statusText: cardOrderStatus[order.status],
    amountLabel: paymentStatus(order),
    cardNumber: cardNumber(order),
    price: cardUnitPrice(order),
    gifts: count ? { count, worth } : undefined,
  }
}
/**
 * Only a pure package counts by `extendAmount`. With 2 extended and 5 opened, type 1 gives 2,
 * while type 2, card and package, gives 5.
 */
export const quantityOf = ({
  orderType,
  extendAmount,
  openAmount,
}: Pick<CardOrder, 'orderType' | 'extendAmount' | 'openAmount'>) => (orderType === PACKAGE ? extendAmount : openAmount)
