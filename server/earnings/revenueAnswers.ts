// The shares, as the agent's lists show them.
import * as api from '@/api/earnings'
import { financePerformanceRecordsCount } from '@/api/finance'
import { financeOrders, type TeamOrderQuery } from '@/api/teamOrders'
import { answer, refuse } from '../answer'
import { brand, brands } from '../brands/brands'
import { gradeOf, standing } from '../brands/standings'
import { allOrders } from '../order/orders'
import { teamOrder } from '../order/teamOrderAnswers'
import { paged } from '../paged'
import { dayText, timeText, within, yuan } from '../units'
import type { World } from '../world'
import {
  BOOKED,
  FROZEN,
  incomeOf,
  PARTLY,
  sharesOf,
  stateOf,
  sumOf,
  TYPES,
  VOID,
  WAITING,
  worthOf,
  type Share,
} from './shares'

/**
 * `status` is the state of the share and `newStatus` that of the sale, so the two codes can't be
 * compared. The money of the share comes from `worthOf`: a partly refunded one shows what is left,
 * a void one its full amount. A buyer who can't be found still gets a row, under a fallback name.
 */
function record(world: World, share: Share): api.RevenueRecord & api.CardRevenue {
  const { sale, id, userId } = share
  const buyer = world.userById(sale.buyerId)
  return {
    id,
    orderId: sale.id,
    userId,
    type: TYPES[sale.kind].earned,
    status: stateOf(share),
    newStatus: sale.status,
    buyerName: buyer?.nickName ?? '已注销用户',
    avatar: buyer?.avatar ?? '',
    brandsName: brand(sale.brandId).name,
    createTime: timeText(sale.at),
    totalMoney: yuan(sale.total),
    performanceMoney: yuan(worthOf(share)),
    orderGoods: sale.goods(),
  }
}

/** The filter's codes aren't the states'. */
const FILTERS: Record<string, number[]> = { 1: [BOOKED, PARTLY], 2: [WAITING], 3: [VOID], 4: [FROZEN] }
/**
 * A `type` without an entry in `FILTERS`, such as an empty one, lets each share through: the
 * lookup gives undefined and `?? true` decides. Paging comes before `record`, so buyers and goods
 * are looked up for the asked page alone.
 */
function listed(
  world: World,
  shares: Share[],
  { type, page, limit }: Record<'type' | 'page' | 'limit', number | string>,
) {
  const found = paged(
    shares.filter((share) => FILTERS[type]?.includes(stateOf(share)) ?? true),
    page,
    limit,
  )
  return { ...found, records: found.records.map((share) => record(world, share)) }
}

answer(api.financerecordsList, (input, world) => {
  const { brandsId, startTime, endTime, buyerName = '', goodsName = '', orderId = '' } = input
  // An empty search text is contained in any text, so a filter left out passes by itself.
  // `sale.buyerId` is among the texts, which keeps the sales of a buyer who can't be found when no
  // name is asked for.
  const found = sharesOf(world, world.user, { brandId: brandsId, kind: 'order' }).filter(({ sale }) => {
    const buyer = world.userById(sale.buyerId)
    return (
      within(sale.at, startTime, endTime) &&
      sale.id.includes(orderId) &&
      [sale.buyerId, buyer?.nickName, buyer?.realName, buyer?.phone].some((text) => text?.includes(buyerName)) &&
      (!goodsName || sale.goods().some(({ name }) => name.includes(goodsName)))
    )
  })
  return listed(world, found, input)
})
answer(api.cardRecordsList, (input, world) => listed(world, sharesOf(world, world.user, { kind: 'card' }), input))

/**
 * Searches the user's own shares, so the id of somebody else's sale is refused just like an
 * unknown one.
 */
function detail(world: World, which: (share: Share) => boolean): api.RevenueDetail {
  const share = sharesOf(world, world.user).find(which) ?? refuse('收益记录不存在')
  const { id, buyerId, brandId, status, subStatus, discount, freight, byCard } = share.sale
  return {
    orderId: id,
    buyerId,
    newStatus: status,
    ordersSubStatus: subStatus,
    performanceMoney: yuan(worthOf(share)),
    brandsId: brandId,
    brandsName: brand(brandId).name,
    reduceMoney: yuan(discount),
    expressFee: yuan(freight),
    useFCardGoodsMoney: yuan(byCard),
  }
}
answer(api.recordsInfo, ({ orderId, type }, world) => {
  // A type that is neither of the two card types, a missing one included, means an order. The kind
  // must be compared along with the id, since the ids of cards and orders may coincide; `idOf`
  // sets them apart by a prefix for the same reason.
  const kind = Object.values(TYPES.card).includes(Number(type)) ? 'card' : 'order'
  return detail(world, ({ sale }) => sale.kind === kind && sale.id === String(orderId))
})

// `type` 1 asks for the goods alone.
answer(api.incomeByBrandId, ({ type, brandId }, world) =>
  incomeOf(sharesOf(world, world.user, { brandId, kind: Number(type) === 1 ? 'order' : undefined })),
)
answer(api.allAccountIncome, (_, world) => incomeOf(sharesOf(world, world.user, { kind: 'card' })))
answer(api.getIncome, (_, world) => yuan(sumOf(sharesOf(world, world.user), WAITING)))
answer(api.userBrands, (_, { user }) =>
  brands.filter(({ id }) => standing(user, id)).map(({ id, name }) => ({ brandId: id, brandsName: name })),
)
// Shares are counted, not sales: one that earned nobody anything is left out, while void and
// frozen shares still count.
answer(financePerformanceRecordsCount, (_, world) => {
  const shares = sharesOf(world, world.user)
  return {
    orderCount: shares.length,
    todayOrderCount: shares.filter(({ sale }) => dayText(sale.at) === dayText(world.now())).length,
  }
})

// `type` 1: still waiting, 2: booked.
answer(financeOrders, ({ jsonStrParam }, world) => {
  const { page, limit, type, userType, brandId } = JSON.parse(jsonStrParam) as TeamOrderQuery
  // Void and frozen shares have no place under either type.
  const states = Number(type) === 1 ? [WAITING] : [BOOKED, PARTLY]
  // Both sides of the comparison are booleans: `userType` 3 keeps buyers of grade 3, another value
  // those of the remaining grades, and none at all keeps both.
  const found = paged(
    sharesOf(world, world.user, { brandId, kind: 'order' }).filter(
      (share) =>
        states.includes(stateOf(share)) &&
        (!userType ||
          (gradeOf(world.userById(share.sale.buyerId), share.sale.brandId) === 3) === (Number(userType) === 3)),
    ),
    page,
    limit,
  )
  // What the goods are called stands in the order itself.
  const order = ({ sale }: Share) => {
    // A sale is only an extract, and `teamOrder` wants the order itself. The `kind` asked for
    // above matters here, as a card's id belongs to another list.
    const one = teamOrder(
      world,
      allOrders(world).find(({ id }) => id === sale.id)!,
    )
    return { ...one, orderGoods: one.orderGoods.map(({ goodsId, thumPic, count }) => ({ goodsId, thumPic, count })) }
  }
  return { ...found, records: found.records.map(order) }
})
