import { ORDER_TYPE } from '@/api/orders'
import { MEALS } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'

/** What a store's order is of, meals or goods, it doesn't say itself: whoever leads to it does, and so does its page's address. */
export interface StoreOrderKind {
  /** `ORDER_TYPE` */
  type?: Id
}
/** The kind of an order of such goods. */
export const orderTypeOf = (goodsType: number) => (goodsType === MEALS ? ORDER_TYPE.meal : ORDER_TYPE.product)
export const isMeal = ({ type }: StoreOrderKind) => Number(type) === ORDER_TYPE.meal

/** The `source` of its address: from which of the store's pages somebody comes. */
export const ORDER_SEEN_FROM = { none: 0, staff: 1, agent: 2, customerList: 3, staffList: 5 } as const
export const storeOrderUrl = (order: StoreOrderKind & { id?: Id }, source: number = ORDER_SEEN_FROM.none) =>
  pageUrl(`stemCells/storeOrders/${isMeal(order) ? 'storeCateringDetails' : 'storeProductDetails'}`, {
    id: order.id,
    source,
  })
/** Where orders of that kind are listed: the user's own, or what staff have ordered for customers. */
export const storeOrdersUrl = (order: StoreOrderKind, forCustomer?: boolean) => {
  const type = isMeal(order) ? 'catering' : 'product'
  return forCustomer
    ? pageUrl('stemCellsCloud/agencyOrders/index', { type })
    : pageUrl('stemCells/storeOrders/storeOrders', { type })
}
/** The same order once it has been paid. */
export const storeOrderPaidUrl = (order: StoreOrderKind & { id: Id }) =>
  pageUrl(isMeal(order) ? 'stemCellsCloud/shopMeal/mealSuc' : 'stemCells/storeProductPaymentSuccess', {
    orderId: order.id,
  })
/** By the address under which a page was opened. */
export const kindAt = (route: string) =>
  /storeCateringDetails$|mealSuc$/.test(route) ? ORDER_TYPE.meal : ORDER_TYPE.product
