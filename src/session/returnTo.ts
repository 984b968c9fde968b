import { currentPages, nav, type Query } from '@/platform/pages'

/** Back to that page where it lies below this one; else it takes this one's place. */
export function returnTo(url: string, fits: (query: Query) => boolean = () => true) {
  const below = currentPages().slice(0, -1)
  const at = below.findLastIndex(({ route, query }) => `/${route}` === url.split('?')[0] && fits(query))
  return at < 0 ? nav.replace(url) : nav.back(below.length - at)
}
