// Who may have points goods straight from a list, how many, and why not.
import { SALE, SENT } from '@/api/goods'
import type { Packing } from '@/api/goods'
import { CASH_GOODS, POINTS_GOODS, type ExchangedGoods, type ExchangeTerms } from '@/api/points'
import type { UserBrandInfo } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { gradeIn } from '@/common/grade'
import { pageUrl } from '@/common/pageUrl'
import { packingOf } from '@/features/goods/packing'
import { EARN_POINTS, POINTS_HELD, pointsGoodsCover } from './goods'

/**
 * For goods with a cash price only 'exchange' insists on enough points; the other two let the
 * buyer go on.
 */
export type Mode = 'opening' | 'buy' | 'exchange'
export interface Buyer {
  scores: number
  /** The app's own grade. */
  grade?: number
  brands?: readonly UserBrandInfo[]
}
export interface Tip {
  title: string
  reason?: string
  detail?: string
  action?: { text: string; to: string }
  /** It's for want of points: unpaid orders hold some. */
  ofPoints?: true
  /** The sheet stays open, with this quantity. */
  stop?: number
}

/**
 * Not the opposite of `forPoints`: points goods that also have a `buyCostPrice` satisfy both.
 */
export const forCash = ({ buyType, buyCostPrice }: ExchangeTerms) => buyType === CASH_GOODS || !!buyCostPrice
export const forPoints = ({ buyType }: ExchangeTerms) => buyType !== CASH_GOODS

/**
 * Splitting an empty text gives one empty entry. Filtering it out makes a missing list truly
 * empty, which `mayHave` relies on when it asks whether any master levels are set.
 */
const listed = (values: string | undefined, separator = ',') => (values ?? '').split(separator).filter(Boolean)

/**
 * Reversing puts the count first whether or not days are given: '7,2' becomes 2 pieces in 7 days,
 * '3' becomes 3 pieces with no period. `left` stops at zero even if more were bought than the rule
 * allows.
 */
function limitOf({ purchaseLimitType, purchaseLimitRules, alreadyBuyGoodsNum }: ExchangeTerms) {
  if (!purchaseLimitType || !purchaseLimitRules) return
  const [count = 0, days = 0] = String(purchaseLimitRules).split(',').map(Number).reverse()
  const bought = Number(alreadyBuyGoodsNum ?? 0)
  const period = days === 1 ? '每天' : days === 7 ? '每周' : days > 7 ? '每月' : ''
  return { rule: `${period}限购${count}件`, bought, left: Math.max(0, count - bought) }
}

/** The most pieces that can be chosen, and what to say to somebody who wants more. */
export function bound(goods: ExchangeTerms, scores: number) {
  // Stock always bounds the choice, a purchase limit only where one is set, and points only where
  // cash can't pay instead.
  const stock = goods.repertoryAmount
  const limit = limitOf(goods)
  const affordable = Math.max(0, Math.floor(scores / goods.integralAmount))
  const bounds: [most: number, why: string][] = [[stock, `商品只有${stock}件，不能再多了哦`]]
  if (limit) bounds.push([limit.left, `${limit.rule},${limit.bought ? `已购买${limit.bought}件` : '不能在多了'}`])
  if (!forCash(goods)) bounds.push([affordable, affordable ? `积分只够买${affordable}件` : '积分不足,无法购买'])
  // Only a strictly smaller bound replaces the one before, so on a tie the stock's text wins over
  // the limit's, and the limit's over that of the points.
  const [most, why] = bounds.reduce((least, next) => (next[0] < least[0] ? next : least))
  // One piece can be chosen even when none may be had; refusing it is left to `exchangeRefusal`.
  return { max: Math.max(1, most), why }
}

/**
 * `purchaseUserLimit` 1 tests the app's own grade, 2 the grade within the goods' brand, and any
 * other value lets everybody in. Somebody without a grade in that brand is turned away under 2.
 */
export function mayHave(goods: ExchangeTerms, { grade, brands = [] }: Buyer) {
  if (goods.purchaseUserLimit === 1) return listed(goods.purchaseVelmoraGrade).includes(String(grade))
  if (goods.purchaseUserLimit !== 2) return true
  const own = gradeIn(goods.brandsId, brands)
  if (!own || !listed(goods.purchaseUserLevels).includes(String(own.grade))) return false
  const masters = listed(goods.purchaseMasterLevels)
  // Master levels narrow only grades other than 2 and 3, and an empty list narrows nobody. Under
  // levels '1', a grade 1 buyer with master 0 fails.
  return !masters.length || [2, 3].includes(Number(own.grade)) || masters.includes(String(own.master))
}

/** Whom the goods are for, in a short and a long form; nothing when they are for everybody. */
export function audience(goods: ExchangeTerms) {
  // Takes the list whose length decides on the dots. For app grades that is the grade codes, not
  // their names, so that it agrees with the cut to three names.
  const end = (names: unknown[]) => (names.length < 3 ? '会员专享' : '...会员专享')
  if (goods.purchaseUserLimit === 1) {
    const names = listed(goods.purchaseVelmoraGradeStr, '/')
    const values = listed(goods.purchaseVelmoraGrade)
    return {
      short: (values.length < 3 ? names : names.slice(0, 3)).join('/') + end(values),
      long: `${names.join('/')}等会员专享`,
    }
  }
  if (goods.purchaseUserLimit !== 2) return
  const mentors = listed(goods.purchaseMasterLevelsStr, '/')
  // Where only some ranks of general agents may, the ranks stand in their place.
  const agents =
    mentors.length && !listed(goods.purchaseMasterLevels).includes('0')
      ? listed(goods.purchaseUserLevels).indexOf('1')
      : -1
  // The position found among the level codes is used on the names, so both lists must run in the
  // same order. At -1 nothing is dropped.
  const names = listed(goods.purchaseUserLevelsStr, '/').filter((_, at) => at !== agents)
  return {
    short: `${goods.brandsName}—${names.join('/')}${end(names)}`,
    long: `${goods.brandsName}—${[...names, ...mentors].join('/')}等会员专享`,
  }
}

const SORRY = '非常抱歉'
const EARN = { text: '做任务赚积分', to: EARN_POINTS }
/**
 * The way to earn points is offered only when cash is no alternative.
 */
export const tooFewPoints = (canPayCash: boolean): Tip => ({
  title: '积分不足',
  reason: '无法兑换',
  ofPoints: true,
  action: canPayCash ? undefined : EARN,
})

/** The first thing that speaks against it. "early": the sale hasn't begun. */
export function exchangeRefusal(
  goods: ExchangeTerms,
  buyer: Buyer,
  { mode, count, early }: { mode: Mode; count: number; early: boolean },
): Tip | 'early' | undefined {
  // The order of the checks decides which reason the buyer sees: shelf, stock, quantity, start of
  // sale, standing, points, limit. Goods that are gone are reported as such even before their sale
  // begins.
  const stock = goods.repertoryAmount
  if (goods.status !== SALE.open) return { title: SORRY, reason: '商品已下架，无法购买' }
  if (!stock) return { title: SORRY, reason: '商品抢光了，无法购买' }
  if (count > stock) return { title: '温馨提示', detail: '购买数量大于商品库存,请修改商品数量', stop: stock }
  // A bare word instead of a tip, so callers must tell it apart before reading a title. Standing,
  // points and limit aren't looked at until the sale has begun.
  if (early) return 'early'
  if (!mayHave(goods, buyer))
    return {
      title: SORRY,
      reason: '您暂不符合购买条件',
      detail: `该商品仅限以下人群购买\n${audience(goods)?.long ?? ''}`,
      action:
        goods.purchaseUserLimit === 1
          ? { text: '了解会员体系', to: '/pages/organic/grade' }
          : { text: '成为会员', to: pageUrl('cleanser/member', { brandsId: goods.brandsId }) },
    }
  const needScore = goods.integralAmount * count
  // While opening, or when cash could pay, the tip is plain and has no `stop`. Otherwise it names
  // a quantity that fits: at 300 points each, 4 pieces need 1200, and with 1000 held `stop` is 3,
  // or less if stock or the limit is tighter.
  if (needScore > buyer.scores && (mode === 'exchange' || !forCash(goods)))
    return mode === 'opening' || goods.buyCostPrice
      ? tooFewPoints(!!goods.buyCostPrice)
      : {
          title: '请修改购买数量',
          detail: `购买下单需${needScore}积分，您当前可用${buyer.scores}积分,请调整购买数量`,
          action: EARN,
          ofPoints: true,
          stop: bound(goods, buyer.scores).max,
        }
  const limit = limitOf(goods)
  // With two allowed and one bought, asking for 2 gives `stop` 1. With nothing left it is still 1,
  // as the quantity can't go lower.
  if (limit && count > limit.left)
    return {
      title: `该商品${limit.rule}，${limit.bought ? `您已购买${limit.bought}件` : '不能在多了'}`,
      reason: '已无法再购买',
      // What he has left unpaid counts too.
      action: limit.bought ? { text: '查看订单', to: POINTS_HELD } : undefined,
      stop: limit.left || 1,
    }
}

export interface PointsExchangeLine extends ExchangedGoods, Packing {
  brandsId: Id
  brandsName: string
  brandsLogo: string
  goodsType: number
  scoresFlag: number
  deliveryMsg: string
}

/**
 * `buyCostPrice` is nonzero only for 'buy', and `useExchangeOrder` later reads the mode back from
 * it, so it must stay 0 for an exchange. The points fields depend on `buyType` alone: points goods
 * bought for cash keep their `scoreAmount` beside the cash price.
 */
export function exchangeLine(goods: ExchangeTerms, mode: 'buy' | 'exchange', count: number): PointsExchangeLine {
  const { id: goodsId, name, price, buyType, brandsId, brandsName, brandsLogo, goodsType, scoresFlag } = goods
  return {
    ...packingOf(goods),
    goodsId,
    name,
    price,
    count,
    buyType,
    brandsId,
    brandsName,
    brandsLogo,
    goodsType,
    scoresFlag,
    thumPic: pointsGoodsCover(goods),
    orderType: 1,
    deliveryMsg: goods.deliveryTimeType === SENT.byDate ? `预计${goods.deliveryMsg}开始发货` : goods.deliveryMsg,
    scoreAmount: buyType === POINTS_GOODS ? goods.integralAmount : 0,
    exchangePrice: buyType === POINTS_GOODS ? goods.exchangePrice : 0,
    buyCostPrice: mode === 'buy' ? (goods.buyCostPrice ?? 0) : 0,
  }
}
