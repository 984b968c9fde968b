// AI detection, as far as the health orders list it: orders (pay kind 24) and finished detections.
import * as api from '@/api/detectionApi'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { payable } from '../payment/payments'
import { asTimePasses, records } from '../subject'
import { DAY, MINUTE, picture, timeText, yuan } from '../units'
import type { World } from '../world'

const { DETECTION, DETECTION_ORDER: AT } = api
const MEMBER = '600010001'

/** By type; the price is for one detection, in cents. */
export const detectionKinds = [
  ['AI舌诊', '拍一张舌象，看懂身体的信号', 1990, 8],
  ['AI面诊', '从面色读出脏腑状态', 1990, 1],
  ['体质检测', '九种体质，你是哪一种', 2990, 4],
  ['智能辩证', '舌象加问诊，辨明证型', 3990, 15],
  ['AI手诊', '掌纹里的健康线索', 1990, 3],
].map(([name, slogan, price, pictured], type) => ({
  id: 7101 + type,
  type,
  name: String(name),
  slogan: String(slogan),
  price: Number(price),
  icon: picture('service', Number(pictured)),
}))

/**
 * Holds no prices: amounts are worked out from detectionKinds whenever they are needed. A line's
 * type is also the index into that list, so it must be one of its positions.
 */
export interface DetectionOrder {
  id: string
  userId: string
  status: number
  createdAt: number
  lines: { type: number; count: number }[]
}
/**
 * The first order is five minutes old and so can still be paid until it is a day old; the other
 * two are already settled or cancelled.
 */
export const detectionOrders = records('detectionOrders', (world): DetectionOrder[] => [
  {
    id: '924',
    userId: MEMBER,
    status: AT.unpaid,
    createdAt: world.now() - 5 * MINUTE,
    lines: [{ type: DETECTION.tongue, count: 10 }],
  },
  {
    id: '71000001',
    userId: MEMBER,
    status: AT.done,
    createdAt: world.now() - 20 * DAY,
    lines: detectionKinds.map(({ type }) => ({ type, count: type ? 1 : 3 })),
  },
  {
    id: '71000002',
    userId: MEMBER,
    status: AT.cancelled,
    createdAt: world.now() - 26 * DAY,
    lines: [{ type: DETECTION.face, count: 2 }],
  },
])
/**
 * The records lie three days apart, starting two days back: 2, 5, 8, 11 and 14 days ago.
 */
export const detections = records('detections', (world): (api.DetectionRecord & { userId: string })[] =>
  (
    [
      [DETECTION.tongue, 86, '舌淡红、苔薄白，整体状态良好'],
      [DETECTION.tongue, 74, '舌边有齿痕，苔白略腻，提示脾虚湿盛'],
      [DETECTION.face, 0, '面色偏黄，眼周略暗，注意休息'],
      [DETECTION.constitution, 0, '容易疲乏，说话声音低，活动后易出汗'],
      [DETECTION.dialectical, 0, '食欲不振，饭后腹胀，四肢困重'],
    ] as const
  ).map(([type, scope, result], i) => ({
    id: crypto.randomUUID(),
    userId: MEMBER,
    type,
    scope,
    result,
    mainPerformance: result,
    createTime: timeText(world.now() - (2 + 3 * i) * DAY),
    imageUrl: `/halden/placeholder/${type === DETECTION.face ? 8 : 4}.png`,
    sex: 2,
    age: 32,
    name: '林晓月',
    constitutionNames: type === DETECTION.dialectical ? '脾虚湿困证' : '气虚质',
  })),
)

/**
 * In cents: order 924 with 10 detections at 1990 comes to 19900, shown as 199.00.
 */
const totalOf = ({ lines }: DetectionOrder) =>
  lines.reduce((sum, { type, count }) => sum + detectionKinds[type]!.price * count, 0)
/**
 * Finds an order that can still be paid or cancelled and refuses any other. With a userId given,
 * somebody else's order is answered as if it didn't exist.
 */
function unpaid(world: World, id: string | number, userId?: string) {
  const order =
    detectionOrders(world).find((one) => one.id === String(id) && (!userId || one.userId === userId)) ??
    refuse('订单不存在')
  return order.status === AT.unpaid ? order : refuse('订单状态已变更，请刷新后重试')
}
payable(24, {
  due: (world, id) => totalOf(unpaid(world, id)),
  // Looks the order up as unpaid once more, so one that was cancelled or paid in the meantime is
  // refused instead of being marked done.
  settle: (world, { orderId }) => void (unpaid(world, orderId).status = AT.done),
})
// An order exactly a day old is already cancelled. Paid and cancelled orders are left alone,
// whatever their age.
asTimePasses('detectionOrders', (world) => {
  for (const one of detectionOrders(world))
    if (one.status === AT.unpaid && world.now() - one.createdAt >= DAY) one.status = AT.cancelled
})

// A status of -1 lists all the user's orders. The filter may arrive as text and is compared as a
// number.
answer(api.tongueOrder, ({ status, page, limit }, world) => {
  const { id } = world.user
  const own = detectionOrders(world).filter(
    (one) => one.userId === id && (Number(status) === -1 || one.status === Number(status)),
  )
  // In each line the price in yuan follows the spread, as it has to replace the price in cents
  // that comes with the kind.
  return paged(
    own.map((one) => ({
      id: one.id,
      status: one.status,
      createTime: timeText(one.createdAt),
      totalMoney: yuan(totalOf(one)),
      tongueOrderGoods: one.lines.map(({ type, count }) => ({
        ...detectionKinds[type]!,
        price: yuan(detectionKinds[type]!.price),
        count,
      })),
    })),
    page,
    limit,
  )
})
// Going through unpaid means that a finished order can't be cancelled, nor one of another user.
answer(api.cancelOrder, ({ id }, world) => void (unpaid(world, id, world.user.id).status = AT.cancelled))
answer(api.tongueRecords, ({ type, page, limit }, world) => {
  const { id } = world.user
  return paged(
    detections(world).filter((one) => one.userId === id && one.type === Number(type)),
    page,
    limit,
  )
})
// Works by position, because each kind's type equals its index; an unknown type gives null.
answer(api.getAiTongueConfigByType, ({ type }) => detectionKinds[Number(type)] ?? null)
