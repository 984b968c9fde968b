import type { CardOrder } from '@/api/cardOrders'
import { useTimeToPay } from '@/features/visits/deadline'
import { cardOrderDeadline } from './cardOrder'

/** The time that an order has left. `leave` follows the notice that it is over. */
export const useDeadline = (order: () => (CardOrder & { payTime?: string | null }) | undefined, leave: () => unknown) =>
  useTimeToPay(() => {
    const known = order()
    return (known && cardOrderDeadline(known)) || 0
  }, leave).timeLeft
