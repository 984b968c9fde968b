// How many pieces of a line, and how many sets of a meal, somebody may order.
import type { SetMealInfo } from '@/api/cart'
import { MOST } from '@/features/goods/numberBox'
import { purchaseLimit } from '@/features/goods/purchaseLimit'
import type { BrandLine } from './cartRules'

type Counted = Partial<BrandLine> & { amount: number }

/** The most that may be had of what is wanted, and never less than one: what can't be had at all is told elsewhere. */
export function mostAllowed(line: Counted, wanted: number, ofStore = false) {
  const ownLimit = ofStore && line.isLimit === 1
  const left = ownLimit
    ? Number(line.limitAmount ?? 0) - Number(line.alreadyBuyNum ?? 0)
    : (purchaseLimit(line)?.left ?? Infinity)
  const stock = Number(line.stocks ?? 0) + Number(line.prepareStocks ?? 0)
  return Math.max(1, Math.min(ownLimit ? left : wanted, left, stock))
}

interface Amount {
  amount: number
  tip?: string
}

/** The amount after a tap on "-" or "+". */
export function nextAmount(line: Counted, direction: 1 | -1, ofStore = false): Amount {
  const wanted = Math.min(Number(line.amount) + direction, MOST)
  if (direction < 0) return wanted < 1 ? { amount: 1, tip: '不能再减少了哦' } : { amount: wanted }
  const limit = mostAllowed(line, wanted, ofStore)
  return wanted > limit ? { amount: limit, tip: '不能购买更多了哦' } : { amount: wanted }
}

/** A typed amount; with a tip it's refused. */
export function typedAmount(line: Counted, text: string): Amount {
  const amount = Number(text)
  if (!text.trim() || !Number.isInteger(amount) || amount < 1) return { amount, tip: '请输入正确的数量' }
  if (amount > MOST) return { amount, tip: `购买数量不能大于${MOST}件` }
  const limit = mostAllowed(line, amount)
  return amount > limit ? { amount, tip: `购买数量不能大于${limit}件` } : { amount }
}

export const setsHad = (who: string, bought: number, most: number) =>
  `${who}已购买${bought}件商品，最多可购买${most}件商品`

/** How many sets there will be when `wanted` are asked for and `count` are ordered now; with a tip it's less than wanted. */
export function allowedSets(
  meal: Partial<SetMealInfo>,
  count: number,
  wanted: number,
  who = '您',
): { count: number; tip?: string } {
  const [limit, bought, stock] = [meal.purchaseLimit ?? 0, meal.buyCount ?? 0, meal.residueStocks ?? Infinity]
  const most = Math.max(wanted, count)
  if (stock > 0 && most > stock) return { count: stock, tip: `购买数量不能大于${stock}件` }
  if (stock < 1) return { count, tip: '非常抱歉，套餐库存不足' }
  if (limit > 0 && wanted > limit - bought) {
    return {
      count: limit > bought ? limit - bought : count,
      tip: setsHad(who, bought, limit),
    }
  }
  if (limit > 0 && most > limit) return { count: limit, tip: `购买数量不能大于${limit}件` }
  return { count: wanted }
}
