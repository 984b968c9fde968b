// Somebody's phone opens his medical record, and masked numbers elsewhere leave only a few digits to guess.
import { refuse } from '../refusal'
import { records } from '../subject'
import { DAY } from '../units'
import type { World } from '../world'

const TRIES_A_DAY = 5
/** When each login has guessed wrongly, by "user person". */
const misses = records('phoneMisses', () => new Map<string, number[]>())

export function checkGuess(world: World, person: string, guess: string, phone: string) {
  const key = `${world.user.id} ${person}`
  const lately = (misses(world).get(key) ?? []).filter((at) => at > world.now() - DAY)
  if (lately.length >= TRIES_A_DAY) refuse('错误次数过多，请24小时后再试')
  if (guess === phone) return
  misses(world).set(key, [...lately, world.now()])
  refuse('手机号不正确，请重新输入')
}
