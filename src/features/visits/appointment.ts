// What an appointment says about itself in every list and detail.
import {
  APPOINTMENT as AT,
  type AppointmentForStaff,
  type ClinicAppointmentDetail,
  type StoreAppointmentDetail,
} from '@/api/appointments'
import { SERVICE } from '@/api/services'
import type { Store } from '@/api/stores'
import { toMinutes } from '@/common/dates'

export type Reservation = Partial<Store> & { contactsUser?: string; contactsPhone?: string }
type Known = Omit<
  StoreAppointmentDetail & AppointmentForStaff & ClinicAppointmentDetail,
  'storeVO' | 'reStoreVO' | 'department' | 'reDepartment'
>
/** An appointment, of which each list and each detail tells a part. */
export type Visit = Pick<Known, 'id' | 'appointStatus' | 'appointStartTime' | 'appointEndTime' | 'reAppointTime'> &
  Partial<Known> & {
    storeVO?: Reservation | null
    reStoreVO?: Reservation | null
    department?: Reservation | null
    reDepartment?: Reservation | string | null
  }
export type VisitKind = 'slot' | 'clinic' | 'flora'

/** Only the clinics' own calls name no kind of service. What they have listed they also change. */
export const isOfClinic = ({ serviceType }: Pick<Visit, 'serviceType'>) => (serviceType ?? null) === null
export function visitKind({ serviceType }: Pick<Visit, 'serviceType'>): VisitKind {
  if (!Number(serviceType ?? SERVICE.clinic)) return 'clinic'
  return Number(serviceType) === SERVICE.flora ? 'flora' : 'slot'
}
/** Booked for a day and not for a slot: a flora transplant at home, a clinic's package. */
export const isByDate = (one: Visit) =>
  Number((visitKind(one) === 'clinic' ? one.appointType : undefined) ?? one.serviceLocation) === 1

const STATUS: Record<number, string> = {
  [AT.toConfirm]: '待确认',
  [AT.toShip]: '待发货',
  [AT.shipped]: '已发货',
  [AT.toComplete]: '待完成',
  [AT.running]: '服务中',
  [AT.done]: '已完成',
  [AT.cancelled]: '已取消',
  [AT.unpaidInTime]: '已取消',
  [AT.cancelledByStore]: '已取消',
  [AT.missed]: '已取消',
  [AT.refused]: '预约失败',
  [AT.unpaid]: '待付款',
  [AT.toArrive]: '待到店',
  [AT.arrived]: '待服务',
}
export const statusName = (status: number) => STATUS[status] ?? ''
export const visitStatus = (one: Visit) =>
  statusName(Number(one.appointStatus) === AT.shipped && isByDate(one) ? AT.toComplete : one.appointStatus)
/** By `serviceType`. */
const SERVICE_KINDS = ['健康定制服务', '微压氧服务', '美业服务', '增值服务', '接送服务', '菌群服务', '石墨烯服务']
export const serviceNameOf = ({ serviceName, serviceType }: Pick<Visit, 'serviceName' | 'serviceType'>) =>
  serviceName || (SERVICE_KINDS[serviceType ?? SERVICE.clinic] ?? '')
/** By `writeOffWay`. */
export const WRITTEN_OFF = ['卡片码核销', '会员码核销']
export const isOver = (status: number) => status >= AT.done && status <= AT.refused

export function visitTotalLabel(status: number) {
  if (status === AT.unpaid) return '需付：'
  return status === AT.cancelled || status === AT.unpaidInTime || status === AT.refused ? '合计：' : '实付：'
}

/** The time that the customer has asked for, and the one that holds, whatever the state shows: by them a change is known. */
export const timeAsked = (one: Visit) => toMinutes((isByDate(one) && one.appointDate) || spanOf(one))
export const timeSet = (one: Visit) => toMinutes(one.reAppointTime) || timeAsked(one)

type Timed = Pick<
  Visit,
  | 'appointStatus'
  | 'serviceType'
  | 'reAppointTime'
  | 'appointStartTime'
  | 'appointEndTime'
  | 'writeOffStoreTime'
  | 'completionTime'
>
export const reservationTime = (one: Timed) => toMinutes(slotOf(one))
/** "2026-01-05 14:00:00~15:30:00", or the one time that there is. */
export const spanOf = ({
  appointStartTime: start,
  appointEndTime: end,
}: Pick<Timed, 'appointStartTime' | 'appointEndTime'>) =>
  start && end && start !== end ? `${start}~${end.slice(11)}` : start || end
/** One that was made at the counter has no span: it took place when it was written off. */
function slotOf(one: Timed) {
  const { appointStatus, serviceType, reAppointTime, appointStartTime, writeOffStoreTime, completionTime } = one
  if (reAppointTime) return reAppointTime
  if (appointStartTime !== one.appointEndTime) return spanOf(one)
  if (appointStatus === AT.done && (serviceType === SERVICE.graphene || serviceType === SERVICE.beauty))
    return completionTime || appointStartTime
  return ((appointStatus === AT.done || appointStatus === AT.arrived) && writeOffStoreTime) || appointStartTime
}

/** What was asked for counts until the place has confirmed its own; an ended one shows the latest there is. */
function bookedOrConfirmed<T>({ appointStatus }: Visit, booked: T, confirmed: T | null | undefined) {
  return appointStatus === AT.unpaid || appointStatus === AT.toConfirm ? booked : confirmed || booked
}

/** `appointWay` of a clinic's appointments that had no time ahead. */
const WITHOUT_TIME = [2, 3]
export function timeOf(one: Visit) {
  if (visitKind(one) === 'slot') return reservationTime(one)
  if (visitKind(one) === 'clinic' && one.createTime && WITHOUT_TIME.includes(one.appointWay ?? 0))
    return toMinutes(one.createTime)
  const booked = isByDate(one) ? (one.appointDate ?? '') : spanOf(one)
  return toMinutes(bookedOrConfirmed(one, booked, one.reAppointTime))
}

/** Which one it is, for a question that changes it. Where there is little room, a long service loses its end and not its time. */
export const visitName = (one: Visit) => [one.personName, timeOf(one), one.serviceName].filter(Boolean).join(' · ')

export function visitPlace(one: Visit): Reservation {
  const { department, reDepartment, appointDepartmentName, departmentName } = one
  const isByClinic =
    visitKind(one) === 'clinic' && !!(department || reDepartment || appointDepartmentName || departmentName)
  if (!isByClinic) {
    const home = isByDate(one) && [one.receiverProvince, one.receiverCity, one.receiverArea].join('')
    return home ? { name: home } : ((one.reStoreVO?.name ? one.reStoreVO : one.storeVO) ?? {})
  }
  const assigned: Reservation | null | undefined =
    typeof reDepartment === 'string' ? (reDepartment ? { name: reDepartment } : null) : reDepartment
  if (!isByDate(one)) return bookedOrConfirmed<Reservation>(one, department ?? {}, assigned)
  const ended = isOver(one.appointStatus) && one.appointStatus !== AT.done
  const confirmed = (assigned || one.confirmCity || !ended) && {
    name: departmentName || assigned?.name,
    province: one.confirmProvince,
    city: one.confirmCity,
    area: one.confirmArea,
    address: one.address,
    contactsUser: assigned?.contactsUser,
    contactsPhone: assigned?.contactsPhone,
  }
  return bookedOrConfirmed<Reservation>(one, { name: appointDepartmentName }, confirmed || null)
}

/** Its place as a row says it. Where a clinic is still to be found, the store that arranges it isn't the place. */
export function placeInRow(one: Visit) {
  const [isClinic, byDate] = [visitKind(one) === 'clinic', isByDate(one)]
  const icon = isClinic ? (byDate ? 'zxmz' : 'gfmz') : byDate ? 'zjyz' : 'ddyz'
  return {
    icon: `/static/images/stemCells/${icon}_icon.png`,
    name:
      isClinic && byDate
        ? visitPlace({ ...one, storeVO: undefined, reStoreVO: undefined }).name || '门诊待确定'
        : visitPlace(one).name,
  }
}
