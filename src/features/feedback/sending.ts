import type { Id } from '@/common/endpoint'
import { sendOnce } from '@/session/sendOnce'
import { urlFn, type Line } from './tickets'

/** Sends a reply once, though its answer may get lost, and shows the conversation as the server then has it. */
export function useReplying(ticketId: Id, lines: () => Line[], load: () => Promise<unknown>) {
  const once = sendOnce(`reply ${ticketId}`, {
    look: () => load().then(() => lines().filter(({ own }) => own)),
    madeAt: ({ time }) => time,
    facts: (sent: { text: string; picture?: string }, line) => [
      [urlFn(sent.text.trim()), line.html.replace(/(?:\s|<br \/>)+$/, '').trimStart()],
      // The server gives it an address of its own.
      [sent.picture && 1, line.pictures.length],
    ],
    list: { name: '我的工单', url: '/pages/ecologyCircle/helpFeedback/myWorksheet' },
    harmless: true,
  })
  return async (sent: { text: string; picture?: string }, send: () => Promise<unknown>) => {
    await once(sent, send)
    // It is sent, whether or not it can be shown.
    await load().catch(() => {})
  }
}
