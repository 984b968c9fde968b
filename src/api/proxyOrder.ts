// Orders that an agent or a store's staff place for a customer: at his prices, but not from his cart.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type {
  CartLine,
  CartReply,
  CheckedGroup,
  CheckedLines,
  CheckLine,
  CustomerCartChange,
  CustomerCartLine,
  StoreCartLine,
} from './cart'
import type { Found, ListedCustomer } from './customers'
import type { GoodsDetail, Sku, SkuPrice } from './goods'
import type { OrderDraft, StoreOrderDraft } from './orderSubmit'
import type { MallGoods } from './storeOrders'

export interface OtherCustomer extends Found {
  /** 总代, 预备总代 or VIP…: prices go by these words. Any other is an ordinary member. */
  gradeName: string
  /** The store chain's. */
  refereeUserLogo: string
  refereeUserAvatar: string
  refereeUserName: string
}

/** Goods as one buyer may have them. */
export type ProxyGoods = Pick<
  GoodsDetail,
  | 'id'
  | 'brandsId'
  | 'oneBuyPromotionVO'
  | 'status'
  | 'goodsStatus'
  | 'saleType'
  | 'ifSkus'
  | 'purchaseUserLimit'
  | 'purchaseUserLevels'
  | 'purchaseMasterLevels'
  | 'purchaseLimitType'
  | 'purchaseLimitRules'
  | 'alreadyBuyNum'
  | 'ifAfterSale'
  | 'spotDeliveryMsg'
  | 'spotCustDeliveryMsg'
  | 'isLettering'
> & { goodsSkuStockList: Omit<Sku, 'marketPrice'>[] } & Partial<
    Pick<
      GoodsDetail,
      | 'name'
      | 'thumPic'
      | 'brandsName'
      | 'saleChannel'
      | 'letterJson'
      | 'deliveryMsg'
      | 'deliveryTimeType'
      | 'prepareDeliveryTime'
    >
  >

type ProxyCart = {
  subUserId: Id
  brandId?: Id
  storeId?: Id
  /** 1: a cart of its own, for goods that are named after their order was paid. */
  replenish?: Id
}
type StoreProxyCart = {
  subUserId: Id
  brandId?: Id
  storeId: Id
  /** `MEALS` or `PRODUCTS` of `storeOrders`. */
  goodsType?: Id
}
type CheckOfCustomer = { customerId: Id; lines: CheckLine[] }
type CodeOfCustomer = { countryCode: string; mobile: string; brandsId: Id; userId: Id }
type CustomerQuery = { page: number; limit: number; storeId?: Id; content?: string }

export const proxyOrderBrands = endpoint<void, { id: Id; brandsName: string; brandsLogo: string }[]>(
  'GET /mall/user/proxy_order/brands/page',
)
/** `userId` is the customer; until one is chosen the agent, in a store whom `stores_getDefaultBuyUserId` names. */
export const brandsGoods = endpoint<{ brandsId: Id; userId: Id }, { id: Id; groupName: string; data: MallGoods[] }[]>(
  'GET /goods/goods-group/proxy/brandsGoods/:brandsId?userId',
)
/** `buyType` is always 1. */
export const getGoodsDetails = endpoint<{ id: Id; buyType: Id; subUserId: Id }, ProxyGoods>(
  'GET /mall/goods/V2021/proxy/v2/details/:id/:buyType',
)
export const goodsDetailPrice = endpoint<
  { userId: Id; goodsId: Id; skuCode: string },
  Pick<SkuPrice, 'price' | 'costPrice' | 'remark'> & Partial<Pick<SkuPrice, 'firstCanBuyFlag'>>
>('GET /goods/V2021/proxy/:userId/goods_detail_price/:goodsId/:skuCode')

/**
 * The cart that the caller has filled for this customer, in this store where one is named.
 *
 * It's neither the customer's own nor a colleague's. What it says of prices and limits is the customer's. With a `brandId` only
 * that brand's goods of the mall; in a store without one only what it sells at its counter.
 */
export const goodsProxyCar = endpoint<ProxyCart, CartLine[]>('GET /goods/proxy/car')
/** As `goodsProxyCar`, with the store's own meals or products. */
export const goodsProxyCarHalden = endpoint<StoreProxyCart, CartLine[]>('GET /mall/halden-store/goods/proxy/car')
export const goodsProxyCarAdd = endpoint<CustomerCartChange, CartReply>('POST /goods/proxy/car')
export const goodsProxyCarAddhaldens = endpoint<CustomerCartChange, CartReply>(
  'POST /mall/halden-store/goods/proxy/car',
)
/** Prices, limits and coupons are the customer's. An empty cart answers code 2 and `true`. */
export const goodsProxyShoppingCar = endpoint<CheckOfCustomer, CheckedGroup<CustomerCartLine>[]>(
  'PUT /goods/V2021/proxy/shopping-car/:customerId',
  { changes: false, body: 'lines', accept: [2] },
)
export const goodsProxyShoppingCarHalden = endpoint<CheckOfCustomer, CheckedLines<StoreCartLine>[]>(
  'PUT /mall/halden-store/goods/V2021/proxy/shopping-car/:customerId',
  { changes: false, body: 'lines', accept: [2] },
)

/** Prices, limits and coupons are the customer's. What is ordered leaves the cart that the caller has filled for him. */
export const ordeProxyrSubmit = endpoint<OrderDraft, Id>('POST /order/proxy/submit')
/** As `ordeProxyrSubmit`, by a store's staff: goods of the mall, and those that the store sells at its counter. */
export const ordeProxyrSubmitByStore = endpoint<OrderDraft, Id>('POST /order/proxy/store/submit')
/** As `ordeProxyrSubmit`, with the store's meals and products. */
export const haldenOrdeProxyrSubmitByStore = endpoint<StoreOrderDraft, Id>(
  'POST /mall/halden-store/order/proxy/store/submit',
)
export const getProxyOrderCode = endpoint<CodeOfCustomer, void>(
  'GET /order/proxy/getProxyOrderCode?countryCode&mobile&brandsId&userId&type=PROXY_ORDER',
)
export const proxyOrderVerify = endpoint<CodeOfCustomer & { code: string }, void>(
  'GET /order/proxy/proxyOrderVerify?countryCode&mobile&brandsId&userId&type=PROXY_ORDER&code',
)

export const haldenStoreCustomer = endpoint<CustomerQuery, Page<ListedCustomer>>('GET /mall/halden/store-customer/page')
export const haldenStoreTeamCustomer = endpoint<CustomerQuery, Page<ListedCustomer>>(
  'GET /mall/halden/store-customer/team/page',
)
/** `keyWord`: a user id or a phone number. */
export const haldenStoreOtherCustomer = endpoint<{ storeId: Id; keyWord: string }, OtherCustomer | null>(
  'GET /mall/halden/store-customer/findStoreUser',
)
