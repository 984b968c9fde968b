import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Inviter } from './login'
import type { TeamOrder } from './teamOrders'

export interface TeamMember {
  userId: Id
  name: string
  avatar: string
  /** `GRADE` of `user`. */
  userType: number
  /** When he joined the team. */
  createTime: string
  teamMember: number
}
/** The team, in groups by the first letter of the names. */
export interface TeamList {
  userTeamVOList: { initials: string; userTeamVOList: TeamMember[] }[]
}

export interface Team {
  /** The superior is the platform itself. */
  superAccount: boolean
  superior: { id: Id; realName: string; nickName: string; phone: string; weixin: string } | null
  /** `userType`: `GRADE` of `user`. `status`: 0 not activated, 1 activated, any other locked. */
  myTeam: { id: Id; realName: string; nickName: string; phone: string; userType: number; status: number }[]
}

/** A brand for which the user may register customers, and the one whose agent he is. */
export interface JoinBrand {
  id: Id
  brandsId: Id
  brandsName: string
  brandsLogo: string
  agentBrandsName: string
}
/** What a member found by id or phone number is in one brand. */
export interface FoundMember {
  id: Id
  userId: Id
  nickName: string
  realName: string
  avatar: string
  phone: string
  brandId: Id
  brandName: string
  brandLogo: string
  grade: number
  vipGrade: number
  gradeName: string
  /** 0: holds the commission right. */
  brandsDivideCommission: number
  memberStatus: number
  activeTime: string
  refereeId: Id
  recommenderName: string
  recommenderAvatar: string
  superiorName: string
  superiorAvatar: string
  /** 1: the caller may ask to become the referrer. */
  changeRefereeStatus: number
  /** 0: the certificate may be shown. */
  certificateSwitch: number
  certificate: string
}
export interface Browsed {
  name: string
  thumPic: string
  createTime: string
  userType: number | string
}

interface OfGrade {
  /** `GRADE` of `user`: 2 VIP customers, 3 ordinary members. */
  type: Id
}
export const getTeam = endpoint<void, Team>('GET /user/team')
export const getTeamList = endpoint<Partial<OfGrade> & { userId?: Id }, TeamList>('GET /user/v2/my_team')
export const getTeamListV2 = getTeamList
export const getTeamListV3 = endpoint<OfGrade & { name: string; brandId?: Id; userId?: Id }, TeamList>(
  'GET /user/v4/my_team',
)
export const getPotential = endpoint<{ brandid: Id }, TeamList>('GET /user/v3/my_team/potential_users?brandid')
export const getBrandsNum = endpoint<void, number>('GET /user/userBrandSuperior/getUserAddBrandsNum')

/** Rejects when there is no such user. */
export const getRefereeInfo = endpoint<{ userId: Id }, Inviter | null>('GET /user/inviter/:userId')
export const refereeRecord = endpoint<{ first: Id; second: Id; third: Id }, void>(
  'POST /user/bind-user-Referee-record/:first/:second/:third',
)
/**
 * Notes that the user came to the brand through this referee.
 *
 * It comes at each visit to a brand's page, from members too, and names whose link the phone opened last, be it another brand's or
 * his own. So whoever has joined keeps his referrer.
 */
export const saveOrUpdatePotential = endpoint<{ brandsId: Id; rebrandId: Id }, void>(
  'PUT /user/user-potential/saveOrUpdatePotential/:brandsId/:rebrandId',
  { aside: true },
)

export const userAgentJoin = endpoint<void, JoinBrand[]>('GET /mall/user/agent/join/page')
export const memberInquiry = endpoint<{ params: string; brandId?: Id }, FoundMember[]>('GET /user/memberInquiry', {
  quiet: true,
})

/** The user's note on a member of the team. Without `pic` the former picture stays, an empty one removes it. @own */
export const addRemarks = endpoint<{ userId: Id; subUserId: Id; remarks: string; pic?: string }, void>(
  'POST /user/remarks',
)
/** Of somebody who isn't in his team yet: an empty list, no refusal. @own */
export const getSubOrderList = endpoint<
  { userId: Id; buyType: 1; page: number; limit: number },
  Page<Omit<TeamOrder, 'avatar'> & { expressFee: string }>
>('GET /order/sub/page')
/** Of somebody who isn't in his team yet: an empty list, no refusal. @own */
export const getSubBrowseList = endpoint<{ userId: Id; page: number; limit: number }, Page<Browsed>>(
  'GET /goods/browse/sub/page',
)
