/*
 * Lists orders for the signed-in user: those bought by the people customers returns, and those
 * that name the user as proxy. The query picks them from all orders, teamOrder turns each into a
 * row with buyer, lines and sums, and paged cuts out the page. Grade, earnings and money are
 * worked out anew for each request.
 */
import * as api from '@/api/teamOrders'
import { GRADE, VIP_GRADE } from '@/api/user'
import { answer } from '../answer'
import { gradeName } from '../brands/brands'
import { earnedBy } from '../earnings/shares'
import { cardText, worthFor } from '../foundationCard/cards'
import { standing } from '../goods/prices'
import { paged } from '../paged'
import { timeText, yuan } from '../units'
import { customers } from '../valet/answers'
import type { World } from '../world'
import { lineRecord } from './answers'
import { allOrders, type Order } from './orders'

export function teamOrder(world: World, order: Order): api.PartnerOrder & api.EarningOrder {
  // The buyer must still exist, as everything below reads from it.
  const buyer = world.userById(order.buyerId)!
  const { id, avatar, realName, nickName, phone, weixin } = buyer
  // A buyer without a standing in this brand is shown as a member with the prospect grade.
  const { grade, vipGrade } = standing(buyer, order.brandId) ?? { grade: GRADE.member, vipGrade: VIP_GRADE.prospect }
  return {
    id: order.id,
    status: order.status,
    createTime: timeText(order.createdAt),
    buyerId: id,
    avatar,
    realName,
    nickName,
    userName: phone,
    phone,
    weixin,
    userType: grade,
    userGradeName: gradeName(grade, vipGrade),
    ownerGrade: standing(world.user, order.brandId)?.grade ?? 3,
    superiorUserVO: null,
    orderGoods: order.lines.map((line) => {
      // Only these fields of the line's record are passed on.
      const { goodsId, name, thumPic, price, count, skuProperties } = lineRecord(world, order, line)
      return { goodsId, name, thumPic, price, count, skuProperties, usedAmount: null }
    }),
    expressFee: yuan(order.freight),
    reduceMoney: yuan(order.discount),
    totalMoney: yuan(order.total),
    performanceMoney: yuan(earnedBy(world, world.user, order)),
    useFCardGoodsListJson: cardText(order),
    useFCardGoodsMoney: yuan(order.lines.reduce((sum, line) => sum + worthFor(order, line), 0)),
    usedAmount: null,
  }
}

answer(api.partnerOrders, ({ brandId, jsonStrParam }, world) => {
  const { page, limit } = JSON.parse(jsonStrParam) as api.TeamOrderQuery
  // A brandId that is missing or 0 becomes undefined here and switches off the brand test below.
  const buyers = customers(world, Number(brandId) || undefined).map(({ id }) => id)
  const found = allOrders(world).filter(
    (order) =>
      (buyers.includes(order.buyerId) || order.proxyUserId === world.user.id) &&
      (!Number(brandId) || order.brandId === Number(brandId)),
  )
  // The full list goes in, since paged takes the total and the number of pages from its length.
  return paged(
    found.map((order) => teamOrder(world, order)),
    page,
    limit,
  )
})
