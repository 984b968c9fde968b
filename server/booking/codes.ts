// Codes that customers show at the counter.
import { records } from '../subject'
import { MINUTE } from '../units'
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
  for (const [code, one] of codes) if (one.kind === kind && one.id === id) codes.delete(code)
  const code = newCode()
  codes.set(code, { kind, id, until: world.now() + LASTS })
  return code
}
