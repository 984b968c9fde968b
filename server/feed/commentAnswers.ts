/*
 * Connects the app's comment calls, and two controls, to the rules for comments. Lists are fetched
 * as raw comments and shaped by commentRecord for the view under a post or by commentNotice for
 * views that also name the post. Writing goes through writeComment for the app and the control
 * alike, so both meet the same limits and send the same notices. Banning and reporting only mark a
 * comment; it stays stored.
 */
import * as api from '@/api/comments'
import type { Id } from '@/common/endpoint'
import { answer, refuse } from '../answer'
import { appealNotice } from '../messages/notices'
import { NEWS, SYSTEM, tell } from '../messages/tell'
import { doneOnce } from '../repeats'
import { control } from '../subject'
import {
  commentById,
  commentNotice,
  commentRecord,
  commentsAt,
  pageOf,
  repliesTo,
  setLike,
  withdrawComment,
  writeComment,
} from './comments'
import { allComments, circleOf, livePost, postById } from './posts'

const APPEAL = 2

answer(api.allCommentInDynamic, (input, world) =>
  pageOf(world, commentsAt(world, { dynamicId: Number(input.id) }), input, commentRecord),
)
answer(api.adminDynamicCommentList, (input, world) =>
  pageOf(world, commentsAt(world, { dynamicId: Number(input.id) }), input, commentNotice),
)
// Gives all replies at once, oldest first, while dynamicComment pages the same replies as notices.
answer(api.allReplysInComment, ({ id }, world) => repliesTo(world, id).map((reply) => commentRecord(world, reply)))
answer(api.dynamicComment, (input, world) => pageOf(world, repliesTo(world, input.id), input, commentNotice))
// Leaves out replies, deleted comments and those whose post isn't found or belongs to a project.
// Banned ones stay and carry isBan.
answer(api.userOwnComments, (input, world) => {
  const own = allComments(world).filter((comment) => {
    const post = comment.userId === input.userId && postById(world, comment.dynamicId)
    return post && !post.projectId && !comment.commentId && !comment.deleted
  })
  return pageOf(
    world,
    own.sort((a, b) => b.at - a.at),
    input,
    commentNotice,
  )
})

// livePost runs before writeComment, so a post it refuses leaves no comment behind.
answer(api.sendCommentForDynamic, (input, world) => {
  doneOnce(world, input, () =>
    writeComment(world, world.user, { dynamicId: livePost(world, input.dynamicId).id }, input),
  )
})
answer(api.deleteComment, ({ id }, world) => void withdrawComment(world, id))
answer(api.cancelZanComment, ({ id }, world) => setLike(world, commentById(world, id), false))

answer(api.commentIfReported, ({ id }, world) => Number(commentById(world, id).reports.has(world.user.id)))
// One call serves two purposes. An appeal concerns a message and not a comment, so it leaves
// before the comment is looked up.
answer(api.circleReportComment, ({ type, commentId, reportType, appealDescription, ...notice }, world) => {
  if (Number(type) === APPEAL) return appealNotice(world, notice.appAllMessageId ?? notice.appPushMessageId)
  const { reports, userId } = commentById(world, commentId)
  if (userId === world.user.id) refuse('不能举报自己的评论')
  // Reports are keyed by user, which allows one from each; without this check a second would
  // overwrite the first.
  if (reports.has(world.user.id)) refuse('您已举报过该评论')
  if (!appealDescription?.trim()) refuse('请填写举报说明')
  reports.set(world.user.id, { reason: Number(reportType), text: appealDescription })
})

// user is a role here, not an id, and the first user with that role becomes the author.
control(
  'comment',
  ({ user, dynamicId, ...said }: { user: string; dynamicId: Id; content: string } & api.ReplyFields, world) => {
    const author = world.users.find(({ role }) => role === user) ?? refuse('no such user')
    return { id: writeComment(world, author, { dynamicId: livePost(world, dynamicId).id }, said).id }
  },
)
// The mark is set before the author is told. origin is 1 for a comment on a project, 2 for one
// under a post that belongs to a project, and 0 otherwise; the notice quotes the first 20
// characters.
control('ban-comment', ({ id }: { id: Id }, world) => {
  const comment = commentById(world, id)
  const post = postById(world, comment.dynamicId)
  const circle = post && circleOf(world, post)
  comment.banned = true
  tell(world, { id: comment.userId }, SYSTEM, NEWS.commentBanned, {
    title: '评论违规通知',
    content: `你的评论“${comment.content.slice(0, 20)}”已被管理员封禁`,
    about: {
      systemJsonVO: {
        origin: comment.projectId ? 1 : post?.projectId ? 2 : 0,
        circleId: circle?.id,
        circleName: circle?.name,
        circleLogoPic: circle?.logoPic,
        contentType: 1,
        processType: 0,
        reportTypes: '垃圾广告信息',
        commentId: comment.id,
        dynamicId: comment.dynamicId,
        projectId: comment.projectId,
      },
    },
  })
})
