// The browser's history: every entry names all pages that are open there, so that back, forward and reload are one operation.
// Two entries stand for the first page. The lower one is the floor: a back press on the page ends there, still in the app,
// so that an open sheet or the page itself can take it. Without it the press would leave the app at once.
import type { PageRecord } from './openPages'
import { isElses, ownerId, whenGone } from './owner'

interface Entry {
  stack?: PageRecord[]
  floor?: true
  /** Who had these pages open. */
  of?: string
}
const stated = () => history.state as Entry | null
/** Nothing is told of pages that were somebody else's: what stands there opens as by a link. */
export function entry() {
  const known = stated()
  return known && isElses(known.of) ? { floor: known.floor } : known
}
whenGone(() => {
  if (globalThis.history?.state) history.replaceState({ floor: stated()!.floor }, '')
})
/** How many pages were open there, whose ever they were. */
export const openThere = () => stated()?.stack?.length ?? 1

const AWAY = 'away'
function getStored(key: string) {
  try {
    return JSON.parse(sessionStorage.getItem(key) ?? 'null') as (Entry & { state?: string }) | null
  } catch {
    return null
  }
}
/** Leaves for a site that leads back here with an answer; the pages that are open now are there again then. */
export async function leaveAsking(state: string, site: string) {
  const stack = entry()?.stack
  sessionStorage.setItem(AWAY, JSON.stringify({ state, stack }))
  // The answer finds a new floor. On this one the first page would stand again as it was before it asked.
  if (stack?.length === 1 && !entry()?.floor) await go(-1)
  location.replace(site)
}
/** What that site has answered. */
let answer: URLSearchParams | undefined
export function takeAnswer() {
  const given = answer
  answer = undefined
  return given
}
/** The pages that were there before, where no entry tells them. For a link that somebody else has made there are none. */
export function leftPages(): Entry | null {
  const given = new URLSearchParams(location.search)
  const { state, stack } = getStored(AWAY) ?? {}
  if (!state || !stack || given.get('state') !== state) return null
  sessionStorage.removeItem(AWAY)
  answer = given
  return { stack, floor: stack.length === 1 || undefined }
}

/** Writes a new entry, or over the one that the browser stands on. */
export function write(how: 'pushState' | 'replaceState', stack: PageRecord[], address: string, floor?: true) {
  const pages = stack.map(({ id, route, query, openedAt, outside, inPlace }) => ({
    id,
    route,
    query: { ...query },
    openedAt,
    outside,
    inPlace,
  }))
  history[how]({ stack: pages, floor, of: ownerId() } satisfies Entry, '', address)
}
/** Pages that were open where the browser stands. */
export const putBack = (stack: PageRecord[]) => write('replaceState', stack, location.href, entry()?.floor)

let arrived: (() => void) | null = null
/** Resolves when the browser stands on that entry; it tells so later. */
export const go = (by: number) =>
  by === 0
    ? Promise.resolve()
    : new Promise<void>((resolve) => {
        const late = setTimeout(() => arrived?.(), 1000) // no such entry: the browser stays where it is
        arrived = () => {
          clearTimeout(late)
          arrived = null
          resolve()
        }
        history.go(by)
      })

/** Calls back when the user moves through the history, and not for what go() does. */
export function onMove(moved: (event: PopStateEvent) => unknown) {
  history.scrollRestoration = 'manual'
  addEventListener('popstate', (event) => {
    if (arrived) arrived()
    else void moved(event)
  })
}
