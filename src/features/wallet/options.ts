// The type filters of the ledgers; 0 asks for every type.

export interface Option {
  name: string
  value: number
}

const options = (names: Record<number, string>): Option[] =>
  Object.entries(names).map(([value, name]) => ({ name, value: Number(value) }))

/** Stored value. */
export const pointOption = options({
  0: '全部',
  1: '现金充值',
  2: '自购物扣除',
  3: '下级消费扣除',
  4: '业绩充值',
  5: '数据迁移',
  6: '自购物退款',
  7: '下级购物退款',
  8: '人工修改',
  9: '购买筑基卡扣除',
  10: '好友代付扣除',
  11: '好友代付退款',
  12: '开卡扣除',
  13: '开卡退款',
  14: '购买体检套餐',
  15: '体检套餐退款',
  16: '权益包支付',
  17: '权益包退款',
  18: '泓屿服务购买',
  19: '泓屿服务退款',
  20: '泓屿服务购买',
  21: '泓屿服务退款',
  22: '门诊预约物流费',
  23: '门诊预约物流费退款',
  24: '门店订单扣除',
  25: '门店订单退款',
  26: 'AI检测服务购买',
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

/** Stored value of ordinary members, who have no customers of their own. */
export const filterPointOption = pointOption.filter(({ value }) => ![3, 4, 5, 7].includes(value))

/** Performance. */
export const commissionOption = options({
  0: '全部',
  1: '下级购物收入',
  2: '转为储值',
  3: '提现',
  4: '推荐人奖励',
  5: '下级购物退款',
  6: '人工修改',
})

/** Points. */
export const scoreOption = options({
  0: '全部',
  1: '购物消费',
  2: '推荐奖励',
  3: '生日购物双倍积分',
  4: '人工修改',
  5: '数据迁移',
  6: '积分兑换扣除',
  7: '注册奖励',
  8: '积分兑换返还',
  9: '商品退款',
  10: '开卡',
  11: '权益包激活',
})
