// Answers that stand in a page's first frame, from its last visit.
import { onScopeDispose, ref, shallowRef, type ShallowRef } from 'vue'
import type { Id, Reply } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { storage } from '@/common/storage'
import { saysItself, type Lost } from '@/platform/refusal'
import { fits } from '@/platform/smallStorage'
import { withNewFields } from './saved'
import { userInfo } from './user'

/** Prices and offers are personal: an answer counts only for the person who got it. */
interface Kept<T> {
  who?: Id
  answer: T
}

const missed = new Set<() => unknown>()
/** Asks again for whatever could not be fetched. */
export const loadMissed = () => {
  for (const load of missed) load()
}

/**
 * An answer of the server that survives a restart: the next start shows it at once, while `load` asks anew. A failed
 * load changes nothing and tells nobody.
 */
export function useKept<T, S>(name: string, ask: () => Promise<Reply<S>>, read: (data: S) => T, empty: T) {
  const key = `kept-${name}`
  const who = () => userInfo.value.id
  const { value } = storage.getByName<Kept<T>>(key)
  const known = value && value.who === who() && fits(value.answer, empty)
  const answer: ShallowRef<T> = shallowRef(known ? (withNewFields(value.answer, empty) as T) : empty)
  let kept = known ? { ...value, answer: answer.value } : undefined
  /** True until there is something to show, or the first load has settled. */
  const loading = ref(!known)
  /** The last load brought nothing. */
  const failed = shallowRef<Lost>()
  const start = latest()

  async function load() {
    const isLatest = start()
    const asker = who()
    try {
      const { data } = await ask()
      if (!isLatest()) return
      failed.value = undefined
      missed.delete(load)
      const fresh: Kept<T> = { who: asker, answer: read(data) }
      // Mostly nothing is new: then nothing is written again, nor drawn, unless the page has emptied it.
      if (JSON.stringify(fresh) === JSON.stringify(kept)) return void (answer.value = kept!.answer)
      kept = fresh
      answer.value = fresh.answer
      storage.setStore({ key, value: fresh, type: 'sync' })
    } catch (failure) {
      if (isLatest()) {
        failed.value = saysItself(failure, answer.value === empty)
        missed.add(load)
      }
      if (failure instanceof Error) throw failure
    } finally {
      if (isLatest()) loading.value = false
    }
  }
  onScopeDispose(() => missed.delete(load))
  return { answer, loading, failed, load }
}
