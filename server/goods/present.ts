// Goods as the app's records show them to one user.
import type { CustomerCartLine, StoreCartLine } from '@/api/cart'
import {
  BY_HOUR,
  CHANNEL,
  LIMIT,
  SALE,
  SENT,
  SHELF,
  SOLD,
  STOCK,
  TO_COME,
  type Goods,
  type GoodsDetail,
  type OneBuyPromotion,
  type Packing,
  type ShelfGoods,
  type Sku as SkuRecord,
} from '@/api/goods'
import type { BrandGoods } from '@/api/goodsGroups'
import { MALL_ORDER } from '@/api/orders'
import { CASH_GOODS, POINTS_GOODS } from '@/api/points'
import { MAY_BUY } from '@/api/promotion'
import { brand, gradeName } from '../brands/brands'
import { LEVELS } from '../growth/levels'
import { allOrders } from '../order/orders'
import { dayText, timeText, yuan } from '../units'
import type { World } from '../world'
import { allPromotions, type Good, type Sku } from './goods'
import { invitation } from './invitations'
import { alreadyBought, available, goodsStatus, isAhead, leftToBuy, mayBuy, priceFor, type Wanted } from './prices'
import { allSetMeals, setMealRecord } from './setMeals'
import { upgradeFlag, upgradeOffers } from './upgrades'

const SAME_DAY = '15:00,1'

/**
 * Takes the smallest of what the visitor would pay for each sku, so grade and promotion prices are
 * already in it. Skus at 5900 and 10900 give 4130 to a visitor whose grade earns seven tenths, and
 * any good with a promotionId gives 100. A good needs at least one sku, since Math.min of nothing
 * is Infinity.
 */
const lowest = (world: World, good: Good) => Math.min(...good.skus.map((sku) => priceFor(world.visitor, good, sku)))

/**
 * Gives null when the good's promotionId matches no promotion, and callers lean on that to tell
 * ordinary goods from promoted ones. The good's own grades are overridden with '3' before mayBuy
 * is asked, so a user without any standing at the brand, who falls back to grade 3, passes that
 * test. allNum is one piece plus those earned by invitation: seven buying friends give floor(7 /
 * 3) = 2, hence 3 pieces. alreadyNum also counts unpaid orders, because it leaves out only those
 * from MALL_ORDER.closed upwards.
 */
export function promotionRecord(world: World, good: Good): OneBuyPromotion | null {
  const promotion = allPromotions(world).find(({ id }) => id === good.promotionId)
  if (!promotion) return null
  // The clock is read once so that both comparisons for the status see the same moment. The two
  // ends belong to the promotion: at exactly from or until it is still open, just as invitation
  // counts friends who registered at those moments.
  const now = world.now()
  return {
    id: promotion.id,
    status: now < promotion.from ? SALE.toCome : now <= promotion.until ? SALE.open : SALE.ended,
    startTime: timeText(promotion.from),
    endTime: timeText(promotion.until),
    price: yuan(100),
    pic: good.picture,
    userScope: JSON.stringify({ grade: '3', mentor: '' }),
    inviteStatus: 1,
    identityCheck: world.visitor && !mayBuy(world.visitor, { ...good, grades: '3' }) ? MAY_BUY.otherGrade : MAY_BUY.yes,
    allNum: 1 + invitation(world, promotion.id).further,
    alreadyNum: allOrders(world).filter(
      (order) =>
        order.buyerId === world.visitor?.id && order.promotionId === promotion.id && order.status < MALL_ORDER.closed,
    ).length,
    linkGoodsId: promotion.insteadId,
  }
}

/** Points goods go another road to the checkout. */
const points = ({ exchange, skus, storeId, fromFarm }: Good) =>
  exchange
    ? {
        exchangePrice: yuan(exchange.money),
        integralAmount: exchange.points,
        buyType: exchange.points ? POINTS_GOODS : CASH_GOODS,
        buyCostPrice: exchange.orCash ? 1 : 0,
        ifSkus: skus.length > 1 ? 1 : 0,
        saleChannel: CHANNEL.payPal,
      }
    : {
        exchangePrice: yuan(0),
        integralAmount: 0,
        buyType: CASH_GOODS,
        buyCostPrice: 0,
        saleChannel: storeId ? CHANNEL.store : fromFarm ? CHANNEL.farm : CHANNEL.mall,
      }

/**
 * The common base that brandGoods, shelfRecord, goodsDetail and cartLine build on. price is the
 * lowest list price and discountPrice the lowest price for this visitor; the two minima are taken
 * separately. A promoted good listed at 5900 therefore has 5900 in price and 100 in discountPrice.
 * Callers that show the user's own price have to swap the two themselves.
 */
export function goodsRecord(world: World, good: Good): Goods {
  const { id, name, picture, brandId, saleType } = good
  // A good without a sale time, or with 0, gets null in both saleTime and saleTimeStr.
  const saleTime = good.saleTime ? timeText(good.saleTime) : null
  return {
    id,
    name,
    thumPic: picture,
    mainPicture: picture,
    brandsId: brandId,
    brandsName: brand(brandId).name,
    price: yuan(Math.min(...good.skus.map(({ price }) => price))),
    discountPrice: yuan(lowest(world, good)),
    skuPrice: yuan(lowest(world, good)),
    ...points(good),
    goodsStatus: goodsStatus(good),
    // The app itself sees when a sale has begun.
    status: good.status,
    saleType,
    saleTime,
    saleTimeStr: saleTime,
    oneBuyPromotionVO: promotionRecord(world, good),
    scoresActivityVO: good.groups.includes(12) ? { rule: '购买茶饮双倍积分' } : null,
  }
}

/** As a brand's groups show them. */
export const brandGoods = (world: World, good: Good): BrandGoods => {
  // A good whose upgradeConfigId matches no offer gets null here instead of a config. The groups
  // need only the offer's name, whereas goodsDetail sends its id and threshold.
  const offer = upgradeOffers.find(({ id }) => id === good.upgradeConfigId)
  return {
    ...goodsRecord(world, good),
    brandIds: good.brandId,
    agentUpgradeConfig: offer ? { name: offer.name } : null,
  }
}

/** What freight is reckoned from. */
export const packing = (good: Good): Omit<Packing, 'presellOn'> => ({
  weight: good.weight,
  deliverWeight: good.weight / 1000,
  packageBoxWeight: '0.1',
  ifDeliverAlone: 0,
  packageLimit: 0,
  ifInsurance: 0,
  specifyExpress: '',
  expressFeeTemplateId: 1,
})

/** In the shop tabs the price is the user's own. */
export function shelfRecord(world: World, good: Good): ShelfGoods {
  // Computed once because later fields are derived from it. Keys written after the spreads win:
  // price becomes the visitor's discountPrice, saleType turns from the kind of stock into TO_COME
  // or null, and deliveryMsg replaces the empty one from terms. The promotion lookup with ! holds
  // because oneBuyPromotionVO is non-null only when the same lookup succeeded in promotionRecord.
  // repertoryAmount is the best single sku and not a sum: 3 and 8 pieces give 8.
  const record = goodsRecord(world, good)
  return {
    ...record,
    ...terms(world, good),
    ...packing(good),
    purchaseUserLimit: good.grades ? 1 : 0,
    purchaseUserLevels: good.grades,
    purchaseUserLevelsStr:
      good.grades &&
      good.grades
        .split(',')
        .map((grade) => gradeName(Number(grade)))
        .join(),
    purchaseMasterLevels: '',
    goodsType: 0,
    scoresFlag: 1,
    ifFoundation: 0,
    oneBuyPromotionVO: record.oneBuyPromotionVO && {
      ...record.oneBuyPromotionVO,
      goodsId: allPromotions(world).find(({ id }) => id === good.promotionId)!.insteadId,
      userTypeList: '3',
      isBuy: 0,
      isPay: 0,
    },
    deliveryMsg: good.arrival ? dayText(good.arrival) : '',
    price: record.discountPrice,
    saleType: record.status === SALE.toCome ? TO_COME : null,
    presellOn: good.skus.every((sku) => isAhead(good, sku)) ? 1 : 0,
    repertoryAmount: Math.max(...good.skus.map((sku) => available(good, sku))),
    repertoryStatus:
      record.goodsStatus === STOCK.soldOut || record.goodsStatus === STOCK.aheadSoldOut ? SHELF.soldOut : SHELF.low,
    brandsLogo: brand(good.brandId).logo,
  }
}

/**
 * The kind of stock that the saleType doesn't sell is sent as 0, by the same rule as in available,
 * so stocks plus prepareStocks equals what available returns for the sku. The good's weight is in
 * grams and is divided here: 250 becomes 0.25.
 */
export const skuRecord = (good: Good, sku: Sku): SkuRecord => ({
  id: sku.code,
  properties: JSON.stringify(sku.values),
  pic: good.picture,
  stocks: good.saleType === SOLD.ahead ? 0 : sku.stocks,
  prepareStocks: good.saleType === SOLD.fromStock ? 0 : sku.prepareStocks,
  weight: good.weight / 1000,
  volume: 0.002,
  firstPurchaseFlag: 0,
})

/** What detail and cart say alike: limits, engraving and when it is sent. */
function terms(world: World, good: Good) {
  // For a locked visitor the limit type is sent as none, in step with leftToBuy, which returns
  // Infinity for such a user. The rules still go out beside it, so a reader of this record has to
  // look at the type first.
  const { visitor } = world
  const day = good.arrival && dayText(good.arrival)
  // Which third of the month the goods arrive in, from 1 to 3. It needs dayText to put the day of
  // the month from the ninth character on. Day 10 gives 1, day 25 gives ceil(2.5) = 3, and day 31
  // would give 4 without the cap. The 1 for goods without an arrival never shows, as
  // prepareDeliveryTime is then empty.
  const tenth = day ? Math.min(3, Math.ceil(Number(day.slice(8)) / 10)) : 1
  return {
    isBuy: !!userLimitOf(good),
    // A store's default buyer stands for many people.
    purchaseLimitType: visitor?.locked ? LIMIT.none : good.limit.type,
    purchaseLimitRules: good.limit.rules,
    alreadyBuyNum: alreadyBought(world, visitor, good),
    isLettering: good.lettering.length ? 1 : 0,
    letterJson: good.lettering.length ? JSON.stringify({ letterImg: good.picture, language: good.lettering }) : '',
    spotDeliveryMsg: SAME_DAY,
    spotCustDeliveryMsg: '',
    spotDeliveryTimeType: BY_HOUR,
    prepareDeliveryTime: day ? `${day},${day},${tenth}` : '',
    deliveryMsg: '',
    deliveryTimeType: SENT.byDate,
  }
}

/** The points mall has a number of its own for the brand's grades. */
export const userLimitOf = ({ exchange, grades }: Good) => (exchange?.appGrades ? 1 : grades ? (exchange ? 2 : 1) : 0)
/** Who may have goods of the points mall, where the app's own grades count. */
export const appGradesOf = ({ exchange }: Good) =>
  exchange?.appGrades && {
    purchaseVelmoraGrade: exchange.appGrades,
    purchaseVelmoraGradeStr: exchange.appGrades
      .split(',')
      .map((grade) => LEVELS[Number(grade)]?.name)
      .join('/'),
  }

/**
 * Keys below the spreads replace those of the base record; ifSkus, for one, is set for all goods
 * here, while points sets it only for exchange goods. The parameter list is added only for
 * exchange goods and reads the first value of each sku, so those skus need at least one.
 */
export function goodsDetail(world: World, good: Good): GoodsDetail {
  // discountPrice is taken out of the rest so that it goes out only as price. The list price then
  // moves to costPrice, or yuan(0) when both are equal. A single sku listed at 10900 and sold to
  // this visitor at 7630 has price 7630 and costPrice 10900.
  const { discountPrice, ...record } = goodsRecord(world, good)
  const offer = upgradeOffers.find(({ id }) => id === good.upgradeConfigId)
  return {
    ...record,
    ...terms(world, good),
    oneBuyPromotionVO: promotionRecord(world, good),
    price: discountPrice,
    costPrice: discountPrice === record.price ? yuan(0) : record.price,
    brandsLogo: brand(good.brandId).logo,
    sharePic: good.picture,
    shareRemark: good.remark,
    displayPic: [good.picture, ...good.details.slice(0, 2)].join('|'),
    detailPic: good.details.join(','),
    goodsPicturesList: [good.picture, ...good.details.slice(0, 2)],
    mainImageVideo: '',
    ifSkus: good.skus.length > 1 ? 1 : 0,
    goodsSkuStockList: good.skus.map((sku) => skuRecord(good, sku)),
    purchaseUserLimit: userLimitOf(good),
    purchaseUserLevels: good.grades,
    purchaseMasterLevels: '',
    ...appGradesOf(good),
    goodsType: 0,
    ifEnablePublic: good.id === 529 ? 1 : 0,
    ifAfterSale: '1,1,1',
    fertilizerOn: 0,
    fertilizerNums: '',
    agentUpgradeConfig: offer ? { id: offer.id, goodsFullReduction: yuan(offer.from) } : null,
    upgradeFlag: upgradeFlag(world.visitor),
    goodsExtend: null,
    ...(good.exchange && {
      groupId: good.exchange.groups.join(),
      goodsParameterList: [
        { name: '品牌', value: brand(good.brandId).name },
        { name: '规格', value: good.skus.map(({ values }) => values[0]!.value).join('、') },
        { name: '毛重', value: `${good.weight}g` },
        { name: '产地', value: '浙江省杭州市' },
        { name: '贮存方式', value: '置于阴凉干燥处，避免阳光直射' },
      ],
    }),
    vipUpgradeConfigurationDescription:
      offer && `<p>${offer.illustrate}</p><p>运费不计入，分多次下单的金额不累计。</p>`,
  }
}

/**
 * What belongs to the line and not to the article wanted. The amount shown comes from here;
 * cartLine doesn't read the count in Wanted.
 */
interface Place {
  amount: number
  isSelect: number
  refereeId: string
  /**
   * A moment on the same clock as world.now(), turned into text only when the line is built.
   */
  addedAt: number
}

/** All that any cart says of a line. */
export function cartLine(
  world: World,
  wanted: Wanted,
  { amount, isSelect, refereeId, addedAt }: Place,
): CustomerCartLine & StoreCartLine {
  const { good, sku, lettering } = wanted
  // The visitor's price and remaining allowance are worked out anew whenever the line is built.
  // isLimit is 1 while leftToBuy is above zero, which includes the Infinity of goods without a
  // limit, and 0 once the allowance is used up: with 2 allowed and 2 bought it is 0.
  const { visitor } = world
  // Fields are picked by name instead of spreading the record, because its prices are minima over
  // all skus. A line for the dearer of two skus at 5900 and 10900 must show its own price, so
  // price is reckoned below with priceFor.
  const {
    name,
    brandsId,
    brandsName,
    thumPic,
    saleChannel,
    saleType,
    saleTime,
    status,
    oneBuyPromotionVO,
    scoresActivityVO,
  } = goodsRecord(world, good)
  const { stocks, prepareStocks } = skuRecord(good, sku)
  // A line outside any set has no setMealId, finds nothing here and ends with setMealInfoVO null.
  // For a line within a set, the price stays that of the single article; the set's prices are
  // found only inside setMealInfoVO.
  const offered = allSetMeals(world).find(({ id }) => id === wanted.setMealId)
  const meal = offered && setMealRecord(world, offered)
  // The freight template goes out under another name in the cart, so it is split off and the
  // remaining packing fields are spread unchanged.
  const { expressFeeTemplateId: logisticsTemplateId, ...box } = packing(good)
  return {
    ...terms(world, good),
    id: good.id,
    name,
    thumPic,
    price: yuan(priceFor(visitor, good, sku)),
    amount,
    skuCode: sku.code,
    skuProperties: JSON.stringify(sku.values),
    goodsSkuStockList: good.skus.map((one) => skuRecord(good, one)),
    displayPic: good.picture,
    brandsId,
    brandsName,
    brandsLogo: brand(good.brandId).logo,
    saleChannel,
    saleType,
    saleTime,
    status,
    stocks,
    prepareStocks,
    presellOn: isAhead(good, sku) ? 1 : 0,
    delFlag: 0,
    skuStatus: 1,
    skuDelFlag: 0,
    isSelect,
    letteringMsg: lettering,
    refereeId,
    addTime: timeText(addedAt),
    storeId: null,
    // Null says: not for this user.
    isLimit: mayBuy(visitor, good) ? (leftToBuy(world, visitor, good) > 0 ? 1 : 0) : null,
    discountMoney: '0.00',
    scoreAmount: good.exchange?.points ?? null,
    exchangePrice: yuan(good.exchange?.money ?? 0),
    expressMsg: '',
    deliveryType: 0,
    ...box,
    deliverVolume: '0.002',
    logisticsTemplateId,
    setMealId: wanted.setMealId,
    setMealInfoVO: meal ?? null,
    scoresActivityVO,
    oneBuyPromotionVO,
  }
}
