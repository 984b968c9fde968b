import { purchaseLimit, type LimitedGoods } from './purchaseLimit'

/** No order takes more pieces of one goods than this. */
export const MOST = 200

/** What a typed quantity becomes while the user is still typing, and what to tell when the stock doesn't allow it. */
export function capByStock(typed: number, stock: number): { quantity: number; tip?: string } {
  if (stock < MOST && typed > stock) return { quantity: stock, tip: `最多只能购买${stock}件` }
  if (stock > MOST && typed > MOST) return { quantity: MOST, tip: `最多只能购买 ${MOST} 件` }
  return { quantity: typed }
}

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
