// The days of the traditional calendar, beside the others.
const chinese = new Intl.DateTimeFormat('zh-CN-u-ca-chinese', { month: 'long', day: 'numeric' })
const DIGITS = '十一二三四五六七八九'

/** "初二" … "三十"; a month's first day bears the month's name. */
export function lunarDay(date: Date) {
  const parts = chinese.formatToParts(date)
  const part = (name: string) => parts.find(({ type }) => type === name)?.value ?? ''
  const day = Number(part('day'))
  if (day === 1) return part('month')
  // Some browsers write the day out themselves.
  if (!day) return part('day') === '初一' ? part('month') : part('day')
  return (day === 20 ? '二' : day === 30 ? '三' : '初十廿'[Math.floor((day - 1) / 10)]!) + DIGITS[day % 10]
}
