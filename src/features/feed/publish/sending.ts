import { userOwnDynamic } from '@/api/authors'
import { circleDraftBoxList, type WrittenPost } from '@/api/posts'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { reasonOf } from '@/common/request'
import { readAll } from '@/kit/lists/paged'
import { sendOnce } from '@/session/sendOnce'
import { fromDraft, wasTaken } from './writing'

/** Sends a post or a draft once, also when the answer gets lost; false when the server hasn't taken it. `ready`: see `sendOnce()`. */
export function postSender(kept: 'posts' | 'drafts') {
  const once = sendOnce(kept, {
    look: async (newest, { releaseId }: WrittenPost) =>
      (await (kept === 'posts' ? userOwnDynamic({ userId: releaseId, ...newest }) : circleDraftBoxList(newest))).data
        .records,
    madeAt: ({ timeStr }) => timeStr,
    facts(sent, post) {
      const { title, content, circleId, urls } = fromDraft(post)
      // What was left empty is a fact here, too.
      return [
        [`text ${sent.title} ${sent.content}`, `text ${title} ${content}`],
        [sent.circleId, circleId],
        [`files ${sent.dynamicUrls ?? ''}`, `files ${urls.join()}`],
      ]
    },
    list:
      kept === 'posts'
        ? { name: '个人主页', url: '/pages/ecologyCircle/myHome/index' }
        : { name: '草稿箱', url: '/pages/ecologyCircle/circles/DraftBox' },
  })
  // Of a quiet call only what has come to nothing is said: a browser repeats it, and it's refused since it has arrived.
  return (
    call: (post: WrittenPost) => Promise<Reply<unknown>>,
    post: WrittenPost,
    ready?: (post: WrittenPost) => Promise<WrittenPost | false | undefined>,
  ) =>
    once(post, async (newest) => wasTaken(await call(newest)), ready).catch(
      (failure) => void msg.toast(reasonOf(failure), 5000),
    )
}

/** A draft as it stands by now; nothing once it has been published or deleted. */
export const findDraft = async (id: Id) => (await readAll(circleDraftBoxList)).find((draft) => draft.id === id)
