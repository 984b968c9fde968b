/*
 * Follows shares through their whole life: made with the payment, booked at receipt or activation,
 * taken back by refunds. Each test signs in as a user of some role, acts through the same steps as
 * the shop, and compares the superior's earnings before and after. `tidy` stands between an act
 * and its check where the share is to follow with passing time. The last test turns to turnover
 * and who may read that of a district.
 */
import { expect, test } from 'vitest'
import { CARD_ORDER } from '@/api/cardOrders'
import '../main'
import { ask, sellerDoes } from '../afterSale/refunds'
import { above, standing, superiorOf } from '../brands/standings'
import { cardTypeById, priceOf } from '../cards/cardTypes'
import { anyOrder, endCardOrder, placeCardOrder } from '../cards/orders'
import { goodById } from '../goods/goods'
import { priceFor } from '../goods/prices'
import { allOrders, type Order } from '../order/orders'
import { complete, place, settleOrder, ship } from '../order/steps'
import { teamOrder } from '../order/teamOrderAnswers'
import { pay } from '../payment/payments'
import { tidy } from '../subject'
import { yuan } from '../units'
import { World } from '../world'
import { tenth } from './shares'
import { rowsFor } from './turnover'

function enter(role: string) {
  const world = new World('test')
  tidy(world)
  return as(world, world.users.find((user) => user.role === role)!.id)
}
const as = (world: World, id: string) => world.visit(world.logIn(world.userById(id)!).access_token)

/**
 * The seller's consent completes the request, and `tidy` then lets `settle` compare the refunds
 * with what the share has already lost.
 */
function refund(world: World, { lines }: Order, pieces: number) {
  const sale = ask(world, '不想要了', { type: 0, pieces, lineId: lines[0]!.id, pictures: '' })
  sellerDoes(world, sale, 'agreed')
  tidy(world)
}

// A share is a tenth of money and card worth together, so it must come out the same for each
// split. With a price of 10000 and one piece on the card, the buyer pays 10000 and the share is
// still 2000.
test.each([0, 1, 2])('of two pieces a foundation card pays %i: share and points follow each refund', (pieces) => {
  const world = enter('vip')
  const { user } = world
  const good = goodById(world, 530)
  const sku = good.skus[0]!
  const price = priceFor(user, good, sku)
  const agent = superiorOf(world, user, good.brandId)!
  const [earnings, points] = [agent.earnings, user.points]
  const order = place(world, user, {
    wanted: [{ good, sku, count: 2, lettering: '' }],
    receiver: allOrders(world)[0]!.receiver,
    deliveryWay: 0,
    remark: '',
    vouchers: [],
    total: yuan(price * (2 - pieces)),
    byCard: pieces ? { goodId: 530, pieces } : undefined,
  })
  // With both pieces on the card the total is 0 and there is nothing to settle.
  if (order.total) settleOrder(world, order, 2)
  ship(world, order)
  complete(world, order)

  // The first round refunds nothing and checks the state right after receipt; the other two give
  // back a piece each.
  for (const kept of [2, 1, 0]) {
    if (kept < 2) refund(world, order, 1)
    expect([agent.earnings - earnings, user.points - points], `${kept} kept`).toEqual([
      tenth(price * kept),
      good.points * kept,
    ])
    // With nothing kept the share is void, and `worthOf` gives a void share its full amount, so
    // that round is left out.
    if (kept) expect(teamOrder(as(world, agent.id), order).performanceMoney).toBe(yuan(tenth(price * kept)))
  }
})

test('a card earns its share and points when it is paid, and loses both with its refund', () => {
  const world = enter('vip')
  const { user } = world
  user.balance = 10_000_000
  const agent = superiorOf(world, user, 10046)!
  const [earnings, points] = [agent.earnings, user.points]
  const amount = yuan(priceOf(cardTypeById(4201), user))
  const order = placeCardOrder(world, { cardId: 4201, storeId: 3001, amount: 0, totalMoney: amount })
  pay(world, { kind: 10, way: 3, amount, orderId: order.id, payPwd: '123456' })
  tidy(world)
  // No step of receipt is needed: a paid card that doesn't wait for activation counts as completed
  // at once.
  expect(agent.earnings - earnings).toBe(tenth(order.total))
  expect(user.points).toBeGreaterThan(points)

  endCardOrder(world, order, CARD_ORDER.refunded)
  tidy(world)
  expect([agent.earnings, user.points]).toEqual([earnings, points])
})

test('a card for a newcomer, who has no superior yet, is booked at its activation', () => {
  const world = enter('agent')
  const order = anyOrder(world, 46650010)
  const { earnings } = world.user
  // The superior is named while the card still waits for activation. Until then `assign` works out
  // the share anew each time, so a late superior is still found.
  standing(world.userById(order.ownerId), 10046)!.refereeId = world.user.id
  tidy(world)
  expect(world.user.earnings).toBe(earnings)

  order.status = CARD_ORDER.done
  tidy(world)
  expect(world.user.earnings).toBe(earnings + tenth(order.total))
})

test('a customer counts to the district of the agent above, but may not read it', () => {
  const world = enter('districtManager')
  const districtOf = (user: World['user']) => standing(user, 10035)?.districtId
  // Someone without a district of their own, but with one somewhere above them.
  const customer = world.users.find((user) => !districtOf(user) && above(world, user, 10035).some(districtOf))!
  const agent = above(world, customer, 10035).find(districtOf)!
  expect(() => rowsFor(as(world, agent.id), 10035, districtOf(agent))).not.toThrow()
  // The customer neither manages the district nor has a standing in it, which leaves `rowsFor`
  // only the refusal.
  expect(() => rowsFor(as(world, customer.id), 10035, districtOf(agent))).toThrow()
})
