import { computed } from 'vue'
import { pageValue } from '@/platform/pages'

/** Half-written texts, each with what it is about: one for a person never turns up under another's name. */
export function usePageTexts(name: string, about: () => string | number) {
  const kept = pageValue<Record<string, string>>(name, {}).use()
  const keepText = (place: string | number, text: string) => {
    kept.value = { ...kept.value, [place]: text }
  }
  const text = computed({
    get: () => kept.value[about()] ?? '',
    set: (now) => keepText(about(), now),
  })
  /** Takes away what goes now, once it has gone. What has been written on meanwhile is the next one; answers whether there is any. */
  function goes() {
    const [place, sent] = [about(), text.value]
    return () => {
      const now = kept.value[place] ?? ''
      const rest = now.startsWith(sent) ? now.slice(sent.length) : now
      keepText(place, '')
      if (rest) text.value += rest
      return !!rest
    }
  }
  return { text, goes }
}
