/*
 * Shows a store its earnings as totals, filtered records, single details and a ledger of credits
 * and refunds. Each call works the incomes out afresh through `incomesOf` for the store that
 * `ownStore` yields, so there is no balance to keep in step. Amounts stay in cents while they are
 * added up and pass through `yuan` last.
 */
import * as api from '@/api/revenue'
import { INCOME, INCOME_FILTER } from '@/api/revenue'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { ownStore } from '../storeCustomers/customers'
import { timeText, yuan } from '../units'
import type { World } from '../world'
import { incomesOf, KIND, shareOf, statusOf, type Income } from './incomes'

/**
 * An order's number alone doesn't tell its kind of income, so the id puts the type in front.
 * `storeIncomeDetail` finds a record by building the same ids again.
 */
const incomeRecord = (income: Income): api.IncomeRecord => ({
  ...income.facts,
  id: `${income.type}${income.orderId}`,
  type: income.type,
  status: statusOf(income),
  amount: yuan(shareOf(income)),
  createTime: timeText(income.paidAt),
})
const incomes = (world: World, storeId?: string | number) => incomesOf(world, ownStore(world, storeId).id)
const sum = (amounts: number[]) => yuan(amounts.reduce((total, amount) => total + amount, 0))
const totalOf = (all: Income[], status: number) => sum(all.filter((one) => statusOf(one) === status).map(shareOf))

// Void incomes are in neither sum.
answer(api.storeAllAccountIncome, ({ storeId }, world) => {
  const all = incomes(world, storeId)
  return { performanceMoney: totalOf(all, INCOME.credited), performanceWaitMoney: totalOf(all, INCOME.waiting) }
})
const ASKED: Record<number, number> = {
  [INCOME_FILTER.waiting]: INCOME.waiting,
  [INCOME_FILTER.credited]: INCOME.credited,
  [INCOME_FILTER.void]: INCOME.void,
}
// A missing type or 0 lists everything; a type that `ASKED` doesn't know matches no status and
// gives an empty list.
answer(api.storeRecordsList, ({ type, storeId }, world) =>
  incomes(world, storeId)
    .map(incomeRecord)
    .filter(({ status }) => !Number(type) || status === ASKED[Number(type)]),
)
answer(
  api.storeIncomeDetail,
  ({ id, storeId }, world) =>
    incomes(world, storeId)
      .map(incomeRecord)
      .find((one) => one.id === id) ?? refuse('营收记录不存在'),
)

/**
 * The ledger types for what is taken back: a card sale credited as 18 with 10000 is followed by a
 * line of type 22 with -10000.
 */
const TAKEN_BACK = { [KIND.cardCommission]: 13, [KIND.card]: 22, [KIND.order]: 20 }
/** What was credited, and what a refund took back afterwards; the newest first. */
const ledger = (all: Income[]) =>
  all
    .flatMap((income) => {
      const { type, orderId, title, creditedAt, voidAt } = income
      // What was voided before it was credited leaves no line at all.
      if (!creditedAt) return []
      const credit = { type, orderId, remark: title, at: creditedAt, amount: shareOf(income) }
      // The later line comes first, and the stable sort below keeps it there when both have the
      // same time.
      return voidAt ? [{ ...credit, type: TAKEN_BACK[type]!, at: voidAt, amount: -credit.amount }, credit] : [credit]
    })
    .sort((a, b) => b.at - a.at)

answer(api.storeFund, (_, world) => {
  // In the ledger a refunded income adds up to nothing, so the sum is what the store has left.
  const all = incomes(world)
  return { performance: sum(ledger(all).map(({ amount }) => amount)), awaitPerformance: totalOf(all, INCOME.waiting) }
})
answer(api.balanceList, ({ page, limit }, world) => {
  const lines = ledger(incomes(world))
  const monthOf = (at: number) => timeText(at).slice(0, 7)
  const found = paged(lines, page, limit)
  return {
    ...found,
    records: found.records.map(({ at, amount, ...line }) => {
      // Totals are taken from the whole ledger, not from the page, so a month split over two pages
      // shows the same on both. A credit of 500 and a refund of 200 give an income of 500 and an
      // expense of 200, both in cents before `yuan`.
      const month = lines.filter((other) => monthOf(other.at) === monthOf(at))
      return {
        ...line,
        businessType: Number(line.type === KIND.referral),
        amount: yuan(amount),
        createTime: timeText(at),
        income: sum(month.map((one) => Math.max(0, one.amount))),
        expand: sum(month.map((one) => Math.max(0, -one.amount))),
      }
    }),
  }
})
