// What can't be ordered like this, and what the buyer may answer.
import { TO_COME } from '@/api/goods'
import { purchaseLimit, type LimitedGoods } from '@/features/goods/purchaseLimit'

/** The answers to "these goods can't be had like this". */
export const ANSWER = { close: 1, back: 2, orderOthers: 3, goOn: 4 } as const
export type Answer = (typeof ANSWER)[keyof typeof ANSWER]

/** What can still be ordered. */
export const othersThan = <T extends { skuCode?: string }>(
  refused: readonly { skuCode?: string }[],
  lines: readonly T[],
) => lines.filter((line) => !refused.some(({ skuCode }) => skuCode === line.skuCode))

interface Refused extends LimitedGoods {
  amount: number
  /** Not for this buyer's grade. */ isBuy?: boolean
  /** 1: sold from a certain time on. */ saleType?: number
}

/** Lines that the server refused, by reason, as PurchaseLimitGroups shows them. */
export function refusedLines<T extends Refused>(lines: readonly T[]) {
  const limitgrade = lines.filter(({ isBuy }) => isBuy)
  const limited = lines.flatMap((line) => {
    const limit = line.isBuy ? undefined : purchaseLimit(line)
    return limit ? [{ line, tooMany: line.amount > limit.left }] : []
  })
  return {
    limitgrade,
    limitamount: limited.filter(({ tooMany }) => tooMany).map(({ line }) => line),
    limittime: limited.filter(({ line, tooMany }) => !tooMany && line.saleType === TO_COME).map(({ line }) => line),
  }
}
