// The kinds of service card that the stores sell, and the coupons for them.
import { endpoint, type Decimal, type Id } from '@/common/endpoint'
import type { Discount } from './coupon'

export interface GradePrices {
  /** Of an ordinary member. */
  price: Decimal
  agentPrice: Decimal
  prepareAgentPrice: Decimal
  vipPrice: Decimal
}

/** The benefit package of a card, bought in units. */
export interface ChildCard extends Partial<GradePrices> {
  /** Not told where a ready-made pack holds it. */
  id?: Id
  name: string
  cardCover: string
  /** That of whoever the card was asked for. */
  price: Decimal
  /** What an ordinary member pays for a unit when others order it for him, so no higher price to be struck out. */
  showPrice?: Decimal
}

export interface OfferedService {
  /** 0 the card's own, 1 a benefit given with it. */
  cardType: number
  serviceName: string
  servicePic: string
}

export interface CardCoupon extends Discount {
  id: Id
  couponName: string
  brandsName: string
  brandsLogo: string
  effectiveHoursStr?: string
  startTimeStr?: string
  endTimeStr?: string
}
export interface CardGift {
  name: string
  startDate: string
  endDate: string
  remarks: string
  giftCouponList?: (CardCoupon & { giftCouponNumber?: number })[]
}

export interface CardUpgrade {
  id: Id
  name: string
  /** 0 to VIP, 1 to prospective general agent. */
  type: number
  /** 1: for customers of long standing. */
  targetUser: number
  cardsFullReduction: string
}

/** What can be bought: a single card, or one spec of a combination card. */
export interface CardOffer extends GradePrices {
  id: Id
  /** Without `itemName`, which the app adds. */
  name: string
  cardCover: string
  /** HTML. */
  details: string
  /** How many one may buy; 0: any number. */
  quota: number
  /** The price of whoever the card was asked for. */
  cardOriginalMoney: Decimal
  validityDate: number
  /** 0 years, 1 months, 2 days. */
  validityType: number
  childCardLimit: number
  childHaldenCard: ChildCard | null
  /** A benefit that is given twice stands there twice. */
  haldenCardServiceVOList: OfferedService[]
  giftVO: CardGift | null
  agentUpgradeConfig: CardUpgrade | null
  /** 0 nobody logged in, 1 may upgrade, 2 may renew, 3 needn't buy. */
  upgradeFlag: number
  upgradeCard?: number
  /** `integral…`: the points that such a buyer gets. The card's page names them, but not 0. */
  integralAgent: number
  integralPrepareAgent: number
  integralVip: number
  integralMember: number
}
export interface CardSpec extends CardOffer {
  /** What tells it from the card's other specs. */
  itemName: string
}

/** `type` of a card whose buyer chooses one of `joinCardList`. */
export const COMBINATION = 2
export interface CardType extends CardOffer {
  /** 0 a card by itself, 1 a package that only extends others, and that lists for ordering leave out, 2 `COMBINATION`. */
  type: number
  description: string
  /** 0: withdrawn. */
  putawayStatus: number
  /** 1: sold in some stores only. */
  salesStoreScope: number
  joinCardList: CardSpec[]
}
export interface ListedCard extends Pick<
  CardType,
  'id' | 'name' | 'description' | 'cardCover' | 'type' | 'cardOriginalMoney'
> {
  lowestPrice: string
  maximumPrice: string
}

/** As the staff's lists have it, with the upgrade that it brings. */
export type SoldCard = Omit<ListedCard, 'description'> & {
  agentUpgradeConfig: Pick<CardUpgrade, 'id' | 'name'> | null
}

export const haldenCardPage = endpoint<void, Pick<CardType, 'id' | 'type'>[]>('GET /mall/halden/card/all')
/** `id`: the store. Cards that hold the service `serviceId` come first. */
export const getStoreCardList = endpoint<
  { id: Id; serviceId?: Id },
  { className: string; haldenCardList: ListedCard[] }[]
>('GET /mall/halden/store/getStoreCardList/:id')
export const getStemCellsCardId = endpoint<
  { id: Id; userId?: Id; shareId?: Id; upgradeConfigFlag?: 1; upgradeConfigId?: Id },
  CardType
>('GET /mall/halden/card/queryCardDetail')
export interface BenefitPackage extends Pick<
  CardType,
  'id' | 'name' | 'description' | 'details' | 'cardCover' | 'cardOriginalMoney'
> {
  showPrice: Decimal
  /** The cards that it extends. */
  mainCardList: Pick<CardType, 'id' | 'childCardLimit'>[]
  /** How many of the user's cards can take it, and how many units in all. */
  havingMainCardCount: number
  lastAmount: number
  onlyUserCard: { cardId: Id; cardName: string; cardCover: string; userCardId: Id } | null
  haldenStore: { id: Id; name: string; storePic: string } | null
}
export const stemCellsCardId = endpoint<{ id: Id }, BenefitPackage>('GET /mall/halden/card/:id')
/** 0 the store may sell it, 1 it may not; anything else: the card is withdrawn. */
export const checkCardRange = endpoint<{ cardId: Id; storeId: Id }, number>(
  'GET /mall/halden/card/checkCardRange/:cardId/:storeId',
)
export const getPurchasedCount = endpoint<{ userId: Id; cardId: Id }, number>(
  'GET /mall/halden/card-order/getPurchasedCount',
)

export interface CouponQuery {
  /** A coupon's `conditionPrice` is held against one card's `price`, whatever `count` says; of a package against all units. */
  couponCalcDTO: { goodsId: Id; brandsId: Id; price: Decimal; count: number }
  cardId: Id
  /** 1 the card, 2 its package. */
  businessType: 1 | 2
  belongUserId: Id
}
export interface OfferedCoupon extends CardCoupon {
  couponId: Id
}
/** The best coupon's `id` is the `couponId` of its entry in the list. */
export const getAvailableCouponList = endpoint<
  CouponQuery,
  { couponList: OfferedCoupon[]; maxDiscountCoupon: Pick<CardCoupon, 'id'> | null }
>('POST /mall/halden/card/getAvailableCoupon', { changes: false })
export const checkCouponCanUse = endpoint<CouponQuery & { selectedCouponId: Id }, void>(
  'POST /mall/halden/card/checkCouponCanUse',
  { changes: false, quiet: true },
)
export type LostCoupon = Pick<CardCoupon, 'id'> & Partial<Pick<CardCoupon, 'couponName'>>
/** The coupons that the user would lose by rising in grade, if any. */
export const getPrepareFailureCoupon = endpoint<{ userId: Id }, { couponVOList: LostCoupon[] } | null>(
  'GET /mall/coupon/coupon-records/getPrepareFailureCoupon',
)

/** A kind of experience card of the first generation. */
export interface ExperienceCardType {
  id: Id
  name: string
  description: string
  cardCover: string
  price: Decimal
}
export const stemCellsCard = endpoint<
  void,
  { className: string; stemCellsExperienceCardConfigVOList: ExperienceCardType[] }[]
>('GET /mall/stemCells/card/home')
