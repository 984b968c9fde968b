// The list of what a team bought, made ready to show.
import { MALL_ORDER } from '@/api/orders'
import { GRADES } from '@/common/levels'
import { piecesText } from '@/common/money'
import { maskPhone } from '@/common/phone'
import { userInfo } from '@/session/user'
import { cardGoods } from './orderModel'

/** How an order of the team stands, and what it means for the agent's commission. */
const ORDER_STATES = [
  { statusText: '待付款', picture: 'dfk', commissionStatusText: '', isCancel: false, showPopup: false },
  { statusText: '待发货', picture: 'fk', commissionStatusText: '冻结中', isCancel: false, showPopup: true },
  { statusText: '已发货', picture: 'sh', commissionStatusText: '冻结中', isCancel: false, showPopup: true },
  { statusText: '交易成功', picture: 'cg', commissionStatusText: '已入账到业绩', isCancel: false, showPopup: false },
  { statusText: '已关闭', picture: 'gb', commissionStatusText: '', isCancel: false, showPopup: false },
  { statusText: '已取消', picture: 'qx', commissionStatusText: '订单取消，业绩退回', isCancel: true, showPopup: true },
  { statusText: '已退款', picture: 'tk', commissionStatusText: '订单退款，业绩退回', isCancel: true, showPopup: true },
]

export interface TeamOrder {
  status: number
  userType?: number | string
  realName?: string | null
  nickName?: string | null
  userName?: string | null
  useFCardGoodsListJson?: string | null
  orderGoods: { goodsId: string | number; count: number; zhuji?: string }[]
  performanceMoney?: string
  allProductNum?: string
  buyerName?: string
  statusText?: string
  signUrl?: string
  commissionStatusText?: string
  isCancel?: boolean
  showPopup?: boolean
}

/**
 * Grades count from 1 and the list from 0, so 2 or '2' reads GRADES[1]. What finds no entry there
 * comes back unchanged, such as a grade's name left by an earlier pass, which isn't a number.
 */
const gradeName = (userType?: number | string) => GRADES[Number(userType) - 1] ?? userType

function maskedUserName(userName: string | null | undefined) {
  // A name must be digits and hyphens and end in seven digits or more; one with letters in it
  // gives undefined.
  if (!userName || !/^[\d-]*\d{7,15}$/.test(userName)) return
  // '86-13800000000' is masked from '13800000000', without its prefix; a number with no hyphen is
  // masked whole.
  return maskPhone(userName.split('-')[1] ?? userName)
}

/** By the logged-in user's choice, buyers appear under their certified names or under those they gave themselves. */
export function buyerName({ realName, nickName, userName }: Pick<TeamOrder, 'realName' | 'nickName' | 'userName'>) {
  const { privacyType } = userInfo.value
  if (String(privacyType) === '1') return realName || nickName || maskedUserName(userName)
  // The certified name is passed over here even when nothing else can be shown. Any other
  // privacyType gives undefined.
  if (String(privacyType) === '0') return nickName || maskedUserName(userName)
}

/**
 * Changes the orders in place and returns the same array. `each` runs last for an order, so it
 * finds the fields below already filled.
 */
export function prepareTeamOrders<T extends TeamOrder>(orders: T[], each?: (order: T) => void) {
  for (const order of orders) {
    order.allProductNum = piecesText(order.orderGoods)
    const name = buyerName(order)
    if (name) order.buyerName = name
    order.userType = gradeName(order.userType)
    // The status is the index into the list, so the order of its entries matters. A status outside
    // it leaves the order's texts and money as they came.
    const state = ORDER_STATES[order.status]
    if (state) {
      // The picture goes into the address alone and isn't copied: status 3 gives
      // order-status-cg.png.
      const { picture, ...shown } = state
      Object.assign(order, shown, { signUrl: `/static/images/order-status-${picture}.png` })
      if (order.status >= MALL_ORDER.closed) order.performanceMoney = '0.00'
    }
    // Ids are compared as text, since one may be a number and the other a string. With no card
    // goods, the check for undefined keeps a line from matching the text 'undefined'.
    const paidByCard = cardGoods(order.useFCardGoodsListJson)?.goodsId
    for (const goods of order.orderGoods)
      goods.zhuji = paidByCard !== undefined && String(goods.goodsId) === String(paidByCard) ? 'zuji' : ''
    each?.(order)
  }
  return orders
}
