// Where comments come from and go to: under a post, under a testing project, on a personal page.
import * as api from '@/api/comments'
import type { Comment, CommentNotice, ReplyFields } from '@/api/comments'
import { zanDynamic, type Counted, type Paging } from '@/api/posts'
import type { Id, Page, Reply } from '@/common/endpoint'

export interface CommentSource {
  list: (page: Paging) => Promise<Reply<Page<Comment>>>
  replies: (comment: Comment, page: Paging) => Promise<Reply<Page<Comment>>>
  send: (said: { content: string } & ReplyFields) => Promise<unknown>
  like: (comment: Comment) => Promise<Reply<Counted>>
  unlike: (comment: Comment) => Promise<Reply<Counted>>
  /** `data` false: it stays. */
  withdraw: (comment: Comment) => Promise<Reply<unknown>>
  /** For reports: 0 a post, 1 a testing project, 2 a project's post; and its id. */
  origin: number
  originId: Id
  /** There is one more, or one less. */
  counted?: (by: 1 | -1) => void
}

/** One name for each place where comments stand. */
export const placeOf = ({ origin, originId }: CommentSource) => `${origin} ${originId}`

export interface Commented {
  id: Id
  circleId?: Id
  topicId?: Id | null
}

/** For a call that gives all replies at once. */
export const inOnePage = (reply: Reply<Comment[] | null>): Reply<Page<Comment>> => ({
  ...reply,
  data: { records: reply.data ?? [], total: reply.data?.length ?? 0 },
})

export const commentsUnder = ({ id: dynamicId, circleId = '', topicId }: Commented): CommentSource => ({
  list: (page) => api.allCommentInDynamic({ id: dynamicId, ...page }),
  replies: ({ id }) => api.allReplysInComment({ id }).then(inOnePage),
  send: (said) => api.sendCommentForDynamic({ circleId, dynamicId, topicId, ...said }),
  like: ({ id }) => zanDynamic({ circleId, commentId: id, dynamicId, topicId }),
  unlike: ({ id }) => api.cancelZanComment({ id }),
  withdraw: ({ id }) => api.deleteComment({ id }),
  origin: 0,
  originId: dynamicId,
})

export const fromNotice = ({
  avatar,
  nickName,
  isOwnLike,
  likeNums,
  commentCount,
  ...rest
}: CommentNotice): Comment => ({
  ...rest,
  userAvatar: avatar,
  userName: nickName,
  createTime: rest.timeStr,
  like: isOwnLike,
  likeCount: likeNums,
  replyCount: commentCount,
})
const fromNotices = (reply: Reply<Page<CommentNotice>>) => ({
  ...reply,
  data: { ...reply.data, records: reply.data.records.map(fromNotice) },
})

/** The same comments as personal pages get them. */
export const noticesUnder = (post: Commented): CommentSource => ({
  ...commentsUnder(post),
  list: (page) => api.adminDynamicCommentList({ id: post.id, ...page }).then(fromNotices),
  replies: ({ id }, page) => api.dynamicComment({ id, ...page }).then(fromNotices),
})

/** A reply always names the comment on top, also when it answers another reply. */
export const replyFields = (target?: Comment): ReplyFields =>
  target ? { commentId: target.commentId || target.id, replyId: target.id, replyUserId: target.userId } : {}
