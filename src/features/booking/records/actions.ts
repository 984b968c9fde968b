// What a customer does with a store's appointment. Each resolves true where it has changed, or may have.
import {
  cancelCheck,
  cancelStoreOrder,
  confirmStoreOrder,
  updateAppointTimeCheck,
  type StoreAppointment,
} from '@/api/appointments'
import { msg } from '@/common/msg'
import { ASKED_BY, PAY_FOR } from '@/features/payment/payCodes'
import { nav } from '@/platform/pages'
import { pageUrl } from '../links'
import { notice, reasonOf } from '../tell'
import { getTime } from '../times/slots'

const CUSTOMER = 0

export const detailUrl = ({ id }: StoreAppointment) => pageUrl('stemCellsCloud/storeAppointmentDetail', { id })

const allowed = (check: Promise<{ data: unknown }>) =>
  check.then(
    ({ data }) => data === 1,
    (failure) => notice(reasonOf(failure), '确认').then(() => false),
  )

export async function modifyTime({ id, appointStatus, storeId, serviceType, appointStartTime }: StoreAppointment) {
  if (!(await allowed(updateAppointTimeCheck({ appointId: id, appointStatus })))) return true
  if (!(await getTime(storeId, serviceType)).length) msg.toast('该门店暂无排班时间，请更换门店')
  else
    await nav.push(
      pageUrl('stemCellsCloud/changeAppointmentTime', {
        storeId,
        serviceType,
        serviceTime: appointStartTime,
        appointId: id,
        appointStatus,
      }),
    )
  return false
}

export async function cancel({ id }: StoreAppointment) {
  if (!(await allowed(cancelCheck({ id, userType: CUSTOMER })))) return true
  if (!(await msg.showModal({ title: '取消预约', content: '确定要取消吗？' })).confirm) return false
  await cancelStoreOrder({ id, userType: CUSTOMER })
  msg.toast('取消预约成功')
  return true
}

export async function confirm({ id }: StoreAppointment) {
  const answer = await msg.showModal({
    title: '确认完成',
    content: '确认后代表您已完成了预约，是否确认？',
    confirmText: '确认',
  })
  if (answer.confirm) await confirmStoreOrder({ id })
  return answer.confirm
}

export const pay = ({ id, payMoney }: StoreAppointment) =>
  nav.push(
    pageUrl('payment/index', {
      payMoney,
      orderId: id,
      payBusinessType: PAY_FOR.storeVisit,
      source: 'halden',
      paySource: ASKED_BY.serviceList,
    }),
  )
