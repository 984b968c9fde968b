// What the page of an order works out from the server's record.
import type { Order, OrderDetail, OrderGoodsOfBrand } from '@/api/orders'
import { timeStamp } from '@/common/dates'
import { add, money, mul } from '@/common/money'
import { orlCommon } from '@/common/names'
import { cardGoods, cardWorth, POINTS_ORDER, pointsSpent, prepareOrder } from './orderModel'

/** What a list knows of an order, until the order itself is here. */
export type KnownOrder = Order | OrderDetail
const groupsOf = (order: KnownOrder): OrderGoodsOfBrand[] =>
  'orderGoodsBrandsVO' in order
    ? order.orderGoodsBrandsVO
    : [{ brandsName: order.brandsName, brandsLogo: '', expressFee: order.expressFee, orderGoods: order.orderGoods }]

const PAID_WITH: Record<number, string | undefined> = {
  1: '储值',
  2: '微信',
  7: '微信',
  9: '微信',
  3: '支付宝',
  5: 'PayPal',
  6: '连连',
}
/** How an order of the points mall was paid, by that mall's own codes. */
export function pointsPayment({ buyType, payType }: Pick<KnownOrder, 'buyType' | 'payType'>) {
  const way = PAID_WITH[payType ?? -1]
  if (buyType === 4) return payType === 4 ? '筑基卡支付' : way ? `${way}支付` : ''
  if (buyType !== 2 && buyType !== 3) return ''
  return payType === 0 ? '积分支付' : payType === 4 ? '积分' : way ? `积分+${way}支付` : ''
}

export function dataManage(order: KnownOrder) {
  const card = cardGoods(order.useFCardGoodsListJson)
  const groups = groupsOf(order).map((group) => ({
    ...group,
    subtotal: money(
      group.orderGoods.reduce((sum, { price, count }) => add(sum, mul(price, count)), Number(group.expressFee)),
    ),
    /** What the foundation card was worth here. */
    zujiPrice: cardWorth(order.useFCardGoodsListJson, group.orderGoods),
  }))
  const lines = groups.flatMap(({ orderGoods }) => orderGoods)
  const zujiPrice = groups.reduce((sum, group) => add(sum, group.zujiPrice), 0)
  const payment =
    order.type === POINTS_ORDER
      ? pointsPayment(order)
      : order.paymentInfoVO
        ? orlCommon.paymentStatus(order.paymentInfoVO.paymentType)
        : '其他'
  return {
    ...prepareOrder(order),
    groups,
    points: pointsSpent(lines),
    zujiPrice,
    goodsMoney: card ? money(add(order.goodsMoney, zujiPrice)) : order.goodsMoney,
    paymentText: order.payForAnother === 1 ? `${payment}(好友代付)` : payment,
    statusData: orlCommon.orderStatus(order.newStatus, order.subStatus).orderName,
    statusImage: statusImage(order.status, order.subStatus, lines[0]?.ifAfterSuccess),
    /** The order can go back as a whole. */
    isWhole: lines.every(({ canAfterSale, ifAfter }) => Number(canAfterSale) && ifAfter !== 1),
  }
}

export function statusImage(status: number, subStatus: number, returned?: number) {
  const paid: Record<number, string | undefined> = { 20: '7', 30: '6', 31: '6' }
  const picture =
    status === 1
      ? (paid[subStatus] ?? '1')
      : status === 6 && returned
        ? '4'
        : ({ 0: '', 2: '2', 3: '3', 4: '4', 5: '4' }[status] ?? '5')
  return `/static/images/dengdai${picture}.png`
}

interface Periods {
  cancel?: number | string
  finish?: number | string
}
/** When the order moves on by itself: an unpaid one is cancelled, a shipped one completed. The server gets a moment to do it. */
export function deadline(
  {
    status,
    createTime,
    updateTime,
    receivingStartTime,
  }: Pick<OrderDetail, 'status' | 'createTime' | 'updateTime' | 'receivingStartTime'>,
  { cancel, finish }: Periods,
) {
  if (status === 0 && cancel) return timeStamp(createTime) + Number(cancel) + 1000
  if (status !== 2) return
  if (receivingStartTime) return timeStamp(receivingStartTime) + 2000
  return finish ? timeStamp(updateTime) + Number(finish) + 1000 : undefined
}
