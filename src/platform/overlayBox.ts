import { createApp, watch, type Component } from 'vue'
import { onBack } from './back'
import './overlay.css'
import { top, type Page } from './openPages'
import { catchSecondTap } from './secondTap'

/** Two taps on what had to ask the server first would lay the same sheet over itself. */
const shown = new Map<Component, HTMLDialogElement>()

/** Over the page that asked, until another page shows; what the app itself asks stays. */
export function layOver<Answer>(
  component: Component,
  props: object,
  shape: string,
  page: Page | undefined,
  left: () => void,
) {
  if (shown.has(component)) return Promise.resolve(undefined)
  return new Promise<Answer | undefined>((resolve) => {
    const dialog = document.createElement('dialog')
    shown.set(component, dialog)
    const close = (answer?: Answer) => {
      leave()
      resolve(answer)
      dialog.close()
    }
    const app = createApp(component, { ...props, onDone: close })
    // What fails in here goes the way of all other failures.
    app.config.errorHandler = (error) => {
      void Promise.reject(error)
    }
    const release = onBack(() => close())
    const unwatch = page && watch(top, () => close(), { flush: 'sync' })
    /** The browser tells only later that it has closed; by then the same component may lie there anew. */
    const leave = () => {
      if (shown.get(component) !== dialog) return
      shown.delete(component)
      release()
      unwatch?.()
      left()
    }
    dialog.className = `overlay ${shape}`
    dialog.tabIndex = -1
    dialog.onclick = ({ target }) => {
      if (target === dialog) close()
    }
    dialog.onclose = () => {
      leave()
      catchSecondTap()
      resolve(undefined)
      // It still slides away, but is no longer there for anybody.
      dialog.ariaHidden = 'true'
      setTimeout(() => {
        app.unmount()
        dialog.remove()
      }, 250)
    }
    document.body.append(dialog)
    app.mount(dialog)
    dialog.ariaLabel = dialog.querySelector('h2')?.textContent ?? '弹窗'
    dialog.showModal()
    dialog.focus()
  })
}
