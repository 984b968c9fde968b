// Whether a store's meal or goods can be bought, and how many: rules without a screen.
import { LIMIT, SALE } from '@/api/goods'
import type { StoreGoodsDetail } from '@/api/storeOrders'
import { goodsMarks, isToCome } from '@/features/goods/goodsMarks'
import { quotaLeft } from '@/features/goods/promotion'
import type { Bounds } from '@/features/goods/purchase'

type Limited = Pick<StoreGoodsDetail, 'isLimit' | 'limitAmount' | 'alreadyBuyNum' | 'oneBuyPromotionVO'>
type Goods = Limited & Pick<StoreGoodsDetail, 'status' | 'goodsStatus' | 'saleTime'>

export const firstPicture = (displayPic?: string | null) => displayPic?.split('|')[0] ?? ''
export const isSoldOut = (goods: Pick<Goods, 'goodsStatus'>) => goodsMarks(goods).soldOut
/** What one person may buy in all, once this buyer has it. */
export function usedUp({ isLimit, limitAmount, alreadyBuyNum, oneBuyPromotionVO: promotion }: Limited) {
  if (!quotaLeft(promotion)) return { most: promotion!.allNum ?? 1, bought: promotion!.alreadyNum }
  const bought = Number(alreadyBuyNum ?? 0)
  return isLimit && Number(limitAmount) <= bought ? { most: limitAmount, bought } : undefined
}

/** Why the "+" of a list offers them to nobody. */
export function whyNotOffered(goods: Goods) {
  if (isSoldOut(goods)) return '商品已售罄 (*╹▽╹*)'
  if (isToCome(goods)) return '商品暂未开售，请耐心等待'
}

export const USED_UP = '您的已购已达购买上限，暂无法继续购买'
/** What the detail page says in place of the quantity. */
export const blockedLines = (goods: Goods) =>
  [
    goods.status === SALE.ended && '该商品已下架啦',
    isSoldOut(goods) && '该商品已售罄',
    usedUp({ ...goods, isLimit: Number(goods.isLimit === 1) }) && USED_UP,
  ].filter((line) => typeof line === 'string')

/** One bound for the plus and for typing: the stock, the limit less what was bought, a promotion's quota. */
export function boundsOf({ isLimit, limitAmount, alreadyBuyNum, oneBuyPromotionVO }: Limited, stock: number): Bounds {
  return {
    stock,
    quota: quotaLeft(oneBuyPromotionVO),
    limit: isLimit
      ? {
          purchaseLimitType: LIMIT.forEver,
          purchaseLimitRules: limitAmount,
          // Where the limit isn't enforced, one piece more can always be asked for.
          alreadyBuyNum: isLimit === 1 ? alreadyBuyNum : Math.min(alreadyBuyNum || 0, limitAmount - 1),
        }
      : undefined,
  }
}
