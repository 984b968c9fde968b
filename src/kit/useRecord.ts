import { shallowRef } from 'vue'
import { reads } from '@/common/latest'
import { onLoad, onReturn } from '@/platform/pages'

/**
 * What a page shows: `const order = useRecord(() => orderDetails({ orderId }))`. It's read before the first frame and at
 * each return, and `order.read()` brings it up to date after a change.
 */
export function useRecord<T>(ask: () => Promise<{ data: T }>) {
  const record = shallowRef<T>()
  const read = reads(record, ask)
  onLoad(read)
  onReturn(read)
  return Object.assign(record, { read })
}
