// Discount cards that stores and agents give away. What they give are the wallet's own vouchers.
import { BY_STORES } from '@/api/concessionCards'
import { personId, USER } from '../account/users'
import { allVoucherRules, allVouchers, type VoucherRule } from '../coupon/vouchers'
import { records } from '../subject'
import { cents, DAY, HOUR } from '../units'
import type { World } from '../world'

/**
 * Ties a voucher rule to the people who may give it. What they have given isn't stored here but
 * counted from the claims.
 */
export interface Promotion {
  ruleId: string
  publishWay: number
  remark: string
  /** How many each promoter may give in all, by user id. */
  quotas: Record<string, number>
}
/**
 * Remembers who gave a voucher and how. Its receiver, date and order stay with the voucher, which
 * `voucherId` has to find.
 */
export interface Claim {
  voucherId: string
  promoterId: string
  /** Handed out, and not taken from a link. */
  byHand: boolean
  /** An order from before the shop's books. */
  past?: { total: number; at: number }
}

const BY_AGENTS = 2

/**
 * Each `ruleId` needs a rule of the same id among those seeded below, as ruleOf doesn't check for
 * a missing one.
 */
export const promotions = records('cardPromotions', (): Promotion[] => [
  {
    ruleId: '8221',
    publishWay: BY_STORES,
    remark: '用于邀请新顾客到店，顾客领取后可在门店代客下单或自己下单时使用，每位顾客最多领取三张。',
    quotas: { [USER.staff]: 50, [USER.clerk]: 20 },
  },
  { ruleId: '8222', publishWay: BY_AGENTS, remark: '回馈老顾客，每人限领两张', quotas: { [USER.agent]: 30 } },
  { ruleId: '8223', publishWay: BY_AGENTS, remark: '数量有限，发完即止', quotas: { [USER.staff]: 5, [USER.agent]: 5 } },
  { ruleId: '8224', publishWay: BY_STORES, remark: '周年庆期间发放', quotas: { [USER.staff]: 20 } },
])

allVoucherRules.alsoSeed('promotions', (rules, world) => {
  // A card is a copy of rule 8201 with some fields replaced, so whatever isn't named here follows
  // that rule. Were 8201 gone, the spread would quietly leave those fields out.
  const card = (id: string, name: string, more: Partial<VoucherRule>) => ({
    ...rules.find((one) => one.id === '8201')!,
    id,
    name,
    ...more,
  })
  // Clears the percentage and its cap from the copied rule, so that the fixed `price` is what
  // counts.
  const amount = { category: 0, rebate: 0, maxDiscount: 0 } as const
  // 8223 starts with no stock and 8224 with a claim period that ended 20 days ago, so that both
  // refusals can be met.
  rules.push(
    card('8221', '新客八折卡', {
      rebate: 8,
      from: cents(100),
      maxDiscount: cents(60),
      days: 30,
      perUser: 3,
      left: 200,
    }),
    card('8222', '老友立减卡', { ...amount, price: cents(20), until: world.now() + 90 * DAY, perUser: 2 }),
    card('8223', '限量尝鲜卡', { ...amount, price: cents(50), from: cents(299), days: 50 / 24, left: 0 }),
    card('8224', '周年庆七五折卡', {
      rebate: 7.5,
      claimFrom: world.now() - 60 * DAY,
      claimUntil: world.now() - 20 * DAY,
    }),
  )
})

/**
 * Vouchers and claims are both seeded from these rows and share ids by position. A row put in the
 * middle shifts the ids of those after it.
 */
const GIVEN: [ruleId: string, person: number, promoterId: string, daysAgo: number, spent?: number][] = [
  ['8221', 1503, USER.staff, 1],
  ['8221', 1502, USER.clerk, 2],
  ['8221', 1501, USER.staff, 4, 238.4],
  ['8221', 1503, USER.staff, 6, 120.5],
  ['8222', 1501, USER.agent, 3, 179],
  ['8224', 1504, USER.staff, 40, 356.25],
]
const seededId = (i: number) => String(8371 + i)

allVouchers.alsoSeed('promotions', (vouchers, world) =>
  GIVEN.forEach(([ruleId, person, , daysAgo, spent], i) => {
    const gotAt = world.now() - daysAgo * DAY
    // A row with `spent` gets an order id made from the voucher's: 8373 becomes 10008373. The
    // matching claim carries the total in `past`.
    const orderId = spent ? `1000${seededId(i)}` : null
    vouchers.push({ id: seededId(i), ruleId, userId: personId(person), gotAt, until: gotAt + 30 * DAY, orderId })
  }),
)
/** The newest first. */
export const claims = records('claims', (world): Claim[] =>
  GIVEN.map(([, , promoterId, daysAgo, spent], i) => ({
    voucherId: seededId(i),
    promoterId,
    byHand: i % 2 === 0,
    past: spent ? { total: cents(spent), at: world.now() - daysAgo * DAY + 5 * HOUR } : undefined,
  })),
)

/**
 * Hands out the shared rule itself, not a copy; `give` lowers the stock through it.
 */
export const ruleOf = (world: World, { ruleId }: Promotion) => allVoucherRules(world).find(({ id }) => id === ruleId)!

/** What these promoters have given of it. */
export const givenBy = (world: World, { ruleId }: Promotion, promoterIds: string[]) =>
  claims(world)
    .filter(({ promoterId }) => promoterIds.includes(promoterId))
    .map((claim) => ({ ...claim, voucher: allVouchers(world).find(({ id }) => id === claim.voucherId)! }))
    .filter(({ voucher }) => voucher.ruleId === ruleId)

/**
 * Counted anew from the claims each time, so a new claim is all it takes to lower it. Somebody
 * without a quota has 0.
 */
export const quotaLeft = (world: World, promotion: Promotion, promoterId: string) =>
  (promotion.quotas[promoterId] ?? 0) - givenBy(world, promotion, [promoterId]).length

/**
 * Used cards count too, and so do those from other promoters: the limit for each person covers all
 * they ever got.
 */
export const heldBy = (world: World, { ruleId }: Promotion, userId: string | undefined) =>
  allVouchers(world).filter((one) => one.ruleId === ruleId && one.userId === userId).length

/**
 * Checks nothing itself; stock, quota and the receiver's limit must have been tested before.
 */
export function give(world: World, promotion: Promotion, promoterId: string, userId: string) {
  const rule = ruleOf(world, promotion)
  const [id, now] = [String(world.next('voucher', 8401)), world.now()]
  allVouchers(world).unshift({
    id,
    ruleId: rule.id,
    userId,
    gotAt: now,
    until: rule.until ?? now + rule.days * DAY,
    orderId: null,
  })
  // When a card is taken from a link, the caller is the receiver and not the promoter, so this
  // comes out false.
  claims(world).unshift({ voucherId: id, promoterId, byHand: promoterId === world.user.id })
  rule.left -= 1
}
