import type { Directive } from 'vue'
import { typedAmount } from '@/common/money'
import { msg } from '@/common/msg'
import { barePhone, typedPerson, typedPhone } from '@/common/phone'

const plain = (text: string) => text.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')
const digits = (text: string) => plain(text).replace(/\D/g, '')

const KINDS = {
  /** With the dial code before it: `v-typed:phone="() => countryCode"`. */
  phone: { read: typedPhone, type: 'tel', autocomplete: 'tel-national' },
  amount: {
    read(text: string) {
      const { amount, clear } = typedAmount(text)
      if (!clear) msg.toast('请输入正确的数字，最多两位小数')
      return amount
    },
    inputmode: 'decimal',
    autocomplete: 'off',
  },
  /** Six digits that came by message, also out of the whole message. */
  proof: {
    read: (text: string) => /(?<!\d)\d{6}(?!\d)/.exec(text.normalize('NFKC'))?.[0] ?? digits(text),
    inputmode: 'numeric',
    autocomplete: 'one-time-code',
  },
  digits: { read: digits, inputmode: 'numeric', autocomplete: 'off' },
  /** May hold letters, as identity cards and parcels do. */
  code: { read: plain, autocapitalize: 'characters', autocomplete: 'off' },
  /** An id, or a phone number from anywhere. */
  person: { read: typedPerson, autocomplete: 'off' },
  /** A name or other words, which may be a phone number. */
  search: { read: barePhone },
  /** A name without blanks. */
  word: { read: (text: string) => text.replace(/\s/g, '') },
} satisfies Record<string, { read: (text: string, countryCode?: string) => string } & Record<string, unknown>>

/**
 * Makes a field, or the one in a component, one for such a thing: its model gets what somebody means by what he types,
 * pastes or has filled in, and he sees it. It needs no `maxlength`, which would cut a text before it's understood.
 */
export const vTyped: Directive<HTMLElement, (() => string) | undefined, string, keyof typeof KINDS> = {
  created(element, { arg, value: countryCode }) {
    const read = (text: string) => KINDS[arg!].read(text, countryCode?.())
    function understand(event: Event) {
      // An input method needs its own signs until the word is chosen.
      if ((event as InputEvent).isComposing) return
      const field = event.target as HTMLInputElement
      const { value, selectionStart: caret } = field
      const text = read(value)
      if (text === value) return
      field.value = text
      if (caret! < value.length) field.selectionStart = field.selectionEnd = read(value.slice(0, caret!)).length
    }
    // On the way down, before the field's model reads it.
    element.addEventListener('input', understand, true)
    element.addEventListener('compositionend', ({ target }) => target!.dispatchEvent(new Event('input')))
  },
  mounted(element, { arg }) {
    const { read: _, ...attributes } = KINDS[arg!]
    const field = element.querySelector('input') ?? element
    for (const [name, value] of Object.entries(attributes))
      if (!field.hasAttribute(name)) field.setAttribute(name, value)
  },
}
