// Where an order is paid, and how much is due.
import { ORDER_TYPE } from '@/api/orders'
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { add, firstKnown, money } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { brandsIdCloud } from '@/common/project'

interface Bill<M = string | number> {
  totalMoney: M
  type?: number
  paymentInfoVO?: { tax?: string } | null
}
/** What is to be paid for an order. The points mall's fee comes on top. */
export const amountDue = <M extends string | number>({ totalMoney, type, paymentInfoVO }: Bill<M>): M | string =>
  type === ORDER_TYPE.points && firstKnown(totalMoney) !== undefined
    ? money(add(totalMoney, paymentInfoVO?.tax ?? 0))
    : totalMoney

interface Payable extends Bill {
  id: Id
  brandsId?: Id
  storeId?: Id | null
}
/** Where an order is paid, and by whose ways. `more`: what only the placing of an order knows. */
export function cashierUrl(order: Payable, more?: { storePayWay?: Id; isStoreReplace: true }) {
  const { id, brandsId, storeId } = order
  const ofPoints = order.type === ORDER_TYPE.points
  const ofChain = !ofPoints && Number(brandsId) === brandsIdCloud
  return pageUrl('payment/index', {
    orderId: id,
    // Where nobody says, the cashier asks the order.
    payMoney: firstKnown(amountDue(order)),
    payBusinessType: PAY_FOR.mallOrder,
    source: ofChain ? 'halden' : 'shoppingmall',
    paySource: ofPoints ? ASKED_BY.pointsOrder : ofChain ? ASKED_BY.chainOrder : ASKED_BY.mallOrder,
    storeId: ofPoints ? undefined : storeId || undefined,
    ...more,
  })
}
