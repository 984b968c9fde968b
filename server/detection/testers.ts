// The people for whom a user runs the dialectics test.
import * as api from '@/api/detectionApi'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { records } from '../subject'
import type { World } from '../world'

const allTesters = records('testers', (): Record<string, api.Tester[]> => ({
  [USER.member]: [
    { id: 7201, name: '林晓月', sex: api.SEX.female, age: 32, height: 163, weight: 52 },
    { id: 7202, name: '林建国', sex: api.SEX.male, age: 61, height: 172, weight: 70 },
  ],
}))
/**
 * Stores the empty list for a new user, so that what is added to the result is kept.
 */
const own = (world: World) => (allTesters(world)[world.user.id] ??= [])
/**
 * Searches the current user's list alone, so the id of another user's tester is refused like an
 * unknown one.
 */
export const ownTester = (world: World, id: unknown) =>
  own(world).find((one) => String(one.id) === String(id)) ?? refuse('检测人不存在')

function checked(sent: Record<keyof api.TesterDraft, string | number>): api.TesterDraft {
  // Above 0 and up to the limit, which is included. Text that isn't a number becomes NaN, fails
  // both comparisons and is refused.
  const within = (value: unknown, most: number) =>
    Number(value) > 0 && Number(value) <= most ? Number(value) : refuse('请填写正确的检测人信息')
  const name = String(sent.name ?? '').trim()
  // Called for its refusal only: the trimmed name must have 1 to 10 characters.
  within(name.length, 10)
  // Copies five fields and no others, so an id in what was sent can't replace the stored one.
  return {
    name,
    sex: within(sent.sex, 9),
    age: within(sent.age, 130),
    height: within(sent.height, 200),
    weight: within(sent.weight, 200),
  }
}

answer(api.aiTongueUser, ({ page, limit }, world) => paged(own(world), page, limit))
answer(
  api.addAiTongueUser,
  (sent, world) => void own(world).unshift({ ...checked(sent), id: world.next('tester', 7301) }),
)
// Everything is checked before the assignment, so a refused edit leaves the tester as it was.
answer(api.editAiTongueUser, (sent, world) => void Object.assign(ownTester(world, sent.id), checked(sent)))
// An unknown id is refused before the splice; an index of -1 would remove the last tester.
answer(api.deleteAiTongueUser, ({ id }, world) => void own(world).splice(own(world).indexOf(ownTester(world, id)), 1))
