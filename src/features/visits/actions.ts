// What is done with an appointment beyond paying, cancelling and completing. True: it has changed.
import { confirmPackage, confirmStoreOrder, deleteClinicOrder, deleteStoreOrder } from '@/api/appointments'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { isClinic, kindOf, nameOf, type Visit } from '@/features/booking/records/appointment'
import { nav } from '@/platform/pages'
import { userInfo } from '@/session/user'

export async function handlerDelete(one: Visit, confirmText: string) {
  if (
    !(
      await msg.showModal({
        title: '删除预约记录',
        about: nameOf(one),
        content: '记录删除后将不可恢复，确定删除吗？',
        confirmText,
      })
    ).confirm
  )
    return false
  await (isClinic(one) ? deleteClinicOrder : deleteStoreOrder)({ id: one.id })
  msg.toast('删除成功')
  return true
}

export async function toPickUp(one: Visit) {
  const { confirm } = await msg.showModal({
    title: '提示',
    about: nameOf(one),
    content: '确认即表示您已取到货物，同时该预约将完成，是否确认取货？',
    cancelText: '我再想想',
    confirmText: '确认取货',
  })
  if (confirm) await confirmPackage({ appointId: one.id })
  return confirm
}

export async function handlerConfirmDone(one: Visit) {
  const { confirm } = await msg.showModal({ about: nameOf(one), content: '确认完成服务吗？' })
  if (confirm) await confirmStoreOrder({ id: one.id })
  return confirm
}

export const toReceipt = ({ id }: Visit) =>
  nav.push(pageUrl('stemCellsCloud/cardDetails/shippingInfo', { appointId: id }))

export function toLogistics(one: Visit) {
  if (isClinic(one)) return
  return nav.push(
    pageUrl('stemCellsCloud/logisticsInformation', { express: one.express, expressNum: one.expressNum }),
    { hand: { receiverMobile: one.receiverMobile } },
  )
}

export const anewAppoint = (one: Visit) =>
  nav.push(
    pageUrl(kindOf(one) === 'slot' ? 'stemCellsCloud/selectTime' : 'stemCellsCloud/serviceAppointment', {
      cardId: one.userCardId,
      serviceId: one.cardServiceId,
      customerId: String(one.applyUserId) === String(userInfo.value.id) ? '' : one.applyUserId,
    }),
  )

export const confirmNewTime = async (about: string) =>
  (
    await msg.showModal({
      title: '修改预约时间',
      about,
      content: '确认修改预约时间吗？',
      confirmText: '确认',
    })
  ).confirm
