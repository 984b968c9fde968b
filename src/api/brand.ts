import { endpoint, type Id } from '@/common/endpoint'

export interface GradeInterest { isGet?: boolean; [field: string]: unknown }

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

export const getUserGradeInterests = endpoint<{ brandsId: Id }, UserGradeInterests>('GET /user/brand-grade/selectUserGradeInterests/:brandsId')
