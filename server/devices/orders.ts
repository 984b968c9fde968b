// Runs of a capsule that somebody has bought, and how they go on.
import { DEVICE_ORDER } from '@/api/devices'
import { PAY_FOR } from '@/api/payment'
import { CAME_BY } from '@/api/storeCustomers'
import { personId, USER } from '../account/users'
import { centreMessages, NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { payable } from '../payment/payments'
import { refuse } from '../refusal'
import { makeCustomer } from '../storeCustomers/customers'
import { storeById } from '../stores/stores'
import { asTimePasses, control, records } from '../subject'
import { cents, DAY, HOUR, MINUTE } from '../units'
import type { World } from '../world'
import { DEVICE_NAME, deviceById, type Device } from './devices'

/**
 * The status moves from unpaid to `toUse` with the payment, and from there to used or cancelled;
 * an order that isn't paid in time is cancelled as well. `run` stays null until the capsule
 * starts, and its `until` stays null until it ends.
 */
export interface DeviceOrder {
  id: string
  status: number
  deviceId: number
  storeId: number
  /** Empty while a guest's order has no customer. */
  buyerId: string
  /** In cents, as is `refunded`. */
  amount: number
  /**
   * All of `amount` after a cancelled paid order, a share of it after a run that ended early, else
   * 0.
   */
  refunded: number
  minutes: number
  /** When it was ordered. */
  at: number
  paidAt: number | null
  /** When the customer gets in, if the capsule is free by then. */
  dueAt: number
  run: { from: number; until: number | null; paused: boolean } | null
}

const PAY_WITHIN = 15 * MINUTE
const GETS_IN_AFTER = MINUTE
const ALIPAY = 2

/**
 * Price and minutes are copied from the device, so a later change of its price leaves this order
 * as it was. `dueAt` is Infinity until the payment sets it: such an order neither starts by itself
 * nor keeps the capsule busy.
 */
export const newDeviceOrder = (
  id: number,
  { id: deviceId, storeId, price, minutes }: Device,
  buyerId: string,
  at: number,
): DeviceOrder => ({
  id: String(id),
  status: DEVICE_ORDER.unpaid,
  deviceId,
  storeId,
  buyerId,
  amount: price,
  refunded: 0,
  minutes,
  at,
  paidAt: null,
  dueAt: Infinity,
  run: null,
})

/** The newest first. */
export const deviceOrders = records('deviceOrders', (world): DeviceOrder[] => {
  function paid(id: number, deviceId: number, buyerId: string, ago: number, status: number) {
    const order = newDeviceOrder(id, deviceById(world, deviceId), buyerId, world.now() - ago)
    return {
      ...order,
      status,
      paidAt: order.at + MINUTE / 3,
      refunded: status === DEVICE_ORDER.cancelled ? order.amount : 0,
    }
  }
  /** `served`: for so many minutes; null while it runs. */
  function used(id: number, deviceId: number, buyerId: string, ago: number, served: number | null) {
    const order = paid(id, deviceId, buyerId, ago, DEVICE_ORDER.used)
    // The run begins two minutes after the order, so the one ordered ten minutes ago with `served`
    // null has been running for eight.
    const from = order.at + 2 * MINUTE
    return { ...order, run: { from, until: served && from + served * MINUTE, paused: false } }
  }
  return [
    paid(74000002, 7301, USER.member, 5 * MINUTE, DEVICE_ORDER.toUse),
    used(74000003, 7302, USER.member, 10 * MINUTE, null),
    used(74000006, 7301, '', 3 * HOUR, 30),
    used(74000007, 7302, personId(1501), DAY + 2 * HOUR, 45),
    used(74000008, 7303, '', 2 * DAY, 30),
    paid(74000004, 7301, USER.member, 4 * DAY, DEVICE_ORDER.cancelled),
    { ...used(74000005, 7303, USER.member, 9 * DAY, 12), refunded: cents(40.8) },
    used(74000001, 7301, USER.member, 18 * DAY, 30),
  ]
})

/**
 * Ids are compared as text, so a number does as well as a string. An unknown id is refused, and
 * callers can use the result unchecked.
 */
export const deviceOrderById = (world: World, id: string | number) =>
  deviceOrders(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')
/**
 * A paused run has no `until` either, so it still occupies the capsule.
 */
export const runningOn = (world: World, deviceId: number) =>
  deviceOrders(world).find((one) => one.deviceId === deviceId && one.run && !one.run.until)
/** It runs, or somebody who has just paid is getting in. */
export const isBusy = (world: World, deviceId: number) =>
  !!runningOn(world, deviceId) ||
  deviceOrders(world).some(
    (one) => one.deviceId === deviceId && one.status === DEVICE_ORDER.toUse && one.dueAt < Infinity,
  )

const overText = ({ storeId }: DeviceOrder) => ({
  title: '设备体验已结束',
  content: `您在${storeById(storeId).name}的${DEVICE_NAME}体验已结束，请及时补充水分。`,
})
// The seeded message needs order 74000001 among the seeded orders, or the lookup refuses. An hour
// after ordering lies past the end of that run, which took 30 minutes from the second minute on.
centreMessages.alsoSeed('devices', (_, world) => {
  const first = deviceOrderById(world, 74000001)
  tell(world, { id: first.buyerId }, STORE_SERVICE, NEWS.deviceRunOver, {
    ...overText(first),
    at: first.at + HOUR,
    read: true,
  })
})

/**
 * The one place where a live order gets its run. It insists on a paid, unused order and a free
 * capsule, so two runs never overlap on one device.
 */
function start(world: World, order: DeviceOrder, from: number) {
  if (order.status !== DEVICE_ORDER.toUse || runningOn(world, order.deviceId)) refuse('the capsule cannot start')
  Object.assign(order, { status: DEVICE_ORDER.used, run: { from, until: null, paused: false } })
}
/** Whole minutes that weren't served are paid back. */
function end(world: World, order: DeviceOrder, until: number) {
  // Object.assign changes the order's own run and returns it, so nothing has to be written back.
  const run = Object.assign(order.run!, { until, paused: false })
  // Started minutes count as served. With 6800 cents for 30 minutes, a run ended after 11 minutes
  // and 10 seconds counts as 12, and 6800 * (1 - 12 / 30) = 4080 goes back. A run of full length
  // gives 0.
  order.refunded = Math.round(order.amount * (1 - Math.ceil((until - run.from) / MINUTE) / order.minutes))
  if (order.buyerId) tell(world, { id: order.buyerId }, STORE_SERVICE, NEWS.deviceRunOver, overText(order))
}

/**
 * Only a paid order that hasn't started can be cancelled here, and it gets everything back. Unpaid
 * ones lapse as time passes, with nothing to refund.
 */
export function cancel(order: DeviceOrder) {
  if (order.status !== DEVICE_ORDER.toUse) refuse('订单状态已变更，不能取消')
  Object.assign(order, { status: DEVICE_ORDER.cancelled, refunded: order.amount })
}

/**
 * Buyer and store customer are set together. Payment calls this when the buyer is known; a guest's
 * order is paid without it.
 */
export function giveCustomer(world: World, order: DeviceOrder, buyerId: string) {
  order.buyerId = buyerId
  makeCustomer(world, order.storeId, buyerId, CAME_BY.purchase)
}

payable(PAY_FOR.device, {
  guests: true,
  // `paidAt` is looked at before the status, because a paid order isn't unpaid either and would
  // otherwise be reported as cancelled.
  due(world, orderId) {
    const { paidAt, status, amount, deviceId } = deviceOrderById(world, orderId)
    if (paidAt) refuse('订单已支付，请勿重复支付')
    if (status !== DEVICE_ORDER.unpaid) refuse('订单已取消')
    // Somebody else has paid in the meantime; this run would be used up later, with nobody in the capsule.
    return isBusy(world, deviceId) ? refuse('设备服务中，请等待服务完成后再试') : amount
  },
  // An order without a buyer may be paid by whoever has its id. One that belongs to somebody else
  // is refused in the same words as an unknown id.
  admit(world, orderId) {
    const { buyerId } = deviceOrderById(world, orderId)
    if (buyerId && buyerId !== world.user.id) refuse('订单不存在')
  },
  ways: [ALIPAY],
  settle(world, { orderId }) {
    const order = deviceOrderById(world, orderId)
    // Paying doesn't start the run. It sets a finite `dueAt`, which makes isBusy hold the capsule
    // for this order and lets the passing of time start it a minute later.
    Object.assign(order, { status: DEVICE_ORDER.toUse, paidAt: world.now(), dueAt: world.now() + GETS_IN_AFTER })
    if (order.buyerId) giveCustomer(world, order, order.buyerId)
  },
})

asTimePasses('deviceOrders', (world) => {
  const now = world.now()
  for (const order of deviceOrders(world)) {
    if (order.status === DEVICE_ORDER.unpaid && now - order.at >= PAY_WITHIN) order.status = DEVICE_ORDER.cancelled
    // The run is dated from `dueAt` and not from now, so a late pass loses nothing. If the capsule
    // is still running, the order waits another minute and tries again.
    if (order.status === DEVICE_ORDER.toUse && order.dueAt <= now) {
      if (runningOn(world, order.deviceId)) order.dueAt = now + GETS_IN_AFTER
      else start(world, order, order.dueAt)
    }
    // This comes after the start, so one pass can do both: due at 12:01 for 30 minutes and first
    // seen at 12:40, the run starts at 12:01 and ends at 12:31. Pausing doesn't move the end.
    const over = order.run && !order.run.until ? order.run.from + order.minutes * MINUTE : Infinity
    if (over <= now) end(world, order, over)
  }
})

control('device-run', ({ id, to }: { id?: string; to: 'running' | 'paused' | 'ended' }, world) => {
  // Without an id the newest order is meant.
  const order = id ? deviceOrderById(world, id) : deviceOrders(world)[0]!
  // 'running' starts an order that has no run yet; for one already under way it falls through to
  // the last branch and lifts the pause.
  if (!order.run && to === 'running') start(world, order, world.now())
  else if (!order.run || order.run.until) refuse('it is not running')
  else if (to === 'ended') end(world, order, world.now())
  else order.run.paused = to === 'paused'
  return { id: order.id }
})
control('device', ({ id, price, online }: { id: number; price?: number; online?: boolean }, world) => {
  const one = deviceById(world, id)
  // The price comes in yuan and is stored in cents; 0 keeps the old one. `online` is tested with
  // ?? so that false gets through.
  return Object.assign(one, { price: price ? cents(price) : one.price, online: online ?? one.online })
})
