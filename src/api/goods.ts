import { endpoint, type Decimal, type Id, type Page } from '@/common/endpoint'

/** `saleChannel`: `payPal` goods bear a fee, and goods for points go the same way; `farm` goods travel free, a store's own belong to no brand's cart. */
export const CHANNEL = { mall: 0, payPal: 1, farm: 2, store: 4 } as const
/** `status` of goods. */
export const SALE = { toCome: 0, open: 1, ended: 2 } as const
/** `goodsStatus`; `ahead` is ordered ahead of its arrival. */
export const STOCK = { there: 1, soldOut: 2, aheadSoldOut: 3, ahead: 4 } as const
/** `saleType` of goods: from stock, then ahead of their arrival, or only so. */
export const SOLD = { fromStock: 1, both: 2, ahead: 3 } as const
/** `repertoryStatus` on a shelf. */
export const SHELF = { low: 1, soldOut: 2 } as const
/** `purchaseLimitType`: so many pieces in some days, or so many for ever. */
export const LIMIT = { none: 0, inDays: 1, forEver: 2 } as const
/** `deliveryTimeType`: `deliveryMsg` is a date or a period, or a whole text. */
export const SENT = { byDate: 0, asTold: 1 } as const
/** `spotDeliveryTimeType`: the hour of `spotDeliveryMsg` decides; any other code leaves it to a text. */
export const BY_HOUR = 0
/** `donateMoneyType`: what is given away is a share of the price, in percent, or an amount. */
export const GIVES = { percent: 1, amount: 2 } as const
/** `freeType`: freight is free from an amount of money on; by any other code from a number of pieces on. */
export const FREE_BY_MONEY = 1
/** `saleType` on a shelf, in `cart_shoppingCarCheck` and in `points_checkScore`: the sale hasn't begun. */
export const TO_COME = 1
/** `status` of a promotion, a set meal or the claiming of a coupon. */
export const PHASE = { toCome: 0, running: 1, over: 2 } as const
/** `upgradeFlag`: how the user stands to an upgrade offer. */
export const UPGRADE = { unknown: 0, may: 1, mayRenew: 2, needless: 3 } as const
/** `type` of an upgrade offer that makes a prospective general agent; any other makes a VIP. */
export const TO_AGENT = 1
/** `targetUser` of such an offer: in the brand alone, and not in all. */
export const IN_BRAND = 1

/** A newcomer promotion as its goods' own page tells it. */
export interface OneBuyPromotion {
  id: Id
  /** `PHASE` */
  status: number
  startTime: string
  endTime: string
  price: Decimal
  pic: string
  /** JSON text {`grade`, `mentor`}: who may take part. */
  userScope: string
  inviteStatus: number
  /** `MAY_BUY` of `promotion`; whoever isn't named may take part. */
  identityCheck?: string
  allNum: number
  alreadyNum: number
  /** The same goods at their ordinary price, an article of their own: there goes whoever can't have the promotion's. */
  linkGoodsId: Id | null
}
/** And as lists tell it. */
export type ListedPromotion = Pick<OneBuyPromotion, 'id' | 'price' | 'status' | 'startTime' | 'endTime'>

/** What there is to say of goods in lists. No call says all of it: each takes its own part, by `Pick`. */
export interface Goods {
  id: Id
  name: string
  /** The picture, under the name that the list has for it. */
  thumPic: string
  mainPicture: string
  brandsId: Id
  brandsName: string
  price: Decimal
  discountPrice: Decimal
  skuPrice: Decimal
  /** The money part of a price in points and money. */
  exchangePrice: Decimal
  integralAmount: number
  /** 1 money; 2 points, with `exchangePrice` on top. */
  buyType: number
  /** 1: goods for points that can be bought at their `price` too. */
  buyCostPrice: number
  /** `CHANNEL` */
  saleChannel: number
  /** `STOCK` */
  goodsStatus: number
  /** `SALE` */
  status: number
  /** `SOLD` */
  saleType: number
  saleTime: string | null
  /** The same in searches. */
  saleTimeStr: string | null
  oneBuyPromotionVO: ListedPromotion | null
  scoresActivityVO: { rule: string } | null
}
/** How every list says whether goods can be had, and what is special about them. */
export type GoodsState = Pick<Goods, 'goodsStatus' | 'saleTime' | 'scoresActivityVO'> & {
  /** `SALE`, as a number: a text says nothing. */
  status: Decimal
}

/** Goods that one might like as well. */
export type RecommendedGoods = Pick<
  Goods,
  | 'id'
  | 'name'
  | 'thumPic'
  | 'price'
  | 'discountPrice'
  | 'exchangePrice'
  | 'integralAmount'
  | 'buyCostPrice'
  | 'buyType'
  | 'saleChannel'
  | 'goodsStatus'
  | 'brandsId'
  | 'brandsName'
  | 'oneBuyPromotionVO'
  | 'scoresActivityVO'
> &
  Partial<Pick<Goods, 'status' | 'saleTime'>>

export type FoundGoods = Pick<
  Goods,
  | 'id'
  | 'name'
  | 'mainPicture'
  | 'discountPrice'
  | 'goodsStatus'
  | 'status'
  | 'saleTimeStr'
  | 'brandsId'
  | 'brandsName'
  | 'oneBuyPromotionVO'
  | 'scoresActivityVO'
>
/** Of a search. Staff who look for a customer get the price as `skuPrice`. */
export type SearchedGoods = Omit<FoundGoods, 'discountPrice'> &
  Partial<Pick<Goods, 'discountPrice' | 'skuPrice' | 'saleTime'>> & { agentUpgradeConfig?: { name: string } | null }

/** Goods as the shop tabs list them, with all that the quick purchase needs. */
export interface ShelfGoods
  extends
    Pick<Goods, 'id' | 'name' | 'thumPic' | 'price' | 'status' | 'saleTime' | 'brandsId' | 'brandsName'>,
    Partial<Pick<Goods, 'scoresActivityVO'>>,
    Packing {
  /** `TO_COME` */
  saleType: number | null
  /** When what is ordered ahead is sent. */
  deliveryMsg: string
  repertoryAmount: number
  /** `SHELF` */
  repertoryStatus: number
  brandsLogo: string
  /** 1: the farm's goods, ordered by `orderSubmit_orderSubmitV4`. */
  goodsType: number
  scoresFlag: number
  /** Can be had for a prepaid card. */
  ifFoundation: number
  isLettering: number
  letterJson: string
  /** `LIMIT` */
  purchaseLimitType: number
  purchaseLimitRules: string
  alreadyBuyNum: number
  /** 1: only some grades may buy; their codes and names are joined by ",". */
  purchaseUserLimit: number
  purchaseUserLevels: string
  purchaseUserLevelsStr: string
  purchaseMasterLevels: string
  oneBuyPromotionVO: ShelfPromotion | null
}
export interface ShelfPromotion extends ListedPromotion {
  /** The same goods at their full price. */
  goodsId: Id | null
  /** Grades that may take part, joined by ",". */
  userTypeList: string
  /** 1: the user has taken part, or has an unpaid order of it. */
  isBuy: number
  isPay: number
}
/** What the freight depends on; an order line carries it unchanged. */
export interface Packing {
  weight: Decimal
  deliverWeight: Decimal
  packageBoxWeight: Decimal
  ifDeliverAlone: number
  packageLimit: number
  ifInsurance: number
  specifyExpress: string
  expressFeeTemplateId: Id
  /** 1: ordered ahead of its arrival. */
  presellOn: number
}
export interface GoodsClass {
  className: string
  data: ShelfGoods[]
}

/** One variant of goods; its `id` is the SKU code. */
export interface Sku {
  id: string
  /** JSON text [{`key`, `value`}] in the order to show. */
  properties: string
  stocks: number
  prepareStocks: number
  pic: string
  marketPrice?: string
  weight: Decimal
  volume: Decimal
  /** 1: chosen at first. */
  firstPurchaseFlag: number
}

export interface GoodsDetail extends Pick<
  Goods,
  | 'id'
  | 'name'
  | 'thumPic'
  | 'brandsId'
  | 'brandsName'
  | 'price'
  | 'exchangePrice'
  | 'buyType'
  | 'goodsStatus'
  | 'status'
  | 'saleType'
  | 'saleTime'
> {
  oneBuyPromotionVO: OneBuyPromotion | null
  brandsLogo: string
  sharePic: string
  shareRemark: string
  /** Pictures joined by "|". */
  displayPic: string
  /** Those of the description, joined by ",". */
  detailPic: string
  goodsPicturesList: string[]
  mainImageVideo: string
  /** The retail price, which posters name, and which is struck out beside a lower `price`: never what the shop has paid. */
  costPrice: Decimal
  /** 1: there are several SKUs to choose from. */
  ifSkus: number
  goodsSkuStockList: Sku[]
  /** Only certain grades may buy it: `purchaseUserLevels`. */
  isBuy: boolean
  purchaseLimitType: number
  /** Days and count joined by ",", or the count alone. */
  purchaseLimitRules: string
  alreadyBuyNum: number
  /** 1: only some grades may buy. Of points goods 1 means the app's own grades, and 2 the brand's. */
  purchaseUserLimit: number
  purchaseUserLevels: string
  purchaseMasterLevels: string
  /** The hour until which orders leave the same day, and 1 when holidays defer them, joined by ",". An empty text means 15:00. */
  spotDeliveryMsg: string
  spotCustDeliveryMsg: string
  deliveryMsg: string
  deliveryTimeType: number
  /**
   * Of what is sold ahead: "2027-01-11,2027-01-20,2" reads 1月中旬发货, by the first date's month and its part (1 上旬, 2 中旬, 3 下旬);
   * the second is the planned dispatch.
   */
  prepareDeliveryTime?: string
  isLettering: number
  /**
   * JSON text {`letterImg`, `language` [{`lanType`, `num`}]}: `lanType` 1 Chinese, 2 Latin letters, 3 digits, in this order; the first
   * one's `num` is how many signs there may be.
   */
  letterJson: string
  /** 1: the farm's goods. */
  goodsType: number
  ifEnablePublic: number
  /** Three flags joined by ",": refund, return, exchange. */
  ifAfterSale: string
  fertilizerOn: number
  fertilizerNums: string
  agentUpgradeConfig: { id: Id; goodsFullReduction: string } | null
  upgradeFlag: number
  /** `CHANNEL`; goods that don't say theirs are the mall's. */
  saleChannel?: number
  /** HTML. */
  vipUpgradeConfigurationDescription?: string
  /** The groups of points goods, joined by ",". */
  groupId?: string
  /** 1: points goods that can be bought at their `price`, too. */
  buyCostPrice?: number
  integralAmount?: number
  /** The app's own grades that may have them, by code and by name. */
  purchaseVelmoraGrade?: string
  purchaseVelmoraGradeStr?: string
  goodsParameterList?: { name: string; value: string }[]
  /** A link beside the goods. */
  goodsExtend: {
    /** What `content` names: 1 a brand, 2 goods, 3 an activity with points, 4 a newcomers' promotion, 5 an address, 0 a place. */
    skipType: number
    /** With `skipType` 0: 1 the points mall, 2 the coupon centre, 3 and 4 the stores. */
    content: string
  } | null
}

export interface SkuPrice {
  price: Decimal
  /** Left out where goods cost points alone. */
  exchangePrice?: Decimal
  integralAmount: number
  /** As in `GoodsDetail`. */
  costPrice: Decimal
  remark: string
  /** 0: this user may not buy the goods. */
  firstCanBuyFlag: number
  fertilizerNums: string
  /** The user's points. */
  scores?: string
  /** What any member pays, whatever the user's own grade. */
  memberPrice?: string
  memberExchangePrice?: string
  memberIntegralAmount?: number
}

export interface GoodsFreight {
  /** `FREE_BY_MONEY` */
  freeType: number
  freeMoney: string
  freeAmount: number
  continuousFreight: string
}

export interface GoodsSearch {
  page: number
  limit: number
  q: string
  /** Always 0. */
  orderType: Id
  brandsId?: Id
  groupId?: Id
  /** Only what this store sells at its counter. */
  storeId?: Id
  /** The customer whose prices are asked for. */
  userId?: Id
}

/** An offer to rise by buying. */
export interface AgentUpgradeConfig {
  id: Id
  name: string
  illustrate: string
  /** `TO_AGENT` or VIP. */
  type: number
  targetUser: number
  /** `UPGRADE` */
  upgradeFlag: number
  goodsFullReduction: string
  upgradeGoodsVOList: (GoodsState &
    Pick<Goods, 'id' | 'name' | 'mainPicture' | 'discountPrice'> &
    Partial<Pick<Goods, 'thumPic' | 'brandsId'>> & { oneBuyPromotionVO?: Pick<ListedPromotion, 'id'> | null })[]
  cardList: {
    id: Id
    name: string
    cardCover: string
    /** 0 costs `cardOriginalMoney`, any other from `lowestPrice` to `maximumPrice`. */
    type: number
    cardOriginalMoney: Decimal
    lowestPrice: string
    maximumPrice: string
  }[]
}

type SkuOfGoods = { goodsId: Id; skuCode: string }
type GoodsInRegion = { goodsId: Id; province: string; city: string }

export const getGoodsClass = endpoint<void, unknown>('GET /goods/goods-class', { auth: 'none' })
/** As tiles of the points mall show them. Of the pictures a server gives one; `displayPic` may hold several. */
export type GoodsInClass = Pick<
  Goods,
  | 'id'
  | 'name'
  | 'price'
  | 'exchangePrice'
  | 'integralAmount'
  | 'buyType'
  | 'buyCostPrice'
  | 'goodsStatus'
  | 'status'
  | 'saleTime'
  | 'oneBuyPromotionVO'
  | 'scoresActivityVO'
> & { mainImageCover?: string; displayPic?: string; thumPic?: string; ifFoundation?: number }
export const getGoodsList = endpoint<{ classId: Id; type: Id }, GoodsInClass[]>('GET /goods/page', { auth: 'none' })
/** `type`: the asker's `GRADE` of `user`. */
export const getAllGoodsList = endpoint<{ type: Id; brandsId: Id }, GoodsClass[]>('GET /goods/V2021/all')
export const getAllHonestList = endpoint<Record<string, unknown>, unknown>('GET /goods/v3/all')
export const geIndexHotGoods = endpoint<{ value: Id }, unknown>('GET /goods/V2021/hot-goods/:value')
export const geIndexHotGoodsNew = endpoint<Record<string, unknown>, unknown>('GET /goods/V2021/index/recommend-goods')
export const searchGoodsList = endpoint<GoodsSearch, Page<SearchedGoods>>('GET /goods/search/goodsList')
export const searchRecommendGoods = endpoint<{ brandsId: Id; groupId: Id; type: Id }, FoundGoods[]>(
  'GET /goods/goods-group/searchRecommendGoods?brandsId&groupId&type',
)

export const goodsDetails = endpoint<
  {
    goodsId: Id
    /** Decides nothing: 1 comes for goods that cost points, too. */
    buyType: Id
    /** 0: none. */
    promotionId: Id
    vesion?: 'v2'
  },
  GoodsDetail
>('GET /goods/V2021/v2/details/:goodsId/:buyType/:promotionId')
export const getGoodsDetails = ({
  goodsId,
  buyType = 1,
  promotionId,
  oneyuanBuy,
}: {
  goodsId: Id
  buyType?: Id
  promotionId?: Id
  oneyuanBuy?: boolean
}) => goodsDetails({ goodsId, buyType, promotionId: promotionId || 0, vesion: oneyuanBuy ? 'v2' : undefined })
export const goodsDetailPrice = endpoint<SkuOfGoods, SkuPrice>('GET /goods/V2021/goods_detail_price/:goodsId/:skuCode')
/** What of the price goes to public welfare. */
export const goodsPrice_public = endpoint<
  SkuOfGoods,
  { typePublics: { name: string; price: string }[]; zqPrice: string }
>('GET /goods/V2021/price_public/:goodsId/:skuCode')
/** What of the price goes to the testing plan: an amount. */
export const goodsPrice_zq = endpoint<SkuOfGoods, { zqPrice: string }>(
  'GET /goods/V2021/goods_detail_zq/:goodsId/:skuCode',
)
export const goodsDetailFreight = endpoint<GoodsInRegion, GoodsFreight>('GET /goods/V2021/goods_detail_freight')
export const goodsLogistics = endpoint<GoodsInRegion, Record<string, unknown>>('GET /goods/V2021/goods_logistics')
export const goodsDetailRecommend = endpoint<{ goodsId: Id }, RecommendedGoods[]>(
  'GET /goods/V2021/goods_detail_recommend/:goodsId',
)
export const goodsDetailSellOutRecommend = endpoint<{ goodsId: Id }, unknown>(
  'GET /goods/V2021/goods_detail_sell_out_recommend/:goodsId',
)
export const goodsScoresActivity = endpoint<{ id: Id }, unknown>('GET /goods/V2021/goodsScoresActivity/:id')
export const getGoodsSaleTime = endpoint<Record<string, unknown>, unknown>('GET /goods/V2021/getGoodsSaleTime')
/** `data` 0: the goods can't be engraved any more. */
export const getUnLettering = endpoint<{ id: Id }, number | null>('GET /goods/V2021/getLettering/:id')
export const selectShareInfo = endpoint<{ goodsId: Id }, { name: string; displayPic: string; shareRemark: string }>(
  'GET /mall/goods/V2021/selectShareInfo/:goodsId',
)
export const agentUpgradeConfigList = endpoint<void, AgentUpgradeConfig[]>('GET /mall/agent-upgrade-config/list', {
  quiet: true,
})
export const goodDynamic = endpoint<{ goodsId: Id }, unknown>('GET /zq/zq-dynamic/v3/goodDynamic/:goodsId')
