import type { BoundPerson, OfferedPerson } from '@/api/serviceCards'
import { appointments } from '../booking/appointments'
import { mayServe } from '../booking/rights'
import { userCards } from '../cards/userCards'
import { experienceCards } from '../treatment/cards'
import type { World } from '../world'
import { registrants, type Registrant } from './registrants'

const UNTOLD = -1
/** Whether the user is, or serves, one of the accounts that a person is bound to. */
export const knowsPerson = (world: World, userIds: string[]) =>
  userIds.some((id) => mayServe(world, world.userById(id)!))

/** Whoever only books or has opened a card for a stranger gets what a booking needs: name and phone. */
export function personRecord(
  world: World,
  { id, userIds, realName, phone, area, idCard, status }: Registrant,
): BoundPerson & OfferedPerson {
  const known = knowsPerson(world, userIds)
  const booked = known ? appointments(world).filter(({ personId }) => personId === id) : []
  const atClinics = booked.filter(({ kind }) => kind === 'clinic').length
  return {
    id,
    userId: userIds[0]!,
    realName,
    phone,
    area: known ? area : '',
    idCard: known ? idCard.replace(/(?<=.{4}).(?=.{4})/g, '*') : '',
    status: known ? status : UNTOLD,
    personsCardList: userCards(world)
      .filter(({ personIds }) => personIds.includes(id))
      .map((card) => ({ userCardId: card.id })),
    storeAppointNum: booked.length - atClinics,
    departmentAppointNum: atClinics,
  }
}

export const personRecords = (world: World, ids: number[]) =>
  registrants(world)
    .filter(({ id }) => ids.includes(id))
    .map((one) => personRecord(world, one))

/** More than any one call gives: each takes what it names. */
export function registrantRecord(world: World, one: Registrant) {
  const { id, realName, phone, area, idCard, status } = personRecord(world, one)
  return {
    id,
    realName,
    phone,
    area,
    idCard,
    status,
    // What the other bound accounts have booked isn't in this one's list.
    haldenAppointNum: appointments(world).filter(
      ({ personId, userId, kind }) => personId === id && userId === world.user.id && kind !== 'clinic',
    ).length,
    reinfusionPersonsCardList: experienceCards(world)
      .filter(({ ownerId, personIds }) => ownerId === world.user.id && personIds.includes(one.id))
      .map(({ cardNo }) => ({ userCardId: cardNo, personsId: id })),
  }
}
