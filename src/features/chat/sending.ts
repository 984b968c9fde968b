// An own message from its echo to the server's word on it. This goes on when the window has been left.
import {
  ALSO_REFUSED,
  CIRCLE_MUTED,
  getChatGroupInfo,
  getUploadId,
  KIND,
  REFUSED,
  uploadFile,
  USER_MUTED,
  userSendMsg,
  type GroupInfo,
  type KindName,
  type SentMessage,
  type Uploaded,
} from '@/api/chat'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { API_BASE } from '@/common/project'
import { authHeaders, bear, isFailure, loginFailure, loginNow } from '@/common/request'
import { getDevice } from '@/platform/device'
import { openFile } from '@/platform/files'
import { sameUser } from '@/platform/owner'
import { emit } from '@/platform/pages'
import { isRefused } from '@/platform/refusal'
import { upload } from '@/platform/transfer'
import { userInfo } from '@/session/user'
import { addGroupChat, amendEcho, asyncProgress, confirmEcho, historyOf } from './chatGroup'
import { getFileType } from './files'
import { changeData, type ChatMessage } from './message'
import { getCurrentTime, justBefore } from './time'

/** A text, or a file on the phone, with what is known of it. */
export type Draft = { msgType: KindName; content: string } & Pick<
  ChatMessage,
  'fileName' | 'fileSize' | 'voiceTime' | 'videoTime' | 'videoWidth' | 'videoHeight'
>
type Roles = Pick<GroupInfo, 'master' | 'owner'> | undefined

const MIB = 1024 * 1024
const LIMITS: Partial<Record<KindName, [bytes: number, told: string]>> = {
  IMAGE: [50 * MIB, '图片不能超过50M'],
  VIDEO: [100 * MIB, '视频、文件过大,不能超过100M'],
  FILE: [100 * MIB, '文件不能超过100M'],
}
const REFUSALS: Record<string, Partial<ChatMessage> | undefined> = {
  [REFUSED]: { why: '发送失败' },
  [ALSO_REFUSED]: { why: '发送失败' },
  [USER_MUTED]: { prohibition: 'prohibition' },
  [CIRCLE_MUTED]: { prohibition: 'allProhibition' },
}
const INDEX_DIGITS = 13
/** `type` of a message: the other is 1, somebody else's. */
const OWN = 2

function tooLarge({ msgType, fileSize = 0 }: Pick<ChatMessage, 'msgType' | 'fileSize'>) {
  const [bytes = Infinity, told = ''] = (msgType && LIMITS[msgType]) ?? []
  return fileSize > bytes ? told : ''
}

export function sendMsg(receiveUserId: Id, draft: Draft, roles: Roles) {
  const { msgType, content, fileName } = draft
  const isText = msgType === 'TEXT'
  const fileIndex = Array.from(crypto.getRandomValues(new Uint8Array(INDEX_DIGITS)), (byte) => byte % 10).join('')
  const key = `${isText ? '' : content}_${fileIndex}`
  const { nickName = '', avatar = '' } = userInfo.value
  return send(
    {
      ...draft,
      receiveUserId,
      uploadUUID: isText || msgType === 'VOICE' ? undefined : key,
      nickName,
      key,
      portrait: avatar,
      sendMsgType: KIND[msgType],
      showContext: content,
      msgPropertyType: isText ? 'txt' : msgType === 'VOICE' ? 'radio' : getFileType(fileName) || 'other',
      sendTime: '',
      own: true,
      live: true,
    },
    roles,
  )
}

/** The file's address on the server, or why it has none. */
async function uploaded(echo: ChatMessage): Promise<{ url: string } | { why: string }> {
  const { msgType, content, receiveUserId, key } = echo
  if (tooLarge(echo)) return { why: tooLarge(echo) }
  // A picked file is ours only until the app is closed.
  if (!(await openFile(content).catch(() => false))) return { why: '文件已失效，请重新选择' }
  const to = msgType === 'VOICE' ? uploadFile : getUploadId
  const token = loginNow()
  const reply = await upload({
    url: API_BASE + to.declaration.path,
    filePath: content,
    name: 'file',
    header: authHeaders(),
    formData: msgType === 'VOICE' ? {} : { fileIndex: key.slice(-INDEX_DIGITS), chatGroupId: receiveUserId },
    onProgress: (progress) => void asyncProgress(echo, progress),
  }).catch(() => undefined)
  if (!reply) return { why: '上传失败请检查网络' }
  try {
    const answer = JSON.parse(reply.body) as Reply<Uploaded | string>
    const { code, msg: why, data } = answer
    if (reply.status === 401 && code) await loginFailure({ ...answer, status: 401, told: true }, token)
    if (code && why && isRefused(reply)) return { why }
    const url = typeof data === 'string' ? data : data.fileUrl
    if (reply.status === 200 && !code && url) return { url }
  } catch {
    /* A gateway's page, a refusal without data, or a login that has ended. */
  }
  return { why: '上传失败' }
}

/** What leaves the phone: the message as it's shown. */
const outgoing = (message: ChatMessage, roles: Roles): SentMessage => ({
  receiveUserId: message.receiveUserId,
  chatGroupId: message.receiveUserId,
  sendMsgType: message.sendMsgType,
  msgType: message.msgType!,
  showContext: message.showContext,
  content: message.content,
  msgPropertyType: message.msgPropertyType,
  msgPropertyUrl: message.msgPropertyUrl,
  sendType: 0,
  receiveType: 0,
  sendTime: message.sendTime,
  fileName: message.fileName,
  fileSize: message.fileSize,
  videoTime: message.videoTime,
  videoWidth: message.videoWidth,
  videoHeight: message.videoHeight,
  voiceTime: message.voiceTime,
  progress: message.progress,
  uploadUUID: message.uploadUUID,
  loading: true,
  type: OWN,
  nickName: message.nickName,
  portrait: message.portrait,
  master: Boolean(roles?.master),
  owner: Boolean(roles?.owner),
  groupNoticeId: '',
  showTime: true,
  deviceType: getDevice().system,
})

/** Puts the message at the end and sends it; a file that has reached the server isn't uploaded again. */
async function send(message: ChatMessage, roles: Roles) {
  const { errorMsg: _failed, prohibition: _muted, why: _why, ...rest } = message
  const echo: ChatMessage = { ...rest, sendTime: getCurrentTime(), loading: true }
  const isHere = sameUser()
  const fail = (how?: Partial<ChatMessage>) =>
    isHere() && amendEcho(echo, { loading: false, errorMsg: 'error', ...how })
  void addGroupChat({ ...echo })

  if (echo.msgType !== 'TEXT' && !echo.msgPropertyUrl) {
    const outcome = await uploaded(echo)
    if (!isHere()) return
    if ('why' in outcome) {
      msg.toast(outcome.why)
      return void fail(outcome)
    }
    const { url } = outcome
    // Much may have been said during the upload.
    const there = { content: url, showContext: url, msgPropertyUrl: url, progress: 100, sendTime: getCurrentTime() }
    Object.assign(echo, there)
    void amendEcho(echo, there)
  }
  try {
    const { data } = await userSendMsg(outgoing(echo, roles))
    if (data.code === '0') return await confirmEcho(echo, { ...changeData(data.payLoad), own: true, live: true })
    void fail(REFUSALS[data.code])
    if (!REFUSALS[data.code]) msg.toast('消息错误')
    // The user may be muted, or out of the circle by now: its window asks.
    if (REFUSALS[data.code]) emit('chatRefused')
  } catch (failure) {
    const isLost = isHere() && isFailure(failure) && !isRefused(failure)
    if (isLost && !(await isMissing(echo))) return bear(failure)
    void fail()
    if (!isFailure(failure)) throw failure
    // The circle may be gone: its window asks.
    if (isRefused(failure)) emit('chatRefused')
  }
}

/** Whether a message arrived whose answer got lost. The history says so, from the moment on at which it was sent. */
async function hasArrived({ key, receiveUserId, sendTime }: ChatMessage) {
  const { data } = await getChatGroupInfo({
    chatGroupId: receiveUserId,
    startTime: justBefore(sendTime),
    endTime: getCurrentTime(),
  })
  for (const record of data?.records ?? []) await addGroupChat(changeData(record, userInfo.value.id))
  return historyOf(receiveUserId)?.list.some((one) => one.key === key && one.id !== undefined)
}

/**
 * Whether a message that has failed may go once more. Where the server gave no reason, it may have it; while that can't be
 * asked, the message stays as it is.
 */
export async function isMissing(message: ChatMessage) {
  const { msgType, msgPropertyUrl, prohibition, why } = message
  if (prohibition || why || (msgType !== 'TEXT' && !msgPropertyUrl)) return true
  const isHere = sameUser()
  void amendEcho(message, { loading: true, errorMsg: undefined })
  try {
    return !(await hasArrived(message)) && isHere()
  } catch (failure) {
    if (isHere()) void amendEcho(message, { loading: false, errorMsg: 'error' })
    if (!isFailure(failure)) throw failure
    msg.toast(failure.msg)
    return false
  }
}

export async function tryagin(message: ChatMessage, roles: Roles) {
  if (await isMissing(message)) await send(message, roles)
}
