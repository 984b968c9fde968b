// Bookable times. Nothing of them is kept: they follow from opening hours, room, and the appointments that stand.
import type { RosterDay, RosterSlot, ServiceDay } from '@/api/booking'
import { refuse } from '../refusal'
import { control, records } from '../subject'
import { DAY, dayText, HOUR, timeText } from '../units'
import type { World } from '../world'
import { appointments, isEnded } from './appointments'
import { hoursOf } from './places'
import { serviceById } from './services'

/**
 * The order of the three states matters: serviceDays takes the smallest of a day's slots, so one
 * free slot makes the day free.
 */
export const FREE = 0
export const FULL = 1
const CLOSED = 2
/** How many are served at once, of each kind. */
const ROOM = 2
/**
 * Limits both the days that are listed and how far ahead freeSlot accepts a time.
 */
const MOST_DAYS = 220

/** A time as the app writes it, on a clock in China. */
export const instant = (text: string) =>
  Date.parse(`${text.length > 10 ? text.replace(' ', 'T') : `${text}T00:00:00`}+08:00`)
/**
 * Counts from midnight in China. Adding whole days is exact because the offset is fixed at +08:00.
 */
export const dayAt = (world: World, days: number, hour = 0) => instant(dayText(world.now())) + days * DAY + hour * HOUR
/**
 * Monday's midnight in China is still Sunday 16:00 in UTC, so eight hours are added before asking
 * for the UTC day. Sunday's 0 becomes 7.
 */
export const weekday = (day: number) => new Date(day + 8 * HOUR).getUTCDay() || 7
const standing = (world: World, placeId: number) =>
  appointments(world).filter((one) => one.placeId === placeId && !isEnded(one))

/** Taken by people without the app, as "store type time". */
const filled = records('filledSlots', () => new Set<string>())
control('fill-slot', ({ storeId, type, time }: { storeId: number; type: number; time: string }, world) => {
  // The time is stored as milliseconds because slotsOf looks it up by the same key.
  filled(world).add(`${storeId} ${type} ${instant(time)}`)
  return {}
})

/**
 * Collects the taken times once and returns a function that gives the state of one start. A
 * confirmed time replaces the one first asked for.
 */
function slotsOf(world: World, storeId: number, type: number) {
  const taken = standing(world, storeId)
    .filter(({ serviceId }) => serviceById(serviceId).type === type)
    .map((one) => one.confirmedFor ?? one.from)
  return (at: number) => {
    if (at <= world.now()) return CLOSED
    // Two standing appointments of this type at exactly this start fill it, and so does a mark
    // from fill-slot without any appointment.
    return filled(world).has(`${storeId} ${type} ${at}`) || taken.filter((from) => from === at).length >= ROOM
      ? FULL
      : FREE
  }
}

export function serviceDays(world: World, storeId: number, type: number, lastDay: string): ServiceDay[] {
  const hours = hoursOf(storeId, type)
  if (!hours.length) return []
  const stateAt = slotsOf(world, storeId, type)
  const today = dayAt(world, 0)
  // The last day is included: today gives 1 day, three days ahead gives 4. A past or unreadable
  // last day gives an empty list.
  return Array.from({ length: Math.min((instant(lastDay) - today) / DAY + 1, MOST_DAYS) }, (_, i) => {
    const day = today + i * DAY
    const slots = hours.map((hour) => {
      const serviceDateTime = timeText(day + hour * HOUR)
      return { timeSpot: serviceDateTime.slice(11, 16), serviceStatus: stateAt(day + hour * HOUR), serviceDateTime }
    })
    return {
      serviceDate: dayText(day),
      week: weekday(day),
      serviceStatus: Math.min(...slots.map((slot) => slot.serviceStatus)),
      suspendAppointFlag: 0,
      serviceTimeVOS: slots,
    }
  })
}

/** The slot's start, if it can be had. */
export function freeSlot(world: World, storeId: number, type: number, time: string, code = 1) {
  const at = instant(time)
  // 14:00 gives 14 and can match an opening hour, while 14:20 gives a fraction that no whole hour
  // equals. An unreadable time is NaN, fails the first comparison and ends up closed.
  const offered = at < dayAt(world, MOST_DAYS) && hoursOf(storeId, type).includes((at - instant(dayText(at))) / HOUR)
  const state = offered ? slotsOf(world, storeId, type)(at) : CLOSED
  if (state !== FREE) refuse(state === FULL ? '该时间已约满，请选择其他时间' : '该时间不可预约，请选择其他时间', code)
  return at
}

/**
 * Starting hours; at an hour and a half each, 9:00 ends at 10:30, before the next one begins.
 */
const SHIFTS = [9, 11, 14, 16]
export const SHIFT = 1.5 * HOUR
const ROSTER_ROOM = 3
/** Days from today. */
const AT_HOME = [3, 30] as const

/** Thirty days from tomorrow, without Sundays. A slot's id is its place and its hour. */
export function roster(world: World, placeId: number): RosterDay[] {
  const taken = standing(world, placeId)
  const slot = (at: number): RosterSlot => {
    // Hours since 1970 are about half a million, well below 1e6, so ids of different places don't
    // collide. Changing this formula would cut standing appointments off from their slots.
    const id = placeId * 1e6 + at / HOUR
    return {
      id,
      rosteringDate: dayText(at),
      startTimeStr: timeText(at).slice(11, 16),
      endTimeStr: timeText(at + SHIFT).slice(11, 16),
      endTime: timeText(at + SHIFT),
      appointNum: taken.filter(({ rosteringId }) => rosteringId === id).length,
      limitTotal: ROSTER_ROOM,
    }
  }
  // Thirty days hold four or five Sundays, so 25 or 26 days remain.
  return Array.from({ length: 30 }, (_, i) => dayAt(world, i + 1))
    .filter((day) => weekday(day) !== 7)
    .map((day) => ({ rosteringDate: dayText(day), rosteringVOList: SHIFTS.map((hour) => slot(day + hour * HOUR)) }))
}
/**
 * Gives just the first and the last day; homeDate accepts the days between as well.
 */
export const homeDates = (world: World): RosterDay[] =>
  AT_HOME.map((days) => ({ rosteringDate: dayText(dayAt(world, days)), rosteringVOList: [] }))

export function freeShift(world: World, placeId: number, rosteringId: string | number, code = 1) {
  // Building the roster anew means that an id of a past day, another place or a Sunday isn't
  // found.
  const slot = roster(world, placeId)
    .flatMap((day) => day.rosteringVOList)
    .find(({ id }) => id === Number(rosteringId))
  if (!slot || slot.appointNum >= slot.limitTotal) refuse('该时段已约满或不可预约，请选择其他时间', code)
  // The slot has its full end time but no full start, so the start is reckoned back from the end.
  return instant(slot.endTime) - SHIFT
}
export function homeDate(world: World, date: string, code = 1) {
  const at = instant(date)
  return at >= dayAt(world, AT_HOME[0]) && at <= dayAt(world, AT_HOME[1])
    ? at
    : refuse('该日期不可预约，请选择其他日期', code)
}
