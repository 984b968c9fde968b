// The people around the agent, and what they have bought.
import { GRADE, VIP_GRADE } from '@/api/user'
import { allUsers, CROWD, everywhere, person, personId, USER, type Standing, type User } from '../account/users'
import { allAddresses } from '../address/addresses'
import { standing } from '../brands/standings'
import { allGoods } from '../goods/goods'
import { priceFor } from '../goods/prices'
import { allOrders } from '../order/orders'
import { makeOrders, type Past } from '../order/seed'
import { DAY, HOUR } from '../units'

/**
 * Both ends are included: range(611, 618) gives eight numbers.
 */
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i)
/**
 * Copies each standing before laying the extra fields over it, so the list passed in stays as it
 * was.
 */
const having = (standings: Standing[], more: Partial<Standing>) => standings.map((one) => ({ ...one, ...more }))
/**
 * Only the standing for brand 10035 gets the district; the others pass through as the same
 * objects.
 */
const inDistrict = (standings: Standing[], districtId: number) =>
  standings.map((one) => (one.brandId === 10035 ? { ...one, districtId } : one))
const under = (referee: number, numbers: number[]) => numbers.map((n) => person(n, { refereeId: personId(referee) }))

/**
 * People take these in turn by index modulo seven. 111 stands here twice, so it gets the
 * remainders 0 and 5, two people in each round.
 */
const CITIES = [111, 112, 113, 121, 122, 111, 211]
const SECOND_TEAM = range(611, 618)
const BELOW_VIPS = range(621, 635)
/**
 * 28 people, which is four full rounds of CITIES.
 */
const DISTRICT_AGENTS = range(651, 678)

allUsers.alsoSeed('team', (users, { now }) => {
  const agents = (role: string, standings: Standing[]): Partial<User> => ({ role, standings, refereeId: USER.agent })
  const home = standing(
    users.find(({ id }) => id === USER.agent),
    10035,
  )
  // The district is written onto the standing that was found, not onto a copy. Without the agent
  // or that standing, nothing happens.
  if (home) home.districtId = 111
  users.push(
    person(601, {
      role: 'secondAgent',
      weixin: 'yangxinyi_health',
      standings: inDistrict(everywhere(GRADE.agent), 112),
    }),
    person(602, agents('prospectiveAgent', inDistrict(everywhere(GRADE.vip, VIP_GRADE.prospect), 110))),
    person(603, {
      ...agents('vipWithTeam', having(everywhere(GRADE.vip, VIP_GRADE.customer), { expireWarn: 1 })),
      weixin: 'shihan_0603',
      region: ['浙江省', '杭州市', '西湖区'],
      birthday: '1990-03-12',
      summary: '认真生活，好好吃饭',
    }),
    person(604, { role: 'outsider', standings: [], balance: 50000 }),
    person(605, agents('inactive', having(everywhere(GRADE.member), { joinedAt: now() - 2 * DAY, activeAt: null }))),
    person(606, {
      role: 'districtManager',
      standings: inDistrict(everywhere(GRADE.agent, VIP_GRADE.prospect, 1), 110),
    }),
    person(607, agents('earlyAgent', having(everywhere(GRADE.agent), { noCommission: true }))),
    person(608, { role: 'lapsedAgent', standings: having(everywhere(GRADE.agent), { lapsed: true, expireWarn: 2 }) }),
    ...under(601, SECOND_TEAM),
    ...under(602, BELOW_VIPS.slice(0, 2)),
    ...under(603, BELOW_VIPS.slice(2)),
    // They have followed a link of the agent's and joined nothing yet.
    ...range(641, 643).map((n) => person(n, { standings: [] })),
    ...DISTRICT_AGENTS.map((n, i) =>
      person(n, {
        refereeId: personId(606),
        standings: inDistrict(
          i % 3 ? everywhere(GRADE.vip, VIP_GRADE.prospect) : everywhere(GRADE.agent),
          CITIES[i % CITIES.length]!,
        ),
      }),
    ),
  )
})

const EVERYDAY = [501, 504, 506, 507, 508, 509, 510, 513, 516, 517, 519, 522, 523, 525, 526, 529, 534, 541]

allAddresses.alsoSeed('team', (addresses, world) => {
  // Person 604 must already be among the users, and the list must hold an address, since its first
  // one is the template for this one.
  const { id: userId, nickName: name, phone } = world.userById(personId(604))!
  addresses.push({ ...addresses[0]!, id: 460, userId, name, mobile: `86-${phone}`, address: '桂花路 64 号' })
})

allOrders.alsoSeed('team', (orders, world) => {
  // Goods, amount and way of paying follow from n and i alone, so each run seeds the same
  // purchases. For n = 603 and i = 1 the index is 3022 % 18 = 16, which is 534, with 604 % 3 + 1 =
  // 2 beside it. Status 5 has no paidBy.
  const bought = (n: number, i: number, ago: number, status = 3): Past => ({
    buyer: personId(n),
    ago,
    status,
    paidBy: status === 5 ? null : (n + i) % 3,
    goods: [[EVERYDAY[(n * 5 + i * 7) % EVERYDAY.length]!, 1 + ((n + i) % 3)]],
  })
  // Numbers divisible by three buy twice, the others once. The age is 16 to 355 days plus up to 8
  // hours: 611 gives 14053 % 340 = 113, so 129 days and 8 hours. Person 603 gets 18 more
  // purchases, nine days apart, to show other statuses too.
  const past = [
    ...[...range(1, CROWD), 602, 607, ...SECOND_TEAM, ...BELOW_VIPS, ...DISTRICT_AGENTS].flatMap((n) =>
      range(0, n % 3 ? 0 : 1).map((i) => bought(n, i, (16 + ((n * 23 + i * 131) % 340)) * DAY + (n % 9) * HOUR)),
    ),
    ...[1, 2, 3, 3, 5, 3, 3, 6, ...range(1, 10).map(() => 3)].map((status, i) =>
      bought(603, i, (8 + i * 9) * DAY, status),
    ),
  ]
  const [like] = allAddresses(world)
  // Made for these orders only and not added to the stored addresses. Each user gets one, with a
  // house number from 1 to 180 taken from the id.
  const addresses = world.users.map(({ id, nickName, phone }) => ({
    ...like!,
    userId: id,
    name: nickName,
    mobile: `86-${phone}`,
    address: `桂花路 ${(Number(id) % 180) + 1} 号`,
  }))
  const goods = allGoods(world)
  const priced = (buyer: string, good: (typeof goods)[number]) => priceFor(world.userById(buyer), good, good.skus[0]!)
  // Numbers of their own, so that those of new orders don't depend on this seed.
  const numbered = (kind: string) => world.next(`team ${kind}`, kind === 'order' ? 6001 : 96001)
  orders.push(...makeOrders(world.now(), goods, addresses, numbered, past, priced))
  // The new orders went in at the end, so the whole list is sorted again, newest first.
  orders.sort((a, b) => b.createdAt - a.createdAt)
})
