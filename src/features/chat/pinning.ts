import { circleSetTop, PINNED_MESSAGE, type ChatNotice } from '@/api/chat'
import { getChatMsgHistory } from '@/api/circleAdmin'
import type { Id } from '@/common/endpoint'
import { same } from './message'

export const isPinned = (notices: readonly ChatNotice[], id?: Id) =>
  notices.some((one) => one.noticeType === PINNED_MESSAGE && same(one.id, id))

/**
 * The server only turns over what is there, and another manager may have been quicker, or an answer may have got lost:
 * a message that is already as wished stays so.
 */
export async function setPinned(chatGroupId: Id, id: Id, wanted: boolean) {
  const { records, total } = (await getChatMsgHistory({ receiveUserId: chatGroupId, isTop: 1, page: 1, limit: 50 }))
    .data
  const isThere = records.some((one) => one.id === id)
  const isKnown = isThere || records.length >= total
  if (isKnown && isThere === wanted) return
  return circleSetTop({ chatGroupId, id })
}
