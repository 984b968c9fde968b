// The help centre, work orders, and the tickets of the older helpdesk.
import { endpoint, fileEndpoint, type Id, type Page } from '@/common/endpoint'

export interface Named {
  id: Id
  name: string
}
export interface HelpClass {
  name: string
  /** By which its documents are asked for, where it has no sub-classes. Not every server tells it. */
  id?: Id
  /** Its sub-classes. Servers have other names for this list: `namedList()` finds it by what it holds. */
  children?: Named[]
}
export interface HelpTitle {
  id: Id
  title: string
}
export interface HelpResource {
  fileName: string
  /** In bytes. */
  fileSize: number
  format: string
  url: string
  /** Set for a picture. */
  Img?: boolean
}
export interface HelpDocument extends HelpTitle {
  content: string
  documentResources?: HelpResource[]
  documentLinks?: { id: Id; linkName: string; url: string }[]
}
type Paging = { page: number; limit: number }

export const contentGetHotWordsList = endpoint<void, Named[]>('GET /content/feedback-hot-words/getHotWordsList')
export const contentSearchTitle = endpoint<Paging & { q: string }, Page<HelpTitle>>(
  'GET /content/feedback-help-document/search/title',
  { quiet: true },
)
export const searchList = contentSearchTitle
/** Looks in titles, too, and passes over blanks: `q` has none, also where it's a title that was tapped. */
export const contentSearchContent = endpoint<Paging & { q: string }, Page<HelpTitle>>(
  'GET /content/feedback-help-document/search/content',
)
export const contentGetClassifyList = endpoint<void, HelpClass[]>('GET /content/feedback-classify/getClassifyList')
/** What is often asked beside this document. */
export const contentGetFaqList = endpoint<{ id: Id }, HelpTitle[]>('GET /content/feedback-help-document/getFaqList', {
  quiet: true,
})
export const contentPage = endpoint<Paging & { classifyId: Id }, Page<HelpTitle>>(
  'GET /content/feedback-help-document/page',
)
export const getHelpSearch = endpoint<{ keyword: string }, unknown>(
  'GET /content/feedback-help-document/search/:keyword',
)
export const gethHelpDetail = endpoint<{ id: Id }, HelpDocument>('GET /content/feedback-help-document/:id')

export interface WorkOrderRequest {
  /** `content` begins with it. Not so in a report of a post: there only `subject` says which post. */
  subject: string
  content: string
  /** The name of the type, or 举报 for a report of a post, which `getworkOrderQuestions` needn't name. */
  agent_group_name: string
  /** Pictures, joined by ",". */
  url: string
}
export interface WorkOrder {
  ticketId: Id
  /** 0 new, 1 answered, 2 solved. */
  status: number
  /** As `agent_group_name` was sent: by this and `content` the app finds one whose answer got lost. */
  type: string
  /** Exactly as it was sent. */
  content: string
  createTime: string
}
export interface WorkOrderReply {
  /** The user's replies are text, customer service's HTML. */
  fromUser: boolean
  content: string
  url: string
  createTime: string
}
export interface WorkOrderDetail extends WorkOrder {
  url: string
  /** 1 satisfied, 2 dissatisfied. */
  satisfaction?: number
  score?: number
  /** The oldest first. */
  replies: WorkOrderReply[]
}

/** @own */
export const getworkOrderQuestions = endpoint<void, Named[]>('GET /user/new-work-order/questions')
/** @own */
export const submitWorkOrder = endpoint<WorkOrderRequest, void>('POST /user/new-work-order')
/** `status` 0 all, 1 in progress, 2 solved; `type` is a name. `content` is looked for in the texts and the numbers. @own */
export const getWorkOrderDetails = endpoint<
  Paging & { type: string; content: string; status: number },
  Page<WorkOrder>
>('GET /user/new-work-order/page')
/** Marks its answers as read. @own */
export const readWorkOrder = endpoint<{ ticketId: Id }, WorkOrderDetail>('GET /user/new-work-order/ticket/:ticketId')
/** Comes for a solved one, too, until that has a `satisfaction`. @own */
export const replyToWorkOrder = endpoint<{ ticketId: Id; content: string; url: string }, void>(
  'POST /user/new-work-order/:ticketId/reply',
)
export const uploadWorkOrderPicture = fileEndpoint<void, string>('POST /user/new-work-order/upload')
/** `satisfaction` 1 satisfied, 2 dissatisfied. @own */
export const rateWorkOrder = endpoint<{ ticketId: Id; satisfaction: number }, void>(
  'POST /user/new-work-order/:ticketId/satisfaction',
)
/** @own */
export const readall = endpoint<void, void>('PUT /user/work-order/read-all', { changes: false, aside: true })

export type TicketStatus = 'new' | 'open' | 'pending' | 'solved' | 'closed'
interface TicketHead {
  status: TicketStatus
  /** That with the key "field_8476" says what it is about. */
  customFields: { key: string; value: string }[]
}
/** In the list of those that are answered here. */
export interface Ticket extends TicketHead {
  id: Id
  description: string
  createdAt: string
  /** 0: it has a reply that the user hasn't read. */
  red: number
}
/** In the list of the older ones. */
export interface OlderTicket extends Pick<Ticket, 'id' | 'status' | 'description' | 'createdAt'> {
  title: string
  updatedAt: string
  latestComment: string
}
/** Its number stands in the address that leads to it. */
export interface TicketDetail extends TicketHead {
  title: string
  requesterId: Id
  assigneeId: Id
  groupId: Id
  userId: Id
  /** 0 not rated, 5 satisfied, 1 dissatisfied. */
  score: number
}
export interface TicketComment {
  htmlContent: string
  /** A picture stands as "[图片]". */
  content: string
  authorId: Id
  createdAt: string
  listAttachments: { content_url: string }[]
}
export type TicketFilter = 'all' | 'open' | 'solved'

/** The user's work orders in the older helpdesk's words, by pages: only an empty one ends the list. @own */
export const getWorkOrderTickets = endpoint<Paging & { phone: string; status: TicketFilter }, Ticket[]>(
  'GET /user/new-work-order/tickets',
)
/** @own */
export const outdatedGetworkOrderQuestions = endpoint<void, Named[]>('GET /user/work-order/questions')
/**
 * `feedbackType` is a name; `content` is looked for in the texts and the numbers. By pages: only an empty one ends the list.
 * @own
 */
export const outdatedGetWorkOrderList = endpoint<
  Paging & { content: string; feedbackType: string; phone: string; status: 'all' },
  OlderTicket[]
>('GET /user/work-order/list')
/** `commentDetailsList`: the oldest first, which is the user's question. @own */
export const outdatedGetWorkOrderDetails = endpoint<
  { id: Id; phone: string },
  { workOrderDetails: TicketDetail; commentDetailsList: TicketComment[] }
>('GET /user/work-order/details')
/** @own */
export const outdatedSubmitWorkOrder = endpoint<
  { id: Id; phone: string; request: { comment: { content: string; uploads: string[] } } },
  void
>('POST /user/work-order/comment')
/** A comment takes the token. */
export const outdatedUploadPicture = fileEndpoint<void, { data: { content_url: string; token: string } }>(
  'POST /user/work-order/upload',
)
/** `score` 5 satisfied, 1 dissatisfied. @own */
export const outdatedGetEvaluation = endpoint<
  { ticketId: Id; phone: string; assigneeId: Id; groupId: Id; satisfaction: { score: number; content: string } },
  void
>('POST /user/work-order/evaluation')
