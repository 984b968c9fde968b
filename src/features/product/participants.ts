// Who may take part in a newcomers' promotion, and invite others to it.
import type { PromotionDetail } from '@/api/promotion'
import { GRADE, type UserBrandInfo } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { gradeIn } from '@/common/grade'
import { brandsIdCloud, dealBrandsId, DISTRICT_BRAND } from '@/common/project'

const GRADES: Record<string, string | undefined> = {
  1: '总代',
  2: 'VIP客户',
  3: '普通会员',
  20: '预备总代',
  21: 'VIP客户',
}
const RANKS = ['非导师', '导师', '预备导师']
const STORE_RANKS = ['非经理', '经理', '总监']

/** What grades and ranks are called in a brand. A general agent with a rank goes by the rank. */
export function levelLabels(grades: readonly string[], ranks: readonly string[], brandsId: Id): string[] {
  const brand = Number(brandsId)
  const counts = grades.includes('1') && brand !== DISTRICT_BRAND
  const plain = ranks.includes('0')
  const kept = counts && !plain && ranks.length ? grades.filter((grade) => grade !== '1') : grades
  const names = brand === brandsIdCloud ? STORE_RANKS : RANKS
  return [
    ...kept.map((grade) => GRADES[grade]).reverse(),
    ...(counts ? ranks.filter((rank) => rank !== '0').map((rank) => names[Number(rank)]) : []),
  ].filter((name) => name !== undefined)
}

const codes = (list: unknown) =>
  String(list ?? '')
    .split(',')
    .filter(Boolean)

/** Nothing when the user may invite, else the names of those who may. */
export function refusedLevels(
  { userScope, brandsId }: Pick<PromotionDetail, 'userScope' | 'brandsId'>,
  brands: readonly UserBrandInfo[] = [],
) {
  const { grade, mentor } = JSON.parse(userScope) as { grade?: string; mentor?: string }
  const brand = dealBrandsId(brandsId)
  const allowed = levelLabels(codes(grade), codes(mentor), brand)
  const own = gradeIn(brandsId, brands)
  const ownLevel = own
    ? levelLabels([own.grade === GRADE.vip ? `2${own.vipGrade}` : String(own.grade)], [String(own.master)], brand).join(
        '',
      )
    : ''
  return allowed.includes(ownLevel) ? undefined : allowed.join('/')
}
