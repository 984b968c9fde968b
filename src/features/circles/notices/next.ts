import type { Id } from '@/common/endpoint'
import { draftOf, dropDraft, keepDraft } from '@/kit/edit/useDraft'

interface Notice {
  noticeContext: string
}

/** By this name `useEdit()` keeps a circle's next notice. */
export const nextOf = (circle: Id) => `next of ${circle}`

const standing = (name: string) => draftOf<{ draft: Notice }>(name)?.draft?.noticeContext

/** Adds a notice that is gone as the next one, unless another has been begun: then it answers false, since it isn't kept. */
export function addAsNext<N extends Notice>(name: string, toPublishing: (notice: N) => Promise<unknown>) {
  let own: string | undefined
  return async (notice: N) => {
    const isFree = standing(name) === own
    if (isFree) {
      keepDraft(name, { draft: notice, opened: null, sent: null })
      own = notice.noticeContext
    }
    await toPublishing(notice)
    return isFree
  }
}
export function nextPublished(name: string, { noticeContext }: Notice) {
  if (standing(name) === noticeContext) dropDraft(name)
}
