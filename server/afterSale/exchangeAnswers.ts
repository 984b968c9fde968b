/*
 * Answers for exchanging goods of an order, in front of the rules kept in `exchanges`. `goodsOf`
 * lists what can be chosen, applying and changing go through `apply`, and sending back and
 * confirming through `move`, which refuses when the status isn't the expected one. An application
 * is reached by its id or by its order, and both ways pass `ownOrder`. The last answer is about a
 * change of delivery instead, and is worked out from the order's own fields.
 */
import * as api from '@/api/exchange'
import { EXCHANGE } from '@/api/exchange'
import { DELIVERY, SENDING } from '@/api/orders'
import { answer, refuse } from '../answer'
import { goodById, skuByCode } from '../goods/goods'
import { available } from '../goods/prices'
import { lineRecord } from '../order/answers'
import { ownOrder, type Order } from '../order/orders'
import { timeText, yuan } from '../units'
import type { World } from '../world'
import { allExchanges, apply, drop, exchangeOf, move, piecesKept, type Exchange } from './exchanges'

/** Each article once, whatever SKUs of it were bought. */
const goodsOf = (world: World, order: Order): api.ExchangeGoods[] =>
  [...new Set(order.lines.map(({ goodId }) => goodId))].map((id) => {
    // Price and stock are those of the first line with this article, while the count runs over all
    // its lines: two SKUs with 1 and 2 pieces kept make one entry of 3.
    const good = goodById(world, id)
    const lines = order.lines.filter(({ goodId }) => goodId === id)
    return {
      goodsId: id,
      name: good.name,
      thumPic: good.picture,
      price: yuan(lines[0]!.price),

      weight: good.weight,
      count: piecesKept(order, id),
      repertoryAmount: available(good, skuByCode(world, lines[0]!.skuCode)!.sku),
    }
  })
const find = (world: World, id: string | number): Exchange => {
  const exchange = allExchanges(world).find((one) => one.id === Number(id)) ?? refuse('换货申请不存在')
  // Called for its check alone: an application is given out only after its order has passed.
  ownOrder(world, exchange.orderId)
  return exchange
}

answer(api.getGoodsbyOrderId, ({ orderId }, world) => ({
  orderGoodsList: goodsOf(world, ownOrder(world, orderId)).filter(({ count }) => count > 0),
}))
answer(api.submitExchangeDeal, (draft, world) =>
  apply(world, ownOrder(world, draft.orderId), draft as api.ExchangeDraft),
)
// `void` keeps the id that `apply` returns from becoming the answer.
answer(
  api.changeExchange,
  (draft, world) =>
    void apply(world, ownOrder(world, draft.orderId), draft as api.ExchangeDraft, find(world, draft.id)),
)
// The goods are listed afresh from the order, each with its count replaced by the one applied for;
// articles outside the application fall out. `receiptTime` is filled only while approved, since
// `changedAt` moves on with the next step.
answer(api.exchangeDeal, ({ orderId }, world) => {
  const order = ownOrder(world, orderId)
  const exchange = exchangeOf(world, order)
  if (!exchange) return null
  const { id, status, goods, reason, description, proofPhoto1, proofPhoto2, proofPhoto3, createdAt, changedAt } =
    exchange
  const { name, mobile, province, city, area, address } = order.receiver
  return {
    id,
    status,
    reason,
    description,
    proofPhoto1,
    proofPhoto2,
    proofPhoto3,
    goodsList: goodsOf(world, order).flatMap((one) =>
      goods.filter(({ goodsId }) => goodsId === one.goodsId).map(({ count }) => ({ ...one, count })),
    ),
    receiverName: name,
    receiverMobile: mobile,
    receiverProvince: province,
    receiverCity: city,
    receiverArea: area,
    receiverAddress: address,
    createTime: timeText(createdAt),
    receiptTime: status === EXCHANGE.approved ? timeText(changedAt) : null,
    updateTime: timeText(changedAt),
  }
})
answer(api.cancelExchange, ({ id }, world) => {
  const exchange = find(world, id)
  // Relies on the order of the EXCHANGE numbers: nothing above approved can be withdrawn. `drop`
  // deletes the application, so the order is free for a new one.
  if (exchange.status > EXCHANGE.approved) refuse('换货状态已变化，请刷新')
  drop(world, exchange)
})
answer(api.exchangeLogistics, ({ id, logisticsOrder }, world) => {
  if (!logisticsOrder.trim()) refuse('请填写物流单号')
  // A second try is refused, as the status is then sentBack and no longer approved.
  move(world, find(world, id), EXCHANGE.approved, EXCHANGE.sentBack)
})
answer(api.confirmExchange, ({ id }, world) => move(world, find(world, id), EXCHANGE.shipped, EXCHANGE.completed))
answer(api.getSender, () => ({
  name: '售后仓',
  phone: '0571-00000000',
  province: '浙江省',
  city: '杭州市',
  area: '余杭区',
  address: '仓前街道 1 号仓',
}))
// Who has goods held had asked for that after paying; what is queued is still looked at.
answer(api.modify_delivery_method, ({ orderId }, world) => {
  const order = ownOrder(world, orderId)
  if (order.deliveryWay !== DELIVERY.onDemand) return null
  const inReview = order.subStatus === SENDING.queued
  // The id is made from the order's, with a 9 in front, so it stays the same on each call. Status
  // 0 goes with an empty `dealTime`.
  return {
    id: `9${order.id}`,
    status: inReview ? 0 : 1,
    reason: '',
    createTime: timeText(order.createdAt),
    dealTime: inReview ? null : timeText(order.updatedAt),
    modifyDeliveryMethodGoodsVOList: [
      {
        oldDeliveryType: '0',
        oldDeliveryDate: '',
        newDeliveryType: '2',
        newDeliveryDate: '',
        modifyDeliveryMethodGoodsVOList: order.lines.map((line) => ({
          thumPic: goodById(world, line.goodId).picture,
          name: goodById(world, line.goodId).name,
          properties: lineRecord(world, order, line).skuProperties,
          goodsNum: line.count,
        })),
      },
    ],
  }
})
