// A store's appointments and card orders in the hands of its staff.
import { APPOINTMENT as AT } from '@/api/appointments'
import { SERVICE } from '@/api/services'
import * as api from '@/api/workbench'
import { answer, refuse } from '../answer'
import {
  appointmentAwaited,
  appointments,
  goOn,
  isEnded,
  moveTo,
  tellTime,
  type Appointment,
} from '../booking/appointments'
import { workplaceOf } from '../booking/places'
import { appointmentRecord } from '../booking/present'
import { inState } from '../booking/recordAnswers'
import { serviceById } from '../booking/services'
import { dayAt, instant } from '../booking/times'
import { cardOrders } from '../cards/orders'
import { cardOrderRecord } from '../cards/present'
import { NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { paged } from '../paged'
import { ownStore } from '../storeCustomers/customers'
import { dayText, MINUTE, timeText, within, yuan } from '../units'
import { atOwnStore } from '../visits/staffAnswers'
import type { World } from '../world'

/**
 * ownStore comes first, so the appointments are looked up only for a store it accepts.
 */
function atStore(world: World, storeId: string | number) {
  const id = ownStore(world, storeId).id
  return appointments(world).filter(({ placeId }) => placeId === id)
}
/**
 * Checks the store before the state, so staff of another store do not learn the state from the
 * refusal.
 */
const own = (world: World, id: string | number, ...states: number[]) =>
  inState(world, atOwnStore(world, id).id, ...states)
/**
 * Staff may complete an appointment from any of these states, and the number still to be completed
 * counts the same ones.
 */
const COMPLETABLE: number[] = [AT.toComplete, AT.toArrive, AT.arrived]

answer(api.departmentAppoint, ({ storeId }, world) => {
  const all = atStore(world, storeId)
  return {
    addAppointNum: all.filter(({ createdAt }) => createdAt >= dayAt(world, 0)).length,
    toBeConfirmedNum: all.filter(({ status }) => status === AT.toConfirm).length,
    toBeCompletedNum: all.filter(({ status }) => COMPLETABLE.includes(status)).length,
  }
})

/**
 * The last matching order wins if several contain the card. It must be an order of cards made at
 * the same place, and null stands for none.
 */
const cardOrderOf = (world: World, { userCardId, placeId }: Appointment) =>
  cardOrders(world).findLast(
    ({ storeId, cards, userCardIds }) => cards && storeId === placeId && userCardIds.includes(userCardId!),
  )?.id ?? null

/**
 * The time agreed with the store goes before the one the customer booked, in sorting and in
 * filtering alike.
 */
const timeOf = (one: Appointment) => one.confirmedFor ?? one.from
/** Whoever comes next stands first. What is over follows, the latest first. */
const rank = (one: Appointment) =>
  one.status === AT.done || isEnded(one) ? Number.MAX_SAFE_INTEGER - timeOf(one) : timeOf(one)

/** By `dateType`: the first and the last day, counted from today. */
const DAYS: Record<number, number[]> = { 1: [0, 0], 2: [1, 1], 3: [0, 6] }
answer(api.storeAppointList, (query, world) => {
  const { status, content = '', serviceType } = query
  // A dateType of 3 covers today and the six days after it. An unknown or absent one leaves both
  // bounds undefined.
  const [first, last] = DAYS[Number(query.dateType)]?.map((days) => dayText(dayAt(world, days))) ?? []
  // Asking for oxygen finds graphene as well. For other types the second entry is false, which
  // equals no type.
  const types = [Number(serviceType), Number(serviceType) === SERVICE.oxygen && SERVICE.graphene]
  // Spaces are taken out of the id, the service and the name before the search, but not out of the
  // text searched for. An empty text matches everything.
  const found = atStore(world, query.storeId).filter((one) => {
    const { name, type } = serviceById(one.serviceId)
    const at = timeOf(one)
    return (
      (!status || one.status === Number(status)) &&
      (!serviceType || types.includes(type)) &&
      within(at, first, last) &&
      within(at, query.appointStartTime, query.appointEndTime) &&
      [one.id, name, one.personName].some((text) => text.replaceAll(' ', '').includes(content))
    )
  })
  // Sorting comes before paging, and on the filtered copy, so the stored order stays. Subtracting
  // from the largest number turns the finished ones round: of two at times 100 and 200 the one at
  // 200 comes first, and both follow everything still open.
  found.sort((a, b) => rank(a) - rank(b))
  const page = paged(found, query.page, query.limit)
  return {
    ...page,
    records: page.records.map((one) => ({ ...appointmentRecord(one), cardOrderId: cardOrderOf(world, one) })),
  }
})

const contactsOf = (world: World, storeId: number) =>
  world.users
    .filter((user) => workplaceOf(world, user) === storeId)
    .map(({ id, realName, phone }) => ({ id, name: realName, phone }))
answer(api.storeContacts, ({ storeId }, world) => contactsOf(world, ownStore(world, storeId).id))

// A store that made the booking itself is not told of it. From a time such as 2030-05-08 14:30:00
// the slice keeps 05-08 14:30.
appointmentAwaited.on('workbench', (world, { placeId, proxyStoreId, personName, serviceId, from }) => {
  if (proxyStoreId === placeId) return
  const content = `${personName}预约了${timeText(from).slice(5, 16)}的${serviceById(serviceId).name}，请做好接待准备。`
  for (const staff of contactsOf(world, placeId))
    tell(world, staff, STORE_SERVICE, NEWS.newBooking, { title: '门店有新的预约', content })
})

/**
 * A minute's grace lets staff pick the current minute: at 14:30:40 a choice of 14:30 is 40 seconds
 * old and still accepted.
 */
function agreedTime(world: World, text: string) {
  const at = instant(text)
  return at > world.now() - MINUTE ? at : refuse('预约时间不能小于当前时间')
}
answer(api.confirmAppoint, ({ id, contactId, appointTime, remark }, world) => {
  const one = own(world, id, AT.toConfirm)
  // The contact and the time are both checked before anything is changed, so a refusal leaves the
  // appointment as it was.
  const contact =
    contactsOf(world, one.placeId).find((each) => each.id === String(contactId)) ?? refuse('请选择门店联系人')
  one.confirmedFor = agreedTime(world, appointTime)
  one.serviceRemark = remark
  goOn(world, one)
  // This has to follow goOn: the contact belongs to the step just reached, which is then the last
  // one. The message goes out at the end, when the agreed time is set.
  one.steps.at(-1)!.remark = `门店联系人：${contact.name} ${contact.phone}`
  tellTime(world, one, '预约已确认', '已确认，服务时间为')
})
answer(api.updateAppointTime, ({ appointId, appointStatus, appointDate }, world) => {
  const one = inState(world, own(world, appointId, AT.toComplete).id, Number(appointStatus))
  // Only the agreed time changes. The start that the customer booked stays, unlike when the
  // customer moves the appointment.
  one.confirmedFor = agreedTime(world, appointDate)
  tellTime(world, one, '预约时间已修改', '时间已改为')
})

const complete = (world: World, list: Appointment[]) => list.forEach((one) => moveTo(world, one, AT.done))
answer(api.confirmReceive, ({ id }, world) => goOn(world, own(world, id, AT.shipped)))
answer(api.appointConfirmCompletion, ({ id }, world) => complete(world, [own(world, id, ...COMPLETABLE)]))
// Every id is checked before the first appointment is moved, so one refusal leaves them all as
// they were. The set drops an appointment that was named twice, which would otherwise be completed
// twice.
answer(api.confirmCompletions, ({ ids }, world) =>
  complete(world, [...new Set(ids.map((id) => own(world, id, ...COMPLETABLE)))]),
)

answer(api.storeCardList, ({ storeId, status = '', page, limit }, world) => {
  const id = ownStore(world, storeId).id
  // The status is compared with the empty text, not tested for truth, so a status of 0 still
  // filters.
  const found = paged(
    cardOrders(world).filter((one) => one.storeId === id && (status === '' || one.status === Number(status))),
    page,
    limit,
  )
  return {
    ...found,
    records: found.records.map((one) => {
      const order = cardOrderRecord(world, one)
      const { mainOrder } = order
      // The common record is spread first and partly overridden: price becomes that of one card or
      // one unit, and the record's own price moves to showPrice. An order without cards gives its
      // units as the amount opened.
      return {
        ...order,
        price: yuan(one.cards ? one.cardPrice : one.unitPrice),
        showPrice: order.price,
        openAmount: one.cards || one.units,
        multipartAmount: order.amount,
        multipartTotalAmount: order.totalAmount,
        equityCardName: mainOrder ? '权益包' : '',
        equityCardCover: mainOrder?.cardCover ?? '',
        equityAmount: one.units,
      }
    }),
  }
})
