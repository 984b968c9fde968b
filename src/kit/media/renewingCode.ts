import { onUnmounted, ref, watch } from 'vue'
import { latest } from '@/common/latest'
import { onHide, onReturn } from '@/platform/pages'

const RENEW_AFTER = 180_000

/** A code for the counter that is renewed every three minutes while `id` names a record and the page is seen. */
export function useRenewingCode<I>(
  id: () => I | undefined,
  ask: (id: I, oldCode: string) => Promise<{ data: string }>,
) {
  const code = ref('')
  const failed = ref(false)
  const start = latest()
  let timer: ReturnType<typeof setTimeout> | undefined

  function stop() {
    start()
    clearTimeout(timer)
  }
  async function renew() {
    const record = id()
    stop()
    if (record === undefined) return
    const isLatest = start()
    const reply = await ask(record, code.value || '0').catch(() => undefined)
    if (!isLatest()) return
    // One that couldn't be renewed is mostly still good.
    if (reply) code.value = reply.data
    failed.value = !code.value
    timer = setTimeout(renew, RENEW_AFTER)
  }

  watch(
    id,
    () => {
      code.value = ''
      failed.value = false
      return renew()
    },
    { immediate: true },
  )
  onHide(stop)
  onReturn(renew)
  onUnmounted(stop)
  return { code, failed, renew }
}
