import { ref } from 'vue'

/** Hides the soft keyboard. */
export const hideKeyboard = () => {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** Return also chooses a word that is being written, and then isn't meant for the app. Safari tells only by the number of the key. */
export const ignoreChosenWords = () =>
  addEventListener(
    'keydown',
    (event) => {
      if (event.key === 'Enter' && (event.isComposing || event.keyCode === 229)) event.stopImmediatePropagation()
    },
    true,
  )

/** How many px of the window the soft keyboard covers. Phones that shrink the window for it leave this at 0. */
export const keyboardHeight = ref(0)
globalThis.visualViewport?.addEventListener('resize', function () {
  keyboardHeight.value = this.scale > 1 ? 0 : Math.max(0, Math.round(innerHeight - this.height - this.offsetTop))
})
