import { getStorage, removeStorage, setStorage } from '@/platform/smallStorage'
import { asOwnWork } from '@/platform/work'

/** How the app keeps a value: with the time of its writing, which tells the age of a token, for example. */
export interface Stored<T> {
  value: T
  dateTime: number
  /** What the value means may change with an update of the app. */
  version?: number
}

type When = 'async' | 'sync'

const PREFIX = 'orl-'

function read(name: string): unknown {
  const found = getStorage<unknown>(PREFIX + name)
  return typeof found === 'string' && found ? JSON.parse(found) : found
}

function readOrEmpty(name: string) {
  try {
    return read(name) || {}
  } catch {
    return {}
  }
}

interface Entry {
  key: string
  value: unknown
  version?: number
}

function setStore(entry: Entry & { type: 'sync' }): void
function setStore(entry: Entry & { type?: When }): Promise<void>
function setStore({ key, value, version, type = 'async' }: Entry & { type?: When }) {
  if (type !== 'async' && type !== 'sync') return
  setStorage(PREFIX + key, { value, dateTime: Date.now(), ...(version && { version }) })
  if (type === 'async') return Promise.resolve()
}

function getStore<T>(entry: { key: string; type: 'sync' }): Partial<Stored<T>>
function getStore<T>(entry: { key: string; type?: When }): Promise<Partial<Stored<T>>>
function getStore({ key, type = 'async' }: { key: string; type?: When }) {
  if (type === 'sync') return readOrEmpty(key)
  if (type !== 'async') return
  try {
    return Promise.resolve(read(key) || {})
  } catch {
    return Promise.reject({})
  }
}

function removeStore(entry: { key: string; type: 'sync' }): void
function removeStore(entry: { key: string; type?: When }): Promise<void>
function removeStore({ key, type = 'async' }: { key: string; type?: When }) {
  if (type !== 'async' && type !== 'sync') return
  removeStorage(PREFIX + key)
  if (type === 'async') return Promise.resolve()
}

/** The record under a name; `value` is "" when nothing is stored. A list kept without a record comes back as the list. */
function getByName<T = string>(name: string) {
  const found = readOrEmpty(name)
  return (Array.isArray(found) ? found : { value: '', ...found }) as {
    value: T | ''
    dateTime?: number
    version?: number
  }
}

interface CachedPicture {
  statusCode: number
  tempFilePath: string
}

/** Calls back with a picture that was loaded before. The first call only loads it, for the browser to keep. */
async function image_cache(key: string, url: string, found: (picture: CachedPicture) => void) {
  const known = getStorage<CachedPicture>(key)
  if (known) return found(known)
  const { download } = await asOwnWork(import('@/platform/transfer'))
  const { status } = await download({ url }).catch(() => ({ status: 0 }))
  if (status === 200) setStorage(key, { statusCode: status, tempFilePath: url })
}

/** The values that the app keeps from one start to the next, each under "orl-" and its name. */
export const storage = { setStore, getStore, getByName, removeStore, image_cache }
