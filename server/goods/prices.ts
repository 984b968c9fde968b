// What goods cost whom, who may buy them and how many.
import { LIMIT, SALE, SOLD, STOCK } from '@/api/goods'
import { MALL_ORDER } from '@/api/orders'
import { GRADE } from '@/api/user'
import type { Standing, User } from '../account/users'
import { dealBrand } from '../brands/brands'
import { appGradeOf } from '../growth/levels'
import { allOrders, type Order } from '../order/orders'
import { DAY } from '../units'
import type { World } from '../world'
import type { Good, Sku } from './goods'

/** One article as somebody wants it. */
export interface Wanted {
  good: Good
  sku: Sku
  count: number
  lettering: string
  setMealId?: number
}

export const standing = (user: User | undefined, brandId: number | string): Standing | undefined =>
  user?.standings.find((one) => one.brandId === dealBrand(brandId))

/** General agents and VIP customers of a brand pay seven tenths. */
export const gradePrice = (user: User | undefined, { brandId }: Good, price: number) =>
  (standing(user, brandId)?.grade ?? 3) < GRADE.member ? Math.round(price * 0.7) : price

export function priceFor(user: User | undefined, good: Good, { price }: Sku) {
  if (good.promotionId) return 100
  return good.exchange ? price : gradePrice(user, good, price)
}

/** Ordered ahead of its arrival, since nothing lies in the store. */
export const isAhead = ({ saleType }: Good, { stocks, prepareStocks }: Sku) =>
  saleType === SOLD.ahead || (stocks === 0 && (saleType === SOLD.both || prepareStocks > 0))

export const available = (good: Good, sku: Sku) =>
  (good.saleType === SOLD.ahead ? 0 : sku.stocks) + (good.saleType === SOLD.fromStock ? 0 : sku.prepareStocks)

/** Not yet open once its day has come is on sale. */
export const statusOf = (good: Good, now: number) =>
  good.status === SALE.toCome && good.saleTime && good.saleTime <= now ? SALE.open : good.status

export function goodsStatus(good: Good) {
  const ahead = good.skus.every((sku) => isAhead(good, sku))
  if (good.skus.some((sku) => available(good, sku) > 0)) return ahead ? STOCK.ahead : STOCK.there
  return ahead && good.saleType !== SOLD.fromStock ? STOCK.aheadSoldOut : STOCK.soldOut
}

const among = (grades: string | undefined, ...codes: (number | string)[]) =>
  !grades || codes.some((code) => grades.split(',').includes(String(code)))
export function mayBuy(user: User | undefined, { grades, brandId, exchange }: Good) {
  const { grade = 3, vipGrade = 0 } = standing(user, brandId) ?? {}
  // "2" means both kinds of VIP customer, "20" and "21" one each.
  return among(grades, grade, `${grade}${vipGrade}`) && among(exchange?.appGrades, appGradeOf(user))
}

type Purchase = Pick<Order, 'buyerId' | 'createdAt'> & { lines: { goodId: number; count: number }[] }
/** By subject: orders besides the mall's whose pieces count against a limit. */
export const otherPurchases = new Map<string, (world: World) => Purchase[]>()

/** Pieces that count against the purchase limit; orders that came to nothing don't. */
export function alreadyBought(world: World, user: User | undefined, good: Good) {
  const { type, rules } = good.limit
  if (!user || !type) return 0
  const since = type === LIMIT.inDays ? world.now() - Number(rules.split(',')[0]) * DAY : 0
  const purchases: Purchase[] = [
    ...allOrders(world).filter(({ status }) => status < MALL_ORDER.closed),
    ...[...otherPurchases.values()].flatMap((of) => of(world)),
  ]
  return purchases
    .filter((order) => order.buyerId === user.id && order.createdAt >= since)
    .flatMap((order) => order.lines)
    .reduce((sum, line) => sum + (line.goodId === good.id ? line.count : 0), 0)
}

/** How many more the user may buy. */
export function leftToBuy(world: World, user: User | undefined, good: Good) {
  const { type, rules } = good.limit
  return type && !user?.locked
    ? Math.max(0, Number(rules.split(',').at(-1)) - alreadyBought(world, user, good))
    : Infinity
}
