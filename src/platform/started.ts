// Calls that have begun before anybody needs them: before the app's code has arrived, or while a finger still lies on a button.
// Two bundles share them, hence the globals.
import type { PageOptions } from './openPages'

declare global {
  // eslint-disable-next-line no-var
  var started: Map<string, Promise<ReplyText>> | undefined
  /** The screen that index.html brought has been seen, and may be replaced. */
  // eslint-disable-next-line no-var
  var firstScreen: Promise<void> | undefined
  /** The page that a link has opened, once its styles are there. */
  // eslint-disable-next-line no-var
  var linked: { route: string; page: Promise<LinkedPage | undefined> } | undefined
}
/** Written by the build, for each page; the files are what the first script hasn't brought. */
export interface LinkedPage {
  file: string
  window?: PageOptions
  files: string[]
}
interface ReplyText {
  status: number
  text: string
  /** When the server wrote it, and when it came. */
  date: string | null
  at: number
}

export const WAIT = 60_000

export const readReply = async (reply: Response): Promise<ReplyText> => ({
  status: reply.status,
  date: reply.headers.get('date'),
  at: Date.now(),
  text: await reply.text(),
})

/** `question`: the address, and what is sent there. */
export function keepStarted(question: string, reply: Promise<ReplyText>) {
  reply.catch(() => {})
  ;(globalThis.started ??= new Map()).set(question, reply)
  return reply
}

/** Asks for what the first page needs. */
export const startCall = (url: string, headers: Record<string, string>) =>
  // What a browser has kept may be weeks old: goods at their former price.
  keepStarted(url, fetch(url, { headers, cache: 'no-store', signal: AbortSignal.timeout(WAIT) }).then(readReply))

/** The reply of a call that was started early, once. */
export function takeStarted(question: string) {
  const reply = globalThis.started?.get(question)
  globalThis.started?.delete(question)
  return reply
}
