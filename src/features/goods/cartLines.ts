import type { CheckLine } from '@/api/cart'
import { dateTime } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { add, mul, type Amount } from '@/common/money'
import { userInfo } from '@/session/user'

interface SetMeal {
  id: Id
  setMealSkuList?: { skuCode: string; currentPrice: string | number }[]
}

/** Which goods they are, for a question about them. */
export const namesOf = ([first, ...others]: readonly { name?: string }[]) =>
  others.length ? `${first?.name}等${others.length + 1}种商品` : first?.name

interface PricedLine {
  price?: string | number | null
  /** Points of one piece, and the money that goes with them. */
  scoreAmount?: string | number | null
  exchangePrice?: string | number | null
  skuCode?: string
  setMealInfoVO?: SetMeal | null
}

/** "200积分+￥5.00", "200积分" or "￥12.50"; `plain` drops trailing zeros. */
export function linePriceText(line: PricedLine, plain = false) {
  const written = (price: unknown) => {
    const text = Number(price ?? 0).toFixed(2)
    return plain ? String(Number(text)) : text
  }
  const score = Number(line.scoreAmount) ? `${line.scoreAmount}积分` : ''
  const price = score ? line.exchangePrice : line.price
  if (!Number(price)) return score
  if (score) return `${score}+￥${written(price)}`
  const { setMealInfoVO: setMeal, skuCode } = line
  return `￥${written(setMeal ? setMeal.setMealSkuList?.find((sku) => sku.skuCode === skuCode)?.currentPrice : price)}`
}

interface Counted {
  price?: Amount
  amount?: Amount
}

/** How many pieces the lines hold together. */
export const pieces = (lines: readonly Counted[] = []) =>
  lines.reduce((sum, { amount }) => sum + (Number(amount) || 0), 0)
/** What the lines cost together. */
export const goodsMoney = (lines: readonly Counted[] = []) =>
  lines.reduce((sum, { price, amount }) => add(sum, mul(price || 0, amount || 0)), 0)

interface StoredLine {
  id: Id
  amount: number
  addTime?: string | number | null
  isLettering?: number
  letteringMsg?: string
  skuCode: string
  isSelect?: number
  refereeId?: Id | null
  setMealId?: Id | null
  setMealInfoVO?: SetMeal | null
  storeId?: Id | null
  upgradeConfigId?: Id | null
}

/** The server's own clock, without a mark of its zone. */
const serverTime = (addTime: StoredLine['addTime']) =>
  `${(dateTime(addTime || '') || dateTime()).replace(' ', 'T')}.000`

export interface Check {
  /** The customer for whom the user orders. */
  subUserId?: Id
  /** 1 sends every line as ticked. */
  isSelect?: 1
  /** Goes with set meals. */
  comboRefereeId?: Id
}
/** Cart lines as the server checks them, by the limits and prices of the buyer. */
export function linesToCheck(
  lines: readonly StoredLine[],
  { subUserId, isSelect, comboRefereeId }: Check = {},
  buyer: { id?: Id; userType?: number } = userInfo.value,
) {
  return lines.map((line) => {
    const setMealId = line.setMealId || (line.setMealInfoVO && line.setMealInfoVO.id)
    const refereeId = subUserId ? userInfo.value.id : line.refereeId
    return {
      type: buyer.userType ?? 3,
      userId: buyer.id ?? '',
      id: line.id,
      amount: line.amount,
      addTime: serverTime(line.addTime),
      isLettering: line.isLettering,
      letteringMsg: line.letteringMsg,
      skuCode: line.skuCode,
      isSelect: isSelect || line.isSelect,
      refereeId: (setMealId ? comboRefereeId : refereeId) || '',
      setMealId,
      subUserId,
      storeId: line.storeId,
      ...(line.upgradeConfigId ? { upgradeConfigId: line.upgradeConfigId } : {}),
    } as CheckLine
  })
}

/** A line that names no SKU goes by its goods. */
export type NamedLines = readonly { skuCode?: Id; goodsId?: Id; name?: string; amount: number | string }[]
/** Nothing where a list doesn't tell what its lines are. */
function summary(lines: NamedLines, what: (line: NamedLines[number]) => Id | undefined) {
  if (!lines.every(what)) return ''
  // Pieces of one SKU may go in two parcels, which some lists tell apart.
  const amounts = new Map<string, number>()
  for (const line of lines) amounts.set(`${what(line)}`, (amounts.get(`${what(line)}`) ?? 0) + Number(line.amount))
  return [...amounts]
    .map((each) => each.join('×'))
    .sort()
    .join()
}
export const goodsOf = (lines: NamedLines) =>
  summary(lines, ({ skuCode, goodsId }) => skuCode ?? (goodsId && `goods ${goodsId}`))
/** What a store's lists tell of their orders. */
export const goodsByName = (lines: NamedLines) => summary(lines, ({ name }) => name)
