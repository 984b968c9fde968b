import { ref } from 'vue'
import { toast } from './messages'

/** Hides the soft keyboard. */
export const hideKeyboard = () => {
  const now = document.activeElement
  if (now instanceof HTMLElement && !now.matches('a, button')) now.blur()
}

// A word that an input method is still writing, underlined, belongs to the text already. `v-model` would wait for its end,
// and whoever taps a button meanwhile lose it; so it isn't told of its beginning. Only a search waits, or it would look for
// the letters of a word.
globalThis.addEventListener?.(
  'compositionstart',
  (event) => {
    if ((event.target as HTMLInputElement).type !== 'search') event.stopPropagation()
  },
  true,
)
// Return chooses such a word, and isn't meant for the app. Safari tells only by the number of the key.
globalThis.addEventListener?.(
  'keydown',
  (event) => {
    if (event.key === 'Enter' && (event.isComposing || event.keyCode === 229)) event.stopImmediatePropagation()
  },
  true,
)

// A field with a `maxlength` cuts what is pasted, and whoever pastes doesn't look at its end.
globalThis.addEventListener?.('beforeinput', (event) => {
  const { data, isComposing, target } = event as InputEvent
  const { value, maxLength, selectionStart, selectionEnd } = target as HTMLInputElement
  if (isComposing || !(maxLength > 0) || !data || data.length < 2) return
  const kept = value.length - (selectionEnd! - selectionStart!)
  if (kept + data.trim().length > maxLength) toast(`最多可输入${maxLength}个字，超出部分未粘贴`)
})

/** How many px of the window the soft keyboard covers. Phones that shrink the window for it leave this at 0. */
export const keyboardHeight = ref(0)
globalThis.visualViewport?.addEventListener('resize', function () {
  keyboardHeight.value = this.scale > 1 ? 0 : Math.max(0, Math.round(innerHeight - this.height - this.offsetTop))
})
