/*
 * Works out what a member is told about moving up a grade: whether there is anything higher to
 * reach, how far the amount has come, how a brand is headed, and which setting holds the
 * explanation. The functions are pure and independent of each other, so they may be called in any
 * order.
 */
import type { BrandUpgradePoints, MemberUpgradeInfo } from '@/api/upgrade'
import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { DISTRICT_BRAND } from '@/common/project'

/** A general agent with the commission right in every brand. */
export const isHighest = (brands: readonly BrandUpgradePoints[]) =>
  brands.length > 0 &&
  brands.every(({ userGrade, brandsDivideCommission }) => userGrade === GRADE.agent && brandsDivideCommission === 0)

/**
 * With 4 of 10 reached, 6 are missing and the percentage is 40. The comparison comes before the
 * division, so a total of 0 gives 100 and not NaN.
 */
export const progressOf = ({
  totalAmount,
  currentAmount,
}: Pick<MemberUpgradeInfo, 'totalAmount' | 'currentAmount'>) => ({
  missing: Math.max(0, totalAmount - currentAmount),
  percent: currentAmount >= totalAmount ? 100 : (100 * currentAmount) / totalAmount,
})

export const brandHeading = ({ brandsName, userGrade, userGradeName, brandsDivideCommission }: BrandUpgradePoints) =>
  `${brandsName}(${userGradeName}${userGrade !== GRADE.agent ? '' : brandsDivideCommission === 0 ? ',有分佣权' : ',无分佣权'})`

/** The server's setting that explains the next grade. */
export function explanationName(brandsId: Id, userGrade: Id) {
  const isMember = Number(userGrade) === GRADE.member
  return Number(brandsId) === DISTRICT_BRAND
    ? `velmora.qt-upgrade-explain.${isMember ? 'cityAgent' : 'provincialAgent'}`
    : `velmora.orl-upgrade-explain.${isMember ? 'prepareGeneralAgent' : 'generalAgent'}`
}
