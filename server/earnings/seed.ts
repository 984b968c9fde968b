// The agents' past: their balances, explained by entries.
import { EARNINGS } from '@/api/earnings'
import { WITHDRAWAL } from '@/api/finance'
import { MALL_ORDER } from '@/api/orders'
import { GRADE } from '@/api/user'
import { allUsers, everywhere, person, personId, USER } from '../account/users'
import { allAddresses } from '../address/addresses'
import { allGoods } from '../goods/goods'
import { allOrders } from '../order/orders'
import { makeOrders, type Past } from '../order/seed'
import { cents, DAY, HOUR } from '../units'
import { allEntries, type Entry } from '../wallet/ledger'
import { allShares, tenth, TYPES } from './shares'
import { allWithdrawals } from './withdrawals'

allUsers.alsoSeed('earnings', (users) => {
  // The cards are copied before they get another id and owner, so the agent's own stay as they
  // are. The agent must already be among the users.
  const bankCards = users
    .find(({ id }) => id === USER.agent)!
    .bankCards.map((card) => ({ ...card, id: 4701, userId: personId(701) }))
  users.push(
    person(701, {
      role: 'overdrawnAgent',
      standings: everywhere(GRADE.agent),
      balance: cents(-20),
      earnings: cents(500),
      bankCards,
    }),
  )
})

/** A year of orders in the managed districts, closer together towards today. */
allOrders.alsoSeed('turnover', (orders, world) => {
  const goods = allGoods(world)
  const ofBrand = goods.filter(({ brandId, exchange }) => brandId === 10035 && !exchange)
  // Without goods of this brand the index below would be taken modulo 0 and find nothing.
  if (!ofBrand.length) return
  // 11 and 28 share no factor, so all 28 buyers from 651 to 678 have their turn before one comes
  // again. The power of 1.5 widens the gaps with age: order 1 is some 7.5 hours old, order 4 some
  // 60 hours, and order 109 about 356 days.
  const past = Array.from({ length: 110 }, (_, i): Past => ({
    buyer: personId(651 + ((i * 11) % 28)),
    // The newest is of this month, also on its first day.
    ago: HOUR / 12 + Math.round(i ** 1.5 * 7.5 * HOUR),
    goods: [[ofBrand[(i * 3) % ofBrand.length]!.id, 2 + (i % 5)]],
    status: i % 13 === 4 ? MALL_ORDER.refunded : i < 3 ? MALL_ORDER.paid : MALL_ORDER.completed,
    paidBy: 1 + (i % 2),
  }))
  const [like] = allAddresses(world)
  // One address serves as the pattern for everybody. The copies go to `makeOrders` only and aren't
  // added to the stored addresses.
  const addresses = world.users.map(({ id, nickName, phone }) => ({
    ...like!,
    userId: id,
    name: nickName,
    mobile: `86-${phone}`,
  }))
  orders.push(
    ...makeOrders(
      world.now(),
      goods,
      addresses,
      (kind) => world.next(`turnover ${kind}`, kind === 'order' ? 7001 : 97001),
      past,
    ),
  )
  orders.sort((a, b) => b.createdAt - a.createdAt)
})

allShares.alsoSeed('earnings', (shares) => {
  // The empty slot leaves the agent's first booked share untouched; the next two become examples.
  const [, partly, frozen] = [...shares.values()].filter(
    (one) => one?.userId === USER.agent && one.sale.kind === 'order' && one.bookedAt && !one.lost,
  )
  // Four tenths are lost: 1980 becomes a loss of 792. `follow` acts only on a loss greater than
  // `lost`, so it doesn't undo this.
  if (partly) partly.lost = tenth(partly.amount * 4)
  if (frozen) Object.assign(frozen, { frozen: true, bookedAt: null })
})

const WITHDRAWALS: [daysAgo: number, yuan: number, status: number, why?: string][] = [
  [1, 200, 0],
  [3, 500, 1],
  [18, 1200, 2],
  [33, 800, 3, '收款账户信息有误'],
  [47, 300, 4, '开户支行与卡号不符'],
  [64, 2000, 2],
  [105, 3000, 2],
]
allWithdrawals.alsoSeed('earnings', (all, world) => {
  const card = world.userById(USER.agent)!.bankCards[0]!
  for (const [i, [days, amount, status, why = '']] of WITHDRAWALS.entries()) {
    // The extra hour for each row varies the time of day. A handled row must be more than 20 hours
    // old, or `handledAt` would lie in the future.
    const at = world.now() - days * DAY - i * HOUR
    all.push({
      id: String(730007 - i),
      userId: USER.agent,
      amount: cents(amount),
      card,
      status,
      at,
      handledAt: status ? at + 20 * HOUR : null,
      why,
    })
  }
})

/** What the agent got or gave besides shares and withdrawals. */
const OTHERS: [daysAgo: number, type: number, yuan: number][] = [
  [2, 2, -150],
  [4, 16, 60],
  [6, 15, 38.8],
  [9, 9, 25],
  [12, 4, 50],
  [15, 18, 88],
  [21, 25, 12.5],
  [26, 20, -20],
  [30, 24, 30],
  [36, 8, 260],
  [41, 2, -500],
  [44, 26, 18],
  [52, 12, -25],
  [58, 16, 120],
  [66, 27, 9.9],
  [73, 4, 50],
  [81, 22, -88],
  [88, 15, 76],
  [96, 6, 100],
  [110, 16, 45],
]

allEntries.alsoSeed('earnings', (entries, world) => {
  const past: Entry[] = []
  // `after` is only filled in at the end, once all entries of a user are known and sorted.
  const note = (userId: string, amount: number, type: number, at: number, orderId = '') =>
    past.push({ id: 810001 + past.length, userId, account: 'earnings', amount, type, at, orderId, after: 0 })

  for (const [days, type, amount] of OTHERS)
    note(USER.agent, cents(amount), type, world.now() - days * DAY - type * HOUR)
  for (const { id, userId, amount, status, at, handledAt } of allWithdrawals(world)) {
    // The money leaves when the withdrawal is asked for; a failed one brings it back with a second
    // entry when it is handled.
    note(userId, -amount, EARNINGS.withdrawn, at, id)
    if (status >= WITHDRAWAL.failed) note(userId, amount, EARNINGS.withdrawalFailed, handledAt!, id)
  }
  for (const share of allShares(world).values()) {
    // Waiting and frozen shares have moved no money yet, so they get no entry.
    if (!share?.bookedAt) continue
    const { userId, amount, lost, bookedAt, sale } = share
    note(userId, amount, TYPES[sale.kind].earned, bookedAt, sale.id)
    if (lost) note(userId, -lost, TYPES[sale.kind].refunded, bookedAt + DAY, sale.id)
  }
  for (const user of world.users) {
    // A function, not a list: the entry for the rest is added to `past` in between, and the second
    // call must find it.
    const own = () => past.filter(({ userId }) => userId === user.id)
    // Who begins with a balance has brought the rest along from before these books.
    const rest = user.earnings && own().reduce((left, { amount }) => left - amount, user.earnings)
    // Earnings of 50000 with entries that add up to 12000 leave a rest of 38000. At 380 days it
    // lies before the oldest of the turnover orders.
    if (rest) note(user.id, rest, 6, world.now() - 380 * DAY)
    // The balance is built anew from the oldest entry on, so that it equals their sum and each
    // `after` is the balance at that moment. Whoever had earnings ends with the same amount;
    // whoever had none ends with the sum of the entries.
    user.earnings = 0
    for (const entry of own().sort((a, b) => a.at - b.at)) entry.after = user.earnings += entry.amount
  }
  entries.push(...past)
})
