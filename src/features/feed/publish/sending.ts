import { userOwnDynamic } from '@/api/authors'
import { circleDraftBoxList, type WrittenPost } from '@/api/posts'
import type { Reply } from '@/common/endpoint'
import { sendOnce } from '@/session/sendOnce'
import { fromDraft, wasTaken } from './writing'

/** Sends a post or a draft once, also when the answer gets lost; false when the server hasn't taken it. */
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
    answer: () => true,
    list:
      kept === 'posts'
        ? { name: '个人主页', url: '/pages/ecologyCircle/myHome/index' }
        : { name: '草稿箱', url: '/pages/ecologyCircle/circles/DraftBox' },
    about: (sent) => sent,
  })
  return (call: (form: WrittenPost) => Promise<Reply<unknown>>, form: WrittenPost) =>
    once(form, async () => wasTaken(await call(form)))
}
