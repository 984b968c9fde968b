// What every picture of goods says about them: sold out, in a promotion, not yet open. One place for all tiles.
import { SALE, STOCK, type Goods } from '@/api/goods'
import { timeStamp } from '@/common/dates'
import type { Id, Decimal } from '@/common/endpoint'
import { firstKnown, plain } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { presentMoment } from '@/platform/clock'
import { promotionRibbon, type Promotion } from './promotion'

interface MarkedGoods {
  /** 2 and 3 sold out, 3 and 4 ordered ahead. */
  goodsStatus?: number | string
  /** 0: not yet on sale. */
  status?: number | string
  saleTime?: string | null
  saleTimeStr?: string | null
  oneBuyPromotionVO?: (Partial<Promotion> & { price?: Decimal }) | null
  scoresActivityVO?: { rule?: string } | null
}

/** Its sale hasn't begun. The server may go on saying so afterwards: the clock decides. */
export function isToCome({ status, saleTime, saleTimeStr }: MarkedGoods) {
  const opens = saleTime || saleTimeStr
  return status === SALE.toCome && Boolean(opens) && !(timeStamp(opens!) <= presentMoment())
}

export function goodsMarks(goods: MarkedGoods) {
  const stock = Number(goods.goodsStatus)
  return {
    soldOut: stock === STOCK.soldOut || stock === STOCK.aheadSoldOut,
    /** "即将开售": some tiles write it before the name, others as the first tag. */
    soon: isToCome(goods),
    tags: [
      (stock === STOCK.aheadSoldOut || stock === STOCK.ahead) && '预售',
      goods.oneBuyPromotionVO && '新人专享',
      goods.scoresActivityVO?.rule && '积分活动',
    ].filter((tag): tag is string => Boolean(tag)),
    /** The promotion's ribbon over the picture. */
    ribbon: goods.oneBuyPromotionVO?.id ? promotionRibbon(goods as { oneBuyPromotionVO: Promotion }) : undefined,
  }
}

/** Each list has its own name for what this user pays. */
export type PricedGoods = Partial<Pick<Goods, 'price' | 'discountPrice' | 'skuPrice'>> & MarkedGoods
/** What a tile asks for one piece, without needless zeros: 99.00 is 99. */
export const goodsPrice = (goods: PricedGoods) =>
  plain(firstKnown(goods.oneBuyPromotionVO?.price, goods.skuPrice, goods.discountPrice, goods.price))

export interface LinkedGoods extends MarkedGoods {
  id: Id
  /** Goods of an upgrade offer, listed under its id. */
  isUpgrade?: boolean
  groupId?: Id
}

/** Where a tap on goods leads. `classId` belongs to the address, though our own page doesn't read it. */
export function goodsUrl(goods: LinkedGoods, classId?: Id) {
  return pageUrl('product/proDetails', {
    goodsId: goods.id,
    classId,
    promotionId: goods.oneBuyPromotionVO?.id,
    upgradeConfigId: goods.isUpgrade ? goods.groupId : undefined,
  })
}
