// How an order stands, in words and with a stamp, and what its buyer can do with it: every list and page of orders reads it here.
import { EXCHANGE } from '@/api/exchange'
import { DELIVERY, EXCHANGED, MALL_ORDER, ORDER_TYPE, PAID_IN, SENDING } from '@/api/orders'
import { PAY_TYPE } from '@/api/payment'
import { timeFormat } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { add, money, mul, orDash, piecesText, type Amount } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { amountDue } from '@/features/cart/checkout/cashier'
import { presaleDelivery, type DeliveredGoods } from '@/features/goods/delivery'

export type OrderButton =
  | '取消订单'
  | '付款'
  | '查看物流'
  | '确认收货'
  | '删除订单'
  | '换货中'
  | '提货'
  | '取消排单'
  | '再次购买'

interface Standing {
  statusText: string
  stamp: string
  buttons: readonly OrderButton[]
}
const standing = (statusText: string, stamp: string, ...buttons: OrderButton[]): Standing => ({
  statusText,
  stamp,
  buttons,
})

/** By `newStatus`; a paid order (1) stands in the table below. */
const STATES: Record<number, Standing | undefined> = {
  [MALL_ORDER.unpaid]: standing('待付款', 'dfk', '取消订单', '付款'),
  [MALL_ORDER.shipped]: standing('待收货', 'sh', '查看物流', '确认收货'),
  [MALL_ORDER.completed]: standing('已完成', 'cg', '查看物流'),
  [MALL_ORDER.closed]: standing('已关闭', 'gb', '删除订单'),
  [MALL_ORDER.cancelled]: standing('已取消', 'qx', '删除订单'),
  [MALL_ORDER.refunded]: standing('已退款', 'tk', '删除订单'),
  [MALL_ORDER.partlyShipped]: standing('部分发货', 'sh', '查看物流'),
}
/** By `subStatus`. */
const PAID: Record<number, Standing | undefined> = {
  [SENDING.toShip]: standing('待发货', 'fk'),
  [SENDING.partlyShipped]: standing('部分发货', 'fk'),
  [SENDING.held]: standing('待提货', 'fk', '提货'),
  [SENDING.queued]: standing('排单中', 'fk', '取消排单'),
  [SENDING.partlyQueued]: standing('部分排单', 'fk'),
}

export interface OrderLine extends DeliveredGoods {
  /** Of the goods: 1 sold for money. */
  buyType?: number
  id?: Id
  goodsId: Id
  skuCode?: string
  name?: string
  count: number
  /** 1 while an after-sale request for it is open. */
  ifAfter?: number
  canAfterSale?: number | boolean
  spotDeliveryTypeMsg?: string | null
  /** 1: held in the warehouse. */
  goodDeliveryWay?: number
  isOneBuyGoods?: boolean
  /** 1: no longer sold. */
  isDelete?: number
  isLettering?: number
  letteringMsg?: string | null
}
/** Lists have the lines in one row, the page of an order has them by brand. */
interface Lines<L> {
  orderGoods?: readonly L[]
  orderGoodsBrandsVO?: readonly { orderGoods: readonly L[] }[]
}
export interface OrderRecord extends Lines<OrderLine> {
  id: Id
  status: number
  newStatus: number
  subStatus: number
  exchangeStatus?: number
  type?: number
  oneBuyPromotionId?: Id | null
}

export const linesOf = <L>({ orderGoods, orderGoodsBrandsVO = [] }: Lines<L>): readonly L[] =>
  orderGoods ?? orderGoodsBrandsVO.flatMap((brand) => brand.orderGoods)

/** The order with what lists and pages show of it. In the points mall nothing is held or queued by the buyer's word. */
export function prepareOrder<O extends OrderRecord>(order: O, inPointsMall = false) {
  const { status, newStatus, subStatus, exchangeStatus } = order
  const lines = linesOf(order)
  const { statusText, stamp, buttons } =
    (newStatus === MALL_ORDER.paid ? PAID[subStatus] : STATES[newStatus]) ?? standing('', '')
  const idle = inPointsMall && (newStatus === MALL_ORDER.paid || newStatus === MALL_ORDER.partlyShipped)
  const exchanging = exchangeStatus === EXCHANGED.underWay
  // What may come back can't be confirmed as received.
  const returning = newStatus === MALL_ORDER.shipped && lines.some(({ ifAfter }) => ifAfter === 1)
  return {
    ...order,
    /** One field for all states. */
    subStatus: status === MALL_ORDER.paid ? subStatus : status,
    statusText,
    signUrl: stamp && `/static/images/order-status-${stamp}.png`,
    allCount: piecesText(lines),
    buttons: exchanging ? ['换货中' as const] : returning ? ['查看物流' as const] : idle ? [] : buttons,
    /** The only button left is a quiet one. */
    muted: exchanging || returning,
  }
}

/**
 * "015:00,1": orders until 15:00 leave today; 1 when weekends and holidays put it off. After any other first character stands
 * the text itself.
 */
export function spotMsg(message: string | null | undefined) {
  if (!message) return ''
  const rest = message.slice(1)
  if (!message.startsWith('0')) return rest
  const [time = '', holidays] = rest.split(',')
  const hour = time.split(':')[0] || '15'
  return `${hour}点前下单当天发货，${hour}\n点后的订单次日发货${Number(holidays) === 1 ? '周末及法定节假日顺延' : ''}`
}
/**
 * When a line is sent, as it flows on a page. What the warehouse keeps for the buyer leaves at no hour. An empty text says
 * nothing, or what `empty` does.
 */
export const deliveryText = (line: Omit<OrderLine, 'goodsId'>, empty = '') =>
  presaleDelivery(line) ||
  (line.goodDeliveryWay === DELIVERY.onDemand
    ? ''
    : spotMsg(line.spotDeliveryTypeMsg === '' ? empty : line.spotDeliveryTypeMsg).replace('\n', ''))

/** The goods that a foundation card has paid for, and how many of them. */
export function cardGoods(json: string | null | undefined) {
  try {
    return (JSON.parse(json || '{}') as { usedGoods?: { goodsId: Id; usedAmount?: Id } }).usedGoods
  } catch {
    /* the order shows without the mark */
  }
}
interface Special {
  useFCardGoodsListJson?: string | null
  oneBuyPromotionId?: Id | null
}
/** What the picture of a line says of it: a foundation card has paid for it. */
export const marksOf = ({ useFCardGoodsListJson }: Special, { goodsId }: { goodsId: Id }) =>
  String(cardGoods(useFCardGoodsListJson)?.goodsId) === String(goodsId) ? ['筑基'] : []
/** What stands before its name. */
export const tagsOf = ({ oneBuyPromotionId }: Special, soldAhead: boolean) => [
  ...(soldAhead ? ['预售'] : []),
  ...(oneBuyPromotionId ? ['新人专享'] : []),
]
/** What the card was worth for these lines, in yuan. */
export function cardWorth(json: string | null | undefined, lines: readonly { goodsId: Id; price: Amount }[]) {
  const card = cardGoods(json)
  return lines
    .filter(({ goodsId }) => card && String(goodsId) === String(card.goodsId))
    .reduce((sum, { price }) => add(sum, mul(card!.usedAmount, price)), 0)
}

const ENDED: number[] = [MALL_ORDER.closed, MALL_ORDER.cancelled, MALL_ORDER.refunded]
/** Whether a service can be asked for a line: an exchange, a refund. The points mall's lines don't say: they may once, while their order stands. */
export function mayAskService(
  {
    type,
    oneBuyPromotionId,
    newStatus,
    subStatus,
  }: Pick<OrderRecord, 'type' | 'oneBuyPromotionId' | 'newStatus' | 'subStatus'>,
  { canAfterSale, ifAfter }: OrderLine,
) {
  if (type === 4 || !Number(canAfterSale ?? (ifAfter !== 1 && !ENDED.includes(newStatus)))) return false
  return (
    (!!oneBuyPromotionId && newStatus === MALL_ORDER.paid) ||
    (subStatus !== SENDING.partlyShipped && newStatus !== MALL_ORDER.unpaid)
  )
}

/** Goods sold ahead are asked for before, or on, the day on which they are planned to leave: they have to queue. */
export const isEarly = (lines: readonly OrderLine[], today = timeFormat()) =>
  lines.some(
    ({ presellOn, prepareDeliveryTime }) => presellOn === 1 && today <= (prepareDeliveryTime?.split(',')[1] ?? ''),
  )

/** Goods of the points mall may name a price in points and one in money: the order says which of them was paid. */
export const asPaid = <L extends { price?: string | number | null; scoreAmount?: number | null }>(
  line: L,
  { type, buyType }: { type?: number; buyType?: number },
): L => ({
  ...line,
  ...(type === ORDER_TYPE.points && buyType === PAID_IN.points && { price: line.scoreAmount ? '0.00' : undefined }),
  ...(type === ORDER_TYPE.points && buyType === PAID_IN.cash && { scoreAmount: 0 }),
})

type Receiver = Partial<Record<`receiver${'Country' | 'Province' | 'City' | 'Area' | 'Address'}`, string>>
/** Where it goes. A place abroad may be named as its own region. */
export const receiverPlace = (order: Receiver) =>
  [...new Set([order.receiverCountry, order.receiverProvince, order.receiverCity, order.receiverArea])].join('') +
  (order.receiverAddress ?? '')

/** What a piece costs: "300积分", "300积分+￥9.90" or "￥12.50". */
export function linePrice({
  scoreAmount,
  price,
}: {
  scoreAmount?: number | string | null
  price?: number | string | null
}) {
  if (!Number(scoreAmount)) return `￥${orDash(price)}`
  return `${scoreAmount}积分${Number(price) > 0 ? `+￥${price}` : ''}`
}

export const freightText = (fee: string | number | undefined) => (money(fee) === '0.00' ? '免运费' : `￥${money(fee)}`)

/** The points that these lines have cost. */
export const pointsSpent = (lines: readonly { scoreAmount?: number | null; count: number }[]) =>
  lines.reduce((sum, { scoreAmount, count }) => sum + Number(scoreAmount ?? 0) * count, 0)
/** A sum in points, money or both: "800积分+￥47.00". */
export const sumText = (points: number, amount: string | number) =>
  linePrice({ scoreAmount: points, price: money(amount) })

/** All but the farm's goods and set meals can be put into the cart again. */
export const mayBuyAgain = ({
  status,
  type,
  setMealName,
}: Pick<OrderRecord, 'status' | 'type'> & { setMealName?: string | null }) =>
  status !== MALL_ORDER.unpaid && type !== ORDER_TYPE.farm && !setMealName

interface Buyable {
  orderGoodsId: Id
  isBuy: boolean
  status: number
}
/** What of an order can be put into the cart again; `answers` tell what can't. */
export function buyAgain(lines: readonly OrderLine[], answers: readonly Buyable[] = []) {
  const barred = answers
    .filter(({ isBuy, status }) => isBuy && status === 1)
    .map(({ orderGoodsId }) => String(orderGoodsId))
  return lines
    .filter(({ id }) => !barred.includes(String(id)))
    .map(({ goodsId, skuCode, count, isLettering, letteringMsg }) => ({
      id: goodsId,
      skuCode,
      amount: count,
      letteringMsg: isLettering === 1 ? letteringMsg : '',
    }))
}

interface Bill {
  status: number
  totalMoney: string | number
  type?: number
  tax?: string | number | null
  payType?: number | null
  paymentInfoVO?: { tax?: string } | null
}
const UNPAID: number[] = [MALL_ORDER.unpaid, MALL_ORDER.closed, MALL_ORDER.cancelled]
/** Nothing was paid for it, so far or for ever. */
export const isUnpaid = (status: number) => UNPAID.includes(status)
/** What the order costs. On top come the farm's tax, the fee for paying from abroad once it's paid, and the points mall's until then. */
export function orderMoney(bill: Bill) {
  const { status, totalMoney, type, tax, payType } = bill
  if (isUnpaid(status) && type !== ORDER_TYPE.farm) return amountDue(bill)
  const hasTax = type === ORDER_TYPE.farm || (type !== ORDER_TYPE.points && payType === PAY_TYPE.payPal)
  return hasTax && Number(tax) ? money(add(totalMoney, Number(tax))) : totalMoney
}

/** The page that shows an order's exchange in this state: in review or refused, approved, or on its way. */
export function exchangeUrl(orderId: Id, status: number) {
  if (status === EXCHANGE.inReview || status === EXCHANGE.refused)
    return pageUrl('order/exchangeGoods', { orderId, isExchange: 0 })
  return pageUrl(`order/${status === EXCHANGE.approved ? 'exchangeLogistics' : 'exchangeDone'}`, { orderId })
}
