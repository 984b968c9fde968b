// Whether somebody may buy goods at all, told before anything is chosen.
import type { GoodsDetail } from '@/api/goods'
import { GRADE, type UserBrandInfo } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { gradeIn } from '@/common/grade'
import { membershipLevel } from '@/common/levels'
import { brandsIdCloud, dealBrandsId, DISTRICT_BRAND, FIRST_BRAND } from '@/common/project'
import { limitPeriod, purchaseLimit, type LimitedGoods } from './purchaseLimit'

/** Ranks of general agents by the names of the goods' brand. */
const mentorNames = (brandsId: Id) =>
  Number(brandsId) === DISTRICT_BRAND ? ['非区域经理', '区域经理'] : ['导师', '预备导师']
/** As lists name them where they refuse a tap. */
export const ranksInLists = (brandsId: Id) =>
  Number(brandsId) === brandsIdCloud ? ['经理', '总监'] : mentorNames(brandsId)
/** What pages about the goods and promotions say of them: nothing, where a brand has districts. */
export const namedRanks = (brandsId: Id, ranks = mentorNames(brandsId)) =>
  Number(brandsId) === DISTRICT_BRAND ? [] : ranks

type Restricted = Pick<
  GoodsDetail,
  'brandsId' | 'isBuy' | 'purchaseUserLimit' | 'purchaseUserLevels' | 'purchaseMasterLevels'
>

/** The app's own grades that may have points goods; nothing where the brand's decide. */
export const appGradesFor = ({ purchaseUserLimit, purchaseVelmoraGrade }: Partial<GoodsDetail>) =>
  purchaseUserLimit === 1 && purchaseVelmoraGrade ? purchaseVelmoraGrade.split(',') : undefined

/** Who may buy, by name: "总代/VIP客户". Empty when everybody may. */
export const allowedLevels = (
  { brandsId, purchaseUserLimit, purchaseUserLevels, purchaseMasterLevels }: Omit<Restricted, 'isBuy'>,
  mentors = namedRanks(brandsId),
) => (purchaseUserLimit ? membershipLevel(purchaseUserLevels, purchaseMasterLevels, mentors).join('/') : '')

/** Whether the user's grade may buy it. How many he may still have, `usedUpLimit()` says. */
export function mayBuy(goods: Restricted, brands: readonly UserBrandInfo[] = []) {
  if (!goods.purchaseUserLimit || !goods.isBuy) return true
  const brand = Number(dealBrandsId(goods.brandsId))
  const { grade = 0, vipGrade, master } = gradeIn(goods.brandsId, brands) ?? {}
  // VIP customers of the first brand come in two kinds, 20 and 21; "2" alone means both.
  const codes = brand === FIRST_BRAND && grade === GRADE.vip ? ['2', `2${vipGrade}`] : [String(grade)]
  if (!codes.some((code) => (goods.purchaseUserLevels ?? '').split(',').includes(code))) return false
  return (
    grade !== GRADE.agent ||
    !goods.purchaseMasterLevels ||
    goods.purchaseMasterLevels.split(',').includes(String(master))
  )
}

/** Why nothing more may be bought, in two lines; nothing while something may. */
export function usedUpLimit(goods: LimitedGoods, who = '您') {
  const limit = purchaseLimit(goods)
  return limit && !limit.left
    ? `当前商品${limitPeriod(limit.days)}限购${limit.count}件\n${who}已购${limit.count}件，已无法再购买`
    : undefined
}
