// Several goods sold together at a price of their own.
import { PHASE } from '@/api/goods'
import { MALL_ORDER } from '@/api/orders'
import { SETS, type SetMeal as SetMealRecord } from '@/api/setMeal'
import { allOrders } from '../order/orders'
import { refuse } from '../refusal'
import { records } from '../subject'
import { cents, DAY, timeText, yuan } from '../units'
import type { World } from '../world'
import { skuByCode } from './goods'
import { available, gradePrice, isAhead, priceFor, type Wanted } from './prices'

export interface SetMeal {
  id: number
  name: string
  from: number
  until: number
  /**
   * Sets one buyer may have over all orders; 0 means no limit.
   */
  limit: number
  /** Prices of a piece for ordinary members. */
  parts: { skuCode: string; pieces: number; price: number }[]
}

/**
 * The times hang on the given moment, so there is one set well under way, one with five hours left
 * and one that opens in two days.
 */
export const makeSetMeals = (now: number): SetMeal[] => [
  {
    id: 91,
    name: '清透洁面焕肤套餐',
    from: now - 3 * DAY,
    until: now + 9 * DAY,
    limit: 2,
    parts: [
      { skuCode: '50701', pieces: 1, price: cents(59) },
      { skuCode: '50101', pieces: 1, price: cents(109) },
      { skuCode: '51301', pieces: 2, price: cents(95) },
    ],
  },
  {
    id: 92,
    name: '办公室茶歇套餐',
    from: now - DAY,
    until: now + 5 * 3600_000,
    limit: 0,
    parts: [
      { skuCode: '51801', pieces: 2, price: cents(39) },
      { skuCode: '52101', pieces: 1, price: cents(115) },
      { skuCode: '54001', pieces: 1, price: cents(99) },
    ],
  },
  {
    id: 93,
    name: '宝贝出行套餐',
    from: now + 2 * DAY,
    until: now + 12 * DAY,
    limit: 1,
    parts: [
      { skuCode: '54401', pieces: 3, price: cents(16) },
      { skuCode: '54301', pieces: 1, price: cents(55) },
    ],
  },
]

const find = (world: World, id: string | number) =>
  allSetMeals(world).find((meal) => meal.id === Number(id)) ?? refuse('套餐不存在')
/**
 * The scarcest part decides. With 5 pieces of a sku that goes into each set twice, floor(5 / 2) =
 * 2 sets are left, however many the other parts allow. Each skuCode in parts has to exist among
 * the goods.
 */
const setsLeft = (world: World, { parts }: SetMeal) =>
  Math.min(
    ...parts.map(({ skuCode, pieces }) => {
      const { good, sku } = skuByCode(world, skuCode)!
      return Math.floor(available(good, sku) / pieces)
    }),
  )
/**
 * Counts sets, not orders, and includes unpaid orders, so a set is used up as soon as it is
 * ordered. Orders from MALL_ORDER.closed upwards give it back.
 */
const bought = (world: World, { id }: SetMeal) =>
  allOrders(world)
    .filter(
      (order) => order.buyerId === world.visitor?.id && order.setMeal?.id === id && order.status < MALL_ORDER.closed,
    )
    .reduce((sum, { setMeal }) => sum + setMeal!.count, 0)

/**
 * The set's own price takes the grade discount too: 9500 a piece becomes 6650 for a visitor who
 * pays seven tenths.
 */
const partsFor = (world: World, { parts }: SetMeal) =>
  parts.map((part) => {
    const { good, sku } = skuByCode(world, part.skuCode)!
    return { ...part, good, sku, price: gradePrice(world.visitor, good, part.price) }
  })

/** What stands against buying so many sets. */
export function hindrance(world: World, id: string | number, sets: number): number {
  // Looked up without find, because a set that is gone is an answer here and not a refusal. The
  // tests run in order and the first obstacle is reported; a set that hasn't begun yet also gives
  // SETS.over.
  const meal = allSetMeals(world).find((one) => one.id === Number(id))
  if (!meal) return SETS.withdrawn
  if (world.now() < meal.from || world.now() > meal.until) return SETS.over
  if (setsLeft(world, meal) < sets) return SETS.tooFew
  // With a limit of 2 and one set bought, asking for 2 more makes 3 and reaches the limit, while
  // asking for 1 is still allowed.
  return meal.limit && bought(world, meal) + sets > meal.limit ? SETS.limitReached : SETS.mayBuy
}

export function limits(world: World, id: string | number) {
  const meal = find(world, id)
  return { buyCount: bought(world, meal), purchaseLimit: meal.limit }
}

export function mealOf(world: World, id: string | number) {
  const meal = find(world, id)
  return {
    id: meal.id,
    name: meal.name,
    price: (code: string) =>
      partsFor(world, meal).find(({ skuCode }) => skuCode === code)?.price ?? refuse('套餐商品有变化'),
    /** The goods are exactly these sets, and the user may still have them. */
    check(wanted: Wanted[], sets: number) {
      // Equal length together with a match for each part leaves no room for extra goods. Two sets
      // of meal 91 must be exactly 2 of 50701, 2 of 50101 and 4 of 51301.
      const whole =
        wanted.length === meal.parts.length &&
        meal.parts.every(({ skuCode, pieces }) =>
          wanted.some(({ sku, count }) => sku.code === skuCode && count === pieces * sets),
        )
      if (!whole) refuse('套餐商品有变化')
      // Asked again at this point, since time, stock or the buyer's own orders may have changed
      // since the set was shown.
      if (hindrance(world, id, sets) !== SETS.mayBuy) refuse('套餐暂时无法购买，请重新确认')
      return true
    },
  }
}

export function setMealRecord(world: World, meal: SetMeal): SetMealRecord {
  const parts = partsFor(world, meal)
  const total = parts.reduce((sum, { price, pieces }) => sum + price * pieces, 0)
  // What the same pieces cost this visitor outside the set. It can be lower than total, for
  // instance when a part is on promotion at 100, and so saveMoney is held at 0 or above. Meal 91
  // at full price has a total of 5900 + 10900 + 2 * 9500 = 35800.
  const usual = parts.reduce((sum, { good, sku, pieces }) => sum + priceFor(world.visitor, good, sku) * pieces, 0)
  const left = setsLeft(world, meal)
  const now = world.now()
  return {
    id: meal.id,
    appName: meal.name,
    status: now < meal.from ? PHASE.toCome : now <= meal.until ? PHASE.running : PHASE.over,
    buyStatus: left ? 0 : 1,
    startTime: timeText(meal.from),
    endTime: timeText(meal.until),
    mainImage: '',
    setMealSkuList: parts.map(({ good, sku, pieces, price }) => ({
      skuCode: sku.code,
      setMealGoodsId: good.id,
      goodsName: good.name,
      pic: good.picture,
      properties: JSON.stringify(sku.values),
      goodsNum: pieces,
      setMealPrice: yuan(price),
      currentPrice: yuan(price),
      singleSaveMoney:
        priceFor(world.visitor, good, sku) > price ? yuan(priceFor(world.visitor, good, sku) - price) : null,
      skuStatus: isAhead(good, sku) ? 1 : 0,
      stocks: available(good, sku),
    })),
    totalSetMealPrices: yuan(total),
    totalPrices: yuan(usual),
    isSaveMoney: usual > total ? 1 : 0,
    saveMoney: yuan(Math.max(0, usual - total)),
    purchaseLimit: meal.limit,
    buyCount: bought(world, meal),
    residueStocks: left,
  }
}

/**
 * The functions above use this constant only when they are called, after the module has loaded, so
 * it may stand below them.
 */
export const allSetMeals = records('setMeals', (world): SetMeal[] => makeSetMeals(world.now()))
