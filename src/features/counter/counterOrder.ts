// What a counter order says of itself, by where it is shown.
import { ASKED_BY, PAY_FOR, STORE_PAY, type StorePay } from '@/api/payment'
import { BY_STORE_CODE, COUNTER_ORDER, type CounterOrderForStaff, type StoreOrder } from '@/api/storeOrders'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { add, mul } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'

const { unpaid, done, timedOut, cancelled, refunded, toMakeUp } = COUNTER_ORDER
type Texts = Record<number, string | undefined>

/** The store's booking management, its list of valet orders, the buyer's own list, and that of the buyer's superior. */
export type Look = 'workbench' | 'valet' | 'own' | 'team'

const STATES: Texts = {
  [unpaid]: '待付款',
  [done]: '已完成',
  [timedOut]: '已关闭',
  [cancelled]: '已关闭',
  [refunded]: '已退款',
  [toMakeUp]: '待补单',
}
const STATES_OF: Partial<Record<Look, Texts>> = {
  valet: { [done]: '已成功' },
  own: { [cancelled]: '已取消', [toMakeUp]: '' },
}
export const counterStatus = (status: number, look: Look) => STATES_OF[look]?.[status] ?? STATES[status] ?? ''

export function counterTotalLabel(status: number, look: Look) {
  if (status === unpaid) return look === 'valet' || look === 'own' ? '应付' : '待付'
  // Nobody has paid what was closed before it was paid.
  if (status === timedOut || status === cancelled) return '合计'
  if (look === 'own') return status === done ? '实付' : '合计'
  return status === done && look !== 'valet' ? '合计' : '实付'
}

export type CounterButton = 'cancel' | 'remark' | 'pay' | 'makeUp'
/** The last is the main one. */
export function counterButtons(status: number, where: Look | 'detail'): CounterButton[] {
  if (where === 'own' || where === 'team') return []
  const own: CounterButton[] = status === unpaid ? ['cancel', 'pay'] : status === toMakeUp ? ['makeUp'] : []
  return where === 'detail' || (where === 'workbench' && status === toMakeUp) ? ['remark', ...own] : own
}
export const isMainButton = (button: CounterButton) => button === 'pay' || button === 'makeUp'
export const counterButtonText = (button: CounterButton, where: Look | 'detail') =>
  ({ cancel: '取消订单', remark: '备注', pay: where === 'workbench' ? '待付款' : '去付款', makeUp: '立即补单' })[button]

export const counterOrderUrl = (id: Id, look: Look) =>
  look === 'own'
    ? pageUrl('stemCellsCloud/storeOrdersDetails', { id })
    : pageUrl('stemCellsCloud/storeValetOrderList/storeOrdersDetails', {
        id,
        paySource: look === 'workbench' ? ASKED_BY.storeGoods : null,
        storeFlag: look === 'team' || null,
      })

/** The cashier where the store pays for the customer, else the code that the customer scans. */
export function counterPaymentUrl(
  { id, totalMoney, storeId }: { id: Id; totalMoney: Id; storeId?: Id },
  way: StorePay,
  paySource: Id = ASKED_BY.storeList,
) {
  const keys = {
    payMoney: totalMoney,
    orderId: id,
    payBusinessType: PAY_FOR.staffOrder,
    source: 'storemall',
    paySource,
  }
  return way === STORE_PAY.collects
    ? pageUrl('payment/index', { ...keys, storePayWay: way, storeId })
    : pageUrl('stemCellsCloud/storeManage/customerReg/haldenPayment', { ...keys, storeId })
}

const DAY = 86_400_000
export const deadlineAfter = (time: string) => timeStamp(time) + DAY

type Lines = Pick<StoreOrder, 'orderGoodsList'>
export const goodsMoneyOf = ({ orderGoodsList }: Lines) =>
  (orderGoodsList ?? []).reduce((sum, { count, price }) => add(sum, mul(price, count)), 0)

/** The head of the order's page; `left` is the time to pay. */
export function standingOf(
  { status, refuseReason }: Pick<StoreOrder, 'status'> & Partial<Pick<CounterOrderForStaff, 'refuseReason'>>,
  own: boolean,
  left = '',
) {
  const sentences: Texts = own
    ? {
        [unpaid]: `请在${left}内支付，过时将自动取消`,
        [timedOut]: '订单超时未支付，自动取消',
        [cancelled]: '用户主动取消',
        [refunded]: `原因：${refuseReason ?? ''}`,
      }
    : {
        [unpaid]: `请在${left}内支付，超时订单将取消`,
        [done]: '订单已完成',
        [timedOut]: '订单已关闭，超时未支付，自动取消',
        [cancelled]: '订单已关闭，主动取消',
        [refunded]: `订单已退款，原因为：${refuseReason ?? ''}`,
      }
  const words: Texts = own ? { 1: '待发货', 2: '待收货', [toMakeUp]: '已支付' } : { [cancelled]: '已取消' }
  const pictures: Texts = {
    [unpaid]: 'dengdai',
    1: 'dengdai1',
    2: 'dengdai2',
    [done]: 'stemCells/state_completed_icon',
    [toMakeUp]: 'dengdai6',
    ...(!own && { [refunded]: 'dengdai5' }),
  }
  return {
    word: words[status] ?? counterStatus(status, own ? 'own' : 'valet'),
    sentence: sentences[status] ?? '',
    picture: `/static/images/${pictures[status] ?? 'dengdai4'}.png`,
  }
}

type Sold = Partial<CounterOrderForStaff & Pick<StoreOrder, 'storeName' | 'storePaySource'>>
/**
 * The store and the person that rang the order up, or else made it up. Where its buyer paid by the store's code, nobody
 * has rung it up, whatever his own order names.
 */
export function sellerOf(order: Sold, own = false) {
  const rungUp: Sold = own && order.storePaySource === BY_STORE_CODE ? {} : order
  const { proxyProvince, proxyCity, proxyArea, proxyAddress } = rungUp
  return {
    store: {
      name: rungUp.proxyStoreName || order.replenishStoreName || order.storeName,
      picture: rungUp.proxyStorePic || order.replenishStoreLogo,
      phone: rungUp.proxyPhone || order.replenishStorePhone,
      address: proxyAddress
        ? [proxyProvince, proxyCity, proxyArea, proxyAddress].join('-')
        : order.replenishStoreAddress,
    },
    staff: {
      id: rungUp.proxyUserId || order.replenishUserId,
      avatar: rungUp.proxyUserLogo || order.replenishUserLogo,
      name: rungUp.proxyNickName || order.replenishUserNickName,
      phone: rungUp.proxyUserPhone || order.replenishUserPhone,
    },
  }
}
