import { ref, shallowRef } from 'vue'
import type { Page, Reply } from '@/common/endpoint'

export type ListState = 'loading' | 'more' | 'end' | 'failed'
export type LoadPage<T> = (page: { page: number; limit: number }) => Promise<Reply<Page<T>>>

/** A list that the server gives page by page. One load at a time; an answer that a reload has overtaken is dropped. */
export function usePaged<T>(load: LoadPage<T>, limit = 10) {
  const items = shallowRef<T[]>([])
  const total = ref(0)
  const state = ref<ListState>('more')
  /** True until the first page has come, so that nothing says "empty" too early. */
  const first = ref(true)
  let next = 1
  let latest = 0

  async function fetchPage(page: number) {
    const mine = ++latest
    state.value = 'loading'
    try {
      const { data } = await load({ page, limit })
      if (mine !== latest) return
      const records = data?.records ?? []
      items.value = page === 1 ? records : [...items.value, ...records]
      total.value = data?.total ?? items.value.length
      next = page + 1
      first.value = false
      state.value = records.length < limit || items.value.length >= total.value ? 'end' : 'more'
    } catch (failure) {
      if (mine === latest) state.value = 'failed'
      if (failure instanceof Error) throw failure
    }
  }

  return {
    items, total, state, first,
    reload: () => fetchPage(1),
    more: async () => { if (state.value === 'more') await fetchPage(next) },
    retry: async () => { if (state.value === 'failed') await fetchPage(next) },
  }
}
