// Reading work orders, and the older helpdesk's tickets.
import type { TicketComment, TicketDetail, WorkOrderDetail } from '@/api/feedback'
import type { Page, Reply } from '@/common/endpoint'
import { takePictures } from '@/common/richText'
import { splitList } from '@/common/util'

const SATISFIED = 1
const DISSATISFIED = 2
export const evaluationOptions = [
  { name: '满意', satisfaction: SATISFIED, score: 5, icon: 'satisfied' },
  { name: '不满意', satisfaction: DISSATISFIED, score: 1, icon: 'dissatisfied' },
] as const
export type Evaluation = (typeof evaluationOptions)[number]

/**
 * Compared as strings, so 0 and "0" count alike; a status outside this list is not in progress.
 */
export const inProgress = (status: number | string) => ['0', '1', 'new', 'open', 'pending'].includes(String(status))
export const subjectOf = ({ customFields }: Pick<TicketDetail, 'customFields'>) =>
  customFields?.findLast(({ key }) => key === 'field_8476')?.value ?? ''

/** The helpdesk tells no total: its lists end with a page that brings nothing new. */
export const asPage = <T>({ data, ...reply }: Reply<T[]>): Reply<Page<T>> => ({
  ...reply,
  data: { records: data ?? [], total: Infinity },
})

/**
 * The ampersand has to go first: replaced last, it would turn a fresh "&lt;" into "&amp;lt;".
 */
const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')
const withBreaks = (html: string) => html.replace(/\r?\n/g, '<br />')

/** A plain text as markup, with its web addresses as links. */
export const urlFn = (text: string) =>
  withBreaks(
    text
      .split(/(https?:\/\/[\w=?./&-]+)/)
      .map((part, at) => (at % 2 ? `<a href="${escaped(part)}">${escaped(part)}</a>` : escaped(part)))
      .join(''),
  )

/**
 * The common shape of work orders and tickets. `key` is just the position in the list, and `html`
 * is markup, so plain text must go through urlFn first.
 */
export interface Line {
  key: number
  own: boolean
  time: string
  html: string
  pictures: string[]
}

/**
 * The order itself becomes the first line, as the user's own, ahead of its replies. What the user
 * wrote is plain text and gets escaped; the other replies are taken as markup, with their pictures
 * split off.
 */
export const workOrderLines = (order: WorkOrderDetail): Line[] =>
  [{ ...order, fromUser: true }, ...order.replies].map(({ fromUser, content, url, createTime }, key) => {
    const { html, pictures } = fromUser ? { html: urlFn(content), pictures: [] } : takePictures(withBreaks(content))
    return { key, own: fromUser, time: createTime, html, pictures: [...pictures, ...splitList(url)] }
  })

/**
 * Here `content` gives the text and `htmlContent` only its pictures, which stand before the
 * attachments. Ids are compared as strings, so 7 and "7" are the same author.
 */
export const ticketLines = ({ requesterId, userId }: TicketDetail, comments: TicketComment[]): Line[] =>
  comments.map(({ authorId, createdAt, content, htmlContent, listAttachments }, key) => ({
    key,
    own: [requesterId, userId].map(String).includes(String(authorId)),
    time: createdAt,
    html: urlFn(content.replaceAll('[图片]', ' ').trim()),
    pictures: [...takePictures(htmlContent).pictures, ...(listAttachments ?? []).map(({ content_url }) => content_url)],
  }))
