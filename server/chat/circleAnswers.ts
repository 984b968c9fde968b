/*
 * Answers the calls about circles themselves: lists, unread counts, settings, members, roles and
 * word lists. Lists and counts all come from `summary`, which shows a circle as the visitor sees
 * it, while member lists come from `members`. Changes first pass `inCircle` with the role they
 * need, then write to the stored circle or member directly, so checks must come before the first
 * write.
 */
import { pinyin } from 'pinyin-pro'
import * as lists from '@/api/circle'
import * as api from '@/api/circleAdmin'
import { ADMIN, ORDINARY, OWNER } from '@/api/circleAdmin'
import type { Id } from '@/common/endpoint'
import { allUsers, person } from '../account/users'
import { answer, refuse } from '../answer'
import { brand, brands } from '../brands/brands'
import { takesUploads } from '../files'
import { fromText } from '../fromText'
import { paged } from '../paged'
import { control } from '../subject'
import { DAY, HOUR, MINUTE, timeText } from '../units'
import type { World } from '../world'
import {
  addMember,
  chatUser,
  circleById,
  circles,
  inCircle,
  isFull,
  isMuted,
  isPlatformManager,
  listed,
  memberOf,
  profileOf,
  type Circle,
  type Member,
} from './circles'
import { admit, outsiders } from './joining'
import { present, previewOf, readableBy, unreadOf } from './messages'

/**
 * Its unread messages are counted apart from those of the other brands.
 */
const SECOND_BRAND = 10035
/** By `estoppelType`. */
const MUTES = [undefined, 5 * MINUTE, HOUR, DAY, 7 * DAY, 30 * DAY]

/**
 * Works without a visitor too: nobody is found, so the circle shows as not joined, with an
 * ordinary role, no unread count and no last message.
 */
function summary(world: World, circle: Circle): lists.Circle & lists.BrandCircle {
  const me = memberOf(circle, world.visitor?.id)
  const newest = me && readableBy(circle, me).at(-1)
  const last = newest && present(world, circle, newest, me.userId)
  return {
    ...profileOf(circle),
    id: circle.id,
    groupType: circle.groupType,
    brandId: circle.brandId,
    brandName: brand(circle.brandId).name,
    groupMemberCount: listed(circle).length,
    join: Boolean(me),
    isMaster: me?.isMaster ?? ORDINARY,
    owner: me?.isMaster === OWNER,
    disturbFlag: me?.disturbFlag ?? 0,
    notReadMsg: me ? unreadOf(circle, me) : null,
    chatGroupChatMsgInfoResp: last ? { sendContext: previewOf(last), sendTime: last.sendTime } : null,
  }
}
type Summary = ReturnType<typeof summary>
/**
 * Brand 0, the default, means the circles of all brands.
 */
const summaries = (world: World, brandId: Id = 0) =>
  circles(world)
    .filter((one) => !Number(brandId) || one.brandId === Number(brandId))
    .map((one) => summary(world, one))
const unreadIn = (some: Summary[]) => some.reduce((sum, { notReadMsg }) => sum + (notReadMsg ?? 0), 0)
/**
 * Circles without a message to show give empty text, which sorts after every time in the
 * descending list.
 */
const lastHeard = (one: lists.Circle) => one.chatGroupChatMsgInfoResp?.sendTime ?? ''

/**
 * `brandIds` comes as text holding a list. A missing or empty list means all brands, and a brand
 * without circles still gets its key, with an empty list or a count of 0.
 */
function byBrand<T>(world: World, brandIds: unknown, take: (some: Summary[]) => T) {
  const wanted = fromText<Id[]>(brandIds ?? '[]').map(Number)
  return Object.fromEntries(
    brands.filter(({ id }) => !wanted.length || wanted.includes(id)).map(({ id }) => [id, take(summaries(world, id))]),
  )
}
answer(lists.getBrandListGroup, ({ brandIds }, world) => byBrand(world, brandIds, (some) => some))
answer(lists.getNotReadMsg, ({ brandIds }, world) => byBrand(world, brandIds, unreadIn))
answer(lists.isShowGroupRole, (_, world) => {
  // The total includes the second brand, hence the subtraction below: 12 in all with 5 of that
  // brand leaves 7.
  const notReadMsg = unreadIn(summaries(world))
  const qbNotReadMsg = unreadIn(summaries(world, SECOND_BRAND))
  return {
    showGroupRole: true,
    notReadMsg,
    qbNotReadMsg,
    orlNotReadMsg: notReadMsg - qbNotReadMsg,
    isPlatformManager: isPlatformManager(world.user),
  }
})
answer(lists.circleList, ({ joinType, brandId, groupName = '', page, limit }, world) => {
  if (!isPlatformManager(world.user) && joinType === undefined) refuse('只有平台管理员可以查看全部圈子')
  // Only JOINABLE asks for circles the caller isn't in. Any other value, and a manager's missing
  // one, gives those already joined.
  const found = summaries(world, brandId).filter(
    (one) => one.groupName.includes(groupName) && one.join === (Number(joinType) !== lists.JOINABLE),
  )
  return paged(
    found.sort((a, b) => lastHeard(b).localeCompare(lastHeard(a))),
    page,
    limit,
  )
})

answer(api.chatGroupDetail, ({ id }, world) => {
  const { circle, me } = inCircle(world, id)
  const { brandId, groupType, adminCount, userAddAuto, joinApply, groupLimit } = circle
  return {
    ...profileOf(circle),
    id: circle.id,
    brandId,
    groupType,
    adminCount,
    userAddAuto,
    joinApply,
    groupLimit,
    isMaster: me.isMaster,
    disturbFlag: me.disturbFlag,
  }
})
// Goes by `circleById` instead of `inCircle`, as the one asking needn't be a member.
answer(api.chatGroupDetailJoinClub, ({ id }, world) => {
  const circle = circleById(world, id)
  return { ...profileOf(circle), groupType: circle.groupType }
})
takesUploads(api.uploadLogo)
answer(api.updateInfo, (change, world) => {
  const { circle } = inCircle(world, change.id, ADMIN)
  // What the change leaves out keeps its present value. Picking six fields by name keeps anything
  // else in the request from reaching the circle.
  const { groupName, introduction, groupLogoPic, userAddAuto, joinApply, groupLimit } = { ...circle, ...change }
  if (!groupName.trim() || groupName.length > 20) refuse('圈子名称须为1至20个字')
  if (introduction.length > 100) refuse('圈子介绍最多100个字')
  // Compares the old flag with the new one, so it must run before `Object.assign` overwrites the
  // old. Room is checked again for each person, because every `admit` takes a place.
  if (circle.userAddAuto && !userAddAuto)
    for (const { id } of outsiders(world, circle)) if (!isFull(circle)) admit(world, circle, id)
  Object.assign(circle, { groupName, introduction, groupLogoPic, userAddAuto, joinApply, groupLimit })
})
answer(api.updateDisturbFlag, ({ id, disturbFlag }, world) => {
  inCircle(world, id).me.disturbFlag = Number(disturbFlag)
})

/**
 * `id` is the number of the membership, which the calls on members expect back, not the user's id.
 * A mute that has run out shows as none.
 */
const memberRecord = (world: World, circle: Circle, member: Member): api.Member => ({
  id: member.id,
  chatGroupId: circle.id,
  isMaster: member.isMaster,
  userLimit: Number(isMuted(world, member)),
  estoppelEndTime: isMuted(world, member) ? timeText(member.mutedUntil) : null,
  userClientIdBindResp: chatUser(world, member.userId),
})
function members(
  {
    chatGroupId,
    isMaster,
    userLimit,
    nickName = '',
  }: { chatGroupId: Id; isMaster?: Id; userLimit?: Id; nickName?: string },
  world: World,
) {
  const { circle } = inCircle(world, chatGroupId)
  // Compares as yes or no: a wanted `isMaster` of 1 finds every nonzero role, and an undefined one
  // finds everybody.
  const fits = (wanted: Id | undefined, value: number) =>
    wanted === undefined || Boolean(Number(wanted)) === Boolean(value)
  return listed(circle)
    .map((one) => memberRecord(world, circle, one))
    .filter(
      (one) =>
        fits(isMaster, one.isMaster) &&
        fits(userLimit, one.userLimit) &&
        one.userClientIdBindResp.nickName.includes(nickName),
    )
    .sort((a, b) => b.isMaster - a.isMaster)
}
answer(api.getChatUserList, members)
answer(api.getChatUserPage, (filter, world) => paged(members(filter, world), filter.page, filter.limit))
answer(api.getCurrentUser, ({ chatGroupId }, world) => {
  const { circle, me } = inCircle(world, chatGroupId)
  return memberRecord(world, circle, me)
})
/**
 * The first letter of the name's pinyin, read as a surname at the start: 张三 gives Z. Names that
 * don't begin with a letter, such as those starting with a digit, go under #.
 */
const letterOf = (name: string) =>
  /^[A-Z]/.exec(pinyin(name, { surname: 'head', toneType: 'none' }).toUpperCase())?.[0] ?? '#'
answer(api.getChatUserGroup, ({ receiveUserId, nickName }, world) => {
  const found = members({ chatGroupId: receiveUserId, nickName }, world)
  // Worked out once per member and matched by index below, so `found` must not be reordered in
  // between.
  const letters = found.map((one) => letterOf(one.userClientIdBindResp.nickName))
  // All 27 labels are returned, those without members with an empty list.
  return Array.from('ABCDEFGHIJKLMNOPQRSTUVWXYZ#', (label) => ({
    label,
    children: found.filter((_, i) => letters[i] === label),
  }))
})
// All or nothing: changes are collected in a map and written in the last step, so a refusal at any
// entry leaves every member as they were.
answer(api.updateChatUser, (writes, world) => {
  // One entry with a role makes the whole batch a setting of roles, which takes the owner; mute
  // fields in it are then ignored.
  const setsRoles = writes.some(({ isMaster }) => isMaster !== undefined)
  // The first entry names the circle for the whole batch; members of another circle won't be found
  // in it.
  const { circle, me } = inCircle(world, writes[0]?.chatGroupId ?? '', setsRoles ? OWNER : ADMIN)
  const changes = new Map<Member, Partial<Member>>()
  // Type 1 mutes for 5 minutes, type 3 for a day. The default 0 has no duration, so a mute without
  // a type is refused.
  for (const { id, isMaster, userLimit, estoppelType = 0 } of writes) {
    const member = listed(circle).find((one) => one.id === Number(id)) ?? refuse('该成员已不在圈子中')
    // Equal rank is refused as well, which also keeps callers from changing themselves.
    if (member.isMaster >= me.isMaster) refuse('不能对圈主或其他管理员进行此操作')
    // A change of role lifts a mute in either direction.
    if (setsRoles) changes.set(member, { isMaster: isMaster ? ADMIN : ORDINARY, mutedUntil: 0 })
    else
      changes.set(member, {
        mutedUntil: userLimit ? world.now() + (MUTES[estoppelType] ?? refuse('请选择禁言时长')) : 0,
      })
  }
  // Counts the admins as they would be afterwards. With a limit of 2 and two admins, demoting one
  // and promoting another in one batch still gives 2 and passes.
  const admins = listed(circle).filter((one) => (changes.get(one)?.isMaster ?? one.isMaster) === ADMIN)
  if (admins.length > circle.adminCount) refuse('超过管理员设置上限')
  for (const [member, change] of changes) Object.assign(member, change)
})

/**
 * Returns the stored circle itself, so the updates below can assign to its lists.
 */
const wordsOf = (world: World, id: Id) => inCircle(world, id, ADMIN).circle
const matching = (words: string[], searchKey = '') => words.filter((word) => word.includes(searchKey))
/**
 * One bad word refuses the whole list; duplicates are dropped silently.
 */
const checked = (words: string[]) =>
  words.every((word) => /^\S{1,15}$/.test(word)) ? [...new Set(words)] : refuse('词汇须为1至15个字，且不含空格')
answer(api.getProhibitedWordsList, ({ chatGroupId, searchKey }, world) => ({
  id: chatGroupId,
  prohibitedWordsList: matching(wordsOf(world, chatGroupId).prohibited, searchKey),
}))
answer(api.getReadDestroyWordsList, ({ chatGroupId, searchKey }, world) => ({
  id: chatGroupId,
  readDestroyWordsList: matching(wordsOf(world, chatGroupId).readOnce, searchKey),
}))
answer(api.updateProhibitedWords, ({ id, prohibitedWordsList }, world) => {
  wordsOf(world, id).prohibited = checked(prohibitedWordsList)
})
answer(api.updateReadDestroyWords, ({ id, readDestroyWordsList }, world) => {
  wordsOf(world, id).readOnce = checked(readDestroyWordsList)
})
answer(api.getProhibitedWordsNum, ({ chatGroupId }, world) => {
  const { prohibited, readOnce } = wordsOf(world, chatGroupId)
  return { prohibitedWordsCount: prohibited.length, readDestroyWordsCount: readOnce.length }
})

/** New people, until the circle has so many members. */
control('throng', ({ circle: id, count }: { circle: number; count: number }, world) => {
  const circle = circleById(world, id)
  // Does nothing if there are already that many. Members go in through `addMember` directly, so
  // neither capacity nor notifications play a part.
  while (listed(circle).length < count) {
    const user = person(world.next('throng', 40001))
    allUsers(world).push(user)
    addMember(world, circle, user.id)
  }
})
