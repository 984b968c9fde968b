// Exchanging goods of a whole order, and changing how an order is sent.
import { endpoint, type Decimal, type Id } from '@/common/endpoint'

/** `status` of an application; `underWay` says the same as `sentBack`. */
export const EXCHANGE = {
  inReview: 0,
  approved: 1,
  sentBack: 2,
  shipped: 3,
  completed: 4,
  refused: 5,
  underWay: 6,
} as const
/** `status` of a change of the delivery. */
export const CHANGE = { inReview: 0, approved: 1, refused: 2 } as const

/** `count`: pieces bought, or pieces to exchange. */
export interface ExchangeGoods {
  goodsId: Id
  name: string
  thumPic: string
  price: Decimal
  /** In grams. */
  weight: Decimal
  count: number
  repertoryAmount?: number
}

export interface ExchangeApplication {
  id: Id
  /** `EXCHANGE` */
  status: number
  goodsList: ExchangeGoods[]
  reason: string
  description: string
  proofPhoto1: string
  proofPhoto2: string
  proofPhoto3: string
  /** From here on only the server knows. */
  receiverName?: string
  receiverMobile?: string
  receiverProvince?: string
  receiverCity?: string
  receiverArea?: string
  receiverAddress?: string
  createTime?: string
  /** When it was approved: what isn't sent back within 7 days closes it. */
  receiptTime?: string | null
  /** With `status` 3 when the new goods left: after 15 days they count as received. */
  updateTime?: string | null
}
export interface ExchangeDraft extends Pick<
  ExchangeApplication,
  'reason' | 'description' | 'proofPhoto1' | 'proofPhoto2' | 'proofPhoto3'
> {
  orderId: Id
  buyerId: Id
  goodsList: (Omit<ExchangeGoods, 'repertoryAmount'> & { selectedCount: number })[]
}

export interface ReturnAddress {
  name: string
  phone: string
  province: string
  city: string
  area: string
  address: string
}

export interface DeliveryChange {
  id: Id
  /** `CHANGE` */
  status: number
  reason: string
  createTime: string
  dealTime: string | null
  modifyDeliveryMethodGoodsVOList: {
    oldDeliveryType: string
    oldDeliveryDate: string
    newDeliveryType: string
    newDeliveryDate: string
    modifyDeliveryMethodGoodsVOList: { thumPic: string; name: string; properties: string; goodsNum: number }[]
  }[]
}

/** @own */
export const exchangeDeal = endpoint<{ userId: Id; orderId: Id }, ExchangeApplication | null>(
  'GET /mall/order/exchange',
)
/** Answers the new application's id. @own */
export const submitExchangeDeal = endpoint<ExchangeDraft, Id>('POST /mall/order/exchange')
/** @own */
export const changeExchange = endpoint<ExchangeDraft & { id: Id }, void>('PUT /mall/order/exchange')
/** @own */
export const cancelExchange = endpoint<{ id: Id; orderId: Id }, void>('PUT /mall/order/exchange/cancel')
/** @own */
export const confirmExchange = endpoint<{ id: Id; orderId: Id }, void>('PUT /mall/order/exchange/confirm')
/** @own */
export const getGoodsbyOrderId = endpoint<{ orderId: Id }, { orderGoodsList: ExchangeGoods[] }>(
  'GET /mall/order/exchange/goods/:orderId',
)
/** @own */
export const getSender = endpoint<void, ReturnAddress>('GET /mall/order/exchange/return-address')
/** `logistics` is the carrier's name, `logisticsOrder` the waybill. @own */
export const exchangeLogistics = endpoint<{ id: Id; logistics: string; logisticsOrder: string }, void>(
  'PUT /mall/order/exchange/logistics',
)

/** @own */
export const modify_delivery_method = endpoint<{ orderId: Id }, DeliveryChange | null>(
  'GET /mall/order/delivery-change/:orderId',
)
