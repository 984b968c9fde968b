/*
 * Checks that a superior's earnings rise by a tenth of what a customer pays a store for a visit, a
 * meal or a counter order, and fall again with a refund. `enter` gives each case a fresh world and
 * measures the earnings as a difference, so the seeded balance doesn't matter. The cases then
 * drive the real steps of booking, shop and counter, and `../main` is imported for its effects
 * alone.
 */
import { expect, test } from 'vitest'
import { APPOINTMENT as AT } from '@/api/appointments'
import { STORE_ORDER } from '@/api/storeOrders'
import '../main'
import { USER } from '../account/users'
import { appointments, goOn } from '../booking/appointments'
import { standing } from '../brands/standings'
import { counterOrderById, makeUp, refundCounterOrder } from '../counter/orders'
import { handOverOrder, storeOrders } from '../storeShop/orders'
import { tidy } from '../subject'
import { World } from '../world'
import { tenth } from './shares'

/**
 * The balance is read after `tidy`, so whatever that changes isn't taken for a reward.
 */
function enter() {
  const world = new World('test')
  tidy(world)
  const agent = world.userById(USER.agent)!
  const before = agent.earnings
  return { world: world.visit(world.logIn(agent).access_token), agent, earned: () => agent.earnings - before }
}

test('a paid visit earns the superior a tenth once it is served', () => {
  const { world, earned } = enter()
  const visit = appointments(world).find(({ status }) => status === AT.toArrive)!
  Object.assign(visit, { userId: USER.member, total: 19800, paid: { way: 2, payerId: USER.member } })
  // Nothing may be earned at any step before the last; then a tenth of 19800 makes 1980.
  while (visit.status !== AT.done) {
    expect(earned()).toBe(0)
    goOn(world, visit)
  }
  expect(earned()).toBe(1980)
})

test.each([false, true])('a meal that is fetched earns unless the right to sell has lapsed (%s)', (lapsed) => {
  const { world, agent, earned } = enter()
  standing(agent, 10046)!.lapsed = lapsed
  const order = storeOrders(world).find(
    ({ status, buyerId }) => status === STORE_ORDER.toPickUp && buyerId === USER.member,
  )!
  handOverOrder(world, order, true)
  expect(earned()).toBe(lapsed ? 0 : tenth(order.total))
})

test('a counter order earns when its customer is named, and a refund takes that back', () => {
  const { world, earned } = enter()
  const order = counterOrderById(world, 52000002)
  makeUp(world, order, USER.member, [])
  expect(earned()).toBe(tenth(order.total))
  refundCounterOrder(world, order, '客户申请退款')
  expect(earned()).toBe(0)
})
