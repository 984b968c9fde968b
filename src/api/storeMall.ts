// A store's online mall, as the store's staff see it for a customer.
import { endpoint, type Id, type Decimal } from '@/common/endpoint'
import type { CardType, SoldCard } from './cardTypes'
import type { Goods } from './goods'
import type { StoreClass, StoreGoods, StoreGoodsDetail, StoreSku } from './storeOrders'

/** A meal or goods of the store as one buyer may have them. */
export interface ProxyStoreGoods extends Pick<
  StoreGoodsDetail,
  | 'id'
  | 'name'
  | 'isLimit'
  | 'limitAmount'
  | 'alreadyBuyNum'
  | 'oneBuyPromotionVO'
  | 'isLettering'
  | 'letteringMsg'
  | 'skuCode'
> {
  /** `SOLD` of `goods`. */
  saleType: number
  goodsSkuStockList: Omit<StoreSku, 'saleType'>[]
}

export const getGoodsDetails = endpoint<{ id: Id; buyType: 1; subUserId: Id }, ProxyStoreGoods>(
  'GET /mall/halden-store/goods/V2021/proxy/v2/details/:id/:buyType',
)
export const haldenStoreGoodsDetailPrice = endpoint<{ goodsId: Id; skuCode: string; userId: Id }, { price: Decimal }>(
  'GET /mall/halden-store/goods/V2021/proxy/goods_detail_price/:goodsId/:skuCode',
)
export const getHalDenRecommendGoods = endpoint<{ storeId: Id; query?: string; subUserId: Id }, StoreClass[]>(
  'GET /mall/halden/halden-home-page-config/list/v2',
)
export const haldenStoreGoods = endpoint<
  { storeId: Id; userId: Id; goodsType: Id; content?: string },
  { groupName: string; data: (StoreGoods & Pick<Goods, 'status' | 'saleTime'>)[] }[]
>('GET /mall/halden-store/goods/goods-group/proxy/haldenStoreGoods/:storeId')
export const goodsGoodsGroupStore = endpoint<
  { storeId: Id; subUserId: Id; q?: string },
  { id: Id; groupName: string; cardVOList: (SoldCard & Pick<CardType, 'description' | 'putawayStatus'>)[] }[]
>('GET /mall/halden-store/goods/goods-group/store/:storeId/card')
/** The values of `storeType`. */
export const BUSINESS = { card: 1, booking: 2, service: 3, meals: 4, products: 5 } as const
/** The kinds of orders that the store takes, by the name of their tab. */
export const getStoreOpenType = endpoint<{ storeId: Id }, { storeType: Record<string, number> }>(
  'GET /mall/halden-store/order/getStoreOpenType/:storeId',
)
export const getStoreOrderNum = endpoint<{ storeId: Id }, unknown>('GET /mall/halden/store/getStoreOrderNum/:storeId')
export const serviceAppointCheck = endpoint<{ userId: Id; serviceId: Id; storeId: Id }, unknown>(
  'GET /mall/halden/store-appoint/serviceAppointCheck',
  { quiet: true, accept: [666] },
)
