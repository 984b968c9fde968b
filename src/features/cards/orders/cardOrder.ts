// What a card order says of itself, and what its buyer may do with it: one table for every list and page.
import {
  BY_COUPON,
  BY_TRANSFER,
  CARD_ORDER,
  IN_PARTS,
  ORDER_OF,
  type CardOrder,
  type CardOrderDetail,
  type ListedCardOrder,
} from '@/api/cardOrders'
import { ASKED_BY, PAID_BY, PAY_FOR } from '@/api/payment'
import type { TeamCardOrder } from '@/api/teamCustomers'
import type { StoreCardOrder } from '@/api/workbench'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { add, div, money, mul, round, sub, type Amount } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { _initPay } from '@/common/project'
import { paidThrough } from '@/features/payment/payCodes'
import { timeLeftText } from '@/features/visits/deadline'
import { identityPriceUser } from '../cardPrice'

const { unpaid, toActivate, done, timedOut, refunded, cancelled, refunding, inReview } = CARD_ORDER

/**
 * A card order as rows and buttons need it; the rest is shown where it is known.
 * Who may pay it, and whether he still has to, depends on the last two: so each list says whether it tells them.
 */
export type ShownOrder = Partial<CardOrder> &
  ListedCardOrder & { [K in 'payType' | 'buyerId']: CardOrder[K] | undefined }

/** A store's list gives a card's own price where others give the list price. */
export const fromStore = ({
  price,
  showPrice,
  belongUserId,
  multipartAmount,
  multipartTotalAmount,
  equityCardName,
  equityCardCover,
  equityAmount,
  ...order
}: StoreCardOrder): ShownOrder => ({
  orderType: equityCardName ? ORDER_OF.both : ORDER_OF.card,
  ...order,
  price: order.orderType === ORDER_OF.package ? price : showPrice,
  originalMoney: String(mul(price, order.openAmount)),
  extendAmount: order.openAmount,
  amount: multipartAmount,
  totalAmount: multipartTotalAmount,
  replacePay: Number(belongUserId !== order.buyerId),
  mainOrder: equityCardName
    ? { cardCover: equityCardCover, orderType: ORDER_OF.package, extendAmount: equityAmount, openAmount: 0 }
    : null,
})
/** Somebody else's, to look at only. */
export const fromTeam = (order: TeamCardOrder): ShownOrder => ({ ...order, payType: undefined, buyerId: undefined })

export const cardOrderStatus: Record<number, string> = {
  [unpaid]: '待付款',
  [toActivate]: '待激活',
  [done]: '已完成',
  [timedOut]: '已取消',
  [refunded]: '已退款',
  [cancelled]: '已取消',
  [refunding]: '退款中',
  [inReview]: '待审核',
}
export const cardOrderType = ['开卡', '激活权益包', '开卡+激活权益包']
const cardOrderPayType: Record<number, string> = {
  ...paidThrough,
  [IN_PARTS]: '分次支付',
  [BY_COUPON]: '优惠券兑换',
  [BY_TRANSFER]: '线下转账',
}
const CUSTOMERS_ONLY: Record<number, string> = { 11: '微信支付', 12: '微信支付', 14: '微信支付', 15: '支付宝支付' }
export const payTypeName = (payType: number, forStaff = false) =>
  cardOrderPayType[payType] ?? ((!forStaff && CUSTOMERS_ONLY[payType]) || '')
/** A part's way is in the codes of a payment. */
export const payStatusText: Record<number, string> = {
  [PAID_BY.storedValue]: '储值支付',
  [PAID_BY.wechat]: '微信支付',
  [PAID_BY.alipay]: '支付宝支付',
  [PAID_BY.payPal]: 'paypal',
  [PAID_BY.quickPay]: '连连支付',
  [PAID_BY.miniProgram]: '小程序',
  9: '易宝',
  11: '宝付',
  [PAID_BY.fusedWeChat]: '快钱',
  [PAID_BY.fusedAlipay]: '支付宝支付',
}

export function statusDescription(
  {
    status,
    orderType,
    payType,
    refuseRemark,
    refuseReason,
  }: Pick<CardOrder, 'status' | 'orderType' | 'payType'> & Partial<CardOrderDetail>,
  left: string,
  forStaff = false,
) {
  switch (status) {
    case unpaid:
      if (payType !== BY_TRANSFER) return `请在${left}内支付，过时将自动取消`
      if (!refuseRemark) return `请在${left}内上传打款截图`
      // The review may have taken longer than that.
      return `打款未审核通过，原因为：${refuseRemark}，请${left === timeLeftText(0) ? '' : `在${left}内`}重新上传打款截图`
    case toActivate:
      return `${left}后将自动激活到您的账户中`
    case done:
      return forStaff || orderType === ORDER_OF.card ? '卡片已生成' : ''
    case timedOut:
      return '超时未支付，自动取消'
    case cancelled:
      return '用户主动取消'
    case refunded:
    case refunding:
      return `原因为：${refuseReason ?? ''}`
    case inReview:
      return '打款截图已上传，请等待审核'
    default:
      return ''
  }
}

type InState = Pick<CardOrder, 'status'>
export const isCancelled = ({ status }: InState) => status === timedOut || status === cancelled
export const isPaid = ({ status }: InState) => status === done || status === toActivate
/** Which orders read as a sum: among a card's own all that are settled, among a store's none. */
const SUMS = { buyer: [timedOut, cancelled], card: [timedOut, cancelled, done, refunded], store: [] }
export type Among = keyof typeof SUMS
export const paymentStatus = ({ status }: InState, among: Among = 'buyer') =>
  status === unpaid ? '需付' : (SUMS[among] as number[]).includes(status) ? '合计' : '实付'

export const getIdentityPrice = (order: ShownOrder) =>
  identityPriceUser(order, { grade: order.userGradeSnapshot, vipGrade: order.vipGrade })
export const cardUnitPrice = (order: ShownOrder) =>
  order.orderType === ORDER_OF.package
    ? Number(getIdentityPrice(order))
    : round(div(order.originalMoney, order.openAmount || 1))
/** Only where it isn't what was charged. */
export function listPrice(order: ShownOrder) {
  const listed = Number(order.orderType !== ORDER_OF.package ? order.price : _initPay && order.showPrice)
  return listed && listed !== cardUnitPrice(order) ? listed : undefined
}
/** Only once the card exists. */
export const cardNumber = ({ orderType, status, userCardId }: ShownOrder) =>
  orderType === ORDER_OF.package || status !== unpaid ? userCardId : null
export const countOf = (order: Pick<ShownOrder, 'orderType' | 'extendAmount' | 'openAmount'>) =>
  order.orderType === ORDER_OF.package ? order.extendAmount : order.openAmount
export const accSub = (total: Amount, due: Amount) => money(sub(Number(total) || 0, Number(due) || 0))

/** Before they are given, an entry stands for several coupons. */
export function gifts(order: Pick<CardOrder, 'status' | 'couponList'>) {
  const coupons = isCancelled(order) ? [] : order.couponList
  const times = (couponNum: number) => (order.status === unpaid ? couponNum : 1)
  return {
    totalGiftCouponNumber: coupons.reduce((sum, { couponNum }) => sum + times(couponNum), 0),
    totalCouponPrice: coupons.reduce(
      (sum, { category, price, maxDiscount, couponNum }) =>
        add(sum, mul(category ? maxDiscount : price, times(couponNum))),
      0,
    ),
  }
}

const DAY = 86_400_000
export const cancelDeadline = ({ createTime }: Pick<CardOrder, 'createTime'>) => timeStamp(createTime) + DAY
/** Until when it can be paid, or activated; nothing for an order that waits for neither. */
export function cardOrderDeadline({
  status,
  createTime,
  payTime,
  multipartPayment,
}: Pick<CardOrder, 'status' | 'createTime' | 'multipartPayment'> & { payTime?: string | null }) {
  if (status === toActivate) return timeStamp(payTime ?? createTime) + DAY
  if (status === unpaid) return timeStamp(createTime) + (multipartPayment === 1 ? 2 : 1) * DAY
}

export type OrderButton =
  | '取消订单'
  | '付款'
  | '继续付款'
  | '上传打款截图'
  | '修改打款截图'
  | '代客激活'
  | '发送激活链接/海报'
/** For its buyer; `forStore`: its store may cancel and pay what is unpaid, whoever ordered it. The last is the main one. */
export function cardOrderButtons(
  { status, payType, multipartPayment, buyerId }: ShownOrder,
  userId?: Id,
  forStore = false,
): OrderButton[] {
  if (buyerId !== userId && !(forStore && status === unpaid)) return []
  if (status === unpaid)
    return ['取消订单', payType === BY_TRANSFER ? '上传打款截图' : multipartPayment === 1 ? '继续付款' : '付款']
  if (status === inReview) return ['修改打款截图']
  return status === toActivate ? ['代客激活', '发送激活链接/海报'] : []
}

export const cardOrderUrl = (id: Id, score?: boolean) =>
  pageUrl('stemCellsCloud/cardOrderDetail', { id, score: score || undefined })
export const payKind = ({ orderType }: Pick<CardOrder, 'orderType'>) =>
  orderType === ORDER_OF.package ? PAY_FOR.renewal : PAY_FOR.card
export function cardPaymentUrl(
  order: Pick<
    CardOrder,
    'orderId' | 'orderType' | 'totalMoney' | 'amount' | 'totalAmount' | 'replacePay' | 'multipartPayment'
  >,
  byStore = false,
) {
  const inParts = order.multipartPayment === 1
  return pageUrl(inParts ? 'payment/indexTimesPay' : 'payment/index', {
    payMoney: order.totalMoney,
    orderId: order.orderId,
    amount: order.amount || 0,
    totalAmount: order.totalAmount || 0,
    payBusinessType: payKind(order),
    source: 'halden',
    cardType: byStore ? 1 : order.replacePay,
    paySource: byStore
      ? ASKED_BY.storeCard
      : order.orderType === ORDER_OF.package
        ? ASKED_BY.cardRenewal
        : ASKED_BY.cardPurchase,
    ...(inParts && { remainingAmount: order.amount, TimesPay: true }),
  })
}
