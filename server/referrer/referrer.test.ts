/*
 * Runs the change of a referrer through the requests a page would send, against the seeded people
 * and applications. The first two tests look at refusals, when asking and when deciding; the other
 * two move the clock on so that reviews pass by themselves, then look at the teams or statuses
 * that result.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const enter = async (user: string) => (await shop())(user)

// Each row meets a different check, four from unfit and three from hindrance. person5 and person6
// depend on the seeded applications: one still open, one changed within the year.
test.each([
  ['vipWithTeam', '140000603', '不能选择自己作为推荐人'],
  ['vipWithTeam', USER.agent, '新推荐人不能与原推荐人相同'],
  ['vipWithTeam', '140000623', '不能选择自己团队中的成员作为推荐人'],
  ['vipWithTeam', '140000605', '该用户暂无推荐权限，请更换推荐人'],
  ['person5', '140000601', '您已有审核中的推荐人修改申请'],
  ['person6', '140000601', '距离上次修改推荐人未满一年，暂不能修改'],
  ['earlyAgent', '140000601', '总代不能修改推荐人'],
])('%s may not move to %s', async (user, newRefereeId, msg) => {
  const ask = await enter(user)
  const sent = { brandsId: 10001, newRefereeId, customModifyReason: '搬家', detail: '搬家' }
  expect(await ask('POST /api/user/saveUpdateRefereeApply', sent)).toMatchObject({ code: 1, msg })
})

test("only the step's superior decides, and only once", async () => {
  const ask = await enter('agent')
  const agree = async (applyId: number) =>
    (await ask('POST /api/user/apply/audit', { applyId, auditType: 0, remark: '', img: '' })).code
  // 8107 still waits for the platform, so the superior is refused. Agreeing to 8106 passes it on,
  // which makes the second try fail.
  expect([await agree(8107), await agree(8106), await agree(8106)]).toEqual([1, 0, 1])
})

test('a member moves with his team, in that brand alone', async () => {
  const ask = await enter('secondAgent')
  const size = async (brandId: number) =>
    (await ask(`GET /api/user/userInfo?userId=140000601&brandId=${brandId}`)).data.memberCount
  const before = await size(10001)
  await ask('POST /api/user/proxySaveUpdateRefereeApply', {
    brandsId: 10035,
    applyUserId: '140000603',
    customModifyReason: '搬家',
    detail: '搬家',
  })
  // One day for the platform, three for the old superior and one for the final review make five;
  // the new superior's turn drops out because she submitted it herself. The extra minute gets past
  // the last deadline.
  await ask('POST /dev/clock', { minutes: 5 * 24 * 60 + 1 })
  expect(await size(10035)).toBe(before + 14)
  expect((await ask('GET /api/user/userInfo?userId=140000603&brandId=10001')).data.isMyTeam).toBe(0)
})

test("two who ask for each other don't end in a circle", async () => {
  const as = await shop()
  const [one, other] = await Promise.all([as('person7'), as('person9')])
  const words = { brandsId: 10001, customModifyReason: '搬家', detail: '搬家' }
  await one('POST /api/user/saveUpdateRefereeApply', { ...words, newRefereeId: '140000009' })
  await other('POST /api/user/saveUpdateRefereeApply', { ...words, newRefereeId: '140000007' })
  // The longest way takes eight days, so both have ended by then.
  await one('POST /dev/clock', { minutes: 9 * 24 * 60 })
  const ends = []
  for (const user of ['person7', 'person9'])
    ends.push((await (await as(user))('GET /api/user/v2/getRefereeAndSuperiorUser/10001')).data.applyStatus)
  // Sorted, so it doesn't matter which of the two went through: the later one finds its new
  // referrer below the applicant and ends at 80.
  expect(ends.sort()).toEqual([70, 80])
})
