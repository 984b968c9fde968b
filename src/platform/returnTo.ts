import { currentPages, nav, type Query } from './pages'

/** Back to that page where it lies below this one; else it takes the place of so many `pages` on top. */
export function returnTo(url: string, { fits, pages = 1 }: { fits?: (query: Query) => boolean; pages?: number } = {}) {
  const below = currentPages().slice(0, -1)
  const at = below.findLastIndex(({ route, query }) => `/${route}` === url.split('?')[0] && (fits?.(query) ?? true))
  return at < 0 ? nav.replace(url, { pages }) : nav.back(below.length - at)
}
