// The growth level: its records, and the interests that belong to levels and to a brand's grades.
import { endpoint, type Id, type Page } from '@/common/endpoint'

export { brandsList, getUserGradeInterests as selectUserGradeInterests } from './brand'

/** `type` of a record. */
export const GROWTH = { order: 1, refund: 2, manual: 3 } as const
/** `type` of interests. */
export const INTERESTS_OF = { level: 1, brandGrade: 2 } as const

export interface GrowthLevel {
  gradeName: string
  /** The growth value. */
  gradeNum: number
  /** Empty at the top level. */
  nextGradeName: string
  /** Where the next level begins; at the top level where that itself begins. */
  nextGradeNum: number
  /** What is missing to the next level. */
  subGradeNum: number
  explainPic: string
  growupPic: string
}
export interface GrowthRecord {
  type: number
  buyOrderId: string
  remark: string
  createTime: string
  /** Below 0 for what was lost. */
  amount: number | string
}
export interface Interest {
  id: Id
  icon: string
  showName: string
}
export interface InterestDetail {
  /** HTML. */
  content: string
  /** Who has it; `rule` says how many times over. */
  gradeInterests: { gradeName: string; rule: string }[]
}

export const userGrade = endpoint<void, GrowthLevel>('GET /user/grade/user-grade')
export const growupRecords = endpoint<{ page: number; limit: number }, Page<GrowthRecord>>(
  'GET /user/growup-records/page',
)
export const userInterest = endpoint<{ type: Id }, Interest[]>('GET /user/interests/list/:type')
export const interestsId = endpoint<{ id: Id; type: Id; brandid: Id }, InterestDetail>(
  'GET /user/interests/v2/:id?type&brandid',
)
