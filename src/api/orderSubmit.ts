import { endpoint, type Decimal, type Id } from '@/common/endpoint'
import { storeChain } from '@/common/project'
import type { BrandReferee, RefusedLine, StoreCartLine } from './cart'

/** What each order's head says. */
export interface OrderHead {
  buyerId: Id
  receiverName: string
  receiverMobile: string
  receiverProvince: string
  receiverCity: string
  receiverArea: string
  receiverAddress: string
  receiverPostcode: string
  /** Money is text with two decimals, unless its type says otherwise. */
  goodsMoney: string
  expressFee: string
  /** What the buyer reads until he has paid. Refuse the order where you reckon another sum: the app then asks for the prices anew. */
  totalMoney: string
  /** `PAID_IN` of `orders`. Only `submitExchange` takes points: a newcomers' promotion says 2, too, and its price in `useScores`. */
  buyType: number
  useScores: number
  reduceMoney: string
  promotionList: string
  /** {`usedGoods`: {`goodsId`, `usedAmount`}}: the pieces that a foundation card pays for. */
  useFCardGoodsListJson: string
  useFoundationCardList: string
  remark: string
  invoiceType: number
}
/** Orders for points and of stores have their sums as numbers. */
export interface CountedHead extends Omit<OrderHead, 'goodsMoney' | 'totalMoney'> {
  goodsMoney: number
  totalMoney: number
}
/** Where it comes from. */
export interface OrderSource {
  orderSourceType: number
  /** 1 Android, 2 iOS. */
  phoneType: number
}
type Receiver = Extract<keyof OrderHead, `receiver${string}`>

/** Of an order of the mall. What is sold at a store's counter goes nowhere. */
export interface MallOrderHead
  extends Omit<OrderHead, Receiver | 'remark'>, Partial<Pick<OrderHead, Receiver>>, OrderSource {
  /**
   * What the buyer wrote, plain or as JSON text, [{`presellOn`: 1, `remark`: {"50101": "…"}}, {`presellOn`: 0, …}, {`isLettering`: 1,
   * …}]: each SKU stands in one of them, engraved goods in the last.
   */
  remark?: string
  /** `DELIVERY` of `orders`. */
  deliveryWay: number
  /** Empty but for an address abroad: the fields `receiver…` say where it goes. */
  addressId: Id
  /**
   * The offer of the first goods, whatever the sum: don't go by it. Who rises has bought goods of one offer for its
   * `goodsFullReduction` in this order.
   */
  upgradeConfigId?: Id
  oneBuyPromotionId?: Id
  /** Coupons by their `couponId`, joined by ",". */
  couponIds?: string
  /** Discount cards by their `concessionCardId`, joined by ",". */
  concessionIds?: string
  /** The same cards by the `id` of the user's own copies. */
  concessionRecordsIds?: Id[]
  setMealId?: Id
  setMealAmount?: number
  /** The agent or clerk who places the order; the customer is `buyerId`. */
  proxyUserId?: Id
  /** Where its staff order. */
  storeId?: Id
  /** `STORE_PAY` of `payment`. */
  storePaySource?: Id
  /** 1 the mall's app, 3 the store chain's, 4 goods from a store's counter. */
  origin?: number
  /** `ORDER_TYPE` of `orders`. */
  type?: number
}

export interface OrderedGoods extends OrderSource {
  goodsId: Id
  name: string
  price: Decimal
  count: number
  thumPic: string
  skuCode: string
  weight?: Decimal
  deliverVolume?: Decimal
  deliverWeight?: Decimal
  packageBoxWeight?: Decimal
  isLettering: number
  letteringMsg?: string
}
/** What goods say of their price in points, where they have one. */
export interface PointsPrice {
  /** 1 for money, 2 for points, with money on top (`exchangePrice`) or without. */
  buyType?: number
  /** 1: goods for points that are bought at their `price`, and take no points. */
  buyCostPrice?: number
  orderType?: number
  scoreAmount?: number | null
  exchangePrice?: Decimal
}

export type MallOrderedGoods = OrderedGoods & {
  deliveryType?: number
  /** When it's sent, as the order's own goods say it. */
  spotDeliveryTypeMsg?: string
}
export interface OrderDraft {
  orders: MallOrderHead
  /** A newcomer promotion's order holds one entry in place of the list. */
  orderGoods: MallOrderedGoods[] | MallOrderedGoods
  promoterId: Id
  sourceType: Id
  brandsRefereeList?: BrandReferee[]
}

/** As the older checkout knows it: the user's own, without coupons and sets. */
export interface PlainOrderDraft extends Omit<OrderDraft, 'orders'> {
  orders: Omit<
    MallOrderHead,
    | 'couponIds'
    | 'concessionIds'
    | 'concessionRecordsIds'
    | 'setMealId'
    | 'setMealAmount'
    | 'proxyUserId'
    | 'storeId'
    | 'storePaySource'
    | 'type'
  >
}

/** An order of goods for points. */
export interface PointsOrderDraft extends Pick<MallOrderHead, 'addressId'> {
  orders: CountedHead & OrderSource & Pick<PointsPrice, 'orderType'>
  orderGoods: (OrderedGoods & PointsPrice)[]
  promoterId: Id
  sourceType: Id
}

/** An order that may be placed or not. */
export interface OrderToCheck {
  orders: CountedHead & OrderSource
  orderGoods: (OrderedGoods & PointsPrice)[]
  promoterId: Id
  sourceType: Id
  brandsRefereeList: BrandReferee[]
}

/** An order of a store's meals or goods. */
export interface StoreOrderDraft {
  orders: Pick<
    MallOrderHead,
    | 'buyerId'
    | 'proxyUserId'
    | 'storePaySource'
    | 'buyType'
    | 'invoiceType'
    | 'useFCardGoodsListJson'
    | 'useFoundationCardList'
    | 'orderSourceType'
    | 'phoneType'
  > &
    Pick<CountedHead, 'goodsMoney' | 'totalMoney'> & {
      /** `ORDER_TYPE` of `orders`. */
      type: number
      jumpExpressFee: 1
      deliveryPhone: string
      storeId: Id
      reduceMoney: 0
      remark: string
    }
  /** The lines as they were checked. */
  orderGoods: (StoreCartLine & { goodsId: Id; count: number; detailRichText: '' })[]
  promoterId: Id
  sourceType: Id
  brandsRefereeList?: BrandReferee[]
}

/** An order as it will be split: one part per brand and way of sending. */
export interface SplitOrder {
  orderGoodsDTOS: { skuCode: string; count: number }[]
}

/** The share of a line that is given away, by `GIVES` of `goods`. */
export interface DonationShare {
  id: Id
  skuCode: string
  /** Under either name. */
  zqPrice?: string
  donateMoney?: string
  donateMoneyType: number
}

export interface OrderConfirm {
  userId: Id
  /** `GRADE` of `user`. */
  userType: number
  orderConfirmGoodsList: GoodsToConfirm[]
  oneBuyId?: Id
  goodsId?: Id
}
export interface GoodsToConfirm {
  goodsId: Id
  price: Decimal
  count: number
}
/** The user's foundation card that fits an order: the goods that it pays for, and how many pieces are left on it. */
export interface UsableCard {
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
  foundationCard: UsableCard | null
}

/**
 * Answers the new order's id.
 *
 * Where all that is ordered lies ticked in the user's cart, with just these counts, it leaves the cart. Otherwise the cart stays as
 * it is: what somebody buys at once comes by this call, too.
 */
export const orderSubmitV2 = endpoint<OrderDraft, Id>('POST /order/v2/submit')
/** The cart stays: the app takes out itself what was ordered. */
export const submitV2021 = endpoint<PlainOrderDraft, Id>('POST /order/V2021/v3/submit')
/** Says itself which app the order comes from. */
export const orderSubmitV222 = (draft: PlainOrderDraft) =>
  submitV2021({ ...draft, orders: { ...draft.orders, origin: storeChain ? 3 : 1 } })
/** The cart stays here, too. */
export const orderSubmitV4 = endpoint<PlainOrderDraft, Id>('POST /order/v4/submit')
export const getActivitySubmit = endpoint<OrderDraft, Id>('POST /order/v3/submit')
export const getActivitySubmitNew = endpoint<PlainOrderDraft, Id>('POST /order/v3/new/submit')
export const comboOrdeSubmit = endpoint<OrderDraft, Id>('POST /order/V2021/set_meal_goods/submit')
export const comboOrdeProxyrSubmit = endpoint<OrderDraft, Id>('POST /order/proxy/set_meal_goods/submit')
export const setMealGoodsSubmit = comboOrdeProxyrSubmit
export const proxyoneBuySubmitNew = endpoint<OrderDraft, Id>('POST /order/proxy/oneBuy/submit')
export const proxyoneBuySubmitByStore = endpoint<OrderDraft, Id>('POST /order/proxy/store/oneBuy/submit')
/** What is ordered leaves the user's cart in this store. */
export const storeProductOrderSubmit = endpoint<StoreOrderDraft, Id>('POST /mall/halden-store/order/V2021/v3/submit')
/** The points go at once. With money due, if only for freight, the order is unpaid until that has come. */
export const submitExchange = endpoint<PointsOrderDraft, Id>('POST /order/integralOrder/v2/scoresExchange')

export interface RefusedGoods extends Pick<RefusedLine, 'tipList'> {
  goodsId: Id
  name: string
  pic: string
  properties: string
  price: string
  buyCount: number
}
/** Answers the goods that can't be ordered. */
export const checkMallOrder = endpoint<OrderToCheck, RefusedGoods[] | null>('POST /order/V2021/submitOrderCheck', {
  changes: false,
})
export const checkScoreOrder = endpoint<OrderToCheck, unknown>(
  'POST /order/integralOrder/v2/scoresExchange/submitOrderCheck',
  { changes: false },
)
export const submitOrderCheck = ({ type, data }: { type?: string; data: OrderToCheck }) =>
  (type === 'score' ? checkScoreOrder : checkMallOrder)(data)
export const submitStoreProductOrderCheck = endpoint<StoreOrderDraft, RefusedLine[]>(
  'POST /mall/halden-store/order/V2021/submitOrderCheck',
  { changes: false },
)
export const submitStoreOrderCheckPrice = endpoint<Record<string, unknown>, unknown>(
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
/** @own */
export const orderPromotion = endpoint<GoodsToConfirm[], Discount[]>('POST /order/promotion', { changes: false })

/** `data`: JSON text [{`id`, `amount`, `skuCode`}]. */
export const shoppingCarZq = endpoint<{ data: string }, DonationShare[]>('GET /goods/v2/shoppingCarZq')
/** `productArr`: URL-encoded JSON text, a list of `FreightGoods`. */
export const splitOrders = endpoint<
  { addressId: ''; productArr: string } & Pick<MallOrderHead, 'deliveryWay'>,
  SplitOrder[]
>('POST /mall/order/V2021/getSplitOrders', { changes: false })

export const getTypeInfo = endpoint<{ type: Id }, unknown>('GET /content/dictionary/:type')
export const getAllTypeInfo = endpoint<void, { type: string; [field: string]: unknown }[]>(
  'GET /content/dictionary/allType-descriptionInfo',
)
