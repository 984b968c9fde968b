/*
 * Checks the giving of discount cards through the shop's requests: who is refused and with which
 * code, that a repeated request counts once, and that the coupon route doesn't hand out cards. The
 * cases lean on the seeded promotions and vouchers, so changing those changes the numbers here.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const GIVE = 'POST /api/mall/coupon/concession-card-records/getConcessionCard'

// The codes tell the reasons apart: 666 for a receiver who may not get the card, 555 for a
// promoter who may not give it, 1 for other refusals.
test.each([
  ['more than a receiver may hold', 'staff', { concessionCardId: 8221, userId: 140001503, amount: 2 }, 666],
  ['a card out of stock', 'staff', { concessionCardId: 8223, userId: 140001503 }, 555],
  ['an ended card', 'staff', { concessionCardId: 8224, userId: 140001503 }, 555],
  ["somebody else's quota", 'agent', { concessionCardId: 8221, userId: 140000001, originUserId: USER.staff }, 555],
  ['a stranger', 'staff', { concessionCardId: 8221, userId: USER.fresh }, 1],
  ["the promoter's own link", 'staff', { concessionCardId: 8221, userId: USER.staff, originUserId: USER.staff }, 666],
  [
    'several from one link',
    'fresh',
    { concessionCardId: 8221, userId: USER.fresh, originUserId: USER.staff, amount: 3 },
    1,
  ],
])('refused: %s', async (_, role, sent, code) => {
  // A row that names its own amount overrides the 1 given here.
  const ask = await (await shop())(role)
  expect((await ask(GIVE, { amount: 1, ...sent })).code).toBe(code)
})

test('a repeated request gives once, and both counts fall', async () => {
  const staff = await (await shop())('staff')
  const sent = { concessionCardId: 8221, userId: 140001504, amount: 1 }
  expect((await staff.twice(GIVE, sent)).code).toBe(0)
  const { data } = await staff('GET /api/mall/coupon/concession-card/8221/1?userId=140001504')
  // From the seed: a stock of 200 less 1, and a quota of 50 less 3 earlier claims less this one.
  expect(data).toMatchObject({ userGetAmount: 1, stock: 199, remainingPublishTotal: 46 })
})

test("a card can't be taken like a coupon, past its promoter's quota", async () => {
  const fresh = await (await shop())('fresh')
  expect((await fresh('POST /api/mall/coupon/coupon-records/getCoupon/8221/1')).msg).toBe('优惠券不存在')
})
