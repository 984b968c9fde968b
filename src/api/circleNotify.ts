// Requests to join a circle, invitations, and word of who came and went.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { ChatUser, CircleProfile } from './circleAdmin'

/** `handlerType`; `WAITING` only filters. */
export const APPLICATION = 1
export const INVITATION = 2
export const CAME = 3
export const LEFT = 4
export const OUTCOME = 5
export const WAITING = 10
/** `handlerStatus`. */
export const OPEN = 0
export const AGREED = 1
export const REFUSED = 2
export const LAPSED = 3

interface Notified {
  handlerType: number
  handlerStatus: number
  /** A whole sentence, such as 林晓月退出了圈子. It's shown with all kinds but `APPLICATION`. */
  context: string
  /** With `LEFT`: when he left. */
  updateTime: string
}
type Person = Pick<ChatUser, 'nickName' | 'avatar'>
/** Its name and picture are the applicant's, the inviter's, or theirs who decided; with `LEFT` theirs who removed him, else empty. */
export type CircleNotification = Notified &
  Person & {
    id: Id
    groupName: string
    chatGroupInfoResp: Pick<CircleProfile, 'groupLogoPic'> | null
    /** With `CAME`: when he joined. */
    handlerTime: string
  }
export type NotificationDetail = Notified & {
  chatGroupId: Id
  /** Whom it concerns. */
  userId: Id
  /** As the name and picture of `CircleNotification`. */
  userClientIdBindResp: Person | null
  chatGroupInfoResp: CircleProfile | null
}
/** Somebody asks to be let into a circle. */
export interface JoinRequest {
  id: Id
  chatGroupId: Id
  handlerType: number
  handlerStatus: number
  applyTime: string
  userClientIdBindResp: Person | null
}
interface Paging {
  page: number
  limit: number
}
interface OfKind {
  handlerType: number | ''
}

/** What is new in the user's circles; it's read now. */
export const getMyNotifyList = endpoint<OfKind & Paging, Page<CircleNotification>>(
  'GET /chat/chat/chat-group-notify/getMyNotifyList',
)
/** How many are unread. */
export const getMyNotifyNum = endpoint<void, number>('GET /chat/chat/chat-group-notify/getMyNotifyNum', { aside: true })
export const getNeedApplyNum = endpoint<void, number>('GET /chat/chat/chat-group-notify/getNeedApplyNum', {
  quiet: true,
})
export const getNotifyDetail = endpoint<{ id: Id }, NotificationDetail>(
  'GET /chat/chat/chat-group-notify/getNotifyDetail',
)
/** Removes all of a kind. */
export const clearNotify = endpoint<OfKind, void>('GET /chat/chat/chat-group-notify/clearNotify', { changes: true })
export const deleteNotify = endpoint<{ id: Id }, void>('POST /chat/chat/chat-group-notify/deleteNotify', {
  removes: true,
})
export const agreeOrRefuseJoin = endpoint<
  { id: Id; chatGroupId: Id; handlerType: number; handlerStatus: number; userId?: Id },
  void
>('POST /chat/chat/chat-group-notify/agreeOrRefuseJoin')
export const getApplyJoinNum = endpoint<{ chatGroupId: Id }, number>('GET /chat/chat/chat-group-notify/getApplyJoinNum')
export const getNotifyPage = endpoint<{ chatGroupId: Id } & Paging, Page<JoinRequest>>(
  'GET /chat/chat/chat-group-notify/getNotifyPage',
)
