import { bareEndpoint, endpoint, type Id, type Page } from '@/common/endpoint'

export { messageAllCount } from './home'

/** An article of the news section. */
export interface HotInfo {
  id: Id
  title: string
  description: string
  coverPic: string
  publishTime: string
}
export interface HotInfoDetail extends Omit<HotInfo, 'id'> {
  content: string
  createTime: string
  img: string
}

export interface NoticeClass {
  id: Id
  name: string
}
/** A notice of the platform; `introduction` and `content` are HTML. */
export interface PlatformNotice {
  id: Id
  title: string
  introduction: string
  publishTime: string
}
export interface PlatformNoticeDetail extends Omit<PlatformNotice, 'id'> {
  content: string
  img: string
}

/** A message that was pushed to the user. */
export interface PushMessage {
  id: Id
  title: string
  createTime: string
  content: string
  haveRead: number
}

export const newsOfHome = endpoint<void, HotInfo[]>('GET /mall/content/hot-info/getHotInfoList', { quiet: true })
export const getHotInfo = endpoint<{ page: number; limit: number }, Page<HotInfo>>('GET /content/hot-info/page', {
  auth: 'none',
})
export const getHotInfoDetail = endpoint<{ id: Id }, HotInfoDetail | null>('GET /content/hot-info/:id', {
  auth: 'none',
})

export const platformPage = endpoint<{ page: number; limit: number; type?: Id }, Page<PlatformNotice>>(
  'GET /content/proclamation/platformPage',
  { auth: 'none' },
)
export const platformPageList = endpoint<void, NoticeClass[]>('GET /mall/content/proclamation-classify/list')
export const platformPageClassify = endpoint<{ page: number; limit: number; classId: Id }, Page<PlatformNotice>>(
  'GET /mall/content/proclamation-classify/page',
)
/** Without `data` the user may not see the notice. */
export const platformPageDatails = endpoint<{ id: Id }, PlatformNoticeDetail | null>('GET /content/proclamation/:id')

export const relationClientid = endpoint<{ userId: Id; clientId: string }, void>('POST /user/app-push-relation', {
  aside: true,
})
export const syncClinetId = endpoint<{ userClientId: string }, void>('GET /chat/chat/user/clinetId/checkUser', {
  quiet: true,
})
export const getMessageList = endpoint<
  {
    page: number
    limit: number
    /** 2: what concerns the account. */
    type?: number
  },
  Page<PushMessage>
>('GET /user/app-push-message/page')
export const sysNoticeList = getMessageList
export const getMessageDetails = endpoint<{ id: Id }, PushMessage>('GET /user/app-push-message/:id')
export const modifyMessageState = endpoint<{ id: Id }, void>('PUT /user/app-push-message/:id')
export const deleteMessage = endpoint<{ id: Id }, void>('DELETE /user/app-push-message/:id')
/** How many are unread of what the circles' page of messages lists: replies, notices, answers to work orders, private chats. */
export const isHaveMessage = endpoint<void, number>('GET /user/app-push-message/haveRead', { aside: true })
export const circleMessageUnRead = isHaveMessage
/** 0: a work order has an answer that the user hasn't read. */
export const feedbackAllRed = endpoint<void, number>('GET /user/work-order/red-point', { aside: true })
export const userUnreadnum = endpoint<void, number>('GET /user/work-order/unread-num', { aside: true })

/** Answers a setting itself; its `value` is HTML. */
export const getEquityDescribe = bareEndpoint<void, { value: string }>('GET /content/backend-configs/getEquityDescribe')
