import { ref } from 'vue'
import { clearProxyShoppingCar } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { clearCartData } from '@/features/cart/brandCart'
import { CUSTOMER, loadDefaultBuyer } from '@/features/cart/replace'
import { staffStore } from '@/features/stores/staffStore'
import { keepQuery, nav, onLoad, usePage } from '@/platform/pages'

/** A store's page for ordering starts with empty carts, once for each entry: a reload keeps them. Draw it under `storeId`. */
export function useStoreOrdering({
  keepsCustomer,
  alsoLoad,
}: { keepsCustomer?: boolean; alsoLoad?: (storeId: Id) => unknown } = {}) {
  const page = usePage()
  const storeId = ref<Id>()

  async function startAnew(id: Id) {
    if (!keepsCustomer) CUSTOMER({})
    clearCartData()
    await clearProxyShoppingCar({ storeId: id }).catch(() => {})
    keepQuery(page, { entered: 'true' })
  }
  onLoad(async (query) => {
    const { id } = await staffStore()
    await Promise.all([loadDefaultBuyer(), query.entered || startAnew(id), alsoLoad?.(id)])
    storeId.value = id
  })

  const handlerExchangeCustomer = () => nav.push(`/pages/stemCells/selectCustomer?storeId=${storeId.value}`)
  return { storeId, handlerExchangeCustomer }
}
