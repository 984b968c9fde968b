// What a purchase sends on: lines for the cart and for an order, and the page that confirms it.
import type { CartLine } from '@/api/cart'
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

/** `origin` of the purchase sheet, where it isn't an ordinary page of goods. */
export const SHEET_OF = { upgradeZone: 1, farmGoods: 2 } as const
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
        | 'spotDeliveryMsg'
        | 'spotCustDeliveryMsg'
        | 'deliveryMsg'
        | 'deliveryTimeType'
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
  /** What holds after the sale, for a buyer who has seen no page of the goods. */
  ifAfterSaleStr?: string
  /** Goes on to the confirmation. */
  hideTemporarySave?: string
  remarks?: string
}

/** The SKU as the sheet reports it. */
export interface ChosenSku extends Sku {
  price: Decimal
  /** Chosen, and nothing more: the page shows it. */
  onlyChosen?: true
  /** The promotion refused this buyer. */
  promotionRefused?: true
}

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

/** A copy: the caller's record stays as it is. */
export const cartLine = (goods: PurchaseGoods, sku: Sku, amount: number, letteringMsg: string) => ({
  ...goods,
  amount,
  stocks: sku.stocks,
  prepareStocks: sku.prepareStocks,
  removeSkuCode: goods.skuCode,
  skuCode: sku.id,
  skuProperties: sku.properties,
  letteringMsg,
  deliverWeight: sku.weight,
  deliverVolume: sku.volume,
})

export function orderLine(
  line: ReturnType<typeof cartLine>,
  { integral }: PurchaseGoods,
  { price, points }: ReturnType<typeof sellingPrice>,
  more: Partial<CartLine>,
): OrderLine {
  const paidWith =
    integral === SELLS.exchange
      ? { buyCostPrice: 0, integralAmount: 0, exchangePrice: price, scoreAmount: points }
      : { buyCostPrice: 1, scoreAmount: 0 }
  return {
    name: '',
    thumPic: '',
    ...line,
    purchaseLimitType: Number(line.purchaseLimitType ?? 0),
    purchaseLimitRules: String(line.purchaseLimitRules ?? ''),
    alreadyBuyNum: Number(line.alreadyBuyNum ?? 0),
    ...more,
    count: line.amount,
    goodsId: line.id,
    price,
    ...(integral && { saleChannel: CHANNEL.payPal, scoreType: 'score', ...paidWith }),
  }
}

export function confirmationUrl(
  { integral, oneBuyPromotionVO, hideTemporarySave, remarks = '' }: PurchaseGoods,
  origin?: number,
) {
  if (hideTemporarySave) return pageUrl('cart/confirmOrder', { productType: 'product', atOnce: true, remarks })
  const productType = integral
    ? 'score'
    : oneBuyPromotionVO
      ? 'oneYuan'
      : origin === SHEET_OF.farmGoods
        ? 'farm'
        : 'product'
  return pageUrl('cart/confirmOrder', { productType, atOnce: true })
}
