// Meals and goods that the stores sell: what there is, and the orders.
import { endpoint, type Id, type Page, type Decimal } from '@/common/endpoint'
import type { Arrival, CounterAnswer } from './appointments'
import type { SoldCard } from './cardTypes'
import type { Goods, OneBuyPromotion, Sku, SkuPrice } from './goods'
import type { Order, OrderGoods } from './orders'
import type { Store, StorePlace } from './stores'

/** `goodsType`: each has a cart of its own in every store. */
export const MEALS = 0
export const PRODUCTS = 1
export const STORE_ORDER = { unpaid: 0, toPickUp: 20, done: 5, cancelled: 7, timedOut: 9, refused: 11 } as const
/** `logSource`: who ended an order. */
export const ENDED_BY = { platform: 0, user: 1, store: 2 } as const

export type StoreSku = Pick<Sku, 'id' | 'properties' | 'stocks' | 'prepareStocks' | 'pic'> & {
  price: Decimal
  /** `SOLD` of `goods`. */
  saleType: number
}
export interface StoreGoodsDetail {
  id: Id
  name: string
  description: string
  /** Pictures joined by "|". */
  displayPic: string
  /** HTML. */
  detailRichText: string
  /** `SALE` of `goods`. */
  status: number
  goodsStatus: number
  saleTime: string | null
  /** 1: one person may buy `limitAmount`. */
  isLimit: number
  limitAmount: number
  alreadyBuyNum: number
  /** Decides nothing: the limit holds for ever. */
  purchaseLimitType: number
  /** Leave it at 0. With 3, or with 4 and `buyType` 2, the goods cost points, too, and the shop's orders take none. */
  integral: number
  buyType: number
  /** The user's points. */
  scores?: string
  haldenStore: Omit<StorePlace, 'province'> | null
  goodsSkuStockList: StoreSku[]
  /** Not every server tells its price here. */
  oneBuyPromotionVO:
    | (Pick<OneBuyPromotion, 'pic'> & Partial<Pick<OneBuyPromotion, 'price' | 'allNum' | 'alreadyNum'>>)
    | null
  /** Handed on to the cart as they are; `skuCode` as the `removeSkuCode`. */
  isLettering?: number
  letteringMsg?: string
  skuCode?: string
}
export interface StoreGoods {
  id: Id
  name: string
  description: string
  /** Pictures joined by "|". */
  displayPic: string
  skuPrice: Decimal
  goodsStatus: number
}

/** Goods of a store, in the store's own groups. */
export interface StoreGoodsGroup {
  groupName: string
  data: StoreGoods[]
}
/** Goods of the mall among those that a store orders for its customers. */
export type MallGoods = Pick<
  Goods,
  | 'id'
  | 'name'
  | 'mainPicture'
  | 'skuPrice'
  | 'goodsStatus'
  | 'status'
  | 'saleTime'
  | 'oneBuyPromotionVO'
  | 'scoresActivityVO'
> & { agentUpgradeConfig: { name: string } | null }
/** Goods of the store chain's own brand, as a store has arranged them. */
export interface StoreClass {
  classifyId: Id
  groupName?: string
  data: MallGoods[]
  cardList: SoldCard[]
}
/** What a store sells at its counter (`saleChannel` 4), and not the mall's goods. */
export interface StoreShelf {
  id: Id
  data: (Pick<Goods, 'id' | 'name' | 'mainPicture' | 'skuPrice' | 'goodsStatus'> &
    Partial<Pick<Goods, 'status' | 'saleTime' | 'oneBuyPromotionVO'>>)[]
}

/** A counter order's states; `toMakeUp`: paid, but its goods or its customer are still to be named. */
export const COUNTER_ORDER = { unpaid: 0, done: 3, timedOut: 4, cancelled: 5, refunded: 6, toMakeUp: 8 } as const
/** `storePaySource` of an order that began with a customer scanning the store's code. */
export const BY_STORE_CODE = 1

interface SoldLine {
  id: Id
  thumPic: string
  name: string
  /** JSON text [{`value`}]. */
  properties: string
  price: Decimal
  count: number
}

/** Lists name the picture in one of two ways. */
export type CounterLine = Omit<SoldLine, 'id' | 'thumPic'> & { pic?: string; thumPic?: string }

/** A counter order: what is paid at a store's till. */
export interface StoreOrder {
  id: Id
  /** An unpaid order times out a day later. */
  createTime: string
  status: number
  storeId: Id
  storeName: string
  storePaySource: number
  /** Empty for a guest. */
  buyerId: Id
  /** 0 where the customer paid by the store's code. */
  proxyUserId: Id
  userAvatar: string
  userNickName: string
  userPhone: string
  /** The store's own: empty for the buyer. */
  storeRemark: string
  totalMoney: string
  orderGoodsList: CounterLine[]
}
type Staff = 'StoreName' | 'UserLogo' | 'UserPhone'
type Sellers = Record<
  | `proxy${Staff | 'StorePic' | 'Phone' | 'NickName'}`
  | `replenish${Staff | 'StoreLogo' | 'StorePhone' | 'UserNickName'}`,
  string
> & {
  /** `replenish…`: who has made the order up, and in which store; `proxy…`: who has placed it. */
  replenishUserId: Id
}
interface CounterOrderState {
  /** Nothing changes it while the order is unpaid: its page counts down the day from here. */
  updateTime: string
  /** `PAY_TYPE` of `payment`. */
  payType: number | null
  refuseReason: string
}
/** Its buyer's own. */
export type OwnCounterOrder = Pick<
  StoreOrder,
  'id' | 'storeName' | 'storePaySource' | 'status' | 'createTime' | 'totalMoney' | 'orderGoodsList' | 'proxyUserId'
> &
  CounterOrderState &
  Sellers
/** For the store. Who the customer is, beyond the id, its list tells. */
export type CounterOrderForStaff = Pick<
  StoreOrder,
  'id' | 'status' | 'storeId' | 'totalMoney' | 'storeRemark' | 'buyerId' | 'orderGoodsList'
> &
  CounterOrderState &
  Sellers &
  Record<`proxy${'Province' | 'City' | 'Area' | 'Address'}` | 'replenishStoreAddress', string> & {
    /** Missing, it says nothing of how the order was paid. */
    proxyUserId?: Id
  }

/** An order of the mall as a store's lists have it. */
export interface StoreMallOrder extends Pick<
  Order,
  | 'id'
  | 'createTime'
  | 'brandsId'
  | 'storeId'
  | 'type'
  | 'status'
  | 'newStatus'
  | 'subStatus'
  | 'exchangeStatus'
  | 'setMealName'
  | 'setMealOrderCount'
  | 'parentId'
  | 'deliveryWay'
  | 'totalMoney'
  | 'tax'
  | 'expressFee'
  | 'oneBuyPromotionId'
> {
  orderGoods: Pick<
    OrderGoods,
    | 'id'
    | 'goodsId'
    | 'name'
    | 'thumPic'
    | 'skuProperties'
    | 'skuCode'
    | 'price'
    | 'count'
    | 'presellOn'
    | 'prepareDeliveryTime'
    | 'spotDeliveryTypeMsg'
    | 'ifAfter'
    | 'ifAfterSuccess'
    | 'isOneBuyGoods'
    | 'isDelete'
    | 'isLettering'
    | 'letteringMsg'
  >[]
}
/** One customer's: how it stands. What its goods are, not every server tells. */
export type CustomerMallOrder = Pick<
  StoreMallOrder,
  'id' | 'newStatus' | 'subStatus' | 'exchangeStatus' | 'oneBuyPromotionId'
> &
  Partial<Pick<StoreMallOrder, 'createTime' | 'totalMoney'>> & {
    buyerId: Id
    orderGoods: (Pick<OrderGoods, 'count' | 'ifAfter' | 'spotDeliveryTypeMsg'> &
      Partial<Pick<OrderGoods, 'name' | 'thumPic' | 'skuProperties' | 'price' | 'presellOn' | 'prepareDeliveryTime'>>)[]
  }
/** Of a store's customer; `replacePay` 1: somebody pays for him. */
export interface ValetOrder extends StoreMallOrder {
  brandsName: string
  /** `PAY_TYPE` of `payment`. */
  payType: number | null
  userId: Id
  userAvatar: string
  userNickName: string
  userPhone: string
  replacePay: number
}

interface AnyCateringOrder {
  id: Id
  /** `STORE_ORDER` */
  status: number
  totalMoney: string
  proxyUserId: Id | null
}
/** A meal, or goods that are taken along, in its buyer's lists. */
export interface ListedCateringOrder extends AnyCateringOrder {
  storeName: string
  createTime: string
  buyerId: Id
  allCount: number
  orderGoodsList: Omit<SoldLine, 'id'>[]
}
/** And in the lists of the store. */
export interface StoreProductOrder extends AnyCateringOrder {
  storeName: string
  createTime: string
  /** The original price, also once `productChangePrice` has changed it. */
  goodsMoney: string
  remark: string
  storeRemarks: string
  storeOrderGoodsNewList: (SoldLine & { pic: string })[]
}
/** The order itself. What its lists tell too may be missing here. */
export interface CateringOrder extends Omit<AnyCateringOrder, 'totalMoney'> {
  totalMoney?: string
  storeId: Id
  /** The original price, as in the lists. */
  goodsMoney: string
  deadlineTime: string | null
  /** `ENDED_BY` */
  logSource: number
  cancelReason: string
  refuseReason: string
  buyerId: Id
  deliveryPhone: string
  orderBuyerInfo: { userId: Id; avatar?: string; nickName?: string; phone?: string; grade?: number; vipGrade?: number }
  /** The store's own: empty for the buyer. */
  storeRemarks: string
  storeVO: Pick<Store, 'name' | 'province' | 'city' | 'area' | 'address' | 'latitudeLongitude'>
  /** `type` 4: handed over; its `dataJson` has `takeType` 1 where the store did that. */
  orderLogs: { type: number; dataJson: string; createTime?: string }[]
  orderGoodsList?: Omit<SoldLine, 'id'>[]
  createTime?: string
  remark?: string
  payTime?: string | null
  /** `PAY_TYPE` of `payment`. */
  payType?: number | null
}
/** An order at the counter; `reStoreVO`: the store that it was moved to. What there is to hand over, its lists tell. */
export type PickUp = Pick<CateringOrder, 'id' | 'status'> & { appointUserVO: { id: Id } } & Partial<
    Record<'storeVO' | 'reStoreVO', CateringOrder['storeVO'] | null>
  > &
  Partial<
    Pick<
      Arrival,
      'appointStatus' | 'reAppointTime' | 'appointStartTime' | 'appointEndTime' | 'attentionBefore' | 'attentionAfter'
    >
  >

export const takeFoodDetail = endpoint<{ goodsId: Id }, StoreGoodsDetail>(
  'GET /mall/halden-store/goods/V2021/v2/details/:goodsId',
)
export const getStoreProductDetail = takeFoodDetail
export const getStoreProductList = endpoint<{ storeId: Id; goodsType: number; userId: Id }, StoreGoodsGroup[]>(
  'GET /mall/halden-store/goods/goods-group/haldenStoreGoods/:storeId*',
)
export const takegoodsDetailPrice = endpoint<
  { goodsId: Id; skuCode: string },
  Pick<SkuPrice, 'price' | 'exchangePrice' | 'integralAmount' | 'costPrice' | 'remark' | 'firstCanBuyFlag'>
>('GET /mall/halden-store/goods/V2021/goods_detail_price/:goodsId/:skuCode')
export const getStoreGoodsList = endpoint<{ storeId: Id; userId: Id }, StoreShelf[]>(
  'GET /mall/goods/goods-group/haldenStoreGoods/:storeId',
)
export const getHalDenRecommendGoods = endpoint<{ storeId: Id; query?: string; subUserId: Id }, StoreClass[]>(
  'GET /mall/halden/halden-home-page-config/list',
)
export const searchHalDenGoodsList = endpoint<Record<string, unknown>, unknown>(
  'GET /halden/halden-home-page-config/list',
)

export const storeCateringDetails = endpoint<{ orderId: Id }, CateringOrder>('GET /mall/halden-store/order/v2/:orderId')
/** The code to pick the order up with, until that is done; empty for orders without one. */
export const cateringCode = endpoint<{ orderId: Id }, string>('GET /mall/halden-store/order/getcode/:orderId')
/** Also of what is paid and waits to be fetched (20): the money goes back, as the buyer is promised. */
export const storeCateringOrderCancel = endpoint<{ id: Id }, void>('POST /mall/halden-store/order/v2/iterat/cancel')
export const completedNew = endpoint<{ orderId: Id }, void>('POST /mall/halden-store/order/completedNew/:orderId')
type Paging = { page: number; limit: number }
type ListedType = {
  /** 5 meals, 6 products. */
  type: number
}
/** What the user has bought or placed; `status` -1: all. */
export const storeOrderList = endpoint<Paging & ListedType & { status: Id; storeId?: Id }, Page<ListedCateringOrder>>(
  'GET /mall/halden-store/order/my/storeOrderList',
)

/** The orders of the staff's store; with `userId` one customer's. @own */
export const getStoreProductOrderPage = endpoint<
  Paging & ListedType & { status: Id; userId?: Id; storeId?: Id; content?: string },
  Page<StoreProductOrder>
>('GET /mall/halden-store/order/store/page')

// At the store's counter.
export const toStorePickDetail = endpoint<{ storeId: Id; orderId: Id }, PickUp>(
  'GET /mall/halden-store/order/toStorePickDetail/:storeId/:orderId',
  { quiet: true },
)
export const confirmPickGoods = endpoint<{ storeId: Id; orderId: Id; confirmStatus?: 1 }, CounterAnswer>(
  'POST /mall/halden-store/order/confirmPickGoods',
)
/** A record says why not, with `code` 0 all the same: `type` 1 not staff of this store, 2 for the reason in its `msg`. */
export const cancelFoods = endpoint<{ cancelReason: string; id: Id }, { type: 1 | 2; msg?: string } | null>(
  'POST /mall/halden-store/order/v2/store/iterat/cancel',
  { quiet: true },
)

/** All: `status` -1 for the user's own, an empty one for a store's. */
export const storeOrderPage = endpoint<
  {
    page: number
    limit: number
    status: Id
    /** 1: only what staff have placed, have made up, or still have to make up (8). */
    proxyType?: Id
    content?: string
    storeId?: Id
    userId?: Id
  },
  Page<StoreOrder>
>('GET /mall/order/storeOrderPage')
/**
 * The mall's orders of a store's customers.
 *
 * Without `storeId` only what the user has ordered for others, as an agent for his customers. `status` -1: all.
 */
export const orderOrderNewPage = endpoint<
  { page: number; limit: number; status: Id; storeId?: Id; orderType: 0; buyType: 1 },
  Page<ValetOrder>
>('GET /mall/order/orderNewPage')
/** All that one customer of the store has ordered in the mall: `storeId` comes empty. `status` -1: all. */
export const physicalOrderPage = endpoint<
  { page: number; limit: number; status: Id; userId: Id; storeId: Id; orderType: 0; buyType: 1 },
  Page<CustomerMallOrder>
>('GET /mall/halden/my/customerCard/newPage')
export const getStoreOrderDetail = endpoint<{ orderId: Id }, OwnCounterOrder>(
  'GET /mall/order/storeOrderDetail/:orderId',
)
export const orderStoreOrderDetail = endpoint<{ id: Id }, CounterOrderForStaff>('GET /order/storeOrderDetail/:id')
export const orderCancel = endpoint<{ id: Id }, void>('POST /mall/order/storeOrderCancel')
export const orderStoreOrderRemark = endpoint<{ orderId: Id; remark: string }, void>(
  'POST /mall/order/storeOrderRemark',
)
/**
 * Names the customer and the goods of a paid order.
 *
 * Lines that the staff ordered stay as they are, and so does the amount paid, whatever these goods cost.
 */
export const orderReplenishOrder = endpoint<
  { orderId: Id; buyerId: Id; orderGoods: { skuCode: string; count: number }[]; remark: string },
  void
>('POST /mall/order/replenishOrder')

export {
  deviceOrder as getStoreDeviceOrderDetail,
  deviceOrderCancel as storeDeviceOrderCancel,
  getDeviceOrderPage as storeDeviceOrderPage,
} from './devices'
export const orderStoreDeviceRemark = endpoint<{ id: Id; remark: string }, void>('PUT /mall/nlc/device-order')
/** Says afterwards for whom a device was used. */
export const orderStoreDeviceCustomer = endpoint<{ id: Id; buyerId: Id }, void>(
  'PUT /mall/nlc/device-order/supplementUser',
)
