// Goods of an order, or of one being prepared, as the older pages hand them over.
import { TO_COME } from '@/api/goods'
import { PAID_IN } from '@/api/orders'
import type { Id } from '@/common/endpoint'
import { orDash } from '@/common/money'

export interface BoxLine {
  thumPic?: string
  img?: string
  name?: string
  goodsName?: string
  /** JSON text [{`value`}]. */
  properties?: string | null
  skuProperties?: string | null
  /** Paid with a foundation card. */
  zhuji?: unknown
  usedAmount?: unknown
  /** 1: not on sale yet. */
  saleType?: number
  presellOn?: number
  oneBuyPromotionId?: Id | null
  isOneBuyGoods?: boolean
  zqPrice?: string | number | null
  /** 1 money, 2 points, 3 both, 4 money at cost; orders for money alone don't say. */
  orderBuyType?: number
  price?: string | number
  integralAmount?: number
  exchangePrice?: string | number
  scoreAmount?: number | null
  count?: number
  amount?: number
  deliveryMsg?: string | null
}

export const pictureOf = ({ thumPic, img }: BoxLine) => thumPic || img
export const boxName = ({ name, goodsName }: BoxLine) => name || goodsName
export const cardMark = ({ zhuji, usedAmount }: BoxLine) => (zhuji || usedAmount ? ['筑基'] : [])
export const saleMark = ({ saleType, presellOn }: BoxLine) =>
  saleType === TO_COME ? ['即将开售'] : presellOn === 1 ? ['预售'] : []
export const newcomerTag = ({ oneBuyPromotionId, isOneBuyGoods }: BoxLine) =>
  oneBuyPromotionId || isOneBuyGoods ? ['[新人专享]'] : []

export function boxPrice({ orderBuyType, price, integralAmount, exchangePrice }: BoxLine) {
  if (orderBuyType === PAID_IN.points) return `${orDash(integralAmount)}积分`
  if (orderBuyType === PAID_IN.both) return `${orDash(integralAmount)}积分+￥${orDash(exchangePrice)}`
  return price === undefined ? '' : `￥${orDash(price)}`
}

/** What the brand gives away for a line, until the order has come to an end. */
export const donation = ({ zqPrice }: BoxLine, status: Id | undefined) =>
  Number(zqPrice) && '0123'.includes(String(status)) ? `公益捐赠${zqPrice}元` : ''

/** What paying with a foundation card means for the agent's earnings, and an example. */
export const FOUNDATION_CARD_PAYS =
  '筑基卡支付：指客户在订单中使用筑基卡支付了对应商品，所支付的金额不算进客户实际支付金额，但需参与业绩计算。'
export const FOUNDATION_CARD_EXAMPLE =
  '举例说明：您的客户买了两包青禾醇，每包青禾醇价格为￥880，其中一包使用筑基卡支付，支付金额为￥580，此时客户实际需支付金额为￥880，实际参与业绩计算的金额为(￥880+￥580)=￥1460。'
