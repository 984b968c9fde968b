import { mul, round, sub } from '@/common/money'

export type DiscountType = 'amount' | 'rate'

/** The price after an amount off or a rate in tenths, always from the original; or what is wrong with the input. */
export function changedPrice(
  originalPrice: number,
  type: DiscountType,
  typed: string,
): { errTip: string } | { afterMoney: number; discountMoney: number } {
  const amount = Number(typed)
  if (!typed) return { errTip: `请填写减价${type === 'amount' ? '金额' : '折扣'}` }
  if (type === 'amount' && !(amount >= 0.01 && amount < originalPrice))
    return { errTip: `请输入0.01~${sub(originalPrice, 0.01)}之间的价格` }
  const afterMoney = round(type === 'amount' ? sub(originalPrice, amount) : mul(mul(originalPrice, amount), 0.1))
  if (type === 'rate' && !(amount >= 0.01 && amount <= 9.99 && afterMoney >= 0.01))
    return { errTip: '请输入0.01~9.99数字' }
  return { afterMoney, discountMoney: round(sub(originalPrice, afterMoney)) }
}
