// The rules of a post that is being written.
import { ORDINARY, PICTURES, VIDEO, type Draft, type WrittenPost } from '@/api/posts'
import type { Id, Reply } from '@/common/endpoint'

export const MOST_TITLE = 40
export const MOST_TEXT = 300
export const MOST_PICTURES = 9

export interface Writing {
  /** The draft's. */
  id?: Id
  title: string
  content: string
  circleId: Id
  topicId: Id
  isVideo: boolean
  /** The pictures, or the video. */
  urls: string[]
}

/** A text is needed; only one without a title has a limit. */
export const mayPublish = ({ title, content }: Pick<Writing, 'title' | 'content'>) =>
  content.trim() !== '' && (title ? title.length <= MOST_TITLE : content.length <= MOST_TEXT)

export const writeForm = ({ isVideo, urls, ...fields }: Writing, releaseId: Id): WrittenPost => ({
  ...fields,
  type: String(isVideo && urls.length ? VIDEO : PICTURES),
  dynamicType: String(ORDINARY),
  releaseId,
  // Of a draft the server would keep what isn't named.
  ...((fields.id || urls.length) && { dynamicUrls: urls.join(',') }),
})

export function fromDraft({ id, title, content, circleId, topicId, type, dynamicResourcesList }: Draft): Writing {
  const isVideo = Number(type) === VIDEO
  const urls = dynamicResourcesList.map(({ url }) => url)
  return {
    id,
    title: title ?? '',
    content: content ?? '',
    circleId: circleId || '',
    topicId: topicId || '',
    isVideo,
    urls: isVideo ? urls.slice(0, 1) : urls,
  }
}

export const isEmptyWriting = ({ title, content, urls }: Writing) => !title && !content && !urls.length

/** Why a draft can't go out as it stands in the list. */
export const postProblem = ({ circleId, content }: Writing) =>
  !circleId ? '请选择圈子' : content.length > MOST_TEXT ? '内容已超过300个字' : ''

export const wasTaken = ({ data }: Reply<unknown>) => data !== 0 && data !== false
