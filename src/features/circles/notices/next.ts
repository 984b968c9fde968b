import type { Id } from '@/common/endpoint'
import { draftOf, dropDraft, keepDraft } from '@/kit/edit/useDraft'

interface Notice {
  noticeContext: string
}

/** By this name `useEdit()` keeps a circle's next notice. */
export const nextOf = (circle: Id) => `next of ${circle}`

/** The draft of the notice that is written next, a circle's or the platform's. */
export function nextNotice(name: string) {
  const standing = () => draftOf<{ draft: Notice }>(name)?.draft?.noticeContext
  let own: string | undefined
  return {
    /** What a notice said that is gone stands there now, unless another one has been begun. */
    keep(notice: Notice) {
      const isFree = standing() === own
      if (isFree) {
        keepDraft(name, { draft: notice, opened: null, sent: null })
        own = notice.noticeContext
      }
      return isFree
    },
    published({ noticeContext }: Notice) {
      if (standing() === noticeContext) dropDraft(name)
    },
  }
}
