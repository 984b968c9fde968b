import { getGoodsDetails } from '@/api/goods'
import type { PromotionDetail, PromotionGoods } from '@/api/promotion'
import type { Id } from '@/common/endpoint'
import { bear } from '@/common/request'

/** Goods as their promotion's lists show them. */
export type PromotedGoods = Omit<PromotionGoods, 'id' | 'title' | 'showType' | 'pic'>

async function describe(goodsId: Id, promotionId: Id): Promise<PromotedGoods | undefined> {
  const goods = (await getGoodsDetails({ goodsId, promotionId }).catch(bear))?.data
  const promotion = goods?.oneBuyPromotionVO
  if (!promotion) return
  const { status, startTime, endTime, price } = promotion
  return {
    goodsId,
    promotionId,
    goodsName: goods.name,
    goodsPic: goods.thumPic,
    brandName: goods.brandsName,
    price,
    marketPrice: Number(goods.costPrice) ? goods.costPrice : goods.price,
    status,
    startTime,
    endTime,
    goodsStatus: status,
  }
}

/** The only list of a promotion whose records name goods, whatever it is called. */
export const goodsIdsOf = (promotion: Partial<PromotionDetail>): Id[] =>
  Object.values<unknown>(promotion)
    .flatMap((part) => (Array.isArray(part) ? (part as Partial<PromotionGoods>[]) : []))
    .flatMap((one) => one?.goodsId ?? [])

/** A promotion names its goods by their ids alone; each is asked what it is like. */
export async function promotionGoods(promotionId: Id, promotion: PromotionDetail) {
  const all = await Promise.all(goodsIdsOf(promotion).map((goodsId) => describe(goodsId, promotionId)))
  return all.filter((goods) => goods !== undefined)
}
