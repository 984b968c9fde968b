// Points towards the next grade and towards a store: all are sums over paid orders.
import * as api from '@/api/upgrade'
import { GRADE } from '@/api/user'
import type { User } from '../account/users'
import { answer } from '../answer'
import { brand, brands, gradeName } from '../brands/brands'
import { directOf, teamMember, teamOf } from '../brands/standings'
import { paged } from '../paged'
import { DAY, timeText } from '../units'
import type { World } from '../world'
import { matches, purchasesOf, sumOf } from './people'

/**
 * Used both for the period that is counted and in the text that explains it, so the two stay in
 * step.
 */
const YEARS = 2
const STORE_BRAND = 10046

/** One for each yuan. */
function points(world: World, buyers: User[], brandId?: number, since = 0) {
  // Without a brand, the purchases of all brands count.
  const brandIds = brandId ? [brandId] : brands.map(({ id }) => id)
  const paid = buyers.flatMap((user) => brandIds.flatMap((id) => purchasesOf(world, user, id)))
  // Rounded down once, after adding up: two purchases of 150 make 3 points, where rounding each
  // would make 2. Without `since`, purchases of any age count.
  return Math.floor(sumOf(paid.filter(({ createdAt }) => createdAt >= since)) / 100)
}

answer(api.getMemberUpgradeInfo, ({ userId }, world) => {
  const user = teamMember(world, userId)
  // 730 days back from now; leap days are not considered.
  const since = world.now() - YEARS * 365 * DAY
  const list = user.standings.map(({ brandId, grade, vipGrade, noCommission }) => ({
    brandsId: brandId,
    brandsName: brand(brandId).name,
    userGrade: grade,
    userGradeName: gradeName(grade, vipGrade),
    brandsDivideCommission: noCommission ? 1 : 0,
    ownIntegral: points(world, [user], brandId, since),
    recommendIntegral: points(world, directOf(world, user, brandId), brandId, since),
  }))
  // A lower number is the higher grade, so the best standing decides. GRADE.member in the list is
  // the upper bound, and also the result for a user without standings, where Math.min alone would
  // give Infinity.
  const userGrade = Math.min(GRADE.member, ...list.map((one) => one.userGrade))
  return {
    id: user.id,
    nickName: user.nickName,
    avatar: user.avatar,
    userGrade,
    ...(userGrade === GRADE.member
      ? { nextUpgradeName: '预备总代', totalAmount: 50000 }
      : { nextUpgradeName: '总代', totalAmount: 100000 }),
    currentAmount: list.reduce((sum, one) => sum + one.ownIntegral + one.recommendIntegral, 0),
    year: YEARS,
    startTime: timeText(since),
    endTime: timeText(world.now()),
    userUpgradeInfoVOList: list,
  }
})

/**
 * Picks the four fields that a list needs, so that the rest of the user, such as the balance, is
 * not sent.
 */
const teammate = ({ id, nickName, avatar, phone }: User) => ({ id, nickName, avatar, phone })
answer(api.getUserList, ({ queryUserId, pageNum, pageSize }, world) => {
  // Somebody can be in the team for several brands; the set keeps each user object once, before
  // paging.
  const all = new Set(world.user.standings.flatMap(({ brandId }) => teamOf(world, world.user, brandId)))
  return paged([...all].filter((user) => matches(user, queryUserId)).map(teammate), pageNum, pageSize)
})

/**
 * `needed` is in units of 万, ten thousand: 10 here is the totalAmount of 100000 above, and 5 is
 * the 50000.
 */
const explanation = (name: string, grade: string, needed: number) => ({
  name,
  value: `<h3>升级${grade}</h3><p>1. 近${YEARS}年累计升级积分达到${needed}万，即可申请签约成为${grade}。</p><p>2. 本人及直推客户每消费1元，计1升级积分。</p><p>3. 订单退款后，对应的积分同时扣除。</p>`,
})
answer(api.getUpgradeExplain, () => [
  explanation('velmora.orl-upgrade-explain.generalAgent', '总代', 10),
  explanation('velmora.orl-upgrade-explain.prepareGeneralAgent', '预备总代', 5),
])
answer(api.getQTUpgradeExplain, () => [
  explanation('velmora.qt-upgrade-explain.provincialAgent', '省级代理', 10),
  explanation('velmora.qt-upgrade-explain.cityAgent', '市级代理', 5),
])

answer(api.getOpenStoreUser, ({ openStoreUserId, brandId, page, limit }, world) =>
  paged(
    teamOf(world, world.user, brandId)
      .filter((user) => matches(user, openStoreUserId))
      .map(teammate),
    page,
    limit,
  ),
)
answer(api.storeGetOpenStoreScore, ({ userId }, world) => {
  const user = teamMember(world, userId)
  const meScore = points(world, [user])
  // STORE_BRAND only settles who counts as a direct customer. Their purchases, like the user's
  // own, are added up over all brands and without a time limit.
  const DirectPushScore = points(world, directOf(world, user, STORE_BRAND))
  return {
    bind: String(['staff', 'otherStaff'].includes(user.role)),
    meScore,
    DirectPushScore,
    allScore: meScore + DirectPushScore,
  }
})
