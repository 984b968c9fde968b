// The points mall: the balance and its ledger, the goods, and the orders.
import { endpoint, type Decimal, type Id, type Page } from '@/common/endpoint'
import type { Goods, Packing } from './goods'
import type { Order, OrderDetail, OrderGoods, SubOrderDetail } from './orders'
import type { CountedHead, PointsPrice } from './orderSubmit'

/** `buyType` of goods: sold for money, or for points with or without money on top. */
export const CASH_GOODS = 1
export const POINTS_GOODS = 2

/** `type` of a movement of the points. */
export const POINTS = {
  purchase: 1,
  recommendation: 2,
  /** As many again for what is bought on a birthday: on one day a year, however often it's changed. */
  birthday: 3,
  byHand: 4,
  carriedOver: 5,
  exchange: 6,
  /** 500, as the app promises. */
  welcome: 7,
  exchangeReturned: 8,
  refund: 9,
  card: 10,
  package: 11,
} as const

/** Goods of the points mall, in every list. */
export interface PointsGoods extends Pick<
  Goods,
  | 'id'
  | 'name'
  | 'thumPic'
  | 'brandsId'
  | 'brandsName'
  | 'buyType'
  | 'price'
  | 'discountPrice'
  | 'integralAmount'
  | 'exchangePrice'
  | 'buyCostPrice'
  | 'saleType'
  | 'saleTime'
  | 'goodsStatus'
  | 'oneBuyPromotionVO'
  | 'scoresActivityVO'
> {
  /** `SALE` of `goods`; as a text it says nothing. */
  status: Decimal
  mainImageCover: string
  /** Pictures joined by "|" or ",". */
  displayPic: string
  repertoryAmount: number
  brandsLogo: string
  ifFoundation?: number
}
export interface PointsGroup {
  groupId: Id
  groupName: string
  /** 0 a grid, 1 a strip. */
  displayType: number
  goodsList: PointsGoods[]
}

/** Goods as they stand for this user at this moment. */
export interface ExchangeTerms extends Omit<PointsGoods, 'status'>, Pick<Goods, 'status'>, Packing {
  purchaseLimitType: number
  /** Days and count joined by ",", or the count alone. */
  purchaseLimitRules: string
  alreadyBuyGoodsNum: number
  /** 0 anybody, 1 the app grades below, 2 the brand grades below. Values are joined by ",", their names by "/". */
  purchaseUserLimit: number
  purchaseVelmoraGrade?: string
  purchaseVelmoraGradeStr?: string
  purchaseUserLevels?: string
  purchaseUserLevelsStr?: string
  purchaseMasterLevels?: string
  purchaseMasterLevelsStr?: string
  /** 0: `deliveryMsg` is a date or a period, else a whole text. */
  deliveryTimeType: number
  deliveryMsg: string
  goodsType: number
  scoresFlag: number
}

export interface ScoreRecord {
  id: Id
  /** `POINTS` */
  type: number
  amount: number
  createTime: string
  remark: string
}
export interface ScoreDetail extends Omit<ScoreRecord, 'id'> {
  orderId: Id
  afterSaleId: Id | null
  scoresAfter: number
  /** The adviser who placed the order. */
  proxyUserId: Id | null
  recommendUserId: Id | null
  orderGoods: (Pick<OrderGoods, 'name' | 'thumPic' | 'price' | 'count'> & {
    /** JSON text [{`value`}]. */
    properties?: string
    /** `PAID_IN` of `orders`. */
    orderBuyType?: number
    integralAmount?: number
    exchangePrice?: string
  })[]
}
export interface PointsShopConfig {
  consumeScoreIcon: string
  birthdayDoubleScoreIcon: string
  registerScoreIcon: string
  /** HTML. */
  integrationRuleDescription: string
}

/** The balance, as a bare number. */
export const getUserFinance = endpoint<void, number>('GET /user/finance/getUserScore')
/** The app's own level, which follows the growth value. */
export const getUserGrade = endpoint<void, { grade: number }>('GET /user/grade/user-grade')
export const getScoreInfo = endpoint<void, PointsShopConfig>('GET /content/integralShopConfig/info')
/** `type` 0: every kind. @own */
export const fetchScoreList = endpoint<{ type: number; page: number; limit: number }, Page<ScoreRecord>>(
  'GET /finance/score-records/page',
)
/** @own */
export const getScoreDetail = endpoint<{ id: Id }, ScoreDetail>('GET /finance/score-records/info/:id')

export const geIndexAllGoods = endpoint<void, PointsGroup[]>('GET /goods/integralGoods/all')
/** `adPic`: banners joined by ",". */
export const selectGoodsByGroupId = endpoint<
  { groupId: Id },
  { integralGoodsVOS: PointsGoods[]; adPic: string; shareDec: string }
>('GET /goods/integralGoods/selectGoodsByGroupIdV2/:groupId')
/** What the user has points enough for. */
export const selectExchangeGoodsByGroupId = endpoint<{ groupId: Id }, PointsGoods[]>(
  'GET /goods/integralGoods/selectExchangeGoodsByGroupId/:groupId',
)
export const geIntegralHotGoods = endpoint<void, PointsGoods[]>('GET /goods/integralGoods/selectIntegralGoodsSaleTop20')
export const integralGoodsHotGoods = endpoint<void, PointsGoods[]>('GET /goods/integralGoods/hotGoods')
export const geGoodsByGroupIds = endpoint<{ goodId: Id; groupIds: string }, PointsGoods[]>(
  'GET /goods/integralGoods/selectGoodsByGroupIds',
)
/** `groupId` is empty for the whole mall. */
export const searchGoodsList = endpoint<
  { keyword: string; groupId: Id; page: number; limit: number },
  Page<PointsGoods>
>('GET /goods/integralGoods/searchGoodsList')
/** Goods whose sale is to begin have `status` 1 and `saleType` 1 here; in lists `status` 0, and their `saleTime`. */
export const checkScore = endpoint<{ goodsId: Id }, ExchangeTerms>(
  'GET /goods/integralGoods/checkSpeedOfGoods/:goodsId',
)

/** A line of the quick exchange, which names no SKU. */
export interface ExchangedGoods
  extends Pick<Packing, 'weight' | 'deliverWeight' | 'packageBoxWeight'>, Required<Omit<PointsPrice, 'scoreAmount'>> {
  goodsId: Id
  name: string
  price: Decimal
  count: number
  thumPic: string
  scoreAmount: number
}
/** `productArr`: URL-encoded JSON text, a list of `FreightGoods` without `skuCode`, at their price in money. Answers the amount. */
export const getFreight = endpoint<{ addressId: Id; productArr: string }, Decimal>('POST /order/freight', {
  changes: false,
})
/** `expressFee` as the server has told it. */
export type ExchangeHead = Omit<CountedHead, 'expressFee'> & Pick<PointsPrice, 'orderType'> & { expressFee: Decimal }
export const submitExchange = endpoint<{ orders: ExchangeHead; orderGoods: ExchangedGoods[] }, Id>(
  'POST /order/integralOrder/v2/scoresExchange',
)
type PointsOrderHead = Pick<
  Order,
  | 'id'
  | 'status'
  | 'newStatus'
  | 'subStatus'
  | 'exchangeStatus'
  | 'type'
  | 'brandsId'
  | 'expressFee'
  | 'totalMoney'
  | 'createTime'
  | 'useFCardGoodsListJson'
> &
  Pick<SubOrderDetail, 'updateTime' | 'receivingStartTime' | 'payType' | 'payForAnother'> & {
    /** `PAID_IN` of `orders`. */
    buyType: number
    /** `tax`: the fee that comes on top of `totalMoney`. */
    paymentInfoVO: { tax: string } | null
  }
type PointsOrderGoods = Pick<
  OrderGoods,
  | 'goodsId'
  | 'name'
  | 'thumPic'
  | 'price'
  | 'count'
  | 'scoreAmount'
  | 'isOneBuyGoods'
  | 'presellOn'
  | 'ifAfter'
  | 'spotDeliveryTypeMsg'
> &
  Partial<Pick<OrderGoods, 'skuProperties'>> & { buyType: number; type: number }
export type PointsOrder = PointsOrderHead & { orderGoods: PointsOrderGoods[] }
/** Not every server says here where the goods go. */
export type PointsOrderDetail = PointsOrderHead &
  Partial<Pick<OrderDetail, Extract<keyof OrderDetail, `receiver${string}`>>> & {
    orderGoodsBrandsVO: { expressFee: string; orderGoods: PointsOrderGoods[] }[]
  }
/** `status` -1: all. */
export const getOrderList = endpoint<{ status: Id; type: 2; page: number; limit: number }, Page<PointsOrder>>(
  'GET /mall/order/integralOrder/newPage',
)
export const orderDetails = endpoint<{ orderId: Id }, PointsOrderDetail>('GET /mall/order/integralOrder/new/:orderId')
export const orderCancel = endpoint<{ id: Id; cancelReason: string }, void>('POST /order/integralOrder/cancel')
export const getOrderDelete = endpoint<{ id: Id }, void>('DELETE /order/integralOrder/:id')

// The server has these as well; no page asks them.
export const integralShopConfig = getScoreInfo
export const getUserSelectAll = endpoint<void, unknown>('GET /user/grade/selectAll')
export const recommendPage = endpoint<void, unknown>('GET /goods/integralGoods/recommendPage')
export const getConfigList = endpoint<void, unknown>('GET /mall/goodsGroup/getConfigList')
export const getGoodsDetails = endpoint<{ goodsId: Id; buyType: Id; vesion?: 'v2' }, unknown>(
  'GET /goods/V2021/details/:goodsId/:buyType?vesion',
)
export const geScoresExchange = endpoint<Record<string, unknown>, unknown>('POST /order/integralOrder/scoresExchange')
