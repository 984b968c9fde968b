// A treatment that is booked with an experience card, from the transfer to its completion.
import { APPOINT, awaitsTransfer, CARD_STATUS, PROGRESS, type Project, type Transfer } from '@/api/treatment'
import { NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { refuse } from '../refusal'
import { asTimePasses, control, records } from '../subject'
import { DAY, MINUTE, yuan } from '../units'
import type { World } from '../world'
import { experienceCards, type ExperienceCard } from './cards'

type CardProject = ExperienceCard['type']['projects'][number]
/**
 * One entry of the history. The transfer fields come with a proof, `day` with a request for a new
 * day.
 */
export interface Step extends Partial<Transfer> {
  status: number
  progress: number
  at: number
  day?: string
  img?: string
}
/**
 * `status` repeats that of the newest step. `move` changes the two together, so a change made
 * elsewhere would part them.
 */
export interface Treatment {
  id: string
  ownerId: string
  cardNo: string
  personId: number
  lines: { project: CardProject; count: number }[]
  pickUp?: { place: string; cost: number }
  clinicId: number
  /** The day that is asked for, and the one that the clinic has confirmed. It holds a place on both. */
  day: string
  confirmedDay?: string
  status: number
  deadline: number
  /** When the review moves on by itself. */
  reviewAt?: number
  /** The newest first. */
  steps: Step[]
  /**
   * Hides it from its owner's list. The roster doesn't look at this, so an open treatment keeps
   * its place.
   */
  deleted?: boolean
}

export const TIME_TO_PAY = 2 * DAY
/** The newest first. */
export const treatments = records('treatments', (): Treatment[] => [])
export function ownTreatments(world: World) {
  const { id } = world.user
  return treatments(world).filter(({ ownerId, deleted }) => ownerId === id && !deleted)
}

export const projectRecord = ({ id, name, spec, price, discounted }: CardProject): Project => ({
  projectId: id,
  projectName: name,
  specValue: spec,
  price: yuan(price),
  discountPrice: yuan(discounted),
})
/**
 * Uses are counted without regard to the project: lines of 2 and 1 cost three.
 */
export const usesOf = ({ lines }: Pick<Treatment, 'lines'>) => lines.reduce((sum, { count }) => sum + count, 0)
export const totalOf = ({ lines, pickUp }: Pick<Treatment, 'lines' | 'pickUp'>) =>
  lines.reduce((sum, { project, count }) => sum + project.discounted * count, pickUp?.cost ?? 0)
/**
 * A treatment needs its card to exist: `move` writes to it and would throw without one.
 */
export const cardOf = (world: World, { cardNo }: Treatment) =>
  experienceCards(world).find((card) => card.cardNo === cardNo)!
export const cameToNothing = ({ status }: Treatment) => status === APPOINT.cancelled || status === APPOINT.failed
/** The state under which lists and counts show it. */
export const tabOf = (status: number) =>
  status === APPOINT.toPayAgain ? APPOINT.toPay : status === APPOINT.timeInReview ? APPOINT.inReview : status

const REVIEWED: number[] = [APPOINT.inReview, APPOINT.toConfirm, APPOINT.timeInReview]

/**
 * Takes a treatment to its next state and settles the card with it. A treatment may come to
 * nothing once only: a second move to such a state would give its uses back twice.
 */
export function move(world: World, one: Treatment, status: number, progress: number, more: Partial<Step> = {}) {
  one.status = status
  // Any other state clears the timer, so an old one can't fire later.
  one.reviewAt = REVIEWED.includes(status) ? world.now() + 5 * MINUTE : undefined
  one.steps.unshift({ status, progress, at: world.now(), ...more })
  const card = cardOf(world, one)
  // The uses go back before the card is looked at below, so a card with 0 left that gets 2 back is
  // not closed.
  if (cameToNothing(one)) card.left += usesOf(one)
  const isOpen = (other: Treatment) =>
    other.cardNo === one.cardNo && other.status !== APPOINT.completed && !cameToNothing(other)
  // An open treatment could still fail and return its uses, so the last one has to end before the
  // card counts as used up. An end that was set earlier, such as a refund, stays.
  if (!card.left && !treatments(world).some(isOpen)) card.ended ??= CARD_STATUS.usedUp
}

function news(world: World, { id, ownerId }: Treatment, title: string, content: string) {
  tell(world, { id: ownerId }, STORE_SERVICE, NEWS.treatment, {
    title,
    content,
    about: { cardOpenAppointmentVO: { id, delFlag: 0 } },
  })
}
/**
 * Making the two days equal frees the place on the day that was given up.
 */
function confirm(world: World, one: Treatment, remark = `请于${one.day}到诊`) {
  one.confirmedDay = one.day
  move(world, one, APPOINT.toComplete, PROGRESS.confirmed, { remark })
  news(world, one, '预约已确认', remark)
}

/** The platform's word on a proof, and the clinic's on a day. */
function review(world: World, one: Treatment, agreed: boolean, why?: string) {
  if (one.status === APPOINT.inReview && agreed) {
    move(world, one, APPOINT.toConfirm, PROGRESS.proofAccepted)
    news(world, one, '打款审核通过', '您的打款已到账，正在等待门诊确认')
  } else if (one.status === APPOINT.inReview) {
    const remark = why ?? '未查到该笔款项，请核对后重新上传'
    // A refused proof gets two new days; with the old deadline the next pass of time could cancel
    // it at once.
    one.deadline = world.now() + TIME_TO_PAY
    move(world, one, APPOINT.toPayAgain, PROGRESS.proofRefused, { remark })
    news(world, one, '打款审核未通过', remark)
  } else if (!REVIEWED.includes(one.status)) refuse('nothing waits for a review')
  else if (agreed) confirm(world, one)
  else if (one.status === APPOINT.timeInReview) {
    // The day goes back first, because `confirm` copies it and the text names it. A refused change
    // leaves the treatment booked for the old day, not failed.
    one.day = one.confirmedDay!
    confirm(world, one, `${why ?? '新的时间无法安排'}，请仍于${one.day}到诊`)
  } else {
    const remark = why ?? '当日医生停诊，款项将原路退回'
    move(world, one, APPOINT.failed, PROGRESS.failed, { remark })
    news(world, one, '预约失败', remark)
  }
}

asTimePasses('treatments', (world) => {
  for (const one of treatments(world)) {
    // Silence counts as a yes. Accepting a proof starts a new timer of five minutes, so even a
    // long jump of the clock takes a treatment through one review in a pass.
    if (one.reviewAt && one.reviewAt <= world.now()) review(world, one, true)
    if (awaitsTransfer(one.status) && one.deadline <= world.now()) {
      move(world, one, APPOINT.cancelled, PROGRESS.overdue)
      news(world, one, '预约已取消', '您因超期未上传打款信息，预约申请已取消')
    }
  }
})
// Without an id the newest treatment is meant, whatever its state; one that waits for no review is
// refused. Anything but "agreed" is a no.
control('treatment', ({ id, to, why }: { id?: string; to: 'agreed' | 'refused'; why?: string }, world) => {
  const one = treatments(world).find((one) => !id || one.id === String(id)) ?? refuse('no such treatment')
  review(world, one, to === 'agreed', why)
  return { status: one.status }
})
