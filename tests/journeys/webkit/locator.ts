/*
 * Names elements by a selector that grows with each step, and acts on them through the code that
 * inPage.js has put into the page. Nothing is looked up while a chain is built; an action sends
 * the whole selector, finds the element anew and tries again until it's ready or the patience is
 * over. Reading a list doesn't wait and takes what is there. Taps and keys take two steps: the
 * page gives a place or the focus, then the phone's driver does the input.
 */
import { setTimeout as after } from 'node:timers/promises'
import type { Locator } from 'playwright-core'
import { orLeftOut } from './leaveOut'
import type { Phone } from './phone'
import { iso } from './playwright'

/**
 * Milliseconds between two tries.
 */
const AGAIN = 60
export const PATIENCE = 15_000

type Text = string | RegExp
interface Exact {
  exact?: boolean
}
type Role = Parameters<Locator['getByRole']>
type Filter = Parameters<Locator['filter']>[0]
type Wait = Parameters<Locator['waitFor']>[0]
interface Hit {
  button?: string
  trial?: boolean
  force?: boolean
}

const { escapeForTextSelector: inText, escapeForAttributeSelector: inAttribute } = iso

/** Playwright's way to name an element: a chain of selectors, looked up anew each time. */
export class Found {
  constructor(
    readonly phone: Phone,
    readonly selector = '',
  ) {
    // An object returned here takes the place of the new one, so callers hold the proxy, and a
    // name that isn't there ends the journey as left out. The fields are set before this, and
    // their arrow functions keep the bare object as this.
    return orLeftOut('locator', this)
  }
  /**
   * Empty parts fall away, so a filter that isn't asked for adds nothing and the root's empty
   * selector leaves no ">>" in front. "ul" and "nth=0" give "ul >> nth=0".
   */
  private within = (...more: string[]) => new Found(this.phone, [this.selector, ...more].filter(Boolean).join(' >> '))

  locator = (inner: string | Found, filter?: Filter) =>
    this.within(typeof inner === 'string' ? inner : `internal:chain=${JSON.stringify(inner.selector)}`).filter(filter)
  getByText = (text: Text, { exact }: Exact = {}) => this.within(`internal:text=${inText(text, exact)}`)
  getByLabel = (text: Text, { exact }: Exact = {}) => this.within(`internal:label=${inText(text, exact)}`)
  getByPlaceholder = (text: Text, { exact }: Exact = {}) =>
    this.within(`internal:attr=[placeholder=${inAttribute(text, exact)}]`)
  getByAltText = (text: Text, { exact }: Exact = {}) => this.within(`internal:attr=[alt=${inAttribute(text, exact)}]`)
  getByRole = (role: Role[0], { name, exact, ...states }: Role[1] = {}) => {
    // States become attributes after the role: checked: true gives "[checked=true]", and
    // includeHidden is written "include-hidden".
    const wanted = Object.entries(states).map(
      ([key, value]) => `[${key === 'includeHidden' ? 'include-hidden' : key}=${value}]`,
    )
    if (name !== undefined) wanted.push(`[name=${inAttribute(name, !!exact)}]`)
    return this.within(`internal:role=${role}${wanted.join('')}`)
  }
  filter({ hasText, hasNotText, has, hasNot, visible }: Filter = {}) {
    const inner = (one: unknown) => JSON.stringify((one as Found).selector)
    return this.within(
      hasText === undefined ? '' : `internal:has-text=${inText(hasText, false)}`,
      hasNotText === undefined ? '' : `internal:has-not-text=${inText(hasNotText, false)}`,
      has ? `internal:has=${inner(has)}` : '',
      hasNot ? `internal:has-not=${inner(hasNot)}` : '',
      visible === undefined ? '' : `visible=${visible}`,
    )
  }
  and = (other: Found) => this.within(`internal:and=${JSON.stringify(other.selector)}`)
  or = (other: Found) => this.within(`internal:or=${JSON.stringify(other.selector)}`)
  nth = (at: number) => this.within(`nth=${at}`)
  first = () => this.nth(0)
  last = () => this.nth(-1)
  /**
   * The count is taken once, but each result is looked up by its place when it's used; if the list
   * changes, it may mean another element.
   */
  all = async () => Array.from({ length: await this.count() }, (_, at) => this.nth(at))

  /** Does something to the one element, as soon as that can be done: by the name of an action, or a function's code. */
  private async act<T>(action: string, argument?: unknown): Promise<T> {
    // The action is put in as code: 'state' needs its own quotes to arrive as a name, while a
    // function's text arrives as a function. The argument goes separately, as given.
    const code = `window.journey ? journey.act(${JSON.stringify(this.selector)}, ${action}, given) : { wait: 'no page' }`
    // Only an answer with wait leads to another try. An error in the page, such as two elements
    // for one selector, ends it at once. The time is checked after a try, so there is at least
    // one.
    for (const until = Date.now() + PATIENCE; ; await after(AGAIN)) {
      const answer = await this.phone.evaluate(code, argument)
      if (!('wait' in answer)) return answer.value as T
      if (Date.now() > until) throw new Error(`Timeout: ${this.selector} is ${answer.wait}`)
    }
  }
  /**
   * The function travels as text and can use nothing from around it here. A page without the
   * journey's code counts as an empty list.
   */
  private list = <T>(read: (all: HTMLElement[]) => T) =>
    this.phone.evaluate(`(${read})(window.journey?.find(${JSON.stringify(this.selector)}) ?? [])`) as Promise<T>

  count = () => this.list((all) => all.length)
  /** WebKit begins or ends a line of its own with a break. */
  allInnerTexts = () => this.list((all) => all.map((one) => one.innerText.trim()))
  allTextContents = () => this.list((all) => all.map((one) => one.textContent))
  /**
   * The result is wrapped in value, so that act can tell it from a reason to wait, even when it's
   * undefined or false.
   */
  evaluate = <T>(read: (element: any, argument: any) => T, argument?: unknown) =>
    this.act<T>(`async (one, given) => ({ value: await (${read})(one, given) })`, argument)
  evaluateAll = (read: (all: HTMLElement[]) => unknown) => this.list(read)
  textContent = () => this.evaluate((one: HTMLElement) => one.textContent)
  innerText = () => this.evaluate((one: HTMLElement) => one.innerText.trim())
  /**
   * A label has no value of its own; its control's is read instead.
   */
  inputValue = () =>
    this.evaluate((one: HTMLInputElement) => (one.value === undefined ? (one as any).control : one).value)
  getAttribute = (name: string) => this.evaluate((one: HTMLElement, which) => one.getAttribute(which), name)
  boundingBox = () =>
    this.evaluate((one: HTMLElement) => {
      // A DOMRect has its numbers from its prototype, so they are copied into a plain object that
      // can leave the page.
      const { x, y, width, height } = one.getBoundingClientRect()
      return { x, y, width, height }
    })
  /**
   * Counted first: act would wait the whole patience for an element that isn't there, where the
   * answer is simply false.
   */
  isVisible = async () => (await this.count()) > 0 && this.act<boolean>(`'state'`, 'visible')
  isEnabled = () => this.act<boolean>(`'state'`, 'enabled')
  isDisabled = () => this.act<boolean>(`'state'`, 'disabled')
  isChecked = () => this.act<boolean>(`'state'`, 'checked')
  async waitFor({ state = 'visible', timeout = PATIENCE }: Wait = {}) {
    const isSo = async () => {
      const count = await this.count()
      // What isn't there is hidden as well as detached, but neither visible nor attached.
      if (!count) return state === 'hidden' || state === 'detached'
      return state === 'attached' || (state !== 'detached' && (await this.act<boolean>(`'state'`, state)))
    }
    for (const until = Date.now() + timeout; !(await isSo()); await after(AGAIN))
      if (Date.now() > until) throw new Error(`Timeout: ${this.selector} is not ${state}`)
  }

  /**
   * The place is waited for even with times 0, which is what makes a trial. A double tap uses one
   * place for both presses and doesn't look again in between.
   */
  private hit = async (rest = 0, times = 1, place = `'point'`) => {
    const { x, y } = await this.act<{ x: number; y: number }>(place)
    for (let left = times; left; left--) await this.phone.press(x, y, rest)
  }
  /** As a trial it only waits until that can be done; by force it hits whatever lies there. */
  tap = ({ trial, force }: Hit = {}) => this.hit(0, trial ? 0 : 1, force ? `'middle'` : undefined)
  /** What the right button does on a desk, a finger does that rests. */
  click = ({ button, trial }: Hit = {}) => this.hit(button === 'right' ? 700 : 0, trial ? 0 : 1)
  dblclick = () => this.hit(0, 2)
  /**
   * Waits for the same conditions as a tap, but presses nothing.
   */
  async hover() {
    const { x, y } = await this.act<{ x: number; y: number }>(`'point'`)
    await this.phone.mouse.move(x, y)
  }
  /**
   * A tap would turn the box over, so it's done only when the state isn't yet the wanted one.
   */
  check = async () => void ((await this.isChecked()) || (await this.tap()))
  uncheck = async () => void ((await this.isChecked()) && (await this.tap()))
  selectOption = (wanted: object) => this.act<void>(`'select'`, wanted)
  fill = (text: string) => this.act<void>(`'fill'`, text)
  /** Of the whole screen, as a user takes it: the driver cuts out the wrong piece. */
  screenshot = () => this.phone.screenshot()
  focus = () => this.act<void>(`'focus'`)
  selectText = () => this.evaluate((one: HTMLInputElement) => one.select())
  scrollIntoViewIfNeeded = () => this.act<void>(`'show'`)
  dispatchEvent = (type: string, init?: object) => this.act<void>(`'dispatch'`, [type, init])
  async press(key: string) {
    // Keys go to whatever has the focus, so the element must have it before the first one.
    await this.focus()
    await this.phone.keyboard.press(key)
  }
  async pressSequentially(text: string) {
    await this.focus()
    await this.phone.keyboard.type(text)
  }
}
