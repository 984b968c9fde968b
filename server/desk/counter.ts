// What a code at the counter stands for, and the arrivals and pick-ups that follow.
import {
  APPOINTMENT as AT,
  cancelAppointment,
  confirmArrivedStore,
  getAppointmentDetail,
  memberCodeGenerate,
} from '@/api/appointments'
import { ORDER_TYPE } from '@/api/orders'
import { cancelFoods, confirmPickGoods, ENDED_BY, STORE_ORDER, toStorePickDetail } from '@/api/storeOrders'
import { checkCode, CODE, type ResolvedCode } from '@/api/writeOff'
import { answer, refuse } from '../answer'
import { appointments, endAppointment, isEnded, moveTo, type Appointment } from '../booking/appointments'
import { counterCodes, noteAtCounter, renewCode } from '../booking/codes'
import { workplaceOf } from '../booking/places'
import { appointmentRecord } from '../booking/present'
import { worksAt } from '../booking/rights'
import { userCards } from '../cards/userCards'
import { ownStore } from '../storeCustomers/customers'
import { storeOrderRecord } from '../storeShop/orderAnswers'
import { endStoreOrder, handOverOrder, isOpen, storeOrders, type StoreOrder } from '../storeShop/orders'
import { dayText } from '../units'
import type { World } from '../world'

/**
 * Looks in three places in turn: the renewable codes, the appointments' own codes, then the store
 * orders. A renewable code that has expired is refused at once and not looked for further.
 */
function resolve(world: World, code: string): ResolvedCode {
  const renewed = counterCodes(world).get(code)
  if (renewed) {
    const { kind, id, until } = renewed
    if (until < world.now()) refuse('二维码已过期')
    if (kind === 'arrival') return { type: CODE.arrival, appointOrderId: id }
    if (kind === 'member') return { type: CODE.member, userId: id }
    // Any kind other than arrival and member is taken for a card. The code keeps its id as text,
    // hence `Number`, and the card must still exist for its owner to be read.
    return { type: CODE.card, userCardId: id, userId: userCards(world).find((card) => card.id === Number(id))!.ownerId }
  }
  // The first test keeps an appointment with an empty code from matching an empty input.
  const booked = appointments(world).find(({ storeCode }) => storeCode && storeCode === code)
  if (booked) return { type: CODE.arrival, appointOrderId: booked.id }
  const order = storeOrders(world).find((one) => one.code === code) ?? refuse('无法识别该二维码')
  return { type: order.type === ORDER_TYPE.meal ? CODE.meal : CODE.goods, orderId: order.id }
}
answer(checkCode, ({ code }, world) => {
  // The workplace is settled before the code is resolved, so someone without one is refused
  // whatever the code is.
  const storeId = workplaceOf(world, world.user) ?? refuse('抱歉，您非门店人员，无核销权限')
  const found = resolve(world, code)
  // Only member and card codes carry a `userId`. Scanning an arrival or an order notes nobody.
  if (found.userId) noteAtCounter(world, storeId, String(found.userId))
  return found
})

answer(memberCodeGenerate, (_, world) => renewCode(world, 'member', world.user.id))

/**
 * These are returned as ordinary answers, not refusals, and the caller tells them apart by `type`:
 * 1 not staff, 2 wrong state, 3 not today.
 */
const NOT_STAFF = { type: 1 } as const
const NOT_TODAY = { type: 3 } as const

const anyAppointment = (world: World, id: string | number) =>
  appointments(world).find((one) => one.id === String(id)) ?? refuse('预约单不存在')
const STATES: Record<number, string> = {
  [AT.unpaid]: '待付款',
  [AT.arrived]: '待服务',
  [AT.running]: '服务中',
  [AT.done]: '已完成',
}
/**
 * `isEnded` is asked first, so every ended appointment reads as cancelled. A status missing from
 * `STATES` reads '处理中'.
 */
const inWrongState = (one: Appointment) =>
  ({ type: 2, status: isEnded(one) ? '已取消' : (STATES[one.status] ?? '处理中') }) as const

answer(getAppointmentDetail, ({ storeId, appointOrderId }, world) => {
  const one = anyAppointment(world, appointOrderId)
  return one.placeId === ownStore(world, storeId).id
    ? appointmentRecord(one)
    : refuse('该预约单不是本门店的预约，无法核销')
})
answer(confirmArrivedStore, ({ id, confirmStatus }, world) => {
  const one = anyAppointment(world, id)
  if (!worksAt(world, one.placeId)) return NOT_STAFF
  if (one.status !== AT.toArrive) return inWrongState(one)
  // With `confirmStatus` 0 or empty, only today's appointments pass, and a confirmed time counts
  // before the booked one. An appointment for tomorrow gives type 3 and stays unchanged; sent
  // again with 1, it skips this test and is marked as arrived.
  if (!Number(confirmStatus) && dayText(one.confirmedFor ?? one.from) !== dayText(world.now())) return NOT_TODAY
  moveTo(world, one, AT.arrived)
  return appointmentRecord(one).appointmentCode ?? ''
})
answer(cancelAppointment, ({ id, reason }, world) => {
  const one = anyAppointment(world, id)
  if (!worksAt(world, one.placeId)) return NOT_STAFF
  // An appointment whose customer has arrived can still be cancelled, but not once the service is
  // running or done.
  if (isEnded(one) || one.status === AT.done || one.status === AT.running) return inWrongState(one)
  // Arguments are evaluated before the call, so a blank reason is refused while the appointment is
  // still untouched.
  endAppointment(world, one, AT.cancelledByStore, reason.trim() || refuse('请输入取消原因'))
  return null
})

const anyOrder = (world: World, id: string | number) =>
  storeOrders(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')
const ORDER_STATES: Record<number, string> = {
  [STORE_ORDER.unpaid]: '待付款',
  [STORE_ORDER.done]: '已完成',
  [STORE_ORDER.refused]: '已退款',
}
/**
 * Any status outside the table reads as cancelled, so call this only where an order in another
 * open state can't turn up.
 */
const stateOf = ({ status }: StoreOrder) => ORDER_STATES[status] ?? '已取消'

answer(toStorePickDetail, ({ storeId, orderId }, world) => {
  const order = anyOrder(world, orderId)
  return order.storeId === ownStore(world, storeId).id
    ? storeOrderRecord(world, order)
    : refuse('该订单不是本门店的订单，无法核销')
})
answer(confirmPickGoods, ({ orderId }, world) => {
  const order = anyOrder(world, orderId)
  if (!worksAt(world, order.storeId)) return NOT_STAFF
  // An order that has already been handed over no longer has this status, so a second scan gets
  // type 2 and does not hand it over again.
  if (order.status !== STORE_ORDER.toPickUp) return { type: 2, status: stateOf(order) } as const
  handOverOrder(world, order, true)
  return order.id
})
answer(cancelFoods, ({ id, cancelReason }, world) => {
  const order = anyOrder(world, id)
  if (!worksAt(world, order.storeId)) return NOT_STAFF
  // This answer carries a whole sentence in `msg`, where picking up returns the bare state in
  // `status`.
  if (!isOpen(order)) return { type: 2, msg: `订单${stateOf(order)}，无法取消` } as const
  endStoreOrder(world, order, STORE_ORDER.cancelled, ENDED_BY.store, cancelReason.trim() || refuse('请输入取消原因'))
  return null
})
