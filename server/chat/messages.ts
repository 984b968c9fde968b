// What is said in a circle, and how it reaches the others.
import { KIND, type MessageBody, type ServerMessage } from '@/api/chat'
import { PUSH_TO } from '@/api/messageClasses'
import { push } from '../messages/push'
import { timeText } from '../units'
import type { World } from '../world'
import { chatUser, type Circle, type Member, type Message } from './circles'

/**
 * Keyed by sendMsgType. A kind missing here is previewed by its own showContext, so a kind whose
 * showContext holds a file URL needs an entry.
 */
const PLACEHOLDERS: Record<number, string> = {
  [KIND.IMAGE]: '图片',
  [KIND.FILE]: '文件',
  [KIND.VIDEO]: '视频',
  [KIND.VOICE]: '语音',
  [KIND.READDEL]: '阅后即焚',
  [KIND.NOTICE]: '公告',
}

export const text = (showContext: string, sendMsgType: number = KIND.TEXT): MessageBody => ({
  sendMsgType,
  showContext,
  msgPropertyType: 'txt',
})

/**
 * Takes messages after the member's readsAfter mark, less those whose readBy already lists that
 * member. Both this and unreadOf compare ids, so they rely on later messages having higher ids.
 */
export const readableBy = ({ messages }: Circle, me: Member) =>
  messages.filter(({ id, readBy }) => id > me.readsAfter && !readBy?.includes(me.userId))
export const unreadOf = ({ messages }: Circle, me: Member) =>
  messages.filter(({ id, senderId }) => id > me.readUpTo && senderId !== me.userId).length

/** A message as one member gets it. */
export function present(
  world: World,
  circle: Circle,
  message: Message,
  readerId: string,
): ServerMessage & { nickName: string } {
  // Pins and the readBy list stay on the server: they are taken out here so that the rest of the
  // message can be spread into the answer. The recall text must come after that spread to replace
  // the stored showContext.
  const { senderId, at, sendTime, recalledAt, pinned: _pinned, readBy: _readBy, ...body } = message
  const { nickName, avatar } = chatUser(world, senderId)
  return {
    ...body,
    ...(recalledAt && { showContext: `${senderId === readerId ? '你' : `'${nickName}'`}已经撤回一条消息` }),
    receiveUserId: circle.id,
    sendType: 0,
    receiveType: 0,
    sendTime: sendTime ?? timeText(at),
    pushUserId: senderId,
    pushUserName: nickName,
    nickName,
    avatar,
  }
}

/** For lists and notifications, which never show a read-once text. */
export const previewOf = ({ sendMsgType, showContext, pushUserName }: ServerMessage) =>
  sendMsgType in PLACEHOLDERS ? `${pushUserName} [${PLACEHOLDERS[sendMsgType]}]` : showContext

/**
 * Builds one record per member, the sender included, because a recalled message reads "你" to its
 * sender and the nickname to the others.
 */
export function spread(world: World, circle: Circle, message: Message) {
  for (const { userId, disturbFlag } of circle.members) {
    const record = present(world, circle, message, userId)
    const payload = {
      ...record,
      redirectType: PUSH_TO.chat,
      chatGroupId: circle.id,
      brandId: String(circle.brandId),
      disturbFlag,
      recall: Boolean(message.recalledAt),
    }
    push(world, { id: userId }, { title: circle.groupName, content: previewOf(record), payload })
  }
}

/**
 * Stores without pushing, so seeding can write old messages by passing an earlier time. The
 * returned object is the stored one, and changes to it show in the circle.
 */
export function keep(world: World, circle: Circle, senderId: string, body: MessageBody, at = world.now()) {
  const message: Message = { ...body, id: world.next('chatMessage', 800001), senderId, at }
  circle.messages.push(message)
  return message
}

/**
 * A sendTime in the body is kept with the message, and present prefers it to the time made from
 * "at".
 */
export function say(world: World, circle: Circle, senderId: string, body: MessageBody & { sendTime?: string }) {
  const message = keep(world, circle, senderId, body)
  spread(world, circle, message)
  return message
}
