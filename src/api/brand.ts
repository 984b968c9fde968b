import { endpoint, type Id } from '@/common/endpoint'
import type { ShelfGoods } from './goods'

export interface GradeInterest {
  isGet?: boolean
  [field: string]: unknown
}

/** What the user is in a brand, and the rights that come with it. */
export interface UserGradeInterests {
  /** 1 general agent, 2 VIP customer, 3 ordinary member. */
  userGrade: number
  vipGrade: number
  showExpireWarn: number
  agentDistrict: Id | null
  agentDistrictName: string
  brandsDivideCommission: string
  /** Picture of the authorization certificate. */
  certificate: string
  userInterestsVOS: GradeInterest[]
  /** Every grade's rights, lowest grade first. */
  brandUserGradeInterestsVOS: { userInterestsVOS: GradeInterest[] }[]
}

/** `memberFlag` 0: the user hasn't joined the brand; `refereeId` is who would be credited. */
export const checkBrandsGrade = endpoint<{ brandsId: Id; refereeId: Id }, { memberFlag: number; refereeId?: Id }>(
  'GET /user/brand-grade/checkBrandsGrade/:brandsId/:refereeId',
)
/** 1: joined; anything else is a text that says why not. */
export const authorizeBrandid = endpoint<{ brandsId: Id; refereeId: Id; origin: string }, number | string>(
  'PUT /user/authorize/:brandsId?refereeId&origin',
)
export const getUserGradeInterests = endpoint<{ brandsId: Id }, UserGradeInterests>(
  'GET /user/brand-grade/selectUserGradeInterests/:brandsId',
)

export interface Brand {
  id: Id
  brandsName: string
  brandsLogo: string
  brandsBackGroundImage: string
  remark: string
}
/** A brand with some of its goods; one without an id stands for the testing project. */
export interface BrandWithGoods {
  id: Id | null
  brandsName: string
  brandsLogo: string
  goodsList: ShelfGoods[]
}

/** What a brand has set for its members; the long texts are HTML. */
export interface BrandConfig {
  brandId: Id
  joinIntroduction: string
  userMemberCenterBelow: string
  memberCenterBelow: string
  /** Who may order for customers: grades, and ranks among general agents, joined by ",". */
  proxyOrderUserType: string
  proxyOrderUserMaster: string
  proxyOrderSwitch: number
  shareImg: string
  brandSpreadImg: string
  openJoinEntrance: boolean
  shareDescribe: string
  sharePoster: string
  inviteesPage: string
}

export const brandsInfo = endpoint<{ brandsId: Id }, Brand>('GET /goods/brands/:brandsId')
export const brandsList = endpoint<void, BrandWithGoods[]>('GET /goods/brands/list', { quiet: true })
/** 1 each: the brand page has a home section, and opens on its product list. */
export const brandHomeContent = endpoint<{ brandsId: Id }, { brandHomeFlag: number; storeClassificationFlag: number }>(
  'GET /content/brand_home_content/index/:brandsId',
)
export const getBrandConfig = endpoint<{ brandsId: Id }, BrandConfig>('GET /mall/content/brand_config/:brandsId')
export const getbrandConfig = getBrandConfig

/** The application to join the brand that the user hasn't finished; without an `id` there is none. */
export const getUnSign = endpoint<{ brandsId: Id }, { id?: Id; joinTypeName?: string } | null>(
  'GET /goods/join/getUnSign/:brandsId',
)
export const submitjoin = endpoint<Record<string, unknown>, unknown>('PUT /goods/join/save')
export const getgradeList = endpoint<{ brandsId: Id }, unknown>('GET /goods/sign/gradeList/:brandsId')
export const getuserAndDistrict = endpoint<{ userId: Id; brandsId: Id }, unknown>('GET /goods/district/userAndDistrict')
export const applyWxOpenTag = endpoint<Record<string, unknown>, unknown>('GET /user/v2/open-app')

/** 0 shows the way to the partner pages, and to those for applicants. */
export const getCooperationConfig = endpoint<void, { cooperateSwitch: number; [field: string]: unknown }>(
  'GET /mall/cooperation/cooperation-type/getCooperateConfig',
  { quiet: true },
)
export const getJoinUsConfig = endpoint<void, { recruitSwitch: number; [field: string]: unknown }>(
  'GET /mall/cooperation/cooperation-type/getRecruitConfig',
  { quiet: true },
)
