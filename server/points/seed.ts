// The collector, who has been at the points mall for half a year. Everybody else's points came over from the old system.
import { MALL_ORDER } from '@/api/orders'
import { PAID_BY } from '@/api/payment'
import { GRADE, VIP_GRADE } from '@/api/user'
import { allUsers, everywhere, person, personId } from '../account/users'
import { allAddresses } from '../address/addresses'
import { allVoucherRules, allVouchers } from '../coupon/vouchers'
import { allGoods, goodById } from '../goods/goods'
import { allOrders, type Order } from '../order/orders'
import { makeOrders, type Past } from '../order/seed'
import { pointsOf } from '../order/steps'
import { cents, DAY, HOUR, MINUTE } from '../units'
import { allEntries, type Entry } from '../wallet/ledger'
import type { World } from '../world'

export const COLLECTOR = personId(801)

// The 5000 points are the balance after everything seeded below; the ledger works backwards from
// it. The second person names the collector as referee.
allUsers.alsoSeed('points', (users) =>
  users.push(
    person(801, {
      role: 'collector',
      points: 5000,
      balance: cents(2000),
      standings: everywhere(GRADE.vip, VIP_GRADE.customer),
      birthday: '1990-03-05',
    }),
    person(802, { refereeId: COLLECTOR }),
  ),
)
allAddresses.alsoSeed('points', (addresses, world) => {
  const { realName, phone } = world.userById(COLLECTOR)!
  // Copying an existing address fills in the fields not given here. It needs at least one address
  // seeded before, and the collector among the users.
  const own = { ...addresses[0]!, userId: COLLECTOR, name: realName, mobile: `86-${phone}` }
  addresses.push(
    { ...own, id: 4801, address: '古墩路 701 号紫金花园 6 幢 1201 室' },
    { ...own, id: 4802, address: '天目山路 398 号尚坤大厦 15 层', isDefault: 0 },
  )
})

/** An order of the collector's with a fixed number. */
export function collectorsOrder(world: World, id: string, past: Omit<Past, 'buyer'>): Order {
  // The parts of these orders are numbered by counters of their own, one for each kind, starting
  // at 80001. The order's own id is then replaced by the fixed one.
  const next = (kind: string) => world.next(`collector's ${kind}`, 80001)
  return {
    ...makeOrders(world.now(), allGoods(world), allAddresses(world), next, [{ ...past, buyer: COLLECTOR }])[0]!,
    id,
  }
}

/**
 * A row without `paidBy` ends up with null there.
 */
const EXCHANGED: [goodId: number, ago: number, status: number, paidBy?: number][] = [
  [802, 5 * MINUTE, 0],
  [803, 6 * HOUR, 1, PAID_BY.points],
  [806, 3 * DAY, 2, 1],
  [804, 20 * DAY, 3, PAID_BY.points],
  [802, 26 * DAY, 5],
  [809, 33 * DAY, 3, 2],
  [805, 48 * DAY, 6, PAID_BY.points],
]
allOrders.alsoSeed('points', (orders, world) => {
  for (const [i, [goodId, ago, status, paidBy = null]] of EXCHANGED.entries()) {
    // The sums from `makeOrders` are replaced by the terms of exchange. For points alone, freight
    // is 0 and so is the total; with money, the total is money plus freight. A good that asks no
    // points, such as 809, keeps its sums and is marked as sold at the cash price.
    const order = collectorsOrder(world, `880000${i + 1}`, { ago, status, paidBy, goods: [[goodId, 1]] })
    const { points, money } = goodById(world, goodId).exchange!
    if (points) {
      const freight = money ? order.freight : 0
      order.lines[0]!.price = money
      Object.assign(order, {
        points,
        goodsMoney: money,
        freight,
        freights: { [order.brandId]: freight },
        total: money + freight,
      })
    } else order.atCashPrice = true
    orders.push(order)
  }
  // Ordinary purchases, for points earned. They lie 18 to 150 days back, twelve days apart, so all
  // of them fall after the migration entry, and they hold one and two pieces by turns.
  for (const [i, goodId] of [502, 516, 528, 521, 503, 526, 513, 532, 541, 525, 534, 512].entries())
    orders.push(
      collectorsOrder(world, `88001${10 + i}`, {
        ago: (18 + i * 12) * DAY,
        status: MALL_ORDER.completed,
        paidBy: PAID_BY.alipay,
        goods: [[goodId, 1 + (i % 2)]],
      }),
    )
})

type Move = [type: number, amount: number, at: number, orderId?: string]
/**
 * Each order yields three moves: points spent when it was made, points returned ten minutes later
 * if its status is beyond completed, and points earned four days later if it is completed. What
 * doesn't apply comes to nothing, and the caller drops it.
 */
function collectorsMoves(world: World): Move[] {
  const ago = (days: number) => world.now() - days * DAY
  return [
    [7, 500, ago(179)],
    [2, 200, ago(64)],
    [4, 100, ago(41)],
    ...allOrders(world)
      .filter(({ buyerId }) => buyerId === COLLECTOR)
      .flatMap((order): Move[] => [
        [6, -order.points, order.createdAt, order.id],
        [8, order.status > MALL_ORDER.completed ? order.points : 0, order.createdAt + 10 * MINUTE, order.id],
        [1, order.status === MALL_ORDER.completed ? pointsOf(world, order) : 0, order.createdAt + 4 * DAY, order.id],
      ]),
  ]
}

const MIGRATED = 5
// Gives everyone with points a history that adds up to their balance. Users other than the
// collector get a single entry with all of it.
allEntries.alsoSeed('points', (entries, world) => {
  for (const user of world.users.filter(({ points }) => points)) {
    const moves =
      user.id === COLLECTOR
        ? collectorsMoves(world)
            .filter(([, amount]) => amount)
            .sort((a, b) => a[2] - b[2])
        : []
    // The opening amount is whatever the moves leave unexplained: if they add up to 1300 of the
    // collector's 5000, 3700 were brought along. The last `after` therefore equals the user's
    // points.
    const brought = user.points - moves.reduce((sum, [, amount]) => sum + amount, 0)
    let after = 0
    // The opening entry, 180 days old, must come first and the moves by date, because `after` is a
    // running sum.
    for (const [i, [type, amount, at, orderId = '']] of (
      [[MIGRATED, brought, world.now() - 180 * DAY], ...moves] satisfies Move[]
    ).entries()) {
      after += amount
      // The collector's entries have fixed ids from 880001 on. The others count from 881001, which
      // leaves room for a thousand.
      const id = user.id === COLLECTOR ? 880001 + i : world.next('migrated points', 881001)
      entries.push({ id, userId: user.id, account: 'points', amount, type, at, orderId, after } satisfies Entry)
    }
  }
})

// Coupons in the states that nobody else's are in.
allVoucherRules.alsoSeed('points', (rules, world) =>
  rules.push({
    ...rules[0]!,
    id: '8181',
    name: '周年庆专享券',
    price: cents(25),
    claimUntil: world.now() - DAY,
    withdrawn: true,
  }),
)
allVouchers.alsoSeed('points', (vouchers, { now }) => {
  // Coupon 8107 is dated two days ahead, the others three days back. 8181 belongs to the withdrawn
  // rule added above.
  for (const [i, ruleId] of ['8101', '8102', '8103', '8107', '8181', '8151'].entries())
    vouchers.push({
      id: String(8381 + i),
      ruleId,
      userId: COLLECTOR,
      gotAt: now() + (ruleId === '8107' ? 2 : -3) * DAY,
      until: now() + 20 * DAY,
      orderId: null,
    })
})
