import { whenIdle } from '@/platform/idle'
import { preload } from '@/platform/pages'

// The first link to a page that is seen fetches the page's code, and no other link to it has to be watched any longer.

const watched = new Map<string, Set<HTMLAnchorElement>>()
const seen = new Set<string>()
let watcher: IntersectionObserver | undefined

function look(entries: IntersectionObserverEntry[]) {
  for (const { isIntersecting, target } of entries) {
    const { pathname } = target as HTMLAnchorElement
    if (!isIntersecting || seen.has(pathname)) continue
    seen.add(pathname)
    for (const link of watched.get(pathname) ?? []) watcher!.unobserve(link)
    watched.delete(pathname)
    whenIdle(() => preload(pathname))
  }
}

/** Returns what ends the watch. */
export function watchLink(link: HTMLAnchorElement) {
  const { pathname } = link
  if (seen.has(pathname)) return () => {}
  const others = watched.get(pathname) ?? new Set()
  watched.set(pathname, others.add(link))
  watcher ??= new IntersectionObserver(look)
  watcher.observe(link)
  return () => {
    others.delete(link)
    watcher!.unobserve(link)
  }
}
