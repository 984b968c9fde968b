// Several goods sold together at a set price: how lists word them, and the order of some sets.
import { CHANNEL, PHASE } from '@/api/goods'
import type { SetMeal, SetMealSku } from '@/api/setMeal'
import { mul } from '@/common/money'
import type { OrderLine } from '@/features/cart/checkout/orderGroups'
import { skuText } from '@/features/goods/sku'

/** `source` of the lists and sheets of set meals: for whom they are bought. */
export const MEALS_FOR = { self: 1, customer: 2 } as const

/** "05/01 10:00" */
const short = (time: string) => time.slice(5, 16).replace('-', '/')

/** When it begins or ends, for the card; a set meal without it isn't shown. */
export function getTime({ status, startTime, endTime }: Pick<SetMeal, 'status' | 'startTime' | 'endTime'>) {
  if (status === PHASE.toCome) return `${short(startTime)} 开始`
  if (status === PHASE.running) return `${short(endTime)} 结束`
  return status === PHASE.over ? '活动已结束' : ''
}

type Standing = Pick<SetMeal, 'status' | 'buyStatus'>
const ON_SALE = 0
const SOLD_OUT = 1
export const canBuy = ({ status, buyStatus }: Standing) => status === PHASE.running && buyStatus === ON_SALE
export function buyText(meal: Standing) {
  if (canBuy(meal)) return '立即购买'
  if (meal.status === PHASE.toCome) return '即将开售'
  return meal.status === PHASE.running && meal.buyStatus === SOLD_OUT ? '已售罄' : '已下架'
}

/** A part of the set as a small picture; one piece needs no number. */
export const thumb = ({ pic, goodsNum, skuStatus }: Pick<SetMealSku, 'pic' | 'goodsNum' | 'skuStatus'>) => ({
  thumPic: pic,
  amount: goodsNum > 1 ? goodsNum : undefined,
  openStatus3: skuStatus === 1 ? '预售' : undefined,
})
export const propStr = (properties: string) => skuText(properties, '+')

/** How many sets this user can still have. */
export const setsLeft = ({
  residueStocks,
  purchaseLimit,
  buyCount,
}: Pick<SetMeal, 'residueStocks' | 'purchaseLimit' | 'buyCount'>) =>
  Math.max(0, Math.min(residueStocks ?? Infinity, purchaseLimit ? purchaseLimit - (buyCount || 0) : Infinity))

/** What `count` sets cost, and save. */
export const setsMoney = ({ totalSetMealPrices, saveMoney, isSaveMoney }: SetMeal, count: number) => ({
  price: mul(totalSetMealPrices, count),
  saved: isSaveMoney === 1 ? mul(saveMoney, count) : 0,
})

/** The order's lines: each goods with its pieces of all sets. */
export const setMealLines = ({ id, appName, setMealSkuList }: SetMeal, count: number): OrderLine[] =>
  setMealSkuList.map((part) => ({
    id: part.setMealGoodsId,
    name: part.goodsName,
    thumPic: part.pic,
    price: part.setMealPrice,
    amount: part.goodsNum * count,
    skuCode: part.skuCode,
    skuProperties: part.properties,
    saleChannel: CHANNEL.mall,
    isSelect: 1,
    isLettering: 0,
    letteringMsg: '',
    setMealId: id,
    setMealInfoVO: { id, appName, setMealSkuList },
  }))
