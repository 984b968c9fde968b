// One record for visits to a store, to a clinic, and flora transplants; its id is also the order's.
import type { Address } from '@/api/address'
import { APPOINTMENT as AT } from '@/api/appointments'
import { BALANCE, PAID_BY, PAY_FOR } from '@/api/payment'
import { isSlotService, SERVICE } from '@/api/services'
import { findHeld } from '../cards/userCards'
import { centreMessages, NEWS, STORE_SERVICE, tell, VISIT_TO } from '../messages/tell'
import { payable } from '../payment/payments'
import { refuse } from '../refusal'
import { asTimePasses, control, occasion, records } from '../subject'
import { MINUTE, timeText } from '../units'
import { book } from '../wallet/ledger'
import type { World } from '../world'
import { workplaceOf } from './places'
import { maySee, worksAt } from './rights'
import { serviceById } from './services'

export interface Appointment {
  id: string
  kind: 'slot' | 'clinic' | 'flora'
  serviceId: number
  status: number
  /** Whose it is, who made it, and the store whose staff did. */
  userId: string
  bookerId: string
  proxyStoreId: number | null
  refereeId: string
  personId: number | null
  personName: string
  phone: string
  remark: string
  /** What the store's staff noted. */
  serviceRemark?: string
  /** The store or clinic that serves it. */
  placeId: number
  /** Booked by date, for this address. */
  address: Address | null
  from: number
  until: number
  rosteringId: number | null
  /** The time as the place confirmed it, or as it was moved. */
  confirmedFor: number | null
  imeiCode: string
  items: { skuId: number; count: number }[]
  extras: { serviceId: number; skuId: number }[]
  /** 0 by a card, 1 a new customer's trial, 2 bought by itself. */
  origin: 0 | 1 | 2
  userCardId: number | null
  heldId: number | null
  /** In cents. */
  serviceMoney: number
  deducted: number
  total: number
  paid: { way: number; payerId: string } | null
  /** The arrival code that was given with it. */
  storeCode: string
  /** 0 by a card's code, 1 by a member's. */
  writeOffWay: 0 | 1 | null
  createdAt: number
  steps: { status: number; at: number; remark: string }[]
  deleted: boolean
  /** Gone from the lists of the store that booked it; the customer keeps it. */
  deletedByStore?: true
}

/** How long a graphene cabin runs. */
export const GRAPHENE_MINUTES = 40
export const PAY_WITHIN = 30 * MINUTE

/** The newest first. */
export const appointments = records('appointments', (): Appointment[] => [])
export const appointmentBooked = occasion<Appointment>('appointmentBooked')
export const appointmentPaid = occasion<Appointment>('appointmentPaid')
/** Nothing is left to pay, and the store expects its customer. */
export const appointmentAwaited = occasion<Appointment>('appointmentAwaited')
export const appointmentCompleted = occasion<Appointment>('appointmentCompleted')
/** It has ended without service, and what was paid has gone back. */
export const appointmentEnded = occasion<Appointment>('appointmentEnded')

export const kindOf = (type: number): Appointment['kind'] =>
  isSlotService(type) ? 'slot' : type === SERVICE.flora ? 'flora' : 'clinic'
export const usesOf = ({ items }: Appointment) => items.reduce((sum, { count }) => sum + count, 0)
export const isEnded = ({ status }: Appointment) => status >= AT.cancelled && status <= AT.refused
export const reachedAt = ({ steps }: Appointment, status: number) =>
  steps.findLast((step) => step.status === status)?.at

/** The states that it passes when all goes well. */
export function wayOf({ kind, address }: Pick<Appointment, 'kind' | 'address'>): number[] {
  if (kind === 'slot') return [AT.unpaid, AT.toArrive, AT.arrived, AT.done]
  const shipping = kind === 'flora' ? [AT.toShip, AT.shipped] : address ? [AT.toShip] : []
  return [AT.unpaid, AT.toConfirm, ...shipping, AT.toComplete, AT.done]
}

export const anyAppointment = (world: World, id: string | number) =>
  appointments(world).find((one) => one.id === String(id) && !one.deleted) ?? refuse('预约记录已删除或不存在')
export const isBookedByOwnStore = (world: World, { proxyStoreId }: Appointment) =>
  !!proxyStoreId && worksAt(world, proxyStoreId)
export const mayReadAppointment = (world: World, one: Appointment) =>
  !!world.visitor && (maySee(world, one.userId, one.bookerId, one.placeId) || isBookedByOwnStore(world, one))
export function appointmentById(world: World, id: string | number) {
  const one = anyAppointment(world, id)
  void world.user
  return mayReadAppointment(world, one) ? one : refuse('预约记录已删除或不存在')
}

function tellOf(
  world: World,
  { id, userId, serviceId }: Appointment,
  secondClass: number,
  title: string,
  news: string,
  at?: number,
) {
  const { name, type } = serviceById(serviceId)
  tell(world, { id: userId }, STORE_SERVICE, secondClass, {
    title,
    content: `您预约的${name}${news}`,
    about: {
      cardOpenAppointmentVO: { id, delFlag: 0, redirectType: type === SERVICE.beauty ? VISIT_TO.beauty : type },
    },
    ...(at && { at, read: true }),
  })
}

centreMessages.alsoSeed('booking', (_, world) => {
  for (const one of appointments(world)) {
    const last = one.steps.at(-1)
    if (last?.status === AT.toArrive && last.at < world.now())
      tellOf(world, one, NEWS.booked, '预约成功', '已为您留好位置，请提前15分钟到店。', last.at)
  }
})

/** The customer and the staff of the store hear of it, but for whoever has set it. */
export function tellTime(world: World, one: Appointment, title: string, news: string) {
  const set = `${news}${timeText(one.confirmedFor ?? one.from).slice(0, 16)}。`
  if (one.userId !== world.user.id) tellOf(world, one, NEWS.booked, title, set)
  for (const { id } of world.users.filter((user) => workplaceOf(world, user) === one.placeId))
    if (![world.user.id, one.userId].includes(id))
      tell(world, { id }, STORE_SERVICE, NEWS.customersVisit, {
        title,
        content: `${one.personName}预约的${serviceById(one.serviceId).name}${set}`,
        about: { cardOpenAppointmentVO: { id: one.id, delFlag: 0, redirectType: serviceById(one.serviceId).type } },
      })
}

export function moveTo(world: World, one: Appointment, status: number, remark = '') {
  if (one.status === AT.toConfirm) one.confirmedFor ??= one.from
  one.status = status
  one.steps.push({ status, at: world.now(), remark })
  if (status === AT.toArrive) tellOf(world, one, NEWS.booked, '预约成功', '已为您留好位置，请提前15分钟到店。')
  if (status === AT.toConfirm) tellOf(world, one, NEWS.booked, '预约申请已提交', '正在等待确认，请保持通讯畅通。')
  if (status === AT.toArrive) appointmentAwaited(world, one)
  if (status === AT.done) appointmentCompleted(world, one)
}

export function goOn(world: World, one: Appointment) {
  const way = wayOf(one)
  const at = way.indexOf(one.status === AT.running ? AT.arrived : one.status)
  moveTo(world, one, (at >= 0 && way[at + 1]) || refuse('预约状态已变更，请刷新后重试'))
}

/** Ends it without service: the place is free again, and the card's uses and the money go back. */
export function endAppointment(world: World, one: Appointment, status: number, remark = '') {
  if (isEnded(one) || one.status === AT.done) refuse('预约状态已变更，请刷新后重试')
  one.status = status
  one.steps.push({ status, at: world.now(), remark })
  const held = one.heldId ? findHeld(world, one.heldId)?.held : undefined
  if (held?.uses) held.left += usesOf(one)
  if (one.paid?.way === PAID_BY.storedValue)
    book(world, world.userById(one.paid.payerId)!, 'balance', one.total, BALANCE.refund, one.id)
  if (status !== AT.unpaidInTime)
    tellOf(
      world,
      one,
      NEWS.bookingEnded,
      status === AT.refused ? '预约失败' : '预约已取消',
      '已取消，次数与费用将原路退回。',
    )
  appointmentEnded(world, one)
}

for (const kind of [PAY_FOR.clinicVisit, PAY_FOR.storeVisit]) {
  payable(kind, {
    due(world, orderId) {
      const one = anyAppointment(world, orderId)
      if (isEnded(one)) refuse('订单已取消')
      return one.status === AT.unpaid ? one.total : refuse('订单已支付，请勿重复支付')
    },
    settle(world, { orderId, way, userId }) {
      const one = anyAppointment(world, orderId)
      one.paid = { way, payerId: userId }
      goOn(world, one)
      appointmentPaid(world, one)
    },
  })
}

asTimePasses('appointments', (world) => {
  for (const one of appointments(world))
    if (one.status === AT.unpaid && world.now() - one.createdAt >= PAY_WITHIN)
      endAppointment(world, one, AT.unpaidInTime)
})

const ENDS: Record<string, number> = { refused: AT.refused, cancelled: AT.cancelledByStore, missed: AT.missed }
control('appointment', ({ id, to = 'next' }: { id?: string; to?: string }, world) => {
  const one = anyAppointment(world, id ?? appointments(world)[0]!.id)
  if (to !== 'next') endAppointment(world, one, ENDS[to] ?? refuse('nothing that a store does'))
  else if (one.status === AT.unpaid) refuse('it has to be paid first')
  else goOn(world, one)
  return { id: one.id, status: one.status }
})
