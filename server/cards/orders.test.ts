/*
 * Tests card orders one level below the routes, by calling the order functions on a `World`
 * directly. `enter` logs a known user into a new world, `orderFor` places an order at the current
 * price, and `payFor` or `fulfil` takes it on from there. `holdings` is read before and after to
 * see which points and gift coupons came and went.
 */
import { expect, test } from 'vitest'
import '../main'
import { personId, USER } from '../account/users'
import { usable } from '../coupon/rules'
import { pay } from '../payment/payments'
import { tidy } from '../subject'
import { DAY, yuan } from '../units'
import { World } from '../world'
import { cardTypeById, priceOf } from './cardTypes'
import { anyOrder, endCardOrder, fulfil, placeCardOrder } from './orders'
import { cardOrderRecord } from './present'
import { cardById } from './userCards'

const WITH_GIFTS = 4212

/**
 * Compares the message alone, whatever else the refusal carries.
 */
const refusal = (msg: string) => expect.objectContaining({ msg })

function enter(id: string) {
  const world = new World('test')
  return world.visit(world.logIn(world.userById(id)!).access_token)
}
/**
 * With `type` 1 the owner is `belongUserId`, even when that is the buyer. The price must be the
 * owner's, or `priced` refuses the total; the amount of 0 does no harm, as no packages are asked
 * for.
 */
const orderFor = (world: World, belongUserId: string, cardId = WITH_GIFTS) =>
  placeCardOrder(world, {
    cardId,
    belongUserId,
    type: 1,
    storeId: 3001,
    amount: 0,
    totalMoney: yuan(priceOf(cardTypeById(cardId), world.userById(belongUserId))),
  })
/**
 * Returns a function, because `toThrow` has to make the call itself to catch the refusal.
 */
const payFor = (world: World, orderId: string) => () =>
  pay(world, { kind: 10, way: 1, amount: yuan(anyOrder(world, orderId).total), orderId, payPwd: '' })
function holdings(world: World, id: string) {
  const user = world.userById(id)!
  // Counts only coupons that can still be used, so a gift that has lapsed after a refund drops out
  // of the number.
  return { points: user.points, gifts: usable(world, user).filter(({ rule }) => /^815[12]$/.test(rule.id)).length }
}

test.each([
  [USER.vip, true],
  [USER.staff, true],
  [USER.member, false],
])("only the buyer and the order's store pay: %s", (id, may) => {
  const paying = expect(payFor(enter(id), '910'))
  if (may) paying.not.toThrow()
  else paying.toThrow(refusal('订单不存在'))
})

test('a package is not paid for a card that has ended since it was ordered', () => {
  const world = enter(USER.vip)
  expect(payFor(world, '912')).not.toThrow()
  cardById(world, 650007).refunded = true
  // `due` looks at the order's status before the card's, so this message also shows that the order
  // still counted as unpaid.
  expect(payFor(world, '912')).toThrow(refusal('卡片已失效'))
})

test('a refund takes back the gift coupons with the points', () => {
  const world = enter(USER.member)
  const before = holdings(world, USER.member)
  const order = orderFor(world, USER.member)
  fulfil(world, order)
  expect(holdings(world, USER.member)).toEqual({ points: before.points + 238, gifts: before.gifts + 3 })
  // Cuts the gifts' term to now and takes the points back, which is why the holdings equal those
  // from the start.
  endCardOrder(world, order, 4)
  expect(holdings(world, USER.member)).toEqual(before)
})

test('points and gifts follow a card that falls to its buyer', () => {
  const world = enter(USER.agent)
  const newcomer = holdings(world, personId(921))
  const { gifts } = holdings(world, USER.agent)
  // The owner isn't active and someone else buys, so the card stays dormant and `fulfil` gives no
  // reward yet.
  fulfil(world, orderFor(world, personId(921)))
  // A day later `tidy` runs what is due with time; the three gifts are then the agent's and the
  // newcomer has gained nothing.
  world.clock.ahead += DAY
  tidy(world)
  expect(holdings(world, personId(921))).toEqual(newcomer)
  expect(holdings(world, USER.agent).gifts).toBe(gifts + 3)
})

test("an agent opens no card for a store's account, and learns no stranger's phone by ordering", () => {
  const world = enter(USER.agent)
  expect(() => orderFor(world, USER.staff)).toThrow(refusal('此用户为门店账号，无法代TA开卡'))
  expect(cardOrderRecord(world, orderFor(world, personId(604))).userPhone).toContain('*')
})
