import type { Directive } from 'vue'
import { typedAmount } from '@/common/money'
import { msg } from '@/common/msg'
import { barePhone, namedCode, typedPerson, typedPhone } from '@/common/phone'

const plain = (text: string) => text.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')
const digits = (text: string) => plain(text).replace(/\D/g, '')

/** "顺丰速运SF1234567890已发出": no phone number, which may stand beside it. */
const LONG_CODE = /(?<![a-z\d])(?!1[3-9]\d{9}(?![a-z\d]))[a-z\d](?:-?[a-z\d]){9,}/i

const KINDS = {
  /** A number may name the dial code before it: `v-typed:phone="(code = countryCode) => (countryCode = code)"`. */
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
    read(text: string) {
      const message = text.normalize('NFKC')
      const code = /(?<!\d)\d{6}(?!\d)/.exec(message) ?? /(?<!\d)\d{3}[\s-]\d{3}(?!\d)/.exec(message)
      return digits(code?.[0] ?? text)
    },
    inputmode: 'numeric',
    autocomplete: 'one-time-code',
  },
  digits: { read: digits, inputmode: 'numeric', autocomplete: 'off' },
  /** May hold letters, as identity cards and parcels do. Copied with its label, or within a message, it's read out. */
  code: {
    read(text: string) {
      const code = plain(text).replace(/^[^:\d]+:|[,;。]+$/g, '')
      return (/\p{Script=Han}/u.test(code) && LONG_CODE.exec(code)?.[0]) || code
    },
    autocapitalize: 'characters',
    autocomplete: 'off',
  },
  /** An input method types "＠" and "。" of its own. */
  mail: {
    read: (text: string) => plain(text.replaceAll('。', '.')).replace(/^.*:|[^!-~]|[,;]+$/g, ''),
    inputmode: 'email',
    autocomplete: 'email',
  },
  /** An id, or a phone number from anywhere. */
  person: { read: typedPerson, autocomplete: 'off' },
  /** A name or other words, which may be a phone number, or an id as people's cards write it. */
  search: { read: (text: string) => /^\s*ID\s*[:：]\s*(\d+)\s*$/i.exec(text)?.[1] ?? barePhone(text) },
  /** What somebody has written, as it stands there. */
  text: { read: (text: string) => text },
  /** A name without blanks. */
  word: { read: (text: string) => text.replace(/\s/g, '') },
} satisfies Record<string, { read: (text: string, countryCode?: string) => string } & Record<string, unknown>>

/** A number that stands in the field gives way to the one that is typed, or 1 and 3 would be 13. A second tap places the cursor. */
export const vReplaced: Directive<HTMLInputElement> = {
  mounted(field) {
    let isFresh = false
    field.addEventListener('focus', () => {
      isFresh = true
      field.select()
    })
    field.addEventListener('input', () => (isFresh = false))
    // A tap places the cursor after the field has got the focus; in Safari after the click, too.
    field.addEventListener('click', () => {
      setTimeout(() => {
        if (isFresh) field.select()
        isFresh = false
      })
    })
  },
}

/**
 * Makes a field, or the one in a component, one for such a thing: its model gets what somebody means by what he types,
 * pastes or has filled in, and he sees it. It needs no `maxlength`, which would cut a text before it's understood.
 */
export const vTyped: Directive<HTMLElement, ((named?: string) => string) | undefined, string, keyof typeof KINDS> = {
  created(element, { arg, value: countryCode }) {
    let named: string | undefined
    function understand(event: Event) {
      // An input method needs its own signs until the word is chosen.
      if ((event as InputEvent).isComposing) return
      const field = event.target as HTMLInputElement
      const { value, selectionStart: caret } = field
      named = countryCode && namedCode(value)
      const read = (part: string) => KINDS[arg!].read(part, named ?? countryCode?.())
      const text = read(value)
      if (text === value) return
      field.value = text
      if (caret! < value.length) field.selectionStart = field.selectionEnd = read(value.slice(0, caret!)).length
    }
    // On the way down, before the field's model reads it.
    element.addEventListener('input', understand, true)
    // On the way up: the page drawn anew would take the text back before the model has read it.
    element.addEventListener('input', () => {
      if (named) countryCode!(named)
      named = undefined
    })
    element.addEventListener('compositionend', ({ target }) => target!.dispatchEvent(new Event('input')))
  },
  mounted(element, { arg }) {
    const { read: _, ...attributes } = KINDS[arg!]
    const field = element.querySelector('input') ?? element
    for (const [name, value] of Object.entries(attributes))
      if (!field.hasAttribute(name)) field.setAttribute(name, value)
  },
}
