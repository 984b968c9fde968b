// How many records wait for something. Counts load themselves, and again whenever the page is seen.
import { computed, onMounted, ref } from 'vue'
import type { Reply } from '@/common/endpoint'
import { bear } from '@/common/request'
import { onReturn } from '@/platform/pages'
import { hasLogin } from '@/session/user'

export type Counts = Partial<Record<string, number>>
export type CountSource = () => Promise<Pick<Reply<Counts>, 'data'>>

export function useCounts(sources: CountSource[]) {
  const answers = ref<Counts[]>([])
  const ask = (source: CountSource, i: number) => source().then(({ data }) => void (answers.value[i] = data), bear)
  const load = () => (hasLogin.value ? Promise.all(sources.map(ask)) : undefined)
  onMounted(load)
  onReturn(load)
  return { counts: computed((): Counts => Object.assign({}, ...answers.value)), load }
}
