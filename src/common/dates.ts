import { presentMoment, ZONE } from '@/platform/clock'

/** Milliseconds since 1970, a date, or a text such as the server's "2024-03-05 07:08:09". */
type Instant = number | string | Date

const two = (value: number) => String(value).padStart(2, '0')

/** The moment that a date-time text of the server names, to be held against presentMoment(). */
export function timeStamp(text: string | number) {
  if (typeof text === 'number') return text
  const zoneless = /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[ T](\d\d?):(\d\d?)(?::(\d\d?)(?:\.\d+)?)?)?$/.exec(
    text?.trim() ?? '',
  )
  // The server may name the instant in milliseconds, which are a text by now.
  if (!zoneless) return new Date(/^\d{12,}$/.test(text) ? Number(text) : text).getTime()
  const [year = 0, month = 0, day, hour = 0, minute, second] = zoneless.slice(1).map((part) => Number(part ?? 0))
  return Date.UTC(year, month - 1, day, hour, minute, second) - ZONE
}

/** Year, month, day, hours, minutes and seconds. A Date comes from a calendar and says itself which day it means. */
function fieldsOf(value: Instant) {
  if (value instanceof Date)
    return [
      value.getFullYear(),
      value.getMonth() + 1,
      value.getDate(),
      value.getHours(),
      value.getMinutes(),
      value.getSeconds(),
    ] as const
  const date = new Date(timeStamp(value) + ZONE)
  return [
    date.getUTCFullYear(),
    date.getUTCMonth() + 1,
    date.getUTCDate(),
    date.getUTCHours(),
    date.getUTCMinutes(),
    date.getUTCSeconds(),
  ] as const
}

/** The server's day, as a calendar of the phone has it. */
export function today() {
  const [year, month, day] = fieldsOf(presentMoment())
  return new Date(year, month - 1, day)
}

/** Now, or the given moment: "2024-03-05 07:08:09", or short "5日07时08分09秒". */
export function dateTime(instant: Instant = presentMoment(), short = false) {
  const [year, month, day, ...time] = fieldsOf(instant)
  if (!year) return ''
  const [hours, minutes, seconds] = time.map(two)
  if (short) return `${day}日${hours}时${minutes}分${seconds}秒`
  return `${year}-${two(month)}-${two(day)} ${hours}:${minutes}:${seconds}`
}

function instantOf(value?: Instant | null): Instant {
  const text = String(value ?? '').trim()
  if (!text) return presentMoment()
  if (/^\d{10}$/.test(text)) return Number(text) * 1000
  return /^\d+$/.test(text) ? Number(text) : value!
}

/** Today, also once another day has begun, or the given moment, in a pattern of y, m (month), d, h, M (minute) and s; ten digits are seconds. */
export function timeFormat(value?: Instant | null, pattern = 'yyyy-mm-dd') {
  const [y, ...rest] = fieldsOf(instantOf(value))
  if (!y) return ''
  const [m, d, h, M, s] = rest.map(two) as [string, string, string, string, string]
  const parts = { y: String(y), m, d, h, M, s }
  return Object.entries(parts).reduce(
    (text, [letter, part]) => text.replace(new RegExp(`${letter}+`), (run) => (run === 'yy' ? part.slice(2) : part)),
    pattern,
  )
}

const DAY = 86400
const HOUR = 3600

/** Days, hours, minutes and seconds, all but the days as two digits. */
export type TimeParts = [days: number, hours: string, minutes: string, seconds: string]

function split(seconds: number): TimeParts {
  return [
    Math.floor(seconds / DAY),
    two(Math.floor((seconds % DAY) / HOUR)),
    two(Math.floor((seconds % HOUR) / 60)),
    two(seconds % 60),
  ]
}

// Rounded before it is split, or half a second of every minute would read "60秒".
const remaining = (start: number, end: number) => split(Math.max(0, Math.round((end - start) / 1000) || 0))
const isOver = (start: number, end: number) => !(end - start >= 1000)

const countDown = ([days, hours, minutes, seconds]: TimeParts) =>
  `${days ? `${days}天` : ''}${hours}时${minutes}分${seconds}秒`

/** A duration without the units that are zero: "1天05秒". */
export function transTime(duration: number) {
  const [days, hours, minutes, seconds] = split(Math.max(0, Math.floor(duration / 1000)))
  return `${days ? `${days}天` : ''}${hours === '00' ? '' : `${hours}时`}${minutes === '00' ? '' : `${minutes}分`}${seconds}秒`
}

// The count-downs from `start` to `end`: 0 once the time is over, else a text, or the parts when asked for.

export function differenceTime(start: number, end: number, asParts: true): TimeParts
export function differenceTime(start: number, end: number, asParts?: false): string | 0
export function differenceTime(start: number, end: number, asParts = false) {
  const parts = remaining(start, end)
  if (asParts) return parts
  return end >= start ? countDown(parts) : 0
}

export function differenceTimeDetail(start: number, end: number, asParts: true): TimeParts | 0
export function differenceTimeDetail(start: number, end: number, asParts?: false): string | 0
export function differenceTimeDetail(start: number, end: number, asParts = false) {
  if (isOver(start, end)) return 0
  const parts = remaining(start, end)
  return asParts ? parts : countDown(parts)
}

/** Without the units that are zero and follow none above zero. */
export function differenceTimePoppetTest(start: number, end: number) {
  if (isOver(start, end)) return 0
  const [days, hours, minutes, seconds] = remaining(start, end)
  const hasHours = hours !== '00'
  return `${days ? `${days}天` : ''}${days || hasHours ? `${hours}时` : ''}${hasHours || minutes !== '00' ? `${minutes}分` : ''}${seconds}秒`
}

/** Visits are told to the minute: "2026-12-28 19:00~20:00". */
export const toMinutes = (time: string | null | undefined) => (time ?? '').replace(/(\d\d:\d\d):\d\d/g, '$1')

/** The server's time as people say it: "今天 17:00", "1月7日 17:00~18:00"; of a former year with that year. */
export function withDay(time: string) {
  const [date, ...clock] = time.split(' ') as [string, ...string[]]
  const [year, month, day] = date.split('-').map(Number)
  if (!day) return time
  const near = { [timeFormat()]: '今天', [timeFormat(presentMoment() + DAY * 1000)]: '明天' }[date]
  return [near ?? `${date < timeFormat().slice(0, 4) ? `${year}年` : ''}${month}月${day}日`, ...clock].join(' ')
}

/** Records from the latest on, under the month they belong to: "2026-12". */
export function byMonth<R extends { createTime: string }>(records: R[]) {
  const months = new Map<string, R[]>()
  for (const record of records) {
    const month = record.createTime.slice(0, 7)
    months.set(month, [...(months.get(month) ?? []), record])
  }
  return [...months]
}
