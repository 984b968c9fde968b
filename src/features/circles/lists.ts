import { nav, onBackPress, usePage } from '@/platform/pages'

/** The two pages that list circles. Opened without `wrapType`, their way back leads to the my tab. Returns the chats' `type`. */
export function useListPage() {
  const { type, wrapType } = usePage().query
  onBackPress(() => {
    if (!wrapType) void nav.switchTab('/pages/tabBar/my')
    return !wrapType
  })
  return type || 'listItem'
}
