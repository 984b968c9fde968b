import { circleSetTop, PINNED_MESSAGE, type ChatNotice } from '@/api/chat'
import { getChatMsgHistory } from '@/api/circleAdmin'
import type { Id } from '@/common/endpoint'
import { readAll } from '@/kit/lists/paged'
import { same } from './message'

export const isPinned = (notices: readonly ChatNotice[] = [], id?: Id) =>
  notices.some((one) => one.noticeType === PINNED_MESSAGE && same(one.id, id))

/**
 * The server only turns over what is there, and another manager may have been quicker, or an answer may have got lost:
 * a message that is already as wished stays so.
 */
export async function setPinned(chatGroupId: Id, id: Id, wanted: boolean) {
  const pinned = await readAll((page) => getChatMsgHistory({ receiveUserId: chatGroupId, isTop: 1, ...page }), 50)
  if (pinned.some((one) => same(one.id, id)) === wanted) return
  return circleSetTop({ chatGroupId, id })
}
