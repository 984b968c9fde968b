// The feed's addresses.
import { VIDEO, type NextQuery, type Post } from '@/api/posts'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { pageValue } from '@/platform/pages'

/** The lists from which a post is opened. */
export const SQUARE = 1
export const CIRCLE = 2
export const TOPIC = 3
export const AUTHOR = 4
export const GOODS = 6

/** Where a post stood, for the way to the next one. */
export interface ListPlace {
  sourceType?: Id
  /** A circle's tab: 0 all, 1 essence, 2 followed. */
  activeIndex?: Id
  goodsId?: Id
  /** The reader wants to write a comment. */
  comments?: 'true'
}

export const squareUrl = '/pages/ecologyCircle/circles/index'
export const draftsUrl = '/pages/ecologyCircle/circles/DraftBox'
export const authorUrl = (id: Id) => pageUrl('ecologyCircle/myHome/index', { userId: id })
export const circleUrl = (id: Id) => pageUrl('ecologyCircle/circles/circleDetail', { circleId: id })
export const topicUrl = (id: Id) => pageUrl('ecologyCircle/circles/topicDetail', { id })
export const publishUrl = (circle?: Named) =>
  pageUrl('ecologyCircle/circles/publish', circle?.id ? { circleId: circle.id, circleName: circle.name } : {})

export function postUrl({ id, type }: { id: Id; type?: number }, place: ListPlace = {}) {
  if (Number(type) === VIDEO) return pageUrl('ecologyCircle/circles/videoDetail', { id })
  return pageUrl('ecologyCircle/dynamicDetail/index', { id, ...place })
}

type Placed = Pick<Post, 'id' | 'type' | 'userId' | 'circleId' | 'topicId' | 'indexTop' | 'circleTop' | 'topicTop'>
/** Asks for the post after this one in the list that it came from. */
export function nextQuery(
  post: Placed,
  { sourceType, activeIndex, goodsId }: ListPlace,
  firstStep: boolean,
): NextQuery {
  const tab = Number(activeIndex)
  const lists: Record<number, [filter: Partial<NextQuery>, pinned?: string]> = {
    [SQUARE]: [{}, post.indexTop],
    [CIRCLE]: [
      { circleId: post.circleId, ...(tab === 1 ? { dynamicTypeStr: 2 } : tab ? { followed: 1 } : {}) },
      post.circleTop,
    ],
    [TOPIC]: [{ topicId: post.topicId ?? '' }, post.topicTop],
    [AUTHOR]: [{ homePageUserId: post.userId, follwed: 1 }],
    [GOODS]: [{ goodsId }],
  }
  const [filter, pinned] = lists[Number(sourceType)] ?? [{}]
  return {
    id: post.id,
    limit: 1,
    typeStr: Number(post.type) === VIDEO ? '3' : '1,2',
    ...filter,
    ...(firstStep && pinned === '1' && { topStatus: true }),
  }
}

export interface Named {
  id: Id
  name: string
}
/** The circle and the topic under which a post is to stand. */
export const postPlace = pageValue<{ circle?: Named; topic?: Named }>('postPlace', {})
