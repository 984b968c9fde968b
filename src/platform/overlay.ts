import { createApp, type Component } from 'vue'
import { onBack } from './back'
import './overlay.css'
import { catchSecondTap } from './secondTap'

/** A double tap on what had to ask the server first would lay the same sheet over itself. */
const shown = new Set<Component>()

/**
 * Lays a component over everything, as a sheet at the bottom, over the whole screen or, "clear", over a screen that
 * still shines through, until it emits "done" with its answer. Going back answers undefined.
 */
export function showOverlay<Answer>(
  component: Component,
  props: object = {},
  shape: 'sheet' | 'screen' | 'clear' = 'sheet',
) {
  if (shown.has(component)) return Promise.resolve(undefined)
  shown.add(component)
  return new Promise<Answer | undefined>((resolve) => {
    const dialog = document.createElement('dialog')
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
    const leave = () => {
      shown.delete(component)
      release()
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
