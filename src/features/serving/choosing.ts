// Who can be chosen as the customer of an order or a booking.
import type { FoundCustomer, ListedCustomer, StoreCustomer } from '@/api/customers'
import { isMobile } from '@/common/phone'

type Me = { id?: unknown; phone?: string }
type Judged = Pick<StoreCustomer, 'id' | 'phone'> &
  Partial<Pick<FoundCustomer, 'isStoreAppUser' | 'isProxyable' | 'memberStatus'>>
/** `stops`: nothing is done for them. */
interface Warning {
  text: string
  stops: boolean
}

export const customerOf = ({ id, userId, gradeId, userGrade, ...person }: ListedCustomer): StoreCustomer => ({
  ...person,
  id: userId || id || '',
  userGrade: userGrade || gradeId,
})

const ID_LENGTH = 9
export const isUserId = (text: string) => text.length <= ID_LENGTH

/** What is wrong with a typed id or phone; one from abroad is typed as "852-61234567". */
export function validateUserIdOrPhone(text: string) {
  if (!text) return '请输入ID号或手机号'
  if (!/^[1-9]\d*(-\d*)?$/.test(text)) return '请输入正确的ID号/手机号'
  const [code, number] = text.split('-') as [string, string?]
  if (number !== undefined && code === '86') return isMobile(number) ? '' : '手机号码有误，请重新输入'
  if (number !== undefined) return /^\d{6,12}$/.test(number) ? '' : '国际用户手机号有误'
  if (text.length === 11 && !isMobile(text)) return '请输入正确的手机号码'
  return text.length === ID_LENGTH && !text.startsWith('140') ? '请输入正确的id号' : ''
}

export const isSelf = ({ id, phone }: Judged, me: Me) => String(id) === String(me.id) || phone === me.phone

export function customerSearchWarning(person: Judged, me: Me, act: '下单' | '补单'): Warning | undefined {
  if (person.isStoreAppUser === 1) return { text: `此用户为门店账号，无法代TA${act}`, stops: true }
  if (isSelf(person, me)) return { text: `不能代自己${act}`, stops: true }
  if (person.isProxyable === 0) return { text: `此用户非您团队成员，谨慎代TA${act}`, stops: false }
}
