import { endpoint, type Decimal, type Id } from '@/common/endpoint'
import type { OrderConcessionCard, OrderCoupon } from './coupon'
import type { ListedPromotion, RecommendedGoods, Sku, Packing } from './goods'

/** `addType`: what a change does to a cart; `replace` puts another SKU in place of `removeSkuCode`; `drop` and `clear` remove too. */
export const CART = { add: 1, set: 2, drop: 3, remove: 4, takeOver: 5, replace: 6, clear: 7 } as const

export interface SetMealInfo {
  id: Id
  appName: string
  setMealSkuList: {
    skuCode: string
    goodsNum: number
    /** Of one piece within the set: the checkout charges it. */
    currentPrice: Decimal
    setMealGoodsId: Id
    setMealPrice: Decimal
  }[]
  /** Sets that one person may buy (0: any number), has bought, and that there are. */
  purchaseLimit?: number | null
  buyCount?: number | null
  residueStocks?: number | null
}

/** One line of a cart: some pieces of one SKU. `id` is the goods. */
export interface CartLine extends Omit<Packing, 'expressFeeTemplateId'> {
  id: Id
  name: string
  /** Some lines say their name so. */
  goodsName?: string
  thumPic: string
  price: Decimal
  amount: number
  skuCode: string
  /** JSON text [{`key`, `value`}]. */
  skuProperties: string
  brandsId: Id
  brandsName: string
  brandsLogo: string
  saleChannel: number
  saleType: number
  saleTime: string | null
  /** `SALE` of `goods`. */
  status: number
  stocks: number
  prepareStocks: number
  /** 1: the goods are deleted. */
  delFlag: number
  /** 1 while this kind is sold, 0 when it isn't. */
  skuStatus: number
  /** 1: this kind is deleted. */
  skuDelFlag: number
  isSelect: number
  /** 1: it can be engraved. Whether it is, says `letteringMsg`. */
  isLettering: number
  letteringMsg: string
  /** What may be engraved; never in a store's cart. */
  letterJson?: string
  refereeId: Id | null
  addTime: string
  storeId: Id | null
  /** Only certain grades may buy it. */
  isBuy: boolean
  /** Null: this user has none of them. 0: he has had all that he may have. */
  isLimit: number | null
  purchaseLimitType: number
  purchaseLimitRules: string
  alreadyBuyNum: number | null
  /** Of a store's goods: pieces that it lets one person buy, where `isLimit` is 1. */
  limitAmount?: number | null
  /** 1: a foundation card can pay for it, but only by `orderSubmit_submitV2021`. */
  foundationCards?: number
  discountMoney: Decimal
  scoreAmount: number | null
  exchangePrice: Decimal
  deliveryTimeType: number
  deliveryMsg: string
  prepareDeliveryTime: string
  expressMsg: string
  spotDeliveryMsg: string
  spotCustDeliveryMsg: string
  spotDeliveryTimeType: number
  deliveryType: number
  deliverVolume: Decimal
  logisticsTemplateId: Id
  setMealId?: Id
  /** Must be there with a `setMealId`: else the set is ordered as single goods, at their usual price. */
  setMealInfoVO: SetMealInfo | null
  oneBuyPromotionVO: ListedPromotion | null
}
/** In a customer's cart. */
export interface CustomerCartLine extends CartLine {
  /** `status` 3: it hasn't begun. */
  scoresActivityVO: { rule: string; status?: number; startTimeStr?: string; endTimeStr?: string } | null
}
/** Of a store's own meals or goods. */
export interface StoreCartLine extends CartLine {
  /** Its pictures, in place of `thumPic`: by SKU, and all joined by "|". */
  goodsSkuStockList: Pick<Sku, 'id' | 'pic'>[]
  displayPic: string
}

/** What a group of lines has when it comes from an upgrade offer. */
export interface UpgradeOffer {
  upgradeConfigId: Id
  goodsFullReduction: string
  /** By `TO_AGENT` of `goods`; `upgradeFlag` by `UPGRADE`, and `targetUser` by `IN_BRAND` there. */
  type: number
  upgradeFlag: number
  targetUser: number
}
export interface BrandReferee {
  brandsId: Id
  refereeId: Id
}

/** Lines as the server sees them now, those of one brand or offer together. */
export interface CheckedLines<Line = CartLine> extends Partial<UpgradeOffer> {
  /** Goods of an upgrade offer are a group of their own, whatever their brands, with the offer's name here. */
  brandsName: string
  shoppingCarVOlist: Line[]
  haveCoupon: boolean
  /** Its `id` is the `couponId` of the best coupon, not that of the user's copy. */
  maxDiscountCoupon: { id: Id } | null
  /** In the first group only. */
  brandsRefereeList?: BrandReferee[]
}
/** With what could be taken off them. */
export interface CheckedGroup<Line = CartLine> extends CheckedLines<Line> {
  brandsId: Id
  /** Like the discount cards only what these lines can use now, `conditionPrice` reached: the checkout offers all of them. */
  couponList: OrderCoupon[]
  concessionCardList: OrderConcessionCard[]
  /** Its `id` is the `concessionCardId` of the best discount card. */
  maxDiscountConcessionCard: { id: Id } | null
}

/** The goods that one company is paid for. */
export interface PayCompanyGroup {
  shoppingCarVOlist: (Pick<CartLine, 'id' | 'thumPic' | 'amount' | 'price' | 'oneBuyPromotionVO'> & {
    skuCode?: Id
    /** What is to be said of it, such as "预售". */
    openStatus3?: string
  })[]
  upgradeConfigName?: string
}

/** A line to be checked; it needn't be in the cart. */
export interface CheckLine {
  /** `GRADE` of `user`: the caller's best in any brand, or his customer's in this one; 3 where the app knows none. */
  type: number
  userId: Id
  id: Id
  amount: number
  /** When it came into the cart, else now: as 2026-12-28T17:05:00.000, in China's time. */
  addTime: string
  isLettering: number
  letteringMsg: string
  skuCode: string
  isSelect?: number
  refereeId: Id
  setMealId?: Id | null
  subUserId?: Id
  storeId?: Id | null
  upgradeConfigId?: Id
}

export interface CartChange {
  addType: Exclude<(typeof CART)[keyof typeof CART], typeof CART.takeOver>
  shoppingCarList: {
    id: Id
    amount: number
    skuCode?: string
    removeSkuCode?: string
    isSelect?: number
    isLettering?: number
    letteringMsg?: string
    refereeId?: Id
  }[]
  /** 1: the cart of a store. */
  tag?: Id
  storeId?: Id
  /** Of a store: `MEALS` or `PRODUCTS` of `storeOrders`. */
  goodsType?: Id
}
export interface CustomerCartChange extends CartChange {
  subUserId: Id
  brandId?: Id
  /** 1: a cart of its own, for goods that are named after their order was paid. */
  replenish?: Id
}

/** A line that can't be bought or delivered as ordered, and why. */
export interface RefusedLine {
  skuCode: string
  /** One with 已购, 已达 or 还可 speaks of a limit: beside it stands the way to the orders that count. */
  tipList: string[]
}
interface PurchaseCheck {
  /** Joined by ",", in the same order as the counts. */
  skuCodes: string
  counts: string
}
type StorePurchaseCheck = PurchaseCheck & { userId: Id; storeId: Id }

export const getCartLines = endpoint<{ brandId?: Id } | undefined, CartLine[]>('GET /goods/v2/car')
/** `isBuy`: the tab bar doesn't count what was added. */
export type CartReply = { isBuy?: boolean }
export const addToCart = endpoint<CartChange, CartReply>('POST /goods/car')
/** Answers the server's cart, the guest's goods included. */
export const takeOverCart = endpoint<Omit<CartChange, 'addType'> & { addType: typeof CART.takeOver }, CartLine[]>(
  'POST /goods/car',
)
export const addToStoreCart = endpoint<CartChange, CartReply>('POST /mall/halden-store/goods/car')
export const sendCartChange = (change: CartChange) => (Number(change.tag) === 1 ? addToStoreCart : addToCart)(change)
/** Deletes lines; `ids` joined by ",". */
export const editShoppingCar = endpoint<{ ids: string }, void>('PUT /goods/v2/edit-shoppingCar/:ids')
/** Empties the carts that the caller has filled for customers in this store. His own stays. */
export const clearProxyShoppingCar = endpoint<{ storeId: Id }, void>('GET /goods/clearAll/store/car', { changes: true })
export const goodsRecommend = endpoint<void, RecommendedGoods[]>('GET /goods/V2021/shoppingCar/goodsRecommend')

/** An empty cart answers code 2 and `true`. */
export const getShoppingCartStr = endpoint<CheckLine[], CheckedGroup[]>('PUT /goods/V2021/v3/shopping-car', {
  changes: false,
  accept: [2],
})
/** Two groups or more can't be paid in one payment. */
export const payCompanyCheck = endpoint<CheckLine[], PayCompanyGroup[]>(
  'PUT /goods/V2021/v3/shopping-car/payCompanyCheck',
  { changes: false },
)
/** `type` and `userId` of the lines are the agent's own; the customer is `subUserId`. */
export const proxyPayCompanyCheck = endpoint<{ subUserId: Id; lines: CheckLine[] }, PayCompanyGroup[]>(
  'PUT /goods/V2021/proxy/shopping-car/payCompanyCheck/:subUserId',
  { changes: false, body: 'lines' },
)
export const shoppingCarCheck = endpoint<PurchaseCheck & { addressId?: Id; deliveryWay?: number }, RefusedLine[]>(
  'GET /goods/V2021/v2/purchaseCheck/stocksAndLogistics',
)
/** The limits of goods that can't be had as they stand. */
export type RefusedLimits = Pick<
  CartLine,
  'id' | 'isBuy' | 'purchaseLimitType' | 'purchaseLimitRules' | 'alreadyBuyNum' | 'saleType'
>
/** The same check for the older carts, by whole lines; answers the refused ones in groups. */
export const shoppingCarLinesCheck = endpoint<{ data: string }, { shoppingCarVOlist: RefusedLimits[] }[]>(
  'GET /goods/V2021/v2/purchaseCheck/stocksAndLogistics',
)
/** Tells used-up limits ahead of the submission, which hears of them anyway. `userId`: the customer, when it's for one. */
export const buyCount = endpoint<PurchaseCheck & { userId?: Id }, RefusedLine[]>(
  'GET /goods/V2021/v2/purchaseCheck/buyCount',
  { aside: true },
)
/** With `isfuy` the server wants the purchase to end here. */
export interface PurchaseTerms {
  isfuy?: boolean
  purchaseLimitType: number
  purchaseLimitRules: string
  alreadyBuyGoodsNum?: number
  saleTime: string | null
}
/** Always one entry, with `purchaseLimitType` 0 where there's no limit: without it a brand's list sells nothing. */
export const purchaseCheck = endpoint<{ goodsId: Id }, PurchaseTerms[]>('GET /goods/V2021/purchaseCheck')

export const getStoreCartList = endpoint<
  {
    brandId?: Id
    /** `MEALS` or `PRODUCTS` of `storeOrders`. */
    goodsType?: Id
    storeId: Id
  },
  CartLine[]
>('GET /mall/halden-store/goods/v2/car')
export const getStoreShoppingCartStr = endpoint<CheckLine[], CheckedLines<StoreCartLine>[]>(
  'PUT /mall/halden-store/goods/V2021/v3/shopping-car',
  { changes: false, accept: [2] },
)
/** Any code but 0 and 1 refuses all lines, for the reason in `msg`; with 0 `data` names single ones. */
export const storeProductBuyCount = endpoint<StorePurchaseCheck, RefusedLine[]>(
  'GET /mall/halden-store/goods/V2021/v2/purchaseCheck/buyCount',
  { accept: 'any' },
)
export const storeProductshoppingCarCheck = endpoint<StorePurchaseCheck, RefusedLine[]>(
  'GET /mall/halden-store/goods/V2021/v2/purchaseCheck/stocksAndLogistics',
)
