import { add, sub } from '@/common/money'
import { purchaseLimit, type LimitedGoods } from './purchaseLimit'

/** No order takes more pieces of one goods than this. */
export const MOST = 200

/** The quantity after a tap on "+" (1) or "-" (-1), without a decimal tail: 0.2 and a step of 0.1 are 0.3. */
export const stepped = (quantity: number | string, step: number, direction: 1 | -1) =>
  direction === 1 ? add(quantity, step) : sub(quantity, step)

/** What a typed quantity becomes while the user is still typing, and what to tell when the stock doesn't allow it. */
export function capByStock(typed: number, stock: number): { quantity: number; tip?: string } {
  if (stock < MOST && typed > stock) return { quantity: stock, tip: `最多只能购买${stock}件` }
  if (stock > MOST && typed > MOST) return { quantity: MOST, tip: `最多只能购买 ${MOST} 件` }
  return { quantity: typed }
}

/** What a field holds once the user leaves it. */
export const settled = (typed: number | string, min: number, max: number) =>
  typed === '' ? 1 : Math.max(min, Math.min(max, Number(typed)))

/** What the quantity box of a cart line reads of the line. */
export interface CartLineAmount extends LimitedGoods {
  id: number | string
  amount: number | string
  /** The stock. */
  repertoryAmount: number | string
}

/** A whole quantity within the line's maximum and its stock; empty for everything that can't be ordered. */
export function withinStock(quantity: number | string, line: CartLineAmount, max: number | string): number | '' {
  const capped = Math.min(Number(quantity), Number(max), Number(line.repertoryAmount))
  return Number.isInteger(Number(quantity)) && capped >= 1 ? capped : ''
}

/** The amount that the cart holds, lowered to what the buyer may still buy. */
export const withinLimit = (line: CartLineAmount) =>
  Math.max(1, Math.min(Number(line.amount), purchaseLimit(line)?.left ?? Infinity))
