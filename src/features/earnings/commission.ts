// The older records of the earnings, as their list and their details show them.
import { EARNINGS, type CommissionRecord, type PaidOut, type Transfer } from '@/api/earnings'
import { WITHDRAWAL, type WithdrawApply } from '@/api/finance'
import { money } from '@/common/money'
import type { DetailOption, Fact } from '@/features/order/OrlConsumerDetail.vue'
import { commissionOption } from '@/features/wallet/options'
import type { IconName } from '@/kit/icons/icons'

const UNFINISHED = '订单未完成'
/**
 * By the record's `type`. `states` holds only the statuses that differ from the normal outcome:
 * for one not listed, the details fall back to `done`, while the list shows no message. `title`
 * overrides the name from the wallet's options.
 */
const KINDS: Record<number, { iconType?: IconName; title?: string; done: string; states?: Record<number, string> }> = {
  [EARNINGS.order]: { iconType: 'score', done: '奖励成功', states: { 1: UNFINISHED, 2: '储值不足扣除,超期未充值' } },
  [EARNINGS.toStoredValue]: { iconType: 'shopping-bag', title: '充值到储值', done: '充值成功' },
  [EARNINGS.withdrawn]: { iconType: 'withdraw', done: '提现成功', states: { 3: '提现待处理', 4: '提现审批拒绝' } },
  [EARNINGS.recommendation]: { iconType: 'present', done: '奖励成功', states: { 1: UNFINISHED } },
  [EARNINGS.orderRefunded]: { iconType: 'score', done: '退款成功' },
  [EARNINGS.byHand]: { done: '修改成功' },
}
/** `status` of a withdrawal in the list of earnings: refused. */
const REFUSED = 4
/**
 * The index is `userType`; 0, or none, gives an empty text.
 */
const USER_TYPES = ['', '总代', 'VIP客户', '普通会员']
const nameOf = (type: number) => commissionOption.find(({ value }) => value === type)?.name ?? '其他'

/**
 * A type that `KINDS` doesn't know still makes a row, without icon or message.
 */
export function commissionRecord({
  type,
  status,
  amount,
  createTime,
}: Pick<CommissionRecord, 'type' | 'status' | 'amount' | 'createTime'>) {
  // Zero is no gain: '12.50' becomes '+12.50' in the major colour, while '0.00' and '-0.50' stay
  // as they came, in the danger colour.
  const gain = Number(amount) > 0
  return {
    createTime,
    display: nameOf(type),
    iconType: KINDS[type]?.iconType,
    msg: KINDS[type]?.states?.[status],
    amount: gain ? `+${amount}` : amount,
    amountColor: gain ? 'major' : 'danger',
  }
}

/** `type` of what went out; the other is 2, moved to the stored value. */
const WITHDRAWN = 1

/** Rows by their labels; `false` leaves one out. */
const facts = (rows: Record<string, string | number | false | null | undefined>): Fact[] =>
  Object.entries(rows).flatMap(([key, value]) =>
    value === false ? [] : { key, value: value ?? '', copybtn: key.endsWith('单号') },
  )

export function commissionDetail(record: CommissionRecord): DetailOption {
  const { type, status, amount, createTime, orderGoods } = record
  const kind = KINDS[type]
  // Nothing more can be said of an unknown type than its amount and time.
  if (!kind) return { price: amount, items: facts({ 交易时间: createTime }) }
  // A share or its refund without an order id gets no order rows.
  const ofOrder = (type === EARNINGS.order || type === EARNINGS.orderRefunded) && !!record.orderId
  // The rows appear in the order of these keys. A spread `false` adds nothing, and a `false` value
  // drops its row, whereas a missing value keeps the row with an empty text. So '0.00' paid by
  // card leaves out 筑基卡支付, and the empty string for 订单商品 keeps that label. Labels ending in 单号 get
  // a copy button, so rewording one can take it away.
  const items = facts({
    交易状态: kind.states?.[status] ?? kind.done,
    交易时间: createTime,
    ...(ofOrder && {
      订单号: record.orderId,
      订单金额: record.totalMoney,
      筑基卡支付: Number(record.useFCardGoodsMoney) > 0 && record.useFCardGoodsMoney,
      会员类型: USER_TYPES[record.userType ?? 0],
      会员名: record.subordinateUserName,
      手机号: record.mobile,
      支付用户ID: record.lowerUserId,
    }),
    ...(type === EARNINGS.withdrawn && {
      拒绝理由: status === REFUSED && record.rejectReason,
      提现银行: record.receiverBankName,
      提现卡号: record.receiverBankAccount,
      提现户主: record.receiverName,
      提现时间: record.transferDate,
    }),
    备注: record.remark || '无备注',
    订单商品: ofOrder && '',
  })
  return { price: amount, type: kind.title ?? nameOf(type), items, products: orderGoods }
}

/**
 * `kind` alone decides how `data` is read; the casts check nothing, so the caller must pass the
 * kind that belongs to the record. It comes as text, hence the `Number`.
 */
export function outgoingDetail(kind: string, data: PaidOut | Transfer): DetailOption {
  const { amount: price, createTime } = data
  // Whatever isn't 1 is taken for a move to the stored value.
  if (Number(kind) !== WITHDRAWN) {
    const { status, remark } = data as Transfer
    return {
      price,
      type: '充值到储值',
      items: facts({
        交易状态: status === 0 ? '充值成功' : '失败',
        交易时间: createTime,
        备注: remark || '无',
      }),
    }
  }
  const record = data as PaidOut
  // A `tradeStatus` outside the table gives an empty state, not an error. The reason has a row
  // only for `refused`, with 无 when none was given; `failed` reads 已拒绝 and has no such row.
  const items = facts({
    交易状态: {
      [WITHDRAWAL.waiting]: '未处理',
      [WITHDRAWAL.approved]: '已审批',
      [WITHDRAWAL.transferred]: '已转账',
      [WITHDRAWAL.failed]: '已拒绝',
      [WITHDRAWAL.refused]: '提现审批拒绝',
    }[record.tradeStatus],
    交易时间: createTime,
    提现单号: record.id,
    提现银行: record.receiverBankName,
    提现账号: record.receiverBankAccount,
    提现户主: record.receiverName,
    拒绝理由: record.tradeStatus === WITHDRAWAL.refused && (record.rejectReason || '无'),
  })
  return { price, type: '提现', items }
}

/** Either way the money has come back. */
export const isReturned = ({ tradeStatus }: WithdrawApply) =>
  tradeStatus === WITHDRAWAL.failed || tradeStatus === WITHDRAWAL.refused
/**
 * A missing or empty amount goes to `money` as it is; turning it into a number first would make it
 * NaN or 0.
 */
export const unsigned = (amount?: string) => money(amount && Math.abs(Number(amount)))
/**
 * Shows only the last four characters of the account.
 */
export const paidTo = ({ receiverBankName, receiverBankAccount }: WithdrawApply) =>
  `提现到${receiverBankName}（${receiverBankAccount.slice(-4)}）`
