// The circles' own notice pages show the centre's messages in other words.
import type { ClassMessage, SystemAbout } from '@/api/messages'
import { isHaveMessage } from '@/api/notices'
import * as api from '@/api/privateMessages'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { control } from '../subject'
import { timeText } from '../units'
import type { World } from '../world'
import { ownLetters, received } from './privateChats'
import {
  centreMessages,
  COMMUNITY_PART,
  INTERACTION,
  markRead,
  messagesOf,
  NEWS,
  NOTICE_FROM,
  SYSTEM,
  unreadIn,
  WORK_ORDER,
  type CentreMessage,
} from './tell'

/**
 * The number[] annotation lets includes take any converted origin, whatever literal types the
 * constants have.
 */
const COMMUNITY: number[] = [NOTICE_FROM.community, NOTICE_FROM.communityPost]
/**
 * The stages of processType, which an appeal passes in this order. A notice without one counts as
 * not appealed.
 */
const [NOT_APPEALED, APPEALED, DECIDED] = [0, 1, 2]

const aboutOf = ({ about }: CentreMessage): Partial<ClassMessage> => about
/**
 * Gives the stored object itself, so a processType written to it stays with the message. The empty
 * fallback is a throwaway, so check contentType or processType before writing.
 */
const systemOf = (message: CentreMessage): SystemAbout => aboutOf(message).systemJsonVO ?? {}

const replies = (world: World) => messagesOf(world, INTERACTION).filter(({ secondClass }) => secondClass !== NEWS.liked)
/**
 * A missing origin becomes NaN and matches nothing, so such a system message gets in only by its
 * farm class.
 */
const circleNotices = (world: World) =>
  messagesOf(world, SYSTEM).filter(
    (one) => one.secondClass === NEWS.farm || [NOTICE_FROM.circle, ...COMMUNITY].includes(Number(systemOf(one).origin)),
  )

/**
 * Both community origins are folded into one, and quilloOrigin then tells them apart. A community
 * origin with a projectId gives the project part; communityPost gives the post part even with a
 * projectId.
 */
function circleNotice(message: CentreMessage): api.CircleNotice {
  const { id, title, content, at, userId, secondClass } = message
  const { origin, contentType, processType, reportTypes, reason, dynamicId, projectId, commentId } = systemOf(message)
  const inCommunity = COMMUNITY.includes(Number(origin))
  return {
    id,
    title,
    content,
    userId,
    contentType,
    processType,
    reason,
    createTime: timeText(at),
    origin: secondClass === NEWS.farm ? NOTICE_FROM.farm : inCommunity ? NOTICE_FROM.community : NOTICE_FROM.circle,
    quilloOrigin: inCommunity
      ? Number(origin) === NOTICE_FROM.community && projectId
        ? COMMUNITY_PART.project
        : COMMUNITY_PART.post
      : undefined,
    reportTypesStr: reportTypes,
    contentDynamicId: dynamicId,
    contentProjectId: projectId,
    contentCommentId: commentId,
    phone: aboutOf(message).phone,
  }
}

answer(api.sysNoticeListv2, ({ page, limit }, world) => paged(circleNotices(world).map(circleNotice), page, limit))
answer(api.workOrderNotices, ({ page, limit }, world) =>
  paged(
    messagesOf(world, WORK_ORDER).flatMap((message) => {
      // A message without a ticket yields an empty array, which flatMap drops before the pages are
      // cut. The message's own time replaces a createTime in the ticket.
      const ticket = aboutOf(message).ticketMessageVO
      return ticket ? { ...ticket, createTime: timeText(message.at) } : []
    }),
    page,
    limit,
  ),
)
answer(api.systemMsgRead, (_, world) => markRead(circleNotices(world)))
/** The bell of the feed counts what its page lists. */
answer(isHaveMessage, (_, world) =>
  unreadIn([
    ...replies(world),
    ...circleNotices(world),
    ...messagesOf(world, WORK_ORDER),
    ...received(world, ownLetters(world)),
  ]),
)
// Marks likes too, although the bell leaves them out.
answer(api.replyRead, (_, world) => markRead(messagesOf(world, INTERACTION)))

/** Once, and only by whom the notice concerns. */
export function appealNotice(world: World, id: string | number | undefined) {
  // Searches only the user's own system messages, so another user's notice is as unknown as a
  // missing id, which becomes NaN.
  const about = systemOf(messagesOf(world, SYSTEM).find((one) => one.id === Number(id)) ?? refuse('通知不存在'))
  // This also turns away a notice without systemJsonVO, so the write below always reaches a stored
  // object.
  if (about.contentType !== 1 && about.contentType !== 2) refuse('该通知不可申诉')
  if ((about.processType ?? NOT_APPEALED) !== NOT_APPEALED) refuse('您已申诉，请耐心等待处理结果')
  about.processType = APPEALED
}

/** The platform decides all open appeals. */
control('appeals', (_, world) => {
  // Covers the messages of all users. The filtered array keeps its length while the stages change,
  // so it still gives the count afterwards.
  const open = centreMessages(world)
    .map(systemOf)
    .filter(({ processType }) => processType === APPEALED)
  for (const about of open) about.processType = DECIDED
  return { decided: open.length }
})
