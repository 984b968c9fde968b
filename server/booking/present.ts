// Appointments in the app's words.
import {
  APPOINTMENT as AT,
  type AppointmentForStaff,
  type Arrival,
  type ClinicAppointmentDetail,
  type StoreAppointmentDetail,
  type VisitOfStore,
} from '@/api/appointments'
import type { BookingSummary } from '@/api/booking'
import { SERVICE } from '@/api/services'
import { payTypeOf } from '../payment/payTypes'
import { dayText, MINUTE, timeText, yuan } from '../units'
import { GRAPHENE_MINUTES, PAY_WITHIN, reachedAt, type Appointment } from './appointments'
import { placeRecord } from './places'
import { extraRecord, serviceById, skuOf, skuRecord } from './services'

/**
 * A state that was never reached has no time; it becomes null rather than a date in 1970.
 */
const text = (at: number | null | undefined) => (at ? timeText(at) : null)

/**
 * Worked out from the id alone, so it is the same on each call and need not be stored: id 916
 * gives SF130000000916.
 */
export const waybillOf = ({ id }: Appointment) => `SF13${id.padStart(10, '0')}`

/** All that any call says of it; each is cut to its own. */
type AppointmentRecord = VisitOfStore &
  StoreAppointmentDetail &
  AppointmentForStaff &
  Arrival & { appointmentCode: string | null }
/**
 * Joins the appointment with its service and its place. The sums of money come from the
 * appointment as stored, in cents, and are turned into yuan; names, pictures and the prices of the
 * SKUs are looked up in the catalogue on each call. A service or SKU that is no longer in the
 * catalogue makes the whole record a refusal, so entries there must stay as long as bookings name
 * them.
 */
export function appointmentRecord(one: Appointment): AppointmentRecord {
  const service = serviceById(one.serviceId)
  const place = placeRecord(one.placeId)
  // The use of the device hangs on these two times: useStatus is null before the start, 0 while it
  // runs and 2 once done. serviceTime needs both and counts whole minutes, so 40 minutes and 50
  // seconds give 40.
  const [started, done] = [reachedAt(one, AT.running), reachedAt(one, AT.done)]
  // Asks whether the step was ever reached, not whether it is the present status, so the waybill
  // stays visible after the parcel has been received.
  const shipped = !!reachedAt(one, AT.shipped)
  // 1 in the same three states that OPEN in recordAnswers.ts lists for cancelling, otherwise 0.
  // The two lists have to change together.
  const open = Number(one.status === AT.unpaid || one.status === AT.toArrive || one.status === AT.toConfirm)
  // The codes follow the status: storeCode is given only while the visit is to come, and its last
  // six digits only after arrival for a graphene service. The deadline is given only while the
  // booking is unpaid.
  return {
    id: one.id,
    orderId: one.id,
    appointStatus: one.status,
    personName: one.personName,
    applyUserId: one.userId,
    appointUserVO: { id: one.userId },
    applyPhone: one.phone,
    appointWay: Number(one.bookerId !== one.userId),
    proxyStoreId: one.proxyStoreId,
    appointRemark: one.remark,
    remark: one.serviceRemark ?? '',
    userCardId: one.userCardId,
    cardServiceId: one.heldId,
    serviceOrigin: one.origin,
    serviceType: service.type,
    serviceName: service.name,
    servicePic: service.picture,
    displayPic: service.picture,
    serviceSkuJson: JSON.stringify(
      one.items.map(({ skuId, count }) => ({ ...skuRecord(service, skuOf(service, skuId)), appointNum: count })),
    ),
    extraServiceVOS: one.extras.map(({ serviceId, skuId }) =>
      extraRecord(serviceById(serviceId), [skuOf(serviceById(serviceId), skuId)]),
    ),
    serviceMoney: yuan(one.serviceMoney),
    deductMoney: yuan(one.deducted),
    payMoney: yuan(one.total),
    payType: payTypeOf(one.paid?.way),
    storeId: one.placeId,
    storeVO: place,
    reStoreVO: one.confirmedFor ? place : null,
    serviceLocation: Number(!!one.address),
    appointStartTime: timeText(one.from),
    appointEndTime: timeText(one.until),
    appointDate: one.address ? dayText(one.from) : null,
    rosteringId: one.rosteringId,
    reAppointTime: one.address && one.confirmedFor ? dayText(one.confirmedFor) : text(one.confirmedFor),
    createTime: timeText(one.createdAt),
    deadlineTime: one.status === AT.unpaid ? timeText(one.createdAt + PAY_WITHIN) : null,
    expirationTime: null,
    storeCode: one.status === AT.toArrive ? one.storeCode : null,
    appointmentCode: one.status === AT.arrived && service.type === SERVICE.graphene ? one.storeCode.slice(-6) : null,
    deviceId: started ? one.placeId : null,
    useStatus: started ? (done ? 2 : 0) : null,
    writeOffWay: one.writeOffWay,
    writeOffStoreTime: text(reachedAt(one, AT.arrived)),
    startTime: text(reachedAt(one, AT.running)),
    completionTime: text(reachedAt(one, AT.done)),
    endTime: text(reachedAt(one, AT.done)),
    serviceTime: started && done ? Math.floor((done - started) / MINUTE) : null,
    deviceDefMinute: service.type === SERVICE.graphene ? GRAPHENE_MINUTES : null,
    imeiCode: one.imeiCode || null,
    receiverProvince: one.address?.province ?? null,
    receiverCity: one.address?.city ?? null,
    receiverArea: one.address?.area ?? null,
    receiverMobile: one.address?.mobile ?? null,
    express: shipped ? 'SF' : null,
    expressNum: shipped ? waybillOf(one) : null,
    updateAppointSwitchButtonHidden: open,
    cancelAppointSwitchButtonHidden: open,
    attentionBefore: '请提前15分钟到达，避免空腹或过饱。',
    attention: '如有不适，请随时告诉工作人员。',
    attentionAfter: '服务后请多喝温水，注意保暖。',
  }
}

export function clinicRecord(one: Appointment): AppointmentRecord & ClinicAppointmentDetail {
  const place = placeRecord(one.placeId)
  // A copy, because the place comes from the shared store records and must not gain these contact
  // fields.
  const clinic = { ...place, contactsPhone: place.phone, contactsUser: '门诊前台' }
  const record = appointmentRecord(one)
  // Until a time is confirmed this is undefined, and the four address fields below become empty
  // strings instead of null.
  const confirmed = one.confirmedFor ? place : undefined
  return {
    ...record,
    extraServiceJson: JSON.stringify(record.extraServiceVOS),
    confirmProvince: confirmed?.province ?? '',
    confirmCity: confirmed?.city ?? '',
    confirmArea: confirmed?.area ?? '',
    address: confirmed?.address ?? '',
    appointType: Number(!!one.address),
    departmentId: one.placeId,
    departmentName: place.name,
    appointDepartmentName: place.name,
    department: clinic,
    reDepartment: one.confirmedFor ? clinic : null,
  }
}

/**
 * Takes four fields from the full record, so a summary cannot disagree with the details. The times
 * are cut from the full text: 2020-01-01 10:00:00 gives 2020-01-01 10:00 as a start and 10:00 as
 * an end. appointType is 0 for whatever is not a clinic's, even when it goes to a home.
 */
export function summaryOf(one: Appointment): BookingSummary {
  const { serviceName, serviceType, appointWay, serviceLocation } = appointmentRecord(one)
  return {
    serviceName,
    serviceType,
    appointWay,
    serviceLocation,
    appointType: one.kind === 'clinic' ? serviceLocation : 0,
    appointDate: dayText(one.from),
    startTime: timeText(one.from).slice(0, 16),
    endTime: timeText(one.until).slice(11, 16),
  }
}
