import { CHANNEL } from '@/api/goods'
import { geIntegralHotGoods } from '@/api/orders'
import { pointsGoodsCover } from './goods'

/** What sells best, in the mall or (`kind` 1) for points, as every tile can show it. */
export async function hotGoods(count: number, kind: 0 | 1) {
  const { data } = await geIntegralHotGoods({ count, kind })
  const usual = kind ? CHANNEL.payPal : CHANNEL.mall
  return data.map((goods) => ({
    ...goods,
    saleChannel: goods.saleChannel ?? usual,
    thumPic: pointsGoodsCover(goods),
  }))
}
export type HotGoods = Awaited<ReturnType<typeof hotGoods>>[number]
