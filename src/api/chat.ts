// Talking in a circle.
// Where a reply has a code of its own in `data`, that came as a number or a text; here it's a text.
import { endpoint, fileEndpoint, type Id } from '@/common/endpoint'

/** `sendMsgType` by the kind's name. */
export const KIND = {
  TEXT: 0,
  IMAGE: 1,
  FILE: 2,
  VIDEO: 3,
  VOICE: 4,
  /**
   * Read once: you make it of a text with a word of `chatPlatform_readList`. `showContext` brings its text, in a push's `payload`, too;
   * a push's `content` and `sendContext` of `circle` never tell it.
   */
  READDEL: 5,
  /** You say it after `circleAdmin_createNotice`: `groupNoticeId` names the notice, `showContext` is its text without markup. */
  NOTICE: 6,
  INFORM: 7,
} as const
export type KindName = keyof typeof KIND

/** `data.code` of a message that wasn't taken; the first two don't say why. */
export const REFUSED = '30002'
export const ALSO_REFUSED = '30007'
export const USER_MUTED = '30008'
export const CIRCLE_MUTED = '30009'

/** `noticeType`. */
export const PLATFORM_NOTICE = 0
export const CIRCLE_NOTICE = 1
export const PINNED_MESSAGE = 2

export interface Uploaded {
  fileUrl: string
  fileIndex: string
  /** From here on only of a video. */
  fileName?: string
  fullPath?: string
  screenShot?: string
}
/** Pictures, videos and documents of a talk. */
export const getUploadId = fileEndpoint<{ fileIndex: string; chatGroupId: Id }, Uploaded>(
  'POST /chat/app/chat/uploadReturnData',
)
/** What is spoken, and the pictures of a circle's notices. */
export const uploadFile = fileEndpoint<void, string>('POST /chat/app/chat/upload')

export interface MessageBody {
  sendMsgType: number
  /** The text, or the address of a file. */
  showContext: string
  /** "txt" for a text: without it the words don't show. Else the file's kind, such as image, video, radio (sound), pdf or other. */
  msgPropertyType: string
  msgPropertyUrl?: string
  fileName?: string
  fileSize?: number
  videoTime?: number
  videoWidth?: number
  videoHeight?: number
  voiceTime?: number
  groupNoticeId?: Id
  /** The sender's own key of a picture, video or document, which comes back unchanged. Texts and voices have none. */
  uploadUUID?: string
}
interface Sent extends MessageBody {
  /** The circle. */
  receiveUserId: Id
  /** Both always 0. */
  sendType: number
  receiveType: number
  /** As the sender's phone states it. */
  sendTime: string
}
/** A message goes out as its sender's phone shows it. */
export interface SentMessage extends Sent {
  chatGroupId: Id
  msgType: KindName
  content: string
  type: 2
  nickName: string
  portrait: string
  showTime: boolean
  loading: boolean
  progress?: number
  master: boolean
  owner: boolean
  deviceType: string
}
export interface ServerMessage extends Sent {
  id: Id
  pushUserId: Id
  pushUserName: string
  avatar: string
}
export interface GroupInfo {
  id: Id
  groupName: string
  groupLogoPic: string
  /** `OFFICIAL` of `circle`. */
  groupType: number
  groupMemberCount: number | null
  /** The user is an administrator. */
  master: boolean
  owner: boolean
  /** 1: the user is muted, until `estoppelEndTime`. */
  userLimit: number
  estoppelEndTime: string | null
  /** 1: everybody is. */
  groupLimit: number
  /** The first entry after joining. */
  firstTime: boolean
  joinTime: string
  adminIdList: Id[] | null
  groupOwnerId: Id
}
interface Announced {
  id: Id
  noticeContext: string
  avatar: string
  noticeUserName: string
}
export type ChatNotice = Announced & { noticeType: number }
export type ChatNoticeDetail = Announced & { noticeTitle: string; updateTime: string }

interface In {
  chatGroupId: Id
}
/** Marks all that was said as read. The chat's window itself says why somebody can't come in. */
export const getIntoChat = endpoint<In, GroupInfo>('GET /chat/app/chat/getIntoChat', { quiet: true })
/** The user leaves the chat's window: all that was said meanwhile is read. */
export const outChatGroup = endpoint<In, void>('GET /chat/app/chat/userExitGroupWindow', { changes: true, quiet: true })
/**
 * All that was said since `startTime`, oldest first: nothing older is ever asked for. What was said in that very second may be left out.
 *
 * Nothing from before the reader joined, and no read-once message that he has opened. The last seven days are enough.
 *
 * Go by when a message arrived, not by its `sendTime`: else one that was on its way is never read. What was recalled since
 * `startTime` comes again, however old: as `INFORM`, with its former `id` and `sendTime`, and in `showContext` what is read instead,
 * such as '小林'已经撤回一条消息.
 */
export const getChatGroupInfo = endpoint<
  In & { startTime: string; endTime: string },
  { records: ServerMessage[] } | null
>('GET /chat/app/chat/userGetMsg', { quiet: true })
/**
 * `code` "0": taken. With any other `payLoad` isn't read.
 *
 * `payLoad` has the fields of `ServerMessage` alone: with the `loading` that was sent, the message would seem on its way for good.
 */
export const userSendMsg = endpoint<SentMessage, { code: string; payLoad: ServerMessage }>(
  'POST /chat/app/chat/userSendMsg',
)
/**
 * `code` "0": taken back; else `msg` says why not.
 *
 * The `content` of the push that tells the others never holds what was taken back.
 */
export const chatRecall = endpoint<In & { msgId: Id }, { code: string; msg: string }>(
  'GET /chat/app/chat/userRecallMsg',
)
export const userReadNote = endpoint<In & { msgId: Id }, void>('POST /chat/app/chat/userReadNote', { aside: true })
/** For how many seconds a read-once message stays open. */
export const readDestroyTime = endpoint<void, string>('GET /chat/app/chat/userGetReadDestroy', { quiet: true })
/** Pins a message, or unpins one that is pinned. */
export const circleSetTop = endpoint<In & { id: Id }, void>('GET /chat/app/platform/notice/adminSetTop', {
  changes: true,
})
/** Shown in this order. All pinned messages are there, by their own `id`: so a long press offers 取消置顶. */
export const circleNotice = endpoint<In, ChatNotice[]>('GET /chat/app/platform/notice/userGetGroupNotice', {
  quiet: true,
})
/** Null once it has been deleted, where that isn't refused. */
export const groupNoticeById = endpoint<In & { id: Id; noticeType: number }, ChatNoticeDetail | null>(
  'GET /chat/app/platform/notice/userGetGroupNoticeById',
)
