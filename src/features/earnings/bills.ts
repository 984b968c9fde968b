// What a bill by mail needs.
import { timeFormat } from '@/common/dates'
import { presentMoment } from '@/platform/clock'
import type { Period } from './period'

export const timeTypeList = ['近一个月', '近三个月', '自定义']
/**
 * The index of '自定义' in `timeTypeList`; reordering that list means changing this.
 */
export const OWN_DATES = 2
export const lastDays = (days: number): Period => ({
  startTime: timeFormat(presentMoment() - days * 86_400_000),
  endTime: timeFormat(),
})

/**
 * Gives the first problem found, or an empty string. The dates are compared as text, which holds
 * only while both have the same zero-padded form with the year first; the same day twice is
 * allowed.
 */
export function billProblem({ startTime, endTime }: Period, email: string) {
  if (startTime > endTime) return '开始日期不能大于结束日期'
  if (!email) return '请输入邮箱'
  return /^[\w.+-]+@[\w-]+(\.[\w-]+)+$/.test(email) ? '' : '邮箱格式不正确'
}
