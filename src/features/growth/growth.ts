import type { GrowthLevel } from '@/api/gradeApi'
import { orDash, type Amount } from '@/common/money'

/** `gap` stands around the number. */
export const distance = ({ nextGradeName, subGradeNum }: GrowthLevel, gap = '') =>
  nextGradeName ? `还差${gap}${orDash(subGradeNum)}${gap}成长值升级为${nextGradeName}` : '太棒了，您已达到最高等级'

/** How much of the bar is filled, from 0 to 1. */
export const share = (nowD: number, sumD: number) => (sumD > 0 ? Math.min(1, Math.max(0, nowD / sumD || 0)) : 0)

export function amountText(amount: Amount) {
  if (orDash(amount) === '--') return '--'
  const whole = Math.sign(Number(amount)) * Math.round(Math.abs(Number(amount)))
  return `${Number(amount) > 0 ? '+' : ''}${whole}`
}

/** Keeps the line breaks and blanks that an editor typed; tags stay as they are. */
export const keepWhiteSpace = (html: string) =>
  html.replace(
    /(<[a-z/!][^>]*>)|\r?\n|\s/gi,
    (found, tag?: string) => tag ?? (found.endsWith('\n') ? '<br/>' : '&nbsp;'),
  )
