import { shallowRef } from 'vue'
import { VIDEO, type Post } from '@/api/posts'
import { cutWhole } from '@/common/emoji'
import type { Id } from '@/common/endpoint'
import { preventRepeat } from '@/common/util'

/** What is shown and done over a video, be it a post of the feed or a project's. */
export type Video = Pick<
  Post,
  | 'id'
  | 'type'
  | 'title'
  | 'content'
  | 'circleId'
  | 'topicId'
  | 'topicName'
  | 'hasLike'
  | 'likeNum'
  | 'commentNum'
  | 'dynamicResourcesList'
> &
  Partial<Post>
export interface VideoSource {
  first: () => Promise<Video[]>
  /** The posts after this one; none at the end. Without it there are no others. */
  after?: (last: Video) => Promise<Video[]>
}

/** The file store cuts it from the video. */
export const firstFrame = (url: string) => `${url}?x-oss-process=video/snapshot,t_0,f_jpg,w_800,m_fast`

export const videoUrl = (post: Pick<Post, 'dynamicResourcesList'>) => post.dynamicResourcesList[0]?.url ?? ''

/** The videos of one page, which grow at their end. */
export function useVideos({ first, after }: VideoSource) {
  const videos = shallowRef<Video[]>([])
  const ended = shallowRef(!after)
  /** The last post that came, whether it was a video or not. */
  let last: Video | undefined
  const known = new Set<Id>()

  return {
    videos,
    ended,
    async load() {
      videos.value = await first()
      last = videos.value.at(-1)
      for (const { id } of videos.value) known.add(id)
    },
    more: preventRepeat(async () => {
      while (last && !ended.value) {
        // Some servers give the same ones again.
        const posts = (await after!(last)).filter(({ id }) => !known.has(id))
        for (const { id } of posts) known.add(id)
        last = posts.at(-1)
        ended.value = !last
        const fresh = posts.filter((post) => Number(post.type) === VIDEO && videoUrl(post))
        videos.value = [...videos.value, ...fresh]
        if (fresh.length) return
      }
    }),
  }
}

const WHOLE_UP_TO = 40
const FOLDED_TO = 35
/** The beginning of a text that is too long to lie over a video; nothing for a short one. */
export const shortened = (text: string) => (text.length > WHOLE_UP_TO ? cutWhole(text, FOLDED_TO) : undefined)
