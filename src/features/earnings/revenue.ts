// The states of a share and of its order.
import type { AnyRevenue, RevenueDetail } from '@/api/earnings'
import { SENDING } from '@/api/orders'
import type { Id } from '@/common/endpoint'
import { add, money } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { searchHistory } from '@/kit/lists/earlier'

export const [historyRecord, GET_HISTORYRECORD] = searchHistory('historyRecord')

/**
 * The tabs' values are their positions in `topTabList`, so the three change together.
 */
export const GOODS_TAB = 0
export const CARD_TAB = 1
export const topTabList = ['商品消费', '开卡激活']

/**
 * Frozen is 4 in the filter but 7 in `SETTLEMENTS`, and 2 means 待结算 in the one and 已失效 in the
 * other: never look up one code in the other's table.
 */
export const FROZEN_FILTER = 4
/** The filter's codes aren't those of a record's state. */
export const tipList: { name: string; value: Id }[] = [
  { name: '全部', value: '' },
  { name: '待结算', value: 2 },
  { name: '已入账', value: 1 },
  { name: '冻结中', value: FROZEN_FILTER },
  { name: '已失效', value: 3 },
]

/** Of a settlement: taken back after a refund. */
export const VOID = 2
export const SETTLEMENTS: Record<number, { text: string; tip: string }> = {
  0: { text: '已入账', tip: '订单已完成，收益已计入可提现余额。' },
  1: { text: '待结算', tip: '订单从发货开始，最长七天内确认收货后收益随即解冻，便可正常使用。' },
  2: { text: '已失效', tip: '订单退款后，获得的收益会被系统收回。' },
  3: { text: '部分入账', tip: '订单有部分商品退款，退款部分的收益已扣除。' },
  7: { text: '已冻结', tip: '销售权收回期间产生的收益会被冻结，如有问题，请联系客服处理。' },
}
/**
 * A missing status becomes -1, which has no entry, so the text is empty.
 */
export const ordersStatusTrans = (status = -1) => SETTLEMENTS[status]?.text ?? ''

/** The row's words for the order's state. */
export const statusList = ['待付款', '待发货', '待收货', '已成功', '已关闭', '已取消', '已退款', '部分发货']

export const PAID = 1
/**
 * Read only when the order's status is `PAID`; the key is then its sub-status.
 */
const WHILE_PAID: Record<number, string> = {
  [SENDING.toShip]: '待发货',
  [SENDING.partlyShipped]: '部分发货',
  [SENDING.held]: '待提货',
  [SENDING.queued]: '排单中',
  [SENDING.partlyQueued]: '部分排单',
}
/**
 * A paid order with an unknown sub-status gives an empty text and doesn't fall back to
 * `statusList`. Status 3 is 已完成 here, not the list's 已成功; 7 comes from the list whatever the
 * sub-status.
 */
export const revenueStatus = (status: number, subStatus: number) =>
  (status === PAID ? WHILE_PAID[subStatus] : status === 3 ? '已完成' : statusList[status]) ?? ''

/**
 * When either part is there, the missing one counts as 0: '3' alone gives '3.00'. With neither,
 * `performanceMoney` is handed on as it is, so that `money` sees the missing value and not a sum
 * of zeros.
 */
export const totalPrice = ({
  performanceMoney,
  shareMoney,
}: Partial<Pick<RevenueDetail, 'performanceMoney' | 'shareMoney'>>) =>
  money(performanceMoney || shareMoney ? add(performanceMoney || 0, shareMoney || 0) : performanceMoney)

/**
 * A card's page is found by the record's own id; a goods page by the order's, passed under the
 * same name `id`, together with the user and the type.
 */
export const revenueUrl = (
  { id, orderId, userId, type }: Pick<AnyRevenue, 'id' | 'orderId' | 'userId' | 'type'>,
  tab = GOODS_TAB,
) =>
  tab === CARD_TAB
    ? pageUrl('check/revenueStoreCardDetail', { id })
    : pageUrl('check/revenueDetail', { id: orderId, userId, type })

export const workOrderUrl = (orderId: Id = '') => pageUrl('ecologyCircle/helpFeedback/submitFrom', { orderId })
/**
 * Six characters stay whole; a seventh cuts the name to five and dots.
 */
export const shortBrand = (name: string) => (name.length > 6 ? `${name.slice(0, 5)}...` : name)
