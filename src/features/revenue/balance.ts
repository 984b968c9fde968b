// The movements of a store's balance.
import type { BalanceEntry } from '@/api/revenue'
import { atKey, ofWindow } from '@/session/saved'

/** The entry that was tapped, for the detail page. */
export const tappedEntry = ofWindow<BalanceEntry | ''>('storeBalanceDetail', '', atKey('storeBalanceDetail', ''))

/**
 * Types left out here have neither name nor explanation. Some listed ones have a name alone, and
 * both lookups below answer an empty string for what is lacking.
 */
const KINDS: Record<number, [name: string, explanation?: string]> = {
  1: ['订单分佣', '客户在商城下单，门店所得的分佣'],
  2: ['转为储值'],
  3: ['提现'],
  5: ['客户购物退款'],
  6: ['人工修改'],
  7: ['提现失败退款'],
  8: ['收益调拨'],
  9: ['服务奖励', '门店完成服务所得的奖励'],
  10: ['开卡分佣', '门店为客户开卡所得的分佣'],
  11: ['服务奖励', '门店完成服务所得的奖励'],
  13: ['开卡分佣退款', '客户退卡，开卡分佣被扣回'],
  15: ['服务推荐分佣', '推荐客户使用服务所得的分佣'],
  16: ['订单奖励', '客户在本店消费，门店所得的奖励'],
  18: ['开卡奖励', '客户在本店开卡，门店所得的奖励'],
  20: ['订单奖励退款'],
  22: ['开卡奖励退款', '客户退卡，开卡奖励被扣回'],
  24: ['服务推荐奖励', '本店的卡片在其他门店使用，本店所得的奖励'],
  25: ['订单奖励补贴', '平台在订单奖励之外发放的补贴'],
  26: ['开卡奖励补贴', '平台在开卡奖励之外发放的补贴'],
  27: ['服务推荐奖励补贴', '平台在服务推荐奖励之外发放的补贴'],
  28: ['订单奖励补贴退款', '订单退款，补贴被扣回'],
  29: ['开卡奖励补贴退款', '客户退卡，补贴被扣回'],
  30: ['服务推荐奖励补贴退款', '服务退款，补贴被扣回'],
}
const SERVICE_REWARD = 9
const REFERRALS = [15, 24]

export const kindName = (type: number) => KINDS[type]?.[0] ?? ''
/**
 * A referral with businessType 0 borrows the explanation of type 9, while kindName still gives its
 * own name. So type 15 with '0' reads '门店完成服务所得的奖励', and with '1' '推荐客户使用服务所得的分佣'.
 */
export const entryExplanation = ({ type, businessType }: Pick<BalanceEntry, 'type' | 'businessType'>) =>
  KINDS[REFERRALS.includes(type) && Number(businessType) === 0 ? SERVICE_REWARD : type]?.[1] ?? ''
