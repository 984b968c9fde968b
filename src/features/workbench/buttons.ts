// What staff are offered for an appointment at their store.
import { APPOINTMENT as AT, type StoreAppointment } from '@/api/appointments'
import { isSlotService, SERVICE } from '@/api/services'
import { isOver } from '@/features/booking/records/appointment'

/**
 * The keys name the buttons throughout; these texts are only what is displayed.
 */
export const LABELS = {
  remark: '服务备注',
  cancel: '取消预约',
  time: '修改时间',
  changePrice: '改价',
  logistics: '查看物流',
  confirm: '确认预约',
  receive: '确认收货',
  complete: '确认完成',
} as const
/**
 * Derived from the labels, so a new label doesn't compile until `staffButtons` says when it is
 * shown.
 */
export type StaffButton = keyof typeof LABELS
export const isMain = (button: StaffButton) => ['confirm', 'receive', 'complete'].includes(button)

/**
 * Only the fields that the rules read, so that any record which has them can be asked about.
 */
type Booking = Pick<StoreAppointment, 'appointStatus' | 'serviceType' | 'serviceLocation' | 'expressNum'>

/**
 * Needs the status alone; `isShowTime` and `staffButtons` both build on it.
 */
export const mayComplete = ({ appointStatus: status }: Pick<Booking, 'appointStatus'>) =>
  status === AT.toComplete || status === AT.toArrive || status === AT.arrived

/**
 * A slot service can be moved while it may be completed, and also while unpaid. Others can be
 * moved only in `toComplete`: flora wherever it takes place, a clinic visit only without a
 * `serviceLocation`.
 */
export function isShowTime(one: Booking) {
  if (isSlotService(one.serviceType)) return mayComplete(one) || one.appointStatus === AT.unpaid
  return (
    one.appointStatus === AT.toComplete &&
    (one.serviceType === SERVICE.flora || (one.serviceType === SERVICE.clinic && !one.serviceLocation))
  )
}

/**
 * An unpaid slot visit, for example, gets `cancel`, `time` and `changePrice` but not `complete`.
 */
export function staffButtons(one: Booking) {
  const status = one.appointStatus
  const shown: Record<StaffButton, boolean> = {
    remark: !isOver(status),
    cancel: status === AT.unpaid || status === AT.toConfirm || status === AT.toArrive || status === AT.arrived,
    time: isShowTime(one),
    changePrice: status === AT.unpaid,
    logistics: status === AT.shipped && !!one.expressNum,
    confirm: status === AT.toConfirm,
    receive: status === AT.shipped,
    complete: mayComplete(one),
  }
  // The buttons come out in the order in which `shown` is written, not that of `LABELS`.
  return (Object.keys(shown) as StaffButton[]).filter((name) => shown[name])
}
