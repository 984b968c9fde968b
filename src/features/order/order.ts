import { getUserOrderCount } from '@/api/orders'
import { personal } from '@/session/saved'

export interface OrderCounts {
  waitPay: number
  waitSent: number
  hasSent: number
}
const none = (): OrderCounts => ({ waitPay: 0, waitSent: 0, hasSent: 0 })

/** Orders waiting for payment, waiting for dispatch, on their way. */
export const OrderCounts = personal(none)

/** Reads them anew; when the server can't be asked they stay as they are. */
export async function countOrders() {
  const reply = await getUserOrderCount().catch(() => undefined)
  if (reply)
    OrderCounts.value = { waitPay: reply.data.zeroCount, waitSent: reply.data.oneCount, hasSent: reply.data.twoCount }
}

const change = (name: keyof OrderCounts, by: 1 | -1) => {
  OrderCounts.value = { ...OrderCounts.value, [name]: OrderCounts.value[name] + by }
}

/** Each named count grows by one. */
export async function addOrderCounts(named: Partial<OrderCounts>) {
  for (const name of Object.keys(named) as (keyof OrderCounts)[]) change(name, 1)
}
/** Each named count shrinks by one; at the first that is 0 nothing further happens. */
export async function reduceOrderCounts(named: Partial<OrderCounts>) {
  for (const name of Object.keys(named) as (keyof OrderCounts)[]) {
    if (OrderCounts.value[name] <= 0) return
    change(name, -1)
  }
}
