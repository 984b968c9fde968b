import { setTabBadge } from '@/platform/pages'

const CART_TAB = 3

/** The number on the cart's tab. */
export function setCartBadge(count: unknown) {
  if (typeof count === 'number') setTabBadge(CART_TAB, count > 0 ? String(count) : '')
}
