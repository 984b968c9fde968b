import { computed, shallowRef } from 'vue'
import { goodsDetailPrice, type SkuPrice } from '@/api/goods'
import { goodsDetailPrice as priceForCustomer } from '@/api/proxyOrder'
import type { Id } from '@/common/endpoint'

/** The money that goods for points cost besides: none, where the server doesn't name it. */
export const moneyOnTop = ({ exchangePrice }: Partial<SkuPrice>) => exchangePrice ?? 0

/**
 * What the chosen SKU costs this user, or the customer `subUserId`; nothing until that is known. Each SKU is asked for once, and
 * again after a failure.
 */
export function useSkuPrice(chosen: () => { goodsId: Id; skuCode?: string; subUserId?: Id }) {
  const last = shallowRef<{ skuCode: string; price: Partial<SkuPrice> }>()
  const skuPrice = computed(() => (last.value?.skuCode === chosen().skuCode ? last.value?.price : undefined))
  let asked = new Map<string, Promise<Partial<SkuPrice>>>()

  async function readPrice() {
    const { goodsId, skuCode, subUserId } = chosen()
    if (!skuCode) return
    let price = asked.get(skuCode)
    if (!price) {
      const prices = asked
      price = (
        subUserId ? priceForCustomer({ goodsId, skuCode, userId: subUserId }) : goodsDetailPrice({ goodsId, skuCode })
      ).then(({ data }) => data)
      price.catch(() => prices.delete(skuCode))
      prices.set(skuCode, price)
    }
    const answer = await price
    if (chosen().skuCode === skuCode) last.value = { skuCode, price: answer }
    return answer
  }
  function forget() {
    asked = new Map()
    last.value = undefined
  }
  return { skuPrice, readPrice, forget }
}
