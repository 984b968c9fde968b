/*
 * Turns a team order into the option object that the detail component takes. partnerDetail() lays
 * out the sums and facts and leaves the buyer's part to buyerRows(), which picks rows by the
 * viewer's grade. Fields that an order lacks decide which rows appear.
 */
import type { PartnerOrder, TeamOrder } from '@/api/teamOrders'
import { GRADE } from '@/api/user'
import { isUnpaid } from './orderModel'
import type { DetailOption } from './OrlConsumerDetail.vue'

/** Prepared by prepareTeamOrders(). An order behind the earnings says less of its buyer and its sum. */
export interface ShownTeamOrder extends TeamOrder, Partial<Omit<PartnerOrder, keyof TeamOrder>> {
  userType?: string | number
  buyerName?: string
  statusText?: string
  commissionStatusText?: string
  isCancel?: boolean
  showPopup?: boolean
}

/** Who bought it, as far as somebody of this grade may go on from there. */
function buyerRows(order: ShownTeamOrder, grade: number | undefined): DetailOption['userInfo'] {
  const { buyerId, buyerName, phone, weixin, superiorUserVO } = order
  // Empty parts are dropped before joining, so a missing grade or name leaves no stray hyphen:
  // "VIP客户-王雨桐", or "王雨桐" alone.
  const named = [order.userGradeName || order.userType, buyerName].filter(Boolean).join('-')
  const buyer = { key: '下单人', value: named }
  // With an agent in between, the buyer's row carries no link and the way on leads to that agent.
  // This case must come before the next one, which would link the buyer for the same grade.
  if (grade === GRADE.agent && superiorUserVO) {
    const { id, gradeName, userName } = superiorUserVO
    return [buyer, { key: '直属代理', value: `${gradeName}-${userName}`, toUserInfo: true, userId: id }]
  }
  if (grade === GRADE.agent || grade === GRADE.vip) return [{ ...buyer, toUserInfo: true, userId: buyerId }]
  // Everybody else gets plain values to copy and no link. An undefined `weixin` means it wasn't
  // told and hides the row; an empty one shows "未填写" without a copy button.
  return [
    { key: '用户信息', value: named },
    ...(phone ? [{ key: '用户手机号', value: phone, copybtn: true }] : []),
    ...(weixin === undefined ? [] : [{ key: '微信号', value: weixin || '未填写', copybtn: !!weixin }]),
    { key: '用户ID', value: String(buyerId), copybtn: true },
  ]
}

/** `grade`: what the viewer is in the brand, where that counts. */
export function partnerDetail(order: ShownTeamOrder, grade?: number): DetailOption {
  const {
    id,
    createTime,
    statusText = '',
    commissionStatusText = '',
    performanceMoney,
    expressFee,
    reduceMoney,
    totalMoney,
  } = order
  // A missing status becomes NaN, which is in no list of unpaid states, so the sum then reads
  // "实付".
  const paid = isUnpaid(Number(order.status)) ? '需付' : '实付'
  return {
    price: performanceMoney,
    tops: [{ value: '本次订单收益' }],
    type: commissionStatusText,
    userInfo: buyerRows(order, grade),
    items: [
      { key: '订单号', value: id, copybtn: true },
      { key: '下单时间', value: createTime },
      { key: '订单状态', value: statusText },
      { key: '订单商品', value: '' },
    ],
    products: order.orderGoods,
    useFCardGoodsMoney: order.useFCardGoodsMoney,
    useFCardGoodsListJson: order.useFCardGoodsListJson,
    botInfo:
      expressFee === undefined
        ? [{ key: `${paid}￥`, value: totalMoney }]
        : [
            { key: '运费￥', value: expressFee },
            { key: '，优惠￥', value: reduceMoney ?? '0.00' },
            { key: `， ${paid}￥`, value: totalMoney },
          ],
    isCancel: order.isCancel,
    showPopup: order.showPopup,
    isPartnerOrder: true,
    orderId: id,
  }
}
