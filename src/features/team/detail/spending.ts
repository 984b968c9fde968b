// What the rows of a customer's appointments and card orders say.
import { APPOINTMENT as AT } from '@/api/appointments'
import type { CardOrder } from '@/api/cardOrders'
import type { TeamAppointment, TeamCardOrder } from '@/api/teamCustomers'
import { toMinutes } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import {
  cardNumber,
  cardOrderStatus,
  cardOrderType,
  cardUnitPrice,
  gifts,
  paymentStatus,
} from '@/features/cards/orders/cardOrder'
import { statusName, spanOf } from '@/features/visits/appointment'
import { VISIT_SEEN_FROM } from '@/features/visits/buttons'

const CLINIC = 0
export const FLORA = 5
const AT_STORE = [1, 6]
/** Since then a store's service has no span of time. */
const SPANS_UNTIL = '2024-01-10'

/** At the customer's, on a day and not in a slot. */
const isAtHome = ({ serviceType, appointType, serviceLocation }: TeamAppointment) =>
  (serviceType === CLINIC ? appointType : serviceLocation) === 1

export const appointmentStatus = ({ appointStatus, serviceLocation }: TeamAppointment) =>
  appointStatus === AT.shipped && serviceLocation === 1 ? '待完成' : statusName(appointStatus)

/** What was wished for counts until it is confirmed; an appointment that has failed shows whichever it came to. */
function byProgress<T>({ appointStatus: status }: TeamAppointment, wished: T, confirmed: T) {
  if (status === AT.toConfirm || status === AT.unpaid) return wished
  return status === AT.cancelled || status === AT.unpaidInTime || status === AT.refused
    ? confirmed || wished
    : confirmed
}

export const reservationTime = (one: TeamAppointment) => toMinutes(slotOf(one))
function slotOf(one: TeamAppointment) {
  const { serviceType, appointStatus: status, reAppointTime, appointStartTime } = one
  const slot = spanOf(one)
  if (serviceType === CLINIC || serviceType === FLORA)
    return byProgress(one, isAtHome(one) ? one.appointDate : slot, reAppointTime) ?? ''
  if (!AT_STORE.includes(serviceType)) return ''
  if (one.createTime < SPANS_UNTIL) return reAppointTime || slot
  if (status === AT.arrived || status === AT.done) return one.writeOffStoreTime ?? ''
  return status === AT.toArrive ? appointStartTime : ''
}

export function spendingPlace(one: TeamAppointment): { icon?: string; name: string } {
  const { serviceType, reDepartment, appointStatus: status } = one
  const atHome = isAtHome(one)
  const store = one.storeVO?.name ?? ''
  if (serviceType === FLORA)
    return atHome
      ? {
          icon: '/static/images/stemCells/zjyz_icon.png',
          name: [one.receiverProvince, one.receiverCity, one.receiverArea].join(''),
        }
      : { icon: '/static/images/stemCells/ddyz_icon.png', name: store }
  if (serviceType !== CLINIC) return { name: store }
  const confirmed = typeof reDepartment === 'string' ? reDepartment : reDepartment?.name
  if (!atHome)
    return {
      icon: '/static/images/stemCells/gfmz_icon.png',
      name: byProgress(one, one.department?.name, confirmed) ?? '',
    }
  const failed = status >= AT.cancelled && status <= AT.refused
  return {
    icon: '/static/images/stemCells/zxmz_icon.png',
    name: byProgress(one, one.appointDepartmentName, failed ? confirmed : one.departmentName) || '门诊待确定',
  }
}

export function appointmentUrl({ serviceType, id }: { serviceType: number; id: Id }) {
  const page =
    serviceType === CLINIC
      ? 'clinicAppointmentDetail'
      : serviceType === FLORA
        ? 'floratDetail'
        : AT_STORE.includes(serviceType) && 'storeAppointmentDetail'
  return page && pageUrl(`stemCellsCloud/${page}`, { id, storeFlag: true, source: VISIT_SEEN_FROM.onlooker })
}

export const PACKAGE = 1
export const CARD_AND_PACKAGE = 2

export function cardOrderFacts(order: TeamCardOrder) {
  const { totalGiftCouponNumber: count, totalCouponPrice: worth } = gifts(order)
  return {
    kind: cardOrderType[order.orderType],
    statusText: cardOrderStatus[order.status],
    amountLabel: paymentStatus(order),
    cardNumber: cardNumber(order),
    price: cardUnitPrice(order),
    gifts: count ? { count, worth } : undefined,
  }
}
export const quantityOf = ({
  orderType,
  extendAmount,
  openAmount,
}: Pick<CardOrder, 'orderType' | 'extendAmount' | 'openAmount'>) => (orderType === PACKAGE ? extendAmount : openAmount)
