// One-to-one chat, and what the circles tell a user of their posts and comments. The server knows the user by the login.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Paging, SystemAbout } from './messages'

export interface ChatInfo {
  toUserId: Id
  toUserName: string
  toUserAvatar: string
  /** The user follows the other. */
  attention: boolean
  /** The user has the other on the blacklist. */
  screen: boolean
  /** And the other way round. */
  otherScreen: boolean
}
export interface PrivateMessage {
  id: Id
  content: string
  createTime: string
  fromUserId: Id
  toUserId: Id
  /** 0: text. */
  type: number
}
type With = { otherId: Id }

/** @own */
export const chatInfo = endpoint<With, ChatInfo>('GET /circle/message/chatInfo/:otherId')
/** The whole conversation, the oldest first; it's read now. @own */
export const getMsg = endpoint<With, PrivateMessage[]>('GET /circle/message/list/:otherId')
/** What came after `lastId`; it's read now. @own */
export const getNewMsg = endpoint<With & { lastId: Id }, PrivateMessage[]>('GET /circle/message/list/:otherId/0', {
  quiet: true,
})
/** The message, if the server tells it. @own */
export const sendMsg = endpoint<{ content: string; type: 0; toUserId: Id }, PrivateMessage | null>(
  'POST /circle/message',
)
export const messageDelMessage = endpoint<{ id: Id }, void>('GET /circle/message/delMessage/:id', { removes: true })
/** "topStatus" 1 pins the conversation, 0 unpins it; "status" 3 takes it out of the list. @own */
export const setMsg = endpoint<With & { field: 'topStatus' | 'status'; value: number }, void>(
  'PUT /circle/message/set/:otherId',
)
/** `delFlag` 0 puts somebody on the blacklist, 1 takes them off. @own */
export const msgNoShow = endpoint<{ blackUserId: Id; type: 1; delFlag: 0 | 1 }, void>('POST /circle/message/blacklist')

export interface CircleNotice extends Pick<SystemAbout, 'contentType' | 'processType'> {
  id: Id
  title: string
  content: string
  createTime: string
  /** 0 a circle, 1 the testing community, 99 the farm. */
  origin: number
  /** In the community: 0 a proposal, 1 a project, 2 a project's post. */
  quilloOrigin?: number
  reportTypesStr?: string
  reason?: string
  contentDynamicId?: Id
  contentProjectId?: Id
  contentProposalId?: Id
  contentCommentId?: Id
  userId: Id
  phone?: string
}
export interface WorkOrderNotice {
  ticketId: Id
  createTime: string
  description: string
  latestComment?: string
}

/** @own */
export const sysNoticeListv2 = endpoint<Paging, Page<CircleNotice>>('GET /circle/message/notices/circles')
/** @own */
export const workOrderNotices = endpoint<Paging, Page<WorkOrderNotice>>('GET /circle/message/notices/work-orders')
/** @own */
export const systemMsgRead = endpoint<{ type: 1 }, void>('PUT /circle/message/system-read/:type', { aside: true })
/** @own */
export const replyRead = endpoint<void, void>('PUT /circle/message/reply-read', { aside: true })
