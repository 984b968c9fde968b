// What somebody writes in a conversation until it has arrived, also after he has left the page.
import { computed } from 'vue'
import { sameUser } from '@/platform/owner'
import { readAgain, toItsEnd, useLeft } from '@/platform/pages'
import { personal, saved } from '@/session/saved'

/** By conversation: text by text what has been said, and last what is being typed. */
const unsent = saved<Record<string, string[]>>('unsentTexts', {})
/** The conversations whose texts are on their way. Those of all others stand in the field. */
const sending = personal<string[]>(() => [])

/** What came back is still known as the texts that were said: one of them may have arrived. */
function asSaid(written: string, [first, ...others]: string[]): string[] {
  if (!others.length || !written.startsWith(`${first}\n`)) return [written]
  return [first!, ...asSaid(written.slice(first!.length + 1), others)]
}

/**
 * A text leaves the field at once and goes when those before it have arrived. One that can't be sent comes back, with all
 * behind it; so does what a reload breaks off. `send` answers false where it has refused.
 */
export function useOutbox(name: string, send: (text: string) => Promise<unknown>) {
  const texts = computed({
    get: () => unsent.value[name] ?? [],
    set(now) {
      const { [name]: _before, ...others } = unsent.value
      unsent.value = now.some(Boolean) ? { ...others, [name]: now } : others
    },
  })
  const isSending = computed(() => sending.value.includes(name))
  const onWay = computed(() => (isSending.value ? texts.value.slice(0, -1) : []))
  const typed = computed({
    get: () => (isSending.value ? (texts.value.at(-1) ?? '') : texts.value.filter(Boolean).join('\n')),
    set(text) {
      texts.value = isSending.value ? [...onWay.value, text] : asSaid(text, texts.value)
    },
  })
  function takeBack() {
    texts.value = texts.value.filter(Boolean)
    sending.value = sending.value.filter((one) => one !== name)
  }
  if (!isSending.value) takeBack()
  const left = useLeft()

  async function post() {
    if (!typed.value) return isSending.value ? undefined : send('')
    texts.value = [...texts.value.filter(Boolean), '']
    if (isSending.value) return
    sending.value = [...sending.value, name]
    const isHere = sameUser()
    try {
      while (isHere() && texts.value.length > 1 && (await toItsEnd(() => send(texts.value[0]!))) !== false) {
        texts.value = texts.value.slice(1)
        // He may have opened the conversation again.
        if (left()) readAgain()
      }
    } finally {
      takeBack()
    }
  }
  return { typed, onWay, post }
}
