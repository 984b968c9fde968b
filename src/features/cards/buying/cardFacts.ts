// What a card type says about itself.
import type { CardGift, CardOffer, CardSpec, CardUpgrade } from '@/api/cardTypes'
import { UPGRADE } from '@/api/goods'
import { GRADE, VIP_GRADE, type UserBrandInfo } from '@/api/user'
import { gradeIn } from '@/common/grade'
import { pageUrl } from '@/common/pageUrl'
import { brandsIdCloud } from '@/common/project'
import { tellUsedUp } from '@/features/goods/usedUp'

type Standing = Pick<UserBrandInfo, 'brandId' | 'grade' | 'vipGrade'>

const inChain = (infos?: readonly Standing[]) => gradeIn(brandsIdCloud, infos)
/**
 * Looks at the standing for this app's brand alone; without one both fields are undefined and the
 * answer is false.
 */
export function isChainAgent(infos?: readonly Standing[]) {
  const { grade, vipGrade } = inChain(infos) ?? {}
  return grade === GRADE.agent || (grade === GRADE.vip && vipGrade === VIP_GRADE.prospect)
}
/**
 * Here a fitting grade in any brand is enough, not just in this app's; an empty or absent list
 * gives false.
 */
export const isUpgradeCandidate = (infos: readonly Standing[] = []) =>
  infos.some(
    ({ grade, vipGrade }) => grade === GRADE.member || (grade === GRADE.vip && vipGrade === VIP_GRADE.customer),
  )

export function pointsFor(
  card: Pick<CardOffer, `integral${'Agent' | 'PrepareAgent' | 'Vip' | 'Member'}`>,
  infos?: readonly Standing[],
) {
  // A user without a standing counts as grade 3, an ordinary member, and so sees the member's
  // points.
  const { grade = 3, vipGrade } = inChain(infos) ?? {}
  if (grade === GRADE.agent) return card.integralAgent
  if (grade === GRADE.member) return card.integralMember
  // Whatever is neither agent nor member ends here and is told apart by vipGrade alone.
  return vipGrade === VIP_GRADE.prospect ? card.integralPrepareAgent : card.integralVip
}

const CONDITIONS: Record<number, string> = {
  [UPGRADE.may]: '您当前满足升级条件',
  [UPGRADE.mayRenew]: '您当前满足续期条件',
  [UPGRADE.needless]: '您当前无需购买升级',
}
export function upgradeTerms({ type, targetUser, cardsFullReduction }: Omit<CardUpgrade, 'id' | 'name'>, flag: number) {
  // As a number the amount loses its trailing zeros: "500.00" reads 500.
  const amount = Number(cardsFullReduction)
  // Type 0 leads to VIP, every other type to prospective agent. A flag that CONDITIONS lacks gets
  // the request to log in and see.
  if (type === 0)
    return {
      grade: `VIP升级专区购买满${amount}即可${flag === UPGRADE.mayRenew ? '续期' : '升级'}全平台品牌VIP`,
      condition: CONDITIONS[flag] ?? '登录查看是否需要升级/续期',
    }
  return {
    grade: targetUser === 1 ? `老用户专区购买满${amount}即可升级赤岩预备总代` : `购买满${amount}即可升级全平台预备总代`,
    condition: CONDITIONS[flag] ?? '登录查看是否需要升级',
  }
}

/**
 * The type picks the unit: 0 years, 1 months, 2 days, and years when it is absent. So 3 with type
 * 1 reads "3个月"; no validity at all gives "--".
 */
export const validityText = ({ validityDate, validityType }: Partial<CardOffer>) =>
  validityDate ? `${validityDate}${['年', '个月', '天'][validityType ?? 0]}` : '--'
export const fullName = ({ name, itemName }: Partial<Pick<CardSpec, 'name' | 'itemName'>>) =>
  itemName ? `${name}-${itemName}` : (name ?? '')
/**
 * With `customer` the message speaks of that customer instead of the user, and the link to the
 * orders carries proxyType 1.
 */
export const tellQuota = (
  card: Partial<Pick<CardSpec, 'name' | 'itemName' | 'quota'>>,
  bought: number,
  customer?: object,
  cancelText?: string,
) =>
  tellUsedUp(`${fullName(card)}限购${card.quota}张，${customer ? '该客户' : '您'}已购买${bought}张，已无法再购买`, {
    orders: pageUrl('stemCellsCloud/collectiveOrderList/index', { module: 'cardOrder', proxyType: customer && 1 }),
    cancelText,
  })

/**
 * An entry without a number counts as one coupon, so "2" and a missing one make 3. No list gives
 * undefined, an empty one 0.
 */
export const totalGiftCouponNumber = ({ giftCouponList }: CardGift) =>
  giftCouponList?.reduce((sum, { giftCouponNumber }) => sum + Number(giftCouponNumber ?? 1), 0)
/** "2026-05-01 00:00:00" → "2026.05.01 00:00" */
export const giftDate = (text: string) => text.slice(0, -3).replaceAll('-', '.')
