// The goods that are named afterwards for an order that has been paid.
import type { StoreOrder } from '@/api/storeOrders'
import type { Decimal } from '@/common/endpoint'
import { money, sub } from '@/common/money'
import { mostAllowed } from '@/features/cart/cartAmounts'
import type { BrandLine } from '@/features/cart/cartRules'
import { goodsMoney } from '@/features/goods/cartLines'

/** What the staff rang up stays as it is; only an amount that the customer paid by the store's code lacks its goods. */
export const mayEditLines = ({ proxyUserId }: Partial<Pick<StoreOrder, 'proxyUserId'>>) =>
  proxyUserId !== undefined && proxyUserId !== null && Number(proxyUserId) === 0

/** Goods that are picked again are counted up, as far as stock and limit go. */
export function withPicked(lines: readonly BrandLine[], picked: readonly BrandLine[]): BrandLine[] {
  const bySku = new Map(lines.map((line) => [line.skuCode, line]))
  for (const line of picked.filter(({ amount }) => amount >= 1))
    bySku.set(line.skuCode, {
      ...line,
      amount: mostAllowed(line, line.amount + (bySku.get(line.skuCode)?.amount ?? 0)),
    })
  return [...bySku.values()]
}

/** What was paid never changes: the store gave the rest. */
export function makeUpTotals(lines: readonly { price: Decimal; amount: number }[], paid: string) {
  const goods = goodsMoney(lines)
  return { goodsMoney: money(goods), storePreferential: money(Math.max(0, sub(goods, paid))) }
}
