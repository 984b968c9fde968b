// What the server says unasked, over one event stream a browser, and the phone's notifications.
import { createParser } from 'eventsource-parser'
import { deviceId } from './device'
import { readJson } from './json'
import { ownerId } from './owner'

interface PushData {
  title: string
  content: string
  payload?: unknown
  /** The phone's own push service has shown it already. */
  aps?: unknown
}
/** Every window hears of a message; the one that `notifies` makes the notification. */
export type StreamEvent = { type: 'receive'; data: PushData; notifies: boolean } | { type: 'open' }

/** Names this browser to the server, and proves nothing. */
export const pushClientId = deviceId

const NAME = 'push'
const FIRST_WAIT = 1000
const LONGEST_WAIT = 30_000
/** The server says something every 25 s; a line that stays silent is dead. */
const SILENCE = 60_000

interface Source {
  url: string
  header: () => Record<string, string>
}

async function read({ url, header }: Source, ended: AbortSignal, tell: (event: StreamEvent) => void) {
  const line = new AbortController()
  const cut = () => line.abort()
  const { signal } = line
  ended.addEventListener('abort', cut, { signal })
  addEventListener('offline', cut, { signal })
  let silence = setTimeout(cut, SILENCE)
  let heardAt = Date.now()
  // While a phone sleeps, its timers stand still.
  const wake = () => inSight() && Date.now() - heardAt > SILENCE / 2 && cut()
  document.addEventListener('visibilitychange', wake, { signal })
  const parser = createParser({
    onEvent({ event, data }) {
      if (event === 'open') tell({ type: 'open' })
      else if (event === 'push') tell({ type: 'receive', data: readJson(data) as PushData, notifies: true })
    },
  })
  try {
    const reply = await fetch(url, { headers: { ...header(), accept: 'text/event-stream' }, cache: 'no-store', signal })
    if (!reply.ok || !reply.body) return
    for (const reader = reply.body.pipeThrough(new TextDecoderStream()).getReader(); ;) {
      const { done, value } = await reader.read()
      if (done) return
      clearTimeout(silence)
      silence = setTimeout(cut, SILENCE)
      heardAt = Date.now()
      parser.feed(value)
    }
  } finally {
    clearTimeout(silence)
    cut()
  }
}

/** A network that returns ends the wait. */
function pause(ms: number) {
  const over = AbortSignal.timeout(ms)
  return new Promise((resolve) => {
    over.addEventListener('abort', resolve)
    addEventListener('online', resolve, { signal: over })
  })
}

async function keepReading(source: Source, ended: AbortSignal, tell: (event: StreamEvent) => void) {
  let wait = FIRST_WAIT
  const heard = (event: StreamEvent) => {
    wait = FIRST_WAIT
    tell(event)
  }
  while (!ended.aborted) {
    await read(source, ended, heard).catch(() => {})
    if (!ended.aborted) await pause(wait)
    wait = Math.min(2 * wait, LONGEST_WAIT)
  }
}

/**
 * Listens until the returned function is called. "open" comes with every new connection: what was said before it is lost.
 * A host has only six connections, so one window holds the stream and passes its events on: the one last looked at,
 * which knows what the user sees and isn't put to sleep. The one before it listens until the new stream is open.
 */
export function listenToPush(source: Source, tell: (event: StreamEvent) => void) {
  const all = new AbortController()
  // Only pages with https have locks.
  if (!navigator.locks) {
    void keepReading(source, all.signal, tell)
    return () => all.abort()
  }
  const others = new BroadcastChannel(NAME)
  let turn = new AbortController()
  let reading = new AbortController()
  let holding = false
  const hear = (event: StreamEvent) => tell(event.type === 'receive' ? { ...event, notifies: holding } : event)
  others.onmessage = ({ data }: MessageEvent<StreamEvent>) => {
    // The window that has taken the stream over hears for itself from now on.
    if (data.type === 'open' && !holding) reading.abort()
    hear(data)
  }
  function take(when: 'now' | 'when free') {
    turn.abort()
    turn = new AbortController()
    holding = false
    const { signal } = turn
    const hold = () => {
      holding = true
      // Whoever comes back to this window before another's stream was open still hears by the former one.
      const former = reading
      const letGo = () => former.abort()
      reading = new AbortController()
      reading.signal.addEventListener('abort', letGo)
      return keepReading(source, reading.signal, (event) => {
        if (event.type === 'open') letGo()
        others.postMessage(event)
        hear(event)
      })
    }
    navigator.locks.request(NAME, when === 'now' ? { steal: true } : { signal }, hold).catch((why: Error) => {
      // Another window has taken it.
      if (!signal.aborted && why.name === 'AbortError') take('when free')
    })
  }
  take(inSight() ? 'now' : 'when free')
  document.addEventListener('visibilitychange', () => inSight() && !holding && take('now'), { signal: all.signal })
  return () => {
    all.abort()
    turn.abort()
    reading.abort()
    others.close()
  }
}

/** False while this window is a hidden tab. */
export const inSight = () => document.visibilityState === 'visible'

export const notificationPermission = () => ('Notification' in globalThis ? Notification.permission : 'denied')
/** Only at a tap: browsers punish a page that asks by itself. */
export const askForNotifications = async () =>
  'Notification' in globalThis ? Notification.requestPermission() : 'denied'

/** Where a notification leads, and whose it is: the phone may be somebody else's by the time it's tapped. */
interface Kept {
  url?: string
  owner?: string
}
let tapped: (kept: Kept) => void = () => {}
export function onNotificationTap(listener: typeof tapped) {
  tapped = listener
  navigator.serviceWorker?.addEventListener('message', ({ data }: MessageEvent<{ type?: string; payload?: Kept }>) => {
    if (data.type === 'click') listener(data.payload ?? {})
  })
}

/** Those without a worker: once their page has gone, a tap on them leads nowhere. */
const shownHere: Notification[] = []
addEventListener('pagehide', () => shownHere.forEach((one) => one.close()))

/** Does nothing where the user hasn't allowed it. Another one with the same `tag` takes its place. */
export async function notify({ title, content }: PushData, url?: string, tag?: string) {
  if (notificationPermission() !== 'granted') return
  const data: Kept = { url, owner: ownerId() }
  const worker = await navigator.serviceWorker?.getRegistration()
  if (worker?.active) return worker.showNotification(title, { body: content, data, tag })
  try {
    const shown = new Notification(title, { body: content, data, tag })
    shownHere.push(shown)
    shown.onclick = () => {
      focus()
      shown.close()
      tapped(data)
    }
  } catch {
    /* Android shows only a worker's notifications, and ours isn't installed yet. */
  }
}

/** Nobody reads the former user's on a phone that is handed on. */
export async function closeOthersNotifications() {
  const worker = await navigator.serviceWorker?.getRegistration()
  for (const one of [...shownHere, ...((await worker?.getNotifications()) ?? [])])
    if ((one.data as Kept | null)?.owner !== ownerId()) one.close()
}
