// Likes, replies and the user's own comments, read from the feed's records.
import * as api from '@/api/interactions'
import { COMMUNITY_PART } from '@/api/messageClasses'
import type { Id } from '@/common/endpoint'
import { answer, refuse } from '../answer'
import { commentById, pageOf, setLike, withdrawComment, writeComment } from '../feed/comments'
import {
  ago,
  allComments,
  allPosts,
  circleOf,
  isGone,
  postById,
  postCover,
  type Comment,
  type Post,
} from '../feed/posts'
import { allReports, nameOf as projectName, picturesOf, projectById } from '../projects/projects'
import type { World } from '../world'

/** Somebody wrote a comment, or liked a comment or a post. */
interface Event {
  userId: string
  at: number
  /**
   * At least one of the two is set. For a like on a comment both may be: then `comment` is what
   * was liked and `post` is where it stands.
   */
  comment?: Comment
  post?: Post
}

const nameOf = (world: World, userId: string) => world.userById(userId)?.nickName ?? '已注销用户'
const parentOf = (world: World, { replyId }: Comment) => (replyId ? commentById(world, replyId) : undefined)
const projectIdOf = ({ comment, post }: Event) => comment?.projectId ?? post?.projectId

/**
 * Blanks the text of a comment that's gone but keeps the names; the two flags tell a deletion from
 * a ban.
 */
function said(world: World, comment: Comment) {
  const parent = parentOf(world, comment)
  return {
    content: isGone(comment) ? '' : comment.content,
    fromUserName: nameOf(world, comment.userId),
    replyUserName: parent ? nameOf(world, parent.userId) : '',
    delFlag: Number(Boolean(comment.deleted)),
    isBan: Number(Boolean(comment.banned)),
  }
}

function place(world: World, event: Event) {
  const { post } = event
  const projectId = projectIdOf(event)
  // An event without a post is taken to be in a project, as a comment stands under one or the
  // other.
  if (projectId || !post) {
    const project = projectById(world, projectId)
    // A post with an entry in `allReports` is a project's report. The entry's fields are spread
    // first, so the ones set below win.
    const report = post && allReports(world).get(post.id)
    return {
      ...report,
      origin: 1,
      quilloOrigin: COMMUNITY_PART.project,
      quilloType: report ? 1 : 0,
      projectId,
      proposalId: project.proposal.id,
      projectTitle: projectName(project),
      projectCoverUrl: picturesOf(world, project)[0],
      dynamicId: post?.id,
    }
  }
  // A gone post keeps its circle and author, but a fixed title takes the place of its picture,
  // title and content.
  const circle = circleOf(world, post)
  return {
    origin: 0,
    circleId: circle?.id,
    circleName: circle?.name,
    circlePic: circle?.logoPic,
    topicId: post.topicId,
    dynamicId: post.id,
    dynamicPublishUserName: nameOf(world, post.userId),
    ...(isGone(post)
      ? { dynamicTitle: '动态已删除' }
      : { dynamicPic: postCover(post), dynamicTitle: post.title, dynamicContent: post.content }),
  }
}

const doer = (world: World, { userId, at }: Event) => ({
  userId,
  fromUserName: nameOf(world, userId),
  avatar: world.userById(userId)?.avatar,
  timeStr: ago(world, at),
})

function commentRow(world: World, event: Event): api.Interaction {
  const comment = event.comment!
  const parent = parentOf(world, comment)
  return {
    ...said(world, comment),
    ...place(world, event),
    ...doer(world, event),
    id: comment.id,
    commentId: comment.commentId ?? 0,
    parentComment: parent && said(world, parent),
    like: comment.likes.has(world.user.id),
  }
}

/**
 * The order of the spreads matters: `said` names the comment's author, and `doer` after it puts in
 * the one who liked it. For a liked post `liked` is undefined, so the blank fields stay and
 * `commentId` is 0.
 */
function likeRow(world: World, event: Event): api.Interaction {
  const { comment, post } = event
  const liked = comment && said(world, comment)
  return {
    content: '',
    delFlag: 0,
    isBan: 0,
    ...liked,
    ...place(world, event),
    ...doer(world, event),
    id: (comment ?? post!).id,
    commentId: comment?.id ?? 0,
    parentComment: liked,
    like: false,
  }
}

const written = (world: World, comment: Comment): Event => ({
  userId: comment.userId,
  at: comment.at,
  comment,
  post: postById(world, comment.dynamicId),
})
const ownComments = (world: World) => allComments(world).filter(({ userId }) => userId === world.user.id)

function listed(world: World, events: Event[], input: { origin: string; page: Id; limit: Id }, row: typeof commentRow) {
  // `origin` is read as text that may hold both digits: 1 asks for projects, 0 for the rest, and
  // something like 0,1 for both.
  const wanted = events.filter((event) => String(input.origin).includes(projectIdOf(event) ? '1' : '0'))
  return pageOf(
    world,
    wanted.sort((a, b) => b.at - a.at),
    input,
    row,
  )
}

// Deleted comments drop out, while banned ones stay and carry their flag.
answer(api.getcommentListv2, (input, world) =>
  listed(
    world,
    ownComments(world)
      .filter(({ deleted }) => !deleted)
      .map((one) => written(world, one)),
    input,
    commentRow,
  ),
)
answer(api.getReplyLIistv2, (input, world) => {
  const { id } = world.user
  // The parent goes before the post: an answer to somebody else's comment under the user's post
  // isn't listed, a direct comment on that post is.
  const replies = allComments(world).filter(
    (one) => one.userId !== id && (parentOf(world, one) ?? postById(world, one.dynamicId))?.userId === id,
  )
  return listed(
    world,
    replies.map((one) => written(world, one)),
    input,
    commentRow,
  )
})
answer(api.likedMyDynamicAndComment, (input, world) => {
  const { id } = world.user
  // `likes` pairs a user's id with a time. Both are set after `liked`, or the author and time that
  // `written` gives would stand instead. The user's own likes and those of unknown users are left
  // out.
  const likesOf = ({ likes }: Post | Comment, liked: Partial<Event>) =>
    [...likes]
      .filter(([userId]) => userId !== id && world.userById(userId))
      .map(([userId, at]) => ({ ...liked, userId, at }))
  // Posts in a project bring no likes here, but the user's comments in one do.
  const likes = [
    ...allPosts(world)
      .filter((post) => post.userId === id && !post.projectId)
      .flatMap((post) => likesOf(post, { post })),
    ...ownComments(world).flatMap((comment) => likesOf(comment, written(world, comment))),
  ]
  return listed(world, likes, input, likeRow)
})

answer(api.zqcommentOther, (input, world) => {
  // The answer goes where the comment stands: under its post if it has one, else under its
  // project.
  const { dynamicId, projectId } = commentById(world, input.commentId)
  writeComment(world, world.user, dynamicId ? { dynamicId } : { projectId: projectId ?? refuse('评论不存在') }, input)
})
// Without a user no comment is looked up or changed, and the call still succeeds with null.
answer(
  api.zqlikeComment,
  ({ commentId }, world) => void (world.user && setLike(world, commentById(world, commentId), true)),
)
answer(api.zqcancleLike, ({ id }, world) => void (world.user && setLike(world, commentById(world, id), false)))
answer(api.zqdeleteCommentApi, ({ id }, world) => void withdrawComment(world, id))
