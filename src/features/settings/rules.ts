import { GRADE, type Certification, type UserBrandInfo } from '@/api/user'
import { accountPhone, splitPhone } from '@/common/phone'

/** General agents and VIP customers earn, so they have bank cards to be paid on. So may anybody whose standing isn't known. */
export const earns = (brands: readonly Pick<UserBrandInfo, 'grade'>[] | undefined) =>
  !brands?.length || brands.some(({ grade }) => grade <= GRADE.vip)

/** "138****5678", and "852-912****4567" for a number with a dial code. */
export function maskAccount(account: string | undefined) {
  if (!account) return ''
  const { phone, countryCode } = splitPhone(account)
  return accountPhone(`${phone.slice(0, 3)}****${phone.slice(-4)}`, countryCode)
}

/** Why a name can't be certified yet; "" when all is there. */
export function certificationProblem({
  realName,
  idCard,
  idCardUser,
  idCardFront,
  idCardBack,
}: Omit<Certification, 'id'> & { realName: string; idCard: string }) {
  if (!realName.trim()) return '请填写真实姓名'
  if (!idCard.trim()) return '请填写身份证号码'
  if (!/^(?:\d{15}|\d{17}[\dXx])$/.test(idCard)) return '身份证格式错误'
  return !idCardUser ? '请填双手持的身份证' : !idCardFront ? '请填身份证正面' : !idCardBack ? '请填身份证背面' : ''
}
