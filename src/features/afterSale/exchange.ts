// What an order line may be exchanged for.
import type { AfterSaleGoods, ExchangeSku } from '@/api/afterSale'
import { spotDelivery } from '@/features/goods/delivery'
import { skuText } from '@/features/goods/sku'
import { leftOf } from './application'

/** The goods as the dialog shows them: the first SKU, the order line, and all SKUs. */
export type ExchangeGoods = ExchangeSku &
  Pick<AfterSaleGoods, 'presellOn' | 'count' | 'isLettering' | 'letteringMsg' | 'deliveryMsg'> & {
    id: AfterSaleGoods['goodsId']
    goodsSkuStockList: readonly ExchangeSku[]
  }
/** A choice: the SKU, how many of it, and what is engraved. */
export interface ChosenExchange extends ExchangeSku {
  inputValue: number
  letteringMsg: string
}

export function exchangeGoods(skus: readonly ExchangeSku[], line: AfterSaleGoods): ExchangeGoods | undefined {
  const [first] = skus
  const { goodsId, presellOn, isLettering, letteringMsg, deliveryMsg } = line
  return (
    first && {
      ...first,
      id: goodsId,
      presellOn,
      count: leftOf(line),
      isLettering,
      letteringMsg,
      deliveryMsg,
      goodsSkuStockList: skus,
    }
  )
}

export const specOf = ({ properties }: Pick<ExchangeSku, 'properties'>) => skuText(properties, '', '默认规格')
/** The stock that counts, by how the goods were bought. */
export const stockFor = (
  { presellOn }: Pick<ExchangeGoods, 'presellOn'>,
  { stocks, prepareStocks }: Pick<ExchangeSku, 'stocks' | 'prepareStocks'>,
) => Number(presellOn ? prepareStocks : stocks)
export const stockText = (stock: number) => (stock > 10 ? '库存充足' : `库存 ${stock}件`)

/** When the new goods leave. */
export function sentWhen({ presellOn, isScores, deliveryMsg, spotDeliveryMsg, spotCustDeliveryMsg }: ExchangeGoods) {
  if (presellOn) return deliveryMsg ? `${deliveryMsg} 后发货` : '到货后发货'
  return isScores ? '一周内发货' : spotCustDeliveryMsg || spotDelivery(spotDeliveryMsg, 'goods')
}
