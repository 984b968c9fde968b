// What the purchase sheet knows of variants and quantities: rules without a screen.
import { SOLD, type Sku } from '@/api/goods'
import { presaleDelivery, spotDelivery, type DeliveredGoods } from './delivery'
import { purchaseLimit, type LimitedGoods } from './purchaseLimit'
import { skuProperties } from './sku'

// Variants

interface SpecValue {
  name: string
  /** It can be chosen beside what is chosen in the other rows. */
  selectable: boolean
  /** Only ordered ahead of delivery. */
  isPreSale: boolean
  outOfStock: boolean
}
export interface SpecRow {
  name: string
  list: SpecValue[]
}

export const stockOf = ({ stocks, prepareStocks }: Pick<Sku, 'stocks' | 'prepareStocks'>) =>
  Number(stocks ?? 0) + Number(prepareStocks ?? 0)
export const valuesOf = ({ properties }: Pick<Sku, 'properties'>) => skuProperties(properties).map(({ value }) => value)
/** "红色 ; 大号" */
export const selectionText = (sku: Pick<Sku, 'properties'>) => valuesOf(sku).join(' ; ')

/** The rows to choose from. A choice is one value for each row, "" where nothing is chosen yet. */
export function specifications<S extends Pick<Sku, 'properties' | 'stocks' | 'prepareStocks'>>(skus: readonly S[]) {
  const variants = skus.map((sku) => ({ sku, properties: skuProperties(sku.properties) }))
  const all = variants.flatMap(({ properties }) => properties)
  const rows = [...new Set(all.map(({ key }) => key))].map((name) => ({
    name,
    values: [...new Set(all.filter(({ key }) => key === name).map(({ value }) => value))],
  }))

  const matching = (chosen: readonly string[]) =>
    variants
      .filter(({ properties }) =>
        rows.every(
          ({ name }, at) => !chosen[at] || properties.some(({ key, value }) => key === name && value === chosen[at]),
        ),
      )
      .map(({ sku }) => sku)

  return {
    rows,
    marked: (chosen: readonly string[]): SpecRow[] =>
      rows.map(({ name, values }, at) => ({
        name,
        list: values.map((value) => {
          const found = matching(rows.map((_, row) => (row === at ? value : (chosen[row] ?? ''))))
          const open = found.filter((sku) => stockOf(sku) > 0)
          return {
            name: value,
            selectable: open.length > 0,
            isPreSale: open.length > 0 && open.every(({ stocks }) => !stocks),
            outOfStock: found.length > 0 && !open.length,
          }
        }),
      })),
    /** Where every row always keeps a value: the one tapped now beside the rest or, if that can't be had, in its first kind in stock. */
    led(before: readonly string[], chosen: readonly string[]) {
      const row = chosen.findIndex((value, at) => value && value !== before[at])
      const open = (values: readonly string[]) => matching(values).find((sku) => stockOf(sku) > 0)
      const sku = row < 0 ? undefined : (open(chosen) ?? open(chosen.map((value, at) => (at === row ? value : ''))))
      const properties = skuProperties(sku?.properties)
      return rows.map(({ name }, at) => properties.find(({ key }) => key === name)?.value ?? before[at]!)
    },
    /** The SKU, once every row has its value. */
    sku: (chosen: readonly string[]) => (rows.every((_, at) => chosen[at]) ? matching(chosen)[0] : undefined),
  }
}

/** Which SKU a sheet or page starts with: what the seller recommends, else the first that can be had, else the first. */
export const preferredSku = (skus: readonly Sku[]) =>
  skus.findLast((sku) => sku.firstPurchaseFlag === 1 && stockOf(sku) > 0) ??
  skus.find((sku) => stockOf(sku) > 0) ??
  skus[0]

/** The stock that counts: goods sold from stock alone have none ahead, goods sold ahead alone none in the store. */
export const countedSkus = <S extends Pick<Sku, 'stocks' | 'prepareStocks'> & { saleType?: number }>(
  saleType: number | undefined,
  skus: readonly S[] = [],
) =>
  skus.map((sku): S => {
    // Where each kind says how it is sold, that counts.
    const way = sku.saleType ?? saleType
    return {
      ...sku,
      stocks: way === SOLD.ahead ? 0 : sku.stocks,
      prepareStocks: way === SOLD.fromStock ? 0 : sku.prepareStocks,
    }
  })

/** When the chosen SKU leaves the warehouse. */
export function leaves(goods: DeliveredGoods, sku?: Pick<Sku, 'stocks' | 'prepareStocks'>) {
  const ahead = sku && !sku.stocks && sku.prepareStocks
  if (ahead) return presaleDelivery({ ...goods, presellOn: 1 }) || '预售商品，到货后发货'
  return goods.spotCustDeliveryMsg || spotDelivery(goods.spotDeliveryMsg, 'goods')
}

// Quantities

export interface Bounds {
  stock: number
  /** What a promotion still has for this buyer. */
  quota?: number
  limit?: LimitedGoods
  /** Points of one piece, and the points that the buyer has; NaN where nobody says. */
  points?: { each: number; owned: number }
}

const USED_UP = '已达到限购件数，不能购买'

/** What an asked-for quantity becomes, and why. Never above a used-up limit: 0 stays 0. */
export function bounded(
  asked: number,
  { stock, quota = Infinity, limit = {}, points }: Bounds,
): { quantity: number; tip?: string } {
  let quantity = asked || 0
  let tip: string | undefined
  const lower = (most: number, why: string) => {
    // What isn't known bounds nothing.
    if (!(quantity > most)) return
    quantity = most
    tip = why
  }
  lower(stock, stock ? `最多只能购买${stock}件` : '该商品已售罄')
  lower(quota, quota ? `最多只能购买${quota}件` : USED_UP)
  if (points?.each) {
    const most = Math.max(0, Math.floor(points.owned / points.each))
    lower(most, `积分不足，最多可兑换${most}件`)
  }
  const left = purchaseLimit(limit)?.left ?? Infinity
  lower(left, left ? `最多可购买${left}件` : USED_UP)
  return { quantity, tip }
}
