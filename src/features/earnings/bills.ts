// The ledger's months, and what a bill by mail needs.
import { timeFormat } from '@/common/dates'
import type { Period } from './period'

/** Records that follow each other in one month. */
export function byMonth<R extends { createTime: string }>(records: R[]) {
  const months: { title: string; records: R[] }[] = []
  for (const record of records) {
    const title = `${record.createTime.slice(0, 4)}年${record.createTime.slice(5, 7)}月`
    if (months.at(-1)?.title !== title) months.push({ title, records: [] })
    months.at(-1)!.records.push(record)
  }
  return months
}

export const timeTypeList = ['近一个月', '近三个月', '自定义']
export const OWN_DATES = 2
export const lastDays = (days: number): Period => ({
  startTime: timeFormat(Date.now() - days * 86_400_000),
  endTime: timeFormat(),
})

export function billProblem({ startTime, endTime }: Period, email: string) {
  if (startTime > endTime) return '开始日期不能大于结束日期'
  if (!email) return '请输入邮箱'
  return /^[\w.+-]+@[\w-]+(\.[\w-]+)+$/.test(email) ? '' : '邮箱格式不正确'
}
