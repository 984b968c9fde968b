import { noteClock } from './clock'
import { readJson } from './json'
import { keepStarted, readReply, takeStarted, WAIT } from './started'
import { asOwnWork } from './work'

export interface HttpRequest {
  url: string
  method?: string
  data?: unknown
  header?: Record<string, string>
  timeout?: number
  /** Something on the server; a GET does so only when it's said. */
  changes?: boolean
  /** Nobody waits for the reply: it lies ready for whoever asks the same in the next moment. What changes something isn't sent. */
  ahead?: boolean
}
interface HttpReply {
  status: number
  body: unknown
}

export let callsUnderWay = 0
/** So long after the asking its reply is taken, in ms. A tapping finger lifts sooner; after a longer press the tap asks anew. */
const FRESH = 200

/** `data` as "a=1&b=2"; what is undefined or null is left out. */
function toQuery(data: object) {
  const pairs = Object.entries(data).filter(([, value]) => value !== undefined && value !== null)
  return new URLSearchParams(
    pairs.map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : String(value)]),
  ).toString()
}

/**
 * The browser breaks calls off when the page is loaded anew, and their makers would take that for a failure and write it
 * down. They hear of it in the next task, which such a page doesn't live to see; only in Safari it does, until the next
 * document comes.
 */
async function tellLater(failure: unknown): Promise<never> {
  await new Promise((resolve) => setTimeout(resolve))
  throw failure
}

function parse(text: string): unknown {
  try {
    return readJson(text)
  } catch {
    return text
  }
}

/**
 * Resolves with every reply, whatever its status, and rejects only when none came. The data of a GET joins the
 * query of the address; elsewhere a text is the whole body, unchanged, and a record is sent as JSON or, when the
 * header says so, as a form.
 */
export async function request({
  url,
  method = 'GET',
  data,
  header,
  timeout = WAIT,
  changes = method.toUpperCase() !== 'GET',
  ahead,
}: HttpRequest): Promise<HttpReply> {
  const headers = new Headers(header)
  const verb = method.toUpperCase()
  let body: string | undefined
  if (verb === 'GET') {
    const query = toQuery(Object(data))
    if (query) url += (url.includes('?') ? '&' : '?') + query
  } else if (data !== undefined && data !== null) {
    if (!headers.has('content-type')) headers.set('content-type', 'application/json')
    const form = headers.get('content-type')!.startsWith('application/x-www-form-urlencoded')
    body = typeof data === 'string' ? data : form ? toQuery(data as object) : JSON.stringify(data)
  }
  const question = url + (body ?? '')
  const ask = () =>
    // A browser would keep an answer that doesn't forbid it, and give it to whoever uses the phone next.
    fetch(url, { method: verb, headers, body, cache: 'no-store', signal: AbortSignal.timeout(timeout) }).then(readReply)
  if (ahead) {
    if (!changes) keepStarted(question, ask()).catch(() => void takeStarted(question))
    setTimeout(takeStarted, FRESH, question)
    return new Promise(() => {})
  }
  const reply = (!changes && takeStarted(question)) || ask()
  callsUnderWay++
  const { status, text, date, at } = await asOwnWork(
    reply.catch(tellLater).finally(() => {
      callsUnderWay--
      // What was asked before may read otherwise by now.
      if (changes) globalThis.started?.clear()
    }),
    changes,
  )
  noteClock(date, at)
  return { status, body: parse(text) }
}
