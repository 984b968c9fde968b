// What a new customer may try, each once in the whole chain. A trial is a card with one use, paid for when it is booked.
import { APPOINTMENT as AT } from '@/api/appointments'
import { personId, USER } from '../account/users'
import { appointments, isEnded } from '../booking/appointments'
import { offers } from '../booking/places'
import { seedAppointment } from '../booking/seed'
import { serviceById } from '../booking/services'
import { cardTypeById, grant } from '../cards/cardTypes'
import { newCard, userCards, YEAR } from '../cards/userCards'
import { cents, DAY } from '../units'
import type { World } from '../world'

/**
 * The card type that trialCard copies everything from but the services.
 */
const TRIAL_CARD = 4292
/**
 * TAKEN below points into this list by position, so a new trial belongs at the end. A price of 0
 * makes a free trial.
 */
const trials = [
  { id: 4301, serviceId: 4101, price: cents(9.9) },
  { id: 4302, serviceId: 4103, price: cents(29.9) },
  { id: 4303, serviceId: 4106, price: 0 },
]
export type Trial = (typeof trials)[number]
/**
 * A store has no list of its own: it gets each trial whose type of service it offers.
 */
export const trialsAt = (storeId: number) =>
  trials.filter(({ serviceId }) => offers(storeId, serviceById(serviceId).type))

/**
 * The store is not compared, which is what makes a trial once in the whole chain. With an
 * undefined user nothing matches.
 */
const cardOf = (world: World, userId: string | undefined, { id }: Trial) =>
  userCards(world).find((card) => card.ownerId === userId && card.services[0]?.experience?.id === id)

/** The visit that has used it up; a cancelled one gives it back. */
export function visitOf(world: World, userId: string | undefined, trial: Trial) {
  // Undefined both for somebody without a card and for one whose card is still unused; callers
  // read either as "may try".
  const card = cardOf(world, userId, trial)
  return card && appointments(world).find((one) => one.userCardId === card.id && !isEnded(one))
}

/**
 * The trial's single service replaces those of the card type. What is left of the trial without
 * serviceId, its id and price, is stored as `experience`, by which cardOf finds the card again.
 */
function trialCard(
  id: number,
  { serviceId, ...experience }: Trial,
  ownerId: string,
  storeId: number,
  openedAt: number,
) {
  const services = [grant(serviceId, 1, { useLimit: 1, shopLimit: 1 })]
  const card = newCard(id, { ...cardTypeById(TRIAL_CARD), services }, { ownerId, storeId, openedAt })
  card.services[0]!.experience = experience
  return card
}

/** A card that was given before and never used moves to this store. */
export function giveTrial(world: World, userId: string, trial: Trial, storeId: number) {
  const had = cardOf(world, userId, trial)
  // Changes the existing card in place and gives it a fresh year, so a user holds one card per
  // trial. It does not ask whether the card was used; the caller must have checked visitOf.
  if (had) return Object.assign(had, { storeId, until: world.now() + YEAR })
  const card = trialCard(world.next('userCard', 660001), trial, userId, storeId, world.now())
  userCards(world).unshift(card)
  return card
}

/**
 * `trial` is an index into `trials` and `days` counts from today: the third row is trial 4302,
 * visited 21 days ago.
 */
const TAKEN: [cardId: number, person: number, trial: number, days: number][] = [
  [651501, 1503, 0, -12],
  [651502, 1504, 0, -30],
  [651503, 1504, 1, -21],
  [651504, 1504, 2, -9],
]
userCards.alsoSeed('trials', (cards, world) => {
  // The card is opened a day before its visit: -12 days for the visit makes -13 for the card.
  for (const [id, person, trial, days] of TAKEN)
    cards.push(trialCard(id, trials[trial]!, personId(person), 3001, world.now() + (days - 1) * DAY))
})
appointments.alsoSeed('trials', (_, world) => {
  for (const [id, person, trial, days] of TAKEN) {
    // Both persons must already be among the users, or this line throws.
    const { id: userId, nickName, phone } = world.userById(personId(person))!
    const { serviceId, price } = trials[trial]!
    // The first row shows a visit booked by staff for a customer, the others visits booked by the
    // customers themselves.
    const byStaff = person === 1503
    // Both numbers are built from the card id, so rows cannot collide: 651501 gives 47051501 and
    // 65150101. A free trial has `paid` null, as no payment took place.
    seedAppointment(world, 46_400_000 + id, id * 100 + 1, AT.done, days, {
      userId,
      bookerId: byStaff ? USER.staff : userId,
      proxyStoreId: byStaff ? 3001 : null,
      personId: null,
      personName: nickName,
      phone,
      remark: byStaff ? '第一次来，想先了解一下' : '',
      origin: 1,
      deducted: serviceById(serviceId).skus[0]!.price,
      total: price,
      paid: price ? { way: 1, payerId: userId } : null,
    })
  }
})
