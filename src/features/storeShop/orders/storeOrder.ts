// What an order of meals or goods says of itself, and what each viewer may do with it.
import { ENDED_BY, STORE_ORDER, type CateringOrder } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import { isMeal, ORDER_SEEN_FROM, type StoreOrderKind } from '@/features/order/storeOrderUrl'
import { paidThrough } from '@/features/payment/payCodes'

type Order = Pick<CateringOrder, 'status' | 'buyerId' | 'logSource' | 'cancelReason' | 'refuseReason'> & StoreOrderKind

/** A meal is fetched in other words than goods. */
export const takeWord = (order: StoreOrderKind) => (isMeal(order) ? '取餐' : '提货')

/**
 * The three ways of ending read alike here, and statusSentence tells them apart. A meal to be
 * fetched reads "待取餐", goods "待提货", and an unknown status gives an empty text.
 */
export function storeOrderStatus(order: Pick<Order, 'type' | 'status'>) {
  const texts: Record<number, string> = {
    [STORE_ORDER.unpaid]: '待付款',
    [STORE_ORDER.toPickUp]: `待${takeWord(order)}`,
    [STORE_ORDER.done]: '已完成',
    [STORE_ORDER.cancelled]: '已关闭',
    [STORE_ORDER.timedOut]: '已关闭',
    [STORE_ORDER.refused]: '已关闭',
  }
  return texts[order.status] ?? ''
}

/**
 * States that aren't listed, such as waiting for pick-up or done, fall back to "实付", the amount
 * really paid.
 */
const DUE: Record<number, string> = {
  [STORE_ORDER.unpaid]: '需付',
  [STORE_ORDER.cancelled]: '合计',
  [STORE_ORDER.timedOut]: '合计',
  [STORE_ORDER.refused]: '合计',
}
/** What its amount is called. */
export const storeOrderDue = ({ status }: Pick<Order, 'status'>) => DUE[status] ?? '实付'

/**
 * The ended states have no entry and share the fallback picture dengdai4.
 */
const PICTURES: Record<number, string> = {
  [STORE_ORDER.unpaid]: 'dengdai',
  [STORE_ORDER.toPickUp]: 'dengdai7',
  [STORE_ORDER.done]: 'dengdai3',
}
export const statusPicture = ({ status }: Pick<Order, 'status'>) =>
  `/static/images/${PICTURES[status] ?? 'dengdai4'}.png`

/**
 * A plain number is allowed because the source is passed in as one. Only storeOrderViewer's
 * comparison of ids yields "buyer".
 */
export type Viewer = 'buyer' | (typeof ORDER_SEEN_FROM)[keyof typeof ORDER_SEEN_FROM] | number

/** An address can't make anybody the buyer, nor the buyer anybody else. */
export const storeOrderViewer = ({ buyerId }: Pick<Order, 'buyerId'>, userId: Id | undefined, source = 0): Viewer =>
  String(buyerId) === String(userId) ? 'buyer' : source

export function statusSentence(order: Order, viewer: Viewer) {
  const { cancelReason, refuseReason, buyerId } = order
  // Number(null) would be 0 and could pass for a real code. NaN fails every comparison below, so a
  // cancellation by nobody known gets no sentence.
  const endedBy = Number(order.logSource ?? NaN)
  const ender = endedBy === ENDED_BY.platform ? '平台' : '门店'
  const take = takeWord(order)
  switch (Number(order.status)) {
    case STORE_ORDER.cancelled:
      if (endedBy === ENDED_BY.user) return `用户：${buyerId}取消了订单`
      // The user has been dealt with above, so the codes up to the store's are put down to the
      // platform or the store. A higher code or NaN says nothing.
      return endedBy <= ENDED_BY.store ? `${ender}取消了订单，原因：${cancelReason ?? ''}` : ''
    case STORE_ORDER.timedOut:
      return '超时自动取消'
    case STORE_ORDER.refused:
      return `${ender}取消了订单，原因：${refuseReason ?? ''}`
    case STORE_ORDER.toPickUp:
      if (viewer === 'buyer') return `${take}时，请提供${take}码给店员进行核销`
      if (viewer === ORDER_SEEN_FROM.staff) return `请提醒客户提供${take}码进行核销`
      // Whoever sees it from elsewhere, the staff's list included, gets no sentence.
      return viewer === ORDER_SEEN_FROM.none || viewer === ORDER_SEEN_FROM.agent ? `待客户${take}` : ''
    default:
      return ''
  }
}

export type OrderButton = 'remark' | 'cancel' | 'changePrice' | 'pay' | 'confirm' | 'code'
/**
 * Both views count as the store for the buttons, while the reminder in statusSentence is for the
 * staff view alone.
 */
export const isOfStore = (viewer: Viewer) => viewer === ORDER_SEEN_FROM.staff || viewer === ORDER_SEEN_FROM.staffList
/** The last is the main one. Whoever has ordered for a customer may still pay or cancel; price and remark are the store's. */
export function storeOrderButtons({ status }: Pick<Order, 'status'>, viewer: Viewer): OrderButton[] {
  const ofStore = isOfStore(viewer)
  // Anyone who isn't of the store gets the same two buttons, which covers the buyer and whoever
  // ordered for them.
  if (status === STORE_ORDER.unpaid) return ofStore ? ['remark', 'cancel', 'changePrice', 'pay'] : ['cancel', 'pay']
  // Past these two states nothing can be done any more, and cancelAsSeen relies on the empty list
  // to refuse.
  if (status !== STORE_ORDER.toPickUp) return []
  if (ofStore) return ['remark', 'cancel', 'confirm']
  // Once it is paid, somebody who ordered for a customer has no buttons left; fetching and
  // cancelling are up to the buyer or the store.
  return viewer === 'buyer' ? ['cancel', 'confirm', 'code'] : []
}
export const storeOrderButtonText = (button: OrderButton, order: Pick<Order, 'type'>) =>
  ({
    remark: '备注',
    cancel: '取消订单',
    changePrice: '改价',
    pay: '去支付',
    confirm: `确认${takeWord(order)}`,
    code: `查看${takeWord(order)}码`,
  })[button]

/**
 * The entries after the spread win over those of paidThrough with the same code.
 */
const PAY_WAYS: Record<number, string> = {
  ...paidThrough,
  7: '微信支付',
  9: '微信支付',
  12: '微信支付',
  13: '支付宝支付',
}
export const payWayText = (code: Id | null) => PAY_WAYS[Number(code)] ?? ''

/**
 * writeOffs looks for takeType 1 in the raw text of dataJson without parsing it, so missing or
 * broken data simply doesn't match. Both 1 and "1" count, while 12 fails at the word boundary.
 */
const HANDED_OVER = 4
/** When the store's staff handed the order over. */
export const writeOffs = ({ orderLogs }: Pick<CateringOrder, 'orderLogs'>) =>
  (orderLogs ?? []).filter(
    ({ type, dataJson }) => Number(type) === HANDED_OVER && /"takeType"\s*:\s*"?1\b/.test(dataJson ?? ''),
  )
