// Unread counts and last messages, kept by circle so that every list that shows one moves with a push.
import { shallowReactive } from 'vue'
import { outChatGroup } from '@/api/chat'
import { circleList, type Circle } from '@/api/circle'
import type { Id } from '@/common/endpoint'
import { personal } from '@/session/saved'
import { setChatCount, type ChatMessage, type News } from './message'

const news = personal(() => shallowReactive(new Map<string, News>()))

export const newsOf = (circle: Circle): News => news.value.get(String(circle.id)) ?? circle

const lastHeard = (one?: News) => one?.chatGroupChatMsgInfoResp?.sendTime ?? ''

let leaving: Promise<unknown> = Promise.resolve()
/** Tells the server that the user has read the circle to its end. */
export function tellRead(chatGroupId: Id) {
  leaving = outChatGroup({ chatGroupId }).then(
    () => clearCount(chatGroupId),
    () => {},
  )
}

/** `circleList`, for rows that are to follow what is said. */
export async function loadCircles(input: Parameters<typeof circleList>[0]) {
  await leaving
  const asked = new Map(news.value)
  const reply = await circleList(input)
  for (const circle of reply.data?.records ?? []) {
    const id = String(circle.id)
    const held = news.value.get(id)
    // A push may have overtaken the reply.
    if (held === asked.get(id) || lastHeard(held) <= lastHeard(circle)) news.value.set(id, circle)
  }
  return reply
}

function change(id: Id, how: (before: News) => News) {
  const before = news.value.get(String(id))
  if (before) news.value.set(String(id), how(before))
}
export const countMessage = (message: ChatMessage) =>
  change(message.receiveUserId, (before) => {
    const after = setChatCount(before, message)
    // A row fresh from the server may have counted it already.
    const counted =
      'id' in before &&
      lastHeard(before) === lastHeard(after) &&
      before.chatGroupChatMsgInfoResp?.sendContext === after.chatGroupChatMsgInfoResp?.sendContext
    return counted ? before : after
  })
export const clearCount = (id: Id) => change(id, (before) => ({ ...before, notReadMsg: 0 }))
