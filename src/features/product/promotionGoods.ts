import { getGoodsDetails } from '@/api/goods'
import type { PromotionDetail, PromotionGoods } from '@/api/promotion'
import type { Id } from '@/common/endpoint'
import { bear } from '@/common/request'

/** Goods as their promotion's lists show them. */
export type OfferedGoods = Omit<PromotionGoods, 'id' | 'title' | 'showType' | 'pic'>

async function describe(goodsId: Id, promotionId: Id): Promise<OfferedGoods | undefined> {
  const goods = (await getGoodsDetails({ goodsId, promotionId }).catch(bear))?.data
  const offer = goods?.oneBuyPromotionVO
  if (!offer) return
  const { status, startTime, endTime, price } = offer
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

const isDescribed = (goods: Partial<PromotionGoods>): goods is PromotionGoods =>
  Boolean(goods.goodsName && goods.endTime)

/** A promotion may name its goods by their ids alone; then each is asked what it is like. */
export async function promotionGoods(promotionId: Id, { goodsList }: Pick<PromotionDetail, 'goodsList'>) {
  const all = await Promise.all(
    goodsList.map((goods) => (isDescribed(goods) ? goods : describe(goods.goodsId, promotionId))),
  )
  return all.filter((goods) => goods !== undefined)
}
