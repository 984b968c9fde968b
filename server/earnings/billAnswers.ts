// The movements of the earnings, as the older records and as bills.
import * as api from '@/api/earnings'
import { WITHDRAWAL } from '@/api/finance'
import { answer, refuse } from '../answer'
import { gradeOf } from '../brands/standings'
import { paged } from '../paged'
import { control, records } from '../subject'
import { timeText, within, yuan } from '../units'
import type { Entry } from '../wallet/ledger'
import type { World } from '../world'
import { sharesOf, TYPES } from './shares'
import { allWithdrawals, checkPassword, movement, movements, withdrawalRecord } from './withdrawals'

/**
 * `orderId` names a withdrawal only for these two types. For others it may be a sale's id, so it
 * isn't looked up here.
 */
const withdrawalOf = (world: World, { type, orderId }: Entry) =>
  type === api.EARNINGS.withdrawn || type === api.EARNINGS.withdrawalFailed
    ? allWithdrawals(world).find(({ id }) => id === orderId)
    : undefined
/**
 * The type has to fit as well as the sale, because movements of other types can carry the same id.
 */
const shareOf = (world: World, { type, orderId }: Entry) =>
  sharesOf(world, world.user).find(({ sale }) => sale.id === orderId && Object.values(TYPES[sale.kind]).includes(type))

/** The older records know six kinds; every later type counts as the nearest of them. */
function kindOf({ type, amount }: Entry) {
  const { order, recommendation, orderRefunded, byHand, withdrawalFailed, transfer, card } = api.EARNINGS
  // Types up to `byHand` are the older kinds themselves, so this relies on the later ones having
  // higher numbers.
  if (type <= byHand) return type
  if (type === withdrawalFailed || type === transfer) return byHand
  // Has to follow the line above: a transfer counts as `byHand` whatever its sign, and only what
  // remains is judged by it.
  if (amount < 0) return orderRefunded
  return type === card ? order : recommendation
}

/**
 * Builds one of three shapes: a withdrawal with its bank details, a share with its sale and buyer,
 * or just the common fields when neither is found.
 */
function commissionRecord(world: World, entry: Entry): api.CommissionRecord {
  const { id, amount, at, type } = entry
  const record = {
    id,
    type: kindOf(entry),
    status: 0,
    amount: yuan(amount),
    createTime: timeText(at),
    remark: type === api.EARNINGS.withdrawalFailed ? '提现失败退款' : '',
  }
  // A failed withdrawal's repayment is left out on purpose of the test for `withdrawn`; it shows
  // only its remark.
  const withdrawal = type === api.EARNINGS.withdrawn && withdrawalOf(world, entry)
  if (withdrawal) {
    const { receiverBankName, receiverBankAccount, receiverName, rejectReason, handleTime } =
      withdrawalRecord(withdrawal)
    // A transferred withdrawal has status 0, one at `failed` or a higher number 4, and one still
    // under way 3. The transfer date is filled only for the first.
    const done = withdrawal.status === WITHDRAWAL.transferred
    return {
      ...record,
      status: done ? 0 : withdrawal.status >= WITHDRAWAL.failed ? 4 : 3,
      receiverBankName,
      receiverBankAccount,
      receiverName,
      rejectReason,
      transferDate: done ? handleTime : null,
    }
  }
  const sale = shareOf(world, entry)?.sale
  if (!sale) return record
  // The buyer may be unknown, and then name and phone are left undefined.
  const buyer = world.userById(sale.buyerId)
  return {
    ...record,
    orderId: sale.id,
    totalMoney: yuan(sale.total),
    userType: gradeOf(buyer, sale.brandId),
    subordinateUserName: buyer?.nickName,
    mobile: buyer?.phone,
    lowerUserId: sale.buyerId,
    useFCardGoodsMoney: yuan(sale.byCard),
    orderGoods: sale.goods(),
  }
}

answer(api.fetchCommisionList, ({ type, page, limit }, world) => {
  // Filters by the older kind, the same that the record shows. Type 0 or none lets everything
  // through.
  const found = paged(
    movements(world).filter((entry) => !Number(type) || kindOf(entry) === Number(type)),
    page,
    limit,
  )
  // Records are built after paging, so sales and withdrawals are looked up for one page only.
  return { ...found, records: found.records.map((entry) => commissionRecord(world, entry)) }
})
answer(api.getCommissionDetail, ({ id }, world) => commissionRecord(world, movement(world, id)))

/**
 * Unlike the older records, bills are filtered by the entry's exact type.
 */
const bills = (world: World, type: number | string, startTime: string, endTime: string) =>
  movements(world).filter(
    (entry) => (!Number(type) || entry.type === Number(type)) && within(entry.at, startTime, endTime),
  )

answer(api.financePerformance, ({ type, startTime, endTime, page, limit }, world) => {
  const all = bills(world, type, startTime, endTime)
  const found = paged(all, page, limit)
  function record(entry: Entry): api.BillRecord {
    const time = timeText(entry.at)
    // With a start date the totals cover everything that was found; without one, the entries of
    // the same month, matched by the first seven characters of the time. Both draw on `all`, so
    // totals don't change from page to page.
    const together = startTime ? all : all.filter(({ at }) => timeText(at).startsWith(time.slice(0, 7)))
    // Adds up one sign only: of 500, -200 and 300 cents, income gets 800 and `expand` gets -200.
    const sum = (sign: number) =>
      yuan(together.reduce((total, { amount }) => total + (Math.sign(amount) === sign ? amount : 0), 0))
    return {
      id: entry.id,
      type: entry.type,
      businessType: 1,
      amount: yuan(entry.amount),
      status: 0,
      createTime: time,
      updateTime: time,
      income: sum(1),
      expand: sum(-1),
      ifBack: entry.type === api.EARNINGS.withdrawn ? 1 : 0,
      withdrawApplyId: withdrawalOf(world, entry)?.id ?? null,
    }
  }
  return { ...found, records: found.records.map(record) }
})
// Counts all the caller's movements, with no filter by type or date.
answer(api.newPageCount, (_, world) => movements(world).length)
answer(api.getPerformanceDetail, ({ id }, world) => {
  const entry = movement(world, id)
  const share = shareOf(world, entry)
  const withdrawal = withdrawalOf(world, entry)
  return {
    userId: entry.userId,
    orderId: share?.sale.id ?? null,
    withdrawApplyId: withdrawal?.id ?? null,
    receiverBankAccount: withdrawal?.card.bankAccount ?? '',
  }
})

/** No mail leaves this shop: it keeps what it would have sent. */
const mailed = records(
  'mailedBills',
  (): { userId: string; email: string; startTime: string; endTime: string; rows: number }[] => [],
)
answer(api.sendBill, ({ type, startTime, endTime, email, payPwd }, world) => {
  // The password comes first, so a wrong one is reported before any other mistake in the request.
  checkPassword(world.user, payPwd)
  if (!/^\S+@\S+\.\S+$/.test(email)) refuse('邮箱格式不正确')
  // Written as a negated <= so that a missing end date is refused too: comparing with undefined is
  // false, and `startTime > endTime` would let it through.
  if (!startTime || !(startTime <= endTime)) refuse('开始日期不能大于结束日期')
  // Keeps the number of bills at the time of asking, not the bills themselves.
  mailed(world).push({
    userId: world.user.id,
    email,
    startTime,
    endTime,
    rows: bills(world, type, startTime, endTime).length,
  })
})
control('mailed-bills', (_, world) => mailed(world))
