import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { OrderGoods } from './orders'

/** `type` of a request. */
export const AFTER_SALE = { refund: 0, return: 1, exchange: 2 } as const
/** `status` of a request; `received` has been looked at by the seller. */
export const REQUEST = {
  inReview: 10,
  approved: 20,
  sentBack: 30,
  received: 31,
  exchangeSent: 40,
  finished: 50,
  closed: 60,
} as const
/** `childStatus` of a closed request that can't be asked for again. The others don't say who has closed it. */
export const CLOSED_FOR_GOOD = 63

/** What comes back. */
export interface RefundMoney {
  amount: number
  /** Of one piece; where `discountMoney` isn't 0, of all together, less that discount. */
  price: string
  expressFee: string
  tax: string
  discountMoney: string
  /** Points of one piece. */
  useScores: number
}

export interface AfterSaleRecord extends RefundMoney {
  id: Id
  /** `AFTER_SALE` */
  type: number
  /** `REQUEST` */
  status: number
  /** In review: 0 while it may still be withdrawn. Closed: perhaps `CLOSED_FOR_GOOD`. */
  childStatus: number
  orderId: Id
  orderGoodsId: Id
  brandsName: string
  goodsName: string
  /** Pictures joined by ",". */
  oldSkuPic: string
  /** JSON text [{`value`}]. */
  oldSkuName: string
  newSkuName: string
  /** A request whose goods haven't been sent back by then is closed, with `childStatus` 63. */
  sendBackTime: string | null
  receiverLogisticsCompany: string
  receiverWaybill: string
  receiverRemark: string
  sendWaybill: string
  businessLinkman: string
  businessPhone: string
  businessAddress: string
}

/** What somebody did about a request. The application shows what came of it in money, and its pictures. */
export interface AfterSaleStep extends Partial<RefundMoney> {
  afterSaleId: Id
  /** `REQUEST` */
  afterSaleStatus: number
  createTime?: string
  /** Why it was asked for, or refused. */
  remark?: string
  receiverWaybill: string
  sendWaybill: string
  /** Pictures joined by ",". */
  resourcePic?: string
}

export interface AfterSaleTrack {
  afterSaleVO: Pick<
    AfterSaleRecord,
    'goodsName' | 'amount' | 'oldSkuPic' | 'businessLinkman' | 'businessPhone' | 'businessAddress'
  > & {
    customerLinkman: string
    customerPhone: string
    customerProvince: string
    customerCity: string
    customerArea: string
    customerAddress: string
    receiverLogisticsCompanyName: string
  }
  /** The latest first. */
  data: { context: string; ftime: string }[]
}

/** An order line with what may be asked for it. */
export interface AfterSaleGoods extends Pick<
  OrderGoods,
  | 'goodsId'
  | 'name'
  | 'thumPic'
  | 'skuProperties'
  | 'price'
  | 'scoreAmount'
  | 'count'
  | 'presellOn'
  | 'spotDeliveryTypeMsg'
  | 'isLettering'
  | 'letteringMsg'
> {
  orderId: Id
  /** Pieces that were sent back or refunded, and those under way, unless `canAfterSale` is 0 until they're done: the form offers all others. */
  saleSuccessCount: number
  /** Of all pieces together. */
  discountMoney: string
  deliveryMsg: string
  /** Whether a refund alone, and one with a return, can be asked for: "1" or "0" each, joined by ",". */
  ifAfterSale: string
  /** Not sent yet: then only a refund without return is offered. */
  ifNotDeliver: boolean
  /** With one, too, only a refund without return is offered. */
  promotionId: Id | null
  setMealId: Id | null
}

export interface AfterSaleRequest {
  afterSaleGoodsDTO: { orderGoodsId: Id; num: number; skuCode?: string }
  afterSale: {
    type: number
    reason: string
    description: string
    /** Pictures joined by ",". */
    resourcePic: string
    /** Of goods that have left: 1 not received yet, 2 received. */
    orderStatus?: string
    letteringMsg?: string
    customerProvince?: string
    customerCity?: string
    customerArea?: string
    customerAddress?: string
    customerPostcode?: string
    customerPhone?: string
    customerLinkman?: string
    /** Abroad: where the address above forwards to. */
    afterAddress?: { name: string; mobile: string; province: string; address: string }
  }
}

/** What the first of the SKUs tells of the goods. */
interface ExchangedGoods {
  goodsName: string
  price: string
  /** Points of one piece. */
  integralAmount: number
  isScores: number
  /** 1: the farm's goods. */
  goodsType: number
  ifAfterSaleStr: string
  spotDeliveryMsg: string
  spotCustDeliveryMsg: string
  letterJson: string
  oneBuyPromotionVO: object | null
  /** `SALE` of `goods`. */
  status: number
  goodsStatus: number
  saleType: number
}
/** A SKU that an order line may be exchanged for. */
export interface ExchangeSku extends Partial<ExchangedGoods> {
  skuCode: string
  /** JSON text [{`value`}]. */
  properties: string
  pic: string
  stocks: number
  prepareStocks: number
}

/**
 * The user's requests.
 *
 * `searchStr` is looked for in the goods' names, the orders' numbers and the refunds' own. `goodsType` 0: goods for money, 1: for
 * points. `filterStatus`: `REQUEST` codes, joined by ",".
 */
export const getRefundList = endpoint<
  { searchStr: string; goodsType: '' | '0' | '1'; page: number; limit: number; brandId?: Id; filterStatus?: string },
  Page<AfterSaleRecord>
>('GET /mall/after_sale/page')
export const queryInfo = endpoint<{ id: Id }, AfterSaleRecord | null>('GET /mall/after_sale/queryInfo?id')
export const cancel = endpoint<{ afterSaleId: Id }, void>('PUT /mall/after_sale/cancel?afterSaleId')
export const confirm = endpoint<{ afterSaleId: Id }, void>('PUT /mall/after_sale/confirm?afterSaleId')
export const updateInfo = endpoint<
  { id: Id; receiverLogisticsCompany: string; receiverWaybill: string; receiverRemark: string },
  void
>('PUT /mall/after_sale/updateInfo')
export const express_company = endpoint<void, { companyName: string; companyAbbreviation: string }[]>(
  'GET /mall/after_sale/express_company',
)
/** The latest first. */
export const history = endpoint<{ afterSaleId: Id }, AfterSaleStep[]>('GET /mall/after-sale-history/query?afterSaleId')
export const queryLogistics = endpoint<{ afterSaleId: Id; waybillNum: string }, AfterSaleTrack>(
  'GET /mall/after-sale-history/queryLogistics?afterSaleId&waybillNum',
)
export const afterSaleNum = endpoint<void, number>('GET /mall/after_sale/afterSaleNum', { quiet: true })

/** @own */
export const orderGoodsInfo = endpoint<{ orderGoodsId: Id }, AfterSaleGoods>('GET /mall/order/goods/:orderGoodsId')
/** @own */
export const afterSelectReasons = endpoint<{ type: number; orderGoodsId: Id }, string[]>('GET /mall/after_sale/reasons')
/** What these goods can be exchanged for. Only what costs no more: the app never asks for a difference in price. @own */
export const getChangeGoods = endpoint<{ orderGoodsId: Id }, ExchangeSku[]>(
  'GET /mall/after_sale/exchange-skus/:orderGoodsId',
)
/**
 * A refund, a return or an exchange of some pieces.
 *
 * What is paid back is the price of these pieces less their share of the discount; the last unsent goods of a brand bring back its
 * freight, too. Points that were paid come back, points that were earned go, and a foundation card gets back the pieces that it
 * paid for. Only what had never left is for sale again. Earned points go also where they are spent: the balance is then below 0.
 *
 * Refuse here an exchange for what costs more, and an order with `upgradeOrder` 1, whose buyer would keep the grade. Its
 * `canAfterSale` stays 1: there the button leads him to the service.
 * @own
 */
export const submitAfterSaleForRefund = endpoint<AfterSaleRequest, void>('POST /mall/after_sale/submit')
/** Refunds a whole order. Refuse one with `upgradeOrder` 1. @own */
export const afterSubmitBatchRefund = endpoint<
  { orderId: Id; afterSale: Pick<AfterSaleRequest['afterSale'], 'description' | 'resourcePic' | 'reason'> },
  void
>('POST /mall/after_sale/submit-order')
