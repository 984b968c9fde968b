import { saved } from '@/session/saved'

const MOST = 10
/** What was searched for, the newest first, and how to put a search there, or to empty it with 0. */
export function searchHistory(name: string) {
  const list = saved<{ name: string }[]>(name, [])
  const remember = (search: { name: string } | 0) => {
    list.value = search === 0 ? [] : [search, ...list.value.filter((old) => old.name !== search.name)].slice(0, MOST)
  }
  return [list, remember] as const
}
