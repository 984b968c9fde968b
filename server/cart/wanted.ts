import { allGoods, skuByCode } from '../goods/goods'
import { available, type Wanted } from '../goods/prices'
import { refuse } from '../refusal'
import type { World } from '../world'

/** A line as the app sends it, whatever the call: goods, SKU, pieces, engraving. */
export interface Sent {
  id?: string | number
  goodsId?: string | number
  skuCode?: string | number
  amount?: string | number
  count?: string | number
  isLettering?: number
  letteringMsg?: string
  setMealId?: string | number | null
}

/** Lines of goods that this shop doesn't have are left out. */
export function wantedFrom(world: World, lines: Sent[]): Wanted[] {
  return lines.flatMap(
    ({ id, goodsId = id, skuCode, amount, count = amount, isLettering, letteringMsg, setMealId }) => {
      const good = allGoods(world).find((one) => one.id === Number(goodsId)) ?? skuByCode(world, skuCode ?? '')?.good
      // Older calls name the goods alone.
      const sku = skuCode
        ? good?.skus.find(({ code }) => code === String(skuCode))
        : (good?.skus.find((one) => available(good, one)) ?? good?.skus[0])
      if (!good || !sku) {
        world.complain(`Unknown goods: ${goodsId}, SKU ${skuCode}`)
        return []
      }
      const pieces = Number(count ?? 1)
      if (!Number.isInteger(pieces) || pieces < 1) refuse('购买数量有误')
      return [
        {
          good,
          sku,
          count: pieces,
          lettering: letteringMsg ?? (isLettering ? '刻字' : ''),
          setMealId: Number(setMealId) || undefined,
        },
      ]
    },
  )
}
