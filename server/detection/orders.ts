// Orders for a number of detections: pay kind 24.
import * as api from '@/api/detectionApi'
import { PAY_FOR } from '@/api/payment'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { payable } from '../payment/payments'
import { payTypeOf } from '../payment/payTypes'
import { madeOnce } from '../repeats'
import { asTimePasses, records } from '../subject'
import { cents, DAY, HOUR, MINUTE, timeText, yuan } from '../units'
import type { World } from '../world'
import { addCount, configOf, kindOf, offeredKind, priceFor } from './kinds'
import { reachable } from './rights'

const { DETECTION, DETECTION_ORDER: AT, CANCELLED_BY } = api
/**
 * Both the limit that cancels an order and the number of hours told to the client.
 */
const HOURS_TO_PAY = 24

/**
 * Paid is filled in by settling and cancelType by cancelling; an order that is still unpaid has
 * neither.
 */
interface DetectionOrder {
  id: string
  userId: string
  status: number
  createdAt: number
  /**
   * The price is in cents for one test, fixed when the order is made, so a later change of price
   * doesn't alter the total.
   */
  lines: { type: number; count: number; price: number }[]
  paid?: { way: number; at: number }
  cancelType?: number
}
/** The newest first. */
const detectionOrders = records('detectionOrders', (world): DetectionOrder[] => {
  // The written orders take the list price, without the discount that priceFor gives.
  const line = (type: number, count: number) => ({ type, count, price: kindOf(world, type).price })
  const ago = (ms: number) => world.now() - ms
  return [
    {
      id: '924',
      userId: USER.member,
      status: AT.unpaid,
      createdAt: ago(5 * MINUTE),
      lines: [line(DETECTION.tongue, 10)],
    },
    {
      id: '71000001',
      userId: USER.member,
      status: AT.done,
      createdAt: ago(80 * DAY),
      paid: { way: 1, at: ago(80 * DAY - MINUTE) },
      lines: [28, 3, 3, 2, 3].map((count, type) => line(type, count)),
    },
    {
      id: '71000002',
      userId: USER.member,
      status: AT.cancelled,
      cancelType: CANCELLED_BY.time,
      createdAt: ago(86 * DAY),
      lines: [line(DETECTION.face, 2)],
    },
  ]
})

/**
 * In cents: ten tongue tests at 1990 make 19900. It asks for nothing but the lines, so that
 * submitOrder can add them up before there is an order.
 */
const totalOf = ({ lines }: Pick<DetectionOrder, 'lines'>) =>
  lines.reduce((sum, { price, count }) => sum + price * count, 0)
const find = (world: World, id: string | number) =>
  detectionOrders(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')
/**
 * Finds the order first, because its owner has to be known before reachable can check the caller
 * against it.
 */
function own(world: World, id: string | number) {
  const order = find(world, id)
  reachable(world, order.userId)
  return order
}
/**
 * Guards each step out of the unpaid state and hands the order back, so it can be wrapped around a
 * lookup. A paid or cancelled order is refused.
 */
const unpaid = (order: DetectionOrder) => (order.status === AT.unpaid ? order : refuse('订单状态已变更，请刷新后重试'))
/**
 * Doesn't look at the status itself; both callers make sure that the order is unpaid.
 */
const cancel = (order: DetectionOrder, cancelType: number) =>
  void Object.assign(order, { status: AT.cancelled, cancelType })

/**
 * Goods and total are the same sum, since any discount is already in the price of each line.
 */
const present = (world: World, order: DetectionOrder) => ({
  id: order.id,
  status: order.status,
  cancelType: order.cancelType ?? null,
  createTime: timeText(order.createdAt),
  autoCancelTime: HOURS_TO_PAY,
  goodsMoney: yuan(totalOf(order)),
  totalMoney: yuan(totalOf(order)),
  payType: payTypeOf(order.paid?.way),
  payTime: order.paid ? timeText(order.paid.at) : null,
  tongueOrderGoods: order.lines.map(({ type, count, price }) => {
    // Name and icon are those of the kind today; count and price are those of the order.
    const { id, name, icon } = configOf(world, type)
    return { goodsId: id, detectService: type, name, icon, count, price: yuan(price) }
  }),
})

payable(PAY_FOR.detection, {
  admit: own,
  // Asking what is due already refuses an order that has been paid or cancelled.
  due: (world, id) => totalOf(unpaid(find(world, id))),
  settle(world, { orderId, way }) {
    // The unpaid check comes before the counts are added, so settling the same order again is
    // refused and adds nothing.
    const order = Object.assign(unpaid(find(world, orderId)), { status: AT.done, paid: { way, at: world.now() } })
    // The counts go to the order's owner and not to the current user. Two lines of one type add
    // up.
    for (const { type, count } of order.lines) addCount(world, order.userId, type, count)
  },
})
// An order lapses at exactly 24 hours, not just after. The seeded order 924 is five minutes old
// and so has 23 hours and 55 minutes left.
asTimePasses('detectionOrders', (world) => {
  for (const one of detectionOrders(world))
    if (one.status === AT.unpaid && world.now() - one.createdAt >= HOURS_TO_PAY * HOUR) cancel(one, CANCELLED_BY.time)
})

answer(api.submitOrder, (sent, world) => {
  const { user } = world
  if (!sent.orderGoodDTOS?.length) refuse('请选择要购买的检测服务')
  // The prices sent are only compared with the server's own, in cents, and a difference is refused
  // with a code of its own.
  const lines = sent.orderGoodDTOS.map(({ detectService, price, count }) => {
    if (!Number.isInteger(count) || count < 1 || count > 200) refuse('请输入正确的数量')
    const { type } = offeredKind(world, detectService)
    if (cents(price) !== priceFor(world, user, type)) refuse('检测价格已变更，请确认后重新提交', api.PRICE_CHANGED)
    return { type, count, price: cents(price) }
  })
  // The sum is checked apart from the prices: two tongue tests and one face test at 1990 cents
  // have to come to 5970.
  if (cents(sent.totalMoney) !== totalOf({ lines })) {
    world.complain(`Detections for ${yuan(totalOf({ lines }))} were ordered at ${sent.totalMoney}`)
    refuse('订单金额有误')
  }
  // The checks above run for a repeated request too; only the making of the order is left to
  // madeOnce.
  return madeOnce(world, sent, () => {
    const order = {
      id: String(world.next('detectionOrder', 71000101)),
      userId: user.id,
      status: AT.unpaid,
      createdAt: world.now(),
      lines,
    }
    // Put in front, which keeps the list newest first without sorting.
    detectionOrders(world).unshift(order)
    return order
  })
})
answer(api.tongueOrder, ({ status, userId, page, limit }, world) => {
  const owner = reachable(world, userId)
  // A status of -1 matches every order, as it is always in the list that is searched; another
  // number matches just the orders in that state.
  const found = detectionOrders(world).filter(
    (one) => one.userId === owner && [-1, one.status].includes(Number(status)),
  )
  return paged(
    found.map((one) => present(world, one)),
    page,
    limit,
  )
})
answer(api.getOrderDetails, ({ id }, world) => present(world, own(world, id)))
// First whether the caller may reach the order, then whether it is still unpaid; only then is it
// marked as cancelled by the user.
answer(api.cancelOrder, ({ id }, world) => cancel(unpaid(own(world, id)), CANCELLED_BY.user))
