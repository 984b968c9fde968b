// What the codes of the earnings' ledger are called.
import type { Option } from '@/features/wallet/options'

const NAMES: Record<number, string> = {
  1: '订单分佣',
  2: '转为储值',
  3: '提现',
  4: '推荐人奖励',
  5: '订单分佣退款',
  6: '人工修改',
  7: '提现失败退款',
  8: '收益调拨',
  9: '服务奖励',
  10: '开卡分佣',
  11: '服务奖励',
  12: '服务奖励退款',
  13: '开卡分佣退款',
  14: '服务奖励退款',
  15: '服务推荐分佣',
  16: '订单奖励',
  18: '开卡奖励',
  20: '订单奖励退款',
  22: '开卡奖励退款',
  24: '服务推荐奖励',
  25: '订单奖励补贴',
  26: '开卡奖励补贴',
  27: '服务推荐奖励补贴',
  28: '订单奖励补贴退款',
  29: '开卡奖励补贴退款',
  30: '服务推荐奖励补贴退款',
}
/** These count as a recommendation only with `businessType` 1. */
const SERVICES = [15, 24]
const NOT_OFFERED = [4, 7, 11, 14]

interface Typed {
  type: number
  businessType?: number
}

export const typeName = (type: number) => NAMES[type] ?? '其他'
/** Cards are activated, not sent. */
export const isOfCard = ({ type }: Typed) => typeName(type).startsWith('开卡')
export const ledgerTitle = ({ type, businessType }: Typed) =>
  SERVICES.includes(type) && businessType !== 1 ? '服务奖励' : typeName(type)
export const revenueTitle = (record: Typed) => (record.type === 5 ? '客户购物退款' : ledgerTitle(record))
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

export function remarkOf(type: number, amount: string) {
  if (type === 5 || (type === 1 && Number(amount) < 0)) return '订单退款，扣除收益'
  return { 2: '收益转为储值', 7: '提现审核未通过，退回已申请金额' }[type] ?? ''
}
/** An order stands behind such a movement. */
export const isPerformanceTypeAllowed = (type: number | string) => [1, 5, 8, 10].includes(Number(type))
