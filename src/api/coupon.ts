// Coupons and discount cards. An order of goods takes one for each brand, all of them coupons or all discount cards.
import { endpoint, type Id, type Page, type Decimal } from '@/common/endpoint'
import type { Goods, GoodsState } from './goods'

/** `goodsType`: what a coupon covers, by its `goodsIds`. */
export const COVERS = { all: 0, listed: 1, others: 2 } as const
/** `userCouponStatus`: whether the user gets a coupon, and why not. `more` has been claimed and can be had again. */
export const CLAIM = { open: 0, more: 1, limitReached: 2, noneLeft: 3, notEntitled: 4, closed: 5 } as const
/** `status` of a claim that got nothing. */
export const REFUSED = { over: 1, limitReached: 2, noneLeft: 3, notEntitled: 4, usedUp: 5 } as const
/** `businessType`: what a coupon is for; any other code means benefit packages. */
export const COUPON_FOR = { goods: 0, cards: 1 } as const
/** `expirationType`: a coupon ends on a day, or some time after its claim. */
export const ENDS = { onDay: 0, afterClaim: 1 } as const
/** `status` of a discount card. */
export const DISCOUNT_CARD = { toUse: 0, used: 1, withdrawn: 2, expired: 3 } as const

/** What a coupon or discount card takes off, and from which amount on. */
export interface Discount {
  /**
   * 0 an amount of money, else a rate, rounded to the cent. It comes off the price of what it covers, at most all of that, and never
   * off freight.
   */
  category: number
  price: string
  /** In tenths, what is still paid: 8.5 takes 15 % off. */
  rebate: number
  /** The most that a rate takes off; 0: no cap. */
  maxDiscount: string
  /** 1: only from `conditionPrice` on. */
  usageLimitation: number
  conditionPrice: string
}

export interface Coupon extends Discount {
  id: Id
  couponName: string
  brandsId: Id
  brandsName: string
  brandsLogo: string
  /** `COVERS` */
  goodsType: number
  goodsIds: Id[]
  /** `ENDS` */
  expirationType: number
  startTimeStr: string
  endTimeStr: string
  endTime: string
  /** A span alone, such as 3天; empty for what ends on a day. */
  effectiveHoursStr: string
  /** Of the claiming: `PHASE` of `goods`. */
  status: number
  activityStartTime: string
  /** `CLAIM` */
  userCouponStatus: number
  userGradeLimitStr: string
  userLimitAmount: number
  /** The user's own copy, while it can be used. */
  getCouponRecordsId: Id | null
  remark: string
  /** 1: withdrawn. */
  delFlag: number
}

/** A coupon that the user holds. */
export interface CouponRecord extends Discount {
  id: Id
  couponName: string
  /** Empty: the two days are named. */
  effectiveHoursStr: string
  startTimeStr: string
  endTimeStr: string
  remark: string
  /** Withdrawn, and not merely expired. */
  invalidStatus?: number
}
export interface CouponsOfBrand {
  brandsName: string
  brandsLogo: string
  data: CouponRecord[]
}

/** What the order at hand could use. */
export interface OrderDiscount extends Discount {
  /** Of the user's own copy. */
  id: Id
  brandsId: Id
  goodsType: number
  goodsIds: Id[]
  getTime: string
}
export interface OrderCoupon extends OrderDiscount {
  couponId: Id
}
export interface OrderConcessionCard extends OrderDiscount {
  concessionCardId: Id
}

/** 1: claimed. Else `REFUSED`, and why. */
export type CouponClaim = 1 | { status: number; explain: string }

/** Goods that a voucher is for. */
export type VoucherGoods = GoodsState & Pick<Goods, 'id' | 'name' | 'mainPicture' | 'skuPrice'>
export interface CouponGoods {
  /** `businessType`: `COUPON_FOR` */
  couponRecords: CouponRecord &
    Pick<Coupon, 'brandsId' | 'goodsType' | 'goodsIds'> & { startTime: string; businessType: number }
  haldenCardList: {
    id: Id
    name?: string
    cardCover?: string
    price: Decimal
    agentPrice: Decimal
    vipPrice: Decimal
  }[]
  goodsGroupAndGoodsVOS: { id: Id; groupName: string; data: VoucherGoods[] }[]
}

/** A discount card: in the user's wallet, or one that is being handed out. */
export interface ConcessionCard extends Discount {
  id: Id
  concessionCardName: string
  brandsId: Id
  brandsName: string
  brandsLogo: string
  /** `DISCOUNT_CARD` */
  status: number
  goodsType: number
  goodsIds: Id[]
  endTime: string
  remark: string
  /** While it's handed out: how long it will last, and how many are left. */
  effectiveHoursText?: string
  remainingPublishTotal?: number
  stock?: number
}
export interface ConcessionCardGoods extends Pick<CouponGoods, 'goodsGroupAndGoodsVOS'> {
  concessionCardRecords: ConcessionCard
}

/** Only what has `status` 1: each is offered at once. */
export const couponPage = endpoint<{ brandId: Id; page: number; limit: number }, Page<Coupon>>(
  'GET /mall/coupon/coupon/page',
)
export const couponDetail = endpoint<{ id: Id }, Coupon>('GET /mall/coupon/coupon/:id')
/** Only what has `status` 1: each is offered at once. */
export const couponGetGoodsCoupon = endpoint<{ goodsId: Id }, Coupon[]>(
  'GET /mall/coupon/coupon/getGoodsCoupon/:goodsId',
)
/** `channel`, the screen that claims: 0 coupon centre, 2 goods, 3 coupon details. */
export const couponGetCoupon = endpoint<{ couponId: Id; channel: 0 | 2 | 3 }, CouponClaim>(
  'POST /mall/coupon/coupon-records/getCoupon/:couponId/:channel',
)
/** `type` 0 to be used, 1 used, 2 expired. `couponIds`: only these, by the `id` of the user's own copies; `[""]` asks for all. */
export const couponMyCouponPage = endpoint<{ type: Id; couponIds: string[] }, CouponsOfBrand[]>(
  'POST /mall/coupon/coupon-records/myCouponPage/:type',
  { changes: false, body: 'couponIds' },
)
/** As `couponMyCouponPage`; the ids joined by ",". */
export const haldenCouponPage = endpoint<{ type: Id; couponIds?: string }, CouponsOfBrand[]>(
  'GET /mall/coupon/coupon-records/halden/myCouponPage/:type',
)
export const couponGetCouponFeedbackId = endpoint<void, { couponFeedbackId: Id }>(
  'GET /mall/coupon/coupon-records/getCouponFeedbackId',
)
/** `isValid` true means that the coupon can no longer be used. */
export const couponCheckCouponStatus = endpoint<{ recordId: Id; userId: Id }, { isValid: boolean }>(
  'GET /mall/coupon/coupon-records/checkCouponStatus/:recordId',
)
export const couponBrandsGoods = endpoint<{ recordId: Id; userId: Id }, CouponGoods>(
  'GET /mall/coupon/coupon-records/brandsGoods/:recordId',
)
/** Refuses, and says why, when the card can't be used now. */
export const concessionCardGoodsBrandsGoods = endpoint<{ recordId: Id; userId: Id }, ConcessionCardGoods>(
  'GET /mall/coupon/concession-card-goods/brandsGoods/:recordId',
  { quiet: true },
)
/** `status` 2 finds 3, too. */
export const myConcessionCardPage = endpoint<{ page: number; limit: number; status: Id }, Page<ConcessionCard>>(
  'GET /mall/coupon/concession-card-records/myConcessionCardPage',
)

export const couponShoppingCar = endpoint<{ first: Id; second: Id } & Record<string, unknown>, unknown>(
  'PUT /mall/coupon/coupon/shopping-car/:first/:second',
  { changes: false },
)
export const couponGetCouponLabel = endpoint<{ key: Id }, unknown>('GET /mall/coupon/coupon/getCouponLabel/:key')
export const HomeCouponList = endpoint<void, unknown>('GET /mall/coupon/coupon/getHomePageCoupon')
export const homeCouponConfig = endpoint<void, unknown>('GET /mall/coupon/coupon/queryCouponHomePageConfig')
