/*
 * Answers what a phone asks inside a circle's chat: entering, fetching, sending, recalling,
 * pinning and searching. Apart from sending, calls on a circle pass `inCircle`, which refuses
 * outsiders, and mostly look messages up through `readableBy`, so members reach just what is
 * theirs to read. A sent message is first shaped and checked by `bodyOf`, then `send` decides by
 * membership, mutes and word lists and replies with a code. Messages and read marks live on the
 * circle and its members and are changed in place.
 */
import * as api from '@/api/chat'
import { KIND } from '@/api/chat'
import * as admin from '@/api/circleAdmin'
import { ADMIN, OWNER } from '@/api/circleAdmin'
import { answer, refuse } from '../answer'
import { coverOf } from '../clips/clips'
import { keptFile, takesUploads } from '../files'
import { named } from '../messages/push'
import { paged } from '../paged'
import { control } from '../subject'
import { DAY, MINUTE, timeText } from '../units'
import type { World } from '../world'
import {
  circleById,
  inCircle,
  isMuted,
  listed,
  memberOf,
  ownerOf,
  type Circle,
  type Member,
  type Message,
} from './circles'
import { keep, present, readableBy, say, spread, text } from './messages'
import { platformWords } from './platform'

/**
 * The refusal in `chatRecall` spells out the five minutes, so the two must change together.
 */
const RECALL_WITHIN = 5 * MINUTE
const ON_THE_PHONE = 7 * DAY
const READ_ONCE_SECONDS = 10
const LONGEST_TEXT = 500

/**
 * Moves the mark to the newest message, or to 0 in a circle without any.
 */
const markRead = (circle: Circle, me: Member) => {
  me.readUpTo = circle.messages.at(-1)?.id ?? 0
}
/**
 * A message that the member may not read is reported as missing, just like one that doesn't exist.
 */
const messageIn = (circle: Circle, me: Member, id: string | number) =>
  readableBy(circle, me).find((one) => one.id === Number(id)) ?? refuse('消息不存在')

answer(api.getIntoChat, ({ chatGroupId }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  const { id, groupName, groupLogoPic, groupType, groupLimit } = circle
  // Has to be read before the next line sets the flag, or no entry would count as the first.
  const firstTime = !me.entered
  me.entered = true
  markRead(circle, me)
  return {
    id,
    groupName,
    groupLogoPic,
    groupType,
    groupLimit,
    groupMemberCount: listed(circle).length,
    master: me.isMaster === ADMIN,
    owner: me.isMaster === OWNER,
    userLimit: Number(isMuted(world, me)),
    estoppelEndTime: isMuted(world, me) ? timeText(me.mutedUntil) : null,
    firstTime,
    // The phone drops all up to this second, and a welcome may come within the one of the joining.
    joinTime: timeText(me.joinedAt - 1000),
    adminIdList: circle.members.filter(({ isMaster }) => isMaster === ADMIN).map(({ userId }) => userId),
    groupOwnerId: ownerOf(circle).userId,
  }
})
// Marks again on the way out, so that what arrived while the chat was open isn't counted as
// unread.
answer(api.outChatGroup, ({ chatGroupId }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  markRead(circle, me)
})
// An older message comes again when it has been recalled since: the push that said so may have been missed.
answer(api.getChatGroupInfo, ({ chatGroupId, startTime }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  // The times are compared as text, so `startTime` must have the format of `timeText`. For a
  // recalled message the time of the recall counts, which brings it past a start time later than
  // its sending.
  const fresh = readableBy(circle, me).filter(
    ({ at, recalledAt }) => at > world.now() - ON_THE_PHONE && timeText(recalledAt ?? at) > startTime,
  )
  return { records: fresh.map((one) => present(world, circle, one, me.userId)) }
})

function bodyOf(world: World, sent: api.SentMessage): api.MessageBody & { sendTime: string } {
  const {
    sendTime,
    sendMsgType,
    showContext,
    msgPropertyType,
    msgPropertyUrl = '',
    uploadUUID,
    fileName,
    voiceTime,
    videoTime,
    videoWidth,
    videoHeight,
  } = sent
  if (sendMsgType === KIND.TEXT) {
    // Trimming is only for the test; the text is kept with its spaces. 500 characters pass, 501
    // don't.
    if (!showContext.trim() || showContext.length > LONGEST_TEXT) refuse(`消息须为1至${LONGEST_TEXT}个字`)
    return { ...text(showContext), sendTime }
  }
  // Relies on the numbers of the media kinds running from IMAGE to VOICE without a foreign kind
  // between. The negated form also turns away a missing type.
  if (!(sendMsgType >= KIND.IMAGE && sendMsgType <= KIND.VOICE)) refuse('不支持的消息类型')
  // The others' phones load it, so it must be ours.
  const ours = msgPropertyUrl.startsWith(`${world.origin}/dev/files/`) && !msgPropertyUrl.includes('..')
  // `keptFile` is asked only about an address under our own files; a foreign one goes straight to
  // the refusal. The size comes from the kept file, not from what the phone stated.
  const { size } = (ours && keptFile(msgPropertyUrl)) || refuse('文件不存在，请重新上传')
  return {
    sendTime,
    sendMsgType,
    showContext: msgPropertyUrl,
    msgPropertyUrl,
    msgPropertyType,
    uploadUUID,
    fileName,
    fileSize: size,
    voiceTime,
    videoTime,
    videoWidth,
    videoHeight,
  }
}

/**
 * Refusals come back as a code together with the message, so the phone can still show it. Such a
 * message has id 0 and is never stored.
 */
function send(world: World, circle: Circle, senderId: string, body: api.MessageBody) {
  const reply = (code: string, message: Message = { ...body, id: 0, senderId, at: world.now() }) => ({
    code,
    payLoad: present(world, circle, message, senderId),
  })
  // Only text is searched, since for other kinds `showContext` holds the file's address. A word
  // counts wherever it occurs, even inside a longer one.
  const holds = (own: string[], everywhere: { word: string }[]) =>
    body.sendMsgType === KIND.TEXT &&
    [...own, ...everywhere.map(({ word }) => word)].some((word) => body.showContext.includes(word))

  const me = memberOf(circle, senderId)
  if (!me) return reply(api.REFUSED)
  // Owner and admins are exempt from both kinds of mute, but the word lists below apply to them as
  // well.
  if (me.isMaster < ADMIN && isMuted(world, me)) return reply(api.USER_MUTED)
  if (me.isMaster < ADMIN && circle.groupLimit) return reply(api.CIRCLE_MUTED)
  if (holds(circle.prohibited, platformWords(world).prohibited)) return reply(api.ALSO_REFUSED)
  // The sender needn't ask for it: a listed word alone turns the text into a read-once message.
  const once = holds(circle.readOnce, platformWords(world).readOnce)
  return reply('0', say(world, circle, senderId, once ? { ...body, sendMsgType: KIND.READDEL } : body))
}
answer(api.userSendMsg, (sent, world) =>
  send(world, circleById(world, sent.receiveUserId), world.user.id, bodyOf(world, sent as api.SentMessage)),
)

answer(api.chatRecall, ({ chatGroupId, msgId }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  const message = messageIn(circle, me, msgId)
  const { id, senderId, at, uploadUUID, sendMsgType } = message
  if (senderId !== me.userId || sendMsgType >= KIND.NOTICE) return { code: '30010', msg: '这条消息不能撤回' }
  // Exactly five minutes is already too late.
  if (world.now() - at >= RECALL_WITHIN) return { code: '30011', msg: '消息已超过5分钟，无法撤回' }
  // Takes the old message's place under the same id, so order and read marks still hold. Text,
  // file and pin are gone because they aren't copied, and `recalledAt` makes `getChatGroupInfo`
  // deliver it once more.
  const line = { ...text('', KIND.INFORM), id, senderId, at, uploadUUID, recalledAt: world.now() }
  circle.messages[circle.messages.indexOf(message)] = line
  spread(world, circle, line)
  return { code: '0', msg: '撤回成功' }
})
answer(api.readDestroyTime, () => String(READ_ONCE_SECONDS))
answer(api.userReadNote, ({ chatGroupId, msgId }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  const message = messageIn(circle, me, msgId)
  if (message.sendMsgType === KIND.READDEL) (message.readBy ??= []).push(me.userId)
})
answer(api.circleSetTop, ({ chatGroupId, id }, world) => {
  const { circle, me } = inCircle(world, chatGroupId, ADMIN)
  const message = messageIn(circle, me, id)
  if (message.sendMsgType !== KIND.TEXT) refuse('只能置顶文字消息')
  // The same call pins and unpins.
  message.pinned = !message.pinned
})

/** Newest first. What is pinned is for all, whenever they joined. */
function history(world: World, circleId: string | number, wanted: (message: Message) => unknown, pinned = false) {
  const { circle, me } = inCircle(world, circleId)
  // The filter that follows makes a new array, so `reverse` leaves the circle's own order alone.
  return (pinned ? circle.messages.filter((one) => one.pinned) : readableBy(circle, me))
    .filter((one) => one.sendMsgType !== KIND.READDEL && one.sendMsgType !== KIND.INFORM && wanted(one))
    .reverse()
    .map((one) => {
      // Seconds become clock text: 7 gives 00:07. A missing or zero length stays undefined.
      const { videoTime, ...said } = present(world, circle, one, me.userId)
      return { ...said, videoTime: videoTime ? `00:${String(videoTime).padStart(2, '0')}` : undefined }
    })
}
answer(admin.getChatMsgHistory, ({ receiveUserId, showContext, isTop, searchType, page, limit }, world) => {
  // Texts are searched by their words, everything else by file name. An empty search lets all
  // through.
  const wanted = (one: Message) =>
    (!showContext || (one.sendMsgType === KIND.TEXT ? one.showContext : one.fileName)?.includes(showContext)) &&
    (Number(searchType) !== admin.FILES_ONLY || one.sendMsgType === KIND.FILE)
  return paged(history(world, receiveUserId, wanted, Number(isTop) === 1), page, limit)
})
answer(admin.getChatImgHistory, ({ receiveUserId, page, limit }, world) => {
  const media = history(
    world,
    receiveUserId,
    ({ sendMsgType }) => sendMsgType === KIND.IMAGE || sendMsgType === KIND.VIDEO,
  )
  // A set keeps the order of first appearance, so the months run from newest to oldest like the
  // history. Paging then counts months, not pictures.
  const months = [...new Set(media.map(({ sendTime }) => sendTime.slice(0, 7)))]
  return paged(
    months.map((month) => ({
      month: `${month.replace('-', '年')}月`,
      days: media.filter(({ sendTime }) => sendTime.startsWith(month)),
    })),
    page,
    limit,
  )
})
// The second reversal puts the days in order from oldest to newest.
answer(admin.getChatMonth, ({ receiveUserId }, world) =>
  [...new Set(history(world, receiveUserId, () => true).map(({ sendTime }) => sendTime.slice(0, 10)))].reverse(),
)

takesUploads(api.uploadFile)
takesUploads(api.getUploadId, {
  answer: ({ address, file, fields }) => ({
    fileUrl: address,
    fullPath: address,
    fileName: file.name,
    fileIndex: fields.fileIndex,
    screenShot: file.type.startsWith('video/') ? coverOf(address) : undefined,
  }),
})

// Goes through `send`, so mutes and word lists hold here as they do for a phone.
control('say', ({ user, circle, words }: { user: string; circle: number; words: string }, world) =>
  send(world, circleById(world, circle), named(world, user).id, text(words)),
)
/** A long talk, without a push. */
control('chatter', ({ circle: id, count }: { circle: number; count: number }, world) => {
  const circle = circleById(world, id)
  const members = listed(circle)
  for (let i = 1; i <= count; i++) keep(world, circle, members[i % members.length]!.userId, text(`接龙第${i}条`))
})
