// The histories that the phone keeps, each circle under a key of its own. They go with a logout.
import { shallowReactive } from 'vue'
import type { Id } from '@/common/endpoint'
import { bigKeys, getBig, setBig } from '@/platform/bigStorage'
import { presentMoment } from '@/platform/clock'
import { whenIdle } from '@/platform/idle'
import { sameUser } from '@/platform/owner'
import { WAIT } from '@/platform/started'
import { betweenWindows } from '@/platform/windows'
import { personal, saved } from '@/session/saved'
import {
  amended,
  answered,
  fetched,
  joined,
  historyWith,
  NO_HISTORY,
  restored,
  sinceJoining,
  withEcho,
  without,
  withRecall,
  type History,
} from './history'
import type { ChatMessage } from './message'

const KEY = 'chatGroupAll '

/** What a reload has cut off may still arrive, as long as its call lives. */
function restore(history: History) {
  const [known, isHere] = [restored(history), sameUser()]
  const fail = (echo: ChatMessage) => isHere() && amendEcho(echo, { loading: false, errorMsg: 'error' })
  for (const echo of known.list) if (echo.loading) setTimeout(fail, WAIT, echo)
  return known
}

const chatGroupAll = personal(() => shallowReactive(new Map<string, History>()))
/** What the server doesn't have: it's there again after a login that ran out, when the histories have gone. */
const unsent = saved<Record<string, ChatMessage[]>>('unsentMessages', {})
function noteUnsent(name: string) {
  const own = historyOf(name)!.list.filter(({ id }) => id === undefined)
  if (own.length || unsent.value[name]?.length) unsent.value = { ...unsent.value, [name]: own }
}
const unwritten = personal(() => new Set<string>())

export const historyOf = (id: Id) => chatGroupAll.value.get(String(id))

export async function openHistory(id: Id) {
  const all = chatGroupAll.value
  const name = String(id)
  if (!all.has(name)) {
    const stored = await getBig<History>(KEY + name)
    // With the login its calls have ended.
    const left = () => restored({ ...NO_HISTORY, list: unsent.value[name] ?? [] }, presentMoment(), 0)
    if (!all.has(name)) all.set(name, stored ? restore(stored) : left())
  }
  return all.get(name)!
}

/** Thousands of messages take long to store: it waits for what shows them, and once is enough for all that come meanwhile. */
async function write(name: string) {
  const [waiting, isHere] = [unwritten.value, sameUser()]
  if (waiting.has(name)) return
  waiting.add(name)
  await new Promise<void>(whenIdle)
  waiting.delete(name)
  if (isHere()) await writeNow(name)
}
async function writeNow(name: string) {
  await setBig(KEY + name, Object.freeze(historyOf(name)))
  tellWindows(name)
}

// Each window writes its whole history: what another one has written joins it.
const tellWindows = betweenWindows(KEY, async (name) => {
  const all = chatGroupAll.value
  if (!all.has(name)) return
  const stored = await getBig<History>(KEY + name)
  const own = all.get(name)
  if (!stored || !own) return
  const both = joined(own, stored)
  all.set(name, both)
  if (both.list.length > stored.list.length || both.destroyed.length > stored.destroyed.length) void write(name)
})

async function change(id: Id, how: (history: History) => History, keep = write) {
  const isHere = sameUser()
  if (!historyOf(id)) await openHistory(id)
  if (!isHere()) return
  const before = historyOf(id)!
  const after = how(before)
  if (after === before) return
  chatGroupAll.value.set(String(id), after)
  noteUnsent(String(id))
  void keep(String(id))
}

export const syncGroupMsg = (id: Id, list: ChatMessage[]) => change(id, (history) => fetched(history, list))
/** A message that was pushed or looked for, or an echo. */
export const addGroupChat = (message: ChatMessage) =>
  change(message.receiveUserId, (history) =>
    message.id === undefined ? withEcho(history, message) : historyWith(history, [message]),
  )
export const confirmEcho = ({ receiveUserId, key }: ChatMessage, message: ChatMessage) =>
  change(receiveUserId, (history) => answered(history, key, message))
/** What has failed is nowhere else: a reload in the next moment mustn't lose it. */
export const amendEcho = ({ receiveUserId, key }: ChatMessage, how: Partial<ChatMessage>) =>
  change(receiveUserId, (history) => amended(history, key, how), how.errorMsg ? writeNow : write)
export const asyncProgress = ({ receiveUserId, key }: ChatMessage, progress: number) =>
  change(
    receiveUserId,
    (history) => amended(history, key, { progress }),
    async () => {},
  )
export const recallChat = (circleId: Id, id: Id) => change(circleId, (history) => withRecall(history, id))
export const delReadDel = (message: ChatMessage) =>
  change(message.receiveUserId, (history) => without(history, message))
export const clearChatItem = (id: Id, joinTime: string) => change(id, (history) => sinceJoining(history, joinTime))

/** At the start and after each login: drops the history that is 7 days old. */
export async function dropOldMessages() {
  const isHere = sameUser()
  for (const key of await bigKeys(KEY)) {
    const name = key.slice(KEY.length)
    await openHistory(name)
    if (!isHere()) return
    void write(name)
  }
}
