import { computed } from 'vue'
import { draftOf, dropDraft, keepDraft } from '../edit/useDraft'

/** Half-written texts, each with what it is about: one for a person never turns up under another's name. */
export function useTexts(name: string, about: () => string | number) {
  const textOf = (place: string | number) => draftOf<{ text: string }>(`${name} ${place}`)?.text ?? ''
  function keepText(place: string | number, text: string) {
    if (text) keepDraft(`${name} ${place}`, { text })
    else dropDraft(`${name} ${place}`)
  }
  const text = computed({
    get: () => textOf(about()),
    set: (now) => keepText(about(), now),
  })
  /** Takes away what goes now, once it has gone. What has been written on meanwhile is the next one; answers whether there is any. */
  function goes() {
    const [place, sent] = [about(), text.value]
    return () => {
      const now = textOf(place)
      const rest = now.startsWith(sent) ? now.slice(sent.length) : now
      keepText(place, rest)
      return !!rest
    }
  }
  return { text, goes }
}
