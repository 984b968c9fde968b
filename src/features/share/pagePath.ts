import { toQuery } from '@/common/pageUrl'
import { usePage } from '@/platform/pages'

/** The page that a component stands in, with its query, as shared links name it. */
export function usePagePath() {
  const page = usePage()
  return () => {
    const query = toQuery(page.query)
    return `${page.route}${query && '?'}${query}`
  }
}
