import type * as api from '@/api/registrants'
import type { CardPerson } from '@/api/serviceCards'
import { appointments } from '../booking/appointments'
import { userCards } from '../cards/userCards'
import { experienceCards } from '../treatment/cards'
import type { World } from '../world'
import { registrants, type Registrant } from './registrants'

export function personRecord(
  world: World,
  { id, userIds, realName, phone, area, idCard, status }: Registrant,
): CardPerson {
  const booked = appointments(world).filter(({ personId }) => personId === id)
  const atClinics = booked.filter(({ kind }) => kind === 'clinic').length
  return {
    id,
    userId: userIds[0]!,
    realName,
    phone,
    area,
    idCard: idCard.replace(/(?<=.{4}).(?=.{4})/g, '*'),
    status,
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

export function registrantRecord(world: World, one: Registrant): api.Registrant {
  const { id, realName, phone, area, idCard, status, storeAppointNum } = personRecord(world, one)
  return {
    id,
    realName,
    phone,
    area,
    idCard,
    status,
    haldenAppointNum: storeAppointNum,
    reinfusionPersonsCardList: experienceCards(world)
      .filter(({ ownerId, personIds }) => ownerId === world.user.id && personIds.includes(one.id))
      .map(({ cardNo }) => ({ userCardId: cardNo, personsId: id })),
  }
}
