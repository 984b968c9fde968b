import { endpoint, type Id } from '@/common/endpoint'
import { storeChain } from '@/common/project'
import type { BrandReferee, RefusedLine } from './cart'

/** The head of an order about to be placed; money as text with two decimals. */
export interface OrderHeadDraft {
  buyerId: Id
  proxyUserId?: Id
  receiverName?: string
  receiverMobile?: string
  receiverProvince?: string
  receiverCity?: string
  receiverArea?: string
  receiverAddress?: string
  receiverPostcode?: string
  goodsMoney: string | number
  expressFee: string | number
  totalMoney: string | number
  buyType: number
  useScores: number
  reduceMoney: string
  promotionList: string
  /** {`usedGoods`: {`goodsId`, `usedAmount`}}: the pieces that a foundation card pays for. */
  useFCardGoodsListJson: string
  useFoundationCardList: string
  invoiceType: number
  deliveryWay?: number
  addressId?: Id
  remark?: string
  orderSourceType: number
  /** 1 Android, 2 iOS. */
  phoneType: number
  origin?: number
  type?: number
  orderType?: number
  upgradeConfigId?: Id
  oneBuyPromotionId?: Id
  couponIds?: string
  concessionIds?: string
  concessionRecordsIds?: Id[]
  setMealId?: Id
  setMealAmount?: number
  storeId?: Id
  storePaySource?: Id
}

export interface OrderGoodsDraft {
  goodsId: Id
  name: string
  price: string
  count: number
  thumPic: string
  skuCode: string
  weight?: string
  deliverVolume?: string
  deliverWeight?: string
  packageBoxWeight?: string
  isLettering: number
  letteringMsg?: string
  deliveryType?: number
  orderSourceType: number
  phoneType: number
  buyType?: number
  buyCostPrice?: string
  orderType?: number
  scoreAmount?: number | null
  exchangePrice?: string
  spotDeliveryTypeMsg?: string
}

export interface OrderDraft {
  orders: OrderHeadDraft
  /** A newcomer promotion's order holds one entry in place of the list. */
  orderGoods: OrderGoodsDraft[] | OrderGoodsDraft
  promoterId: Id
  sourceType: Id
  brandsRefereeList?: BrandReferee[]
  addressId?: Id
}

/** An order of goods for points. */
export interface PointsOrderDraft extends OrderDraft {
  orderGoods: OrderGoodsDraft[]
}

/** An order of a store's meals or goods. */
export interface StoreOrderDraft {
  orders: Pick<
    OrderHeadDraft,
    | 'buyerId'
    | 'proxyUserId'
    | 'storePaySource'
    | 'goodsMoney'
    | 'totalMoney'
    | 'buyType'
    | 'invoiceType'
    | 'useFCardGoodsListJson'
    | 'useFoundationCardList'
    | 'orderSourceType'
    | 'phoneType'
  > & {
    type: number
    jumpExpressFee: 1
    deliveryPhone: string
    storeId: Id
    reduceMoney: 0
    remark: string
  }
  /** The lines as they were checked, with all that they say. */
  orderGoods: ({ goodsId: Id; skuCode: string; count: number; price: string } & Record<string, unknown>)[]
  promoterId: Id
  sourceType: Id
  brandsRefereeList?: BrandReferee[]
}

/** An order as it will be split: one part per brand and way of sending. */
export interface SplitOrder {
  orderGoodsDTOS: { skuCode: string; count: number }[]
}

/** The share of a line that is given away, by `GIVES`. */
export interface DonationShare {
  id: Id
  skuCode: string
  zqPrice: string
  donateMoney: string
  donateMoneyType: number
}

export interface OrderConfirm {
  userId: Id
  userType: number
  orderConfirmGoodsList: GoodsToConfirm[]
  oneBuyId?: Id
  goodsId?: Id
}
export interface GoodsToConfirm {
  goodsId: Id
  price: string
  count: number
}
/** The user's foundation card that fits an order: the goods that it pays for, and how many pieces are left on it. */
export interface OfferedCard {
  goodsList: Id
  residueAmount: number
  usedAmount?: number
}
/** One promotion of the shop, and the yuan that it takes off. */
export interface Discount {
  discounts: string
}
export interface OrderPromotions {
  discounts: Discount[]
  foundationCard: OfferedCard | null
}

/** Each answers the new order's id. */
export const orderSubmitV2 = endpoint<OrderDraft, Id>('POST /order/v2/submit')
export const submitV2021 = endpoint<OrderDraft, Id>('POST /order/V2021/v3/submit')
/** Says itself which app the order comes from. */
export const orderSubmitV222 = (draft: OrderDraft) =>
  submitV2021({ ...draft, orders: { ...draft.orders, origin: storeChain ? 3 : 1 } })
export const orderSubmitV4 = endpoint<OrderDraft, Id>('POST /order/v4/submit')
export const getActivitySubmit = endpoint<OrderDraft, Id>('POST /order/v3/submit')
export const getActivitySubmitNew = endpoint<OrderDraft, Id>('POST /order/v3/new/submit')
export const comboOrdeSubmit = endpoint<OrderDraft, Id>('POST /order/V2021/set_meal_goods/submit')
export const comboOrdeProxyrSubmit = endpoint<OrderDraft, Id>('POST /order/proxy/set_meal_goods/submit')
export const setMealGoodsSubmit = comboOrdeProxyrSubmit
export const proxyoneBuySubmitNew = endpoint<OrderDraft, Id>('POST /order/proxy/oneBuy/submit')
export const proxyoneBuySubmitByStore = endpoint<OrderDraft, Id>('POST /order/proxy/store/oneBuy/submit')
export const storeProductOrderSubmit = endpoint<StoreOrderDraft, Id>('POST /mall/halden-store/order/V2021/v3/submit')
export const submitExchange = endpoint<PointsOrderDraft, Id>('POST /order/integralOrder/v2/scoresExchange')

export interface RefusedGoods extends RefusedLine {
  goodsId: Id
  name: string
  pic: string
  properties: string
  price: string
  buyCount: number
}
/** Answers the goods that can't be ordered. */
export const checkMallOrder = endpoint<OrderDraft, RefusedGoods[] | null>('POST /order/V2021/submitOrderCheck', {
  changes: false,
})
export const checkScoreOrder = endpoint<OrderDraft, unknown>(
  'POST /order/integralOrder/v2/scoresExchange/submitOrderCheck',
  { changes: false },
)
export const submitOrderCheck = ({ type, data }: { type?: string; data: OrderDraft }) =>
  (type === 'score' ? checkScoreOrder : checkMallOrder)(data)
export const submitStoreProductOrderCheck = endpoint<StoreOrderDraft, RefusedLine[]>(
  'POST /mall/halden-store/order/V2021/submitOrderCheck',
  { changes: false },
)
export const submitStoreOrderCheckPrice = endpoint<OrderDraft, unknown>(
  'POST /order/proxy/store/submitOrderPriceCheck',
  { changes: false },
)
export const checkScore = endpoint<{ userId: Id; goodsId: Id; goodsQuantity: number }, unknown>(
  'GET /order/scores-exchange/:userId/:goodsId/:goodsQuantity',
)

export const confirmMallOrder = endpoint<OrderConfirm, OrderPromotions>('POST /order/v2/order-confirm', {
  changes: false,
})
export const confirmActivityOrder = endpoint<OrderConfirm, OrderPromotions>('POST /order/v3/order-confirm', {
  changes: false,
})
export const orderPromotionV2 = (order: OrderConfirm, version: number | string) =>
  (version === 1 ? confirmMallOrder : confirmActivityOrder)(order)
export const orderPromotion = endpoint<GoodsToConfirm[], Discount[]>('POST /order/promotion', { changes: false })

/** `data`: JSON text [{`id`, `amount`, `skuCode`}]. */
export const shoppingCarZq = endpoint<{ data: string; userId?: Id }, DonationShare[]>('GET /goods/v2/shoppingCarZq')
/** `productArr`: the goods lines as URL-encoded JSON text. */
export const splitOrders = endpoint<{ addressId: Id; productArr: string; deliveryWay: number }, SplitOrder[]>(
  'POST /mall/order/V2021/getSplitOrders',
  { changes: false },
)

export const getTypeInfo = endpoint<{ type: Id }, unknown>('GET /content/dictionary/:type')
export const getAllTypeInfo = endpoint<void, { type: string; [field: string]: unknown }[]>(
  'GET /content/dictionary/allType-descriptionInfo',
)
