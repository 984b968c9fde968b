// Small values that outlive the app. Every call takes effect at once, so reads always see the writes issued before them;
// `await` may stand before any of them. Long lists and files belong in bigStorage.
import { isOurs, mayKeep } from './owner'

/** What the browser refused to keep (full, or forbidden by its settings): it lasts until the app is closed. */
const unsaved = new Map<string, string>()

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
/** Lists and records are used as such at once, so something else in their place counts as nothing. */
export const fits = (value: unknown, empty: unknown) =>
  isRecord(empty) ? isRecord(value) : !Array.isArray(empty) || Array.isArray(value)

/** The value as it was stored, with its type; `empty` or "" when there is none, or none of that kind. */
export function getStorage<T = string>(key: string): T | ''
export function getStorage<T>(key: string, empty: T): T
export function getStorage(key: string, empty: unknown = '') {
  const text = unsaved.get(key) ?? saved(key)
  if (!text) return empty
  try {
    const value: unknown = JSON.parse(text)
    return fits(value, empty) ? value : empty
  } catch {
    return empty
  }
}

export function setStorage(key: string, value: unknown) {
  if (!isOurs() || !mayKeep()) return
  removeStorage(key)
  const text = JSON.stringify(value)
  if (text === undefined) return
  try {
    localStorage.setItem(key, text)
  } catch {
    unsaved.set(key, text)
  }
}

export function removeStorage(key: string) {
  if (!isOurs() || !mayKeep()) return
  unsaved.delete(key)
  try {
    localStorage.removeItem(key)
  } catch {
    /* forbidden: nothing is there */
  }
}

/** All keys that hold something. */
export function storageKeys() {
  try {
    return [...unsaved.keys(), ...Object.keys(localStorage)]
  } catch {
    return [...unsaved.keys()]
  }
}

/** Calls back with the keys that another window of this browser wrote to; without one when any may have changed. */
export function onStoredElsewhere(changed: (key: string | null) => void) {
  // A value is taken away before the new one is written, and the news of both come one by one.
  addEventListener('storage', ({ key }) => {
    setTimeout(changed, 50, key)
  })
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted) changed(null)
  })
}

function saved(key: string) {
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}
