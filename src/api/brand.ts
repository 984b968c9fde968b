import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Goods, OneBuyPromotion, ShelfGoods } from './goods'

/** What the user is in a brand, and the rights that come with it; `userInterest` names them. */
export interface UserGradeInterests {
  /** 1 general agent, 2 VIP customer, 3 ordinary member. */
  userGrade: number
  vipGrade: number
  /** 0 none, 1 the grade is about to run out, 2 its earnings are frozen, too, 3 it has run out, and the discount with it, though `userGrade` still names it. */
  showExpireWarn: number
  agentDistrict: Id | null
  agentDistrictName: string
  /** 0, or untold: holds the commission right. */
  brandsDivideCommission?: number
  /** Picture of the authorization certificate. */
  certificate: string
  userInterestsVOS: { id: Id }[]
  /** Every grade's rights, lowest grade first. */
  brandUserGradeInterestsVOS: { userInterestsVOS: { id: Id; isGet: boolean }[] }[]
}

/** `memberFlag` 0: the user hasn't joined the brand. `refereeId`, who would be credited, is read for the newcomers' promotion alone. */
export const checkBrandsGrade = endpoint<{ brandsId: Id; refereeId: Id }, { memberFlag: number; refereeId?: Id }>(
  'GET /user/brand-grade/checkBrandsGrade/:brandsId/:refereeId',
)
/**
 * 1: joined; anything else is a text that says why not.
 *
 * After 推荐人暂无推荐权限，请修改 the user chooses another referrer. Without one `refereeId` is empty, or the app's
 * `VITE_FALLBACK_REFEREE_ID`, as in `checkBrandsGrade`: refuse neither.
 */
export const authorizeBrandid = endpoint<{ brandsId: Id; refereeId: Id; origin: string }, Id>(
  'PUT /user/authorize/:brandsId?refereeId&origin',
)
export const getUserGradeInterests = endpoint<{ brandsId: Id }, UserGradeInterests>(
  'GET /user/brand-grade/selectUserGradeInterests/:brandsId',
)

/** 1: activated by a first paid order. */
export const checkBrandsMemberStatus = endpoint<{ brandsId: Id }, { memberStatus: number }>(
  'GET /user/brand-grade/checkBrandsMemberStatus/:brandsId',
)
/** `memberFlag` 1: a member. `userId` is who would become the referrer, not who asks. */
export const checkMemberStatus = endpoint<{ brandsId: Id; userId: Id }, { memberFlag: number }>(
  'GET /user/brand-grade/getUserMemberStatus/:brandsId?userId',
)
export const brandGradeBrandid = endpoint<{ brandsId: Id }, Pick<Brand, 'brandsLogo' | 'brandsName'>>(
  'GET /user/brand-grade/:brandsId/info',
)
/** `popup` is true once after a signing was approved; `signType` is its name. */
export const getshowSignpopup = endpoint<{ brandId: Id }, { popup: boolean; signType: string }>(
  'GET /goods/sign/sign_popup/:brandId',
)

/** Somebody as a referrer or adviser in one brand. */
export interface PersonCard {
  id: Id
  nickName: string
  avatar: string
  gradeName: string
  master: number
  agentDistrictName: string[] | null
}
export interface Adviser extends PersonCard {
  /** Where there is one, it's read in place of `nickName`. */
  realName: string
  phone: string
  weixin: string
  certificate: string
  /** 0: the certificate may be shown. */
  certificateSwitch: number
}
export interface BrandSuperior {
  /** Who has none finds no way to choose one: whoever joins by himself has `VITE_FALLBACK_REFEREE_ID`. */
  refereeUser: Adviser | null
  superiorUser: Adviser | null
  /**
   * Of the latest application to change the referrer, as in `referrer`. It's shown until this is null. 100 reads that the user has
   * withdrawn it: leave out what an agent has.
   */
  applyStatus: number | null
  remark: string
  /** 0 also while an application is under way, and for as long after a change as you want. */
  canChangeReferee: number
}
export const getBrandSuperior = endpoint<{ brandsId: Id }, BrandSuperior>(
  'GET /user/v2/getRefereeAndSuperiorUser/:brandsId',
)
/** The rules of a change of referrer, as HTML. */
export const getFixBrandSuperior = endpoint<{ brandsId: Id }, string>('GET /user/v2/getRefereeNotes/:brandsId')
export const getRefereeByBrand = endpoint<{ brandsId: Id; userId: Id }, unknown>(
  'GET /mall/user/v2/selectUser/:brandsId/:userId',
  { quiet: true },
)

type BrandPage = { brandsId: Id; page: number; limit: number }
export interface Announcement {
  title: string
  content: string
  createTime: string
}
export const getContentPage = endpoint<BrandPage, Page<Announcement>>('GET /content/proclamation/page')

export interface Invited {
  id: Id
  nickName: string
  avatar: string
  phone: string
  gradeName: string
  activeTime: string
}
/** Came through a link, and hasn't bought yet. */
export interface Prospect {
  potentialUserId: Id
  potentialUserNickName: string
  potentialUserAvatar: string
  potentialUserPhone: string
  updateTime: string
}
export const refereeUsersNew = endpoint<BrandPage, Page<Invited>>('GET /mall/user/v2/refereeUsersNew', { quiet: true })
export const getPotentialUserList = endpoint<BrandPage, Page<Prospect>>(
  'GET /user/user-potential/getPotentialUserList',
  { quiet: true },
)
/** How many `refereeUsersNew` and `getPotentialUserList` list. */
export const refereeUsersNewNum = endpoint<{ brandsId: Id }, { activationNum: number; inactivatedNum: number }>(
  'GET /user/v2/refereeUsersNewNum/:brandsId',
  { quiet: true },
)

/** Yuan. Not every server tells each of them. */
export type TurnoverSummary = Partial<Record<'today' | 'month' | 'total', string>>
export interface RegionalAgent {
  userId: Id
  avatar: string
  nickName: string
  realName: string
  phone: string
  level: string
  becomeTime: string
  agentDistrictName: string
}
export const getMyTurnover = endpoint<{ brandsId: Id; districtId: '' }, TurnoverSummary>(
  'GET /finance/taking/myTurnover',
)
export const getDistrictTurnover = endpoint<{ brandsId: Id; districtId: Id }, TurnoverSummary>(
  'GET /finance/taking/districtTurnover',
)
/** `type` 0 all, 1 general agents, 2 VIP customers; `content` searches. */
export const queryRegionalAgentPage = endpoint<
  BrandPage & { districtId: Id; type?: number; content?: string },
  Page<RegionalAgent>
>('GET /user/userBrandSuperior/queryRegionalAgentPage')
export const districtTakingDis = endpoint<{ id: Id }, unknown>('GET /goods/district-taking/:id')
export const getDistrictSelector = endpoint<Record<string, Id>, unknown>('GET /finance/taking/districtSelector')
export const getTurnoverGroupData = endpoint<Record<string, Id>, unknown>('GET /finance/taking/turnoverGroupAmount')
export const picDownLoad = endpoint<Record<string, Id>, unknown>('GET /finance/taking/picDownLoad')

export interface Brand {
  brandsName: string
  brandsLogo: string
  brandsBackGroundImage: string
  remark: string
}
export interface BrandGoods
  extends
    Pick<ShelfGoods, 'id' | 'name' | 'thumPic' | 'saleType' | 'saleTime' | 'presellOn'>,
    Partial<Pick<Goods, 'discountPrice' | 'goodsStatus' | 'scoresActivityVO'>> {
  oneBuyPromotionVO: Pick<OneBuyPromotion, 'id'> | null
}
/** A brand with some of its goods; one without an id stands for the testing project. */
export interface BrandWithGoods {
  id: Id | null
  brandsName: string
  brandsLogo: string
  goodsList: BrandGoods[]
}

/** What a brand has set for its members. `joinIntroduction`, `inviterPage`, `inviteesPage` and those in `…Below` are HTML. */
export interface BrandConfig {
  brandId: Id
  joinIntroduction: string
  userMemberCenterBelow: string
  memberCenterBelow: string
  /** Who may order for customers: grades, and ranks among general agents. */
  proxyOrderUserType: Id[]
  proxyOrderUserMaster: Id[]
  /** 1: members can't order for customers, a store's staff still can. Refuse it yourself: the app hides few of the ways to it. */
  proxyOrderSwitch: number
  shareImg: string
  brandSpreadImg: string
  /** 1 hides the way to the franchise application. */
  openJoinEntrance?: number
  shareDescribe: string
  sharePoster: string
  inviterPage: string
  inviteesPage: string
}

export const brandsInfo = endpoint<{ brandsId: Id }, Brand>('GET /goods/brands/:brandsId')
/** Circles show only beside the brands that are called 碧泠 and 赤岩. */
export const brandsList = endpoint<void, BrandWithGoods[]>('GET /goods/brands/list', { quiet: true })
/** A picture on the brand's home section; it leads to goods (`jumpType` 0) or to a classification (1). */
export interface BrandHomeEntry {
  id: Id
  brandLogo: string
  jumpType: number
  paramValue: Id
}
/** 1 each: the brand page has a home section, and a product list. */
export interface BrandHome {
  brandHomeFlag: number
  storeClassificationFlag: number
  brandHomeContents?: BrandHomeEntry[]
}
export const brandHomeContent = endpoint<{ brandsId: Id }, BrandHome>('GET /content/brand_home_content/index/:brandsId')
export const getBrandConfig = endpoint<{ brandsId: Id }, BrandConfig>('GET /mall/content/brand_config/:brandsId')
export const getbrandConfig = getBrandConfig

/** The application to join the brand that the user hasn't finished; without an `id` there is none. */
export const getUnSign = endpoint<{ brandsId: Id }, { id?: Id; joinTypeName?: string } | null>(
  'GET /goods/join/getUnSign/:brandsId',
)
export const getuserAndDistrict = endpoint<{ userId: Id; brandsId: Id }, unknown>('GET /goods/district/userAndDistrict')
export const applyWxOpenTag = endpoint<Record<string, unknown>, unknown>('GET /user/v2/open-app')

export interface CentreTexts {
  /** HTML. */
  aboutUs?: string
  /** HTML: how it goes. */
  process?: string
  /** HTML: what is said after a submission. */
  tips?: string
}
/** `cooperateSwitch` 0 shows the way to the partner pages, 1 closes it. */
export const getCooperationConfig = endpoint<void, CentreTexts & { cooperateSwitch: number }>(
  'GET /mall/cooperation/cooperation-type/getCooperateConfig',
  { quiet: true },
)
/** `recruitSwitch` 0 shows the way to the pages for applicants, 1 closes it. */
export const getJoinUsConfig = endpoint<void, CentreTexts & { recruitSwitch: number }>(
  'GET /mall/cooperation/cooperation-type/getRecruitConfig',
  { quiet: true },
)
