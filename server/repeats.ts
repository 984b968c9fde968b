// When a connection breaks, a browser sends the same request again by itself, and the app never learns of it.
import { records } from './subject'
import type { World } from './world'

/** It does so at once. */
const REPEATED_WITHIN = 1000
const made = records('justMade', () => new Map<string, { at: number; id: string; by: World; stands: () => boolean }>())

/** The calls whose answer broke off on its way. */
const unheard = new WeakSet<World>()
export const breakOff = (call: World) => unheard.add(call)

/** The id of what `make` makes, or of what the same request has made before its line broke, if that still stands as it was. */
export function madeOnce(world: World, sent: object, make: () => { id: string; status: number }) {
  const key = `${world.visitor?.id ?? world.flow} ${JSON.stringify(sent)}`
  const last = made(world).get(key)
  if (last && unheard.has(last.by) && last.stands() && world.now() - last.at < REPEATED_WITHIN) {
    last.by = world
    return last.id
  }
  const one = make()
  const { id, status } = one
  made(world).set(key, { at: world.now(), id, by: world, stands: () => one.status === status })
  return id
}

/** The same for work that answers nothing. */
export function doneOnce(world: World, sent: object, work: () => unknown) {
  madeOnce(world, sent, () => {
    work()
    return { id: '', status: 0 }
  })
  return null
}
