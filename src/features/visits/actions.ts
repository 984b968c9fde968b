// What is done with an appointment. Each resolves true where it has changed, or may have.
import {
  appoinDetails,
  APPOINTMENT as AT,
  cancelCheck,
  cancelClinicOrder,
  cancelStoreOrder,
  clinicOrderDetail,
  confirmClinicOrder,
  confirmPackage,
  confirmStoreOrder,
  deleteClinicOrder,
  deleteStoreOrder,
  storeOrderDetail,
  updateAppointTimeCheck,
} from '@/api/appointments'
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import { appointConfirmCompletion, confirmReceive } from '@/api/workbench'
import { toMinutes } from '@/common/dates'
import { type Id } from '@/common/endpoint'
import { lastTap } from '@/common/latest'
import { msg } from '@/common/msg'
import { pageUrl, type PageName } from '@/common/pageUrl'
import { bear, reasonOf, type Failure } from '@/common/request'
import { bookedSkus } from '@/features/booking/skus'
import { readSlots } from '@/features/booking/times/slots'
import { actAsSeen, saveChoice } from '@/kit/edit/saveChanges'
import { nav } from '@/platform/pages'
import { isMe } from '@/session/user'
import { isOfClinic, isOver, statusName, timeOf, timeSet, visitKind, visitName, type Visit } from './appointment'

const CUSTOMER = 0
const isOwn = ({ applyUserId }: Visit) => isMe(applyUserId)

const DETAILS = { slot: 'storeAppointmentDetail', clinic: 'clinicAppointmentDetail', flora: 'floratDetail' } as const
export const visitUrl = (one: Pick<Visit, 'id' | 'serviceType'>, proxyType?: string, source?: Id) =>
  pageUrl(`stemCellsCloud/${DETAILS[visitKind(one)]}`, { id: one.id, proxyType, source })

/** Goes on where the server allows it. Some refuse by an answer, with or without a reason. */
async function allowed(check: ReturnType<typeof cancelCheck>) {
  const refused = await check.then(({ data }) => (data === 1 ? undefined : (data?.msg ?? '')), reasonOf)
  if (refused === undefined) return
  if (refused) await msg.notice(refused, { confirmText: '确认' })
  return Promise.reject({ code: 1, msg: refused, status: 0, told: true } satisfies Failure)
}

export const timeChangeUrl = (route: PageName, { id, storeId, serviceType }: Visit) =>
  pageUrl(route, { storeId, serviceType, appointId: id })

export async function toTimeChange(one: Visit) {
  const isLatest = lastTap()
  await allowed(updateAppointTimeCheck({ appointId: one.id, appointStatus: one.appointStatus }))
  const { length } = await readSlots(one.storeId ?? '', one.serviceType ?? '')
  if (!isLatest()) return false
  if (!length) msg.toast('该门店暂无排班时间，请更换门店')
  else await nav.push(timeChangeUrl('stemCellsCloud/changeAppointmentTime', one))
  return false
}

/** What it says by now. Staff have a call of their own. Whether it's for a day or a slot never changes, and not every call tells. */
export async function readVisit(one: Visit, byStaff = false): Promise<Visit> {
  const call = byStaff ? appoinDetails : isOfClinic(one) ? clinicOrderDetail : storeOrderDetail
  const { appointType, serviceLocation } = one
  return { ...(await call({ id: one.id })).data, appointType, serviceLocation }
}

const CANCELLABLE: number[] = [AT.unpaid, AT.toConfirm, AT.toArrive, AT.arrived]
interface Ending {
  byStaff?: boolean
  /** By whether it's paid for, or the customer is there, somebody decides too. */
  cancels?: boolean
}
/**
 * Ends appointments as the user knows them: the customer, his partner or a colleague may have moved one meanwhile. False: he
 * has heard so, and let them be.
 */
export function endVisits(visits: Visit[], send: () => Promise<unknown>, { byStaff, cancels }: Ending = {}) {
  const fact = (one: Visit) => [timeSet(one), cancels && statusName(one.appointStatus)].filter(Boolean).join(' · ')
  const each = <T>(of: (one: Visit) => T) => Object.fromEntries(visits.map((one) => [one.id, of(one)]))
  const read = async (one: Visit) => {
    // One that can't be read hides no change of the others.
    const now = await readVisit(one, byStaff).catch(bear)
    if (!now) return [one.id, fact(one)] as const
    // Why it can't be ended any more, the server says.
    const isLate = cancels ? !CANCELLABLE.includes(now.appointStatus) : isOver(now.appointStatus)
    return [one.id, fact(isLate ? one : now)] as const
  }
  return actAsSeen(each(fact), {
    read: async () => Object.fromEntries(await Promise.all(visits.map(read))),
    write: send,
    names: each(({ personName }) => `${personName || '预约时间'}：`),
  })
}

async function cancelAfter(question: Parameters<typeof msg.showModal>[0], one: Visit, reason?: string) {
  const { id } = one
  if (!(await msg.showModal({ title: '取消预约', about: visitName(one), ...question })).confirm) return false
  const send = () =>
    isOfClinic(one) ? cancelClinicOrder({ id }) : cancelStoreOrder({ id, userType: CUSTOMER, reason })
  const isDone = await endVisits([one], send, { cancels: true })
  if (isDone) msg.toast('取消预约成功')
  // Where he has written why, he finds it there after a look.
  return isDone || reason === undefined
}
export async function cancel(one: Visit, confirmText = '确定', reason?: string) {
  const isLatest = lastTap()
  // Only customers end what isn't a slot without asking first.
  const asks = !isOfClinic(one) && (visitKind(one) === 'slot' || !isOwn(one))
  if (asks) await allowed(cancelCheck({ id: one.id, userType: CUSTOMER }))
  return isLatest() && cancelAfter({ content: '确定要取消吗？', confirmText }, one, reason)
}
export const cancelUnpaid = (one: Visit) =>
  cancelAfter({ content: '预约单还未付款，确定要取消吗？', cancelText: '再考虑下', confirmText: '取消预约' }, one)

export async function complete(one: Visit, confirmText = '确认') {
  const answer = await msg.showModal({
    title: '确认完成',
    about: visitName(one),
    content: '确认后代表您已完成了预约，是否确认？',
    confirmText,
  })
  if (answer.confirm)
    await endVisits([one], () => (isOfClinic(one) ? confirmClinicOrder : confirmStoreOrder)({ id: one.id }))
  return answer.confirm
}

/** `asStore`: from a customer's file all is paid as a store's visit. */
export function pay(one: Visit, asStore: boolean) {
  const isClinics = visitKind(one) === 'clinic' && !asStore
  return nav.push(
    pageUrl('payment/index', {
      payMoney: one.payMoney,
      orderId: one.id,
      payBusinessType: isClinics ? PAY_FOR.clinicVisit : PAY_FOR.storeVisit,
      source: 'halden',
      paySource: isClinics ? ASKED_BY.clinicList : ASKED_BY.serviceList,
    }),
  )
}

export async function removeVisit(one: Visit, confirmText: string) {
  if (
    !(
      await msg.showModal({
        title: '删除预约记录',
        about: visitName(one),
        content: '记录删除后将不可恢复，确定删除吗？',
        confirmText,
      })
    ).confirm
  )
    return false
  await (isOfClinic(one) ? deleteClinicOrder : deleteStoreOrder)({ id: one.id })
  msg.toast('删除成功')
  return true
}

export async function confirmPickUp(one: Visit) {
  const { confirm } = await msg.showModal({
    title: '提示',
    about: visitName(one),
    content: '确认即表示您已取到货物，同时该预约将完成，是否确认取货？',
    cancelText: '我再想想',
    confirmText: '确认取货',
  })
  if (confirm) await endVisits([one], () => confirmPackage({ appointId: one.id }))
  return confirm
}

export async function completeFromDetail(one: Visit) {
  const { confirm } = await msg.showModal({ about: visitName(one), content: '确认完成服务吗？' })
  if (confirm) await endVisits([one], () => confirmStoreOrder({ id: one.id }), { byStaff: true })
  return confirm
}

const agreed = async (one: Visit, title: string, content: string) =>
  (await msg.showModal({ title, about: visitName(one), content, confirmText: '确认' })).confirm

/** The store has got back what the customer took home. */
export async function receive(one: Visit) {
  if (!(await agreed(one, '确认收货', '确认后代表已收到货通知客户到店移植，是否确认？'))) return false
  await confirmReceive({ id: one.id })
  return true
}
/** By the store's staff, at their workbench; `titled`: not in the order hub. */
export async function completeAtWorkbench(one: Visit, titled: boolean) {
  const sure = titled
    ? agreed(one, '确认完成', '确认后代表预约已完成，是否确认？')
    : agreed(one, '', '确认完成服务吗？')
  if (!(await sure)) return false
  const send = () => appointConfirmCompletion({ id: one.id })
  if (await endVisits([one], send, { byStaff: true })) msg.toast('确认成功')
  return true
}
/** The form in which staff take a booking; from a list by way of its detail. */
export const toAcceptance = (one: Visit, fromDetail: boolean) =>
  nav.push(
    fromDetail
      ? pageUrl('stemCellsCloud/appointmentConfirm', {
          id: one.id,
          times: one.appointDate,
          reservationTime: timeOf(one),
        })
      : pageUrl('stemCellsCloud/appointmentDetails', { id: one.id }),
  )

export const toReceipt = ({ id }: Visit) =>
  nav.push(pageUrl('stemCellsCloud/cardDetails/shippingInfo', { appointId: id }))

export const toLogistics = ({ express, expressNum, receiverMobile }: Visit) =>
  nav.push(pageUrl('stemCellsCloud/logisticsInformation', { express, expressNum }), { hand: { receiverMobile } })

export function bookAgain(one: Visit) {
  const { userCardId: cardId, cardServiceId: serviceId, personName } = one
  const again = { cardId, serviceId, personName, customerId: isOwn(one) ? '' : one.applyUserId }
  return nav.push(
    visitKind(one) === 'slot'
      ? pageUrl('stemCellsCloud/selectTime', { ...again, skuId: bookedSkus(one)[0]?.skuId })
      : pageUrl('stemCellsCloud/serviceAppointment', {
          ...again,
          personsId: visitKind(one) === 'clinic' ? 0 : undefined,
        }),
  )
}

interface Move {
  content?: string
  /** The time as the user knows it, the one that he has chosen, and what the appointment says by now. */
  seen: string
  chosen: string
  standing: () => Promise<string>
  send: () => Promise<unknown>
}
/** Asks first, and once more where the customer or a colleague has moved the appointment meanwhile. True when it has its new time, nothing when he let it be. */
export async function moveVisit({ content = '确认修改预约时间吗？', seen, chosen, standing, send }: Move) {
  const time = toMinutes(chosen)
  const question = { title: '修改预约时间', about: `${seen} → ${time}`, content, confirmText: '确认' }
  if (!(await msg.showModal(question)).confirm) return
  const { saved } = await saveChoice(
    { time: seen },
    { time },
    { read: async () => ({ time: await standing() }), write: send, names: { time: '预约时间：' } },
  )
  return saved
}
