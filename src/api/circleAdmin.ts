// Keeping one circle: its profile, members, notices, word lists and history.
import { endpoint, fileEndpoint, type Id, type Page } from '@/common/endpoint'
import type { MessageBody } from './chat'

/** `isMaster`. */
export const ORDINARY = 0
export const ADMIN = 1
export const OWNER = 2
/** `searchType` of the history. */
export const FILES_ONLY = 4
/** `userApplyType` of somebody who hasn't answered an invitation yet. */
export const INVITED = 1

export const uploadLogo = fileEndpoint<void, string>('POST /chat/chat/chat-group-info/upload')
export const uploadNoticePicture = fileEndpoint<void, string>('POST /chat/chat/chat-group-notice/upload')

export interface CircleProfile {
  groupName: string
  groupLogoPic: string
  introduction: string
}
export interface CircleRules {
  /** 0: the owner's team joins by itself. */
  userAddAuto: number
  /** 0: requests to join need no review. */
  joinApply: number
  /** 1: only owner and administrators may speak. */
  groupLimit: number
}
export interface CircleDetail extends CircleProfile, CircleRules {
  id: Id
  brandId: Id
  groupType: number
  isMaster: number
  /** 1: no notifications. */
  disturbFlag: number
  /** So many administrators at most. */
  adminCount: number
}
export interface ChatUser {
  userId: Id
  nickName: string
  avatar: string
}
export interface Listed {
  id: Id
  chatGroupId: Id
  userClientIdBindResp: ChatUser
}
export interface Member extends Listed {
  isMaster: number
  userLimit: number
  estoppelEndTime: string | null
}
export interface Invitable extends Listed {
  userApplyType: number
}
export interface MemberChange {
  isMaster?: number
  userLimit?: number
  /** For how long: 1 five minutes, 2 an hour, 3 a day, 4 seven days, 5 thirty days. */
  estoppelType?: number
  deviceType?: string
}
export interface LetterGroup {
  label: string
  children: Member[]
}
export interface Notice extends Listed {
  noticeContext: string
  noticePic: string
  isTop: number
  createTime: string
  updateTime: string
}
/** A message as a search finds it. */
export type MessageRecord = Pick<
  MessageBody,
  'sendMsgType' | 'showContext' | 'msgPropertyType' | 'msgPropertyUrl' | 'fileName' | 'fileSize' | 'voiceTime'
> & {
  id: Id
  /** As it's shown: "01:05". */
  videoTime?: string
  receiveUserId: Id
  /** The sender. */
  pushUserId?: Id
  nickName: string
  avatar: string
  sendTime: string
}
export interface MediaMonth {
  month: string
  days: MessageRecord[]
}

interface In {
  chatGroupId: Id
}
interface Paging {
  page: number
  limit: number
}
/** `isMaster` 1 means the owner too. */
interface MemberFilter extends In {
  isMaster?: number
  userLimit?: number
  nickName?: string
}

export const chatGroupDetail = endpoint<{ id: Id }, CircleDetail>('GET /chat/chat/chat-group-info/detail/:id')
export const chatGroupDetailJoinClub = endpoint<{ id: Id }, Pick<CircleProfile, 'groupName' | 'groupLogoPic'>>(
  'GET /chat/chat/chat-group-info/detail/v2/:id?type=1',
)
export const updateInfo = endpoint<{ id: Id; deviceType?: string } & Partial<CircleProfile & CircleRules>, void>(
  'POST /chat/chat/chat-group-info/updateInfo',
)
export const updateDisturbFlag = endpoint<{ id: Id; disturbFlag: number }, void>(
  'POST /chat/chat/chat-group-info/updateDisturbFlag',
)

export type Me = Pick<Member, 'isMaster' | 'userClientIdBindResp'>
export const getCurrentUser = endpoint<In, Me>('GET /chat/chat/chat-group-user/getCurrentUser')
export const getChatUserPage = endpoint<Pick<MemberFilter, 'chatGroupId' | 'isMaster'> & Paging, Page<Member>>(
  'GET /chat/chat/chat-group-user/getChatUserPage',
)
export const getChatUserList = endpoint<MemberFilter, Member[]>('GET /chat/chat/chat-group-user/getChatUserList')
export const getChatUserGroup = endpoint<{ receiveUserId: Id; nickName?: string }, LetterGroup[]>(
  'GET /chat/chat/chat-group-user/getChatUserGroup',
)
export const getInvitableUserList = endpoint<In & { nickName: string }, Invitable[]>(
  'GET /chat/chat/chat-group-user/getInvitableUserList',
)
export const inviteUser = endpoint<(In & { userId: Id })[], void>('POST /chat/chat/chat-group-user/inviteUser')
export const updateChatUser = endpoint<(In & MemberChange & { id: Id; userId: Id })[], void>(
  'POST /chat/chat/chat-group-user/updateChatUser',
)
export const deleteChatUser = endpoint<In & { userId: Id; id: Id }, void>(
  'POST /chat/chat/chat-group-user/deleteChatUser?chatGroupId&userId&id',
  { removes: true },
)
/**
 * Leaves the circle.
 *
 * With its owner a circle of brand 10001 ends. In any other the next administrator takes over, or the next member.
 */
export const exitChatGroup = endpoint<In, void>('GET /chat/chat/chat-group-user/exitChatGroup', { removes: true })
/** `data.code` 0: not a member yet. */
export const checkJoinChatGroup = endpoint<In, { code: string }>('GET /chat/chat/chat-group-user/checkJoinChatGroup')

export const getChatNoticePage = endpoint<In & Paging, Page<Notice>>(
  'GET /chat/chat/chat-group-notice/getChatNoticePage',
)
export const getRecentChatNotice = endpoint<In, Notice | null>('GET /chat/chat/chat-group-notice/getRecentChatNotice')
export const getNoticeDetail = endpoint<{ id: Id }, Notice | null>('GET /chat/chat/chat-group-notice/getNoticeDetail')
export const createNotice = endpoint<In & { noticeContext: string; isTop: number; deviceType: string }, void>(
  'POST /chat/chat/chat-group-notice/createNotice',
)
export const updateNotice = endpoint<{ id: Id; noticeContext: string }, void>(
  'POST /chat/chat/chat-group-notice/updateNotice',
)
export const updateNoticeTop = endpoint<{ id: Id; isTop: number }, void>(
  'POST /chat/chat/chat-group-notice/updateNoticeTop',
)
export const deleteNotice = endpoint<{ id: Id }, void>('POST /chat/chat/chat-group-notice/deleteNotice', {
  removes: true,
})

/** `receiveUserId` is the circle; one of the others selects. */
export interface HistoryFilter {
  receiveUserId: Id
  showContext?: string
  isTop?: number
  searchType?: number
}
export const getChatMsgHistory = endpoint<HistoryFilter & Paging, Page<MessageRecord>>(
  'GET /chat/chat/chat-msg-info/getChatMsgHistory',
)
export const getChatImgHistory = endpoint<{ receiveUserId: Id } & Paging, Page<MediaMonth>>(
  'GET /chat/chat/chat-msg-info/getChatImgHistory',
)
/** When something was said, in whatever form. */
export const getChatMonth = endpoint<{ receiveUserId: Id }, unknown>('GET /chat/chat/chat-msg-info/getChatMonth', {
  aside: true,
})

type Search = In & { searchKey: string }
interface ProhibitedWords {
  id: Id
  prohibitedWordsList: string[]
}
interface ReadDestroyWords {
  id: Id
  readDestroyWordsList: string[]
}
export const getProhibitedWordsList = endpoint<Search, ProhibitedWords>(
  'GET /chat/chat/chat-prohibited-words/getProhibitedWordsList',
)
export const getReadDestroyWordsList = endpoint<Search, ReadDestroyWords>(
  'GET /chat/chat/chat-prohibited-words/getReadDestroyWordsList',
)
export const updateProhibitedWords = endpoint<ProhibitedWords, void>(
  'POST /chat/chat/chat-prohibited-words/updateProhibitedWords',
)
export const updateReadDestroyWords = endpoint<ReadDestroyWords, void>(
  'POST /chat/chat/chat-prohibited-words/updateReadDestroyWords',
)
export const getProhibitedWordsNum = endpoint<In, { prohibitedWordsCount: number; readDestroyWordsCount: number }>(
  'GET /chat/chat/chat-prohibited-words/getProhibitedWordsNum',
)
