// What was chosen or typed on a page lies beside the history, by the page's id: a reload finds it again, and only a page
// that is really new starts empty.
import { shallowReactive, toRaw } from 'vue'
import { whenIdle } from './idle'
import { holdings, mayKeep, whenGone, type Remains } from './owner'

const PREFIX = 'page-'
type Values = Record<string, unknown>
const known = shallowReactive(new Map<string, Values>())

function read(id: string): Values {
  try {
    return JSON.parse(sessionStorage.getItem(PREFIX + id) ?? '{}') as Values
  } catch {
    return {}
  }
}
/** A page that is being built keeps a dozen values one by one, and each would store them all: once will do, when it's seen. */
const unwritten = new Set<string>()
function write(id: string) {
  if (!unwritten.size) whenIdle(writeNow)
  unwritten.add(id)
}
function writeNow() {
  for (const id of unwritten)
    try {
      if (known.has(id)) sessionStorage.setItem(PREFIX + id, JSON.stringify(known.get(id)))
    } catch {
      /* full or forbidden: it lasts until the app is closed */
    }
  unwritten.clear()
}
globalThis.addEventListener?.('pagehide', writeNow)
globalThis.document?.addEventListener('visibilitychange', writeNow)
/** Reads them at the first question. `begin`: where there are none, they are these from then on. */
export function keptOf(id: string, begin?: () => Values) {
  if (!known.has(id)) {
    const found = read(id)
    const values = begin && !Object.keys(found).length ? begin() : found
    toRaw(known).set(id, values)
    if (values !== found) write(id)
  }
  return known.get(id)!
}
export function keep(id: string, values: Values) {
  if (!mayKeep()) return
  known.set(id, values)
  write(id)
}
/** What a page is opened with is the first that it keeps: it's there before the page's code, which may come only after a reload. */
export const handTo = (id: string, handed: unknown) => keep(id, { handed })
export const handedTo = (id: string) => keptOf(id).handed
export function dropKept(id: string) {
  known.delete(id)
  try {
    sessionStorage.removeItem(PREFIX + id)
  } catch {
    /* forbidden: nothing is there */
  }
}

whenGone(() => {
  known.clear()
  unwritten.clear()
  try {
    sessionStorage.clear()
  } catch {
    /* forbidden: nothing is there */
  }
})
/** All that this window keeps by now, and how a later one has it again. */
export function allKept() {
  writeNow()
  return holdings()
}
export function keepAgain(kept: Remains['kept']) {
  for (const [key, text] of kept) if (key.startsWith(PREFIX)) keep(key.slice(PREFIX.length), JSON.parse(text) as Values)
}
