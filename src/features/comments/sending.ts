import type { Comment } from '@/api/comments'
import type { Id } from '@/common/endpoint'
import { sendOnce } from '@/session/sendOnce'
import { userInfo } from '@/session/user'
import { replyFields, type CommentSource } from './source'

const NEWEST = 5
const ALL_REPLIES = 1000

/** Sends a comment, or a reply to `target`: once, also when the answer gets lost. */
export async function commentSend(source: CommentSource, content: string, target?: Comment) {
  const fields = replyFields(target)
  async function newest() {
    if (!target) return (await source.list({ page: 1, limit: NEWEST })).data.records
    const { data } = await source.replies({ ...target, id: fields.commentId! }, { page: 1, limit: ALL_REPLIES })
    return data.records.slice(-NEWEST)
  }
  const once = sendOnce('comment', {
    look: newest,
    madeAt: ({ createTime }) => createTime,
    facts: (sent: { under: Id; to?: Id; content: string }, one) => [
      [sent.content, one.content],
      [userInfo.value.id, one.userId],
    ],
    answer: () => undefined as unknown,
    list: { name: '互动消息', url: '/pages/systemMessage/interactiveMessage' },
    many: true,
  })
  await once({ under: source.originId, to: fields.replyId, content }, () => source.send({ content, ...fields }))
  source.counted?.(1)
  return fields
}
