// What people who work in a store ask about it.
import { endpoint, type Id } from '@/common/endpoint'
import type { StoreFront } from './enrolment'

/**
 * `afterMoney` is due from now on: the original price without `discountMoney`, whatever was taken off before.
 *
 * A payment of the former amount that is still on its way settles nothing: it's refused, or given back.
 */
interface PriceChange {
  orderId: Id
  discountMoney: number
  afterMoney: number
  reason: string
}

// Appointments at the store.
/**
 * By the store's staff, also once the customer has arrived (80): uses and money come back.
 *
 * He learns the `reason` by your message alone, since no page shows it.
 * @own
 */
export const cancelAppoint = endpoint<{ id: Id; userType: 1; reason: string; storeManagerCheck: true }, void>(
  'PUT /mall/halden/store-appoint/staffCancel',
)
/** @own */
export const updateRemark = endpoint<{ appointId: Id; remark: string }, void>(
  'PUT /mall/halden/store-appoint/updateRemark',
)
/** True, with the reason in `msg`, when the price can't be changed any more. @own */
export const beforeServerCheckChangePrice = endpoint<{ orderId: Id }, boolean>(
  'GET /mall/halden/store-appoint/change-price/check',
)
/** @own */
export const serverChangePrice = endpoint<PriceChange, void>('POST /mall/halden/store-appoint/changePrice')

/** The stores that the user works in; the app works with the first. @own */
export const storeDetails = endpoint<{ userId: Id }, StoreFront[]>('GET /mall/halden/store/storeDetails/:userId', {
  quiet: true,
})
/** The store that the user works in, whether he runs it or not: without it he has no 门店中心. Empty for anybody else. @own */
export const storeInfo = endpoint<
  void,
  {
    storeInfo?: {
      id: Id
      /** The store's own account. */
      appUserId: Id
      name: string
      storePic: string
    }
  } | null
>('GET /mall/halden/store/storeInfo', { quiet: true })

// Orders of meals and goods.
/** True, with the reason in `msg`, when the price can't be changed any more. @own */
export const beforeProductCheckChangePrice = endpoint<{ orderId: Id }, boolean>(
  'GET /mall/halden-store/order/beforeCheckChangePrice',
)
/** @own */
export const productChangePrice = endpoint<PriceChange, void>('POST /mall/halden-store/order/changePrice')
/** @own */
export const addProductStoreRemarks = endpoint<{ orderId: Id; remark: string }, void>(
  'POST /mall/halden-store/order/addStoreRemarks',
)
/** Also of what is paid and waits to be fetched (20): the money goes back. @own */
export const storeOrderCancel = endpoint<{ id: Id; cancelReason: string }, void>(
  'POST /mall/halden-store/order/v2/store/cancel',
)
