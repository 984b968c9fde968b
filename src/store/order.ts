import { ref } from 'vue'

export interface OrderCounts { waitPay: number; waitSent: number; hasSent: number }
const none = (): OrderCounts => ({ waitPay: 0, waitSent: 0, hasSent: 0 })

/** Orders waiting for payment, waiting for dispatch, on their way. */
export const OrderCounts = ref(none())

export const setOrderCounts = async (counts: OrderCounts) => { OrderCounts.value = counts }
export const outOrderCounts = async () => { OrderCounts.value = none() }

/** Each named count grows by one. */
export async function addOrderCounts(named: Partial<OrderCounts>) {
  for (const name of Object.keys(named) as (keyof OrderCounts)[]) OrderCounts.value[name]++
}
/** Each named count shrinks by one; at the first that is 0 nothing further happens. */
export async function reduceOrderCounts(named: Partial<OrderCounts>) {
  for (const name of Object.keys(named) as (keyof OrderCounts)[]) {
    if (OrderCounts.value[name] <= 0) return
    OrderCounts.value[name]--
  }
}
