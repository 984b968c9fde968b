// The customer's appointments, and what can be done with them.
import * as api from '@/api/appointments'
import { SERVICE } from '@/api/services'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import type { World } from '../world'
import {
  anyAppointment,
  appointmentById,
  appointments,
  endAppointment,
  mayReadAppointment,
  moveTo,
  type Appointment,
} from './appointments'
import { renewCode } from './codes'
import { appointmentRecord, clinicRecord } from './present'
import { maySee, servedBy, toPay, worksAt } from './rights'

const AT = api.APPOINTMENT
const YES = 1 as const
type Text = string | number

/** With `userCardId` the list is that card's, whoever is named. */
function listed(
  world: World,
  kind: Appointment['kind'],
  { userId, status, storeId, userCardId, personsId }: Omit<api.AppointmentQuery, 'page' | 'limit'>,
) {
  // Refuses when the named person is not the user's customer. With a card nobody is named, and
  // maySee below decides record by record.
  const { id } = servedBy(world, userCardId ? undefined : userId)
  // A filter that is missing or 0 lets everything through. Ids may arrive as text, hence the
  // Number calls. The order of the stored list is kept, and the pages rely on it.
  return appointments(world).filter(
    (one) =>
      one.kind === kind &&
      (userCardId ? one.userCardId === Number(userCardId) : one.userId === id) &&
      !one.deleted &&
      maySee(world, one.userId, one.bookerId, one.placeId) &&
      (!status || one.status === Number(status)) &&
      (!personsId || one.personId === Number(personsId)) &&
      (!storeId || one.placeId === Number(storeId)),
  )
}
/**
 * Anything but flora, a missing type included, means slot services; clinics have their own call.
 */
const kindAsked = (serviceType?: Text) => (Number(serviceType) === SERVICE.flora ? 'flora' : 'slot')

/** The write-off desk asks the same address for those that it has made. */
answer(api.getStoreOrderList, (query, world) => {
  // Ids come joined by commas and override the other filters. Each goes through appointmentById,
  // so a single one that the user may not see refuses the whole call.
  const { ids } = query as { ids?: string }
  const found = ids
    ? ids.split(',').map((id) => appointmentById(world, id))
    : listed(world, kindAsked(query.serviceType), query)
  return paged(found.map(appointmentRecord), query.page, query.limit)
})
answer(api.getAppoinementRecardOfStore, (query, world) =>
  paged(listed(world, kindAsked(query.serviceType), query).map(appointmentRecord), query.page, query.limit),
)
answer(api.getClinicOrderList, (query, world) =>
  paged(listed(world, 'clinic', query).map(clinicRecord), query.page, query.limit),
)
answer(api.appoinDetails, ({ id }, world) => appointmentRecord(appointmentById(world, id)))
answer(api.storeOrderDetail, ({ id }, world) => {
  const one = anyAppointment(world, id)
  const record = appointmentRecord(one)
  // Without the right to read it, the caller still gets the fields in TO_PAY: enough to pay,
  // without phone, name or address.
  return mayReadAppointment(world, one) ? record : toPay(record, TO_PAY)
})
/**
 * The literal names let the compiler check that each is a field of the record.
 */
const TO_PAY = [
  'appointStatus',
  'storeId',
  'payMoney',
  'createTime',
  'servicePic',
  'serviceName',
  'serviceSkuJson',
] as const

const CHANGED = '预约状态已变更，请刷新后重试'
/**
 * Hands back the appointment itself, so that a change can be chained to the check. The right to
 * see it is tested before its state.
 */
export function inState(world: World, id: Text, ...states: number[]) {
  const one = appointmentById(world, id)
  return states.includes(one.status) ? one : refuse(CHANGED)
}
const OPEN = [AT.unpaid, AT.toArrive, AT.toConfirm]
export const stillOpen = (world: World, id: Text) => inState(world, id, ...OPEN)

/** Whoever acts for a customer hears by an answer why not; the customer by a refusal. */
function checked(world: World, id: Text, states: number[]) {
  const one = appointmentById(world, id)
  // An empty list of states matches nothing and so reports a change in every case.
  if (!states.includes(one.status)) return one.userId === world.user.id ? refuse(CHANGED) : { msg: CHANGED }
  return YES
}
answer(api.cancelCheck, ({ id }, world) => checked(world, id, OPEN))
// The status that the app last saw must be an open one and still be the present one. If the app
// says toArrive and the booking has moved on to toConfirm, the list holds only toArrive and the
// check fails.
answer(api.updateAppointTimeCheck, ({ appointId, appointStatus }, world) =>
  checked(
    world,
    appointId,
    OPEN.filter((status) => status === Number(appointStatus)),
  ),
)
// The state is tested again here, since it may have changed after cancelCheck answered.
answer(api.cancelStoreOrder, ({ id, reason }, world) =>
  endAppointment(world, stillOpen(world, id), AT.cancelled, reason),
)
answer(api.confirmStoreOrder, ({ id }, world) => {
  const one = appointmentById(world, id)
  // Staff of the place may close a visit that was never marked as started; a customer cannot do so
  // from these two states.
  const byStaff = worksAt(world, one.placeId) ? [AT.toArrive, AT.arrived] : []
  // What was sent to the customer's home is done when it has come.
  const sent = one.address ? [AT.shipped] : []
  moveTo(world, inState(world, id, AT.toComplete, ...sent, ...byStaff), AT.done)
})
answer(api.goToStoreCode, ({ appointOrderId }, world) => {
  // A new code ends the one before it, so only these two states may ask for one.
  const one = inState(world, appointOrderId, AT.toArrive, AT.arrived)
  // Once he is there, whoever serves him may start his device.
  return one.userId === world.user.id || one.status === AT.arrived
    ? renewCode(world, 'arrival', one.id)
    : refuse('仅预约本人可查看到店码')
})
