import type { Id } from '@/common/endpoint'
import { readAll } from '@/kit/lists/paged'
import { sendOnce } from '@/session/sendOnce'
import { userInfo } from '@/session/user'
import { placeOf, replyFields, type Comment, type CommentSource } from './source'

/** Sends a comment, or a reply to `target`: once, also when the answer gets lost. */
export async function commentSend(source: CommentSource, content: string, target?: Comment) {
  const fields = replyFields(target)
  const once = sendOnce(`comment ${[placeOf(source), fields.commentId].join(' ')}`, {
    look: async (newest) =>
      target
        ? readAll((page) => source.replies({ ...target, id: fields.commentId! }, page))
        : (await source.list(newest)).data.records,
    madeAt: ({ createTime }) => createTime,
    facts: (sent: { to?: Id; content: string }, one) => [
      [sent.content, one.content],
      [userInfo.value.id, one.userId],
    ],
    list: { name: '互动消息', url: '/pages/systemMessage/interactiveMessage' },
    harmless: true,
  })
  await once({ to: fields.replyId, content }, () => source.send({ content, ...fields }, target))
  source.counted?.(1)
  return fields
}
