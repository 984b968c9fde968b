// One circle's history as a value: fetches, pushes and replies may come in any order, and more than once.
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { presentMoment } from '@/platform/clock'
import { WAIT } from '@/platform/started'
import { recalled, same, type ChatMessage } from './message'
import { DAY } from './time'

export interface History {
  /** Oldest first. */
  list: ChatMessage[]
  /** The time of the newest message that a fetch brought: up to it nothing is missing. */
  fetchedUpTo: string
  /** What must not come back: read-once messages that were read, and texts that went back into the field. */
  destroyed: string[]
}
export const NO_HISTORY: History = { list: [], fetchedUpTo: '', destroyed: [] }

const KEPT_FOR = 7 * DAY

/** What is on its way stands last, where it's seen, and what has failed at its time. Within a second the server's numbers decide. */
function inOrder(a: ChatMessage, b: ChatMessage) {
  if (!a.loading !== !b.loading) return a.loading ? 1 : -1
  if (a.sendTime !== b.sendTime) return a.sendTime < b.sendTime ? -1 : 1
  return Number(a.id ?? Infinity) - Number(b.id ?? Infinity) || 0
}

const nameOf = ({ id, key }: ChatMessage) => (id === undefined ? `echo ${key}` : String(id))

/** Only files have a mark that comes back. A text or a voice is known by what it says and when it was sent. */
const isEchoOf = (echo: ChatMessage, message: ChatMessage) =>
  echo.id === undefined &&
  (echo.key === message.key ||
    (message.own &&
      (message.uploadUUID
        ? echo.uploadUUID === message.uploadUUID
        : echo.sendTime === message.sendTime && echo.showContext === message.showContext)))

/** With the server's messages in it; the very same value when they bring nothing new. */
export function historyWith(history: History, messages: ChatMessage[]): History {
  const list = [...history.list]
  const places = new Map(list.map((one, at) => [nameOf(one), at]))
  let changed = false
  for (const message of messages) {
    if (history.destroyed.includes(nameOf(message))) continue
    const echo = places.has(nameOf(message)) ? -1 : list.findIndex((one) => isEchoOf(one, message))
    const at = places.get(nameOf(message)) ?? (echo < 0 ? list.length : echo)
    const held = list[at]
    // A recall is the only change that a stored message knows.
    if (held?.id !== undefined && (held.msgType === 'INFORM' || message.msgType !== 'INFORM')) continue
    list[at] = held ? { ...message, key: held.key, live: held.live } : message
    places.set(nameOf(message), at)
    changed = true
  }
  return changed ? { ...history, list: list.sort(inOrder) } : history
}

export function fetched(history: History, messages: ChatMessage[]): History {
  const fetchedUpTo = messages.reduce((mark, { sendTime }) => (sendTime > mark ? sendTime : mark), history.fetchedUpTo)
  return historyWith(fetchedUpTo === history.fetchedUpTo ? history : { ...history, fetchedUpTo }, messages)
}

/** It stands last until the server has it. */
export const withEcho = (history: History, echo: ChatMessage): History => ({
  ...history,
  list: [...history.list.filter(({ key }) => key !== echo.key), echo],
})

/** With the server's word on an echo; a fetch may have brought the message already. */
export function answered(history: History, key: string, message: ChatMessage): History {
  const known = history.list.some(({ id }) => same(id, message.id))
  if (!known) return historyWith(history, [{ ...message, key }])
  return { ...history, list: history.list.filter((one) => one.id !== undefined || one.key !== key) }
}

/** Changes an echo that the server hasn't confirmed. */
export const amended = (history: History, key: string, change: Partial<ChatMessage>): History => ({
  ...history,
  list: history.list.map((one) => (one.key === key && one.id === undefined ? { ...one, ...change } : one)),
})

export const withRecall = (history: History, id: Id): History => ({
  ...history,
  list: history.list.map((one) => (same(one.id, id) ? recalled(one) : one)),
})

export const without = (history: History, message: ChatMessage): History => ({
  ...history,
  list: history.list.filter((one) => one.key !== message.key),
  destroyed: [...history.destroyed, nameOf(message)],
})

/** Of a message that the server hasn't taken the last attempt counts, and of one attempt its end. */
const isLater = (echo: ChatMessage, than: ChatMessage) =>
  echo.sendTime === than.sendTime ? !!than.loading && !echo.loading : echo.sendTime > than.sendTime

/** What two windows know of one circle, together. */
export function joined(history: History, other: History): History {
  const destroyed = [...new Set([...history.destroyed, ...other.destroyed])]
  const echoes = new Map(other.list.flatMap((one) => (one.id === undefined ? [[one.key, one]] : [])))
  const isStale = (one: ChatMessage) => {
    const echo = one.id === undefined && echoes.get(one.key)
    return !!echo && isLater(echo, one)
  }
  const list = history.list.filter((one) => !destroyed.includes(nameOf(one)) && !isStale(one))
  const isHere = (echo: ChatMessage) => list.some((one) => isEchoOf(echo, one))
  const known = {
    list,
    destroyed,
    fetchedUpTo: history.fetchedUpTo > other.fetchedUpTo ? history.fetchedUpTo : other.fetchedUpTo,
  }
  return historyWith(
    known,
    other.list.filter((one) => one.id !== undefined || !isHere(one)),
  )
}

/** The same history where nothing in it is older. */
export function sinceJoining(history: History, joinTime: string): History {
  const list = history.list.filter(({ sendTime }) => timeStamp(sendTime) > timeStamp(joinTime))
  return list.length < history.list.length ? { ...history, list } : history
}

/** As it comes from the phone's storage: without what is too old, and what can't be on its way any more has failed. `life`: of a call. */
export function restored(history: History, now = presentMoment(), life = WAIT): History {
  const list = history.list.filter(({ sendTime }) => !(now - timeStamp(sendTime) >= KEPT_FOR))
  const isOnWay = ({ msgType, msgPropertyUrl, sendTime }: ChatMessage) =>
    (msgType === 'TEXT' || msgPropertyUrl) && now - timeStamp(sendTime) < life
  return {
    ...history,
    list: list.map((one) => (one.loading && !isOnWay(one) ? { ...one, loading: false, errorMsg: 'error' } : one)),
  }
}
