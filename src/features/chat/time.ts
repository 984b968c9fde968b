// Chat times are texts on the server's clock, "2024-03-05 07:08:09", which sort as they stand.
import { dateTime, timeStamp } from '@/common/dates'

export const DAY = 86_400_000

export const getCurrentTime = (ms?: number) => dateTime(ms)
/** From when on history is asked for that goes up to a message: others may have spoken in the same second. */
export const justBefore = (time: string) => time && getCurrentTime(timeStamp(time) - 1000)
/** A push may bring its time in any form. */
export const timeFormatSeconds = (value?: string | number) => dateTime(value || '') || dateTime()

function partsOf(time: string) {
  const [year = '', month = '', day = '', hour = '', minute = ''] = time.split(/[- :]/)
  return { year, month, day, hour, minute }
}

const periodOf = (hour: number) => (hour <= 10 ? '早上' : hour <= 14 ? '中午' : hour <= 18 ? '下午' : '晚上')

/** Above a message. */
export function timeOfMessage(time: string, now = getCurrentTime()) {
  const { year, month, day, hour, minute } = partsOf(time)
  const clock = `${hour}:${minute}`
  if (time.slice(0, 7) !== now.slice(0, 7)) return `${year}年${month}月${day}日 ${clock}`
  const daysAgo = Number(partsOf(now).day) - Number(day)
  if (daysAgo === 1) return `昨天 ${clock}`
  return `${daysAgo ? `${month}月${day}日` : ''}${periodOf(Number(hour))} ${clock}`
}

/** In the row of a circle. */
export function formatTime(time: string, now = getCurrentTime()) {
  const { month, day, hour, minute } = partsOf(time)
  const clock = `${Number(hour) > 12 ? `下午 ${Number(hour) - 12}` : `上午 ${hour}`}:${minute}`
  if (time.startsWith(now.slice(0, 10))) return clock
  return time.startsWith(getCurrentTime(timeStamp(now) - DAY).slice(0, 10)) ? `昨天 ${clock}` : `${month}月${day}日`
}

/** On a circle's notification. */
export function timeChange(time: string) {
  const { year, month, day } = partsOf(time)
  return `${year}-${month}-${Number(day)} `
}

/** The length of a video: "1:05". In seconds, or written out already. */
export function duration(length: number | string) {
  const seconds = Number(length)
  if (Number.isNaN(seconds)) return String(length)
  return `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`
}
