import { onUnmounted, ref, watch } from 'vue'
import { latest } from '@/common/latest'
import { isFailure } from '@/common/request'
import { onHide, onReturn } from '@/platform/pages'
import { isBusy, isRefused } from '@/platform/refusal'

const RENEW_AFTER = 180_000

/** A code for the counter that is renewed every three minutes while `id` names a record and the page is seen. */
export function useRenewingCode<I>(
  id: () => I | undefined,
  ask: (id: I, oldCode: string) => Promise<{ data: string }>,
) {
  const code = ref('')
  const failed = ref(false)
  /** Why the server gives none any more: the visit is cancelled, or the card refunded. */
  const refusal = ref('')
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
    let refused = ''
    const reply = await ask(record, code.value || '0').catch((failure: unknown) => {
      if (isFailure(failure) && isRefused(failure) && !isBusy(failure)) refused = failure.msg
    })
    if (!isLatest()) return
    refusal.value = refused
    // One that couldn't be renewed is mostly still good; one that was refused isn't.
    if (reply || refused) code.value = reply?.data ?? ''
    failed.value = !code.value
    timer = setTimeout(renew, RENEW_AFTER)
  }

  watch(
    id,
    () => {
      code.value = ''
      failed.value = false
      refusal.value = ''
      return renew()
    },
    { immediate: true },
  )
  onHide(stop)
  onReturn(renew)
  onUnmounted(stop)
  return { code, failed, refusal, renew }
}
