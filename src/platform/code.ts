// The app's code comes in pieces. Some browsers never ask again for one that they could not get: then only a real load helps.

/** What has been loaded: the browser needs longer than a frame to hand over even what it has. */
const loaded = new Map<string, unknown>()

/** What `load` brings, or false when it could not be fetched. */
export async function loadCode<T>(key: string, load: (key: string) => Promise<T>): Promise<T | false> {
  if (loaded.has(key)) return loaded.get(key) as T
  try {
    const found = await load(key)
    loaded.set(key, found)
    return found
  } catch (error) {
    console.warn(`/${key} could not be loaded`, error)
    return false
  }
}

/** All files that were asked for: each has a link in the document. */
const files = () => [...document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')].map(({ href }) => href)

const LONG = 10_000
/** Code that got lost stays lost for Safari, after a reload too, until it's asked for in another way. */
export async function loadAnew() {
  await Promise.allSettled(files().map((file) => fetch(file, { signal: AbortSignal.timeout(LONG) })))
  location.reload()
}

/** Safari keeps a page that is left, for whoever comes back, but what was on its way to it then never arrives. */
export const startAnewWhenBack = () => addEventListener('pageshow', loadAnew, { once: true })
export function watchLeaving() {
  // What has come is on record there, until it's full.
  performance.setResourceTimingBufferSize(10_000)
  addEventListener('pagehide', () => {
    if (files().some((file) => !performance.getEntriesByName(file).length)) startAnewWhenBack()
  })
}

const missing = new WeakSet<object>()
export const watchCode = () =>
  addEventListener('vite:preloadError', ({ payload }) => {
    missing.add(payload)
  })
/** The error says that code could not be fetched, as opposed to what goes wrong in it. */
export const isMissingCode = (error: unknown) => missing.has(error as object)

export const serverAnswers = () =>
  fetch('/', { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(LONG) }).then(
    ({ ok }) => ok,
    () => false,
  )

/** Loads the app anew where it stands. Rejects while the server can't be reached: a reload would lose what is on the screen. */
export async function reopen(): Promise<never> {
  if (!(await serverAnswers()))
    return Promise.reject({ code: 1, msg: '网络不太顺畅，请稍后再试', status: 0, told: false })
  await loadAnew()
  return new Promise(() => {})
}
