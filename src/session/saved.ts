// The words for what belongs to the user and is kept on the phone.
import { computed, shallowRef, type WritableComputedRef } from 'vue'
import { storage } from '@/common/storage'
import { keep, keptOf } from '@/platform/kept'
import { mayKeep, whenGone } from '@/platform/owner'
import { fits, getStorage, isRecord, setStorage } from '@/platform/smallStorage'

const readings = new Map<string, () => void>()
/** Takes over what stands under the key by now, or under any. */
export function readStored(key: string | null) {
  for (const [name, read] of readings) if (key === null || key === name) read()
}
whenGone(() => readStored(null))

/** A record that was stored before the app knew some of its fields gets them empty; a gap in a list is left out. */
export function withNewFields(value: unknown, empty: unknown): unknown {
  if (!fits(value, empty)) return empty
  if (Array.isArray(value) && Array.isArray(empty)) return value.filter((one) => one !== null)
  if (!isRecord(value) || !isRecord(empty)) return value ?? empty
  return {
    ...value,
    ...Object.fromEntries(Object.keys(empty).map((key) => [key, withNewFields(value[key], empty[key])])),
  }
}

interface Change {
  /** One more whenever what is stored changes its meaning. New fields need no new version. */
  version: number
  /** What was stored by the version before, as it is now; without it, it's dropped. */
  upgrade?: (old: any, version: number) => unknown
}

/** A value that survives a restart. Give it a new value to keep it; changes inside a record aren't seen. */
export function saved<T>(
  name: string,
  empty: T,
  { version = 0, upgrade }: Partial<Change> = {},
): WritableComputedRef<T> {
  const read = () => {
    const found = storage.getByName<T>(name)
    const { value, dateTime, version: then = 0 } = Array.isArray(found) ? { value: found, dateTime: 0 } : found
    if (dateTime === undefined) return empty
    return withNewFields(then === version ? value : upgrade?.(value, then), empty) as T
  }
  const kept = shallowRef<T>(read())
  readings.set(`orl-${name}`, () => {
    kept.value = read()
  })
  return computed({
    get: () => kept.value,
    set(value) {
      if (!mayKeep()) return
      storage.setStore({ key: name, value, version, type: 'sync' })
      kept.value = value
    },
  })
}

/**
 * What is being done in this window: another one is about something else. It survives a reload. `last`: what the phone
 * remembers of all windows, for a new one to begin with.
 */
export function ofWindow<T>(name: string, empty: T, last?: { value: T }) {
  const id = `window ${name}`
  const value = computed<T>({
    get: () => (keptOf(id, last && (() => ({ value: last.value }))).value ?? empty) as T,
    set(now) {
      keep(id, { value: now })
      if (last) last.value = now
    },
  })
  /** For what a page leaves to the next one, which takes it once. */
  function take() {
    const left = value.value
    value.value = empty
    return left
  }
  return Object.assign(value, { take })
}

/** What the link that opened the app says beside its page, until that is done: a first opening may fail, or be broken off. */
export const link = ofWindow<Record<string, string>>('link', {})

/** The pages of somebody whose login ran out, sealed: aside.ts. */
export const pagesAside = ofWindow('aside', '')

/** What is stored under a plain key, without the time of its writing. */
export const atKey = <T>(key: string, empty: T) => ({
  get value() {
    return getStorage(key, empty)
  },
  set value(now) {
    setStorage(key, now)
  },
})

/** What is chosen for something in progress, such as where an order goes: each window has its own, and a new one begins with the last. */
export const chosenHere = <T>(name: string, empty: T) => ofWindow(name, empty, saved(name, empty))

/** A value of the user's that is held in memory only. */
export function personal<T>(empty: () => T): WritableComputedRef<T> {
  const kept = shallowRef(empty())
  whenGone(() => {
    kept.value = empty()
  })
  return computed({
    get: () => kept.value,
    set(value) {
      if (mayKeep()) kept.value = value
    },
  })
}
