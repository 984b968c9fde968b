/** Hides the soft keyboard. */
export const hideKeyboard = () => {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
