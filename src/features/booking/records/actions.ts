// What a customer does with an appointment. Each resolves true where it has changed, or may have.
import {
  cancelCheck,
  cancelClinicOrder,
  confirmClinicOrder,
  cancelStoreOrder,
  confirmStoreOrder,
  updateAppointTimeCheck,
  type StoreAppointment,
} from '@/api/appointments'
import { PAY_FOR } from '@/api/payment'
import { latest } from '@/common/latest'
import { msg } from '@/common/msg'
import { pageUrl, type PageName } from '@/common/pageUrl'
import { ASKED_BY } from '@/features/payment/payCodes'
import { nav } from '@/platform/pages'
import { isClinic, kindOf, nameOf, type Visit } from './appointment'
import { notice, reasonOf } from '../tell'
import { getTime } from '../times/slots'

const CUSTOMER = 0

const DETAILS = { slot: 'storeAppointmentDetail', clinic: 'clinicAppointmentDetail', flora: 'floratDetail' } as const
export const visitUrl = (one: Visit, proxyType?: string) =>
  pageUrl(`stemCellsCloud/${DETAILS[kindOf(one)]}`, { id: one.id, proxyType })

/**
 * Permission is an answer of exactly 1. A failed check is told in a notice and then counts as a
 * refusal, so the callers need no catch of their own for it.
 */
const allowed = (check: Promise<{ data: unknown }>) =>
  check.then(
    ({ data }) => data === 1,
    (failure) => notice(reasonOf(failure), '确认').then(() => false),
  )

export const timeChangeUrl = (
  route: PageName,
  { id, appointStatus, storeId, serviceType, appointStartTime }: StoreAppointment,
) => pageUrl(route, { storeId, serviceType, serviceTime: appointStartTime, appointId: id, appointStatus })

/** Of several that are being checked only the one that was tapped last goes on. */
const start = latest()

export async function modifyTime(one: StoreAppointment) {
  const isLatest = start()
  // A refusal resolves true although nothing was sent: the appointment may no longer be what the
  // list shows, so the caller has to treat it as changed.
  if (!(await allowed(updateAppointTimeCheck({ appointId: one.id, appointStatus: one.appointStatus })))) return true
  const { length } = await getTime(one.storeId, one.serviceType)
  // The token comes from the same counter as in cancelAfter, so a later tap on cancelling also
  // stops this one before it opens a page or shows a toast.
  if (!isLatest()) return false
  if (!length) msg.toast('该门店暂无排班时间，请更换门店')
  else await nav.push(timeChangeUrl('stemCellsCloud/changeAppointmentTime', one))
  // Opening the page for a new time has sent no change yet.
  return false
}

async function cancelAfter(question: Parameters<typeof msg.showModal>[0], one: Visit, reason?: string) {
  const { id } = one
  const isLatest = start()
  // Visits of the other kinds go straight to the question.
  if (kindOf(one) === 'slot' && !(await allowed(cancelCheck({ id, userType: CUSTOMER })))) return true
  // This stands before the dialog, so that two slow checks don't end in two questions one after
  // the other.
  if (!isLatest()) return false
  if (!(await msg.showModal({ title: '取消预约', about: nameOf(one), ...question })).confirm) return false
  // The reason goes along for a store order and is dropped for a clinic's. If the request fails,
  // the rejection reaches the caller and the toast of success is skipped.
  await (isClinic(one) ? cancelClinicOrder({ id }) : cancelStoreOrder({ id, userType: CUSTOMER, reason }))
  msg.toast('取消预约成功')
  return true
}
export const cancel = (one: Visit, confirmText = '确定', reason?: string) =>
  cancelAfter({ content: '确定要取消吗？', confirmText }, one, reason)
export const cancelUnpaid = (one: Visit) =>
  cancelAfter({ content: '预约单还未付款，确定要取消吗？', cancelText: '再考虑下', confirmText: '取消预约' }, one)

export async function confirm(one: Visit, confirmText = '确认') {
  const answer = await msg.showModal({
    title: '确认完成',
    about: nameOf(one),
    content: '确认后代表您已完成了预约，是否确认？',
    confirmText,
  })
  // It is awaited before the answer is returned, so a failed request rejects instead of resolving
  // true.
  if (answer.confirm) await (isClinic(one) ? confirmClinicOrder : confirmStoreOrder)({ id: one.id })
  return answer.confirm
}

export const pay = (one: Visit) =>
  nav.push(
    pageUrl('payment/index', {
      payMoney: one.payMoney,
      orderId: one.id,
      payBusinessType: isClinic(one) ? PAY_FOR.clinicVisit : PAY_FOR.storeVisit,
      source: 'halden',
      paySource: isClinic(one) ? ASKED_BY.clinicList : ASKED_BY.serviceList,
    }),
  )
