// The message centre's records. Every subject tells its people here what has happened.
import { occasion, records } from '../subject'
import type { World } from '../world'

/** `rootClass` of a message. */
export const OPERATION = 0
export const WORK_ORDER = 1
export const SIGNING = 2
export const TEAM = 3
export const PROJECT = 4
export const LOGISTICS = 5
export const SYSTEM = 6
export const ASSETS = 7
export const INTERACTION = 8
export const STORE_SERVICE = 10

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
