/*
 * Gives the journeys a page in playwright's manner, made of a WebDriver window and the line to the
 * app. Code for the page goes through evaluate, which also brings back the address; what the page
 * and the net do comes as events from the line and is passed on. Mouse, wheel and keys go to the
 * driver through one queue, in the order of the calls. Init scripts, rules and exposed functions
 * are kept by the line, so scripts take effect with the next document it sends, not in the present
 * one.
 */
import { EventEmitter } from 'node:events'
import { mkdir, writeFile } from 'node:fs/promises'
import { dirname } from 'node:path'
import { Readable } from 'node:stream'
import { setTimeout as after } from 'node:timers/promises'
import type { Window } from './driver'
import { leaveOut } from './leaveOut'
import type { Line } from './line'
import { Found, PATIENCE } from './locator'
import { clock, iso } from './playwright'

/**
 * The code points by which WebDriver knows keys that write no letter. A name that isn't listed is
 * sent as it stands, as "a" is.
 */
const KEYS: Record<string, string> = {
  Enter: '\uE007',
  Space: ' ',
  Backspace: '\uE003',
  Tab: '\uE004',
  Escape: '\uE00C',
  ArrowLeft: '\uE012',
  ArrowUp: '\uE013',
  ArrowRight: '\uE014',
  ArrowDown: '\uE015',
  Home: '\uE011',
  End: '\uE010',
  Shift: '\uE008',
  Control: '\uE009',
}
interface PickedFile {
  name: string
  mimeType: string
  buffer: Buffer
}
interface Asked {
  method?: string
  data?: unknown
  headers?: Record<string, string>
}
type Outcome = ['value', unknown] | ['fault', string]

/** What the journeys use of playwright's pages. */
export class Phone {
  /**
   * Has an empty selector, so that what is found from it starts at the document. Its members can
   * be taken off below because they are arrow functions bound to it.
   */
  private root = new Found(this)
  locator = this.root.locator
  getByRole = this.root.getByRole
  getByText = this.root.getByText
  getByLabel = this.root.getByLabel
  getByPlaceholder = this.root.getByPlaceholder
  getByAltText = this.root.getByAltText

  private events = new EventEmitter()
  /**
   * In the app's own terms, not the phone's; each evaluate that gets an answer renews it.
   */
  private address = ''
  constructor(
    private driver: Window,
    private line: Line,
    readonly context: () => unknown,
  ) {
    const { events } = line
    for (const name of ['request', 'requestfinished', 'requestfailed', 'response', 'domcontentloaded', 'load'])
      events.on(name, (value) => this.events.emit(name, value))
    // Journeys call type() and text(), so the plain values are wrapped in functions.
    events.on('console', ({ type, text }) => this.events.emit('console', { type: () => type, text: () => text }))
    events.on('filechooser', () =>
      this.events.emit('filechooser', { setFiles: (files: PickedFile[]) => this.give(files) }),
    )
    events.on('download', ([name, data]: [string, string]) => {
      // The comma stays in front, and Node's decoder skips it: "data:text/plain;base64,SGk=" is
      // cut to ",SGk=" and gives "Hi".
      const bytes = Buffer.from(data.slice(data.indexOf(',')), 'base64')
      this.events.emit('download', {
        suggestedFilename: () => name,
        createReadStream: async () => Readable.from([bytes]),
      })
    })
  }

  on = (name: string, hear: (value: any) => void) => void this.events.on(name, hear)
  /**
   * Hears only what comes after the call, so it must be called before the step that causes the
   * event.
   */
  waitForEvent = (name: string, wanted: (value: any) => boolean = () => true) => {
    if (name === 'popup') leaveOut('windows that the app opens')
    return new Promise((resolve, reject) => {
      // Takes away both the timer and the listener, so that neither outlives the promise.
      const end = () => {
        clearTimeout(timer)
        this.events.off(name, look)
      }
      const look = (value: unknown) => {
        if (!wanted(value)) return
        end()
        resolve(value)
      }
      const timer = setTimeout(() => {
        end()
        reject(new Error(`Timeout: no ${name}`))
      }, PATIENCE)
      this.events.on(name, look)
    })
  }
  waitForRequest = (match: unknown) => this.waitForEvent('request', this.fits(match))
  waitForResponse = (match: unknown) => this.waitForEvent('response', this.fits(match))
  /**
   * A function judges the whole request or response; anything else is compared with its address.
   */
  private fits = (match: unknown) => (one: { url: () => string }) =>
    typeof match === 'function' ? match(one) : iso.urlMatches(undefined, one.url(), match)

  /** What the function answers in the page. */
  evaluate = async <T>(read: string | ((argument: any) => T), argument?: unknown): Promise<any> => {
    // Addresses of the app within the code become the phone's. The argument isn't translated.
    const code = this.line.toPhone(typeof read === 'string' ? read : `(${read})(given)`)
    // The page keeps each run under its id for ten seconds, so the same script sent again gets the
    // first run's result. An error comes back as an outcome rather than a rejection, and the
    // address comes with either.
    const [address, how, value] = await this.driver.runAsync<[string, ...Outcome]>(
      `const [id, argument, done] = arguments, given = argument ?? undefined;
       const end = (...outcome) => done([location.href, ...outcome]);
       const runs = (window.runs ??= new Map());
       if (!runs.has(id)) runs.set(id, Promise.resolve().then(async () => ${code}));
       setTimeout(() => runs.delete(id), 10_000);
       runs.get(id).then((value) => end('value', value), (fault) => end('fault', fault + '\\n' + fault?.stack))`,
      // The driver may have to ask again, but nothing may be done twice.
      crypto.randomUUID(),
      argument ?? null,
    )
    this.address = this.line.toJourney(address)
    if (how === 'fault') throw new Error(String(value))
    // JSON has null for undefined too, so a bare null ends as undefined here; one inside an object
    // stays.
    return value ?? undefined
  }
  async waitForFunction(read: string | ((argument: any) => unknown), argument?: unknown) {
    for (const until = Date.now() + PATIENCE; !(await this.evaluate(read, argument)); await after(60))
      if (Date.now() > until) throw new Error(`Timeout: never true: ${read}`)
  }

  /** As the phone's latest answer had it; whoever asks again gets the next one. */
  url() {
    this.evaluate('0').catch(() => {})
    return this.address
  }
  async waitForURL(match: unknown) {
    const isThere = async () => {
      // Asked for its side effect alone: it renews the address that is compared next.
      await this.evaluate('0')
      return iso.urlMatches(undefined, this.address, match)
    }
    for (const until = Date.now() + PATIENCE; !(await isThere()); await after(60))
      if (Date.now() > until) throw new Error(`Timeout: the address is ${this.address}, not ${match}`)
  }
  /** Until another document than the one before has been loaded. */
  private async load(begin: () => Promise<unknown>, wanted = 'complete') {
    // The number is written on the window and goes with it, so a new document gets a new one.
    // While there is no page to answer, the list is empty and counts as not yet loaded.
    const look = () => this.evaluate(`[(window.born ??= Math.random()), document.readyState]`).catch(() => [])
    // Must be read before the journey sets off, or the new document could be taken for the old
    // one.
    const [before] = await look()
    await begin()
    for (const until = Date.now() + 2 * PATIENCE; ; await after(40)) {
      const [now, state] = await look()
      // With "commit" another document is enough, even while it still loads; any other wish waits
      // until it's complete.
      if (now && now !== before && (state === 'complete' || wanted === 'commit')) return
      if (Date.now() > until) throw new Error('Timeout: the page is not loaded')
    }
  }
  goto = (url: string, { waitUntil = 'complete' } = {}) => {
    const address = this.line.toPhone(url)
    // An address of the app changes on the way to the phone and back. One that is the same after
    // both belongs to neither, so the journey is left out.
    if (url.startsWith('http') && this.line.toJourney(address) === address) leaveOut('another server')
    return this.load(() => this.driver.post('/url', { url: address }), waitUntil)
  }
  close = () => this.driver.close()
  bringToFront = () => this.evaluate('0')
  reload = () => this.load(() => this.driver.post('/refresh'))
  /** While a document loads, the browser forgets where it was sent. */
  private move = async (way: string) => {
    await this.waitForFunction(`document.readyState === 'complete'`)
    return this.driver.post(way)
  }
  title = () => this.evaluate('document.title')
  goBack = () => this.move('/back')
  goForward = () => this.move('/forward')

  addInitScript = async (script: string | ((argument: any) => unknown) | { content: string }, argument?: unknown) => {
    // The function goes as text with its argument written as JSON; without an argument the
    // brackets stay empty.
    if (typeof script === 'function') this.line.scripts.push(`(${script})(${JSON.stringify(argument) ?? ''})`)
    else this.line.scripts.push(typeof script === 'string' ? script : script.content)
  }
  route = async (...rule: Parameters<Line['route']>) => this.line.route(...rule)
  unroute = async (match: unknown) => this.line.unroute(match)

  exposeFunction = async (name: string, answer: () => unknown) => {
    // The answer stays on this side. The page's function sends just its name and gets the result
    // as JSON; what it's called with isn't passed on.
    this.line.functions[name] = answer
    await this.addInitScript((called) => {
      const ask = () => fetch('/~journey', { method: 'POST', body: JSON.stringify(['call', called]) })
      Object.assign(window, { [called]: async () => (await ask()).json() })
    }, name)
  }

  private addTag =
    (tag: string) =>
    ({ content }: { content: string }) =>
      this.evaluate(
        ([name, textContent]) =>
          void document.head.append(Object.assign(document.createElement(name), { textContent })),
        [tag, content],
      )
  addStyleTag = this.addTag('style')
  addScriptTag = this.addTag('script')

  /** Each later document hears what has been done to the clock before. */
  private setClock = async (step: string, ms: number) => {
    // First the clock's own code, then the step that relies on it. Each has one form for later
    // documents and one for the present page: those to come get a log entry with the time of this
    // call, the present one does the step at once.
    for (const [script, now] of [
      [clock, clock],
      [`clock.log('${step}', ${Date.now()}, ${ms})`, `clock.${step}(${ms})`],
    ] as const) {
      await this.addInitScript(script)
      await this.evaluate(`void (${now})`)
    }
  }
  /** In ms, or as "minutes:seconds". */
  private pass = (step: string) => (time: number | string) =>
    this.setClock(
      step,
      Number(time) ||
        String(time)
          .split(':')
          .reduce((sum, part) => sum * 60 + Number(part), 0) * 1000,
    )
  /**
   * runFor('01:30') isn't a number, so its parts are added up: 1 * 60 + 30 = 90 seconds, or 90000
   * ms. A plain 500 is taken as ms.
   */
  clock = {
    install: () => this.setClock('install', Date.now()),
    fastForward: this.pass('fastForward'),
    runFor: this.pass('runFor'),
    setFixedTime: (at: number) => this.setClock('setFixedTime', at),
  }

  /** Asks the server beside the page, by nobody's name. */
  private ask = async (url: string, { method, data, headers }: Asked = {}) => {
    // Only cookies that scripts may read are seen here. Without a page to ask, the request goes
    // out with an empty one.
    const cookie: string = await this.evaluate('document.cookie').catch(() => '')
    // Sent from this process and not by the phone. Without data neither a body nor its type is
    // set, and headers that are given win over both defaults.
    const answer = await fetch(url, {
      method,
      headers: { cookie, ...(data !== undefined && { 'content-type': 'application/json' }), ...headers },
      body: JSON.stringify(data),
    })
    return {
      ok: () => answer.ok,
      status: () => answer.status,
      headers: () => Object.fromEntries(answer.headers),
      text: () => answer.text(),
      json: () => answer.json(),
      body: async () => Buffer.from(await answer.arrayBuffer()),
    }
  }
  /**
   * The method comes last, so it wins over one in the options.
   */
  private askBy = (method: string) => (url: string, asked?: Asked) => this.ask(url, { ...asked, method })
  request = { fetch: this.ask, get: this.ask, post: this.askBy('POST'), put: this.askBy('PUT') }

  private give = (files: PickedFile | PickedFile[]) => {
    // Bytes can't travel as JSON, so they go as base64. One file and a list of them are treated
    // alike.
    const sent = [files].flat().map((one) => ({ ...one, buffer: one.buffer.toString('base64') }))
    return this.evaluate((all) => window.journey!.giveFiles(all), sent)
  }
  async screenshot({ path }: { path?: string } = {}) {
    const picture = await this.driver.picture()
    if (path) {
      await mkdir(dirname(path), { recursive: true })
      await writeFile(path, picture)
    }
    return picture
  }

  /** One hand: what it does next waits for what it does now. */
  private done: Promise<unknown> = Promise.resolve()
  /**
   * A failed action rejects for its own caller, but the catch lets the next one run. The type
   * serves as the id as well, so WebDriver takes later actions for the same device, and a button
   * pressed by mouse.down is still held in the next call.
   */
  private do = (type: string, actions: object[], more = {}) =>
    (this.done = this.done
      .catch(() => {})
      .then(() => this.driver.post('/actions', { actions: [{ type, id: type, actions, ...more }] })))
  private point = (...actions: object[]) => this.do('pointer', actions, { parameters: { pointerType: 'mouse' } })
  /**
   * Where mouse.move went last; the wheel turns there. A press goes to its own place and doesn't
   * change this.
   */
  private at = { x: 0, y: 0 }
  mouse = {
    move: (x: number, y: number) => {
      this.at = { x: Math.round(x), y: Math.round(y) }
      return this.point({ type: 'pointerMove', ...this.at, duration: 0 })
    },
    down: () => this.point({ type: 'pointerDown', button: 0 }),
    up: () => this.point({ type: 'pointerUp', button: 0 }),
    wheel: (deltaX: number, deltaY: number) =>
      this.do('wheel', [{ type: 'scroll', ...this.at, deltaX, deltaY, duration: 0 }]),
  }
  /** A mouse plays the finger: WebKitGTK knows no other. */
  press = (x: number, y: number, rest = 0) =>
    this.point(
      { type: 'pointerMove', x: Math.round(x), y: Math.round(y), duration: 0 },
      { type: 'pointerDown', button: 0 },
      { type: 'pause', duration: rest },
      { type: 'pointerUp', button: 0 },
    )
  touchscreen = { tap: (x: number, y: number) => this.press(x, y) }
  keyboard = {
    press: (combination: string) => {
      const keys = combination.split('+').map((one) => KEYS[one] ?? one)
      // Released in the opposite order: "Shift+Tab" is Shift down, Tab down, Tab up, Shift up, so
      // Shift is held for the whole of Tab.
      return this.do('key', [
        ...keys.map((value) => ({ type: 'keyDown', value })),
        ...keys.toReversed().map((value) => ({ type: 'keyUp', value })),
      ])
    },
    /** Letter by letter; those that no key has by itself are inserted. */
    type: async (text: string) => {
      // Each letter is waited for, because insertText goes through the page and not through the
      // queue; otherwise it could overtake the keys. In "aB" the "a" is a key and the "B" is
      // inserted.
      for (const letter of text)
        await (/[a-z\d. ]/.test(letter)
          ? this.do('key', [
              { type: 'keyDown', value: letter },
              { type: 'keyUp', value: letter },
            ])
          : this.keyboard.insertText(letter))
    },
    // Writes into whatever has the focus in the page.
    insertText: (text: string) => this.evaluate((words) => document.execCommand('insertText', false, words), text),
  }
}
