import type { Directive } from 'vue'

/** Keeps blanks out of a field. A pinyin keyboard needs its own until the word is chosen. */
export const vNoBlanks: Directive<HTMLElement> = {
  created(element) {
    const strip = (event: Event) => {
      const field = event.target as HTMLInputElement
      if ((event as InputEvent).isComposing || !/\s/.test(field.value)) return
      const caret = field.value.slice(0, field.selectionStart ?? undefined).replace(/\s/g, '').length
      field.value = field.value.replace(/\s/g, '')
      field.setSelectionRange(caret, caret)
    }
    // On the way down, before the field's model reads it.
    for (const name of ['input', 'compositionend']) element.addEventListener(name, strip, true)
  },
}
