/*
 * Answers what a store's staff ask about their customers: the grades to filter by, the paged list,
 * a short and a full view of one person, and a change of the remark. Calls about people go through
 * `ownStore` first, which binds them to the caller's own store, and then look for a customer
 * record there. The full view also opens for people in the team of the store's staff, who may have
 * no such record. Grades, referees and superiors are read in one brand, `brandsIdCloud`.
 */
import * as api from '@/api/storeCustomers'
import { GRADE, VIP_GRADE } from '@/api/user'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { gradeName } from '../brands/brands'
import { above, activeAt, joinedAt, refereeOf, standing, superiorOf } from '../brands/standings'
import { userCards, YEAR } from '../cards/userCards'
import { paged } from '../paged'
import { staffStoreOf } from '../stores/stores'
import { DAY, dayText, timeText } from '../units'
import type { World } from '../world'
import { customerRecord, customersOf, ownCustomer, ownStore, type Customer } from './customers'

/**
 * These ids belong to the filter alone and differ from the `grade` beside them. Filter 8 finds VIP
 * prospects and VIP customers alike, because only `grade` is compared.
 */
const GRADES = [
  { id: 7, grade: GRADE.member, gradeName: '普通会员' },
  { id: 8, grade: GRADE.vip, gradeName: 'VIP客户' },
  { id: 9, grade: GRADE.agent, gradeName: '总代' },
]
const MOST_REMARK = 200

/**
 * Someone without a standing in the brand counts as a plain member.
 */
export function gradeIn(user: User) {
  const { grade = GRADE.member, vipGrade = 0 } = standing(user, brandsIdCloud) ?? {}
  return { grade, vipGrade, gradeName: gradeName(grade, vipGrade) }
}

/**
 * The user must exist. `makeCustomer` keeps to this by adding no record for an unknown id.
 */
function row(world: World, { id, userId }: Customer) {
  const user = world.userById(userId)!
  const { avatar, nickName, phone } = user
  return { id, userId, avatar, nickName, phone, gradeName: gradeIn(user).gradeName }
}
const recordOf = (world: World, userId: string | number, storeId?: string | number) =>
  customerRecord(world, ownStore(world, storeId).id, userId) ?? refuse('该用户不是本店顾客')

answer(api.getGrande, () => GRADES.map(({ id, gradeName }) => ({ id, gradeName })))

// A missing or unknown `gradeId` leaves `wanted` undefined and so turns the grade filter off. The
// keyword may sit anywhere in the real name, nickname, phone or id.
answer(api.storeCustomer, ({ page, limit, gradeId, keyWord = '' }, world) => {
  const wanted = GRADES.find(({ id }) => id === Number(gradeId))
  const found = customersOf(world, ownStore(world).id).filter(({ userId }) => {
    const user = world.userById(userId)!
    return (
      (!wanted || gradeIn(user).grade === wanted.grade) &&
      [user.realName, user.nickName, user.phone, user.id].some((text) => text.includes(keyWord))
    )
  })
  return paged(
    found.map((one) => row(world, one)),
    page,
    limit,
  )
})

/** A trial is no card that was opened: it is booked from its own pages. */
const openedFor = (world: World, storeId: number, userId: string) =>
  userCards(world).filter(
    (card) => card.ownerId === userId && card.storeId === storeId && !card.services[0]?.experience,
  )

// Refunded cards are not counted, and neither are trials. `activeTime` here is the day the person
// became this store's customer, not the activation in the brand that `customerInfo` reports.
answer(api.getStoreUserInfo, ({ userId }, world) => {
  const one = recordOf(world, userId)
  return {
    userInfo: { ...row(world, one), activeTime: timeText(one.joinedAt) },
    userOpenCard: openedFor(world, one.storeId, one.userId).filter(({ refunded }) => !refunded).length,
  }
})

/** Somebody who stands below one of the store's staff. */
export const inTeamOf = (world: World, storeId: number, user: User) =>
  above(world, user, brandsIdCloud).some((one) => staffStoreOf(world, one)?.id === storeId)

answer(api.customerInfo, ({ userId, storeId }, world) => {
  const store = ownStore(world, storeId)
  const known = world.userById(userId)
  const inTeam = !!known && inTeamOf(world, store.id, known)
  // Team members pass without being customers; everybody else must be one, or the call is refused.
  const user = inTeam ? known : ownCustomer(world, userId)
  // Stays undefined for a team member who never became a customer and for the store's default
  // buyer, hence the fallbacks for id, remark, join time and source.
  const one = customerRecord(world, store.id, userId)
  const { grade, vipGrade, gradeName } = gradeIn(user)
  const referee = refereeOf(world, user, brandsIdCloud)
  const superior = superiorOf(world, user, brandsIdCloud)
  const [joined, active] = [joinedAt(user, brandsIdCloud), activeAt(user, brandsIdCloud)]
  // Agents and VIP prospects have dates for their way up and an expiry. The expiry is the end of
  // the current year counted from joining: after one and a half years the ceiling gives 2, so it
  // falls two years after the start.
  const rising = grade === GRADE.agent || (grade === GRADE.vip && vipGrade === VIP_GRADE.prospect)
  // Never lies in the future: for `after(30)`, somebody who joined 40 days ago gets a time 10 days
  // ago, and somebody who joined 10 days ago gets now.
  const after = (days: number) => timeText(Math.min(world.now(), joined + days * DAY))
  return {
    id: one?.id ?? '',
    storeId: store.id,
    userId: user.id,
    avatar: user.avatar,
    nickName: user.nickName,
    realName: user.realName,
    phone: user.phone,
    weixin: user.weixin,
    gradeId: grade,
    vipGrade,
    gradeName,
    remark: one?.remark || null,
    refereeId: referee?.id ?? '',
    refereeNickName: referee?.nickName ?? '无',
    refereeAvatar: referee?.avatar ?? '',
    superiorId: superior?.id ?? null,
    superiorNickName: superior?.nickName ?? '',
    superiorAvatar: superior?.avatar ?? '',
    activeTime: active === null ? null : timeText(active),
    joinTime: one ? timeText(one.joinedAt) : null,
    sourceType: one?.sourceType ?? null,
    teamJoinTime: inTeam ? timeText(joined) : null,
    prepareAgentTime: rising ? after(30) : null,
    agentTime: grade === GRADE.agent ? after(90) : null,
    expireDate: rising ? dayText(joined + Math.ceil((world.now() - joined) / YEAR) * YEAR) : null,
  }
})

answer(api.editeRemark, ({ userId, storeId, remark = '' }, world) => {
  // The record is looked up before the length is tested, so a stranger is refused as such even
  // with too long a remark. 200 characters pass, 201 do not, and the old remark then stays.
  recordOf(world, userId, storeId).remark = remark.length > MOST_REMARK ? refuse('备注最多200字') : remark
})
