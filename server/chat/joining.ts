// Coming and going: requests, invitations, and who is told of them.
import { FULL, joinCircle } from '@/api/circle'
import * as admin from '@/api/circleAdmin'
import { ADMIN, INVITED, OWNER } from '@/api/circleAdmin'
import * as api from '@/api/circleNotify'
import {
  AGREED,
  APPLICATION,
  CAME,
  INVITATION,
  LAPSED,
  LEFT,
  OPEN,
  OUTCOME,
  REFUSED,
  WAITING,
} from '@/api/circleNotify'
import type { Id } from '@/common/endpoint'
import { answer, refuse } from '../answer'
import { teamOf } from '../brands/standings'
import { push } from '../messages/push'
import { countsAlong } from '../messages/tell'
import { paged } from '../paged'
import { records } from '../subject'
import { DAY, timeText } from '../units'
import type { World } from '../world'
import {
  addMember,
  chatUser,
  circleById,
  inCircle,
  isFull,
  keepers,
  listed,
  memberOf,
  ownerOf,
  profileOf,
  type Circle,
  type Member,
} from './circles'

/**
 * One record serves all who have it in their lists. The status is therefore shared: once one admin
 * has decided, the request is settled for the others too.
 */
export interface Notification {
  id: number
  /**
   * The stored circle itself, not a copy: the lookups below compare it by identity.
   */
  circle: Circle
  handlerType: number
  status: number
  /** Whom it concerns. */
  userId: string
  /** Who applied, invited or decided. */
  byId?: string
  context: string
  /** Who has it in their list, and who of them hasn't looked yet. */
  to: string[]
  unread: string[]
  at: number
}

const OPEN_FOR = 7 * DAY
const ALREADY_IN = '400002'
const UNDER_REVIEW = '400003'
/** Its circles end with their owner. */
const DISSOLVING_BRAND = 10001

/** Newest first. */
export const notifications = records('circleNotifications', (): Notification[] => [])

type Told = Pick<Notification, 'userId' | 'context' | 'to'> & Partial<Notification>
/**
 * Whoever caused the event isn't told of it. `what` may override the status or time set here, but
 * `to` comes after it so that the filtered list wins. `to` and `unread` can start as the same
 * array because `strike` replaces arrays instead of changing them.
 */
export function notify(world: World, circle: Circle, handlerType: number, what: Told) {
  const to = what.to.filter((id) => id !== what.byId)
  notifications(world).unshift({
    id: world.next('circleNotification', 9001),
    circle,
    handlerType,
    status: OPEN,
    at: world.now(),
    unread: to,
    ...what,
    to,
  })
  // An entry given its own time is filed without a push.
  if (!what.at) for (const id of to) push(world, { id }, { title: '圈子通知', content: what.context })
}
export const keeperIds = (circle: Circle) => keepers(circle).map(({ userId }) => userId)
const nameOf = (world: World, userId: string) => chatUser(world, userId).nickName

const asksForAnswer = ({ handlerType }: Notification) => handlerType === APPLICATION || handlerType === INVITATION
/**
 * Lapsing by age or by the circle's end is worked out on reading and not stored. Exactly seven
 * days is still open; anything beyond has lapsed. Kinds that ask for no answer never lapse here.
 */
const statusOf = (world: World, one: Notification) =>
  one.status === OPEN && asksForAnswer(one) && (one.circle.dissolved || world.now() - one.at > OPEN_FOR)
    ? LAPSED
    : one.status
const waits = (world: World, one: Notification) => asksForAnswer(one) && statusOf(world, one) === OPEN
/**
 * Finds applications by this user as well as invitations to them, since `userId` is the would-be
 * member in both.
 */
const waitingFor = (world: World, circle: Circle, userId: string) =>
  notifications(world).filter((one) => one.circle === circle && one.userId === userId && waits(world, one))
const isOpen = (world: World, circle: Circle, userId: string, kind: number) =>
  waitingFor(world, circle, userId).some(({ handlerType }) => handlerType === kind)

/**
 * Puts a mute taken along on leaving back in force, with its old end time. Requests still waiting
 * are then closed, so that nobody can answer them and admit the same person twice.
 */
export function admit(world: World, circle: Circle, userId: string) {
  addMember(world, circle, userId, { mutedUntil: circle.mutesOfLeavers?.[userId] ?? 0 })
  for (const overtaken of waitingFor(world, circle, userId)) overtaken.status = LAPSED
  notify(world, circle, CAME, { userId, to: keeperIds(circle), context: `${nameOf(world, userId)}加入了圈子` })
}
/**
 * `more` goes in last and can override anything, for example give a time of its own.
 */
export function apply(world: World, circle: Circle, userId: string, more?: Partial<Notification>) {
  const context = `${nameOf(world, userId)}申请加入${circle.groupName}`
  notify(world, circle, APPLICATION, { userId, byId: userId, to: keeperIds(circle), context, ...more })
}
/**
 * Keeps the end of the mute for a later return; a 0 overwrites an older entry. The members become
 * a new array, so one fetched earlier still contains the leaver.
 */
function release(circle: Circle, member: Member) {
  circle.members = circle.members.filter((one) => one !== member)
  circle.mutesOfLeavers = { ...circle.mutesOfLeavers, [member.userId]: member.mutedUntil }
}

answer(joinCircle, ({ chatGroupId }, world) => {
  const { id } = world.user
  const circle = circleById(world, chatGroupId)
  if (memberOf(circle, id)) return { code: ALREADY_IN, msg: '您已在圈子中' }
  if (isFull(circle)) return { code: FULL, msg: '圈子已满员' }
  // An open invitation counts as approval, so its holder joins at once even where others must
  // apply.
  if (circle.joinApply && !isOpen(world, circle, id, INVITATION)) {
    // Asking again while an application waits files no second one but gets the same answer.
    if (!isOpen(world, circle, id, APPLICATION)) apply(world, circle, id)
    return { code: UNDER_REVIEW, msg: '申请已提交，请等待管理员审核' }
  }
  admit(world, circle, id)
  return { code: '0', msg: '加入成功' }
})
answer(admin.checkJoinChatGroup, ({ chatGroupId }, world) => ({
  code: memberOf(circleById(world, chatGroupId), world.user.id) ? ALREADY_IN : '0',
}))

/** Those of the owner's team and of the caller's who aren't in the circle. */
export function outsiders(world: World, circle: Circle) {
  const owner = world.userById(ownerOf(circle).userId) ?? world.user
  // If the caller is the owner, the same team comes twice; the set below removes the doubles.
  const teams = [owner, world.user].flatMap((head) => teamOf(world, head, circle.brandId))
  return [...new Set(teams)].filter(({ id, locked }) => !locked && !memberOf(circle, id))
}
answer(admin.getInvitableUserList, ({ chatGroupId, nickName = '' }, world) => {
  const { circle } = inCircle(world, chatGroupId, ADMIN)
  return outsiders(world, circle)
    .filter((user) => user.nickName.includes(nickName))
    .map(({ id }) => ({
      // Their number in the circle: they aren't in it yet.
      id: 0,
      chatGroupId: circle.id,
      userApplyType: isOpen(world, circle, id, INVITATION) ? INVITED : 0,
      userClientIdBindResp: chatUser(world, id),
    }))
})
answer(admin.inviteUser, (invitations, world) => {
  // All guests are checked before the first is notified, so one who can't be invited stops the
  // whole batch without anything sent.
  const guests = invitations.map(({ chatGroupId, userId }) => {
    const { circle } = inCircle(world, chatGroupId, ADMIN)
    const guest = outsiders(world, circle).find(({ id }) => id === String(userId)) ?? refuse('该用户不能被邀请')
    return { circle, userId: guest.id }
  })
  // Someone with an invitation still open is passed over without a refusal.
  for (const { circle, userId } of guests)
    if (!isOpen(world, circle, userId, INVITATION))
      notify(world, circle, INVITATION, {
        userId,
        byId: world.user.id,
        to: [userId],
        context: `邀请你加入${circle.groupName}`,
      })
})

answer(admin.deleteChatUser, ({ chatGroupId, id }, world) => {
  const { circle, me } = inCircle(world, chatGroupId, ADMIN)
  const member = listed(circle).find((one) => one.id === Number(id)) ?? refuse('该成员已不在圈子中')
  // Equal rank is refused too, so an admin can remove neither another admin nor themselves.
  if (member.isMaster >= me.isMaster) refuse('不能移除圈主或其他管理员')
  // Done before the notice, whose `keeperIds` should list those who remain.
  release(circle, member)
  const { userId } = member
  notify(world, circle, LEFT, {
    userId,
    byId: me.userId,
    to: [userId, ...keeperIds(circle)],
    context: `${nameOf(world, userId)}已被移出圈子`,
  })
})
answer(admin.exitChatGroup, ({ chatGroupId }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  const { userId } = me
  if (me.unlisted) refuse('平台管理员不能退出圈子')
  release(circle, me)
  // Chosen after `release`, or the leaving owner would be among the candidates. The first admin
  // comes before any ordinary member; nobody is left if the circle is now empty.
  const heir = keepers(circle)[0] ?? listed(circle)[0]
  if (me.isMaster === OWNER) {
    // Ends the circle instead of passing it on. Returning here also skips the notice of leaving
    // further down, so the remaining members get just the one about the end.
    if (circle.brandId === DISSOLVING_BRAND || !heir) {
      circle.dissolved = true
      return notify(world, circle, OUTCOME, {
        userId,
        byId: userId,
        to: listed(circle).map((one) => one.userId),
        context: '圈子已解散',
      })
    }
    // A new owner must not stay muted, and the heir may have been an ordinary member under a mute.
    Object.assign(heir, { isMaster: OWNER, mutedUntil: 0 })
  }
  notify(world, circle, LEFT, { userId, to: keeperIds(circle), context: `${nameOf(world, userId)}退出了圈子` })
})

/**
 * One shape serves the list, the detail and the join requests. Its three times are all the moment
 * of filing, and without a `byId` the person's fields are empty.
 */
function present(world: World, one: Notification): api.CircleNotification & api.NotificationDetail & api.JoinRequest {
  const { id, circle, userId, handlerType, context } = one
  const by = one.byId ? chatUser(world, one.byId) : null
  const time = timeText(one.at)
  return {
    id,
    userId,
    handlerType,
    context,
    chatGroupId: circle.id,
    handlerStatus: statusOf(world, one),
    nickName: by?.nickName ?? '',
    avatar: by?.avatar ?? '',
    userClientIdBindResp: by,
    groupName: circle.groupName,
    chatGroupInfoResp: profileOf(circle),
    applyTime: time,
    handlerTime: time,
    updateTime: time,
  }
}
/**
 * WAITING isn't a kind that is stored but asks for whatever still needs an answer. An empty kind
 * gives everything in the caller's list.
 */
function mine(world: World, kind: Id = '') {
  const { id } = world.user
  const ofKind = (one: Notification) =>
    Number(kind) === WAITING ? waits(world, one) : !kind || one.handlerType === Number(kind)
  return notifications(world).filter((one) => one.to.includes(id) && ofKind(one))
}
const ownById = (world: World, id: Id) => mine(world).find((one) => one.id === Number(id)) ?? refuse('通知不存在')
/**
 * Takes only the caller out, so the entry stays as it was for the other recipients.
 */
function strike(world: World, some: Notification[], from: 'to' | 'unread') {
  for (const one of some) one[from] = one[from].filter((id) => id !== world.user.id)
}
const unread = (world: World) => mine(world).filter((one) => one.unread.includes(world.user.id)).length
countsAlong('circles', { unread, readAll: (world) => strike(world, mine(world), 'unread') })

answer(api.getMyNotifyNum, (_, world) => unread(world))
answer(api.getNeedApplyNum, (_, world) => mine(world, WAITING).length)
answer(api.getMyNotifyList, ({ handlerType, page, limit }, world) => {
  // Everything of the kind is marked as read, not just the page returned.
  const found = mine(world, handlerType)
  strike(world, found, 'unread')
  return paged(
    found.map((one) => present(world, one)),
    page,
    limit,
  )
})
answer(api.getNotifyDetail, ({ id }, world) => present(world, ownById(world, id)))
answer(api.deleteNotify, ({ id }, world) => strike(world, [ownById(world, id)], 'to'))

const applications = (world: World, circle: Circle) =>
  notifications(world).filter((one) => one.circle === circle && one.handlerType === APPLICATION)
answer(api.getApplyJoinNum, ({ chatGroupId }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  // Ordinary members get 0 and no refusal, so the count can be asked for by anyone in the circle.
  return me.isMaster ? applications(world, circle).filter((one) => waits(world, one)).length : 0
})
answer(api.getNotifyPage, ({ chatGroupId, page, limit }, world) =>
  paged(
    applications(world, inCircle(world, chatGroupId, ADMIN).circle).map((one) => present(world, one)),
    page,
    limit,
  ),
)

answer(api.agreeOrRefuseJoin, ({ id, handlerStatus }, world) => {
  const { user } = world
  // Searched among all notifications, not the caller's own: an admin appointed after the
  // application was filed isn't in its `to` but may decide it.
  const one = notifications(world).find((each) => each.id === Number(id)) ?? refuse('通知不存在')
  const { circle, userId } = one
  const isApplication = one.handlerType === APPLICATION
  // An application takes an admin of its circle, an invitation only the invited person. Others get
  // the same answer as for an unknown id.
  if (isApplication) inCircle(world, circle.id, ADMIN)
  else if (userId !== user.id) refuse('通知不存在')
  // The first answer settles it; a second admin deciding later is refused here.
  if (!waits(world, one)) refuse('该通知已处理或已失效')
  // Any status other than AGREED counts as a refusal. That works in a full circle too, as room
  // matters only for agreeing.
  const agreed = Number(handlerStatus) === AGREED
  if (agreed && isFull(circle)) refuse('圈子已满员')
  // Must come before `admit`, which marks everything still waiting for this user as lapsed and
  // would catch this one too.
  one.status = agreed ? AGREED : REFUSED
  if (agreed) admit(world, circle, userId)
  const context = isApplication
    ? `你的入圈申请${agreed ? '已通过' : '未通过'}`
    : `${user.nickName}${agreed ? '接受' : '拒绝'}了你的邀请`
  // Goes to the applicant or to the one who invited; `apply` and `inviteUser` both record them in
  // `byId`.
  notify(world, circle, OUTCOME, { userId, byId: user.id, to: [one.byId!], context })
})
