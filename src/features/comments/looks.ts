// What differs between the places that show comments.
import type { Id } from '@/common/endpoint'
import { orDash } from '@/common/money'
import { isMe } from '@/session/user'
import type { Comment } from './source'

export interface CommentLook {
  /** Comments on one page. */
  limit: number
  avatar: string
  /** An avatar leads to its person's page. */
  toAuthor: boolean
  time: (comment: Comment) => string | undefined
  deleted: string
  banned: string
  hasMenu: (comment: Comment) => boolean
  /** A deleted or banned comment keeps its like and reply icons. */
  iconsAlways: boolean
  /** The reply that came with a comment stands under it. */
  firstReply: boolean
  /** The way to the other replies; nothing where there is none. */
  moreReplies: (comment: Comment) => string | false
  repliesTitle: (comment: Comment, loaded: number) => string
  deleteText: (inReplies: boolean) => string
  deletedNotice: string
  reported: string
  /** What a guest is told who sends a text, and who opens the menu. */
  loginText: string
  menuLoginText: string
  empty: { picture: string; title: string }
}

export const isMine = ({ userId }: { userId?: Id }) => isMe(userId)
export const isGone = ({ delFlag, isBan }: Pick<Comment, 'delFlag' | 'isBan'>) =>
  Number(delFlag) === 1 || Number(isBan) === 1
/** What stands in place of a text that is gone. */
export const goneText = (
  comment: Pick<Comment, 'delFlag' | 'isBan'>,
  { deleted, banned }: Pick<CommentLook, 'deleted' | 'banned'>,
) => (isGone(comment) ? (Number(comment.delFlag) === 1 ? deleted : banned) : '')

/** There are more replies than came with it. */
const hasMore = ({ replyCount, subComments }: Comment, atOnce = 0) =>
  replyCount > Math.max(atOnce, subComments?.length ?? 0)

/** The sheet over a video. */
export const sheetLook: CommentLook = {
  limit: 10,
  avatar: '/static/images/inviteAvatar.png',
  toAuthor: true,
  time: ({ createTime }) => createTime,
  deleted: '该评论已删除',
  banned: '该评论已被管理员封禁，无法查看',
  hasMenu: () => true,
  iconsAlways: true,
  firstReply: true,
  moreReplies: (comment) =>
    (comment.showAll ?? Number(hasMore(comment))) === 1 && `查看全部${orDash(comment.replyCount)}条回复`,
  repliesTitle: ({ replyCount }) => `评论回复  ${orDash(replyCount)}`,
  deleteText: () => '删除回复',
  deletedNotice: '评论已删除',
  reported: '已举报',
  loginText: '请登录，发表评论',
  menuLoginText: '请先登录再进行操作',
  empty: { picture: '/static/images/ecologyCircle/is-null.png', title: '还没有评论哦' },
}

/** Under a post, on its own page. */
export const postLook: CommentLook = {
  ...sheetLook,
  time: ({ timeStr, updateTime }) => timeStr || updateTime,
  hasMenu: (comment) => isMine(comment) || !isGone(comment),
  iconsAlways: false,
  firstReply: false,
  loginText: '登录后即可发表评论',
  moreReplies: ({ replyCount }) => replyCount > 0 && `展开${replyCount}条回复`,
}

/** The sheets of a personal page. */
export const noticeLook: CommentLook = {
  ...sheetLook,
  limit: 20,
  avatar: '/static/images/ecologyCircle/personAvatar.png',
  toAuthor: false,
  deleted: '该评论已被删除，无法查看',
  banned: '该评论已被封禁，无法查看',
  hasMenu: ({ delFlag, isBan, commentId }) => Number(delFlag) !== 1 && (Boolean(commentId) || Number(isBan) !== 1),
  moreReplies: ({ replyCount }) => replyCount > 0 && `查看全部${replyCount}条回复`,
  repliesTitle: () => '评论详情',
  deleteText: (inReplies) => (inReplies ? '删除回复' : '删除评论'),
  deletedNotice: '删除成功',
  loginText: postLook.loginText,
}

/** Under a testing project and its posts. */
export const projectLook: CommentLook = {
  ...sheetLook,
  toAuthor: false,
  hasMenu: (comment) => isMine(comment) || Number(comment.isBan) !== 1,
  moreReplies: (comment) => hasMore(comment, 1) && `查看全部${orDash(comment.replyCount - 1)}条回复`,
  repliesTitle: (_, loaded) => `评论回复  ${loaded}`,
  reported: '已被举报',
  loginText: '您还未登录，请先登录!',
  menuLoginText: '您还未登录，请先登录!',
  empty: { picture: '/static/images/nothing.png', title: '暂无评论' },
}
