// Whether goods may be had by the customer, told before anything is chosen.
import type { ProxyGoods } from '@/api/proxyOrder'
import { GRADE } from '@/api/user'
import { membershipLevel } from '@/common/levels'
import type { ChosenCustomer } from '@/features/cart/chosenCustomer'
import { allowedLevels, namedRanks, ranksInLists, usedUpLimit } from '@/features/goods/eligibility'
import { promotionRefusal, scopeOf } from '@/features/goods/promotion'

/**
 * A refusal by level carries only the names of the allowed levels; the other two carry a finished
 * text.
 */
type Refusal =
  | { why: 'level'; purchaseLimitStr: string }
  | { why: 'limit'; tips: string }
  | { why: 'promotion'; tips: string }

/** VIP customers come in two kinds, 20 and 21; "2" alone means both. A guest has no level. */
const levelKeys = ({ grade, vipGrade }: ChosenCustomer) =>
  Number(grade) === GRADE.vip ? ['2', `2${vipGrade}`] : [String(grade)]

/**
 * The first obstacle wins, and undefined means that nothing stands in the way.
 */
export function valetRefusal(goods: ProxyGoods, customer: ChosenCustomer): Refusal | undefined {
  const { brandsId, brandsName, oneBuyPromotionVO: promotion, purchaseUserLimit, purchaseUserLevels } = goods
  const ranks = ranksInLists(brandsId)
  // A promotion decides alone: even when it refuses nothing, the level and limit checks below are
  // skipped.
  if (promotion) {
    const { grade, mentor } = scopeOf(promotion)
    const levels = membershipLevel(grade, mentor, namedRanks(brandsId, ranks)).join('/')
    const tips = promotionRefusal(promotion, { brandsName, levels, who: '客户' })
    return tips ? { why: 'promotion', tips } : undefined
  }
  // An empty list of levels restricts nobody. The list is split so that whole entries are
  // compared: a VIP customer of kind 1 has the keys 2 and 21, which passes "1,21" but not "1,20".
  if (
    purchaseUserLimit === 1 &&
    purchaseUserLevels &&
    !levelKeys(customer).some((key) => purchaseUserLevels.split(',').includes(key))
  )
    return { why: 'level', purchaseLimitStr: allowedLevels(goods, ranks) }
  const tips = usedUpLimit(goods, '该客户')
  return tips ? { why: 'limit', tips } : undefined
}
