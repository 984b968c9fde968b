// An order as it will be split and what it costs: plain rules, without server or storage.
import type { Freight, FreightGoods } from '@/api/address'
import type { BrandReferee, SetMealInfo } from '@/api/cart'
import { CHANNEL, SOLD } from '@/api/goods'
import type { DonationShare, SplitOrder } from '@/api/orderSubmit'
import type { Id, Decimal } from '@/common/endpoint'
import { add, money, mul, type Amount } from '@/common/money'
import { pick } from '@/common/util'
import type { WantedLine } from '@/features/cart/cartRules'
import { goodsMoney } from '@/features/goods/cartLines'

/** A line that is about to be ordered. Goods bought at once know less than a cart's line, and some of it by other names. */
export interface OrderLine extends Omit<WantedLine, 'setMealInfoVO'> {
  goodsId?: Id
  /** `totalSetMealPrices`: what one set costs. */
  setMealInfoVO?: (SetMealInfo & { totalSetMealPrices?: string }) | null
  count?: number
  /** `DELIVERY`: other teams may name it in the first line of an order. Ours is chosen later, and stands in the group. */
  deliveryWay?: number
  freights?: string
  originalFreight?: string
  zqPrice?: string
  donateMoneyType?: number
  buyType?: number
  /** 1: for money alone. */
  buyCostPrice?: number
  orderType?: number
  scoreType?: string
}

/** Counter goods, which a store sells itself: whoever orders them takes them there. */
export const atCounter = ([first]: readonly Pick<OrderLine, 'saleChannel'>[]) =>
  Number(first?.saleChannel) === CHANNEL.store

interface OrderTotals {
  /** Goods, freight, and both together. */
  all_price: string
  all_freightprice: string
  all_originalFreight: string
  all_subtotalPrice: string
  /** Where the freight was asked for. */
  freightFor?: string
  brandsRefereeList: BrandReferee[]
}

/** One seller's part of the order. The first one also holds the fields of its first line, and the totals. */
export interface OrderGroup extends Partial<OrderLine>, Partial<OrderTotals> {
  shopData: OrderLine[]
  price: Decimal
  freightPrice: string
  originalFreightTeam: string
  subtotalPrice: string
  shopremarks: string
  comboName?: string
  comboCount?: number
}

type Draft = Partial<OrderGroup> & Pick<OrderGroup, 'shopData'>

const total = <T>(list: readonly T[], amount: (item: T) => Amount) =>
  list.reduce((sum, item) => add(sum, amount(item) ?? 0), 0)

/** Nothing lies in the store, so it's ordered ahead. */
export const aheadOfStock = ({ saleType, stocks, prepareStocks = 0 }: Partial<OrderLine>) =>
  saleType === SOLD.ahead || (stocks === 0 && (saleType === SOLD.both || prepareStocks > 0))
export const isLettered = ({ isLettering, letteringMsg }: Partial<OrderLine>) => !!isLettering && !!letteringMsg
const flag = (value: boolean) => (value ? 1 : 0)

export const mealPart = ({ setMealInfoVO, skuCode }: Partial<OrderLine>) =>
  setMealInfoVO?.setMealSkuList.find((part) => part.skuCode === skuCode)

/** One line for each SKU, with all its pieces. */
export function bySku(lines: readonly OrderLine[]) {
  const joined = new Map<string, OrderLine>()
  for (const line of lines) {
    const same = joined.get(`${line.skuCode}`)
    joined.set(`${line.skuCode}`, same ? { ...same, amount: Number(same.amount) + Number(line.amount) } : { ...line })
  }
  return [...joined.values()]
}

/** The line as freight and split are asked for. */
export const freightGoods = (line: OrderLine): FreightGoods => ({
  ...pick(line, 'name', 'price', 'weight', 'deliverWeight', 'packageBoxWeight', 'ifDeliverAlone', 'packageLimit'),
  ...pick(line, 'ifInsurance', 'specifyExpress', 'brandsId', 'deliverVolume', 'skuCode'),
  goodsId: line.id,
  count: line.amount,
  expressFeeTemplateId: line.logisticsTemplateId,
  presellOn: flag(aheadOfStock(line)),
  isLettering: flag(isLettered(line)),
})

/** Each line's share of the freight: an entry's amount stands with the first of its SKUs. */
export function withFreight(line: OrderLine, freights: readonly Freight[]): OrderLine {
  const ahead = flag(aheadOfStock(line))
  const entry = freights.findLast(
    ({ brandsId, skuList, presellOn, isLettering }) =>
      String(brandsId) === String(line.brandsId) &&
      skuList.includes(line.skuCode) &&
      Number(presellOn) === ahead &&
      (ahead || Number(isLettering) === flag(isLettered(line))),
  )
  const carries = entry?.skuList[0] === line.skuCode
  return {
    ...line,
    freights: carries ? entry.freights : '0.00',
    originalFreight: carries ? entry.originalFreight : '0.00',
  }
}

export const withDonation = (line: OrderLine, shares: readonly DonationShare[]): OrderLine => {
  const share = shares.find(({ skuCode }) => skuCode === line.skuCode)
  return share ? { ...line, zqPrice: share.zqPrice || share.donateMoney, donateMoneyType: share.donateMoneyType } : line
}

/** Newcomers' goods are an order of their own. */
export const hasPromotion = (lines: readonly Partial<OrderLine>[]) => lines.some((line) => line.oneBuyPromotionVO?.id)

/** The lines by seller: a set meal whole, a promotion's by rules of its own, everything else as the server splits it. */
export function groupLines(lines: readonly OrderLine[], orders: readonly SplitOrder[]): Draft[] {
  if (lines[0]?.setMealInfoVO) return [setMeal(lines)]
  return hasPromotion(lines) ? bySending(lines) : split(lines, orders)
}

function setMeal(lines: readonly OrderLine[]): Draft {
  const [first] = lines as [OrderLine]
  const meal = first.setMealInfoVO!
  const setPrice = money(
    total(lines, (line) => {
      const part = mealPart(line)
      return mul(part?.goodsNum ?? 1, part?.currentPrice || 0)
    }),
  )
  return {
    ...pick(first, 'refereeId', 'brandsId', 'brandsName', 'brandsLogo', 'letteringMsg', 'saleType', 'saleChannel'),
    ...pick(first, 'stocks', 'prepareStocks', 'oneBuyPromotionVO', 'price', 'skuCode'),
    goodsId: first.id,
    isLettering: flag(isLettered(first)),
    presellOn: flag(aheadOfStock(first)),
    shopData: lines.map((line) => ({
      ...line,
      setMealInfoVO: { ...line.setMealInfoVO!, totalSetMealPrices: setPrice },
    })),
    comboName: meal.appName,
    comboCount: Math.ceil(first.amount / (mealPart(first)?.goodsNum || 1)),
    setMealId: meal.id,
  }
}

/** By brand, without asking the server. */
export function bySending(lines: readonly OrderLine[]): Draft[] {
  const groups = new Map<string, Draft>()
  for (const line of lines) {
    const ahead = aheadOfStock(line)
    // Goods from stock travel together; what comes later or is engraved first goes by itself.
    const apart = ahead ? `ahead ${line.id}` : isLettered(line) ? `lettered ${line.id}` : ''
    const key = `${line.brandsId} ${apart}`
    const group = groups.get(key)
    if (group) group.shopData.push(line)
    else
      groups.set(key, {
        ...line,
        isLettering: flag(isLettered(line)),
        presellOn: flag(ahead),
        goodsId: line.id,
        shopData: [line],
      })
  }
  return [...groups.values()]
}

function split(lines: readonly OrderLine[], orders: readonly SplitOrder[]): Draft[] {
  const named = new Set(orders.flatMap(({ orderGoodsDTOS }) => orderGoodsDTOS.map(({ skuCode }) => String(skuCode))))
  const asSent = orders.filter(({ orderGoodsDTOS }) => orderGoodsDTOS.length)
  const groups = asSent.map(({ orderGoodsDTOS, ...order }, position): Draft => {
    const shopData = orderGoodsDTOS.map((entry) => {
      const line = lines.find(({ skuCode }) => skuCode === String(entry.skuCode))
      const own = Object.entries(entry).filter(([, value]) => value !== null && value !== undefined && value !== '')
      return { ...line, ...Object.fromEntries(own), amount: Number(entry.count) } as OrderLine
    })
    const { brandsId, brandsName, brandsLogo } = shopData[0] ?? {}
    return { brandsId, brandsName, brandsLogo, ...order, ...(position === 0 && shopData[0]), shopData }
  })
  // What the server leaves out is ordered all the same.
  return [...groups, ...bySending(lines.filter(({ skuCode }) => !named.has(skuCode)))]
}

/** What each group and the whole order cost, without PayPal's fee. */
export function withTotals(groups: readonly Draft[], freights: readonly Freight[]): OrderGroup[] {
  const priced = groups.map((group): OrderGroup => {
    const { shopData, setMealId, comboCount = 1 } = group
    const meal = shopData[0]?.setMealInfoVO
    const price =
      setMealId && meal?.totalSetMealPrices ? mul(meal.totalSetMealPrices, comboCount) : goodsMoney(shopData)
    const freight = total(shopData, (line) => line.freights)
    return {
      ...group,
      shopremarks: group.shopremarks ?? '',
      price: money(price) as Decimal,
      freightPrice: money(freight),
      originalFreightTeam: money(total(shopData, (line) => line.originalFreight)),
      subtotalPrice: money(add(price, freight)),
    }
  })
  const price = total(priced, (group) => group.price)
  const freight = total(freights, (entry) => entry.freights)
  if (priced[0]) {
    Object.assign(priced[0], {
      all_price: money(price),
      all_freightprice: money(freight),
      all_originalFreight: money(total(freights, (entry) => entry.originalFreight)),
      all_subtotalPrice: money(add(price, freight)),
    })
  }
  return priced
}

/** By SKU: what the buyer writes on a parcel goes with all of its goods, however they are split later. */
export type Remarks = Readonly<Record<string, string>>
type Parcel = Pick<OrderGroup, 'shopData'>
export const writeRemark = (remarks: Remarks, { shopData }: Parcel, text: string): Remarks => ({
  ...remarks,
  ...Object.fromEntries(shopData.map(({ skuCode }) => [skuCode, text])),
})
export const remarkOn = ({ shopData }: Parcel, remarks: Remarks) =>
  [...new Set(shopData.map(({ skuCode }) => remarks[skuCode]))].filter(Boolean).join('；')
/** What an order says already. */
export const remarksOf = (groups: readonly OrderGroup[] = []) =>
  groups.reduce<Remarks>((all, group) => (group.shopremarks ? writeRemark(all, group, group.shopremarks) : all), {})

export const allLines = (groups: readonly OrderGroup[]) => groups.flatMap(({ shopData }) => shopData)
/** `DELIVERY` */
export const deliveryWayOf = ([first]: readonly OrderGroup[]) => Number(first?.deliveryWay ?? 0)
