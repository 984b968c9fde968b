// Earnings leave the account: to a bank card, or into the stored value.
import { EARNINGS, getWithdrawal, getWithdrawaldetailsInfo } from '@/api/earnings'
import * as api from '@/api/finance'
import { BALANCE } from '@/api/payment'
import type { BankCard } from '@/api/user'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { ASSETS, NEWS, tell } from '../messages/tell'
import { paged } from '../paged'
import { control, records } from '../subject'
import { cents, timeText, yuan } from '../units'
import { allEntries, book } from '../wallet/ledger'
import type { World } from '../world'

/**
 * `amount` is a positive number of cents; the minus sign appears in withdrawalRecord and in the
 * ledger entry. `handledAt` stays null and `why` empty until the control below moves the
 * withdrawal on.
 */
export interface Withdrawal {
  id: string
  userId: string
  amount: number
  card: BankCard
  status: number
  at: number
  handledAt: number | null
  why: string
}
/**
 * In milliseconds, like world.now().
 */
const REPEAT = 3000

/** The newest first. */
export const allWithdrawals = records('withdrawals', (): Withdrawal[] => [])
const own = (world: World) => allWithdrawals(world).filter(({ userId }) => userId === world.user.id)
/**
 * It searches the user's own withdrawals, so somebody else's id gets the same refusal as an
 * unknown one. Ids here are text, hence String(id).
 */
const find = (world: World, id: number | string) =>
  own(world).find((one) => one.id === String(id)) ?? refuse('提现记录不存在')

/**
 * Shown as money going out: a stored 5000 goes through yuan as -5000.
 */
export const withdrawalRecord = ({ id, amount, card, status, at, handledAt, why }: Withdrawal) => ({
  id,
  amount: yuan(-amount),
  receiverBankName: card.bankName,
  receiverBankAccount: card.bankAccount,
  receiverName: card.realName,
  createTime: timeText(at),
  tradeStatus: status,
  handleTime: handledAt ? timeText(handledAt) : null,
  rejectReason: why,
})

/** The movements of the user's earnings, the newest first. */
export const movements = (world: World) =>
  allEntries(world)
    .filter(({ userId, account }) => userId === world.user.id && account === 'earnings')
    .sort((a, b) => b.at - a.at)
/**
 * Ledger ids are compared as numbers, unlike the text ids of withdrawals.
 */
export const movement = (world: World, id: number | string) =>
  movements(world).find((one) => one.id === Number(id)) ?? refuse('记录不存在')

/**
 * An account with no payment password set is refused whatever is given, an empty string included.
 * String() lets a password sent as a number match.
 */
export function checkPassword({ payPassword }: User, given: string) {
  if (!payPassword || String(given) !== payPassword) refuse('支付密码错误')
}

/** A browser sends a request again by itself when the line breaks before the answer. Nobody types a password as fast. */
function refuseRepeat(world: World, type: number, amount: number) {
  // The ledger keeps outgoing sums negative, so 5000 is looked for as -5000 of the same type. An
  // entry 2999 ms old refuses the request, one 3000 ms old does not. It has to run before book, or
  // it would find the entry just made.
  if (movements(world).some((one) => one.type === type && one.amount === -amount && world.now() - one.at < REPEAT))
    refuse('请勿重复提交')
}

// All refusals come before the first write, so a refused request leaves neither a record nor a
// ledger entry.
answer(api.withdrawEarnings, ({ amount, receiverBankAccount, payPwd }, world) => {
  const { user } = world
  checkPassword(user, payPwd)
  const card =
    user.bankCards.find(({ bankAccount }) => bankAccount === receiverBankAccount) ?? refuse('请选择本人绑定的银行卡')
  const asked = cents(amount)
  // Written as a negation so that NaN, from an amount that is no number, is refused too; `asked <
  // cents(10)` would let it through.
  if (!(asked >= cents(10))) refuse('每次最少提现10元')
  // A negative stored value blocks the withdrawal even when the earnings would cover it.
  if (asked > user.earnings || user.balance < 0) refuse('业绩不足或储值不足（储值大于等于零才可提现）')
  refuseRepeat(world, EARNINGS.withdrawn, asked)
  // The same id goes on the record and on its ledger entry, and ties the two together.
  const id = String(world.next('withdrawal', 730101))
  allWithdrawals(world).unshift({
    id,
    userId: user.id,
    amount: asked,
    card,
    status: api.WITHDRAWAL.waiting,
    at: world.now(),
    handledAt: null,
    why: '',
  })
  // The earnings go down at the request, not at the transfer, so the same money cannot be asked
  // for twice while the first request waits. A refusal books it back.
  book(world, user, 'earnings', -asked, EARNINGS.withdrawn, id)
})

answer(api.recharge_money, ({ userId, amount, payPwd }, world) => {
  const { user } = world
  if (String(userId) !== user.id) refuse('只能转入本人的储值')
  checkPassword(user, payPwd)
  const moved = cents(amount)
  // NaN, zero and negative sums fail the first test; a negative one would otherwise turn the
  // transfer round, from stored value to earnings.
  if (!(moved > 0) || moved > user.earnings) refuse('业绩转储值失败')
  refuseRepeat(world, EARNINGS.toStoredValue, moved)
  // Two entries of equal size and opposite sign; one without the other would lose or create money.
  book(world, user, 'earnings', -moved, EARNINGS.toStoredValue)
  book(world, user, 'balance', moved, BALANCE.fromEarnings)
})

answer(api.getWithdrawals, ({ page, limit }, world) => paged(own(world).map(withdrawalRecord), page, limit))
answer(api.withdrawDetails, ({ id }, world) => withdrawalRecord(find(world, id)))
// The completed sum counts transferred withdrawals alone. Those waiting or approved have already
// left `earnings`, so they show in neither figure.
answer(getWithdrawal, (_, world) => ({
  performance: yuan(world.user.earnings),
  completePerformance: yuan(
    own(world).reduce((sum, { status, amount }) => sum + (status === api.WITHDRAWAL.transferred ? amount : 0), 0),
  ),
}))
// Type 1 takes `id` as a withdrawal's; any other type takes it as a ledger entry's, and then a
// movement other than a transfer to stored value counts as not found.
answer(getWithdrawaldetailsInfo, ({ id, type }, world) => {
  if (Number(type) === 1) return withdrawalRecord(find(world, id))
  const { amount, at, type: kind } = movement(world, id)
  if (kind !== EARNINGS.toStoredValue) refuse('记录不存在')
  return { amount: yuan(amount), status: 0, createTime: timeText(at), remark: '' }
})

const STEPS = {
  approved: api.WITHDRAWAL.approved,
  transferred: api.WITHDRAWAL.transferred,
  refused: api.WITHDRAWAL.failed,
}
control(
  'withdrawal',
  ({ id, to, why = '收款账户信息有误' }: { id?: string; to: keyof typeof STEPS; why?: string }, world) => {
    // Without an id the newest withdrawal is taken, as the list has the newest first.
    const one = allWithdrawals(world).find((each) => !id || each.id === String(id))
    // This leans on the order of the status numbers: whatever lies above `approved` is closed,
    // which keeps a refused withdrawal from being paid back a second time.
    if (!one || one.status > api.WITHDRAWAL.approved || !(to in STEPS))
      refuse('no such withdrawal, or not at this point')
    const user = world.userById(one.userId)!
    const money = `¥${yuan(one.amount)}`
    one.status = STEPS[to]
    one.handledAt = world.now()
    if (to === 'transferred')
      tell(world, user, ASSETS, NEWS.withdrawn, {
        title: '提现成功',
        content: `您申请提现的${money}已转入${one.card.bankName}`,
      })
    if (to === 'refused') {
      one.why = why
      // Gives back exactly what the request took, under the same id.
      book(world, user, 'earnings', one.amount, EARNINGS.withdrawalFailed, one.id)
      tell(world, user, ASSETS, NEWS.withdrawalFailed, {
        title: '提现失败',
        content: `${money}已退回可提现余额。`,
        about: { assetNewsVO: { rejectReason: why } },
      })
    }
    return { status: one.status }
  },
)
