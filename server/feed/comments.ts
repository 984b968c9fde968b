// Comments of posts and of testing projects: one set of rules.
import type * as api from '@/api/comments'
import { bareText } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import type { User } from '../account/users'
import { refuse } from '../answer'
import { INTERACTION, NEWS, tell } from '../messages/tell'
import { paged } from '../paged'
import { timeText } from '../units'
import type { World } from '../world'
import { ago, allComments, circleOf, isGone, mark, postById, postCover, reader, type Comment, type Post } from './posts'

/**
 * Measured after trimming, so blanks around the text don't count.
 */
const MOST_CHARACTERS = 300

/**
 * A comment stands under a post or a project. The key that is present decides which id is
 * compared.
 */
export type Place = { dynamicId: number } | { projectId: number }
const standsAt = (comment: Comment, place: Place) =>
  'dynamicId' in place ? comment.dynamicId === place.dynamicId : comment.projectId === place.projectId

/**
 * Finds deleted and banned comments as well, because replies still refer to them.
 */
export const commentById = (world: World, id?: Id) =>
  allComments(world).find((comment) => comment.id === Number(id)) ?? refuse('评论不存在')
/**
 * Every reply names the top comment of its thread, so one filter gathers the whole thread, in the
 * order written.
 */
export const repliesTo = (world: World, id: Id) =>
  allComments(world).filter(({ commentId }) => commentId === Number(id))
/** Without their replies, the newest first. */
export const commentsAt = (world: World, place: Place) =>
  allComments(world)
    .filter((comment) => standsAt(comment, place) && !comment.commentId)
    .reverse()

/** Keeps a comment as it is given, and tells nobody. */
export function keepComment(world: World, given: Pick<Comment, 'userId' | 'content'> & Partial<Comment>) {
  // given is spread last, so a caller may set its own id, time or likes in place of the defaults.
  const all = allComments(world)
  const comment: Comment = {
    id: world.next('comment', 50001),
    at: world.now(),
    likes: new Map(),
    reports: new Map(),
    ...given,
  }
  all.push(comment)
  return comment
}

export function writeComment(
  world: World,
  user: User,
  place: Place,
  { content, commentId, replyId }: { content: string } & api.ReplyFields,
) {
  // Missing content becomes an empty text and is refused below like any blank comment.
  const text = String(content ?? '').trim()
  if (!text || text.length > MOST_CHARACTERS) refuse(`评论应为1至${MOST_CHARACTERS}个字`)
  // commentId names the thread and replyId the comment answered in it; without replyId the top
  // comment itself is answered. A replyId sent without commentId is ignored.
  const top = commentId ? commentById(world, commentId) : undefined
  const answered = top && commentById(world, replyId ?? top.id)
  // Keeps threads two levels deep and in one place. With top comment 50001 and its reply 50002,
  // answering 50002 works because its commentId is 50001. Using 50002 as the thread is refused,
  // and so is answering 50003 if that heads another thread.
  if (top && (top.commentId || !standsAt(top, place) || (answered!.commentId ?? answered!.id) !== top.id))
    refuse('评论不存在')
  const comment = keepComment(world, {
    ...place,
    userId: user.id,
    content: text,
    commentId: top?.id,
    replyId: answered?.id,
  })
  // A reply is told to the author of the comment answered, any other comment to the author of the
  // post. Nobody is told of their own words, or when no such author is found.
  const whom = answered?.userId ?? postById(world, comment.dynamicId)?.userId
  if (whom && whom !== user.id)
    tell(world, { id: whom }, INTERACTION, NEWS.replied, {
      title: `${user.nickName}${answered ? '回复了你的评论' : '评论了你的动态'}`,
      content: text,
    })
  return comment
}

/** Likes a post or a comment, or takes that back. */
export function setLike(world: World, liked: Post | Comment, status: boolean) {
  // The notice must come before mark: once the like is stored, has would be true and nobody would
  // be told. A guest's like, one's own and a repeated one send nothing. Only posts have urls,
  // which picks the wording, and the text of something gone isn't quoted.
  const user = world.visitor
  if (status && user && user.id !== liked.userId && !liked.likes.has(user.id)) {
    tell(world, { id: liked.userId }, INTERACTION, NEWS.liked, {
      title: `${user.nickName}赞了你的${'urls' in liked ? '动态' : '评论'}`,
      content: isGone(liked) ? '' : bareText(liked.content).slice(0, 40),
    })
  }
  return mark(world, liked.likes, reader(world), status)
}

/**
 * The comment is marked and not removed, so its replies keep their thread and its id can still be
 * found.
 */
export function withdrawComment(world: World, id: Id) {
  const comment = commentById(world, id)
  if (comment.userId !== world.user.id) refuse('只能删除自己的评论')
  comment.deleted = true
  return true
}

/** The words of a comment that is gone, too: the app doesn't show them. */
const said = ({ id, content, deleted, banned }: Comment) => ({
  id,
  content,
  delFlag: Number(Boolean(deleted)),
  isBan: Number(Boolean(banned)),
})
const nameOf = (world: World, { userId }: { userId: string }) => world.userById(userId)?.nickName ?? '已注销用户'

/**
 * A comment without a post gets empty ids rather than missing ones, and commentId is null for a
 * top comment.
 */
function placed(world: World, { dynamicId, commentId }: Comment) {
  const { circleId = '', topicId } = postById(world, dynamicId) ?? {}
  return { dynamicId: dynamicId ?? '', circleId, topicId, commentId: commentId ?? null }
}

/** With its first reply. */
export function commentRecord(world: World, comment: Comment): api.PostComment {
  // Calls itself for the first reply. This ends after one step, since writeComment lets no reply
  // head a thread and a reply therefore has none of its own.
  const replies = repliesTo(world, comment.id)
  return {
    ...said(comment),
    ...placed(world, comment),
    userId: comment.userId,
    userName: nameOf(world, comment),
    userAvatar: world.userById(comment.userId)?.avatar,
    createTime: timeText(comment.at).slice(0, 16),
    timeStr: ago(world, comment.at),
    like: comment.likes.has(reader(world)),
    likeCount: comment.likes.size,
    replyCount: replies.length,
    subComments: replies.slice(0, 1).map((reply) => commentRecord(world, reply)),
    replyUserName: comment.replyId ? nameOf(world, commentById(world, comment.replyId)) : '',
  }
}

/**
 * For views where a comment stands apart from its post. If the post is gone, its cover and title
 * are withheld, yet its author and circle are still named. parentComment is the comment answered,
 * which may itself be a reply.
 */
export function commentNotice(world: World, comment: Comment): api.CommentNotice {
  const post = postById(world, comment.dynamicId)
  const shown = post && !isGone(post) ? post : undefined
  const circle = post && circleOf(world, post)
  const parent = comment.replyId ? commentById(world, comment.replyId) : undefined
  return {
    ...said(comment),
    ...placed(world, comment),
    userId: comment.userId,
    nickName: nameOf(world, comment),
    avatar: world.userById(comment.userId)?.avatar,
    timeStr: ago(world, comment.at),
    isOwnLike: comment.likes.has(reader(world)),
    likeNums: comment.likes.size,
    commentCount: repliesTo(world, comment.id).length,
    dynamicCoverUrl: shown && postCover(shown),
    dynamicTitle: shown ? shown.title || bareText(shown.content).slice(0, 40) : '动态已删除',
    releaseNickName: post && nameOf(world, post),
    circleLogoPic: circle?.logoPic,
    circleName: circle?.name,
    parentComment: parent && { ...said(parent), nickName: nameOf(world, parent) },
  }
}

/** One page, and only that is put into the app's words. */
export function pageOf<T, R>(
  world: World,
  list: T[],
  { page, limit }: { page: Id; limit: Id },
  record: (world: World, one: T) => R,
) {
  // Whatever paged returns beside records is passed on unchanged. Filter and sort the list
  // beforehand, since shaping comes after the cut.
  const found = paged(list, page, limit)
  return { ...found, records: found.records.map((one) => record(world, one)) }
}
