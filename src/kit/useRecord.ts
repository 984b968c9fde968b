import { shallowRef } from 'vue'
import { latest } from '@/common/latest'
import { onLoad, onReturn } from '@/platform/pages'

/**
 * What a page shows: `const order = useRecord(() => orderDetails({ orderId }))`. It's read before the first frame and at
 * each return, and `order.read()` brings it up to date after a change. What the page before has `known` is shown
 * meanwhile. Where `ask` gives nothing, since it leads elsewhere for one, the record stays as it is.
 */
export function useRecord<T>(ask: () => Promise<{ data: T } | void>, known?: T) {
  const record = shallowRef(known)
  const start = latest()
  async function read() {
    const isLatest = start()
    const answer = await ask()
    // What was asked before a change can't bring the former state back; where there is none yet, any answer will do.
    if (answer && (isLatest() || record.value === undefined)) record.value = answer.data
  }
  onLoad(() => (record.value ? void read() : read()))
  onReturn(read)
  return Object.assign(record, { read })
}
