// The message centre's records. Every subject tells its people here what has happened.
import { occasion, records, register } from '../subject'
import type { World } from '../world'

export * from '@/api/messageClasses'

export interface Told {
  title: string
  content: string
  /** What the class's list carries besides, in the app's own words: `{ orderId, orderJsonVO }`, `{ teamNewsVO }` …. */
  about?: Record<string, unknown>
  /** For seeds: when it was told, and whether it has been read. */
  at?: number
  read?: boolean
}
export interface CentreMessage extends Required<Told> {
  id: number
  userId: string
  rootClass: number
  secondClass: number
}

/** The newest first. */
export const centreMessages = records('centreMessages', (): CentreMessage[] => [])
export const told = occasion<CentreMessage>('told')

export function tell(world: World, user: { id: string }, rootClass: number, secondClass: number, what: Told) {
  const all = centreMessages(world)
  const message = {
    about: {},
    at: world.now(),
    read: false,
    ...what,
    id: world.next('centreMessage', 70001),
    userId: user.id,
    rootClass,
    secondClass,
  }
  all.unshift(message)
  all.sort((a, b) => b.at - a.at)
  if (what.at === undefined) told(world, message)
  return message
}

/** The user's own, of one class or of all. */
export const messagesOf = (world: World, rootClass?: number) => {
  const { id } = world.user
  return centreMessages(world).filter((one) => one.userId === id && (rootClass ?? one.rootClass) === one.rootClass)
}
export function markRead(messages: { read: boolean }[]) {
  for (const message of messages) message.read = true
}
export const unreadIn = (messages: { read: boolean }[]) => messages.filter(({ read }) => !read).length

interface Counter {
  unread: (world: World) => number
  readAll: (world: World) => void
}
export const counters = new Map<string, Counter>()
/** What another subject keeps itself, and counts in the bell all the same. */
export const countsAlong = (name: string, counter: Counter) => register(counters, name, counter, 'countsAlong')
