// How an order of goods is known again when its answer got lost.
import type { Address } from '@/api/address'
import { getOrderList, MALL_ORDER, ORDER_TYPE, orderDetails, PAID_IN, type Order } from '@/api/orders'
import { orderDetails as pointsOrderDetails } from '@/api/points'
import { orderOrderNewPage, storeOrderPage } from '@/api/storeOrders'
import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { brandsId, customer, defaultCustomerId } from '@/features/cart/chosenCustomer'
import { goodsByName, goodsOf, type NamedLines } from '@/features/goods/cartLines'
import { NEWEST, sendOnce } from '@/session/sendOnce'
import { isMe } from '@/session/user'

export interface PlacedOrder {
  id: Id
  total: string
}
/** A sum that isn't known is to be paid: the cashier asks for it. */
export const isFree = ({ total }: Pick<PlacedOrder, 'total'>) => Number(total) === 0
/** What says in which list an order of the mall stands. Without anything it is the user's own. */
interface Whose {
  byPoints?: boolean
  customerId?: Id
  storeId?: Id
  /** Of the store's own goods. */
  atCounter?: boolean
}

interface Wanted extends Whose {
  fromCart?: boolean
  goods: string
  names: string
  total: string
  /** The address, in words: only the order itself tells it, and only its buyer. */
  to?: string
  /** How, and with which words: nothing tells it. */
  besides?: unknown[]
}

export const wanted = (
  lines: NamedLines,
  total: string,
  whose: Whose = {},
  to?: Partial<Address>,
  besides?: unknown[],
): Wanted => ({
  goods: goodsOf(lines),
  names: goodsByName(lines),
  total,
  ...whose,
  to: to?.address,
  besides: [to?.id, ...(besides ?? [])],
})

const inWords = (address = '') => address.replace(/\s/g, '')

type Listed = Pick<Order, 'id' | 'createTime' | 'status' | 'totalMoney' | 'buyerId'> & {
  /** Only a store's own list tells it. */
  proxyUserId?: Id
  orderGoods: readonly { skuCode?: string; goodsId?: Id; name?: string; count: number }[]
}
/** Closed, cancelled or paid back, in every list: whoever ended an order may want it anew. */
const ENDED: number[] = [MALL_ORDER.closed, MALL_ORDER.cancelled, MALL_ORDER.refunded]

async function latestOrders({ byPoints, customerId, storeId, atCounter }: Wanted): Promise<Listed[]> {
  const query = { ...NEWEST, status: -1 }
  if (!customerId)
    return (
      await getOrderList({
        ...query,
        orderType: ORDER_TYPE.mall,
        buyType: byPoints ? PAID_IN.points : PAID_IN.money,
        q: '',
      })
    ).data.records
  if (!atCounter)
    return (
      await orderOrderNewPage({ ...query, storeId, orderType: ORDER_TYPE.mall, buyType: PAID_IN.money })
    ).data.records.map((order) => ({ ...order, buyerId: order.userId }))
  return (await storeOrderPage({ ...NEWEST, status: '', storeId })).data.records.map((order) => ({
    ...order,
    orderGoods: order.orderGoodsList,
  }))
}
function isSameOrder(
  { goods, names, customerId, atCounter }: Wanted,
  { status, orderGoods, buyerId, proxyUserId }: Listed,
) {
  const bySku = orderGoods.map(({ skuCode, count }) => ({ skuCode, amount: count }))
  const byGoods = orderGoods.map(({ goodsId, count }) => ({ goodsId, amount: count }))
  const byName = orderGoods.map(({ name, count }) => ({ name, amount: count }))
  return (
    !ENDED.includes(status) &&
    (atCounter ? names === goodsByName(byName) : goods === goodsOf(goods.includes('goods ') ? byGoods : bySku)) &&
    // A guest's order names no buyer.
    (!customerId || customerId === (buyerId || defaultCustomerId.value)) &&
    (!customerId || !proxyUserId || isMe(proxyUserId))
  )
}

export function ordersOf({ byPoints, customerId, storeId, atCounter }: Whose = {}) {
  if (!customerId)
    return {
      name: byPoints ? '礼品订单' : '我的订单',
      url: pageUrl('order/myOrder', { source: byPoints ? 'score' : '' }),
    }
  if (storeId) {
    const module = atCounter ? 'store' : 'mall'
    return { name: '订单列表', url: pageUrl('stemCellsCloud/storeValetOrderList/index', { module }) }
  }
  // An agent works in no store. Whoever isn't in his team yet has no records there.
  const brandId = brandsId.value
  const isMember = String(customer.value.id) === String(customerId) && Number(customer.value.grade) < GRADE.member
  return isMember
    ? { name: '消费记录', url: pageUrl('teamCustomer/expensesRecord', { userId: customerId, brandId }) }
    : { name: '社群订单', url: pageUrl('order/partnerOrder', { brandId }) }
}

/** Sends an order, and answers it also when its own answer got lost. */
export const placeOnce = sendOnce('order', {
  about: ({ goods, byPoints, customerId, storeId }: Wanted) => [goods, byPoints, customerId, storeId],
  list: ordersOf,
  records: {
    read: latestOrders,
    isSame: isSameOrder,
    async closely({ to, customerId, byPoints }, { id: orderId }) {
      if (!to || customerId) return true
      const { receiverAddress } = (await (byPoints ? pointsOrderDetails : orderDetails)({ orderId })).data
      // Not every server says it.
      return !receiverAddress || inWords(to) === inWords(receiverAddress)
    },
    // With nothing left to pay it has cost points or uses of a card by itself.
    state: ({ status, totalMoney }) => (status === MALL_ORDER.unpaid ? 'due' : Number(totalMoney) ? undefined : 'done'),
    // The cart says by itself what has been ordered elsewhere.
    madeAt: ({ createTime }, { fromCart }) => (fromCart ? undefined : createTime),
    nameOf: ({ orderGoods }, { to }) => [orderGoods.map(({ name }) => name).join('、'), to].filter(Boolean).join(' · '),
    answer: ({ id }, { total }): PlacedOrder => ({ id, total }),
  },
})

/** An order of these goods for this buyer got no answer: what is used up may be its own, and the next tap finds it. */
export const mayBeOrdered = (lines: NamedLines, buyerId?: Id) =>
  !!placeOnce.unanswered(({ goods, customerId }) => goods === goodsOf(lines) && customerId === buyerId)
