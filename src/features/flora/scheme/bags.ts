// What a bag of goods costs, and how often it can be had.
import type { BagCard, BagGoods } from '@/api/schemes'
import { add, mul, round } from '@/common/money'
import { purchaseLimit } from '@/features/goods/purchaseLimit'

/**
 * Whole portions only: 7 pieces at 2 each give 3. Goods without a stock entry count as 0, and
 * without a purchase limit the stock alone decides.
 */
function maxNum(goods: BagGoods) {
  const { stocks = 0, prepareStocks = 0 } = goods.goodsSkuStockList[0] ?? {}
  return Math.floor(
    Math.min(Number(stocks) + Number(prepareStocks), purchaseLimit(goods)?.left ?? Infinity) / goods.bagGoodsAmount,
  )
}
/**
 * An empty bag gives Infinity, as nothing limits it.
 */
export const mostPortions = (bag: readonly BagGoods[]) => Math.min(...bag.map(maxNum))

export const totalPrice = (bag: readonly BagGoods[], portions: number) =>
  round(
    mul(
      bag.reduce((sum, goods) => add(sum, mul(goods.goodsDetailPriceVO.price, goods.bagGoodsAmount)), 0),
      portions,
    ),
  )

export const childOf = (card: BagCard) => (Number(card.haveChildCard) ? card.childHaldenCard : null)
/**
 * Without a child card the second part is 0, and the card's own money remains.
 */
export const cardTotal = (card: BagCard) =>
  round(add(card.cardOriginalMoney, mul(childOf(card)?.price || 0, childOf(card)?.bagCardAmount || 0)))
