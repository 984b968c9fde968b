// Paying a store from a link or a code. None of this needs a login.
import { endpoint, type Id } from '@/common/endpoint'
import type { StoreAppointmentDetail } from './appointments'
import type { CardOrderDetail } from './cardOrders'
import type { StoreFront } from './enrolment'

export { getStoreInfo as getById } from './enrolment'

export interface LinkedLine {
  thumPic: string
  name: string
  skuProperties: string
  price: string
  count: number
  saleType?: number
  stocks?: number
  prepareStocks?: number
  presellOn?: number
}
export interface GoodsToPay {
  storeName: string
  storePic: string
  ordersDetails: {
    newStatus: number
    storeId: Id
    totalMoney: string
    createTime: string
    deadlineTime?: string | null
    goodsPayCompany: number | null
    orderGoodsBrandsVO: { orderGoods: LinkedLine[] }[]
  }
}
export type VisitToPay = Pick<
  StoreAppointmentDetail,
  | 'appointStatus'
  | 'storeId'
  | 'payMoney'
  | 'createTime'
  | 'deadlineTime'
  | 'servicePic'
  | 'serviceName'
  | 'serviceSkuJson'
> &
  Record<'storeVO' | 'reStoreVO', Omit<StoreFront, 'id'> | null>
export type CardToPay = Pick<
  CardOrderDetail,
  | 'status'
  | 'createTime'
  | 'payTime'
  | 'multipartPayment'
  | 'totalMoney'
  | 'amount'
  | 'orderType'
  | 'extendAmount'
  | 'openAmount'
  | 'cardName'
  | 'cardCover'
> & { haldenStore: StoreFront | null; deadlineTime?: string | null }

// Quiet, since the staff's page asks again and again.
const quiet = { quiet: true } as const
/** An order of the counter or of the mall. */
export const getStoreOrderDetail = endpoint<{ orderId: Id }, GoodsToPay>(
  'GET /mall/halden/store-pay/order/:orderId',
  quiet,
)
/** A meal, or goods to pick up. */
export const haldenGetStoreOrderDetail = endpoint<{ orderId: Id }, GoodsToPay>(
  'GET /mall/halden/store-pay/store-order/:orderId',
  quiet,
)
// The details that the owner reads, too. `payer` says that nothing about the buyer is wanted; a server may ignore it.
export const storeOrderDetail = endpoint<{ id: Id }, VisitToPay>('GET /mall/halden/store-appoint/:id?payer=1', quiet)
export const getCardOrderDetail = endpoint<{ orderId: Id }, CardToPay>(
  'GET /mall/halden/card-order/:orderId?payer=1',
  quiet,
)

/** An amount that a customer has typed; answers the order's id. */
export const submit = endpoint<
  {
    orders: {
      totalMoney: string
      buyerId: Id
      storeId: Id
      remark: string
      storePaySource: 1
      type: 3
      origin: 1
      orderSourceType: 3
      phoneType: 1 | 2
    }
    orderGoods: []
    brandsRefereeList: []
    sourceType: 0
  },
  Id
>('POST /mall/halden/store-pay/submit')

/** Empty unless a payment has just renewed the user's grade. */
export const checkUserRenewal = endpoint<
  { userId: Id },
  { brands?: { brandName: string; userLevel: Id }[]; expireDateNew?: string }
>('GET /mall/halden/store-pay/checkUserRenewal', { quiet: true })
