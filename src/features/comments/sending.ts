import type { Comment } from '@/api/comments'
import { sendOnce } from '@/common/sendOnce'
import { isMine } from './looks'
import { replyFields, type CommentSource } from './source'

const NEWEST = 5
const ALL_REPLIES = 1000

/** Sends a comment, or a reply to `target`: once, also when the answer gets lost. */
export function commentSender() {
  const once = sendOnce()
  return async (source: CommentSource, content: string, target?: Comment) => {
    const fields = replyFields(target)
    async function newest() {
      if (!target) return (await source.list({ page: 1, limit: NEWEST })).data.records
      const { data } = await source.replies({ ...target, id: fields.commentId! }, { page: 1, limit: ALL_REPLIES })
      return data.records.slice(-NEWEST)
    }
    await once(
      () => source.send({ content, ...fields }),
      async () => (await newest()).some((one) => isMine(one) && one.content === content),
    )
    source.counted?.(1)
    return fields
  }
}
