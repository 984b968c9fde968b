// The notice that is written next, a circle's or the platform's: it's kept until it's published.
import type { Id } from '@/common/endpoint'
import { draftOf, dropDraft, keepDraft } from '@/kit/edit/useDraft'

interface Notice {
  noticeContext: string
}

export const nextOf = (circle: Id) => `next of ${circle}`

/** What a notice said that is gone stands there as the next one, unless another has been begun. */
export function keepAsNext(name: string, notice: Notice) {
  const isFree = !draftOf(name)
  if (isFree) keepDraft(name, { draft: notice, opened: null, sent: null })
  return isFree
}
export function dropPublished(name: string, { noticeContext }: Notice) {
  if (draftOf<{ draft: Notice }>(name)?.draft?.noticeContext === noticeContext) dropDraft(name)
}
