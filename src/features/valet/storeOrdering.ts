import { ref } from 'vue'
import { clearProxyShoppingCar } from '@/api/cart'
import { checkUserStoreAuthority } from '@/api/serving'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { clearCartData } from '@/features/cart/cartOf'
import { CUSTOMER, loadDefaultBuyer } from '@/features/cart/chosenCustomer'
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
    // Said before the first choice, by the frame: a shop that can't be loaded explains nothing.
    if (!(await checkUserStoreAuthority({ storeId: id })).data)
      return Promise.reject({ code: 1, msg: '登录账号没有代客下单/补单权限!', status: 200, told: false })
    await Promise.all([loadDefaultBuyer(), query.entered || startAnew(id), alsoLoad?.(id)])
    storeId.value = id
  })

  const toCustomers = () => nav.push(pageUrl('stemCells/selectCustomer', { storeId: storeId.value }))
  return { storeId, toCustomers }
}
