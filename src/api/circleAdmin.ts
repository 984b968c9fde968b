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
  /** So many administrators at most, the owner not counted. */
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
  /** 1: muted. */
  userLimit: number
  estoppelEndTime: string | null
}
export interface Invitable extends Listed {
  userApplyType: number
}
export interface MemberChange {
  isMaster?: number
  /** 1 mutes, 0 ends that. */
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
  /** Whole and with its markup, in lists too: else 删除公告 says that somebody has changed it. */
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
interface MemberFilter extends In {
  /** 1: the administrators and the owner, 0: ordinary members alone. */
  isMaster?: number
  /** 1: who is muted, 0: who isn't. */
  userLimit?: number
  nickName?: string
}

export const chatGroupDetail = endpoint<{ id: Id }, CircleDetail>('GET /chat/chat/chat-group-info/detail/:id')
/** Guests ask, too, from an invitation's link. */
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
/** `data.code` 0: not a member yet, also while his application waits. With any other he reads 进入圈子. */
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

export interface HistoryFilter {
  /** The circle. */
  receiveUserId: Id
  /** Is looked for in texts and in the names of files, never in addresses. */
  showContext?: string
  /** 1: what is pinned. */
  isTop?: number
  /** 4: files. */
  searchType?: number
}
/**
 * What was said since the reader joined; with `isTop` 1 all that is pinned, however old.
 *
 * Without `READDEL`, `NOTICE` and `INFORM` of `chat`, of which only name and time would show.
 */
export const getChatMsgHistory = endpoint<HistoryFilter & Paging, Page<MessageRecord>>(
  'GET /chat/chat/chat-msg-info/getChatMsgHistory',
)
/** Pictures and videos, since the reader joined. */
export const getChatImgHistory = endpoint<{ receiveUserId: Id } & Paging, Page<MediaMonth>>(
  'GET /chat/chat/chat-msg-info/getChatImgHistory',
)
/** The days on which something was said: ["2027-01-03"]. */
export const getChatMonth = endpoint<{ receiveUserId: Id }, string[]>('GET /chat/chat/chat-msg-info/getChatMonth', {
  aside: true,
})

type Search = In & { searchKey: string }
interface ProhibitedWords {
  /** The circle, by which the list is changed: told with an empty one, too. */
  id: Id
  prohibitedWordsList: string[]
}
interface ReadDestroyWords {
  /** The circle, by which the list is changed: told with an empty one, too. */
  id: Id
  readDestroyWordsList: string[]
}
/** As `chatPlatform_keyWordList`, for this circle alone. */
export const getProhibitedWordsList = endpoint<Search, ProhibitedWords>(
  'GET /chat/chat/chat-prohibited-words/getProhibitedWordsList',
)
/** As `chatPlatform_readList`, for this circle alone. */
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
