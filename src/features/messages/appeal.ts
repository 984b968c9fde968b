// Appealing against what the platform decided about a post or a comment.
import { COMMUNITY_PART, NOTICE_FROM } from '@/api/messageClasses'
import type { ClassMessage } from '@/api/messages'
import type { CircleNotice } from '@/api/privateMessages'
import type { Id } from '@/common/endpoint'

/** `contentType` of a notice. */
export const VIOLATION = 1
export const FAILED_REVIEW = 2
export const TO_LOOK_AT = 3
export const TO_CALL = 5

/**
 * The message in `appealProblem` spells the number out, so both have to change together.
 */
export const LONGEST_APPEAL = 300

/**
 * What an appeal takes from a notice. `systemNotice` decides under which name its id is sent.
 */
export type Appealed = Pick<
  CircleNotice,
  'id' | 'origin' | 'quilloOrigin' | 'contentDynamicId' | 'contentCommentId' | 'userId'
> & {
  /** It comes from the message centre. */
  systemNotice?: true
}

/**
 * Without `systemJsonVO` the origin becomes NaN, which equals no known origin.
 */
export const appealedOf = ({ id, systemJsonVO: about }: ClassMessage, userId: Id): Appealed => ({
  id,
  userId,
  systemNotice: true,
  origin: Number(about?.origin),
  contentCommentId: about?.commentId,
  contentDynamicId: about?.dynamicId,
})

/**
 * An empty answer means that the text can go. Exactly 300 characters pass, 301 don't.
 */
export function appealProblem(text: string) {
  if (!text) return '请输入申诉说明'
  if (!text.trim()) return '空格不能提交哦~'
  return text.length > LONGEST_APPEAL ? '输入框只能输入300个字' : ''
}

/**
 * A community post gets an origin of its own here, as the notice tells it only by the pair of
 * `origin` and `quilloOrigin`. An appeal from the circle points at the post, any other at the
 * notice itself.
 */
export const appealOf = (
  { id, origin, quilloOrigin, contentDynamicId, contentCommentId, userId, systemNotice }: Appealed,
  appealDescription: string,
) => ({
  appealDescription,
  commentId: contentCommentId,
  commentUserId: userId,
  type: 2 as const,
  origin: origin === NOTICE_FROM.community && quilloOrigin === COMMUNITY_PART.post ? NOTICE_FROM.communityPost : origin,
  originId: origin === NOTICE_FROM.circle ? contentDynamicId : id,
  ...(systemNotice ? { appAllMessageId: id } : { appPushMessageId: id }),
})

/**
 * '甲，乙' becomes '甲/乙'; missing reasons give an empty text.
 */
export const slashed = (reasons = '') => reasons.replaceAll('，', '/')
