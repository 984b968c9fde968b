// Discount cards in the hands of those who promote them.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Discount } from './coupon'
import type { Goods, GoodsState, ListedPromotion } from './goods'

export const PROMOTION = { running: 1, ended: 2 } as const
/** `publishWay` of a card that stores promote. */
export const BY_STORES = 1
/** Reply codes: the promoter has no right, quota or stock; the receiver may not have so many. */
export const NOT_TO_GIVE = 555
export const NOT_TO_GET = 666

export interface PromotedCard extends Discount {
  id: Id
  brandsId: Id
  brandsName: string
  brandsLogo: string
  concessionCardName: string
  remark: string
  /** 1: valid for `effectiveHours` from the claim; else until `endTime`. */
  expirationType: number
  effectiveHours: number
  endTime: string | null
  activityStartTime: string
  activityEndTime: string
  status: number
  publishWay: number
  publishRemark: string
  publishTotal: number
  remainingPublishTotal: number
  stock: number
  /** How many one receiver may hold, and does. */
  userLimitAmount: number
  userGetAmount: number
  sendAmount?: number
  useAmount?: number
  orderAmount?: number
  orderTotalMoney?: string
}
export interface Receiver {
  id: Id
  avatar: string
  nickName: string
  phone: string
}
export interface ClaimRecord {
  userId: Id
  userAvatar: string
  userNickName: string
  userPhone: string
  /** 1: handed over by the person who follows. */
  originType: number
  originUserId: Id
  originUserAvatar: string
  originUserNickName: string
  originUserPhone: string
  getTime: string
  /** 1: used. */
  status: number
  useTime: string | null
  orderList: { id: Id; totalMoney: string }[]
  orderTotalMoney: string
}
export interface Publisher {
  publishId: Id
  avatar: string
  name: string
  phone: string
  receiveNum?: number
  applyNum?: number
  orderDealCount?: number
  dealTotalAmount?: string
}
/** Unless the server says that the visitor may not, it is asked by the claim itself. */
export type CardToClaim = PromotedCard & { mayClaim?: boolean }
/** What a card is for. Goods of an upgrade offer stand in its group. */
export interface CoveredGoods {
  id: Id
  groupName: string
  data: (GoodsState &
    Pick<Goods, 'id' | 'name' | 'brandsId' | 'thumPic' | 'discountPrice'> & {
      oneBuyPromotionVO: Pick<ListedPromotion, 'id'> | null
      isUpgrade?: boolean
      groupId?: Id
    })[]
}
type Paging = { page: number; limit: number }

/** `type` "1": what the user may promote; "2": how it went. */
export const getconcessionCards = endpoint<Paging & { userId: Id; storeId: Id; type: Id }, Page<PromotedCard>>(
  'GET /mall/coupon/concession-card/page',
)
/** `type` 2: as its promoter `userId` sees it; 1: for the receiver `userId`. */
export const getConcessionCardsDetail = endpoint<{ id: Id; type: 1 | 2; userId: Id }, PromotedCard>(
  'GET /mall/coupon/concession-card/:id/:type?userId',
)
export const getConcessionCardGoods = endpoint<{ userId: Id; concessionCardId: Id }, CoveredGoods[]>(
  'GET /mall/coupon/concession-card-goods/getConcessionCardGoods',
)
export const getConcessionDetail = endpoint<Paging & { concessionCardId: Id }, Page<ClaimRecord>>(
  'GET /mall/coupon/concession-card-records/queryRecordsByCardId',
)
export const getPublishPage = endpoint<Paging & { concessionCardId: Id }, Page<Publisher>>(
  'GET /mall/coupon/concession-card-publish-user/getPublishPage',
)
/** What a shared link shows; `type` 1 from a person, 2 from a store. */
export const queryCardInfo = endpoint<{ id: Id; type: Id }, CardToClaim>(
  'GET /mall/coupon/concession-card/queryInfo/:id*/:type*',
)
export const queryMyTeamForConcession = endpoint<
  Paging & { brandId: Id; concessionCardId: Id; q: string },
  Page<Receiver>
>('GET /user/queryMyTeamForConcession')
export const queryUserOrStore = endpoint<
  { id: Id; type: 0 },
  Receiver & { userBrandInfos: { brandId: Id; grade: number; vipGrade: number }[] }
>('GET /user/queryUserOrStore/:id/:type')
export const sendPermissionsCheck = endpoint<{ concessionCardId: Id; originUserId: Id }, void>(
  'POST /mall/coupon/concession-card-records/sendPermissionsCheck',
  { changes: false, accept: [NOT_TO_GIVE] },
)
export const getConcessionCard = endpoint<
  { userId: Id; concessionCardId: Id; originUserId: Id; amount: number; type: 0 },
  void
>('POST /mall/coupon/concession-card-records/getConcessionCard', { accept: [NOT_TO_GIVE, NOT_TO_GET] })
