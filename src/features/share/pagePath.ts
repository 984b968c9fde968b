import { usePage } from '@/platform/pages'

/** The page that a component stands in, with its query, as shared links name it. */
export function usePagePath() {
  const page = usePage()
  return () => {
    const query = Object.entries(page.query)
      .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
      .join('&')
    return `${page.route}${query && '?'}${query}`
  }
}
