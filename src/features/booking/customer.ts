// The customer for whom staff book, and the sign of their grade.
import { chooseUser, UNREGISTERED, type StoreCustomer } from '@/api/customers'
import { GRADE } from '@/api/user'
import type { Failure } from '@/common/request'

/** The customer that a page's address names. It rejects for whoever may not act for them, or when they are gone, and the page with it. */
export async function readCustomer(customerId?: string) {
  if (!customerId) return
  const { code, msg, data } = await chooseUser({ value: customerId })
  return code === UNREGISTERED ? Promise.reject({ code, msg, status: 200, told: false } satisfies Failure) : data
}

export function userGradeIcon({ grade, userGrade, vipGrade }: StoreCustomer) {
  const rank = Number(grade ?? userGrade)
  const name = rank === GRADE.agent ? 'zd' : rank !== GRADE.vip ? 'pthy' : String(vipGrade) === '0' ? 'ybzd' : 'vip'
  return `/static/images/stemCells/${name}_icon.png`
}
