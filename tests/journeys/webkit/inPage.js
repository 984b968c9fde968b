// Runs in each document of the phone before the app does. Elements are found, waited for and filled by playwright's own
// code; what its driver would hear from the browser is told here.
;(() => {
  if (window !== top) return
  const { fetch: send, open } = window
  // Nobody is there to answer the question for the position.
  navigator.geolocation.getCurrentPosition = (_, refuse) => refuse?.({ code: 1, message: 'refused' })

  /** A document that is just left may not get it through. */
  const tell = (event, value) =>
    void send('/~journey', { method: 'POST', body: JSON.stringify([event, value]) }).catch(() => {})

  addEventListener('load', () => tell('load'))

  const words = (one) => {
    if (one instanceof Error) return `${one.name}: ${one.message}\n${one.stack}`
    return typeof one === 'object' ? JSON.stringify(one) : String(one)
  }
  const fault = (event, what) => setTimeout(() => event.defaultPrevented || tell('weberror', words(what)))
  addEventListener('error', (event) => {
    if (!event.message.startsWith('ResizeObserver loop')) fault(event, event.error ?? event.message)
  })
  addEventListener('unhandledrejection', (event) => fault(event, event.reason))
  for (const type of ['log', 'info', 'warn', 'error']) {
    const write = console[type]
    console[type] = (...all) => {
      tell('console', { type, text: all.map(words).join(' ') })
      write.apply(console, all)
    }
  }

  /** Windows and the clipboard open only in the wake of a tap. A window that would open tells. */
  function isTapped() {
    const probe = open.call(window, 'about:blank', '_blank')
    probe?.close()
    return !!probe
  }
  window.open = (_, __, features = '') => (isTapped() && !features.includes('noopener') ? {} : null)
  let input
  addEventListener(
    'click',
    (event) => {
      if (event.target.type !== 'file') return
      event.preventDefault()
      if (!event.isTrusted && !isTapped()) return console.error('The window for files opens only after a tap')
      input = event.target
      tell('filechooser')
    },
    true,
  )
  const press = HTMLAnchorElement.prototype.click
  HTMLAnchorElement.prototype.click = async function () {
    if (!this.hasAttribute('download')) return press.call(this)
    const { href, download } = this
    const reader = new FileReader()
    reader.onload = () => tell('download', [download, reader.result])
    reader.readAsDataURL(await (await send(href)).blob())
  }

  // Linux has another name for Tab while Shift is held.
  const { get: key } = Object.getOwnPropertyDescriptor(KeyboardEvent.prototype, 'key')
  Object.defineProperty(KeyboardEvent.prototype, 'key', {
    get() {
      return this.code === 'Tab' ? 'Tab' : key.call(this)
    },
  })

  const gone = { wait: 'gone' }
  async function lacks(element, ...states) {
    const missing = await injected.checkElementStates(element, states, true)
    return missing && (missing.missingState ? { wait: `not ${missing.missingState}` } : gone)
  }
  /** The middle of what is on the screen. */
  function middle(element) {
    const boxes = [...element.getClientRects(), element.getBoundingClientRect()]
    const { left, right, top, bottom } = boxes.find(({ width, height }) => width * height > 1) ?? boxes[0]
    return {
      x: Math.round((Math.max(0, left) + Math.min(innerWidth, right)) / 2),
      y: Math.round((Math.max(0, top) + Math.min(innerHeight, bottom)) / 2),
    }
  }
  const actions = {
    state: (element, state) => ({ value: injected.elementState(element, state, true).matches }),
    middle: (element) => ({ value: middle(element) }),
    async point(element) {
      const lack = await lacks(element, 'visible', 'enabled', 'stable')
      if (lack) return lack
      const target = injected.retarget(element, 'button-link')
      let hit
      // From under the bars that cover it, if need be.
      for (const block of ['', 'nearest', 'center', 'end', 'start']) {
        if (block) element.scrollIntoView({ block, behavior: 'instant' })
        const value = middle(element)
        hit = injected.expectHitTarget(value, target)
        // What comes into sight may take its own height only then.
        if (hit === 'done') return block ? { wait: 'just coming into sight' } : { value }
      }
      return { wait: `covered by ${hit.hitTargetDescription}` }
    },
    async fill(element, value) {
      const lack = await lacks(element, 'visible', 'enabled', 'editable')
      if (lack) return lack
      if (injected.fill(element, value) === 'needsinput')
        document.execCommand(value ? 'insertText' : 'delete', false, value)
      return { value: true }
    },
    async select(element, wanted) {
      const lack = await lacks(element, 'visible', 'enabled')
      return lack ?? { value: injected.selectOptions(element, [wanted]) }
    },
    focus: (element) => ({ value: injected.focusNode(element) }),
    show: (element) => ({ value: element.scrollIntoView({ block: 'center', behavior: 'instant' }) }),
    dispatch: (element, [type, init]) => ({ value: injected.dispatchEvent(element, type, init) }),
    files: (element, files) => ({ value: injected.setInputFiles(element, files) }),
  }
  const find = (selector) => injected.querySelectorAll(injected.parseSelector(selector), document)
  window.journey = {
    find,
    isTapped,
    giveFiles: (files) => actions.files(input, files),
    async act(selector, action, argument) {
      const all = find(selector)
      if (!all.length) return { wait: 'not there' }
      if (all.length > 1) throw injected.strictModeViolationError(injected.parseSelector(selector), all)
      return (actions[action] ?? action)(all[0], argument)
    },
  }
})()
