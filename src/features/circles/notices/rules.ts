import { SCHEDULED, type NoticeForm } from '@/api/chatPlatform'
import { bareText } from '@/common/bareText'

export const LONGEST_NOTICE = 5000

/** A circle's notice counts its entities as they are written. */
export const countedLength = (html: string) => html.replace(/<[^>]*>/g, '').length
export const textLength = (html: string) => bareText(html).length
/** Neither text nor picture. */
export const isBlank = (html: string) => !bareText(html).trim() && !/<img/i.test(html)

export type Hint = 'title' | 'content' | 'start' | 'end'

/** What keeps a platform notice from going on: hints at its fields, and something to say. */
export function problemsOf(
  { noticeTitle, noticeContext, publishType, showBeginTime, showEndTime }: Omit<NoticeForm, 'id'>,
  now: string,
) {
  const scheduled = publishType === SCHEDULED
  const hints: Hint[] = []
  if (!noticeTitle.trim()) hints.push('title')
  if (isBlank(noticeContext)) hints.push('content')
  if (scheduled && !showBeginTime) hints.push('start')
  if (!showEndTime) hints.push('end')
  if (hints.some((hint) => hint !== 'title')) return { hints, toast: '' }
  if (scheduled) return { hints, toast: showBeginTime > showEndTime ? '开始时间不能大于结束时间' : '' }
  return { hints, toast: now > showEndTime ? '结束时间不能小于当前时间' : '' }
}
