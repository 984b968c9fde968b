// What the app's push listener hands to the chat.
import type { ServerMessage } from '@/api/chat'
import { userInfo } from '@/session/user'
import { addGroupChat, historyOf, recallChat } from './chatGroup'
import { changeData, recalled } from './message'
import { timeFormatSeconds } from './time'
import { countMessage } from './unread'

export { dropOldMessages } from './chatGroup'

const isMessage = (payload: object): payload is ServerMessage & { recall?: boolean } =>
  'id' in payload && 'receiveUserId' in payload

/** A message or a recall in one of the user's circles, on whatever page. */
export function chatPushed(payload: object) {
  if (!isMessage(payload)) return
  const { id, receiveUserId, recall } = payload
  const message = {
    ...changeData(payload, userInfo.value.id),
    sendTime: timeFormatSeconds(payload.sendTime),
    live: true,
  }
  countMessage(recall ? recalled(message) : message)
  if (recall) void recallChat(receiveUserId, id)
  else if (historyOf(receiveUserId)) void addGroupChat(message)
}
