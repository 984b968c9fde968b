// A working day at store 3001, and three months behind it.
import { APPOINTMENT as AT } from '@/api/appointments'
import { allUsers, person, personId } from '../account/users'
import { appointments, GRAPHENE_MINUTES } from '../booking/appointments'
import { seedAppointment } from '../booking/seed'
import { dayAt } from '../booking/times'
import { cardTypeById } from '../cards/cardTypes'
import { addPackages, newCard, userCards } from '../cards/userCards'
import { registrants } from '../registrants/registrants'
import { cents, DAY, HOUR, MINUTE } from '../units'

/**
 * The order counts: bookings below are dealt out by row index modulo 5, so 1301 gets rows 0, 5, 10
 * and so on.
 */
const REGULARS = [1301, 1302, 1303, 1304, 1305]
allUsers.alsoSeed('workbench', (users) => users.push(...REGULARS.map((n) => person(n, { balance: cents(500) }))))

registrants.alsoSeed('workbench', (all, world) => {
  // Relies on the regulars added to the users above; without 1301 this destructuring throws.
  const { id, realName, phone } = world.userById(personId(1301))!
  // The spreads below are shallow, so both records hold the same `userIds` array.
  const known = { userIds: [id], area: '中国大陆', idCard: '', status: 0 }
  all.push({ ...known, id: 5131, realName, phone }, { ...known, id: 5132, realName: '宋雅芝', phone: '13600001301' })
})

userCards.alsoSeed('workbench', (cards, world) => {
  // Returns the very object that was pushed, so later edits reach the stored card. `days` is the
  // card's age: 80 sets `openedAt` 80 days before the world's now.
  const hold = (id: number, typeId: number, owner: number, days: number, personIds: number[] = []) => {
    const facts = {
      ownerId: personId(owner),
      storeId: 3001,
      openedAt: world.now() - days * DAY,
      orderId: `46${id}`,
      personIds,
    }
    cards.push(newCard(id, cardTypeById(typeId), facts))
    return cards.at(-1)!
  }
  const family = hold(651301, 4202, 1301, 80, [5131, 5132])
  addPackages(family, 1)
  family.services[0]!.useLimit = 3
  hold(651302, 4201, 1301, 50)
  // Same type and owner as the card before; only the age differs, 420 days against 50.
  hold(651303, 4201, 1301, 420)
})

appointments.alsoSeed('workbench', (_, world) => {
  const [OXYGEN, FACIAL, NECK, GRAPHENE, FLORA, BY_CARD] = [4101, 4103, 4104, 4106, 4110, 65130101]
  // `days` counts from today, negative for the past. A row's position decides its customer and its
  // number, so add new rows at the end. The BY_CARD rows sit at indexes 5, 15 and 20, which all
  // fall to 1301, the owner of the family card and the user behind registrant 5131.
  const rows: [wantedId: number, status: number, days: number, hour: number][] = [
    [OXYGEN, AT.toArrive, 0, 19],
    [GRAPHENE, AT.toArrive, 0, 18],
    [FACIAL, AT.toArrive, 0, 17],
    [NECK, AT.arrived, 0, 16],
    [OXYGEN, AT.arrived, 0, 16],
    [BY_CARD, AT.toArrive, 1, 17],
    [GRAPHENE, AT.toArrive, 1, 18],
    [NECK, AT.unpaid, 1, 19],
    [FLORA, AT.toConfirm, 3, 16],
    [FLORA, AT.toShip, 4, 16],
    [FLORA, AT.shipped, 2, 16],
    [FLORA, AT.toComplete, 1, 16],
    [OXYGEN, AT.done, -1, 10],
    [FACIAL, AT.cancelled, -2, 11],
    [NECK, AT.cancelledByStore, -3, 15],
    [BY_CARD, AT.done, -5, 10],
    [GRAPHENE, AT.unpaidInTime, -8, 13],
    [FLORA, AT.refused, -11, 9],
    [OXYGEN, AT.missed, -16, 17],
    [FACIAL, AT.done, -23, 15],
    [BY_CARD, AT.done, -34, 10],
    [FLORA, AT.done, -41, 11],
    [GRAPHENE, AT.done, -52, 18],
    [NECK, AT.done, -66, 12],
    [OXYGEN, AT.done, -75, 16],
  ]
  rows.forEach(([wantedId, status, days, hour], i) => {
    const { id, realName, phone } = world.userById(personId(REGULARS[i % REGULARS.length]!))!
    const from = dayAt(world, days, hour)
    seedAppointment(world, 47000701 + i, wantedId, status, days, {
      userId: id,
      bookerId: id,
      personId: wantedId === BY_CARD ? 5131 : null,
      personName: realName,
      phone,
      placeId: 3001,
      from,
      until: from + HOUR,
      rosteringId: null,
      confirmedFor: wantedId === FLORA && status !== AT.toConfirm ? from : null,
      imeiCode: '',
      remark: status === AT.toConfirm ? '下午比较方便，请提前电话联系' : '',
    })
  })
  // 47000701 + 22: the GRAPHENE row done 52 days ago. A row inserted above it would make this pick
  // another booking.
  const { steps, from } = appointments(world).find(({ id }) => id === '47000723')!
  steps.at(-1)!.at = from + GRAPHENE_MINUTES * MINUTE
  // Goes in before the last step, so the closing one stays last and the times run from start to
  // end.
  steps.splice(-1, 0, { status: AT.running, at: from, remark: '' })
})
