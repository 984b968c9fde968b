// The customer for whom staff book, and the sign of their grade.
import { chooseUser, type StoreCustomer } from '@/api/customers'
import { GRADE } from '@/api/user'

/** The customer that a page's address names. It rejects for whoever may not act for them, and the page with it. */
export const readCustomer = async (customerId?: string) =>
  customerId ? (await chooseUser({ value: customerId })).data : undefined

export function userGradeIcon({ grade, userGrade, vipGrade }: StoreCustomer) {
  const rank = Number(grade ?? userGrade)
  const name = rank === GRADE.agent ? 'zd' : rank !== GRADE.vip ? 'pthy' : String(vipGrade) === '0' ? 'ybzd' : 'vip'
  return `/static/images/stemCells/${name}_icon.png`
}
