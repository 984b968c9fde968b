// The member's appointments: one in each state.
import { APPOINTMENT as AT } from '@/api/appointments'
import { USER } from '../account/users'
import { allAddresses } from '../address/addresses'
import { findHeld } from '../cards/userCards'
import { DAY, HOUR, MINUTE } from '../units'
import type { World } from '../world'
import { appointments, isEnded, kindOf, wayOf, type Appointment } from './appointments'
import { homeServer } from './places'
import { serviceById } from './services'
import { dayAt, SHIFT, weekday } from './times'

/** `wantedId`: a service of a card, whose use it takes, or of a store. `days`: from today. */
export function seedAppointment(
  world: World,
  id: number,
  wantedId: number,
  status: number,
  days: number,
  more: Partial<Appointment> = {},
) {
  // A store's own service is on no card; both names are then undefined, and the fallbacks below
  // apply.
  const { card, held } = findHeld(world, wantedId) ?? {}
  const service = serviceById(held?.serviceId ?? wantedId)
  const kind = kindOf(service.type)
  const address = more.address ?? null
  // A visit at home has a day but no hour, so it starts at 0; the others start at 14.
  const day = dayAt(world, days, address ? 0 : 14)
  // Clinics rest on Sundays.
  const from = kind === 'slot' || address || weekday(day) !== 7 ? day : day + DAY
  const placeId = more.placeId ?? (kind === 'clinic' ? homeServer(service.type) : (card?.storeId ?? 3005))
  const { id: skuId, price } = service.skus[0]!
  // What a card holds costs nothing but freight, and freight is added only for a home address or
  // for flora. Service 4110 sent home comes to 298000 + 2500 = 300500 cents.
  const total = (held ? 0 : price) + (address || kind === 'flora' ? service.freight : 0)
  // An unpaid booking is made two minutes old, so that there is still time to pay it. The others
  // were made a day before the visit, or yesterday if the visit is still to come.
  const createdAt = status === AT.unpaid ? world.now() - 2 * MINUTE : Math.min(from, world.now()) - DAY
  const way = wayOf({ kind, address })
  // A status on the regular way brings all steps up to it. One off the way, such as cancelled,
  // follows the first two steps, or only the first where payment never came. The second step also
  // decides below whether `paid` is filled in, and with nothing to pay the first step is dropped.
  const passed = way.includes(status)
    ? way.slice(0, way.indexOf(status) + 1)
    : [...way.slice(0, status === AT.unpaidInTime ? 1 : 2), status]
  // `more` comes last and overrides any field. Its address and placeId are also read above,
  // because the times, the freight and the rostering id are derived from them.
  const one: Appointment = {
    id: String(id),
    kind,
    serviceId: service.id,
    status,
    userId: USER.member,
    bookerId: USER.member,
    proxyStoreId: null,
    refereeId: '',
    personId: 5101,
    personName: '林晓月',
    phone: '13800000001',
    remark: '',
    placeId,
    address,
    from,
    until: from + (address ? 0 : kind === 'slot' ? HOUR : SHIFT),
    rosteringId: kind === 'slot' || address ? null : placeId * 1e6 + from / HOUR,
    confirmedFor: kind !== 'slot' && way.indexOf(status) > 1 ? from : null,
    imeiCode: kind === 'flora' ? '880000000003' : '',
    items: [{ skuId, count: 1 }],
    extras: [],
    origin: held ? 0 : 2,
    userCardId: card?.id ?? null,
    heldId: held?.id ?? null,
    serviceMoney: price,
    deducted: 0,
    total,
    paid: total && passed.includes(way[1]!) ? { way: 1, payerId: more.bookerId ?? USER.member } : null,
    storeCode: kind === 'slot' ? String(id).padStart(12, '7') : '',
    writeOffWay: null,
    createdAt,
    steps: passed
      .map((step, i) => ({ status: step, at: i < 2 ? createdAt : Math.min(from, world.now()), remark: '' }))
      .slice(total ? 0 : 1),
    deleted: false,
    ...more,
  }
  // Only a service with counted uses loses one, and only while the appointment has not ended; the
  // count seeded on the card has to allow for that.
  if (held?.uses && !isEnded(one)) held.left--
  appointments(world).push(one)
  // Newest first, the order in which the lists are paged.
  appointments(world).sort((a, b) => b.createdAt - a.createdAt)
}

appointments.alsoSeed('booking', (_, world) => {
  const [OXYGEN, BEAUTY, GRAPHENE, CLINIC, FLORA] = [65000101, 65000102, 65000103, 65000104, 65000105]
  // A copy, so that replacing a field of the saved address leaves the bookings as they were. The
  // three rows that use it share this one object.
  const atHome = { address: { ...allAddresses(world)[0]! } }
  // Days count from today, so past and coming visits stay so whenever the world is created. Tests
  // look up 47000009 by its id and rely on its store, 3001.
  const rows: [id: number, wantedId: number, status: number, days: number, more?: Partial<Appointment>][] = [
    [916, 4101, AT.unpaid, 3],
    [914, CLINIC, AT.unpaid, 8, atHome],
    [47000001, OXYGEN, AT.toArrive, 1, { remark: '想要靠窗的舱位' }],
    [47000002, BEAUTY, AT.toArrive, 4, { bookerId: USER.agent, items: [{ skuId: 410305, count: 1 }] }],
    [47000003, GRAPHENE, AT.arrived, 0],
    [47000004, OXYGEN, AT.done, -6, { personId: 5102, personName: '林建平', phone: '13600000102' }],
    [47000005, 4104, AT.done, -12],
    [47000006, 4106, AT.cancelled, -15],
    [47000007, 4104, AT.unpaidInTime, -18],
    [47000008, OXYGEN, AT.missed, -21],
    [47000009, 4101, AT.toArrive, 2, { placeId: 3001 }],
    [47000011, CLINIC, AT.toConfirm, 6],
    [47000012, 4109, AT.toComplete, 2],
    [47000013, CLINIC, AT.done, -30],
    [47000014, CLINIC, AT.refused, -35],
    [47000021, FLORA, AT.toShip, 9, atHome],
    [47000022, 4110, AT.shipped, 3, atHome],
  ]
  for (const row of rows) seedAppointment(world, ...row)
})
