// The app's own level follows the growth value: what orders have brought, on top of a gift for the best grade in any brand.
import { GROWTH, type GrowthRecord } from '@/api/gradeApi'
import type { User } from '../account/users'

/** By grade. */
export const LEVELS = [
  { name: '普通农民', from: 0 },
  { name: '一级大使', from: 1000 },
  { name: '二级大使', from: 5000 },
  { name: '三级大使', from: 20000 },
]

/** The latest first. */
export function growthOf(user: User | undefined): GrowthRecord[] {
  const { from } = LEVELS[4 - Math.min(3, ...(user?.standings ?? []).map(({ grade }) => grade))]!
  return [
    ...(user?.growth ?? []),
    { type: GROWTH.manual, buyOrderId: '', remark: '会员身份赠送', createTime: '2024-01-01 00:00:00', amount: from },
  ]
}
export const growthValue = (user: User | undefined) =>
  growthOf(user).reduce((sum, { amount }) => sum + Number(amount), 0)
export const appGradeOf = (user: User | undefined) =>
  Math.max(
    0,
    LEVELS.findLastIndex(({ from }) => growthValue(user) >= from),
  )
