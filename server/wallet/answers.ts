import * as api from '@/api/finance'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { book } from './ledger'
import { usable } from '../coupon/rules'
import { brand, brands, gradeName } from '../brands/brands'
import { cents, dayText, yuan } from '../units'
import type { World } from '../world'
import { allOrders } from '../order/orders'

function finance(world: World): api.Finance {
  const { user } = world
  const vouchers = usable(world, user)
  return {
    scores: String(user.points),
    points: yuan(user.balance),
    storePointsNoPfc: yuan(0),
    performance: yuan(user.earnings),
    performanceFrozen: yuan(user.frozenEarnings),
    accumulatedIncome: yuan(user.earnedEver),
    couponNum: vouchers.filter(({ rule }) => rule.kind === 'coupon').length,
    concessionCardNum: vouchers.filter(({ rule }) => rule.kind === 'card').length,
  }
}
answer(api.getUserFinance, (_, world) => finance(world))
answer(api.haldengetUserFinance, (_, world) => finance(world))

const customers = (world: World) => world.users.filter(({ refereeId }) => refereeId === world.user.id)
answer(api.userPropertySummary, (_, world) =>
  world.user.standings
    .filter(({ grade }) => grade < 3)
    .map(({ brandId, grade, vipGrade }) => ({
      brandId,
      brandsName: brand(brandId).name,
      brandsLogo: brand(brandId).logo,
      grade,
      gradeName: gradeName(grade, vipGrade),
      accumulatedIncome: yuan(brandId === brands[0]!.id ? world.user.earnedEver : 0),
      communityPeopleNumber: customers(world).length,
      communityOrderNumber: earning(world).filter((order) => order.brandId === brandId).length,
    })),
)

answer(api.searchMoney, (_, world) => {
  const paid = allOrders(world).filter(({ buyerId, status }) => buyerId === world.user.id && status > 0 && status < 4)
  const sum = (id?: number) => paid.reduce((all, { brandId, total }) => all + (id && id !== brandId ? 0 : total), 0)
  return {
    addUpConsumeAmount: yuan(sum()),
    addUpOrderCount: paid.length,
    consumeConstituteList: brands
      .filter(({ id }) => sum(id))
      .map(({ id, name }) => ({ id, brandName: name, payMinusRefund: yuan(sum(id)) })),
  }
})

const earning = (world: World) =>
  allOrders(world).filter(
    ({ buyerId, status }) => status > 0 && status < 4 && customers(world).some(({ id }) => id === buyerId),
  )
answer(api.getBrandsIncome, (_, { user }) => ({
  performanceWaitMoney: yuan(0),
  performanceFreezeMoney: yuan(user.frozenEarnings),
}))
answer(api.financePerformanceRecordsCount, (_, world) => ({
  orderCount: earning(world).length,
  todayOrderCount: earning(world).filter(({ createdAt }) => dayText(createdAt) === dayText(world.now())).length,
}))

answer(api.recharge_money, ({ amount, payPwd }, world) => {
  const { user } = world
  if (String(payPwd) !== user.payPassword) refuse('支付密码错误')
  const moved = cents(amount)
  if (!(moved > 0) || moved > user.earnings) refuse('业绩转储值失败')
  book(world, user, 'earnings', -moved, 2)
  book(world, user, 'balance', moved, 4)
})
answer(api.withdraw, ({ page, limit }) => paged([], page, limit))
