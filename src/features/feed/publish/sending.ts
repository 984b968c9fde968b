import { userOwnDynamic } from '@/api/authors'
import { circleDraftBoxList, type WrittenPost } from '@/api/posts'
import type { Reply } from '@/common/endpoint'
import { sendOnce } from '@/common/sendOnce'
import { fromDraft, wasTaken } from './writing'

const NEWEST = { page: 1, limit: 1 }

/** Sends a post or a draft once, also when the answer gets lost; false when the server hasn't taken it. */
export function postSender(kept: 'posts' | 'drafts') {
  const once = sendOnce()
  return async (call: (form: WrittenPost) => Promise<Reply<unknown>>, form: WrittenPost) => {
    let taken = true
    async function arrived() {
      const { data } = await (kept === 'posts'
        ? userOwnDynamic({ userId: form.releaseId, ...NEWEST })
        : circleDraftBoxList(NEWEST))
      return data.records
        .map(fromDraft)
        .some(
          ({ title, content, circleId, urls }) =>
            title === form.title &&
            content === form.content &&
            String(circleId) === String(form.circleId) &&
            urls.join() === (form.dynamicUrls ?? ''),
        )
    }
    await once(async () => {
      taken = wasTaken(await call(form))
    }, arrived)
    return taken
  }
}
