// What the purchase sheet is opened with and how it closes, what a piece costs there, and the order that it begins.
import {
  CHANNEL,
  SALE,
  SOLD,
  STOCK,
  type GoodsDetail,
  type ListedPromotion,
  type OneBuyPromotion,
  type Sku,
  type SkuPrice,
} from '@/api/goods'
import { POINTS_GOODS } from '@/api/points'
import type { Id, Decimal } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import type { OrderLine } from '@/features/cart/checkout/orderGroups'
import type { LimitedGoods } from '@/features/goods/purchaseLimit'
import { moneyOnTop } from '@/features/goods/skuPrice'
import { rebrandId } from '@/session/user'

/** What the purchase sheet is opened for. */
export const PURPOSE = { add: 1, buy: 2, choose: 3, changeLine: 4, addAndReload: 5 } as const
export type Purpose = (typeof PURPOSE)[keyof typeof PURPOSE]
/** `integral`: how it sells goods of the points mall. */
export const SELLS = { money: 1, exchange: 3, choose: 4 } as const
export type Sells = (typeof SELLS)[keyof typeof SELLS]

/** The goods that a page hands to the purchase sheet: a detail record or a line of the cart. */
export interface PurchaseGoods
  extends
    LimitedGoods,
    Partial<
      Pick<
        GoodsDetail,
        | 'name'
        | 'thumPic'
        | 'price'
        | 'ifSkus'
        | 'saleType'
        | 'goodsStatus'
        | 'status'
        | 'buyType'
        | 'isLettering'
        | 'letterJson'
        | 'ifAfterSale'
        | 'spotDeliveryMsg'
        | 'spotCustDeliveryMsg'
        | 'deliveryMsg'
        | 'deliveryTimeType'
        | 'prepareDeliveryTime'
      >
    > {
  id: Id
  goodsSkuStockList?: Sku[]
  oneBuyPromotionVO?: (ListedPromotion & Partial<OneBuyPromotion>) | null
  /** `CHANNEL`; ordinary goods needn't say theirs. */
  saleChannel?: number
  /** Of the cart's line. */
  amount?: number
  skuCode?: string
  skuProperties?: string
  letteringMsg?: string
  /** Of goods for points. */
  integral?: Sells
  scores?: string | number
  /** Set where a sampling kit has led here: `remarks` is its number, which goes on to the order. */
  hideTemporarySave?: string
  remarks?: string
}

/** What somebody has chosen to buy. */
export interface Choice {
  sku: Sku
  amount: number
  letteringMsg: string
}
/** The SKU as the sheet reports it. */
export type ChosenSku = Sku & { price: Decimal }
/** How the sheet was closed. `refused`: the promotion isn't for this buyer; `failed`: the order couldn't be prepared. */
export type Closed = 'byUser' | 'chosen' | 'done' | 'failed' | 'refused'

/** What one piece costs now: money, and points for goods that take them. */
export function sellingPrice(
  goods: Pick<PurchaseGoods, 'integral' | 'buyType' | 'price'> &
    Partial<Pick<SkuPrice, 'integralAmount' | 'exchangePrice'>> & { oneBuyPromotionVO?: { price?: Decimal } | null },
  answer: Partial<SkuPrice> | undefined,
) {
  const { oneBuyPromotionVO, integral, buyType, price = Number.NaN } = goods
  // Until the answer comes, goods for points cost what their page says.
  const reply: Partial<SkuPrice> | undefined = answer ?? (goods.integralAmount ? goods : undefined)
  const exchanged = integral === SELLS.exchange || (integral === SELLS.choose && buyType === POINTS_GOODS)
  const costs = reply && (exchanged ? moneyOnTop(reply) : reply.price)
  return {
    price: oneBuyPromotionVO?.price ?? costs ?? price,
    points: integral && integral !== SELLS.money ? Number(reply?.integralAmount ?? 0) : 0,
    /** The price that it doesn't cost. */
    original: integral === SELLS.choose ? reply?.price : reply?.costPrice,
  }
}

/** Why goods can't be bought at all. */
export const goodsState = ({
  status,
  goodsStatus,
  saleType,
}: Pick<PurchaseGoods, 'status' | 'goodsStatus' | 'saleType'>) =>
  status === SALE.ended
    ? '下架'
    : goodsStatus === STOCK.aheadSoldOut || (goodsStatus === STOCK.soldOut && saleType === SOLD.fromStock)
      ? '售罄'
      : undefined

/** The line of an order that is prepared at once. */
export function orderLine(
  goods: PurchaseGoods,
  { sku, amount, letteringMsg }: Choice,
  { price, points }: ReturnType<typeof sellingPrice>,
): OrderLine {
  const { id, name = '', thumPic = '', integral } = goods
  const paidWith =
    integral === SELLS.exchange
      ? { buyCostPrice: 0, integralAmount: 0, exchangePrice: price, scoreAmount: points }
      : { buyCostPrice: 1, scoreAmount: 0 }
  return {
    ...goods,
    name,
    thumPic,
    purchaseLimitType: Number(goods.purchaseLimitType ?? 0),
    purchaseLimitRules: String(goods.purchaseLimitRules ?? ''),
    alreadyBuyNum: Number(goods.alreadyBuyNum ?? 0),
    refereeId: rebrandId.value,
    goodsId: id,
    skuCode: sku.id,
    skuProperties: sku.properties,
    stocks: sku.stocks,
    prepareStocks: sku.prepareStocks,
    deliverWeight: sku.weight,
    deliverVolume: sku.volume,
    amount,
    count: amount,
    letteringMsg,
    price,
    ...(integral && { saleChannel: CHANNEL.payPal, scoreType: 'score', ...paidWith }),
  }
}

export function confirmationUrl({
  integral,
  oneBuyPromotionVO,
  saleChannel,
  hideTemporarySave,
  remarks = '',
}: PurchaseGoods) {
  if (hideTemporarySave) return pageUrl('cart/confirmOrder', { productType: 'product', atOnce: true, remarks })
  const productType = integral
    ? 'score'
    : oneBuyPromotionVO
      ? 'oneYuan'
      : saleChannel === CHANNEL.farm
        ? 'farm'
        : 'product'
  return pageUrl('cart/confirmOrder', { productType, atOnce: true })
}
