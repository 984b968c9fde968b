import { ref, shallowRef } from 'vue'
import type { Reply } from '@/common/endpoint'

/** What a step asks the server. When that fails only the step says so, and the way back stays open. */
export function useAsked<T>(call: () => Promise<Reply<T>>) {
  const answer = shallowRef<T>()
  const failed = ref(false)
  async function ask() {
    failed.value = false
    answer.value = (await call().catch(() => undefined))?.data ?? undefined
    failed.value = !answer.value
  }
  void ask()
  return { answer, failed, ask }
}
