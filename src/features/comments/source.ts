// Where comments come from and go to: under a post, under a testing project, on a personal page.
import * as api from '@/api/comments'
import type { CommentNotice, PostComment, ReplyFields } from '@/api/comments'
import { circleDynamicDetail, zanDynamic, type Counted, type Paging } from '@/api/posts'
import type { Id, Page, Reply } from '@/common/endpoint'

/** A comment, as far as its place knows it. */
export type Comment = api.Comment & Partial<PostComment> & Pick<CommentNotice, 'parentComment'>

export interface CommentSource {
  list: (page: Paging) => Promise<Reply<Page<Comment>>>
  replies: (comment: Comment, page: Paging) => Promise<Reply<Page<Comment>>>
  send: (said: { content: string } & ReplyFields, answered?: Comment) => Promise<unknown>
  like: (comment: Comment) => Promise<Reply<Counted>>
  unlike: (comment: Comment) => Promise<Reply<Counted>>
  /** Answers whether it's gone. */
  withdraw: (comment: Comment) => Promise<boolean>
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

const placed = ({ circleId, topicId }: Omit<Commented, 'id'>) => (circleId ? { circleId, topicId } : undefined)
/** The circle and the topic of a post; a list that doesn't name them leaves them to be asked for. */
export async function circleOf(post: Commented) {
  const known = placed(post)
  if (known) return known
  const { data } = await circleDynamicDetail({ id: post.id })
  return { circleId: data?.circleId ?? '', topicId: data?.topicId }
}

/** For a call that gives all replies at once. */
export const inOnePage = (reply: Reply<Comment[]>): Reply<Page<Comment>> => ({
  ...reply,
  data: { records: reply.data, total: reply.data.length },
})

export function commentsUnder(post: Commented): CommentSource {
  const dynamicId = post.id
  /** What stands under a post stands in its circle. */
  const known = (comment?: Comment) => placed(post) ?? (comment && placed(comment))
  const around = async (comment?: Comment) => known(comment) ?? circleOf(post)
  return {
    list: (page) => api.allCommentInDynamic({ id: dynamicId, ...page }),
    replies: ({ id }) => api.allReplysInComment({ id }).then(inOnePage),
    // At once where the circle is known: only such a call fails without a word.
    send: async (said, answered) =>
      api.sendCommentForDynamic({ ...(known(answered) ?? (await circleOf(post))), dynamicId, ...said }),
    like: async (comment) => zanDynamic({ ...(await around(comment)), commentId: comment.id, dynamicId }),
    unlike: ({ id }) => api.cancelZanComment({ id }),
    withdraw: ({ id }) => api.deleteComment({ id }).then(() => true),
    origin: 0,
    originId: dynamicId,
  }
}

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
