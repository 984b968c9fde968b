// What has begun before the app's code has arrived. Two bundles share it, hence the globals.
declare global {
  // eslint-disable-next-line no-var
  var started: Map<string, Promise<ReplyText>> | undefined
  /** The screen that index.html brought has been seen, and may be replaced. */
  // eslint-disable-next-line no-var
  var firstScreen: Promise<void> | undefined
}
export interface ReplyText {
  status: number
  text: string
  /** When the server wrote it, and when it came. */
  date: string | null
  at: number
}

export const readReply = async (reply: Response): Promise<ReplyText> => ({
  status: reply.status,
  date: reply.headers.get('date'),
  at: Date.now(),
  text: await reply.text(),
})

export function startCall(url: string, headers: Record<string, string>) {
  const reply = fetch(url, { headers }).then(readReply)
  reply.catch(() => {})
  ;(globalThis.started ??= new Map()).set(url, reply)
  return reply
}

/** The reply of a call that was started early, once. */
export function takeStarted(url: string) {
  const reply = globalThis.started?.get(url)
  globalThis.started?.delete(url)
  return reply
}
