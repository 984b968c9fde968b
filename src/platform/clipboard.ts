/**
 * Puts a text on the clipboard, and says nothing itself; false when the phone refuses. A text that has to be asked for
 * comes as a promise: some phones only copy what was announced at the tap.
 */
export async function copyText(given: string | Promise<string>) {
  try {
    const written = Promise.resolve(given).then((text) => new Blob([text], { type: 'text/plain' }))
    await navigator.clipboard.write([new ClipboardItem({ 'text/plain': written })])
    return true
  } catch {
    const text = await given
    // Older phones and pages without https have no clipboard, but can still copy what is selected.
    const field = document.createElement('textarea')
    field.value = text
    field.readOnly = true
    field.style.cssText = 'position: fixed; opacity: 0'
    // Beside an open dialog nothing can be selected.
    const place = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document.body
    place.append(field)
    field.select()
    const done = document.execCommand('copy')
    field.remove()
    return done
  }
}
