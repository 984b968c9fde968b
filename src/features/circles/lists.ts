import { currentPages, nav, on, onBackPress, onReturn, top, usePage } from '@/platform/pages'

/**
 * The two pages that list circles. Opened without `wrapType`, their way back leads to the my tab, unless that would close a
 * page below, such as a half-filled form. Returns the chats' `type`.
 */
export function useListPage() {
  const { type, wrapType } = usePage().query
  onBackPress(() => {
    const below = currentPages().at(-2)
    if (wrapType || (below && !below.tab)) return false
    void nav.switchTab('/pages/tabBar/my')
    return true
  })
  return type || 'listItem'
}

/** A list of circles has missed what was said while it was hidden, or while the stream was away. */
export function onMissed(refresh: () => unknown) {
  const page = usePage()
  onReturn(refresh)
  on('pushOpened', () => top.value === page && refresh())
}
