import { currentPages, nav, type Query } from '@/platform/pages'

type Fits = (query: Query) => boolean

/** Back to that page where it lies below this one; else it takes the place of so many pages on top. */
export function returnPast(pages: number, url: string, fits: Fits = () => true) {
  const below = currentPages().slice(0, -1)
  const at = below.findLastIndex(({ route, query }) => `/${route}` === url.split('?')[0] && fits(query))
  return at < 0 ? nav.replace(url, { pages }) : nav.back(below.length - at)
}

/** Back to that page where it lies below this one; else it takes this one's place. */
export const returnTo = (url: string, fits?: Fits) => returnPast(1, url, fits)
