// Comments under posts, and the replies to them.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Counted, Paging } from './posts'

interface Said {
  id: Id
  content: string
  /** 1: withdrawn by its author. Leave `content` out. */
  delFlag: number
  /** 1: hidden by an administrator. Leave `content` out. */
  isBan: number
}
interface Placed {
  circleId: Id
  dynamicId: Id
  topicId?: Id | null
}

/** Under a post, a testing project, or a project's post. */
export interface Comment extends Said {
  userId: Id
  userName: string
  userAvatar?: string
  createTime: string
  like: boolean
  likeCount: number
  replyCount: number
  subComments?: Comment[]
  /** 0: `subComments` aren't to be shown; `showAll` 0: nor is the way to all of them. */
  show?: number
  showAll?: number
  /** Of a reply: the comment under which it stands, and whom it answers. */
  commentId?: Id | null
  replyUserName?: string
}
export interface PostComment extends Comment, Placed {
  timeStr?: string
  updateTime?: string
}

/** A comment together with its post, as personal pages list it. */
export interface CommentNotice extends Said, Placed {
  /** Of a reply: the comment under which it stands, and what it answers. */
  commentId?: Id | null
  parentComment?: (Said & { nickName: string }) | null
  userId: Id
  avatar?: string
  nickName: string
  timeStr: string
  isOwnLike: boolean
  likeNums: number
  commentCount: number
  dynamicCoverUrl?: string
  /** Of a post without one its first words, as plain text. */
  dynamicTitle?: string
  releaseNickName?: string
  circleLogoPic?: string
  circleName?: string
}

/** What makes a comment a reply. */
export interface ReplyFields {
  commentId?: Id
  replyId?: Id
  replyUserId?: Id
}
export interface CommentReport {
  appealDescription: string
  commentId?: Id
  commentUserId?: Id
  /** 1 a report, 2 an appeal against a ban. */
  type: number
  /** 0 垃圾广告信息, 1 不实信息, 2 辱骂、人身攻击等不友善行为, 3 有害信息, 4 涉嫌侵权, 5 诱导赞同、关注等行为. */
  reportType?: number
  /** 0 under a post, 1 under a testing project, 2 under a project's post. */
  origin?: number
  originId?: Id
  appPushMessageId?: Id
  /** In its place, for a notice of the message centre. */
  appAllMessageId?: Id
}

export const allCommentInDynamic = endpoint<Paging & { id: Id }, Page<PostComment>>('GET /circle/comment/dynamic/:id')
export const allReplysInComment = endpoint<{ id: Id }, PostComment[]>('GET /circle/comment/reply/:id')
export const sendCommentForDynamic = endpoint<
  { circleId?: Id; content: string; dynamicId: Id; topicId?: Id | null } & ReplyFields,
  void
>('POST /circle/comment')
export const deleteComment = endpoint<{ id: Id }, void>('GET /circle/comment/withdraw/:id', { removes: true })
export const cancelZanComment = endpoint<{ id: Id }, Counted>('PUT /circle/like/comment/:id')
/** Above 0: this user has reported the comment. */
export const commentIfReported = endpoint<{ id: Id }, number>('GET /circle/appeal/:id', { quiet: true })
export const circleReportComment = endpoint<CommentReport, void>('POST /circle/appeal/v2/doAppeal')

/** @own */
export const userOwnComments = endpoint<Paging & { userId: Id }, Page<CommentNotice>>(
  'GET /circle/user/:userId/comments',
)
/** @own */
export const adminDynamicCommentList = endpoint<Paging & { id: Id }, Page<CommentNotice>>(
  'GET /circle/comment/dynamic/:id/notices',
)
/** @own */
export const dynamicComment = endpoint<Paging & { id: Id }, Page<CommentNotice>>(
  'GET /circle/comment/reply/:id/notices',
)
export const allSensitiveWords = endpoint<void, unknown>('GET /circle/sensitive-words/all')
