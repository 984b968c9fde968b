/*
 * Brings orders, refunds and exchanges up to the present by comparing their stored times with the
 * world's clock. Nothing runs on a timer here, so changes happen only when tidy is called.
 */
import { DAY, MINUTE } from '../world/units'
import type { World } from '../world/world'
import { look } from './afterSale'
import { goOn } from './exchange'
import { giveBack } from './orders'

export const PAY_WITHIN = 30 * MINUTE
export const RECEIVED_AFTER = 15 * DAY

/** What a shop does by itself as time passes. */
export function tidy(world: World) {
  const now = world.now()
  for (const order of world.orders) {
    if (order.status === 0 && now - order.createdAt >= PAY_WITHIN) {
      order.status = 5
      // Dated at the deadline, not at the call: an order of 10:00 first looked at by 12:00 closes
      // as of 10:30.
      order.updatedAt = order.createdAt + PAY_WITHIN
      giveBack(world, order)
    }
    if (order.status === 2 && now - order.updatedAt >= RECEIVED_AFTER) {
      order.status = 3
      // Likewise counted from the sending, so a late call still dates the receipt to day 15.
      order.updatedAt += RECEIVED_AFTER
    }
    // The seller agrees to a new address, the oldest request first.
    for (const change of order.addressChanges.toReversed()) {
      // Requests wait 5 minutes, and lapse undone once the order is past status 1. With the oldest
      // applied first, the newest address is the one that stays.
      if (change.done || order.status > 1 || now - change.at < 5 * MINUTE) continue
      change.done = true
      order.receiver = change.to
    }
  }
  for (const sale of world.afterSales) look(world, sale)
  for (const exchange of world.exchanges) goOn(world, exchange)
}
