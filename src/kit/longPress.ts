import type { Directive } from 'vue'

const HELD = 500
/** How far a resting finger may wander, in px. */
const SLACK = 10

type Action = ((event: MouseEvent) => unknown) | undefined
const actions = new WeakMap<HTMLElement, Action>()

function take(element: HTMLElement, action: Action) {
  actions.set(element, action)
  // Else the phone would begin to select the text, or show what the link leads to.
  element.style.setProperty('-webkit-user-select', action ? 'none' : '')
  element.style.setProperty('-webkit-touch-callout', action ? 'none' : '')
}

/** `v-long-press="() => ask(row)"`: a finger that rests, or the right mouse button. The tap that ends it does nothing. */
export const vLongPress: Directive<HTMLElement, Action> = {
  updated: (element, { value }) => take(element, value),
  mounted(element, { value }) {
    take(element, value)
    let timer: ReturnType<typeof setTimeout> | undefined
    let start: PointerEvent | undefined
    let pressed = false
    const stop = () => clearTimeout(timer)
    function press(event: MouseEvent) {
      stop()
      const action = actions.get(element)
      if (pressed || !action || !element.isConnected) return
      pressed = true
      void action(event)
    }
    function swallow(event: Event) {
      if (!pressed) return
      if (event.cancelable) event.preventDefault()
      if (event.type === 'click') event.stopPropagation()
    }

    element.addEventListener('pointerdown', (event) => {
      stop()
      pressed = false
      start = event
      if (event.button === 0) timer = setTimeout(press, HELD, event)
    })
    element.addEventListener('pointermove', ({ clientX, clientY }) => {
      if (start && Math.hypot(clientX - start.clientX, clientY - start.clientY) > SLACK) stop()
    })
    for (const end of ['pointerup', 'pointercancel', 'pointerleave']) element.addEventListener(end, stop)
    element.addEventListener('keydown', () => (pressed = false))
    element.addEventListener('contextmenu', (event) => {
      press(event)
      swallow(event)
    })
    // The lifted finger would otherwise tap whatever has opened under it.
    element.addEventListener('touchend', swallow)
    element.addEventListener('click', swallow, true)
  },
}
