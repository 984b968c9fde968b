// Which buttons an appointment offers, and to whom. They grant nothing: the server decides who may act.
import { APPOINTMENT as AT, type StoreAppointment } from '@/api/appointments'
import type { Id } from '@/common/endpoint'
import {
  BUTTONS,
  customerButtons,
  isByDate,
  isClinic,
  isOver,
  kindOf,
  type Visit,
} from '@/features/booking/records/appointment'

export const LABELS = {
  ...BUTTONS,
  remove: '删除记录',
  anew: '重新预约',
  logistics: '查看物流',
  receipt: '取货信息',
  pickUp: '确认取货',
  changePrice: '改价',
  remark: '服务备注',
  cancelUnpaid: BUTTONS.cancel,
  staffCancel: BUTTONS.cancel,
  staffTime: BUTTONS.modifyTime,
  staffConfirm: BUTTONS.confirm,
} as const
export type VisitButton = keyof typeof LABELS
/** Drawn filled. */
export const isMain = (button: VisitButton) =>
  ['pay', 'confirm', 'staffConfirm', 'pickUp', 'arrivalCode', 'useCode'].includes(button)

/** A detail's `source`: who is looking. */
export const VIEWER = { customer: 0, staff: 1, agent: 2, onlooker: 3, staffAsCustomer: 5 } as const

const those = (shown: Partial<Record<VisitButton, boolean>>) =>
  (Object.keys(shown) as VisitButton[]).filter((name) => shown[name])
const isOwn = (one: Visit, userId?: Id) => String(one.applyUserId) === String(userId)
const mayRebook = ({ appointStatus, userCardId }: Visit) =>
  !!userCardId && isOver(appointStatus) && appointStatus !== AT.done

/** `cardInUse`: false on the page of a card that books nothing any more. */
export function listButtons(one: Visit, userId?: Id, cardInUse = true): VisitButton[] {
  const status = one.appointStatus
  const open = status === AT.unpaid || status === AT.toConfirm
  const anew = cardInUse && mayRebook(one)
  if (isClinic(one)) {
    const arriving = status === AT.toComplete && isByDate(one)
    return those({
      remove: isOver(status) && isOwn(one, userId),
      receipt: arriving,
      modifyTime: open,
      cancel: open,
      pay: status === AT.unpaid,
      pickUp: arriving,
      confirm: status === AT.toComplete && !arriving,
      anew,
    })
  }
  if (kindOf(one) === 'slot') return customerButtons(one, userId)
  return those({
    logistics: status === AT.shipped || (status === AT.toComplete && isByDate(one)),
    modifyTime: open && one.updateAppointSwitchButtonHidden === 1,
    cancel: open && one.cancelAppointSwitchButtonHidden === 1,
    pay: status === AT.unpaid,
    confirm: status === AT.toComplete,
    anew,
  })
}

/** What the staff do for a customer with an appointment: among those that their store has booked, or in one customer's file. */
export function staffButtons(one: Visit, inFile = false): VisitButton[] {
  const status = one.appointStatus
  const sent = status === AT.shipped || (status === AT.toComplete && isByDate(one))
  const ended = isOver(status) && status !== AT.done
  const waiting = status === AT.unpaid || status === AT.toConfirm
  const open = waiting || status === AT.toArrive
  return those({
    remove: ended,
    logistics: sent && !isClinic(one),
    confirm: status === AT.toComplete || (status === AT.shipped && isByDate(one)),
    [inFile && status === AT.unpaid ? 'cancelUnpaid' : 'cancel']:
      open && (isClinic(one) || one.cancelAppointSwitchButtonHidden === 1),
    pay: status === AT.unpaid,
    anew: mayRebook(one) && kindOf(one) !== 'slot',
    modifyTime: isClinic(one)
      ? waiting && !isByDate(one)
      : one.updateAppointSwitchButtonHidden === 1 && (kindOf(one) === 'slot' ? status === AT.toArrive : waiting),
    useCode: status === AT.arrived,
  })
}

function slotButtons(one: StoreAppointment, source: number, userId?: Id) {
  const status = one.appointStatus
  const [unpaid, coming, arrived] = [status === AT.unpaid, status === AT.toArrive, status === AT.arrived]
  if (source === VIEWER.staff || source === VIEWER.staffAsCustomer) {
    const open = unpaid || coming || arrived
    return those({
      changePrice: unpaid,
      [source === VIEWER.staff ? 'staffCancel' : 'cancel']: open,
      staffTime: open,
      remark: !isOver(status) || status === AT.refused,
      staffConfirm: coming || arrived,
    })
  }
  const acts = source === VIEWER.customer || source === VIEWER.agent
  const own = source === VIEWER.customer && isOwn(one, userId)
  return those({
    remove: own && isOver(status),
    anew: acts && mayRebook(one),
    cancel: acts && (unpaid || (coming && one.cancelAppointSwitchButtonHidden === 1)),
    modifyTime: acts && (unpaid || (coming && one.updateAppointSwitchButtonHidden === 1)),
    pay: unpaid && one.serviceOrigin !== 0,
    arrivalCode: own && coming,
  })
}

export function detailButtons(one: Visit, source: number, userId?: Id): VisitButton[] {
  if (!isClinic(one) && kindOf(one) === 'slot') return slotButtons(one, source, userId)
  const buttons = listButtons(one, userId)
  return source === VIEWER.onlooker ? buttons.filter((name) => ['pay', 'logistics', 'receipt'].includes(name)) : buttons
}
