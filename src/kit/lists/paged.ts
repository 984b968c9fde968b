import { computed, ref, shallowRef } from 'vue'
import type { Page, Reply } from '@/common/endpoint'
import { saysItself, type Lost } from '@/platform/refusal'

export type ListState = 'loading' | 'more' | 'end' | 'failed'
type LoadPage<T> = (page: { page: number; limit: number }) => Promise<Reply<Page<T>>>

/** What a list has got at its top meanwhile moves its rows on, so the next page may begin with some that are there already. */
function newOnes<T>(records: T[], there: readonly T[]) {
  const known = new Set(there.slice(-records.length).map((one) => JSON.stringify(one)))
  const isRecord = (one: T) => typeof one === 'object' && one !== null && 'id' in one
  return records.filter((one) => !isRecord(one) || !known.has(JSON.stringify(one)))
}

/** Follows a list from its first page on: which rows of the next page are new, and whether none can follow. */
export function pageReader<T>() {
  let last = ''
  /** How many rows have come, those that came twice included. */
  let came = 0
  return (data: Page<T>, there: readonly T[] = []) => {
    const records = data?.records ?? []
    // A server that knows no pages gives the same one for ever.
    const same = last === (last = JSON.stringify(records))
    const fresh = same ? [] : newOnes(records, there)
    came += records.length
    // A page may come back a row short: a list ends with its last row, or with an empty page.
    const all = data?.total ?? Infinity
    return { fresh, ended: !records.length || came >= all || (all === Infinity && !fresh.length) }
  }
}

/** A list that is needed whole. It comes page by page all the same: no server gives any number of rows at once. */
export async function readAll<T>(load: LoadPage<T>, limit = 20) {
  const rows: T[] = []
  const read = pageReader<T>()
  for (let page = 1; ; page++) {
    const { data } = await load({ page, limit })
    const { fresh } = read(data, rows)
    rows.push(...fresh)
    if (!fresh.length || rows.length >= data.total) return rows
  }
}

/** A list that the server gives page by page. One load at a time; an answer that a reload has overtaken is dropped. */
export function usePaged<T>(load: LoadPage<T>, limit = 10) {
  const items = shallowRef<T[]>([])
  const total = ref(0)
  const state = ref<ListState>('more')
  /** True until the first page has come, so that nothing says "empty" too early. */
  const first = ref(true)
  /** Another list was asked for; what is held belongs to the one before. */
  const outdated = ref(false)
  const failed = shallowRef<Lost>()
  let next = 1
  let read = pageReader<T>()
  let latest = 0
  /** What a retry has to repeat. */
  let asked: [page: number, count: number] = [1, 1]

  async function fetchPages(page: number, count = 1) {
    const mine = ++latest
    asked = [page, count]
    state.value = 'loading'
    let rows = page === 1 ? [] : items.value
    if (page === 1) read = pageReader()
    let at = page
    let all: number | undefined
    let ended = false
    try {
      // Page by page, as `readAll` does.
      while (at < page + count && !ended) {
        const { data } = await load({ page: at++, limit })
        if (mine !== latest) return
        const came = read(data, rows)
        rows = [...rows, ...came.fresh]
        all = data?.total ?? undefined
        ended = came.ended
      }
      items.value = rows
      total.value = all ?? rows.length
      next = at
      first.value = outdated.value = false
      state.value = ended ? 'end' : 'more'
    } catch (failure) {
      if (mine === latest) {
        state.value = 'failed'
        if (outdated.value) clear()
        failed.value = saysItself(failure, page > 1 || !items.value.length)
      }
      if (failure instanceof Error) throw failure
    }
  }
  function clear() {
    items.value = []
    total.value = 0
    first.value = true
    outdated.value = false
  }

  /** The first page is the caller's to ask for: he may have to find out who is looking. */
  const more = async () => {
    if (state.value === 'more' && !first.value) await fetchPages(next)
  }
  const retry = async () => {
    if (state.value === 'failed') await fetchPages(...asked)
  }

  return {
    items,
    total,
    state,
    /** For `<ListFooter v-bind="footer" />`. */
    footer: computed(() => ({
      ...failed.value,
      state: state.value,
      alone: !items.value.length,
      onMore: more,
      onRetry: retry,
    })),
    first,
    outdated,
    failed,
    reload: () => fetchPages(1),
    /** Loads another list: the old one stays on the screen until the new one comes, or fails to. */
    restart() {
      outdated.value = !first.value
      return fetchPages(1)
    },
    /** What is held comes anew, page by page: the list keeps its length and its place. */
    refresh: () => fetchPages(1, Math.max(1, next - 1)),
    more,
    retry,
  }
}
