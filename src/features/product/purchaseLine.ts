// What a purchase sends on: lines for the cart and for an order, and the page that confirms it.
import type { CartLine } from '@/api/cart'
import type { GoodsDetail, OneBuyPromotion, Sku, SkuPrice } from '@/api/goods'
import type { Id } from '@/common/endpoint'
import type { LimitedGoods } from '@/features/goods/purchaseLimit'
import type { CartOwner } from '@/features/cart/cartOwner'
import type { OrderLine } from '@/features/cart/checkout/orderPreparation'

/** The goods that a page hands to the purchase sheet: a detail record or a line of the cart, and what is asked for. */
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
        | 'saleChannel'
        | 'goodsStatus'
        | 'status'
        | 'buyType'
        | 'isLettering'
        | 'letterJson'
        | 'spotDeliveryMsg'
        | 'spotCustDeliveryMsg'
        | 'prepareDeliveryTime'
        | 'deliveryMsg'
        | 'deliveryTimeType'
      >
    > {
  id: Id
  goodsSkuStockList?: Sku[]
  oneBuyPromotionVO?: OneBuyPromotion | null
  /** 1 add to the cart, 2 buy at once, 3 only choose, 4 change a line of the cart, 5 add and load the cart anew. */
  numberAdd?: 1 | 2 | 3 | 4 | 5
  /** Of the cart's line. */
  amount?: number
  skuCode?: string
  skuProperties?: string
  letteringMsg?: string
  /** 6: the line gets another SKU. */
  standard?: number
  /** Goods for points: 1 to 4 by how points and money go together. */
  integral?: 1 | 2 | 3 | 4
  scores?: string | number
  /** What holds after the sale, for a buyer who has seen no page of the goods. */
  ifAfterSaleStr?: string
  /** Goes on to the confirmation. */
  hideTemporarySave?: string
  remarks?: string
}

/** The SKU as the sheet reports it. */
export interface ChosenSku extends Sku {
  price: string
  selectShopStr: string
  /** Chosen, and nothing more: the page shows it. */
  selectShop?: true
  /** The promotion refused this buyer. */
  isOne?: true
}

/** What one piece costs now: money, and points for goods that take them. */
export function sellingPrice(
  { oneBuyPromotionVO, integral, buyType, price = '' }: PurchaseGoods,
  reply: Partial<SkuPrice> | undefined,
) {
  const exchanged = integral === 3 || (integral === 4 && buyType === 2)
  return {
    price: oneBuyPromotionVO?.price ?? (exchanged ? reply?.exchangePrice : reply?.price) ?? price,
    points: integral && integral !== 1 ? Number(reply?.integralAmount ?? 0) : 0,
    /** The price that it doesn't cost. */
    original: integral === 4 ? reply?.price : reply?.costPrice,
  }
}

/** Why goods can't be bought at all. */
export const goodsState = ({
  status,
  goodsStatus,
  saleType,
}: Pick<PurchaseGoods, 'status' | 'goodsStatus' | 'saleType'>) =>
  status === 2 ? '下架' : goodsStatus === 3 || (goodsStatus === 2 && saleType === 1) ? '售罄' : undefined

/** A copy: the caller's record stays as it is until the server has agreed. */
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
    integral === 3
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
    ...(integral && { scoreType: 'score', ...paidWith }),
  }
}

export function confirmationUrl(
  { integral, oneBuyPromotionVO, hideTemporarySave, remarks = '' }: PurchaseGoods,
  origin?: number,
  { subUserId, storeId = '' }: CartOwner = {},
) {
  const page = '/pages/cart/confirmOrder'
  if (hideTemporarySave)
    return `${page}?productType=product&hideTemporarySave=true&remarks=${encodeURIComponent(remarks)}`
  const kind = integral ? 'score' : oneBuyPromotionVO ? 'oneYuan' : origin === 2 ? 'farm' : 'product'
  return `${page}?productType=${kind}&prohibit=true${subUserId ? `&isReplace=true&storeId=${storeId}` : ''}`
}
