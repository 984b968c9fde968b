/*
 * Gives the hub its way out, and finds a store's categories by matching its comma-separated scope
 * codes with a fixed table.
 */
import { SCOPE, type Store } from '@/api/stores'
import type { Category } from '@/features/stores/tabCloud'
import { depth, nav } from '@/platform/pages'

/**
 * With a depth of 0 there is nothing to go back to.
 */
export const leaveHub = () => (depth.value ? nav.back() : nav.switchTab('/pages/tabBar/index'))

const categories: { id: Category; name: string; scopes: number[] }[] = [
  { id: 'card', name: '门店开卡', scopes: [SCOPE.cards] },
  { id: 'appointment', name: '购买服务', scopes: [SCOPE.oxygen, SCOPE.beauty, SCOPE.graphene] },
  { id: 'restaurant', name: '门店点餐', scopes: [SCOPE.meals] },
  { id: 'product', name: '选购产品', scopes: [SCOPE.goods] },
]
/** What a store sells. */
export function categoriesOf({ businessScope }: Partial<Pick<Store, 'businessScope'>>) {
  // Without a scope the list is empty, and so is the result.
  const codes = businessScope?.split(',').map(Number) ?? []
  // One shared code is enough; the table's order stays.
  return categories.filter(({ scopes }) => scopes.some((code) => codes.includes(code)))
}
