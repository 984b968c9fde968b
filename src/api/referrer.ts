// Applications to change somebody's referrer in a brand, and their review.
import { endpoint, type Id, type Page, type Decimal } from '@/common/endpoint'
import type { PersonCard } from './brand'
import type { Goods, OneBuyPromotion } from './goods'

export interface Reason {
  reason: string
  sort: number | null
}

export interface ChangeRequest {
  brandsId: Id
  applyUserId: Id
  oldRefereeId: Id
  newRefereeId: Id
  /** JSON text of the chosen `Reason`s; empty beside a reason of one's own. */
  fixedModifyReason: string
  customModifyReason: string
  detail: string
  /** JSON text {"type": "pic" or "video", "arr": [addresses]}; "{}" when all was removed again. */
  detailImgVideo?: string
}

export interface Application extends ChangeRequest {
  id: Id
  brandName: string
  brandLogo: string
  userNickName: string
  userAvatar: string
  oldRefereeNickName: string
  oldRefereeAvatar: string
  newRefereeNickName: string
  newRefereeAvatar: string
  oldSuperiorId: Id
  newSuperiorId: Id
  /** 1: by an agent, who wants to become the referrer. So it skips 30, where he himself would be asked. */
  submitWay: number
  submitUserId: Id
  submitUserNickName: string
  /**
   * 10 first review by the platform, 20 waits for `oldSuperiorId`, 30 for `newSuperiorId`, 40 final review, 50 and 60 it has passed, which
   * the member still reads as 平台终审中, 70 changed, 80 and 90 refused for the reason in `remark`, 100 withdrawn, which can be done in 10, 20 and 30.
   */
  applyStatus: number
  applyStatusNameStr: string
  /** The latest step's, as in `ProgressStep`. */
  progressStatus: number
  applyProgressStatusNameStr: string
  /** The latest step's: a superior's days count from then. */
  progressCreateTime: string
  /** Shown as a reason, unless `progressStatus` is 130. */
  remark: string
  /** A superior's step passes by itself after so many days. */
  modifyRefereeAutoAuditDays: number
  /** May be submitted again. */
  isShow: boolean
  /** 1: the viewer is offered the new member's details. */
  isShowBtn: number
  /** In the reviewers' list: how many wait for the viewer. */
  toAuditCount?: number
}

export interface ProgressStep {
  /**
   * 50 and 80: the platform's, since a superior has let the time run out. In 10 and 20 `remark` isn't shown here; in 130, the last one,
   * it's no reason. The others are yours.
   */
  progressStatus: number
  applyProgressStatusNameStr: string
  /** 1: the platform. */
  operatorType: number
  userAvatar: string
  userNickName: string
  createTime: string
  remark: string
  /** As `referrer_applyAudit` has sent it. */
  img: string
}

type BrandPage = { brandsId: Id; page: number; limit: number }
type One = { applyId: Id }
const quiet = { quiet: true } as const

export const saveUpdateRefereeApply = endpoint<ChangeRequest, boolean>('POST /user/saveUpdateRefereeApply', quiet)
/** A `msg` with 暂无推荐权限 leads on to the choice of another referrer. */
export const checkNewReferee = endpoint<{ brandsId: Id; newRefereeId: Id }, boolean>(
  'GET /mall/user/apply/check/:brandsId/:newRefereeId',
  quiet,
)
export const getUpdateRefereeReason = endpoint<{ brandsId: Id }, Reason[]>(
  'GET /user/v2/getUpdateRefereeReason/:brandsId',
  quiet,
)
/** `type` 1: all that name the caller as a superior; 0: those that wait for the caller. */
export const auditPage = endpoint<BrandPage & { type: number }, Page<Application>>(
  'GET /mall/user/apply/audit/page',
  quiet,
)
export const applyDetail = endpoint<One, Application>('GET /user/apply/detail/:applyId')
/** Whether the caller may decide now. */
export const applyCheck = endpoint<One, boolean>('GET /mall/user/apply/audit/check/:applyId', quiet)
/** `auditType` 0 agrees, 1 doesn't. `img` is like `detailImgVideo`. */
export const applyAudit = endpoint<One & { auditType: 0 | 1; remark: string; img: string }, boolean>(
  'POST /user/apply/audit',
  quiet,
)
export const applyRevocation = endpoint<One, boolean>('POST /mall/user/apply/revocation/:applyId', quiet)
export const getNewUserCheck = endpoint<One, void>('GET /mall/user/apply/getNewUser/check/:applyId', quiet)
/** All that are about the caller, whoever has applied. */
export const changeRefereeHis = endpoint<BrandPage, Page<Application>>('GET /mall/user/apply/page')
/** The latest first. */
export const progressList = endpoint<One & { page: number; limit: number }, Page<ProgressStep>>(
  'GET /mall/user/progress/page',
)
/** A GET that deletes: never ask it ahead, or twice. */
export const delRecord = endpoint<One, void>('GET /mall/user/apply/:applyId', { removes: true })

export interface Eligibility {
  /**
   * 0: the agent may. 1 not with the customer's grade, 2 switched off, 3 an application is under way, 4 not with the agent's grade, 5
   * changed less than a year ago.
   */
  status: number
  /** The grade that 1 and 4 speak of. */
  limitStr: string
}
/** Whether the caller may ask to become this user's referrer, whom he mostly doesn't lead. */
export const checkModifyReferer = endpoint<{ brandId: Id; userId: Id }, Eligibility>(
  'GET /user/checkModifyReferee/:brandId/:userId',
  quiet,
)
export const proxyModifyRefereeNotice = endpoint<{ brandsId: Id }, { proxyModifyRefereeExplain: string }>(
  'GET /user/proxyModifyRefereeNotice/:brandsId',
)
export const proxyModifyRefereeReason = endpoint<{ brandsId: Id }, Reason[]>(
  'GET /user/proxyModifyRefereeReason/:brandsId',
)
/** The caller asks to become the referrer himself. */
export const proxySaveUpdateRefereeApply = endpoint<ChangeRequest, void>('POST /user/proxySaveUpdateRefereeApply')
export const proxyApplyRecord = endpoint<BrandPage, Page<Application>>('GET /user/proxyApply/audit/page', quiet)

/** Somebody's card in a brand, by id or phone number; nothing where the brand has no such member. */
export const selectUser = endpoint<{ brandsId: Id; userId: Id }, PersonCard | null>(
  'GET /user/v2/selectUser/:brandsId/:userId',
)

export interface UserBrand {
  brandId: Id
  brandsName: string
  brandsLogo?: string
}
/** `kind` 1: which of the three brands the user has joined; 2: the others. */
export const userBrands = endpoint<{ kind: 1 | 2 }, UserBrand[]>(
  'GET /mall/user/userBrandSuperior/selectUserBrandsVIP/:kind',
)
export interface LatestGoods extends Pick<
  Goods,
  'id' | 'thumPic' | 'name' | 'price' | 'goodsStatus' | 'status' | 'saleTime' | 'scoresActivityVO'
> {
  brandIds: Id
  oneBuyPromotion: { price: Decimal } | null
  oneBuyPromotionVO: Pick<OneBuyPromotion, 'id' | 'status' | 'startTime' | 'endTime'> | null
}
export const getLastSaleGoods = endpoint<{ brandsId: Id }, LatestGoods[]>('GET /mall/goods/getLastSaleGoods/:brandsId')

// The server has these as well; no page asks them.
export const applyDelete = delRecord
export const saveApplyCheck = endpoint<{ id: Id }, unknown>('GET /mall/user/saveApply/check/:id', quiet)
export const getRefereeList = endpoint<Record<string, Id>, unknown>('GET /user/v2/defaultRefereeByArea/')
export const getUserLoginAddress = endpoint<void, unknown>('GET /user/getUserLoginAddress')
export const refereeUsers = endpoint<Record<string, Id>, unknown>('GET /user/v2/refereeUsers')
export const refereeUsersNum = endpoint<{ brandsId: Id }, unknown>('GET /user/v2/refereeUsersNum/:brandsId')
export const updateBallReferrer = endpoint<Record<string, Id>, unknown>('PUT /mall/user/v2/updateBallReferrer')
