// A circle's own notices, and the drawer that shows them beside the platform's and the pinned messages.
import * as chat from '@/api/chat'
import * as api from '@/api/circleAdmin'
import { ADMIN, ORDINARY } from '@/api/circleAdmin'
import { bareText } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import { answer, refuse } from '../answer'
import { takesUploads } from '../files'
import { paged } from '../paged'
import { timeText } from '../units'
import type { World } from '../world'
import { chatUser, circles, inCircle, type Circle, type Notice } from './circles'
import { say, text } from './messages'
import { shownIn } from './platform'

const LONGEST = 5000

/**
 * Sorts a copy: pinned notices (isTop 1) before the rest (0), then the higher id first. The stored
 * array stays in order of creation, which getRecentChatNotice needs.
 */
const ordered = ({ notices }: Circle) => notices.toSorted((a, b) => b.isTop - a.isTop || b.id - a.id)
/**
 * The picture is the src of the first img tag in the html, written in double quotes; without one
 * it is an empty string.
 */
const present = (world: World, circle: Circle, one: Notice): api.Notice => ({
  id: one.id,
  chatGroupId: circle.id,
  noticeContext: one.html,
  noticePic: /<img[^>]* src="([^"]+)"/.exec(one.html)?.[1] ?? '',
  isTop: one.isTop,
  createTime: timeText(one.at),
  updateTime: timeText(one.changedAt),
  userClientIdBindResp: chatUser(world, one.authorId),
})
/**
 * Requests about one notice carry only its id, so the circle is found by searching them all. The
 * role can be asked for only after that, in the circle found.
 */
function noticeById(world: World, id: Id, role: number) {
  const is = (one: Notice) => one.id === Number(id)
  const circle = circles(world).find(({ notices }) => notices.some(is)) ?? refuse('公告不存在或已删除')
  inCircle(world, circle.id, role)
  return { circle, notice: circle.notices.find(is)! }
}
/**
 * The limit counts the text without its markup, so long tags don't use it up.
 */
const checked = (html: string) =>
  !html ? refuse('请输入公告') : bareText(html).length > LONGEST ? refuse('最大长度5000字') : html
/**
 * The chat message carries at most 200 characters of bare text, or "[图片]" when the html leaves
 * none. groupNoticeId ties it to the full notice.
 */
export const announcing = ({ id, html }: Notice): chat.MessageBody => ({
  ...text(bareText(html).slice(0, 200) || '[图片]', chat.KIND.NOTICE),
  groupNoticeId: id,
})

takesUploads(api.uploadNoticePicture)
answer(api.getChatNoticePage, ({ chatGroupId, page, limit }, world) => {
  const { circle } = inCircle(world, chatGroupId)
  return paged(
    ordered(circle).map((one) => present(world, circle, one)),
    page,
    limit,
  )
})
answer(api.getRecentChatNotice, ({ chatGroupId }, world) => {
  const { circle } = inCircle(world, chatGroupId)
  // The latest by creation, whether or not an older notice is pinned on top.
  const last = circle.notices.at(-1)
  return last ? present(world, circle, last) : null
})
answer(api.getNoticeDetail, ({ id }, world) => {
  const { circle, notice } = noticeById(world, id, ORDINARY)
  return present(world, circle, notice)
})
answer(api.createNotice, ({ chatGroupId, noticeContext, isTop }, world) => {
  const { circle, me } = inCircle(world, chatGroupId, ADMIN)
  // The text is checked before the id is drawn, so a refused notice uses up no number.
  const notice = {
    html: checked(noticeContext),
    id: world.next('circleNotice', 611),
    authorId: me.userId,
    isTop: Number(isTop),
    at: world.now(),
    changedAt: world.now(),
  }
  circle.notices.push(notice)
  say(world, circle, me.userId, announcing(notice))
})
answer(api.updateNotice, ({ id, noticeContext }, world) => {
  // The notice and the role are looked up first, then the text is checked; the assignment runs
  // only if neither refuses. Members get no new chat message about an edit.
  Object.assign(noticeById(world, id, ADMIN).notice, { html: checked(noticeContext), changedAt: world.now() })
})
answer(api.updateNoticeTop, ({ id, isTop }, world) => {
  // Leaves changedAt alone, so pinning doesn't alter the update time shown.
  noticeById(world, id, ADMIN).notice.isTop = Number(isTop)
})
answer(api.deleteNotice, ({ id }, world) => {
  const { circle, notice } = noticeById(world, id, ADMIN)
  // Only the notice goes; the chat message that announced it stays among the circle's messages.
  circle.notices = circle.notices.filter((one) => one !== notice)
})

/**
 * Puts three sources into one card shape, in a fixed order: platform notices now showing, the
 * circle's own, then pinned messages. Their ids are numbered apart, so a card is identified by
 * noticeType and id together.
 */
function drawer(world: World, circleId: Id): (chat.ChatNotice & chat.ChatNoticeDetail)[] {
  const { circle } = inCircle(world, circleId)
  const card = (
    noticeType: number,
    {
      id,
      html,
      authorId,
      changedAt,
      title = '',
    }: Pick<Notice, 'id' | 'html' | 'authorId' | 'changedAt'> & { title?: string },
  ) => {
    const { avatar, nickName } = chatUser(world, authorId)
    return {
      id,
      noticeType,
      noticeTitle: title,
      noticeContext: html,
      avatar,
      noticeUserName: nickName,
      updateTime: timeText(changedAt),
    }
  }
  // filter has made a new array, so reversing it to put the newest first leaves circle.messages in
  // order.
  const pinned = circle.messages.filter((one) => one.pinned).reverse()
  return [
    ...shownIn(world, circle).map((one) => card(chat.PLATFORM_NOTICE, one)),
    ...ordered(circle).map((one) => card(chat.CIRCLE_NOTICE, one)),
    ...pinned.map(({ id, showContext, senderId, at }) =>
      card(chat.PINNED_MESSAGE, { id, html: showContext, authorId: senderId, changedAt: at }),
    ),
  ]
}
answer(chat.circleNotice, ({ chatGroupId }, world) => drawer(world, chatGroupId))
// Searches the same drawer, so a platform notice that has ended, or a message no longer pinned, is
// refused here too.
answer(
  chat.groupNoticeById,
  ({ chatGroupId, noticeType, id }, world) =>
    drawer(world, chatGroupId).find((one) => one.noticeType === Number(noticeType) && one.id === Number(id)) ??
    refuse('公告不存在或已删除'),
)
