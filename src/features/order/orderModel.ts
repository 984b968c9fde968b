// How an order stands, in words and with a stamp, and what its buyer can do with it: every list and page of orders reads it here.
import { timeFormat } from '@/common/dates'
import { getPresalesDelivery, type DeliveredGoods } from '@/features/goods/delivery'
import type { Id } from '@/common/endpoint'
import { add, money, mul, type Amount, orDash } from '@/common/money'
import { brandsIdCloud } from '@/common/project'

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
  0: standing('待付款', 'dfk', '取消订单', '付款'),
  2: standing('待收货', 'sh', '查看物流', '确认收货'),
  3: standing('已完成', 'cg', '查看物流'),
  4: standing('已关闭', 'gb', '删除订单'),
  5: standing('已取消', 'qx', '删除订单'),
  6: standing('已退款', 'tk', '删除订单'),
  7: standing('部分发货', 'sh', '查看物流'),
}
/** By `subStatus`. */
const PAID: Record<number, Standing | undefined> = {
  10: standing('待发货', 'fk'),
  11: standing('部分发货', 'fk'),
  20: standing('待提货', 'fk', '提货'),
  30: standing('排单中', 'fk', '取消排单'),
  31: standing('部分排单', 'fk'),
}

/** An order's `type`. */
export const POINTS_ORDER = 2

export interface OrderLine extends DeliveredGoods {
  /** Of the goods: 1 sold for money. */
  buyType?: number
  id?: Id
  goodsId: Id
  skuCode?: string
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

/** The order with what lists and pages show of it. */
export function prepareOrder<O extends OrderRecord>(order: O) {
  const { status, newStatus, subStatus, exchangeStatus } = order
  const lines = linesOf(order)
  const { statusText, stamp, buttons } = (newStatus === 1 ? PAID[subStatus] : STATES[newStatus]) ?? standing('', '')
  // Points goods are neither held nor queued by the buyer's word.
  const idle = order.type === POINTS_ORDER && (newStatus === 1 || newStatus === 7)
  const exchanging = exchangeStatus === 1
  // What may come back can't be confirmed as received.
  const returning = newStatus === 2 && lines.some(({ ifAfter }) => ifAfter === 1)
  return {
    ...order,
    /** One field for all states. */
    subStatus: status === 1 ? subStatus : status,
    statusText,
    signUrl: stamp && `/static/images/order-status-${stamp}.png`,
    allCount: lines.reduce((sum, { count }) => sum + (Number(count) || 0), 0),
    buttons: exchanging ? ['换货中' as const] : returning ? ['查看物流' as const] : idle ? [] : buttons,
    /** The only button left is a quiet one. */
    muted: exchanging || returning,
  }
}

/** "015:00,1": orders until 15:00 leave today; 1 when weekends and holidays put it off. After any other first character stands the text itself. */
export function spotMsg(message: string | null | undefined) {
  if (!message) return ''
  const rest = message.slice(1)
  if (!message.startsWith('0')) return rest
  const [time = '', holidays] = rest.split(',')
  const hour = time.split(':')[0] || '15'
  return `${hour}点前下单当天发货，${hour}\n点后的订单次日发货${Number(holidays) === 1 ? '，周末及法定节假日顺延' : ''}`
}
/** When a line is sent, as it flows on a page. What the warehouse keeps for the buyer leaves at no hour. */
export const deliveryText = (line: OrderLine) =>
  getPresalesDelivery(line) || (line.goodDeliveryWay === 1 ? '' : spotMsg(line.spotDeliveryTypeMsg).replace('\n', ''))

/** The goods that a foundation card has paid for, and how many of them. */
export function cardGoods(json: string | null | undefined) {
  try {
    return (JSON.parse(json || '{}') as { usedGoods?: { goodsId: Id; usedAmount?: Id } }).usedGoods
  } catch {
    /* the order shows without the mark */
  }
}
/** What the card was worth for these lines, in yuan. */
export function cardWorth(json: string | null | undefined, lines: readonly { goodsId: Id; price: Amount }[]) {
  const card = cardGoods(json)
  return lines
    .filter(({ goodsId }) => card && String(goodsId) === String(card.goodsId))
    .reduce((sum, { price }) => add(sum, mul(card!.usedAmount, price)), 0)
}

/** Whether a service can be asked for a line: an exchange, a refund. */
export function mayAskService(
  {
    type,
    oneBuyPromotionId,
    newStatus,
    subStatus,
  }: Pick<OrderRecord, 'type' | 'oneBuyPromotionId' | 'newStatus' | 'subStatus'>,
  { canAfterSale }: OrderLine,
) {
  if (type === 4 || !Number(canAfterSale)) return false
  return (!!oneBuyPromotionId && newStatus === 1) || (subStatus !== 11 && newStatus !== 0)
}

/** Goods sold ahead are asked for before, or on, the day on which they are planned to leave: they have to queue. */
export const isEarly = (lines: readonly OrderLine[], today = timeFormat()) =>
  lines.some(
    ({ presellOn, prepareDeliveryTime }) => presellOn === 1 && today <= (prepareDeliveryTime?.split(',')[1] ?? ''),
  )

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

export const freightText = (fee: string | number | undefined) => (Number(fee) ? `￥${fee}` : '免运费')

/** The points that these lines have cost. */
export const pointsSpent = (lines: readonly { scoreAmount?: number | null; count: number }[]) =>
  lines.reduce((sum, { scoreAmount, count }) => sum + Number(scoreAmount ?? 0) * count, 0)
/** A sum in points, money or both: "800积分+￥47.00". */
export const sumText = (points: number, amount: string | number) => linePrice({ scoreAmount: points, price: amount })

/** The mall's own goods, and not as a set meal, can be put into the cart again. */
export const mayBuyAgain = ({
  status,
  type,
  setMealName,
}: Pick<OrderRecord, 'status' | 'type'> & { setMealName?: string | null }) => status !== 0 && !type && !setMealName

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
  tax?: string | number | null
  payType?: number | null
}
/** Nothing was paid for it, so far or for ever. */
export const isUnpaid = (status: number) => [0, 4, 5].includes(status)
/** What the order costs. The fee for paying from abroad comes on top once it's paid. */
export const orderMoney = ({ status, totalMoney, tax, payType }: Bill) =>
  Number(tax) && payType === 5 && !isUnpaid(status) ? money(add(totalMoney, tax)) : totalMoney

/** The page that shows an order's exchange in this state: in review or refused, approved, or on its way. */
export function exchangeUrl(orderId: Id, status: number) {
  if (status === 0 || status === 5) return `/pages/order/exchangeGoods?orderId=${orderId}&isExchange=0`
  return `/pages/order/${status === 1 ? 'exchangeLogistics' : 'exchangeDone'}?orderId=${orderId}`
}

interface Payable {
  id: Id
  totalMoney: string | number
  brandsId?: Id
  storeId?: Id | null
  type?: number
  paymentInfoVO?: { tax?: string } | null
}
/** Where an order is paid; the store chain's orders have a cashier of their own. */
export function cashierUrl({ id, totalMoney, brandsId, storeId, type, paymentInfoVO }: Payable) {
  if (type === POINTS_ORDER)
    return `/pages/payment/index?orderId=${id}&payMoney=${money(add(totalMoney || 0, paymentInfoVO?.tax ?? 0))}&payBusinessType=1&source=shoppingmall&paySource=7`
  const source = Number(brandsId) === brandsIdCloud ? 'source=halden&paySource=5' : 'source=shoppingmall&paySource=6'
  return `/pages/payment/index?orderId=${id}&payMoney=${totalMoney}&payBusinessType=1&${source}${storeId ? `&storeId=${storeId}` : ''}`
}
