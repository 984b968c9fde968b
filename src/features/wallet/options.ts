// The type filters of the ledgers; 0 asks for every type.
import { EARNINGS } from '@/api/earnings'
import { BALANCE } from '@/api/payment'
import { POINTS } from '@/api/points'

/**
 * What a ledger's filter offers: the text to show and the type to ask for.
 */
export interface Option {
  name: string
  value: number
}

/**
 * Keys of an object are texts, so they are turned back into numbers, which lets `value` be
 * compared strictly with a record's type. Keys that are whole numbers are listed in ascending
 * order however they were written, so 0 comes first and moving a line in a table doesn't move the
 * option.
 */
const options = (names: Record<number, string>): Option[] =>
  Object.entries(names).map(([value, name]) => ({ name, value: Number(value) }))

/** Stored value. */
export const pointOption = options({
  0: '全部',
  [BALANCE.topUp]: '现金充值',
  [BALANCE.purchase]: '自购物扣除',
  [BALANCE.customerPurchase]: '下级消费扣除',
  [BALANCE.fromEarnings]: '业绩充值',
  [BALANCE.carriedOver]: '数据迁移',
  [BALANCE.refund]: '自购物退款',
  [BALANCE.customerRefund]: '下级购物退款',
  8: '人工修改',
  [BALANCE.foundationCard]: '购买筑基卡扣除',
  10: '好友代付扣除',
  11: '好友代付退款',
  [BALANCE.card]: '开卡扣除',
  13: '开卡退款',
  [BALANCE.examination]: '购买体检套餐',
  15: '体检套餐退款',
  16: '权益包支付',
  17: '权益包退款',
  18: '泓屿服务购买',
  19: '泓屿服务退款',
  20: '泓屿服务购买',
  21: '泓屿服务退款',
  [BALANCE.clinicVisit]: '门诊预约物流费',
  23: '门诊预约物流费退款',
  [BALANCE.storeOrder]: '门店订单扣除',
  25: '门店订单退款',
  [BALANCE.detection]: 'AI检测服务购买',
  27: 'AI检测服务退款',
  30: '泓屿医疗挂号付款',
  31: '泓屿医疗挂号付款退款',
  32: '泓屿医疗挂号代付',
  33: '泓屿医疗挂号代付退款',
  34: '泓屿医疗处方付款',
  35: '泓屿医疗处方付款退款',
  36: '泓屿医疗处方代付',
  37: '泓屿医疗处方代付退款',
})

/**
 * Typed as plain numbers so that `includes` accepts any option's value. These types are dropped
 * only from the members' filter; `pointOption` keeps them, and `pointRecord` still finds their
 * names there.
 */
const OF_AGENTS: number[] = [
  BALANCE.customerPurchase,
  BALANCE.fromEarnings,
  BALANCE.carriedOver,
  BALANCE.customerRefund,
]
/** Stored value of ordinary members, who have no customers of their own. */
export const filterPointOption = pointOption.filter(({ value }) => !OF_AGENTS.includes(value))

/** Performance. */
export const commissionOption = options({
  0: '全部',
  [EARNINGS.order]: '下级购物收入',
  [EARNINGS.toStoredValue]: '转为储值',
  [EARNINGS.withdrawn]: '提现',
  [EARNINGS.recommendation]: '推荐人奖励',
  [EARNINGS.orderRefunded]: '下级购物退款',
  [EARNINGS.byHand]: '人工修改',
})

/** Points. */
export const scoreOption = options({
  0: '全部',
  [POINTS.purchase]: '购物消费',
  [POINTS.recommendation]: '推荐奖励',
  [POINTS.birthday]: '生日购物双倍积分',
  [POINTS.byHand]: '人工修改',
  [POINTS.carriedOver]: '数据迁移',
  [POINTS.exchange]: '积分兑换扣除',
  [POINTS.welcome]: '注册奖励',
  [POINTS.exchangeReturned]: '积分兑换返还',
  [POINTS.refund]: '商品退款',
  [POINTS.card]: '开卡',
  [POINTS.package]: '权益包激活',
})
