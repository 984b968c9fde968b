// Codes that customers show at the counter.
import { records } from '../subject'
import { HOUR, MINUTE } from '../units'
import type { World } from '../world'

export const newCode = () => String(1e11 + Math.floor(Math.random() * 9e11))

/** A little longer than the three minutes after which the app asks for the next one. */
const LASTS = 3.5 * MINUTE
export const counterCodes = records(
  'counterCodes',
  () => new Map<string, { kind: 'arrival' | 'card' | 'member'; id: string; until: number }>(),
)

/** A new code for a record; the one before it ends. */
export function renewCode(world: World, kind: 'arrival' | 'card' | 'member', id: string) {
  const codes = counterCodes(world)
  for (const one of codes.values()) if (one.kind === kind && one.id === id) one.until = 0
  const code = newCode()
  codes.set(code, { kind, id, until: world.now() + LASTS })
  return code
}

/** Whoever shows a code lets that store see their cards for the length of a visit. */
const atCounter = records('atCounter', () => new Map<string, number>())
export const noteAtCounter = (world: World, storeId: number, userId: string) =>
  atCounter(world).set(`${storeId} ${userId}`, world.now() + 2 * HOUR)
export const isAtCounter = (world: World, storeId: number | undefined, userId: string) =>
  world.now() < (atCounter(world).get(`${storeId} ${userId}`) ?? 0)
