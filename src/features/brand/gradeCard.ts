// What a grade card looks like and says, and who may order for customers.
import type { BrandConfig, UserGradeInterests } from '@/api/brand'
import { GRADE, showExpireWarn, VIP_GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { gradeIn, type BrandGrade } from '@/common/grade'
import { pageUrl } from '@/common/pageUrl'
import { DISTRICT_BRAND, FIRST_BRAND } from '@/common/project'
import { nav } from '@/platform/pages'

type Grade = { userGrade: number; vipGrade: number }
/** A general agent, or about to become one. */
export const isAgent = ({ userGrade, vipGrade }: Grade) =>
  userGrade === GRADE.agent || (userGrade === GRADE.vip && vipGrade === VIP_GRADE.prospect)

/** A ordinary member, B VIP customer, C prospective general agent, D general agent. */
export function gradeClassName({ userGrade, vipGrade }: Grade) {
  if (userGrade === GRADE.vip) return vipGrade === VIP_GRADE.prospect ? 'C' : 'B'
  return userGrade === GRADE.agent ? 'D' : 'A'
}
export const gradeTitle = (card: Grade) =>
  ({ A: '普通会员', B: 'VIP客户', C: '预备总代', D: '总代' })[gradeClassName(card)]

type Expiry = Pick<UserGradeInterests, 'showExpireWarn' | 'userGrade' | 'brandsDivideCommission'>
/** How a grade that is running out can be kept. */
export function tipsText({ showExpireWarn: warning, userGrade, brandsDivideCommission }: Expiry) {
  if (![1, 2, 3].includes(warning) || (warning > 1 && userGrade !== GRADE.agent && userGrade !== GRADE.vip)) return ''
  const earns = Number(brandsDivideCommission) !== 1
  if (userGrade === GRADE.vip && !earns) return '购买指定商品即可成功续期'
  return ['任意消费一单即可续期', warning > 1 && earns && '解冻收益', warning === 3 && '恢复折扣权']
    .filter(Boolean)
    .join('、')
}

export async function goConsumption(card: Grade & Pick<UserGradeInterests, 'showExpireWarn'>) {
  if (!card.showExpireWarn) return
  if (isAgent(card)) return nav.relaunch('/pages/tabBar/index')
  const { data } = await showExpireWarn()
  await nav.push(pageUrl('product/upgradeZone', { id: data.agentUpgradeConfigId }))
}

/** The user's place among the levels, which run from the lowest grade up, and the rights obtained there. */
export function obtainedRights({
  userGrade,
  brandUserGradeInterestsVOS: levels,
}: Pick<UserGradeInterests, 'userGrade' | 'brandUserGradeInterestsVOS'>) {
  const currentIndex = levels.length - userGrade
  return { currentIndex, obtained: levels[currentIndex]?.userInterestsVOS.filter(({ isGet }) => isGet) ?? [] }
}

type ValetSettings = Pick<BrandConfig, 'brandId' | 'proxyOrderUserType' | 'proxyOrderUserMaster' | 'proxyOrderSwitch'>
/** `grades` are the user's in all brands; a guest has none at all. */
export function mayOrderForCustomers(
  config: ValetSettings,
  grades: readonly Omit<BrandGrade, 'gradeName'>[] | undefined,
) {
  if (!grades || config.proxyOrderSwitch === 1) return false
  if (!config.proxyOrderUserType.length) return true
  const own = gradeIn(config.brandId, grades)
  const among = (list: readonly Id[], value: unknown) => list.some((one) => Number(one) === value)
  if (!own || !among(config.proxyOrderUserType, own.grade)) return false
  if (own.grade !== GRADE.agent || !config.proxyOrderUserMaster.length) return true
  return [FIRST_BRAND, DISTRICT_BRAND].includes(Number(own.brandId)) && among(config.proxyOrderUserMaster, own.master)
}
