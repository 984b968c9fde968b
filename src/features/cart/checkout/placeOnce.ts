// How an order of goods is known again when its answer got lost.
import { getOrderList } from '@/api/orders'
import { orderOrderNewPage, storeOrderPage } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { defaultCustomerId } from '@/features/cart/replace'
import { sendOnce } from '@/session/sendOnce'
import { userInfo } from '@/session/user'

export interface PlacedOrder {
  id: Id
  total: string
}
/** What says in which list an order stands. Without anything it is the user's own, of the mall. */
export interface Whose {
  byPoints?: boolean
  customerId?: Id
  storeId?: Id
  /** Of the store's own goods. */
  atCounter?: boolean
}
interface Wanted extends Whose {
  goods: string
  total: string
}

/** A line that names no SKU goes by its goods. */
type Lines = readonly { skuCode?: Id; goodsId?: Id; amount: number | string }[]
export const goodsOf = (lines: Lines) =>
  lines
    .map(({ skuCode, goodsId, amount }) => `${skuCode ?? `goods ${goodsId}`}×${Number(amount)}`)
    .sort()
    .join()
export const wanted = (lines: Lines, total: string, whose: Whose = {}): Wanted => ({
  goods: goodsOf(lines),
  total,
  ...whose,
})

const ALL = { page: 1, limit: 9, status: -1 }
/** Closed, cancelled or paid back, in every list: whoever ended an order may want it anew. */
const ENDED = [4, 5, 6]

async function latestOrders({ byPoints, customerId, storeId, atCounter }: Wanted) {
  if (!customerId) return (await getOrderList({ ...ALL, orderType: 0, buyType: byPoints ? 2 : 1, q: '' })).data.records
  if (!atCounter) return (await orderOrderNewPage({ ...ALL, storeId, orderType: 0, buyType: 1 })).data.records
  return (await storeOrderPage({ ...ALL, storeId })).data.records.map((order) => ({
    ...order,
    orderGoods: order.orderGoodsList.map((line) => ({ ...line, goodsId: line.id })),
  }))
}

const listOf = ({ byPoints, customerId, atCounter }: Whose) =>
  customerId
    ? {
        name: '订单列表',
        url: pageUrl('stemCellsCloud/storeValetOrderList/index', { module: atCounter ? 'store' : 'mall' }),
      }
    : { name: byPoints ? '礼品订单' : '我的订单', url: pageUrl('order/myOrder', { source: byPoints && 'score' }) }

/** Sends an order, and answers it also when its own answer got lost. */
export const placing = (whose: Whose = {}) =>
  sendOnce('order', {
    look: async (sent: Wanted) => (await latestOrders(sent)).filter(({ status }) => !ENDED.includes(status)),
    madeAt: ({ createTime }) => createTime,
    facts: ({ goods, total, customerId }, { totalMoney, orderGoods, buyerId, proxyUserId }) => {
      const named = orderGoods.map(({ skuCode, count }) => ({ skuCode, amount: count }))
      const unnamed = orderGoods.map(({ goodsId, count }) => ({ goodsId, amount: count }))
      return [
        [goods, goodsOf(goods.includes('goods ') ? unnamed : named)],
        [Number(total), Number(totalMoney)],
        // A guest's order names no buyer.
        [customerId, buyerId || defaultCustomerId.value],
        [customerId && userInfo.value.id, proxyUserId],
      ]
    },
    answer: ({ id }, { total }): PlacedOrder => ({ id, total }),
    list: listOf(whose),
  })
