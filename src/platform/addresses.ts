// Where addresses lead outside the app.

/** Its parts; nothing for what is no whole address. */
export function parseAddress(text: string, base?: string) {
  try {
    return new URL(text, base)
  } catch {
    return undefined
  }
}

export const dial = (number: string | number) => {
  location.href = `tel:${String(number).replace(/[^\d+*#]/g, '')}`
}

/** The whole address of an outside page; nothing for one that isn't safe to open. */
export function safeAddress(address: string) {
  const url = parseAddress(address, location.href)
  return url?.protocol === 'https:' || url?.origin === location.origin ? url.href : undefined
}

/** Opens an outside page in a window of its own; false for an address that isn't safe to open. */
export function openAddress(address: string) {
  const href = safeAddress(address)
  if (href) open(href, '_blank', 'noopener')
  return Boolean(href)
}

/**
 * Leaves the app for an outside page, which leads back to it; false for an address that isn't safe to open. Resolves once that
 * page takes the app's place, another app lies over it, or after ten seconds: it may never come.
 */
export function leaveForAddress(address: string) {
  const href = safeAddress(address)
  if (!href) return false
  location.href = href
  return new Promise<unknown>((done) => {
    addEventListener('pagehide', done, { once: true })
    addEventListener('visibilitychange', done, { once: true })
    setTimeout(done, 10_000)
  })
}

/** Opens another app by its own scheme; nothing happens when it isn't installed. */
export const openApp = (address: string) => {
  location.href = address
}
