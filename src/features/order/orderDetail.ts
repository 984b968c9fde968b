// What the page of an order works out from the server's record.
import {
  MALL_ORDER,
  ORDER_TYPE,
  PAID_IN,
  SENDING,
  type OrderDetail,
  type OrderGoodsOfBrand,
  type OrderHead,
} from '@/api/orders'
import { PAY_TYPE } from '@/api/payment'
import { timeStamp } from '@/common/dates'
import { add, money, mul, sub } from '@/common/money'
import { orlCommon } from '@/common/names'
import { asPaid, cardWorth, pointsSpent, prepareOrder } from './orderModel'

type Always =
  | 'id'
  | 'status'
  | 'newStatus'
  | 'subStatus'
  | 'exchangeStatus'
  | 'type'
  | 'expressFee'
  | 'totalMoney'
  | 'createTime'
export type KnownLine = Pick<
  OrderGoodsOfBrand['orderGoods'][number],
  'goodsId' | 'name' | 'thumPic' | 'price' | 'count'
> &
  Partial<OrderGoodsOfBrand['orderGoods'][number]>
type KnownGroup = Pick<OrderGoodsOfBrand, 'expressFee'> &
  Partial<Omit<OrderGoodsOfBrand, 'orderGoods'>> & { orderGoods: readonly KnownLine[] }
/** An order's page starts with what the list knows, and the points mall tells less than the mall. */
export type KnownOrder = Pick<OrderHead, Always> &
  Partial<Omit<OrderDetail, Always | 'orderGoodsBrandsVO' | 'paymentInfoVO'>> & {
    /** What was paid depends on it, so each call that gives an order says whether it tells. */
    payType: OrderDetail['payType'] | undefined
    paymentInfoVO?: { paymentType?: number; tax?: string } | null
    orderGoods?: readonly KnownLine[]
    orderGoodsBrandsVO?: readonly KnownGroup[]
  }
const groupsOf = ({ orderGoodsBrandsVO, expressFee, orderGoods = [] }: KnownOrder): readonly KnownGroup[] =>
  orderGoodsBrandsVO ?? [{ expressFee, orderGoods }]

const PAID_WITH: Record<number, string | undefined> = {
  [PAY_TYPE.storedValue]: '储值',
  [PAY_TYPE.wechat]: '微信',
  7: '微信',
  9: '微信',
  [PAY_TYPE.alipay]: '支付宝',
  [PAY_TYPE.payPal]: 'PayPal',
  [PAY_TYPE.quickPay]: '连连',
}
/** How an order of the points mall was paid, by that mall's own codes. */
export function pointsPayment({ buyType, payType }: Pick<KnownOrder, 'buyType' | 'payType'>) {
  const way = PAID_WITH[payType ?? -1]
  if (buyType === PAID_IN.cash) return payType === PAY_TYPE.nothing ? '筑基卡支付' : way ? `${way}支付` : ''
  if (buyType !== PAID_IN.points && buyType !== PAID_IN.both) return ''
  return payType === PAY_TYPE.points ? '积分支付' : payType === PAY_TYPE.nothing ? '积分' : way ? `积分+${way}支付` : ''
}

/** Not every call tells it. Then it's what the goods and their freight come to beyond the order's sum. */
function discountOf({ type, goodsMoney, expressFee, totalMoney }: KnownOrder) {
  const rest = goodsMoney && type !== ORDER_TYPE.points ? sub(add(goodsMoney, expressFee), totalMoney) : 0
  return rest > 0 ? money(rest) : ''
}

export function orderFacts(order: KnownOrder, inPointsMall = false) {
  const groups = groupsOf(order).map((group) => {
    const orderGoods = group.orderGoods.map((line) => asPaid(line, order))
    return {
      ...group,
      orderGoods,
      subtotal: money(
        orderGoods.reduce((sum, { price, count }) => add(sum, mul(price, count)), Number(group.expressFee)),
      ),
      /** What the foundation card was worth here. */
      foundationPrice: cardWorth(order.useFCardGoodsListJson, orderGoods),
    }
  })
  const lines = groups.flatMap(({ orderGoods }) => orderGoods)
  const foundationPrice = groups.reduce((sum, group) => add(sum, group.foundationPrice), 0)
  const payment =
    order.type === ORDER_TYPE.points && order.buyType
      ? pointsPayment(order)
      : order.paymentInfoVO
        ? orlCommon.paymentStatus(order.paymentInfoVO.paymentType)
        : // Lists don't tell.
          order.orderGoods
          ? ''
          : '其他'
  return {
    ...prepareOrder(order, inPointsMall),
    groups,
    points: pointsSpent(lines),
    foundationPrice,
    goodsMoney: order.goodsMoney
      ? money(add(order.goodsMoney, foundationPrice))
      : money(lines.length ? lines.reduce((sum, { price, count }) => add(sum, mul(price, count)), 0) : undefined),
    discountMoney: order.discountMoney || discountOf(order),
    paymentText: order.payForAnother === 1 ? `${payment}(好友代付)` : payment,
    statusData: orlCommon.orderStatus(order.newStatus, order.subStatus).orderName,
    statusImage: statusImage(order.status, order.subStatus, lines[0]?.ifAfterSuccess),
    /** The order can go back as a whole. */
    isWhole: lines.every(({ canAfterSale, ifAfter }) => Number(canAfterSale ?? 1) && ifAfter !== 1),
  }
}

export function statusImage(status: number, subStatus: number, returned?: number) {
  const paid: Record<number, string | undefined> = {
    [SENDING.held]: '7',
    [SENDING.queued]: '6',
    [SENDING.partlyQueued]: '6',
  }
  const picture =
    status === MALL_ORDER.paid
      ? (paid[subStatus] ?? '1')
      : status === MALL_ORDER.refunded && returned
        ? '4'
        : ({
            [MALL_ORDER.unpaid]: '',
            [MALL_ORDER.shipped]: '2',
            [MALL_ORDER.completed]: '3',
            [MALL_ORDER.closed]: '4',
            [MALL_ORDER.cancelled]: '4',
          }[status] ?? '5')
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
  }: Pick<KnownOrder, 'status' | 'createTime' | 'updateTime' | 'receivingStartTime'>,
  { cancel, finish }: Periods,
) {
  if (status === MALL_ORDER.unpaid && cancel) return timeStamp(createTime) + Number(cancel) + 1000
  if (status !== MALL_ORDER.shipped) return
  if (receivingStartTime) return timeStamp(receivingStartTime) + 2000
  return finish && updateTime ? timeStamp(updateTime) + Number(finish) + 1000 : undefined
}
