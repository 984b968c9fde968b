import { timeFormat } from '@/common/dates'

// Dates as the pickers turn them: "2024-03-05", "07:08", or both with a blank between.

export type DateMode = 'date' | 'month' | 'time' | 'datetime'
type Day = [year: number, month: number, day: number]

const two = (n: number) => String(n).padStart(2, '0')
const numbers = (text: string) => (text.match(/\d+/g) ?? []).map(Number)
const upTo = (from: number, to: number) => Array.from({ length: Math.max(0, to - from + 1) }, (_, i) => from + i)
const lastDay = (year: number, month: number) => new Date(year, month, 0).getDate()

/** What the text doesn't say is taken from today. */
function dayOf(text: string) {
  const said = numbers(text)
  return [...said, ...numbers(timeFormat()).slice(said.length)].slice(0, 3) as Day
}

/** The nearest date between `from` and `to` that exists: 31 April is the 30th. */
function settleDate([year, month, day]: Day, from: string, to: string) {
  const date = `${year}-${two(month)}-${two(Math.min(day, lastDay(year, month)))}`
  return date < from ? from : date > to ? to : date
}

/** The years, months and days to choose from while `date` is chosen. */
function days(date: string, from: string, to: string) {
  const [year, month] = dayOf(date)
  const [firstYear, firstMonth, firstDay] = dayOf(from)
  const [endYear, endMonth, endDay] = dayOf(to)
  return [
    upTo(firstYear, endYear),
    upTo(year === firstYear ? firstMonth : 1, year === endYear ? endMonth : 12),
    upTo(
      year === firstYear && month === firstMonth ? firstDay : 1,
      year === endYear && month === endMonth ? endDay : lastDay(year, month),
    ),
  ]
}

const UNITS = ['年', '月', '日', '时', '分']
const SHOWN = { date: [0, 3], month: [0, 2], time: [3, 5], datetime: [0, 5] }

/** The wheels for a text, the numbers that stand in their band, and the text for other numbers. */
export function dateWheels(text: string, mode: DateMode, from: string, to: string) {
  const [day = '', time = ''] = mode === 'time' ? ['', text] : text.split(' ')
  const date = settleDate(dayOf(day), from, to)
  const [hour = 0, minute = 0] = numbers(time)
  const chosen = [...dayOf(date), hour, minute]
  const [first, end] = SHOWN[mode]
  const columns = [...days(date, from, to), upTo(0, 23), upTo(0, 59)]
  return {
    wheels: columns
      .map((column, at) => ({
        label: UNITS[at]!,
        options: column.map((value) => ({ text: `${value}${UNITS[at]}`, value })),
      }))
      .slice(first, end),
    values: chosen.slice(first, end),
    turned(values: readonly number[]) {
      const [year, month, day, ...clock] = chosen.toSpliced(first!, values.length, ...values) as [
        ...Day,
        number,
        number,
      ]
      const newDate = settleDate([year, month, day], from, to)
      const newTime = clock.map(two).join(':')
      return { date: newDate, month: newDate, time: newTime, datetime: `${newDate} ${newTime}` }[mode]
    },
  }
}

/** The range to report, or why there is none. By month only the months count. */
export function checkRange(start: string, end: string, byMonth: boolean, whole = false) {
  if (!numbers(end).length) return { error: '结束日期不能为空' }
  const length = byMonth ? 7 : 10
  const range = { start: start.slice(0, length), end: end.slice(0, length) }
  return range.start > range.end ? { error: whole ? '结束日期不能小于开始日期' : '开始日期不能大于结束日期' } : range
}
