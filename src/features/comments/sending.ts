import type { Id } from '@/common/endpoint'
import { inBackground } from '@/common/request'
import { getNetworkType } from '@/platform/network'
import { sendOnce } from '@/session/sendOnce'
import { placeOf, replyFields, type Comment, type CommentSource } from './source'

const once = sendOnce('comment', { free: true, list: { name: '评论区' } })

/**
 * Sends a comment, or a reply to `target`. `show` reads the list again, also after a failure, since it may have arrived all the
 * same; `more` is 1 where it surely has. Without a network the list would fail alike, and take back what was said of that.
 */
export function commentSend(
  source: CommentSource,
  content: string,
  target?: Comment,
  show?: (topId: Id | undefined, more: 0 | 1) => Promise<unknown>,
) {
  const fields = replyFields(target)
  return once({ place: placeOf(source), content, ...fields }, async () => {
    let more: 0 | 1 = 0
    // As it was when the comment left: a phone that changes networks has none for a moment.
    const network = getNetworkType()
    try {
      await source.send({ content, ...fields }, target)
      more = 1
      source.counted?.(1)
    } finally {
      if (more || (await network) !== 'none') void inBackground(async () => show?.(fields.commentId, more))
    }
  })
}
