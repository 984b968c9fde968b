// What a subject of this shop brings along: records, the passing of time, controls, and occasions that others join.
// All is kept by name, since a changed file is loaded again.
import type { World } from './world'

/** Names and addresses that were taken a second time. In a back end loaded once, each is a mistake. */
export const takenTwice: string[] = []

export function register<K, V>(map: Map<K, V>, key: K, value: V, what: string) {
  if (map.has(key)) takenTwice.push(`${what} ${String(key)}`)
  map.set(key, value)
}

type Sower<T> = (kept: T, world: World) => unknown
const sowers = new Map<string, Map<string, Sower<never>>>()
const seeds = new Map<string, unknown>()

/**
 * `export const exchanges = records('exchanges', (): Exchange[] => [])`, and then `exchanges(world)`.
 * Seeded for each world at first use; a seed sees the world as it began, with nobody logged in.
 */
export function records<T extends object>(name: string, seed: (world: World) => T) {
  register(seeds, name, seed, 'records')
  const more = sowers.get(name) ?? new Map<string, Sower<never>>()
  sowers.set(name, more)

  function of(world: World): T {
    if (!world.kept.has(name)) {
      const then = world.asItBegan()
      const kept = seed(then)
      world.kept.set(name, kept)
      for (const sow of more.values()) sow(kept as never, then)
    }
    return world.kept.get(name) as T
  }
  /** Another subject adds to the seed: `allGoods.alsoSeed('meals', (goods) => goods.push(…))`. */
  of.alsoSeed = (who: string, sow: Sower<T>) => register(more, who, sow, `seed of ${name} by`)
  return of
}

const chores = new Map<string, (world: World) => void>()
/** What a subject does by itself. It runs before every answer, so it must be cheap and do each thing once. */
export const asTimePasses = (name: string, chore: (world: World) => void) =>
  register(chores, name, chore, 'asTimePasses')

export function tidy(world: World) {
  for (const chore of chores.values()) chore(world)
}

export const hands = new Map<string, (input: never, world: World) => unknown>()
/** `POST /dev/<name>`, or GET with a query: the hand of whoever has no app. `refuse()` answers 400. */
export const control = <I>(name: string, hand: (input: I, world: World) => unknown) =>
  register(hands, name, hand, 'control')

/** Something that happens in one subject and moves others: `orderPaid.on('shares', …)`, `orderPaid(world, order)`. */
export function occasion<T>(name: string) {
  const listeners = new Map<string, (world: World, what: T) => void>()
  function happen(world: World, what: T) {
    for (const listener of listeners.values()) listener(world, what)
  }
  happen.on = (who: string, listener: (world: World, what: T) => void) =>
    register(listeners, who, listener, `listener of ${name}`)
  return happen
}
