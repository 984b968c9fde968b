/*
 * Answers the pages on a team's customers within one brand: members grouped by grade, prospects,
 * invited people, and one person's profile, spending and orders. Standings decide who belongs to
 * whom, while purchases, notes and prospects come from the people module. A few shared helpers
 * turn users and orders into rows, which paged() then cuts. Requests about a named person go
 * through teamMember(), except the profile, which also admits whoever may serve that person or has
 * them as a prospect.
 */
import * as invitations from '@/api/brand'
import { SENT } from '@/api/goods'
import * as api from '@/api/teamCustomers'
import { GRADE, VIP_GRADE } from '@/api/user'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { mayServe } from '../booking/rights'
import { brand, gradeName } from '../brands/brands'
import {
  activeAt,
  directOf,
  gradeOf,
  isActive,
  joinedAt,
  leads,
  refereeOf,
  standing,
  superiorOf,
  teamMember,
  teamOf,
} from '../brands/standings'
import { incomeOf, sharesOf } from '../earnings/shares'
import { lineRecord } from '../order/answers'
import type { Order } from '../order/orders'
import { paged } from '../paged'
import { timeText, yuan } from '../units'
import type { World } from '../world'
import { isFollowed, matches, noteOn, ordersOf, prospects, purchasesOf, sumOf } from './people'

type BrandId = number | string
/**
 * The groups of the team page, in the order they are sent. Vips are split in two by vipGrade; for
 * the other grades isOf() ignores that value.
 */
const GROUPS = [
  { grade: GRADE.member, vipGrade: VIP_GRADE.prospect },
  { grade: GRADE.vip, vipGrade: VIP_GRADE.customer },
  { grade: GRADE.vip, vipGrade: VIP_GRADE.prospect },
  { grade: GRADE.agent, vipGrade: VIP_GRADE.prospect },
]

const vipGradeOf = (user: User, brandId: BrandId) => standing(user, brandId)?.vipGrade ?? 0
const isOf = (user: User, brandId: BrandId, grade: number, vipGrade: number) =>
  gradeOf(user, brandId) === grade && (grade !== GRADE.vip || vipGradeOf(user, brandId) === vipGrade)
const gradeText = (user: User, brandId: BrandId) => gradeName(gradeOf(user, brandId), vipGradeOf(user, brandId))
/**
 * Empty for somebody who has no activation time.
 */
function activeText(user: User, brandId: BrandId) {
  const at = activeAt(user, brandId)
  return at ? timeText(at) : ''
}
/**
 * The latest activated come first. The filter has to run before the sort, which relies on every
 * active user having an activation time; it also makes a new array, so the caller's list isn't
 * reordered.
 */
const activated = (people: User[], brandId: BrandId) =>
  people.filter((user) => isActive(user, brandId)).sort((a, b) => activeAt(b, brandId)! - activeAt(a, brandId)!)
/**
 * Direct members who are active; those invited further down don't count.
 */
const invitedBy = (world: World, userId: BrandId, brandId: BrandId) =>
  activated(directOf(world, teamMember(world, userId, brandId), brandId), brandId)

/**
 * Money and count come from the same list of purchases, so they agree with each other. The remark
 * is the caller's own note on this person, not one shared by all leaders.
 */
function customer(world: World, user: User, brandId: BrandId): api.TeamCustomer {
  const paid = purchasesOf(world, user, brandId)
  const { id, nickName, avatar, phone } = user
  return {
    id,
    nickName,
    avatar,
    phone,
    brandsId: brandId,
    userRemark: noteOn(world, user).remarks,
    directlyRefereeId: refereeOf(world, user, brandId)?.id,
    directlyRefereeNackName: refereeOf(world, user, brandId)?.nickName,
    counselorNackName: superiorOf(world, user, brandId)?.nickName,
    ordersMoney: yuan(sumOf(paid)),
    orderCount: paid.length,
  }
}

answer(api.userV7MyTeam, (query, world) => {
  const { brandId, userId, q, isDirectlyReferee = '' } = query
  const head = userId ? teamMember(world, userId, brandId) : world.user
  const team = activated(teamOf(world, head, brandId), brandId)
  // A team with nobody active gives no groups at all, whereas a search without a match still gives
  // all four, each with count 0.
  if (!team.length) return { teams: [] }
  const order = Number(query.sortType ?? 0)
  // Sort types 1 and 2 go by money, 3 and 4 by number of orders. ordersMoney needs Number(), since
  // yuan() has already formatted it for display.
  const figure = (one: api.TeamCustomer) => (order <= 2 ? Number(one.ordersMoney) : one.orderCount)
  // An absent or empty isDirectlyReferee keeps everybody; 1 keeps those whom the head referred,
  // any other value those whom somebody else did. Users are compared as objects here, not by id.
  const wanted = team.filter(
    (user) =>
      matches(user, q) &&
      (isDirectlyReferee === '' || (refereeOf(world, user, brandId) === head) === (Number(isDirectlyReferee) === 1)),
  )
  return {
    teams: GROUPS.map(({ grade, vipGrade }) => {
      const rows = wanted
        .filter((user) => isOf(user, brandId, grade, vipGrade))
        .map((user) => customer(world, user, brandId))
      // Odd sort types ascend and even ones descend: with type 4, rows of 2 and 5 orders give (2 −
      // 5) × −1 = 3, so 5 comes first. Without a userId any sort type just puts the oldest
      // activation first, and type 0 leaves the newest first.
      if (order && userId) rows.sort((a, b) => (figure(a) - figure(b)) * (order % 2 ? 1 : -1))
      else if (order) rows.reverse()
      // The query fields are named by grade alone, so both vip groups are cut with the same page
      // and limit. count below is that of the whole group, before the cut.
      const { records } = paged(rows, query[`grade${grade}Page`], query[`grade${grade}Limit`])
      return {
        grade,
        vipGrade,
        gradeName: gradeName(grade, vipGrade),
        brandsId: brandId,
        count: rows.length,
        teams: records,
      }
    }),
  }
})

/**
 * Shared by three answers whose queries name the same things differently. Without a text everybody
 * matches, and the latest visit stays first.
 */
const prospectRows = (world: World, brandId: BrandId, text?: string): invitations.Prospect[] =>
  prospects(world, brandId)
    .filter(({ user }) => matches(user, text))
    .map(({ user, at }) => ({
      potentialUserId: user.id,
      potentialUserNickName: user.nickName,
      potentialUserAvatar: user.avatar,
      potentialUserPhone: user.phone,
      updateTime: timeText(at),
    }))
answer(api.queryPotentialUser, ({ brandId, searchStr, pageNum, pageSize }, world) =>
  paged(prospectRows(world, brandId, searchStr), pageNum, pageSize),
)
answer(api.getPotentialUsers, ({ brandId, content, page, limit }, world) =>
  paged(prospectRows(world, brandId, content), page, limit),
)
answer(invitations.getPotentialUserList, ({ brandsId, page, limit }, world) =>
  paged(prospectRows(world, brandsId), page, limit),
)
answer(invitations.refereeUsersNew, ({ brandsId, page, limit }, world) =>
  paged(
    invitedBy(world, world.user.id, brandsId).map((user) => ({
      ...contact(user),
      gradeName: gradeText(user, brandsId),
      activeTime: activeText(user, brandsId),
    })),
    page,
    limit,
  ),
)
// The second number counts the caller's prospects, most of whom need not have been invited, so the
// two don't add up to the list of refereeUsersNew.
answer(invitations.refereeUsersNewNum, ({ brandsId }, world) => ({
  activationNum: invitedBy(world, world.user.id, brandsId).length,
  inactivatedNum: prospects(world, brandsId).length,
}))

answer(api.getCommonConfigTeam, () => [
  {
    name: 'velmora.user.config.teamExplainConfig',
    value:
      '<p><b>直推客户</b>：以您为品牌推荐人的会员。</p><p><b>间接客户</b>：您的客户再邀请的会员。</p><p><b>意向客户</b>：通过您的分享浏览过品牌、尚未下单激活的用户。</p><p>消费金额只统计已支付且未退款的订单。</p>',
  },
])

/**
 * Copies these fields and no others, so spreading the result into a row doesn't send the rest of
 * the User record.
 */
const contact = ({ id, avatar, realName, nickName, phone, weixin }: User) => ({
  id,
  avatar,
  realName,
  nickName,
  phone,
  weixin,
})

answer(api.userUserInfo, ({ userId, brandId }, world) => {
  const user = world.userById(userId)
  // An unknown id gets the same refusal as a stranger. Everything below relies on refuse() not
  // returning.
  if (!user || !(mayServe(world, user) || isFollowed(world, user))) refuse('该用户不在您的团队中')
  // A region with fewer than three parts leaves the remaining ones empty.
  const [province = '', city = '', area = ''] = user.region
  const superior = superiorOf(world, user, brandId)
  const grade = gradeOf(user, brandId)
  return {
    ...contact(user),
    province,
    city,
    area,
    sex: user.sex,
    birthday: user.birthday,
    summary: user.summary,
    remarks: noteOn(world, user).remarks,
    grade,
    gradeId: grade,
    vipGrade: vipGradeOf(user, brandId),
    gradeName: gradeText(user, brandId),
    createTime: standing(user, brandId) ? timeText(joinedAt(user, brandId)) : '',
    memberCount: teamOf(world, user, brandId).length,
    superiorId: superior?.id ?? '',
    superiorNickName: superior?.nickName ?? '',
    // Said of those only who have no figures to show.
    memberStatus: isActive(user, brandId) ? undefined : 0,
    isMyTeam: leads(world, world.user, user, brandId) ? undefined : 0,
  }
})
answer(api.orderConsumeRecord, ({ userId, brandId }, world) => {
  const user = teamMember(world, userId, brandId)
  const paid = purchasesOf(world, user, brandId)
  // The shares are asked for on the caller's behalf, limited to this buyer and brand: income is
  // what the caller earns from the customer, beside what the customer spent.
  const shares = sharesOf(world, world.user, { brandId, buyerId: user.id })
  // purchasesOf() puts the latest first, so consumeTime is that of the most recent purchase, and
  // empty if there is none.
  return {
    consumeMoney: yuan(sumOf(paid)),
    consumeCount: paid.length,
    income: incomeOf(shares).performanceMoney,
    consumeTime: paid[0] ? timeText(paid[0].createdAt) : '',
  }
})

answer(api.getReferrerTabs, ({ userId, brandsId }, world) => {
  const invited = invitedBy(world, userId, brandsId)
  // Grades without anybody are sent as 0, so all three keys are present.
  return Object.fromEntries(
    [1, 2, 3].map((grade) => [`referee_${grade}`, invited.filter((user) => gradeOf(user, brandsId) === grade).length]),
  )
})
answer(api.getReferrer, ({ userId, brandId, grade, page, limit }, world) => {
  // Selects by grade alone, so both kinds of vip appear together; referrerListTeam separates them
  // by vipGrade.
  const rows = invitedBy(world, userId, brandId)
    .filter((user) => gradeOf(user, brandId) === Number(grade))
    .map((user) => {
      const { id, avatar, nickName, ordersMoney, orderCount } = customer(world, user, brandId)
      return { id, avatar, nickName, money: ordersMoney, count: orderCount }
    })
  return paged(rows, page, limit)
})
answer(api.referrerListTeam, ({ userId, brandId, grade, vipGrade, pageNum, pageSize }, world) => {
  // Everybody here was returned by directOf(), and the row counts on such a person having a
  // referee.
  const rows = invitedBy(world, userId, brandId)
    .filter((user) => isOf(user, brandId, Number(grade), Number(vipGrade)))
    .map((user) => ({
      ...contact(user),
      gradeName: gradeText(user, brandId),
      userGrade: Number(grade),
      brandsDivideCommission: standing(user, brandId)?.noCommission ? 1 : 0,
      activeTime: activeText(user, brandId),
      directlyRefereeNackName: refereeOf(world, user, brandId)!.nickName,
      counselorNackName: superiorOf(world, user, brandId)?.nickName,
    }))
  return paged(rows, pageNum, pageSize)
})

/**
 * One row shape serves both order lists. The delivery fields stand after the spread so that they
 * override whatever lineRecord() gives. totalCount adds up pieces, not lines: lines of 2 and 3
 * make 5.
 */
const orderRow = (world: World, order: Order): api.CustomerExpense & api.CustomerOrder => ({
  id: order.id,
  buyerId: order.buyerId,
  brandsName: brand(order.brandId).name,
  brandsLogo: brand(order.brandId).logo,
  createTime: timeText(order.createdAt),
  newStatus: order.status,
  subStatus: order.subStatus,
  oneBuyPromotionId: order.promotionId,
  orderGoods: order.lines.map((line) => ({
    ...lineRecord(world, order, line),
    deliveryMsg: '',
    deliveryTimeType: SENT.byDate,
  })),
  totalCount: order.lines.reduce((sum, { count }) => sum + count, 0),
  totalMoney: yuan(order.total),
})
/**
 * A status of −1, the default that expensesRecord relies on, means every order, unpaid ones
 * included; recordList passes on the status it was sent.
 */
const orderRows = (world: World, userId: BrandId, brandId: BrandId, status = -1) =>
  ordersOf(world, [teamMember(world, userId, brandId)], brandId)
    .filter((order) => status === -1 || order.status === status)
    .map((order) => orderRow(world, order))
answer(api.expensesRecord, ({ userId, brandsId, page, limit }, world) =>
  paged(orderRows(world, userId, brandsId), page, limit),
)
answer(api.recordList, ({ userId, brandId, status, page, limit }, world) =>
  paged(orderRows(world, userId, brandId, Number(status)), page, limit),
)
