import { replyFields, type Comment, type CommentSource } from './source'

/** Sends a comment, or a reply to `target`: once, also when the answer gets lost. */
export async function commentSend(source: CommentSource, content: string, target?: Comment) {
  const fields = replyFields(target)
  await source.send({ content, ...fields }, target)
  source.counted?.(1)
  return fields
}
