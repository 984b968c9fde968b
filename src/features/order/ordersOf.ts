import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { brandsId, customer } from '@/features/cart/chosenCustomer'

/** What says in which list an order of the mall stands. Without anything it is the user's own. */
export interface Whose {
  byPoints?: boolean
  customerId?: Id
  storeId?: Id
  /** Of the store's own goods. */
  atCounter?: boolean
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
