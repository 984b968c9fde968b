import { getAvailableServiceTime, type ServiceDay } from '@/api/booking'
import { timeFormat, today } from '@/common/dates'
import type { Id } from '@/common/endpoint'

export const FREE = 0
export const FULL = 1
export const CLOSED = 2
export const serviceDateType = (status: number) => (status === FREE ? '可约' : status === FULL ? '约满' : '不可约')
export const weekday = (week: number) => `星期${'天一二三四五六'[week % 7]}`

/** The same day so many months on, or that month's last. */
export function monthsOn(from: Date, months: number) {
  const [year, month] = [from.getFullYear(), from.getMonth() + months]
  return new Date(year, month, Math.min(from.getDate(), new Date(year, month + 1, 0).getDate()))
}

/** A store's days and slots for the next seven months. */
export async function getTime(storeId: Id, appointServiceType: Id) {
  const { data } = await getAvailableServiceTime({
    startTime: timeFormat(),
    endTime: timeFormat(monthsOn(today(), 7)),
    storeId,
    appointServiceType,
  })
  return data ?? []
}

/** Three days from that place in the list on. */
export const getSelectThressDay = (list: readonly ServiceDay[], first: number) =>
  list
    .slice(first, first + 3)
    .map((day, i) => ({ ...day, weeks: first ? weekday(day.week) : ['今天', '明天', '后天'][i]! }))
