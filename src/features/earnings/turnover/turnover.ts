// Periods, names and links of the turnover pages.
import { timeFormat, today } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { velmoraName } from '@/common/project'

export const timeTab = [
  { name: '本周', type: 'week' },
  { name: '本月', type: 'month' },
  { name: '本季度', type: 'quarter' },
  { name: '本年', type: 'year' },
  { name: '自定义', type: 'custom' },
] as const
export type PeriodType = (typeof timeTab)[number]['type']

/** From the period's first day until today; a week begins on Monday, and one's own period as today alone. */
export function periodUntilToday(type: PeriodType, last = today()) {
  const [year, month, day] = [last.getFullYear(), last.getMonth(), last.getDate()]
  const first = {
    week: new Date(year, month, day - ((last.getDay() + 6) % 7)),
    month: new Date(year, month, 1),
    quarter: new Date(year, month - (month % 3), 1),
    year: new Date(year, 0, 1),
    custom: last,
  }[type]
  return { startTime: timeFormat(first), endTime: timeFormat(last) }
}

/** The channels by their codes. */
export const SOURCES = [velmoraName, '微信好友', 'QQ好友', '抖音', '朋友圈', '微博']
export const sourceText = (code: number) => SOURCES[code] ?? ''

export function shortAreaName(name = '') {
  const own = name.split('-').at(-1)!
  return own.length > 10 ? `${own.slice(0, 10)}...` : own
}
export const amountOrZero = (amount?: string | number | null) => amount || '0.00'

/** The area as the pages about it are told. */
export const areaKeys = ({
  brandsId,
  districtId,
  districtName,
}: {
  brandsId: Id
  districtId: Id
  districtName: string
}) => ({ brandsId, districtId, districtName })
