// What a store has booked for its customers, and what one of them has with it.
import { APPOINTMENT as AT } from '@/api/appointments'
import * as api from '@/api/serving'
import { personId, USER } from '../account/users'
import { allAddresses } from '../address/addresses'
import { answer } from '../answer'
import { appointments, type Appointment } from '../booking/appointments'
import { clinicRecord } from '../booking/present'
import { seedAppointment } from '../booking/seed'
import { serviceById } from '../booking/services'
import { dayAt } from '../booking/times'
import { paged } from '../paged'
import { ownCustomer, ownStore } from '../storeCustomers/customers'
import { dayText, within } from '../units'
import type { World } from '../world'

/**
 * The clinic's record is spread first, so the fields below win where names coincide. `replacePay`
 * is 1 only when somebody other than the customer paid; an unpaid booking gives 0. The customer
 * must exist in the world, since the lookup has no fallback.
 */
function served(world: World, one: Appointment) {
  const { id, nickName, avatar, phone } = world.userById(one.userId)!
  return {
    ...clinicRecord(one),
    appointRemark: one.remark,
    userId: id,
    userNickName: nickName,
    userAvatar: avatar,
    userPhone: phone,
    replacePay: Number(!!one.paid && one.paid.payerId !== id),
  }
}

/** By `dateType`: the first and the last day, counted from today. */
const DAYS: Record<number, number[]> = { 1: [0, 0], 2: [1, 1], 3: [0, 6] }
type Query = Omit<api.ServedQuery, 'page' | 'limit'> & Record<'page' | 'limit', string | number>
/**
 * All conditions are applied before the page is cut, so the paging counts only what matches, and
 * only the records of that page are dressed up by `served`. Who may see a booking is left to
 * `wanted`: a caller has to settle the store and the customer before it comes here.
 */
function pageOf(world: World, query: Query, wanted: (one: Appointment) => boolean) {
  const { status, serviceType = '' } = query
  // A `dateType` of 3 gives today and the sixth day after it, seven days in all. Without a known
  // `dateType` both ends stay undefined and this condition limits nothing.
  const [first, last] = DAYS[Number(query.dateType)]?.map((days) => dayText(dayAt(world, days))) ?? []
  const found = appointments(world).filter((one) => {
    // Once a time has been confirmed it replaces the one that was asked for, in both date filters.
    const at = one.confirmedFor ?? one.from
    // `serviceType` is compared with '' because 0 is a real type, the clinic's. A test for truth
    // would take the number 0 for "no filter", and `Number('')` would turn an empty filter into
    // the clinic's. A `status` that is empty or 0 means any status.
    return (
      wanted(one) &&
      !one.deleted &&
      !one.deletedByStore &&
      (!status || one.status === Number(status)) &&
      (serviceType === '' || serviceById(one.serviceId).type === Number(serviceType)) &&
      within(at, first, last) &&
      within(at, query.appointStartTime, query.appointEndTime)
    )
  })
  const page = paged(found, query.page, query.limit)
  return { ...page, records: page.records.map((one) => served(world, one)) }
}

/** The staff see of a customer what their store serves or has booked. */
function ofCustomer(world: World, userId: string | number, storeId?: string | number) {
  const [customer, store] = [ownCustomer(world, userId, storeId), ownStore(world)]
  // A booking counts when it takes place in the store or when the store made it. The second half
  // is needed for clinic visits, which the seed below gives no `placeId`.
  return (one: Appointment) => one.userId === customer.id && [one.placeId, one.proxyStoreId].includes(store.id)
}

answer(api.appointOrderPage, (query, world) => {
  const { id } = ownStore(world, query.storeId)
  return pageOf(world, query, (one) => one.proxyStoreId === id)
})
answer(api.apointOrderPage, (query, world) => pageOf(world, query, ofCustomer(world, query.userId, query.storeId)))
answer(api.storeServiceOrderPage, (query, world) => {
  const theirs = ofCustomer(world, query.userId)
  return pageOf(world, query, (one) => one.kind === 'slot' && theirs(one))
})

// Ids follow the position of a row: the first gets 47017001, the seventh 47017007. Tests name some
// of these ids, so new rows belong at the end.
appointments.alsoSeed('serving', (_, world) => {
  const [OXYGEN, BEAUTY, GRAPHENE, CLINIC, FLORA] = [4101, 4104, 4106, 4109, 4110]
  const atHome = { address: { ...allAddresses(world)[0]! } }
  const rows: [person: number, serviceId: number, status: number, days: number, more?: Partial<Appointment>][] = [
    [1, OXYGEN, AT.toArrive, 9, { remark: '第一次体验，请安排顾问陪同' }],
    [2, BEAUTY, AT.unpaid, 10],
    [1, CLINIC, AT.toConfirm, 11],
    [3, FLORA, AT.toConfirm, 12, atHome],
    [1, FLORA, AT.shipped, 8, atHome],
    [4, CLINIC, AT.toComplete, 13],
    [2, GRAPHENE, AT.cancelled, -9],
    [3, CLINIC, AT.done, -20],
  ]
  for (const [i, [person, serviceId, status, days, more]] of rows.entries()) {
    const { id, realName, phone } = world.userById(personId(person))!
    // `more` comes last, so a row can replace any of the defaults above it, as the first does with
    // its remark.
    seedAppointment(world, 47017001 + i, serviceId, status, days, {
      ...(serviceId !== CLINIC && { placeId: 3001 }),
      userId: id,
      bookerId: USER.staff,
      proxyStoreId: 3001,
      personId: null,
      personName: realName,
      phone,
      ...more,
    })
  }
})
