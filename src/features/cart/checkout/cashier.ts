import { ORDER_TYPE } from '@/api/orders'
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { add, firstKnown, money } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { brandsIdCloud } from '@/common/project'

interface CashierQuery {
  storePayWay?: Id
  isStoreReplace: true
}
interface Payable {
  id: Id
  totalMoney: string | number
  brandsId?: Id
  storeId?: Id | null
  type?: number
  paymentInfoVO?: { tax?: string } | null
}
/** Where an order is paid; the store chain's orders have a cashier of their own. `more`: what only the placing of an order knows. */
export function cashierUrl({ id, totalMoney, brandsId, storeId, type, paymentInfoVO }: Payable, more?: CashierQuery) {
  const ofPoints = type === ORDER_TYPE.points
  const due = firstKnown(totalMoney)
  const ofChain = !ofPoints && Number(brandsId) === brandsIdCloud
  return pageUrl('payment/index', {
    orderId: id,
    // Where nobody says, the cashier asks the order.
    payMoney: ofPoints && due !== undefined ? money(add(due, paymentInfoVO?.tax ?? 0)) : due,
    payBusinessType: PAY_FOR.mallOrder,
    source: ofChain ? 'halden' : 'shoppingmall',
    paySource: ofPoints ? ASKED_BY.pointsOrder : ofChain ? ASKED_BY.chainOrder : ASKED_BY.mallOrder,
    storeId: ofPoints ? undefined : storeId || undefined,
    ...more,
  })
}
