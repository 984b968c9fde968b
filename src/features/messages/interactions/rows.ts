// What a row of the three interaction lists says, and what can be done with it.
import { cancelZanComment, deleteComment, sendCommentForDynamic } from '@/api/comments'
import { zqcancleLike, zqcommentOther, zqdeleteCommentApi, zqlikeComment, type Interaction } from '@/api/interactions'
import { COMMUNITY_PART, NOTICE_FROM } from '@/api/messageClasses'
import { zanDynamic } from '@/api/posts'
import { pageUrl } from '@/common/pageUrl'
import { postAt, projectAt, reportAt, type Target } from '../targets'

/**
 * The list a row stands in. It decides the wording, whose words are quoted and which actions are
 * offered.
 */
export type Kind = 'replies' | 'comments' | 'likes'
interface Words {
  text: string
  grey?: boolean
}

/**
 * It has no full stop, as the quoted line shows it bare; `mainText` adds one for a deleted reply.
 */
const DELETED = '评论已删除，无法查看'
/**
 * Which of the two fits depends on the list: under 'comments' the row itself is the comment and
 * the quoted one the reply, elsewhere it is the other way round.
 */
const BANNED_REPLY = '该回复已被管理员封禁，无法查看'
const BANNED_COMMENT = '该评论已被管理员封禁，无法查看'

/**
 * This also picks the endpoints further down: circle rows and all others are answered, liked and
 * deleted through different calls.
 */
export const inCircle = ({ origin }: Interaction) => origin === NOTICE_FROM.circle
/** The community's proposals are never listed. */
export const isListed = (row: Interaction) =>
  inCircle(row) || (row.quilloOrigin ?? COMMUNITY_PART.project) === COMMUNITY_PART.project
/**
 * A like of the post itself: a `commentId` of 0 counts as none.
 */
const isOnPost = (row: Interaction) => inCircle(row) && !row.commentId && !row.parentComment
/**
 * Missing flags count as still there.
 */
const isThere = ({ delFlag, isBan }: Interaction) => !delFlag && isBan !== 1

/**
 * A row under 'comments' keeps its menu even when banned. Elsewhere the row must still be there,
 * and a like of a post has none.
 */
export const hasMenu = (kind: Kind, row: Interaction) =>
  kind === 'comments' || (isThere(row) && !(kind === 'likes' && isOnPost(row)))
/**
 * Likes can't be answered. For comments only the ban counts, not `delFlag`.
 */
export const isAnswerable = (kind: Kind, row: Interaction) =>
  kind === 'replies' ? isThere(row) : kind === 'comments' && row.isBan !== 1

/** The full stop that closes a row, unless the person closed the sentence. */
const closed = (text: string) => (/[\p{P}\p{Extended_Pictographic}]$/u.test(text) ? text : `${text}。`)

/**
 * The ban is looked at before anything else, so a row that is both banned and deleted reads as
 * banned.
 */
export function mainText(kind: Kind, row: Interaction): Words {
  const { isBan, delFlag, parentComment } = row
  const content = row.content ?? ''
  if (isBan === 1) return { text: kind === 'comments' ? BANNED_COMMENT : BANNED_REPLY, grey: true }
  if (kind === 'likes') return { text: isOnPost(row) ? '赞了这条动态' : '赞了这条评论', grey: delFlag === 1 }
  if (kind === 'replies')
    return delFlag === 1 ? { text: `${DELETED}。`, grey: true } : { text: closed(`回复我：${content}`) }
  // With a parent by 乙 the content 好 becomes '回复乙：好。', without one just '好。'.
  return { text: closed(`${parentComment ? `回复${parentComment.fromUserName ?? ''}：` : ''}${content}`) }
}

/**
 * Undefined means that no quote is shown: there is no parent, or it is the banned one of a like.
 */
export function parentText(kind: Kind, { parentComment: parent }: Interaction, ownName: string): Words | undefined {
  if (!parent) return
  if (parent.isBan === 1)
    return kind === 'likes' ? undefined : { text: kind === 'replies' ? BANNED_COMMENT : BANNED_REPLY, grey: true }
  if (parent.delFlag === 1) return { text: DELETED, grey: true }
  // Under 'comments' the quoted words are somebody else's, '乙回复丙' when they were an answer
  // themselves. In the other lists they are the user's own.
  const who =
    kind === 'comments'
      ? (parent.fromUserName ?? '') + (parent.replyUserName ? `回复${parent.replyUserName}` : '')
      : ownName
  return { text: `${who}：${parent.content ?? ''}` }
}

/**
 * The first result stays even when it is empty, the second needs a value. Type 1 shows at most
 * five characters of the value, any other type its icon.
 */
export const resultsOf = (row: Interaction) =>
  [
    { item: row.oneResultItem, result: row.oneResult, type: row.oneResultDisplayType, icon: row.oneResultIcon },
    { item: row.twoResultItem, result: row.twoResult, type: row.twoResultDisplayType, icon: row.twoResultIcon },
  ]
    .filter(({ result }, at) => at === 0 || result)
    .map(({ item, result, type, icon }) => (type === 1 ? { item, text: result?.slice(0, 5) } : { item, icon }))

/**
 * Outside the circle the row leads to its project, whatever `quilloType` says.
 */
export const quoteTarget = (row: Interaction): Target =>
  inCircle(row) ? (row.quilloType === 1 ? reportAt : postAt)(row.dynamicId) : projectAt(row.projectId)

/**
 * The row's id serves twice, as the comment and as the message.
 */
export const reportPage = (row: Interaction) =>
  pageUrl('ecologyCircle/dynamicDetail/reportDetail', {
    commentId: row.id,
    commentUserId: row.userId,
    origin: row.origin,
    appPushMessageId: row.id,
    originId: inCircle(row) ? row.dynamicId : row.proposalId,
  })

export const replyProblem = (text: string) => (!text ? '请输入内容' : text.trim() ? '' : '空格不能提交哦~')

export function replyTo(row: Interaction, content: string) {
  const { id, circleId, dynamicId = '', topicId, proposalId, commentId, userId } = row
  // `commentId` names the comment that heads the thread, `replyId` the row being answered. Row 7
  // under comment 3 sends 3 and 7; a row 7 without a `commentId` heads its own thread and sends 7
  // twice.
  const reply = { content, commentId: commentId || id, replyId: id, replyUserId: userId }
  return inCircle(row)
    ? sendCommentForDynamic({ ...reply, circleId, dynamicId, topicId })
    : zqcommentOther({ ...reply, proposalId })
}

/**
 * Taking a like back needs only the row's id; giving one also says where the comment stands.
 */
export function setLike(row: Interaction, liked: boolean) {
  const { id, circleId = '', dynamicId = '', topicId, proposalId } = row
  if (!liked) return (inCircle(row) ? cancelZanComment : zqcancleLike)({ id })
  return inCircle(row)
    ? zanDynamic({ circleId, commentId: id, dynamicId, topicId })
    : zqlikeComment({ commentId: id, proposalId })
}

export const withdraw = (row: Interaction) => (inCircle(row) ? deleteComment : zqdeleteCommentApi)({ id: row.id })
