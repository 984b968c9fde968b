// A project's posts: where they lead, how they are shared, and where their comments go.
import { computed, shallowRef } from 'vue'
import { ARTICLE, PICTURES, VIDEO, type Post } from '@/api/posts'
import * as api from '@/api/projects'
import { titleFrom } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { inOnePage, type CommentSource } from '@/features/comments/source'
import { keepCurrent, keepNewer } from '@/features/feed/changes'
import { postComments } from '@/features/feed/postActions'
import { landShare } from '@/features/share/landShare'
import { onLoad, takeOver } from '@/platform/pages'
import { reportUrl } from '../projects'

/**
 * A video's page gets the id alone, so `toComments` changes nothing for a video. A report and the
 * other posts carry `commentShow`, which is 1 when the link leads to the comments.
 */
export function dynamicUrl({ id, type }: Pick<Post, 'id' | 'type'>, toComments = false) {
  if (type === VIDEO) return pageUrl('poppetTest/index/videoDetail', { id })
  const commentShow = toComments ? 1 : undefined
  return type === api.REPORT ? reportUrl(id, commentShow) : pageUrl('poppetTest/index/detail', { id, commentShow })
}

export function shareDynamic(dynamic: api.Dynamic) {
  const { id, type, title = '', content, projectTitle, projectCoverUrl } = dynamic
  // A shared video leads to another page than `dynamicUrl` gives; the rest share the link that
  // they are opened with, without `commentShow`.
  const fullPath =
    type === VIDEO ? pageUrl('poppetTest/index/videoDetailH', { id, shareVideo: 1 }) : dynamicUrl(dynamic)
  // A report without a cover of its own falls back to the project's. Only an article is shared by
  // its title; other posts get theirs from the content.
  return landShare.open(
    type === api.REPORT
      ? {
          fullPath,
          shareTitle: `快来看看${dynamic.sampleName}的检测报告`,
          shareContent: dynamic.oneResult,
          imgUrlS: dynamic.mainImageCover || projectCoverUrl,
        }
      : {
          fullPath,
          shareTitle: type === ARTICLE ? title : titleFrom(content),
          shareContent: `我在“${projectTitle}”发现一条有趣的${type === PICTURES ? '项目' : ''}进展`,
          imgUrlS: projectCoverUrl,
        },
  )
}

/** A project's posts, as their own pages have them. */
export async function dynamicsOf(query: Parameters<typeof api.zqQuillodynamicPage>[0]) {
  const reply = await api.zqQuillodynamicPage(query)
  // The count is renamed to `commentNum`, which `dynamicComments` asks for. `projectId` comes
  // after the spread, so the query's project wins over one in the record.
  const records = reply.data.records.map(({ commentCount, ...one }): api.Dynamic => ({
    ...one,
    projectId: query.projectId,
    commentNum: commentCount,
  }))
  return { ...reply, data: { ...reply.data, records } }
}

/** The post of this page: at once what the list knew, and following what is done with it anywhere. */
export function useDynamic() {
  const known = takeOver<api.Dynamic>()
  const held = shallowRef(known ? [known] : [])
  keepCurrent(held)
  onLoad(({ id = '' }) => {
    // This must come before the request, so that it spans the time until the answer, to which its
    // function is then applied.
    const newer = keepNewer()
    const loading = api.circleDynamicAll({ id }).then(({ data }) => void (held.value = [newer(data)]))
    // Only without a handed-over post is the promise returned, so only then can `onLoad` wait for
    // the answer or see it fail.
    return known ? undefined : loading
  })
  return computed(() => held.value[0])
}

/**
 * `origin` and `withdraw` stand after the spread and so replace what `postComments` may have set.
 */
export const dynamicComments = (post: Pick<Post, 'id' | 'circleId' | 'topicId' | 'commentNum'>): CommentSource => ({
  ...postComments(post),
  origin: 2,
  withdraw: ({ id }) => api.circleDeleteProjectComment({ id }).then(({ data }) => data),
})

export const projectComments = (projectId: Id): CommentSource => ({
  list: (page) => api.zqCommentProject({ id: projectId, ...page }),
  replies: ({ id }) => api.reply({ id }).then(inOnePage),
  send: (said) => api.comment({ projectId, projectComment: true, ...said }),
  like: ({ id }) => api.like({ commentId: id, origin: 1 }),
  unlike: ({ id }) => api.cancleLike({ id }),
  withdraw: ({ id }) => api.deleteProjectComment({ id }).then(({ data }) => data),
  origin: 1,
  originId: projectId,
})
