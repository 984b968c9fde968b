// The points mall's shelves. Its goods are the shop's own, with `exchange` set.
import { SALE, SENT, SOLD, TO_COME } from '@/api/goods'
import type { ExchangeTerms, PointsGoods } from '@/api/points'
import { VIP_GRADE } from '@/api/user'
import { brand, gradeName } from '../brands/brands'
import { allGoods, type Good } from '../goods/goods'
import { appGradesOf, goodsRecord, packing, userLimitOf } from '../goods/present'
import { alreadyBought, available, isAhead } from '../goods/prices'
import { cents, DAY, dayText, HOUR, picture } from '../units'
import type { World } from '../world'

/**
 * The index lists the groups in this order. The seed below repeats the ids as plain numbers, so a
 * change here must be made there too.
 */
export const pointsGroups = [
  { id: 10201, name: '最新商品', strip: true, banners: [2], about: '本周上新，先到先得' },
  { id: 10202, name: '纯积分兑换', banners: [6, 3], about: '不花一分钱，好礼包邮到家' },
  { id: 10203, name: '积分加价购', banners: [1], about: '少量积分，抵一大半' },
  { id: 10204, name: '会员优选', banners: [], about: '为会员挑的日常好物' },
]

/**
 * Exceptions by id, laid over the finished copy in the seed. The overlay is shallow: whoever
 * changes one part of `exchange` or of a sku must spread the rest, or it is lost.
 */
const SPECIAL: Record<number, (good: Good, now: number) => Partial<Good>> = {
  807: () => ({ limit: { type: 1, rules: '7,2' } }),
  808: ({ exchange }) => ({ exchange: { ...exchange!, orCash: true } }),
  // With neither points nor money asked, it stands on the points shelf but sells at its cash
  // price.
  809: () => ({ exchange: { points: 0, money: 0, groups: [10204] } }),
  810: ({ skus }) => ({ skus: [{ ...skus[0]!, stocks: 0 }] }),
  811: (_, now) => ({ status: SALE.toCome, saleTime: now + 26 * HOUR }),
  812: () => ({ grades: '1,2' }),
  813: ({ exchange }) => ({ exchange: { ...exchange!, appGrades: '2,3' } }),
  814: ({ skus: [sku] }) => ({ skus: [sku!, { ...sku!, code: '81402', values: [{ key: '规格', value: '礼盒装' }] }] }),
  815: ({ skus }) => ({ skus: [{ ...skus[0]!, stocks: 2 }] }),
  820: ({ exchange }) => ({ exchange: { ...exchange!, orCash: true } }),
  // Nothing is in stock; the 80 pieces to be sold ahead are counted apart in `prepareStocks`.
  821: ({ skus }, now) => ({
    saleType: SOLD.ahead,
    arrival: now + 9 * DAY,
    skus: [{ ...skus[0]!, stocks: 0, prepareStocks: 80 }],
  }),
  824: () => ({ exchange: { points: 0, money: 0, groups: [10204] } }),
}

allGoods.alsoSeed('points', (goods, world) => {
  // Goods already on the points shelf are passed over by name, so none of them gets a twin.
  const taken = goods.filter(({ exchange }) => exchange).map(({ name }) => name)
  const models = goods.filter(({ id, name }) => id < 600 && !taken.includes(name)).slice(0, 39)
  for (const [i, model] of models.entries()) {
    // Position fixes the id, and through it the entry in `SPECIAL`: the first model becomes 807,
    // and 39 of them reach 845.
    const id = 807 + i
    const { price, values } = model.skus[0]!
    // Every third good costs money besides points, about a quarter of its price, ending in .90. A
    // price of 12800 cents gives 32 + 0.9, so 3290. The remaining 9510 are rounded up to 10 steps
    // of 1000 at 50 points each: 500 points.
    const money = i % 3 === 1 ? cents(Math.round(price / 400) + 0.9) : 0
    // Sale, limits and extras are reset so that nothing of the model's carries over. Just its
    // first sku is kept, under a new code.
    const good: Good = {
      ...model,
      id,
      status: SALE.open,
      saleTime: null,
      saleType: SOLD.fromStock,
      arrival: null,
      limit: { type: 0, rules: '' },
      grades: '',
      groups: [],
      lettering: [],
      points: 0,
      upgradeConfigId: null,
      skus: [{ code: `${id}01`, values, price, stocks: 50, prepareStocks: 0 }],
      exchange: {
        points: Math.ceil((price - money) / 1000) * 50,
        money,
        groups: [i % 3 === 2 ? 10204 : money ? 10203 : 10202, ...(i >= 31 ? [10201] : [])],
      },
    }
    // Most ids have no exception, and spreading undefined adds nothing.
    goods.push({ ...good, ...SPECIAL[id]?.(good, world.now()) })
  }
})

/**
 * An empty list means the whole shelf; otherwise one shared group is enough. Ended sales are
 * hidden, those still to come are not. Ids may arrive as text, hence `Number`.
 */
export const pointsShelf = (world: World, groupIds: (string | number)[] = []) =>
  allGoods(world).filter(
    ({ exchange, status }) =>
      exchange &&
      status !== SALE.ended &&
      (!groupIds.length || groupIds.some((id) => exchange.groups.includes(Number(id)))),
  )

export const bannersOf = (numbers: number[]) => numbers.map((number) => picture('banner', number)).join()

/**
 * The fields after the spread override those of `goodsRecord`, so they must stay below it. The
 * stock shown is that of the first sku alone.
 */
export const pointsRecord = (world: World, good: Good): PointsGoods => ({
  ...goodsRecord(world, good),
  mainImageCover: '',
  repertoryAmount: available(good, good.skus[0]!),
  brandsLogo: brand(good.brandId).logo,
  displayPic: [good.picture, ...good.details].join('|'),
})

/**
 * Turns a list such as 1,2 into the two names with a slash between them.
 */
const namesOf = (grades: string, name: (grade: number) => string | undefined) =>
  grades
    .split(',')
    .map((grade) => name(Number(grade)))
    .join('/')

/**
 * Builds on `pointsRecord` and adds the conditions of buying. That a sale is to come is told by
 * `saleType`, since `status` then reads as open. Empty `grades` add no level fields at all, and
 * the arrival date decides between a dated delivery and a general one.
 */
export function exchangeTerms(world: World, good: Good): ExchangeTerms {
  const record = pointsRecord(world, good)
  return {
    ...record,
    saleType: record.status === SALE.toCome ? TO_COME : 0,
    // Goods whose sale is still to begin are on the shelf all the same.
    status: Number(record.status) || SALE.open,
    purchaseLimitType: good.limit.type,
    purchaseLimitRules: good.limit.rules,
    alreadyBuyGoodsNum: alreadyBought(world, world.visitor, good),
    purchaseUserLimit: userLimitOf(good),
    ...appGradesOf(good),
    ...(good.grades && {
      purchaseUserLevels: good.grades,
      purchaseUserLevelsStr: namesOf(good.grades, (grade) => gradeName(grade, VIP_GRADE.customer)),
    }),
    deliveryTimeType: good.arrival ? SENT.byDate : SENT.asTold,
    deliveryMsg: good.arrival ? dayText(good.arrival) : '',
    goodsType: 0,
    scoresFlag: 1,
    presellOn: isAhead(good, good.skus[0]!) ? 1 : 0,
    ...packing(good),
  }
}
