// Whoever orders for a customer: the brand, the customer, and what lies in the customer's cart.
import type { Customer } from '@/api/proxyOrder'
import { goodsMoney, pieces } from '@/features/goods/cartLines'
import type { Id } from '@/common/endpoint'
import { money } from '@/common/money'
import { personal, saved } from '@/session/saved'

export const brandsId = saved<Id>('brandsId', '')
export const subUserId = saved<Id>('subUserId', '')
export const customer = saved<Partial<Customer>>('customer', {})
/** The buyer of a store's orders when no customer was chosen. */
export const defaultCustomerId = saved<Id>('defaultCustomerId', '')
export const proxyOrderUserExplain = saved('proxyOrderUserExplain', '')
export const productNum = personal(() => 0)
export const productMoney = personal<string | number>(() => 0)

export const BRSNDS_ID = (id: Id) => {
  brandsId.value = id
}
export const SUB_USER_ID = (id: Id) => {
  subUserId.value = id
}
export const CUSTOMER = (person: Partial<Customer>) => {
  customer.value = person
}
export const DEFAULT_CUSTOMER_ID = (id: Id) => {
  defaultCustomerId.value = id
}
export const PRODUCT_NUM = (count: number) => {
  productNum.value = count
}
export const PRODUCT_MONEY = (amount: string | number) => {
  productMoney.value = amount
}

/** Counts and sums up a cart, whether or not its lines are ticked. */
export function getMoney(groups: readonly { shoppingCarVOlist: { price: string; amount: number }[] }[]) {
  const lines = groups.flatMap((group) => group.shoppingCarVOlist)
  PRODUCT_NUM(pieces(lines))
  PRODUCT_MONEY(money(goodsMoney(lines)))
}
