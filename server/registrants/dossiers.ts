// What is medical about a registrant: the profile, its draft, and every step with its report or opinion.
import { EVENT, REGISTRANT, type KeptProfile } from '@/api/registrants'
import { refuse } from '../refusal'
import { asTimePasses, control, records } from '../subject'
import { MINUTE } from '../units'
import type { World } from '../world'
import { registrantBound, registrants, type Registrant } from './registrants'

/**
 * One event in a registrant's history. Which optional fields are set depends on `kind`: a sent
 * profile has `snapshot`, a report `pictures`, and advice `expertName` and `opinion` but no
 * `userId`.
 */
export interface Step {
  id: number
  kind: number
  at: number
  userId?: string
  /** The profile and the phone as they were sent. */
  snapshot?: KeptProfile & { phone: string }
  pictures?: string[]
  expertName?: string
  opinion?: string
}
interface Dossier {
  /** The newest first. */
  steps: Step[]
  /**
   * Kept apart from the steps, so `profileOf` doesn't see it and the experts don't answer it.
   */
  draft?: KeptProfile
  /** Since when each account has the registrant. */
  boundAt: Record<string, number>
  /** When the experts answer by themselves. */
  answerAt?: number
}

export const dossiers = records('dossiers', () => new Map<number, Dossier>())
/**
 * Even a read creates the empty dossier and stores it, so callers can change the returned object
 * directly and the change is kept.
 */
export function dossierOf(world: World, { id }: { id: number }) {
  const all = dossiers(world)
  if (!all.has(id)) all.set(id, { steps: [], boundAt: {} })
  return all.get(id)!
}
/**
 * Steps run newest first, so the first snapshot found is the latest profile sent; undefined as
 * long as none was.
 */
export const profileOf = (world: World, one: Registrant) =>
  dossierOf(world, one).steps.find(({ snapshot }) => snapshot)?.snapshot

/**
 * Puts the step in front, which keeps the newest first. `more` is spread last and would win over
 * `id`, `kind` and `at`.
 */
export function note(world: World, one: { id: number }, kind: number, more: Partial<Step> = {}) {
  dossierOf(world, one).steps.unshift({ id: world.next('registrantStep', 52101), kind, at: world.now(), ...more })
}

// Each account that gets the registrant has its own date, but the `added` step is written only
// into an empty history. A second account therefore changes `boundAt` alone.
registrantBound.on('dossiers', (world, { registrant, userId }) => {
  const { boundAt, steps } = dossierOf(world, registrant)
  boundAt[userId] = world.now()
  if (!steps.length) note(world, registrant, EVENT.added, { userId })
})

export const EXAMINATION_ADVICE = {
  expertName: '沈知远 主任医师',
  opinion: '已阅读您的资料。建议先做一次常规体检，包括血常规、肝肾功能、血脂和心电图，并上传报告。（示例意见）',
}
export const BOOKING_ADVICE = {
  expertName: '顾清和 副主任医师',
  opinion:
    '体检报告已阅，各项指标基本正常，可以预约门诊。建议先从基础方案开始，每次间隔四周，三次为一个周期，周期结束后复查血常规和肝肾功能。\n到诊前一周请保持规律作息，避免饮酒和剧烈运动；当天清淡饮食，并带上身份证和近期的体检报告。如果正在服用药物，或近期有发热、感冒等不适，请提前告知门诊，由医生决定是否改期。（示例意见）',
}

/**
 * A new call replaces the deadline: a changed profile sent two minutes after the first is answered
 * seven minutes after the first, not five.
 */
export const askExperts = (world: World, one: Registrant) =>
  void (dossierOf(world, one).answerAt = world.now() + 5 * MINUTE)

/** A profile is answered by advice to be examined, a report by advice to book. */
function expertsAnswer(world: World, one: Registrant) {
  const dossier = dossierOf(world, one)
  const last = dossier.steps[0]?.kind
  // The newest step decides what is answered, not the status, because a profile and a report both
  // leave the status at `waiting`.
  if (last !== EVENT.completed && last !== EVENT.reported) refuse('nothing waits for the experts')
  const reported = last === EVENT.reported
  note(
    world,
    one,
    reported ? EVENT.bookingAdvice : EVENT.examinationAdvice,
    reported ? BOOKING_ADVICE : EXAMINATION_ADVICE,
  )
  one.status = reported ? REGISTRANT.advised : REGISTRANT.toBeExamined
  // Without this the passed deadline would still be due the next time the clock is looked at, and
  // the newest step, now advice, would be refused above.
  dossier.answerAt = undefined
}

asTimePasses('experts', (world) => {
  // A dossier without a deadline counts as `Infinity` and so is never due.
  for (const [id, { answerAt = Infinity }] of dossiers(world))
    if (answerAt <= world.now())
      expertsAnswer(
        world,
        registrants(world).find((one) => one.id === id)!,
      )
})
// Answers at once, whatever the deadline. Without an id it takes the last registrant in the list,
// which is the one added most recently.
control('expert', ({ id }: { id?: number }, world) => {
  const one = registrants(world).findLast((one) => !id || one.id === Number(id)) ?? refuse('no such registrant')
  expertsAnswer(world, one)
  return { status: one.status }
})
