import { endpoint, type Id, type Page, type Decimal } from '@/common/endpoint'
import type { OneBuyPromotion } from './goods'

/** Goods of a newcomer promotion. */
export interface PromotionGoods {
  id: Id
  promotionId: Id
  goodsId: Id
  goodsName: string
  goodsPic: string
  brandName: string
  title: string
  /** 1: `pic`, a banner, in place of `title`. */
  showType: number | null
  pic: string
  price: Decimal
  marketPrice: Decimal
  /** `PHASE` of `goods`. */
  status: number
  startTime: string
  endTime: string
  /** 0: 即将开售. */
  goodsStatus: number
}

export interface PromotionDetail {
  title: string
  /** The rules, as HTML. */
  description: string
  shareDescribe: string
  sharePic: string
  brandsId: Id
  brandsName: string
  brandsLogo: string
  /** JSON text {`grade`, `mentor`}: who may take part. */
  userScope: string
  inviteUserInfoList: { avatar: string; nickName: string }[]
  currentUserAvatar: string
  currentUserNickName: string
  /** Its goods. Servers have other names for this list: `promotionGoods()` finds it by what it holds. */
  goodsList?: Pick<PromotionGoods, 'goodsId'>[]
}

/** A friend who came through the user's link; every row repeats the user's own counts. */
export interface Invitee {
  avatar: string
  nickName: string
  createTime: string
  payTime: string | null
  /** Friends who have registered. */
  reInviteUserNum: number
  /** Friends who have ordered. */
  suInviteUserNum: number
  /** How many more must order until the user may buy another piece. */
  inviteUserNum: number
  /** Pieces that he has gained so far. */
  extraBuyChance: number
  /** 1: hides `inviteUserNum`. */
  showFlag: number
}

export const oneBuyPromotion = endpoint<void, PromotionGoods[]>(
  'GET /mall/order/one-buy-promotion/v2/homePage/oneBuyPromotion',
  { quiet: true },
)
export const brandsOneBuyPromotion = endpoint<void, { brandsId: Id; brandOneBuyPromotionList: PromotionGoods[] }[]>(
  'GET /mall/order/one-buy-promotion/v2/brands/oneBuyPromotion',
)
export const memberOneBuyPromotion = endpoint<{ id: Id }, unknown>(
  'GET /mall/order/one-buy-promotion/v2/oneBuyPromotion/:id',
)
export const oneBuyPromotionDetail = endpoint<{ promotionId: Id }, PromotionDetail>(
  'GET /order/one-buy-promotion/oneBuyPromotion/:promotionId',
  { quiet: true },
)
/** 0 not started, 1 running, 2 ended, 3 gone. */
export const oneBuyPromotionGetStatus = endpoint<{ promotionId: Id }, number>(
  'GET /order/one-buy-promotion/oneBuyPromotion/getStatus/:promotionId',
  { quiet: true },
)
/** 10 open to this user, 30 the promotion is gone, else not to be bought now; `msg` says why. */
export const checkGoodsExist = endpoint<{ promotionId: Id; goodsId: Id }, number>(
  'GET /order/one-buy-promotion/oneBuyPromotion/checkGoodsExist/:promotionId/:goodsId',
  { quiet: true },
)
/** `identityCheck`: the buyer's grade may take part, or it may not. */
export const MAY_BUY = { yes: '0', otherGrade: '1' } as const
/** `customerId` 0: the user buys for himself. */
export const oneBuyPromotionCheckOneBuyPromotion = endpoint<
  { goodsId: Id; customerId: Id },
  Pick<OneBuyPromotion, 'identityCheck' | 'allNum' | 'alreadyNum'>
>('GET /mall/order/one-buy-promotion/checkOneBuyPromotion/:goodsId/:customerId')
/** `type` 1 friends who have registered by the promotion's link, 0 those who have since ordered from its brand while it ran. */
export const oneBuyPromotionInvite = endpoint<
  { page: number; limit: number; type: 0 | 1; promotionId: Id },
  Page<Invitee>
>('GET /mall/order/one-buy-promotion/oneBuyPromotion/invite/page', { quiet: true })
export const activityV2 = endpoint<{ promotionId: Id }, unknown>('GET /order/one-buy-promotion/detail/:promotionId')

/** A promotion as its own page shows it. */
export interface Activity {
  id: Id
  name: string
  pic: string
  sharePic: string
  rightDesc: string
  /** `PHASE` of `goods`. */
  status: number
  startTime: string
  endTime: string
  /** 1: the user has ordered in it. */
  isBuy: number
  /** 1: such an order is unpaid. */
  isPay: number
  /** One id: the goods at the activity's price. */
  goodsList: Id
  /** The same at their ordinary price. */
  goodsId: Id | null
}
export const activityV3 = endpoint<{ promotionId: Id }, Activity>('GET /order/one-buy-promotion/v2/detail/:promotionId')
