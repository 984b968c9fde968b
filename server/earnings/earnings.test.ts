/*
 * Checks that the earnings shown in different places agree, that withdrawals are refused for the
 * right reason, and that people see only their own records and districts. Amounts are compared in
 * whole cents, because sums of decimal yuan could differ by a rounding error. The tests go through
 * the shop's requests alone and compare one answer with another, so they hold for other seeds as
 * long as the named roles, ids and the fixed withdrawal cases fit.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'
import { cents } from '../units'

const sum = (records: Record<string, string>[], field: string) =>
  records.reduce((all, one) => all + cents(one[field]!), 0)

// Four agents in different situations, so that the sums are tried on more than one course of
// earnings.
test.each(['agent', 'secondAgent', 'overdrawnAgent', 'lapsedAgent'])(
  'the figures of %s agree to the cent',
  async (role) => {
    const ask = await (await shop())(role)
    const data = async (path: string) => (await ask(`GET /api${path}`)).data
    const finance = await data('/user/finance/v2')
    const income = await data('/order/all/getAllAccountIncome?type=0')
    // Orders and cards are listed apart, but the totals they are compared with cover both.
    const shares = async (type: number) =>
      sum(
        [
          ...(await ask.all(`GET /api/finance/revenue/orders?type=${type}`)),
          ...(await ask.all(`GET /api/finance/revenue/cards?type=${type}`)),
        ],
        'performanceMoney',
      )
    const records = await ask.all('GET /api/finance/performance/bills')

    // Every movement together, in and out, must make up the present balance.
    expect(sum(records, 'amount')).toBe(cents(finance.performance))
    // Income so far takes in only the movements of these four types, so withdrawals don't lower
    // it.
    expect(
      sum(
        records.filter(({ type }: { type: number }) => [1, 5, 10, 13].includes(type)),
        'amount',
      ),
    ).toBe(cents(finance.accumulatedIncome))
    expect(await shares(1)).toBe(cents(income.performanceMoney))
    expect(await shares(2)).toBe(cents(await data('/finance/performance/pending')))
    // The frozen amount is made up of two types of shares; type 2 alone is the pending one checked
    // above.
    expect((await shares(2)) + (await shares(4))).toBe(cents(finance.performanceFrozen))
  },
)

const card = '6222021234567890123'
// Each row spoils one thing in an otherwise complete request. The overdrawn agent's is left as it
// is, since there the account is the reason.
test.each([
  ['agent', { payPwd: '000000' }, '支付密码错误'],
  ['agent', { receiverBankAccount: '6222020000000000000' }, '请选择本人绑定的银行卡'],
  ['agent', { amount: 9.99 }, '每次最少提现10元'],
  ['agent', { amount: 2680.51 }, '业绩不足或储值不足（储值大于等于零才可提现）'],
  ['overdrawnAgent', {}, '业绩不足或储值不足（储值大于等于零才可提现）'],
])('%s may not withdraw with %o', async (role, more, msg) => {
  const ask = await (await shop())(role)
  expect(
    await ask('POST /api/finance/performance/applies', {
      amount: 10,
      receiverBankAccount: card,
      payPwd: '123456',
      ...more,
    }),
  ).toMatchObject({ code: 1, msg })
})

// Another agent is refused a bill, a withdrawal and a district by id, and even a manager is
// refused a district that isn't theirs.
test('records and districts are only for whose they are', async () => {
  const as = await shop()
  const [other, manager] = [await as('secondAgent'), await as('districtManager')]
  for (const path of [
    '/finance/performance/bills/810001',
    '/finance/performance-withdraw-applies/info/730001',
    '/finance/taking/districtDetail?brandsId=10035&districtId=110',
  ])
    expect(await other(`GET /api${path}`), path).toMatchObject({ code: 1 })
  expect(await manager('GET /api/finance/taking/turnoverSummary?districtId=100')).toMatchObject({ code: 1 })

  // A district from the past remains visible, but only up to the end of the manager's time there.
  const [past] = (await manager('GET /api/user/user-area-manager-snapshot/historicDistrict')).data
  const records = await manager.all('GET /api/finance/taking/districtDetail?brandsId=10035&districtId=210')
  // Without this, an empty list would pass the next check and prove nothing.
  expect(records.length).toBeGreaterThan(0)
  expect(records.filter(({ createTime }: { createTime: string }) => createTime > past.endTime)).toEqual([])
  // The records must add up to the turnover kept in the snapshot.
  expect(sum(records, 'mountView')).toBe(cents(past.totalTurnover))
})
