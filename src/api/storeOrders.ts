// Meals and goods that the stores sell: what there is, and the orders.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { CounterAnswer } from './appointments'
import type { SoldCard } from './cardTypes'
import type { Goods, GoodsDetail, Sku, SkuPrice } from './goods'
import type { Order } from './orders'
import type { Store } from './stores'

/** `goodsType`: each has a cart of its own in every store. */
export const MEALS = 0
export const PRODUCTS = 1
export const STORE_ORDER = { unpaid: 0, toPickUp: 20, done: 5, cancelled: 7, timedOut: 9, refused: 11 } as const
/** `logSource`: who ended an order. */
export const ENDED_BY = { platform: 0, user: 1, store: 2 } as const

export interface StoreSku extends Sku {
  price: string
}
export interface StoreGoodsDetail extends GoodsDetail {
  goodsSkuStockList: StoreSku[]
  description: string
  /** HTML. */
  detailRichText: string
  /** 1: one person may buy `limitAmount`. */
  isLimit: number
  limitAmount: number
  integral: number
  haldenStore: Store | null
}
export interface StoreGoods extends Goods {
  description: string
  /** Pictures joined by "|". */
  displayPic: string
  skuPrice: string
}

/** Goods of a store, in the store's own groups. */
export interface StoreGoodsGroup {
  id: Id
  groupName: string
  data: StoreGoods[]
}
export interface StoreClass {
  classifyId: Id
  classifyName: string
  data: Goods[]
  cardList: SoldCard[]
}

/** A counter order's states; `toMakeUp`: paid, but its goods or its customer are still to be named. */
export const COUNTER_ORDER = { unpaid: 0, done: 3, timedOut: 4, cancelled: 5, refunded: 6, toMakeUp: 8 } as const
/** `storePaySource` of an order that began with a customer scanning the store's code. */
export const BY_STORE_CODE = 1

/** A counter order: what is paid at a store's till. */
export interface StoreOrder {
  id: Id
  createTime: string
  updateTime: string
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
  /** The customer's grade in the chain. */
  grade: number | null
  remark: string
  storeRemark: string
  totalMoney: string
  payType: number | null
  payTime: string | null
  refuseReason: string
  orderGoodsList: {
    id: Id
    skuCode: string
    pic: string
    thumPic: string
    name: string
    properties: string
    price: string
    count: number
  }[]
}
type Staff = 'StoreName' | 'UserLogo' | 'UserPhone'
/** "proxy…": the store and the person who placed it; "replenish…": those who made it up. */
export type StoreOrderDetail = StoreOrder &
  Record<
    | `proxy${Staff | 'StorePic' | 'Phone' | 'NickName' | 'Province' | 'City' | 'Area' | 'Address'}`
    | `replenish${Staff | 'StoreLogo' | 'StorePhone' | 'StoreAddress' | 'UserId' | 'UserNickName'}`,
    string
  >

/** A mall order of a store's customer; `replacePay` 1: somebody pays for him. */
export interface ValetOrder extends Order {
  brandsName: string
  payType: number | null
  userId: Id
  userAvatar: string
  userNickName: string
  userPhone: string
  replacePay: number
}

/** A meal, or goods that are taken along. */
export interface CateringOrder {
  id: Id
  type: number
  createTime: string
  payTime: string | null
  /** The way of the payment. */
  payType: number | null
  storeName: string
  remark: string
  allCount: number
  orderGoodsList: {
    id: Id
    thumPic: string
    name: string
    properties: string
    price: string
    count: number
    skuCode: string
  }[]
  status: number
  storeId: Id
  goodsMoney: string
  totalMoney: string
  deadlineTime: string | null
  logSource: number
  cancelReason: string
  refuseReason: string
  buyerId: Id
  proxyUserId: Id | null
  deliveryPhone: string
  orderBuyerInfo: {
    id: Id
    userId: Id
    avatar: string
    nickName: string
    phone: string
    grade?: number
    vipGrade?: number
  }
  storeRemarks: string
  storeVO: Store
  appointUserVO: { id: Id }
  /** `type` 4: handed over; its `dataJson` has `takeType` 1 where the store did that. */
  orderLogs: { type: number; createTime: string; dataJson: string }[]
}

export const takeFoodDetail = endpoint<{ goodsId: Id }, StoreGoodsDetail>(
  'GET /mall/halden-store/goods/V2021/v2/details/:goodsId',
)
export const getStoreProductDetail = takeFoodDetail
export const getStoreProductList = endpoint<{ storeId: Id; goodsType: number; userId: Id }, StoreGoodsGroup[]>(
  'GET /mall/halden-store/goods/goods-group/haldenStoreGoods/:storeId',
)
export const takegoodsDetailPrice = endpoint<{ goodsId: Id; skuCode: string }, SkuPrice>(
  'GET /mall/halden-store/goods/V2021/goods_detail_price/:goodsId/:skuCode',
)
export const getStoreGoodsList = endpoint<{ storeId: Id; userId: Id }, StoreGoodsGroup[]>(
  'GET /mall/goods/goods-group/haldenStoreGoods/:storeId',
)
export const getHalDenRecommendGoods = endpoint<{ storeId: Id; query?: string; subUserId?: Id }, StoreClass[]>(
  'GET /mall/halden/halden-home-page-config/list',
)
export const searchHalDenGoodsList = endpoint<Record<string, unknown>, unknown>(
  'GET /halden/halden-home-page-config/list',
)

export const storeCateringDetails = endpoint<{ orderId: Id }, CateringOrder>('GET /mall/halden-store/order/v2/:orderId')
/** The code to pick the order up with; empty for orders without one. */
export const cateringCode = endpoint<{ orderId: Id }, string>('GET /mall/halden-store/order/getcode/:orderId')
export const storeCateringOrderCancel = endpoint<{ id: Id }, void>('POST /mall/halden-store/order/v2/iterat/cancel')
export const completedNew = endpoint<{ orderId: Id }, void>('POST /mall/halden-store/order/completedNew/:orderId')
/** What the user has bought or placed; `status` -1: all. */
export const storeOrderList = endpoint<
  { page: number; limit: number; type: number; status: Id; storeId?: Id },
  Page<CateringOrder>
>('GET /mall/halden-store/order/my/storeOrderList')

export type StoreProductOrder = Omit<CateringOrder, 'orderGoodsList' | 'allCount'> & {
  storeOrderGoodsNewList: CateringOrder['orderGoodsList']
}
/** The orders of the staff's store; with `userId` one customer's. */
export const getStoreProductOrderPage = endpoint<
  { page: number; limit: number; type: number; status: Id; userId?: Id; storeId?: Id; content?: string },
  Page<StoreProductOrder>
>('GET /mall/halden-store/order/store/page')

// At the store's counter.
export const toStorePickDetail = endpoint<{ storeId: Id; orderId: Id }, CateringOrder>(
  'GET /mall/halden-store/order/toStorePickDetail/:storeId/:orderId',
  { quiet: true },
)
export const confirmPickGoods = endpoint<{ storeId: Id; orderId: Id; confirmStatus?: 1 }, CounterAnswer>(
  'POST /mall/halden-store/order/confirmPickGoods',
)
export const cancelFoods = endpoint<{ cancelReason: string; id: Id }, CounterAnswer>(
  'POST /mall/halden-store/order/v2/store/iterat/cancel',
  { quiet: true },
)

/** `status` -1: all. */
export const storeOrderPage = endpoint<
  { page: number; limit: number; status: Id; proxyType?: Id; content?: string; storeId?: Id; userId?: Id },
  Page<StoreOrder>
>('GET /mall/order/storeOrderPage')
/** The mall's orders of a store's customers; `status` -1: all. */
export const orderOrderNewPage = endpoint<
  { page: number; limit: number; status: Id; storeId?: Id; orderType: 0; buyType: 1 },
  Page<ValetOrder>
>('GET /mall/order/orderNewPage')
/** All that one customer of the store has ordered in the mall. */
export const physicalOrderPage = endpoint<
  { page: number; limit: number; status: Id; userId: Id; storeId: Id; orderType: 0; buyType: 1 },
  Page<Order>
>('GET /mall/halden/my/customerCard/newPage')
export const getStoreOrderDetail = endpoint<{ orderId: Id }, StoreOrderDetail>(
  'GET /mall/order/storeOrderDetail/:orderId',
)
export const orderStoreOrderDetail = endpoint<{ id: Id }, StoreOrderDetail>('GET /order/storeOrderDetail/:id')
export const orderCancel = endpoint<{ id: Id }, void>('POST /mall/order/storeOrderCancel')
export const orderStoreOrderRemark = endpoint<{ orderId: Id; remark: string }, void>(
  'POST /mall/order/storeOrderRemark',
)
/** Names the customer and the goods of a paid order. Lines that the staff ordered stay as they are. */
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
