// Unread counts and last messages, kept by circle so that every list that shows one moves with a push.
import { shallowReactive } from 'vue'
import { outChatGroup } from '@/api/chat'
import { circleList, type Circle } from '@/api/circle'
import type { Id } from '@/common/endpoint'
import { personal } from '@/session/saved'
import { setChatCount, type ChatMessage, type News } from './message'

const news = personal(() => shallowReactive(new Map<string, News>()))

export const newsOf = (circle: Circle): News => news.value.get(String(circle.id)) ?? circle

let leaving: Promise<unknown> = Promise.resolve()
/** Tells the server that the user has read the circle to its end. */
export function outChatGroupData(chatGroupId: Id) {
  leaving = outChatGroup({ chatGroupId }).then(
    () => clearChatGroutCount(chatGroupId),
    () => {},
  )
}

/** `circleList`, for rows that are to follow what is said. */
export async function loadCircles(input: Parameters<typeof circleList>[0]) {
  await leaving
  const reply = await circleList(input)
  for (const circle of reply.data?.records ?? []) news.value.set(String(circle.id), circle)
  return reply
}

function change(id: Id, how: (before: News) => News) {
  const before = news.value.get(String(id))
  if (before) news.value.set(String(id), how(before))
}
export const addChatGroutCount = (message: ChatMessage) =>
  change(message.receiveUserId, (before) => setChatCount(before, message))
export const clearChatGroutCount = (id: Id) => change(id, (before) => ({ ...before, notReadMsg: 0 }))
