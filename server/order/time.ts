/*
 * Moves orders on with the clock and gives two controls for setting up situations by hand. The
 * pass over the orders compares each order's own timestamps with now, so it may run late:
 * deadlines are written down as the moment they fell due. The controls change the same list of
 * orders that the pass reads.
 */
import { MALL_ORDER } from '@/api/orders'
import { PAID_BY } from '@/api/payment'
import { USER } from '../account/users'
import { allAddresses } from '../address/addresses'
import { allGoods } from '../goods/goods'
import { refuse } from '../refusal'
import { asTimePasses, control } from '../subject'
import { DAY, HOUR, MINUTE } from '../units'
import { allOrders } from './orders'
import { makeOrders } from './seed'
import { complete, giveBack, ship } from './steps'

export const PAY_WITHIN = 30 * MINUTE
export const RECEIVED_AFTER = 15 * DAY

asTimePasses('orders', (world) => {
  const now = world.now()
  for (const order of allOrders(world)) {
    if (order.status === MALL_ORDER.unpaid && now - order.createdAt >= PAY_WITHIN) {
      order.status = MALL_ORDER.cancelled
      // An order made at 10:00 and first looked at by noon is still cancelled as of 10:30.
      order.updatedAt = order.createdAt + PAY_WITHIN
      giveBack(world, order)
    }
    if (order.status === MALL_ORDER.shipped && now - order.updatedAt >= RECEIVED_AFTER) {
      // Reckoned before complete and written after it, so the fifteenth day stands whatever
      // complete does to updatedAt.
      const at = order.updatedAt + RECEIVED_AFTER
      complete(world, order)
      order.updatedAt = at
    }
    // The seller agrees to a new address, the oldest request first.
    for (const change of order.addressChanges.toReversed()) {
      // A request waits five minutes, and an order past paid takes none. As the oldest goes first,
      // the newest one due is written last and stays.
      if (change.done || order.status > MALL_ORDER.paid || now - change.at < 5 * MINUTE) continue
      change.done = true
      order.receiver = change.to
    }
  }
})

control('order', ({ id, to }: { id: string; to: 'shipped' }, world) => {
  const order = allOrders(world).find((one) => one.id === String(id))
  if (!order || to !== 'shipped') refuse('no such order, or nothing the seller does')
  ship(world, order)
  return { status: order.status }
})

/** A long list: so many more orders that were paid some hours ago, one an hour. */
control('orders', ({ buyer = USER.member, count }: { buyer?: string; count: number }, world) => {
  // A count of 3 gives orders paid 6, 7 and 8 hours ago.
  const past = Array.from({ length: count }, (_, i) => ({
    buyer,
    ago: (6 + i) * HOUR,
    goods: [[516, 1]] as [number, number][],
    status: MALL_ORDER.paid,
    paidBy: PAID_BY.storedValue,
  }))
  const orders = allOrders(world)
  orders.push(...makeOrders(world.now(), allGoods(world), allAddresses(world), world.next, past))
  // Sorted in place, newest first, because the new orders were pushed onto the end.
  orders.sort((a, b) => b.createdAt - a.createdAt)
})
