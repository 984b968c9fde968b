// An appointment after its booking: its progress, a new time, its package, its end.
import * as api from '@/api/appointments'
import { MALL_ORDER } from '@/api/orders'
import { getAppointmentProcess } from '@/api/serviceCards'
import { APPOINT } from '@/api/treatment'
import { brandsIdCloud } from '@/common/project'
import { answer, refuse } from '../answer'
import {
  appointmentById,
  appointments,
  endAppointment,
  GRAPHENE_MINUTES,
  isBookedByOwnStore,
  isEnded,
  moveTo,
  reachedAt,
  tellTime,
  type Appointment,
} from '../booking/appointments'
import { placeRecord } from '../booking/places'
import { clinicRecord, waybillOf } from '../booking/present'
import { inState, stillOpen } from '../booking/recordAnswers'
import { worksAt } from '../booking/rights'
import { serviceById } from '../booking/services'
import { freeShift, freeSlot, homeDate } from '../booking/times'
import { allOrders } from '../order/orders'
import { sendsParcels } from '../order/otherParcels'
import { asTimePasses } from '../subject'
import { heldBy } from '../treatment/cards'
import { ownTreatments, tabOf } from '../treatment/treatments'
import { HOUR, MINUTE, timeText } from '../units'
import type { World } from '../world'

const AT = api.APPOINTMENT
/**
 * Returned instead of a refusal when the status the caller last saw is no longer the current one.
 * The new time is not looked at in that case.
 */
const EXPIRED = 1 as const

answer(api.clinicOrderDetail, ({ id }, world) => clinicRecord(appointmentById(world, id)))
// Steps are kept oldest first and shown newest first. The reversal works on the mapped copy, so
// the stored steps keep their order.
for (const call of [api.storeOrderProcess, api.clinicOrderProcess])
  answer(call, ({ appointId }, world) =>
    appointmentById(world, appointId)
      .steps.map(({ status, at, remark }) => ({ appointStatus: status, remark, createTime: timeText(at) }))
      .reverse(),
  )

answer(api.cancelClinicOrder, ({ id }, world) => endAppointment(world, stillOpen(world, id), AT.cancelled))
answer(api.confirmClinicOrder, ({ id }, world) => moveTo(world, inState(world, id, AT.toComplete), AT.done))
answer(api.confirmPackage, ({ appointId }, world) => moveTo(world, inState(world, appointId, AT.toComplete), AT.done))
for (const call of [api.deleteStoreOrder, api.deleteClinicOrder])
  answer(call, ({ id }, world) => {
    // Deleting only sets a flag. The customer and the store have one each, so a record that one
    // side removes is not marked as removed for the other. Someone who is both counts as the
    // customer.
    const one = appointmentById(world, id)
    const own = one.userId === world.user.id
    if (!own && !worksAt(world, one.placeId) && !isBookedByOwnStore(world, one)) refuse('仅预约本人可删除记录')
    // A finished appointment is tested for by itself, next to isEnded, so that it can be deleted
    // too.
    if (!isEnded(one) && one.status !== AT.done) refuse('预约还未结束，不能删除')
    if (own) one.deleted = true
    else one.deletedByStore = true
  })

/** The store's own staff may still move one whose customer has arrived. */
const movable = (world: World, id: string | number) =>
  worksAt(world, appointmentById(world, id).placeId)
    ? inState(world, id, AT.unpaid, AT.toConfirm, AT.toArrive, AT.arrived)
    : stillOpen(world, id)
/**
 * Refuses when the time cannot be booked, otherwise gives the new start.
 */
const slotAt = (world: World, one: Appointment, time: string) =>
  freeSlot(world, one.placeId, serviceById(one.serviceId).type, time)

answer(api.updateAppointTimeSubmitCheck, ({ appointId, appointStatus, appointDate }, world) => {
  if (appointmentById(world, appointId).status !== Number(appointStatus)) return EXPIRED
  // Only the refusal matters here. The slot found is dropped and nothing is reserved, so the
  // change itself looks for it again.
  slotAt(world, movable(world, appointId), appointDate)
  return true as const
})
for (const call of [api.modifyAppointmentTime, api.modifyDepartmentAppointmentTime])
  answer(call, (sent, world) => {
    // Two checks in a row: the appointment must be in a state that this user may move, and that
    // state must be the one the caller saw. An appointment at 70 that is sent with 60 is refused.
    const one = inState(world, movable(world, sent.appointId).id, Number(sent.appointStatus))
    // The two routes send different fields. The one that is absent becomes an empty text or 0 and
    // is not used for that kind of appointment.
    const date = 'appointDate' in sent ? String(sent.appointDate) : ''
    const shift = 'rosteringId' in sent ? Number(sent.rosteringId) : 0
    // What decides the new start: a roster shift for a visit to the place that is not by slot, a
    // date for an appointment with an address, and a slot for the rest.
    const byRoster = one.kind !== 'slot' && !one.address
    // Choosing the shift it already has changes nothing and sends no message.
    if (byRoster && shift === one.rosteringId) return
    const from = byRoster
      ? freeShift(world, one.placeId, shift)
      : one.address
        ? homeDate(world, date)
        : slotAt(world, one, date)
    // The length is kept: 10:00 to 11:00 moved to 14:00 ends at 15:00. The new values are all
    // worked out before any is assigned, so the old start is still there to subtract. A time
    // confirmed by the store is cleared, since the staff's list would otherwise go on showing it
    // instead of the new start.
    Object.assign(one, {
      from,
      until: from + one.until - one.from,
      rosteringId: byRoster ? shift : null,
      confirmedFor: null,
    })
    tellTime(world, one, '预约时间已修改', '时间已改为')
  })

answer(api.getDetailByAppointId, ({ appointId }, world) => {
  const one = appointmentById(world, appointId)
  const { address } = one
  // Pick-up details exist only for an appointment with an address that has got as far as waiting
  // for completion.
  if (!address || !reachedAt(one, AT.toComplete)) refuse('暂无取货信息')
  return {
    receiveAdress: `${address.city}高铁站 行包房 2 号窗口`,
    receivePhone: placeRecord(one.placeId).phone ?? '',
    waybillNumber: `TH${one.id}`,
    estimatedTime: timeText(one.from + 15 * HOUR),
    trainNumber: 'G594',
    receiveUser: one.personName,
    cardNumber: '3301**********0026',
    phone: one.phone,
  }
})

// Answers for waybills that belong to an appointment. It gives undefined when no appointment has
// this waybill or the parcel has not been shipped.
sendsParcels('visits', (world, waybill) => {
  const one = appointments(world).find((each) => waybillOf(each) === waybill)
  const sentAt = one && reachedAt(one, AT.shipped)
  if (!sentAt) return
  const arrivedAt = reachedAt(one, AT.toComplete)
  // Without an arrival the last step stands at Infinity, which the filter below can never reach.
  const steps = [
    [sentAt, '冷链包裹已揽收，全程 2~8℃ 运输'],
    [sentAt + 5 * HOUR, '快件已离开转运中心，发往目的地'],
    [arrivedAt ?? Infinity, '快件已签收，请尽快冷藏'],
  ] as const
  // Steps show up as time passes, but none later than the arrival. Shipped at 8:00 and arrived at
  // 11:00, a parcel never shows the 13:00 step, which would otherwise stand after its delivery.
  return {
    shipperName: '冷链速运',
    phone: '95000',
    logisticCode: waybill,
    state: arrivedAt ? '3' : '2',
    data: steps
      .filter(([at]) => at <= Math.min(world.now(), arrivedAt ?? Infinity))
      .map(([at, context]) => ({ time: timeText(at), context }))
      .reverse(),
    deliveryBillGoods: [],
  }
})

// Ends running sessions whose time is up. The start is read from the steps, so a running
// appointment must have a step for that status.
asTimePasses('graphene', (world) => {
  for (const one of appointments(world))
    if (one.status === AT.running && world.now() - reachedAt(one, AT.running)! >= GRAPHENE_MINUTES * MINUTE)
      moveTo(world, one, AT.done)
})

/**
 * The name and the number together make the key in the answer: a slot waiting for completion
 * counts under oxygen3, a clinic one under cell5. The numbering differs by kind, and a status not
 * listed is not counted.
 */
const COUNTED: Record<Appointment['kind'], [name: string, numbers: Record<number, number>]> = {
  slot: ['oxygen', { [AT.unpaid]: 1, [AT.toConfirm]: 2, [AT.toComplete]: 3 }],
  clinic: ['cell', { [AT.unpaid]: 1, [AT.toConfirm]: 2, [AT.toShip]: 3, [AT.toComplete]: 5 }],
  flora: ['flora', { [AT.unpaid]: 1, [AT.toConfirm]: 2, [AT.toShip]: 3, [AT.toComplete]: 4, [AT.shipped]: 5 }],
}
answer(getAppointmentProcess, (_, world) => {
  const { id } = world.user
  const counts: Record<string, number> = { isOldCard: Number(heldBy(world).length > 0) }
  // The index starts at 0 and the keys at 1, so the order of the tabs decides which of cellOld1 to
  // cellOld4 each one fills. These keys are there even at 0, while those from appointments appear
  // only with the first match.
  for (const [i, tab] of [APPOINT.toPay, APPOINT.inReview, APPOINT.toConfirm, APPOINT.toComplete].entries())
    counts[`cellOld${i + 1}`] = ownTreatments(world).filter(({ status }) => tabOf(status) === tab).length
  for (const { userId, kind, status } of appointments(world)) {
    const [name, numbers] = COUNTED[kind]
    if (userId === id && numbers[status]) counts[name + numbers[status]] = (counts[name + numbers[status]] ?? 0) + 1
  }
  return counts
})
answer(api.getStoreNum, (_, world) => {
  const { id } = world.user
  // Only the user's own unpaid orders of this one brand count.
  return {
    nonPaymentCount: allOrders(world).filter(
      (one) => one.buyerId === id && one.status === MALL_ORDER.unpaid && one.brandId === Number(brandsIdCloud),
    ).length,
  }
})
