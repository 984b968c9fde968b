// The words that staff searched for: one history for appointments and customers.
import { shallowRef } from 'vue'
import { onShow } from '@/platform/pages'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'

const KEY = 'appointementHistoryList'
const MOST = 10

export function useSearchHistory() {
  const historyList = shallowRef<string[]>([])
  onShow(() => {
    // Read at each showing, since another page may have changed the shared list.
    historyList.value = getStorage<string[]>(KEY, [])
  })
  return {
    historyList,
    remember(word: string) {
      // Only a repeat of the latest word is skipped. A new array is needed, as a `shallowRef`
      // doesn't notice changes inside it; the eleventh word drops off.
      if (word !== historyList.value[0]) historyList.value = [word, ...historyList.value].slice(0, MOST)
      setStorage(KEY, historyList.value)
    },
    forget() {
      historyList.value = []
      removeStorage(KEY)
    },
  }
}
