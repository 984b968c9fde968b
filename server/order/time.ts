import { DAY, MINUTE } from '../units'
import { complete, giveBack, ship } from './steps'
import { asTimePasses, control } from '../subject'
import { refuse } from '../refusal'
import { allOrders } from './orders'

export const PAY_WITHIN = 30 * MINUTE
export const RECEIVED_AFTER = 15 * DAY

asTimePasses('orders', (world) => {
  const now = world.now()
  for (const order of allOrders(world)) {
    if (order.status === 0 && now - order.createdAt >= PAY_WITHIN) {
      order.status = 5
      order.updatedAt = order.createdAt + PAY_WITHIN
      giveBack(world, order)
    }
    if (order.status === 2 && now - order.updatedAt >= RECEIVED_AFTER) {
      const at = order.updatedAt + RECEIVED_AFTER
      complete(world, order)
      order.updatedAt = at
    }
    // The seller agrees to a new address, the oldest request first.
    for (const change of order.addressChanges.toReversed()) {
      if (change.done || order.status > 1 || now - change.at < 5 * MINUTE) continue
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
