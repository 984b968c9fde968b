// What the codes of the earnings' ledger are called.
import { EARNINGS } from '@/api/earnings'
import type { Option } from '@/features/wallet/options'

/**
 * Several codes share a name: 9 and 11, as well as 12 and 14. A code added here also turns up in
 * `conditionList` unless `NOT_OFFERED` names it.
 */
const NAMES: Record<number, string> = {
  [EARNINGS.order]: '订单分佣',
  [EARNINGS.toStoredValue]: '转为储值',
  [EARNINGS.withdrawn]: '提现',
  [EARNINGS.recommendation]: '推荐人奖励',
  [EARNINGS.orderRefunded]: '订单分佣退款',
  [EARNINGS.byHand]: '人工修改',
  [EARNINGS.withdrawalFailed]: '提现失败退款',
  [EARNINGS.transfer]: '收益调拨',
  9: '服务奖励',
  [EARNINGS.card]: '开卡分佣',
  11: '服务奖励',
  12: '服务奖励退款',
  [EARNINGS.cardRefunded]: '开卡分佣退款',
  14: '服务奖励退款',
  [EARNINGS.service]: '服务推荐分佣',
  [EARNINGS.reward]: '订单奖励',
  18: '开卡奖励',
  [EARNINGS.rewardRefunded]: '订单奖励退款',
  22: '开卡奖励退款',
  [EARNINGS.serviceReferral]: '服务推荐奖励',
  25: '订单奖励补贴',
  26: '开卡奖励补贴',
  27: '服务推荐奖励补贴',
  28: '订单奖励补贴退款',
  29: '开卡奖励补贴退款',
  30: '服务推荐奖励补贴退款',
}
/** These count as a recommendation only with `businessType` 1. */
const SERVICES: number[] = [EARNINGS.service, EARNINGS.serviceReferral]
/**
 * Left out of the filter, though records with these codes still get their names. Without 11 and
 * 14, 服务奖励 and 服务奖励退款 are offered once each.
 */
const NOT_OFFERED: number[] = [EARNINGS.recommendation, EARNINGS.withdrawalFailed, 11, 14]

interface Typed {
  type: number
  businessType?: number
}

export const typeName = (type: number) => NAMES[type] ?? '其他'
/** Cards are activated, not sent. */
const OF_CARDS: number[] = [EARNINGS.card, EARNINGS.cardRefunded, 18, 22, 26, 29]
export const isOfCard = ({ type }: Typed) => OF_CARDS.includes(type)
/**
 * For the two service codes the name depends on `businessType`: 15 with 1 is 服务推荐分佣, 15 with 2 or
 * with none is 服务奖励.
 */
export const ledgerTitle = ({ type, businessType }: Typed) =>
  SERVICES.includes(type) && businessType !== 1 ? '服务奖励' : typeName(type)
/**
 * Differs from the ledger's title for the refund of an order alone.
 */
export const revenueTitle = (record: Typed) =>
  record.type === EARNINGS.orderRefunded ? '客户购物退款' : ledgerTitle(record)
/**
 * A service record with status 0 goes by its last update; everything else by its creation.
 */
export const ledgerTime = ({
  type,
  status,
  createTime,
  updateTime,
}: Typed & { status: number; createTime: string; updateTime: string }) =>
  SERVICES.includes(type) && status === 0 ? updateTime : createTime

/** The type filter; 0 asks for all. */
export const conditionList: Option[] = [
  { name: '全部', value: 0 },
  ...Object.entries(NAMES)
    .map(([code, name]) => ({ name, value: Number(code) }))
    .filter(({ value }) => !NOT_OFFERED.includes(value)),
]

/**
 * Without an amount the default '' counts as 0, which isn't negative, so a plain share gets no
 * remark.
 */
export function earningsRemark(type: number, amount = '') {
  // A share turned negative, such as type 1 with '-5.00', is worded like a refund.
  if (type === EARNINGS.orderRefunded || (type === EARNINGS.order && Number(amount) < 0)) return '订单退款，扣除收益'
  if (type === EARNINGS.toStoredValue) return '收益转为储值'
  return type === EARNINGS.withdrawalFailed ? '提现审核未通过，退回已申请金额' : ''
}
/** An order stands behind such a movement. */
const OF_ORDERS: number[] = [EARNINGS.order, EARNINGS.orderRefunded, EARNINGS.transfer, EARNINGS.card]
/**
 * `includes` compares strictly, so a code that comes as text, '1', must become a number first.
 */
export const isPerformanceTypeAllowed = (type: number | string) => OF_ORDERS.includes(Number(type))
