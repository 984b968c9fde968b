import { computed, shallowRef } from 'vue'
import { onShow } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { saved } from '@/session/saved'

/** What was searched for, the latest first and each once. */
export const withSearch = <T>(latest: T, earlier: readonly T[], most = 10, wordOf = (one: T): unknown => one) =>
  [latest, ...earlier.filter((one) => wordOf(one) !== wordOf(latest))].slice(0, most)

/** Searches, and how to put one first, or to forget them all with 0. */
export function searchHistory(name: string) {
  const list = saved<{ name: string }[]>(name, [])
  const remember = (search: { name: string } | 0) => {
    list.value = search === 0 ? [] : withSearch(search, list.value, 10, (one) => one.name)
  }
  return [list, remember] as const
}

/** Words under a plain key, to which other pages may add. */
export function useWords(key: string) {
  const words = shallowRef<string[]>([])
  onShow(() => {
    words.value = getStorage<string[]>(key, [])
  })
  return computed({
    get: () => words.value,
    set(now) {
      words.value = now
      setStorage(key, now)
    },
  })
}
