// What a store's earnings record says, whichever kind it is.
import { INCOME, type IncomeRecord } from '@/api/revenue'
import type { Id } from '@/common/endpoint'
import { kindName } from './balance'

/**
 * Void and lapsed are separate states that read the same.
 */
const STATES: Record<number, string> = {
  [INCOME.credited]: '已入账',
  [INCOME.waiting]: '待入账',
  [INCOME.void]: '已失效',
  [INCOME.partly]: '部分入账',
  [INCOME.lapsed]: '已失效',
}
export const stateText = (status: number) => STATES[status] ?? ''

/**
 * Groups the types by which fields of the record describe them. No type stands in two groups, so
 * the order of the tests in shownOf does not matter.
 */
const KINDS = { order: [1, 16, 25], cardService: [9], card: [10, 18, 26], service: [11], referral: [15, 24, 27] }
/**
 * Neither table of kinds holds these two, so without this list cardReferenceText would give them
 * an empty caption.
 */
const LEGACY_SERVICES = [17, 19]
const SHORTENED = [15, 24]
/**
 * Only grouped types are named: type 2 has a name in the balance list but gives an empty string
 * here.
 */
const caption = (type: number) => (Object.values(KINDS).flat().includes(type) ? kindName(type) : '')
/** A list's short caption, and a detail's full one. */
export const cardText = (type: number) => (SHORTENED.includes(type) ? '服务奖励' : caption(type))
/**
 * Type 15 reads '服务推荐分佣' here but '服务奖励' in cardText; type 17 reads '服务奖励' here and nothing there.
 */
export const cardReferenceText = (type: number) => (LEGACY_SERVICES.includes(type) ? '服务奖励' : caption(type))

interface Shown {
  oddNumber?: Id
  customUserName?: string
  /** Only where it names an account. */
  customUserId?: Id
  customDiscountMoney?: string
  /** The card or the service that was sold. */
  sold?: { name: string; pic?: string; price?: string; count: number }
}
/**
 * Without a name nothing counts as sold, whatever the price or count. A count that is a numeric
 * string becomes a number, and a missing one 0.
 */
const sold = (name?: string, pic?: string, price?: string, count: Id = 0) =>
  name ? { name, pic, price, count: Number(count) } : undefined

/**
 * Each kind of earning keeps its order number, customer and goods in fields of its own; this
 * brings them under one set of names. What a kind does not have stays undefined.
 */
export function shownOf(r: IncomeRecord): Shown {
  const is = (kind: keyof typeof KINDS) => KINDS[kind].includes(r.type)
  // An order names no sold item, and an empty discount is shown as '0.00'.
  if (is('order'))
    return {
      oddNumber: r.orderId,
      customUserName: r.orderUserName,
      customUserId: r.orderBuyerId,
      customDiscountMoney: r.orderDiscountMoney || '0.00',
    }
  if (is('cardService'))
    return {
      oddNumber: r.cardServiceOrderId,
      customUserName: r.cardServiceUserName,
      customUserId: r.cardServiceBelongUserId,
      sold: sold(r.cardServiceName, r.cardServicePic, r.cardServiceServicePrice, r.cardAppointServiceReferreAmount),
    }
  // A card is counted as one, since the count is fixed here and not read from the record.
  if (is('card'))
    return {
      oddNumber: r.cardOrderId,
      customUserName: r.cardUserName,
      customUserId: r.cardBelongUserId,
      customDiscountMoney: r.cardDiscountMoney || '0.00',
      sold: sold(r.cardName, r.cardCover, r.cardPrice, 1),
    }
  if (is('service'))
    return {
      oddNumber: r.appointServiceOrderId,
      customUserName: r.appointServiceUserName,
      sold: sold(r.appointServiceName, r.appointServicePic, r.appointServiceServiceMoney, r.appointServiceNum),
    }
  // The order number depends on businessType: 1, as number or string, takes the referral's own
  // order id, and anything else takes businessId.
  if (is('referral'))
    return {
      oddNumber: Number(r.businessType) === 1 ? r.cardServiceReferreOrderId : r.businessId,
      customUserName: r.cardServiceReferreUserName,
      customUserId: r.cardServiceReferreBelongUserId,
      sold: sold(
        r.cardServiceReferreName,
        r.cardServiceReferrePic,
        r.cardServiceReferreServicePrice,
        r.cardServiceReferreAmount,
      ),
    }
  // Types outside the groups give an empty object, so a reader must allow for each field being
  // absent.
  return {}
}
