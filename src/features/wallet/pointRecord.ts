/*
 * Turns a raw movement into display texts, naming its type through `pointOption` and falling back
 * to 其他 for a type not listed there.
 */
import type { PointRecord } from '@/api/payment'
import { pointOption } from './options'

/** A movement as lists and details show it. */
export function pointRecord({ type, amount, ...record }: PointRecord) {
  // Zero is no gain, so it gets no plus sign and the colour of a loss. A negative amount already
  // carries its sign.
  const gain = Number(amount) > 0
  return {
    ...record,
    display: pointOption.find(({ value }) => value === type)?.name ?? '其他',
    price: amount,
    amount: gain ? `+${amount}` : amount,
    amountColor: gain ? 'major' : 'danger',
    msg: record.balance && `余额 ${record.balance}`,
  }
}
