// Who may do what with an appointment: one row a button. A button grants nothing, the server decides who may act.
import { APPOINTMENT as AT, BOOKED_AS } from '@/api/appointments'
import { SERVICE } from '@/api/services'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { presentMoment } from '@/platform/clock'
import { isByDate, isOfClinic, isOver, timeOf, visitKind, type Visit } from './appointment'

export interface Viewer {
  /**
   * `agent`: books and pays for customers. `staff`: of the store that the appointment is at; a `clerk` cancels as the
   * customer does. `onlooker`: reads a customer's records.
   */
  who: 'customer' | 'agent' | 'staff' | 'clerk' | 'onlooker'
  /** `file`: a list of one customer's appointments. `store`: the customer's own at one store. */
  where: 'list' | 'file' | 'orders' | 'store' | 'detail' | 'workbench'
  userId?: Id
  /** Of the card whose page holds the list. */
  cardIsOver?: boolean
}

/** What the address of a detail says about its viewer, as `source`. */
export const VISIT_SEEN_FROM = { customer: 0, staff: 1, agent: 2, onlooker: 3, clerk: 5 } as const
export const visitViewer = (source: string | undefined, userId?: Id): Viewer => ({
  who:
    (Object.keys(VISIT_SEEN_FROM) as Viewer['who'][]).find((who) => VISIT_SEEN_FROM[who] === Number(source)) ??
    'customer',
  where: 'detail',
  userId,
})

/** The staff among their store's bookings. */
export const WORKBENCH: Viewer = { who: 'staff', where: 'workbench' }

const is = ({ appointStatus }: Visit, ...states: number[]) => states.includes(appointStatus)
const isWaiting = (one: Visit) => is(one, AT.unpaid, AT.toConfirm)
const failed = (one: Visit) => isOver(one.appointStatus) && !is(one, AT.done)
const isSlot = (one: Visit) => visitKind(one) === 'slot'
const isClinic = (one: Visit) => visitKind(one) === 'clinic'
const mayMove = (one: Visit) => isOfClinic(one) || one.updateAppointSwitchButtonHidden === 1
const mayCancel = (one: Visit) => isOfClinic(one) || one.cancelAppointSwitchButtonHidden === 1
const isByCard = (one: Visit) => isSlot(one) && one.serviceOrigin === BOOKED_AS.card
const awaitsPickUp = (one: Visit) => isClinic(one) && isByDate(one) && is(one, AT.toComplete)

const owns = (one: Visit, { who, userId }: Viewer) => who === 'customer' && String(one.applyUserId) === String(userId)
/** An agent who has opened one appointment does what the customer could; in a list there are buttons of its own. */
const acts = ({ who, where }: Viewer) => who === 'customer' || (who === 'agent' && where === 'detail')
const serves = ({ who, where }: Viewer) => who === 'agent' && where !== 'detail'
const isStaff = ({ who }: Viewer) => who === 'staff' || who === 'clerk'
const runs = (one: Visit, by: Viewer) => isStaff(by) && !isOfClinic(one)

/** What a customer can still change, in lists only once it is paid for. */
const changeable = (one: Visit, { where }: Viewer, allowed: boolean) =>
  isSlot(one)
    ? (is(one, AT.unpaid) && where !== 'list') || (is(one, AT.toArrive) && allowed)
    : isWaiting(one) && allowed
const isInService = (one: Visit) => is(one, AT.toArrive, AT.arrived)

function staffMayMove(one: Visit, { where }: Viewer) {
  if (where === 'detail') return isSlot(one) && (isInService(one) || is(one, AT.unpaid))
  if (one.serviceType === SERVICE.oxygen || one.serviceType === SERVICE.graphene)
    return isInService(one) || is(one, AT.toComplete)
  return is(one, AT.toComplete) && (visitKind(one) === 'flora' || (isClinic(one) && !isByDate(one)))
}

/** Whoever serves it can end it before, but hardly comes for that. */
const hasBegun = (one: Visit) => is(one, AT.arrived) || !(timeStamp(timeOf(one).slice(0, 16)) > presentMoment())

interface Button {
  text: string
  /** Drawn filled. */
  main?: true | ((one: Visit) => boolean)
  shown: (one: Visit, by: Viewer) => boolean
}

/** In the order in which they stand. Those that end in "For" are an agent's, for the customer. */
const table = {
  remove: {
    text: '删除记录',
    shown: (one, by) =>
      owns(one, by) && isOver(one.appointStatus) && (isClinic(one) || (isSlot(one) && by.where === 'detail')),
  },
  removeFor: { text: '删除', shown: (one, by) => serves(by) && failed(one) },
  remark: {
    text: '服务备注',
    shown: (one, by) => runs(one, by) && (!isOver(one.appointStatus) || (is(one, AT.refused) && by.where === 'detail')),
  },
  logistics: {
    text: '查看物流',
    shown: (one, by) =>
      runs(one, by)
        ? is(one, AT.shipped) && !!one.expressNum
        : visitKind(one) === 'flora' && (is(one, AT.shipped) || (is(one, AT.toComplete) && isByDate(one))),
  },
  receipt: { text: '取货信息', shown: (one, by) => awaitsPickUp(one) && !serves(by) },
  modifyTime: { text: '修改时间', shown: (one, by) => acts(by) && changeable(one, by, mayMove(one)) },
  cancel: {
    text: '取消预约',
    shown: (one, by) =>
      (acts(by) && changeable(one, by, mayCancel(one))) ||
      (by.who === 'clerk' && runs(one, by) && (is(one, AT.unpaid) || isInService(one))) ||
      (serves(by) &&
        mayCancel(one) &&
        (is(one, AT.toConfirm, AT.toArrive) || (is(one, AT.unpaid) && by.where !== 'file'))),
  },
  /** Asks in other words. */
  cancelUnpaidFor: {
    text: '取消预约',
    shown: (one, by) =>
      serves(by) && by.where === 'file' && is(one, AT.unpaid) && one.cancelAppointSwitchButtonHidden !== 0,
  },
  staffCancel: {
    text: '取消预约',
    shown: (one, by) =>
      by.who === 'staff' &&
      runs(one, by) &&
      (is(one, AT.unpaid) || isInService(one) || (is(one, AT.toConfirm) && by.where === 'workbench')),
  },
  staffTime: { text: '修改时间', shown: (one, by) => runs(one, by) && staffMayMove(one, by) },
  changePrice: { text: '改价', shown: (one, by) => runs(one, by) && is(one, AT.unpaid) },
  pay: {
    text: '去支付',
    main: true,
    shown: (one, by) =>
      is(one, AT.unpaid) && !isStaff(by) && !(isByCard(one) && (by.where === 'orders' || by.where === 'detail')),
  },
  modifyTimeFor: {
    text: '修改时间',
    shown: (one, by) =>
      serves(by) &&
      mayMove(one) &&
      (isSlot(one) ? is(one, AT.toArrive) : isWaiting(one) && !(isClinic(one) && isByDate(one))),
  },
  pickUp: { text: '确认取货', main: true, shown: (one, by) => awaitsPickUp(one) && acts(by) },
  accept: { text: '确认预约', main: true, shown: (one, by) => by.where === 'workbench' && is(one, AT.toConfirm) },
  receive: { text: '确认收货', main: true, shown: (one, by) => by.where === 'workbench' && is(one, AT.shipped) },
  complete: {
    text: '确认完成',
    main: hasBegun,
    shown: (one, by) =>
      serves(by)
        ? is(one, AT.toComplete) || (is(one, AT.shipped) && isByDate(one))
        : acts(by) && is(one, AT.toComplete) && !awaitsPickUp(one) && !(isSlot(one) && by.where === 'detail'),
  },
  staffComplete: {
    text: '确认完成',
    main: hasBegun,
    shown: (one, by) => runs(one, by) && (isInService(one) || (is(one, AT.toComplete) && by.where === 'workbench')),
  },
  arrivalCode: {
    text: '查看到店码',
    main: true,
    shown: (one, by) => owns(one, by) && isSlot(one) && is(one, AT.toArrive),
  },
  useCode: {
    text: '查看使用码',
    main: true,
    shown: (one, by) =>
      is(one, AT.arrived) &&
      one.serviceType === SERVICE.graphene &&
      (serves(by) || (owns(one, by) && by.where !== 'detail')),
  },
  anew: {
    text: '重新预约',
    shown: (one, by) =>
      !!one.userCardId &&
      failed(one) &&
      (by.where === 'detail' ? acts(by) : !isSlot(one) && (serves(by) || by.where === 'list') && !by.cardIsOver),
  },
} satisfies Record<string, Button>

export type VisitButton = keyof typeof table
export const VISIT_BUTTONS: Record<VisitButton, Button> = table
export function isMain(button: VisitButton, one: Visit) {
  const { main } = VISIT_BUTTONS[button]
  return typeof main === 'function' ? main(one) : !!main
}
export const buttonsFor = (one: Visit, by: Viewer) =>
  (Object.keys(table) as VisitButton[]).filter((name) => VISIT_BUTTONS[name].shown(one, by))
