import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { brandsId, customer } from '@/features/cart/chosenCustomer'

/** Where whoever orders for the chosen customer finds those orders: a store's staff, or an agent. Whoever isn't in the team yet has no records of his own. `atCounter`: a store's own goods. */
export function customerOrdersUrl(storeId?: Id, atCounter?: boolean) {
  const { id, grade } = customer.value
  if (storeId) return pageUrl('stemCellsCloud/storeValetOrderList/index', { module: atCounter ? 'store' : 'mall' })
  return Number(grade) === GRADE.member
    ? '/pages/order/partnerOrder'
    : pageUrl('teamCustomer/expensesRecord', { userId: id, brandId: brandsId.value })
}
