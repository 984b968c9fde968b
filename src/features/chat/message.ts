// A message as the phone keeps it, and what follows from one.
import { KIND, type GroupInfo, type KindName, type MessageBody, type ServerMessage } from '@/api/chat'
import type { Circle } from '@/api/circle'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { pick } from '@/common/util'
import { presentMoment } from '@/platform/clock'

export interface ChatMessage extends MessageBody {
  /** Names it on this phone, from its echo on. */
  key: string
  /** The circle. */
  receiveUserId: Id
  sendTime: string
  /** The server's; none until it has taken the message. */
  id?: Id
  pushUserId?: Id
  msgType?: KindName
  /** The text, or the address to show. */
  content: string
  nickName: string
  portrait: string
  own: boolean
  /** It came alone, sent or pushed, and not with a stretch of history. */
  live?: boolean
  loading?: boolean
  progress?: number
  errorMsg?: 'error'
  prohibition?: 'prohibition' | 'allProhibition'
  /** Any other reason why it failed. */
  why?: string
}
export type News = Pick<Circle, 'notReadMsg' | 'chatGroupChatMsgInfoResp'>

const FIVE_MINUTES = 300_000
const NAMES = Object.keys(KIND) as KindName[]

export const same = (one?: Id, other?: Id) => one !== undefined && String(one) === String(other)

export function changeData(message: ServerMessage, userId?: Id): ChatMessage {
  const {
    id,
    sendMsgType,
    msgPropertyType,
    showContext,
    msgPropertyUrl = '',
    pushUserId,
    pushUserName,
    avatar,
  } = message
  const msgType = NAMES[sendMsgType]
  const isText =
    msgType === 'TEXT' ? msgPropertyType === 'txt' : ['READDEL', 'NOTICE', 'INFORM'].includes(msgType ?? '')
  return {
    ...message,
    // A server may give it back as it was sent.
    loading: false,
    key: String(id),
    msgType,
    content: (isText ? showContext : msgPropertyUrl) ?? '',
    nickName: pushUserName,
    portrait: avatar,
    own: same(pushUserId, userId),
  }
}

/** The line that takes a message's place; nothing of what it said is kept. */
export function recalled(message: ChatMessage): ChatMessage {
  const content = `${message.own ? '你' : `'${message.nickName}'`}已经撤回一条消息`
  return {
    ...pick(message, 'key', 'id', 'receiveUserId', 'sendTime', 'pushUserId', 'nickName', 'portrait', 'own', 'live'),
    content,
    showContext: content,
    msgType: 'INFORM',
    sendMsgType: KIND.INFORM,
    msgPropertyType: 'txt',
  }
}

/** Whether its time stands above a message. */
export function showsTime(message: ChatMessage, before?: ChatMessage) {
  if (!before) return true
  const pause = timeStamp(message.sendTime) - timeStamp(before.sendTime)
  return message.live ? pause > FIVE_MINUTES : pause >= FIVE_MINUTES
}

export function statusOf({ pushUserId }: ChatMessage, group?: GroupInfo) {
  if (same(pushUserId, group?.groupOwnerId)) return '群主'
  return group?.adminIdList?.some((id) => same(id, pushUserId)) ? '管理员' : ''
}

export const maySpeak = ({ master, owner, userLimit, groupLimit }: GroupInfo) =>
  master || owner || (userLimit !== 1 && groupLimit !== 1)

export type Action = '复制' | '置顶' | '取消置顶' | '撤回'
export function actionsOf(
  { msgType, id, own, sendTime }: ChatMessage,
  group?: Pick<GroupInfo, 'master' | 'owner'>,
  pinned = false,
  now = presentMoment(),
) {
  const actions: Action[] = msgType === 'TEXT' ? ['复制'] : []
  if (id === undefined) return actions
  if (msgType === 'TEXT' && (group?.master || group?.owner)) actions.push(pinned ? '取消置顶' : '置顶')
  if (own && msgType !== 'NOTICE' && msgType !== 'INFORM' && now - timeStamp(sendTime) < FIVE_MINUTES)
    actions.push('撤回')
  return actions
}

const PLACEHOLDERS: Partial<Record<KindName, string>> = {
  IMAGE: ' [图片]',
  FILE: ' [文件]',
  VIDEO: ' [视频]',
  READDEL: ' [阅后即焚]',
}

/** A circle's row after one more message. */
export function setChatCount(
  { notReadMsg, chatGroupChatMsgInfoResp: last }: News,
  { msgType, content, nickName, sendTime, own }: ChatMessage,
): News {
  const placeholder = msgType && PLACEHOLDERS[msgType]
  const sendContext =
    msgType === 'TEXT' || msgType === 'INFORM'
      ? content
      : placeholder
        ? nickName + placeholder
        : (last?.sendContext ?? '')
  // What the user has said on another phone comes, too.
  return { notReadMsg: (notReadMsg ?? 0) + (own ? 0 : 1), chatGroupChatMsgInfoResp: { sendContext, sendTime } }
}

/** The first web link in a text, with what stands around it. It ends where Chinese, a blank or the sentence begins or ends. */
export function linkIn(text: string) {
  const found = /https?:\/\/[\w@:%.+~#=-]{1,256}\.[a-z\d()]{1,6}(?:[\w@:%.+~#=?&/-]*[\w/=#-])?/i.exec(text)
  return (
    found && { before: text.slice(0, found.index), link: found[0], after: text.slice(found.index + found[0].length) }
  )
}
