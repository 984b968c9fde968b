import { endpoint, fileEndpoint, type Id, type Page } from '@/common/endpoint'
import { brandsIdCloud } from '@/common/project'
import { getUserGradeInterests } from './brand'

/** `grade` of somebody in a brand: general agent, VIP customer, ordinary member. */
export const GRADE = { agent: 1, vip: 2, member: 3 } as const
/** `vipGrade` of a VIP: about to become a general agent, or a customer. */
export const VIP_GRADE = { prospect: 0, customer: 1 } as const

/** `oldGrade`: what somebody was whose identity has ended. */
export const FORMER = { agent: 1, prospect: 2, vip: 3 } as const

/** What somebody is in one brand. */
export interface UserBrandInfo {
  brandId: Id
  brandName: string
  /** `GRADE` */
  grade: number
  gradeName: string
  /** Rank of a general agent: 0 plain, 1 and 2 the first and second mentor rank. */
  master: number
  /** `VIP_GRADE` */
  vipGrade: number
  manageLargeDistrictId?: Id
  manageMiddleDistrictId?: Id
  manageSmallDistrictId?: Id
}

export interface UserVo {
  id: Id
  nickName: string
  userName: string
  realName: string
  avatar: string
  birthday: string
  /** The number alone for country code 86, else country code, "-" and number. */
  phone: string
  /** The account's own `GRADE`; 0 hides the login password. The best of `userBrandInfos` takes its place. */
  userType: number
  /** "1" shows the certified name to others. */
  privacyType: '0' | '1'
  /** 0: he has to type his identity number for a bank card. */
  certificated: number
  /** Whether the account has a login password and a payment password. */
  password: boolean
  paymentPassword: boolean
  isRegionalManager: number
  userBrandInfos: UserBrandInfo[]
  wxOpenId?: string
  wxOpenName?: string
  qqOpenId?: string
  qqOpenName?: string
  appleOpenId?: string
  appleOpenName?: string
}

export interface Profile {
  id: Id
  nickName: string
  avatar: string
  /** 0 woman, 1 man, 9 other. */
  sex: number
  birthday: string
  summary: string
  weixin: string
  mail: string
  province: string
  city: string
  area: string
  realName: string
  idCard: string
  /** Within a team: the number, and the viewer's note with its picture. */
  phone?: string
  remarks?: string
  pic?: string
}
export type ProfileChange = Partial<
  Omit<Profile, 'id' | 'realName' | 'idCard' | 'phone' | 'remarks' | 'pic'> & { areaText: string }
>

export interface Certification {
  id: Id
  idCardUser: string
  idCardFront: string
  idCardBack: string
}
export interface OwnInfo {
  user: Profile
  userCertifications: Certification | null
}

/** A node of the area tree: `levelType` 1 province, 2 city, 3 area. Without `children` it can be chosen as it is. */
export interface AreaNode {
  label: string
  levelType: number
  children?: AreaNode[]
}

/** A brand identity that ends soon or has ended. */
export interface ExpireBrand {
  id: Id
  brandsName: string
  grade: number
  vipGrade: number
  gradeName: string
  /** Whole days until it ends; negative: days since. The first brand's counts for all. */
  exportDate: number
  upGradeConfigId: Id
}

export interface ExpireWarning {
  brandName: string
  /** 1 general agent, 2 prospective general agent, 3 VIP. */
  oldGrade: number
  /** 0 none, 1 and 2 expiring, 3 expired and downgraded, 4 expired. */
  showExpireWarn: number
  expireDate: string
}

/** Which buttons of the personal centre the user may see. */
export interface PersonCenterButtons {
  /** All brands in which he may register customers, joined by ","; empty hides 代客注册. */
  proxyJoinBrandsId: string
  proxyJoinBrandsName: string
  /** All brands in which he may order for customers, joined by ","; empty hides 代客下单. */
  proxyOrderBrandsId: string
}

export interface BankCard {
  id: Id
  userId: Id
  realName: string
  /** The whole number: the app masks it, and a withdrawal names the card by it alone. */
  bankAccount: string
  bankName: string
  bankLogo: string
  branchName: string
}

export const getSummary = endpoint<void, { userVo: UserVo }>('GET /user/summary')
export const summary = getSummary
/**
 * The user's own profile, or another's by `id`.
 *
 * Another's only where one of them leads the other, or he has registered by the user's link or hand, or come by his link. Of another never
 * `idCard` or `userCertifications`; `realName` and `phone` only to whoever leads him, or is led by him.
 */
export const getUserInfo = endpoint<{ id?: Id } | undefined, OwnInfo>('GET /user/own-info')
export const userOwnInfo = getUserInfo
/** Only what has changed comes: what is missing stays, an empty text clears. */
export const keepPersonalData = endpoint<ProfileChange, void>('PUT /user/info/')
/** Answers the address, which the app then saves by `keepPersonalData`. */
export const uploadAvatar = fileEndpoint<void, string>('POST /user/avatar')
/** `type` 1 shows others the certified name. */
export const changeShowName = endpoint<{ type: Id }, '0' | '1'>('PUT /user/privacy/:type*')
/** Like `keepPersonalData`, of somebody whom the user has registered, and of nobody else. */
export const userAgentJoinInfo = endpoint<ProfileChange & { id: Id }, void>('PUT /user/agent/join/info')
export const userAction = endpoint<Record<string, unknown>, void>('PUT /user/user_action')
export const certification = endpoint<Certification & { userId: Id; realName: string; idCard: string }, void>(
  'POST /user/certification/',
)
/** The photo of an identity card. Answers the address. */
export const uploadCertificate = fileEndpoint<void, string>('POST /user/certification/upload')
export const getCertification = endpoint<{ id: Id }, unknown>('GET /user/certification/:id')
export const checkUserCertification = getCertification
/** Pictures of an exchange, a remark or a question to the service. Answers the address. */
export const uploadPicture = fileEndpoint<void, string>('POST /user/upload')
/** Pictures, videos and documents of an application. `type` tells what kind of picture it is. Answers the address. */
export const uploadAttachment = fileEndpoint<{ type?: string }, string>('POST /user/updateReferre/upload')
export const ModifyMobNum = endpoint<{ Mobile: string; code: string; type: string }, void>(
  'PUT /user/mobile/:Mobile*/:code*/:type*',
)
/**
 * A new login password, also for guests who have forgotten theirs.
 *
 * `phone` names the account; empty, it's the user's own, whatever `countryCode` says. `pwd` comes as it was typed. Nothing
 * but the `code` proves whose account it is: check it here again, as one of `login_pwd` for that account's own phone. `checkMobilCode` has
 * just passed it, and mustn't use it up.
 */
export const setLoginPwd = endpoint<
  { pwd: string; phone: string; countryCode: string; code: string; mobile?: string; type?: 'login_pwd' },
  void
>('PUT /user/pwd/')
/**
 * One node, the country, with the provinces below it.
 *
 * There lie all places that a new address can name: 香港, 澳门 and 台湾, too, and countries, which come as `province` with `isInternal` 0.
 */
export const jsData = endpoint<void, AreaNode[]>('GET /user/china-areas/js-data')
export const showExpireWarn = endpoint<void, { userShowExpireWarns: ExpireWarning[]; agentUpgradeConfigId: Id }>(
  'GET /user/showExpireWarn',
  { quiet: true },
)
/** Opens a notice that has words for 7, 3, 1, -15, -31, -60 and -90 days alone: on any other day answer an empty list. */
export const checkValidityOfUserBrands = endpoint<{ userId: Id }, ExpireBrand[]>(
  'GET /mall/agent-upgrade-config/member_expiration_pop_up/:userId',
  { quiet: true },
)
export const getPersonCenterButtonAuthorization = endpoint<void, PersonCenterButtons>(
  'GET /mall/user/person_center_button',
  { aside: true },
)

/** 1: the right to sell this brand was taken back, and whoever shares reads so. 0 for everybody else. */
export const rightToSell = endpoint<{ brandsId: Id }, number>('GET /user/brand-grade/getRightToSell?brandsId')

/** `data` 1: the user may no longer earn by selling this brand. VIP customers never could, so they aren't told. */
export async function getRightToSell({ brandsId }: { brandsId: Id }) {
  const [right, { data: interests }] = await Promise.all([
    rightToSell({ brandsId }),
    getUserGradeInterests({ brandsId }),
  ])
  const vipCustomer = interests.userGrade === 2 && interests.vipGrade === 1
  return vipCustomer && Number(brandsId) !== brandsIdCloud ? { ...right, data: 0 } : right
}

/**
 * Only where there's no password yet. A login alone isn't enough, and the call carries no proof.
 *
 * So take it from a phone (`x-flow-id`) that within the last half hour has passed `checkMobilCode` with `type` `pay` for the
 * account's own number.
 */
export const setPayPwd = endpoint<{ pwd: string }, void>('POST /user/payment-pwd/:pwd*')
/**
 * A login alone isn't enough, and the call carries no proof.
 *
 * So take it from a phone (`x-flow-id`) that within the last half hour has passed `verifyPayPwd` for this account, or
 * `checkMobilCode` with `type` `pay` for its own number. That proof isn't used up: after a lost answer the same comes again.
 */
export const modifyPayPwd = endpoint<{ pwd: string }, void>('PUT /user/payment-pwd/:pwd*')
export const verifyPayPwd = endpoint<{ pwd: string }, void>('GET /user/payment-pwd/verify/:pwd*')
export const verifyIdCard = endpoint<{ idCard: string }, void>('GET /user/payment-pwd/id-card-verify/:idCard*')
export const verifyBankCard = endpoint<{ bankCard: string; mobile: string }, void>(
  'GET /user/payment-pwd/bank-card-verify/:bankCard*/:mobile*',
)

export const fetchBankcardList = endpoint<{ page: number; limit: number }, Page<BankCard>>('GET /user/bank-card/page')
export const bindBandcard = endpoint<Record<string, unknown>, void>('POST /user/bank-card')
export const bindBandcardV2 = endpoint<
  { bankcardno: string; name: string; tel: string; branchName: string; idcardno?: string },
  void
>('POST /user/bank-card/v2', { quiet: true })
export const removeBandcard = endpoint<{ id: Id; pwd: string }, void>('DELETE /user/bank-card/:id*/:pwd*')
