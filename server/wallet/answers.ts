/*
 * Reports what a user owns, has earned and has spent, worked out anew for each request from the
 * user's record, vouchers, shares and orders. Nothing here changes any of them. Amounts are added
 * up in cents and turned into yuan text only as they are put into the answer.
 */
import * as api from '@/api/finance'
import { MALL_ORDER } from '@/api/orders'
import { GRADE } from '@/api/user'
import { answer } from '../answer'
import { brand, brands, gradeName } from '../brands/brands'
import { teamOf } from '../brands/standings'
import { usable } from '../coupon/rules'
import { BOOKED, FROZEN, PARTLY, sharesOf, sumOf, WAITING } from '../earnings/shares'
import { allOrders } from '../order/orders'
import { yuan } from '../units'
import type { World } from '../world'

function finance(world: World): api.Finance {
  const { user } = world
  const vouchers = usable(world, user)
  const shares = sharesOf(world, user)
  // Mind the names: scores holds the user's points, while points holds the balance as money.
  // Frozen performance adds up the shares still waiting or frozen, accumulated income those booked
  // in full or in part.
  return {
    scores: String(user.points),
    points: yuan(user.balance),
    storePointsNoPfc: yuan(0),
    performance: yuan(user.earnings),
    performanceFrozen: yuan(sumOf(shares, WAITING, FROZEN)),
    accumulatedIncome: yuan(sumOf(shares, BOOKED, PARTLY)),
    couponNum: vouchers.filter(({ rule }) => rule.kind === 'coupon').length,
    concessionCardNum: vouchers.filter(({ rule }) => rule.kind === 'card').length,
  }
}
answer(api.getUserFinance, (_, world) => finance(world))

// One row for each brand in which the user's grade number is below that of a member. Income, team
// and orders are limited to that brand.
answer(api.userPropertySummary, (_, world) =>
  world.user.standings
    .filter(({ grade }) => grade < GRADE.member)
    .map(({ brandId, grade, vipGrade }) => ({
      brandId,
      brandsName: brand(brandId).name,
      brandsLogo: brand(brandId).logo,
      grade,
      gradeName: gradeName(grade, vipGrade),
      accumulatedIncome: yuan(sumOf(sharesOf(world, world.user, { brandId }), BOOKED, PARTLY)),
      communityPeopleNumber: teamOf(world, world.user, brandId).length,
      communityOrderNumber: sharesOf(world, world.user, { brandId, kind: 'order' }).length,
    })),
)

answer(api.searchMoney, (_, world) => {
  // Both ends are excluded, so neither unpaid nor closed orders count as spending.
  const paid = allOrders(world).filter(
    ({ buyerId, status }) => buyerId === world.user.id && status > MALL_ORDER.unpaid && status < MALL_ORDER.closed,
  )
  // Without an id all brands are added up. With orders of 100 for one brand and 50 for another,
  // the plain sum is 150 and the first brand's is 100. Brands that come to 0 are left out of the
  // list below.
  const sum = (id?: number) => paid.reduce((all, { brandId, total }) => all + (id && id !== brandId ? 0 : total), 0)
  return {
    addUpConsumeAmount: yuan(sum()),
    addUpOrderCount: paid.length,
    consumeConstituteList: brands
      .filter(({ id }) => sum(id))
      .map(({ id, name }) => ({ id, brandName: name, payMinusRefund: yuan(sum(id)) })),
  }
})
