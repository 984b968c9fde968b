// Which times of a store or a clinic can be had.
import { ref } from 'vue'
import { getAvailableServiceTime, type RosterSlot, type ServiceDay } from '@/api/booking'
import { timeFormat, timeStamp, today } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { presentMoment } from '@/platform/clock'

/** `serviceStatus` */
export const SLOT = { free: 0, full: 1, closed: 2 }
export function weekday(week: number) {
  const name = '天一二三四五六'[week % 7]
  return name ? `星期${name}` : ''
}

/** The same day so many months on, or that month's last. */
export function monthsOn(from: Date, months: number) {
  const [year, month] = [from.getFullYear(), from.getMonth() + months]
  return new Date(year, month, Math.min(from.getDate(), new Date(year, month + 1, 0).getDate()))
}

/** A store's days and slots for the next seven months. */
export async function readSlots(storeId: Id, appointServiceType: Id) {
  const { data } = await getAvailableServiceTime({
    startTime: timeFormat(),
    endTime: timeFormat(monthsOn(today(), 7)),
    storeId,
    appointServiceType,
  })
  return data ?? []
}

export const isFree = (list: readonly ServiceDay[], dateTime: string) =>
  list.some(({ serviceTimeVOS }) =>
    serviceTimeVOS?.some(
      ({ serviceDateTime, serviceStatus }) => serviceDateTime === dateTime && serviceStatus === SLOT.free,
    ),
  )

/** Three days from that place in the list on. The list may be from yesterday. */
export function threeDaysFrom(list: readonly ServiceDay[], first: number) {
  const fromToday = list[first]?.serviceDate === timeFormat()
  return list
    .slice(first, first + 3)
    .map((day, i) => ({ ...day, weeks: fromToday ? ['今天', '明天', '后天'][i]! : weekday(day.week) }))
}

/** Which day is looked at, and from which on three are shown. */
export function useDays(dates: () => readonly string[]) {
  const [first, focus] = [ref(0), ref(0)]
  function startAt(date = '') {
    focus.value = Math.max(dates().indexOf(date), 0)
    first.value = focus.value < 3 ? 0 : focus.value
  }
  return { first, focus, startAt }
}

export const isFull = ({ appointNum, limitTotal }: RosterSlot) => appointNum >= limitTotal
export const canBeHad = (slot: RosterSlot) => timeStamp(slot.endTime) > presentMoment() && !isFull(slot)
