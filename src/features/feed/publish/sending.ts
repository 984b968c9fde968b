import { userOwnDynamic } from '@/api/authors'
import { circleDraftBoxList, type WrittenPost } from '@/api/posts'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { reasonOf } from '@/common/request'
import { readAll } from '@/kit/lists/paged'
import { NEWEST, sendOnce } from '@/session/sendOnce'
import { wordsOf } from '../words'
import { wasTaken } from './writing'

const once = sendOnce('posts', {
  about: ({ title, content }: WrittenPost) => [title, content],
  list: { name: '个人主页', url: '/pages/ecologyCircle/myHome/index' },
  records: {
    read: async ({ releaseId }: WrittenPost) => (await userOwnDynamic({ userId: releaseId, ...NEWEST })).data.records,
    isSame: (sent, post) =>
      sent.title === (post.title || '') && sent.content === post.content && sent.circleId === post.circleId,
    state: () => 'due',
    nameOf: wordsOf,
    answer: () => true,
  },
})
/** Publishes a post once; false when the server hasn't taken it. `ready`: see `sendOnce()`. */
export const sendPost = (
  call: (post: WrittenPost) => Promise<Reply<unknown>>,
  post: WrittenPost,
  ready?: (post: WrittenPost) => Promise<WrittenPost | false | undefined>,
) =>
  once(post, async (newest) => wasTaken(await call(newest)), ready).catch(
    (failure) => void msg.toast(reasonOf(failure), 5000),
  )

/** A draft as it stands by now; nothing once it has been published or deleted. */
export const findDraft = async (id: Id) => (await readAll(circleDraftBoxList)).find((draft) => draft.id === id)
