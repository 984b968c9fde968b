// The feed's circles and their topics. Each `…Str` is a bare number, such as 1.2w: the app adds 人加入 and the like.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Paging, Post } from './posts'

export interface FeedCircle {
  id: Id
  name: string
  logoPic?: string
  coverPic?: string
  introduction: string
  dynamicNumStr?: string
  joinCountStr?: string
}
export interface CircleDetails {
  circle?: FeedCircle
  topicList?: Topic[]
  announcementList?: Post[]
  announcementNum?: number
  joinCountStr?: string
}
export interface Topic {
  id: Id
  name: string
  topicPic?: string
  introduction?: string
  circleId: Id
  circleName: string
  circleLogoPic?: string
  participateUserCount: number
  participateUserCountStr: string
  dynamicCountStr: string
  /** This user follows it. */
  attentionStatus: boolean
  /** 1: pinned in its circle. */
  top: number
}
/** A topic in the lists of those that somebody follows or might like. */
export type FollowedTopic = Pick<Topic, 'id' | 'name' | 'topicPic' | 'introduction'>
type Searching = Paging & { content?: string }

export const circleDetails = endpoint<{ id: Id }, CircleDetails>('GET /circle/circle/:id')
/** "1": this user may post there. */
export const circleAllowUserRelation = endpoint<{ id: Id }, Id>('GET /circle/circle/allowUserRelation/:id')
export const circleCircleAllowUserRelation = endpoint<Searching, Page<FeedCircle>>(
  'GET /circle/circle/allowUserRelation/page',
)
export const circleCircleV2Page = endpoint<Searching, Page<FeedCircle>>('GET /circle/circle/v2/page')
export const circleCircleRecommendCircle = endpoint<void, FeedCircle[]>('GET /circle/circle/recommendCircle', {
  quiet: true,
})

export const topicDetail = endpoint<{ id: Id }, Topic>('GET /circle/topic/:id')
/** `allowUserRelation` 1: only those under which this user may post. */
export const circleTopicList = endpoint<Paging & { circleId: Id; allowUserRelation: Id }, Page<Topic>>(
  'GET /circle/topic/page',
)
export const circleTopgetAllTopic = endpoint<Searching, Page<Topic>>('GET /circle/topic/getAllTopic')
export const circleTopgetRecommendTopic = endpoint<void, FollowedTopic[]>('GET /circle/topic/recommendTopic', {
  quiet: true,
})
export const getTopicList = endpoint<Paging & { q: string }, Page<Topic>>('GET /circle/circle/search/topic')
/** @own */
export const attentionTopic = endpoint<Paging & { userId: Id }, Page<FollowedTopic>>('GET /circle/user/:userId/topics')
export const followTopic = endpoint<{ topicId: Id }, void>('POST /circle/attention-topic')
export const leaveTopic = endpoint<{ topicId: Id }, void>('PUT /circle/attention-topic')
export const focusTopic = (topicId: Id, follow: boolean) => (follow ? followTopic : leaveTopic)({ topicId })

export const circleDefault = endpoint<Record<string, unknown>, unknown>('GET /circle/circle/default')
export const circlesList = endpoint<Record<string, unknown>, unknown>('GET /circle/circle/page')
