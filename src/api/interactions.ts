// What others did with the user's posts and comments, in the circles and in the testing community, and what he has written there.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Paging } from './messages'

interface Said {
  content: string
  fromUserName: string
  /** 1: deleted; `isBan` 1: banned by an administrator. */
  delFlag: number
  isBan: number
}
export interface Interaction extends Said {
  /** The comment. Among the likes it may come several times, and is the post's where `commentId` is 0. */
  id: Id
  userId: Id
  avatar?: string
  timeStr: string
  /** The top comment under which it hangs. */
  commentId?: Id
  /** Of a reply or a like the user's own comment, shown under his name. Without it a like may read 赞了这条动态. */
  parentComment?: Said & { replyUserName?: string }
  like: boolean
  /** 0 a circle, 1 the testing community. */
  origin: number
  /** In the community: 0 a proposal, 1 a project. */
  quilloOrigin?: number | null
  /** 1: a testing report. */
  quilloType?: number
  circleId?: Id
  circleName?: string
  circlePic?: string
  topicId?: Id
  dynamicId?: Id
  /** The post's first picture, or its video's cover. */
  dynamicPic?: string
  dynamicPublishUserName?: string
  dynamicTitle?: string
  dynamicContent?: string
  proposalId?: Id
  projectId?: Id
  projectTitle?: string
  projectCoverUrl?: string
  /** 0 safe, 1 not safe. */
  safeDegree?: number
  oneResultItem?: string
  oneResult?: string
  /** 1: as text, else as its icon. */
  oneResultDisplayType?: number
  oneResultIcon?: string
  twoResultItem?: string
  twoResult?: string
  twoResultDisplayType?: number
  twoResultIcon?: string
  allReportComment?: string
}
export type InteractionQuery = Paging & {
  type: '0,1'
  /** "0" the circles, "1" the community, "0,1" both. */
  origin: string
}

/** @own */
export const likedMyDynamicAndComment = endpoint<InteractionQuery, Page<Interaction>>('GET /circle/message/likes')
/** What others have answered the user and, without `parentComment`, their comments on his posts. @own */
export const getReplyLIistv2 = endpoint<InteractionQuery, Page<Interaction>>('GET /circle/message/replies')
/** What the user himself has written. @own */
export const getcommentListv2 = endpoint<InteractionQuery, Page<Interaction>>('GET /circle/message/comments')

/** @own */
export const zqcommentOther = endpoint<
  { commentId: Id; content: string; proposalId?: Id; replyId: Id; replyUserId: Id },
  void
>('POST /circle/message/zq/reply')
/** @own */
export const zqlikeComment = endpoint<{ commentId: Id; proposalId?: Id }, void>('POST /circle/message/zq/like')
/** @own */
export const zqcancleLike = endpoint<{ id: Id }, void>('DELETE /circle/message/zq/like/:id')
/** @own */
export const zqdeleteCommentApi = endpoint<{ id: Id }, void>('DELETE /circle/message/zq/comment/:id')
