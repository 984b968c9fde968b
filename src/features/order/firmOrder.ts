// What an order of the older checkout costs: plain rules.
import type { Freight } from '@/api/address'
import type { Discount, GoodsToConfirm, UsableCard } from '@/api/orderSubmit'
import { add, money, mul, sub } from '@/common/money'
import { reduction, type CardPart } from '@/features/cart/checkout/orderDraft'
import {
  bySending,
  withFreight,
  withTotals,
  type OrderGroup,
  type OrderLine,
} from '@/features/cart/checkout/orderGroups'

type Priced = Pick<OrderLine, 'id' | 'amount' | 'price'>

/** How many pieces of each line are on the card, when `pieces` of the goods `goodsId` are. */
function onCard(lines: readonly Priced[], goodsId: unknown, pieces: number) {
  let left = pieces
  return lines.map(({ id, amount }) => {
    const own = String(id) === String(goodsId) ? Math.min(Number(amount), left) : 0
    left -= own
    return own
  })
}

/** A foundation card holds pieces of one article that are paid for already. Nothing when none of them are left or wanted. */
export function paidByCard({ goodsList, residueAmount }: UsableCard, lines: readonly Priced[]): CardPart | undefined {
  const pieces = onCard(lines, goodsList, Number(residueAmount))
  const usedAmount = pieces.reduce((sum, own) => sum + own, 0)
  return usedAmount > 0
    ? { goodsId: goodsList, usedAmount, worth: lines.reduce((sum, { price }, i) => add(sum, mul(price, pieces[i])), 0) }
    : undefined
}

/** The pieces that cost money: promotions count only these. */
export function goodsToPay(lines: readonly Priced[], byCard?: CardPart): GoodsToConfirm[] {
  const pieces = onCard(lines, byCard?.goodsId, byCard?.usedAmount ?? 0)
  return lines
    .map(({ id, price, amount }, i) => ({ goodsId: id, price, count: Number(amount) - pieces[i]! }))
    .filter(({ count }) => count > 0)
}

export const brandGroups = (lines: readonly OrderLine[], freights: readonly Freight[]) =>
  withTotals(bySending(lines.map((line) => withFreight(line, freights))), freights)

export const payable = ([first]: readonly OrderGroup[], byCard: CardPart | undefined, discounts: readonly Discount[]) =>
  money(Math.max(0, sub(first?.all_subtotalPrice ?? 0, add(byCard?.worth ?? 0, reduction(discounts)))))
