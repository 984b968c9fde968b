// Refunds and exchanges: asked for, looked at by the seller, sent back, settled.
import { refuse } from '../refusal'
import type { Order, OrderLine } from '../world/orders'
import { DAY, MINUTE, timeText, yuan } from '../world/units'
import type { World } from '../world/world'
import { putBack } from './foundationCards'
import { book } from './ledger'

export interface AfterSale {
  id: string
  userId: string
  orderId: string
  lineId: number
  /** 0 refund only, 1 return and refund, 2 exchange. */
  type: number
  /** 10 in review, 20 approved, 30 sent back, 31 checked by the seller, 40 exchange goods sent, 50 finished, 60 closed. */
  status: number
  /** In review: 1 once the seller works on it. Closed: 61 withdrawn, 62 refused, 63 not sent back in time. */
  childStatus: number
  pieces: number
  /** What comes back to the buyer: the goods' money and the freight in cents, and points. */
  refund: number
  freight: number
  points: number
  newSkuCode: string
  lettering: string
  /** Where the exchange goods go. */
  receiver: Order['receiver']
  reason: string
  description: string
  /** Pictures joined by ",". */
  pictures: string
  back: { company: string; waybill: string; remark: string }
  sendWaybill: string
  createdAt: number
  changedAt: number
  steps: { status: number; title: string; content: string; at: number }[]
}

/** The seller takes so long for each step that is his. */
const SELLER_NEEDS = 5 * MINUTE
/**
 * Serves twice: the agreement prints the last day for sending back, and look closes the request
 * once the time is over.
 */
export const SEND_BACK_WITHIN = 7 * DAY
const RECEIVED_AFTER = 7 * DAY

export const carriers = [{ companyName: '云达快递', companyAbbreviation: 'YD' }, { companyName: '飞马速运', companyAbbreviation: 'FM' }, { companyName: '邮政包裹', companyAbbreviation: 'YZ' }]
/**
 * A code that isn't in the list comes back unchanged, so the buyer still sees something in the
 * step's text.
 */
export const carrierName = (code: string) => carriers.find(({ companyAbbreviation }) => companyAbbreviation === code)?.companyName ?? code

/** What was paid for the pieces. The last ones take what the rounding has left. */
export function refundFor({ price, count, discount, afterSale: { done } }: OrderLine, pieces: number) {
  // At a price of 1000 with 100 off 3 pieces, one piece counts 1000 - 33 = 967. Two refunded first
  // give 1934, and the last one gives 3000 - 100 - 1934 = 966, so the line adds up to the 2900
  // paid.
  const piece = price - Math.round(discount / count)
  return pieces === count - done ? price * count - discount - piece * done : piece * pieces
}

/**
 * Searches all orders but accepts a line only if the current user bought it. Somebody else's line
 * ends in the same refusal as one that doesn't exist.
 */
export const lineOf = (world: World, lineId: string | number) => {
  for (const order of world.orders) {
    const line = order.lines.find(({ id }) => id === Number(lineId))
    if (line && order.buyerId === world.user.id) return { order, line }
  }
  refuse('订单商品不存在')
}
/**
 * Doesn't ask who the buyer is, unlike lineOf, so the seller's moves and the passing of time can
 * use it too. The order and line of a sale must still be in the world.
 */
const partsOf = (world: World, { orderId, lineId }: AfterSale) => {
  const order = world.orders.find(({ id }) => id === orderId)!
  return { order, line: order.lines.find(({ id }) => id === lineId)! }
}

/**
 * Newest step first. Setting changedAt restarts the waiting times, because look counts from it.
 */
function step(sale: AfterSale, status: number, title: string, content: string, at: number) {
  sale.status = status
  sale.changedAt = at
  sale.steps.unshift({ status, title, content, at })
}

/** What became of the orders that had been refunded before. */
export const pastRefunds = (orders: readonly Order[]): AfterSale[] => orders.filter(({ status }) => status === 6).flatMap(order => order.lines.map((line): AfterSale => {
  // Counts the whole line as refunded, so ask finds no pieces left on it. Only the record is built
  // here; nothing is booked in the ledger.
  line.afterSale.done = line.count
  const at = order.updatedAt + 2 * DAY
  const sale: AfterSale = {
    id: `SH6${line.id}`, userId: order.buyerId, orderId: order.id, lineId: line.id, type: 0, status: 10, childStatus: 0, pieces: line.count,
    refund: line.price * line.count - line.discount, freight: 0, points: 0, newSkuCode: '', lettering: '', receiver: order.receiver,
    reason: '不想要了', description: '', pictures: '', back: { company: '', waybill: '', remark: '' }, sendWaybill: '', createdAt: at, changedAt: at, steps: [],
  }
  step(sale, 10, '您提交了退款申请', '原因：不想要了', at)
  step(sale, 50, '退款成功', `¥${yuan(sale.refund)}已原路退回`, at + 5 * MINUTE)
  return sale
}))

type Wanted = Pick<AfterSale, 'type' | 'pieces' | 'reason' | 'description' | 'pictures' | 'lineId'> & Partial<Pick<AfterSale, 'newSkuCode' | 'lettering' | 'receiver' | 'freight'>>

export function ask(world: World, wanted: Wanted) {
  const { order, line } = lineOf(world, wanted.lineId)
  const { type, pieces, reason, description } = wanted
  // Pieces in open requests are taken off as well as refunded ones: of 3 bought with 1 refunded
  // and 1 asked for, 1 is left.
  const left = line.count - line.afterSale.done - line.afterSale.asked
  if (order.status < 1 || order.status > 3) refuse('该订单不能申请售后')
  if (order.status === 1 && type !== 0) refuse('商品还未发货，只能申请退款')
  if (line.lettering) refuse('刻字商品不支持退换')
  // The negated comparison also refuses NaN, which would pass a plain "pieces < 1".
  if (!(pieces >= 1) || pieces > left) refuse(left ? `最多可申请${left}件` : '该商品已在售后中')
  if (!reason) refuse('请选择原因')
  // An exchange stays within the same good, for instance another size. The check also proves that
  // the sku exists, which the text of the choice below relies on.
  if (type === 2 && (world.sku(wanted.newSkuCode ?? '')?.good.id !== line.goodId || !wanted.receiver?.address)) refuse('请选择换货商品和收货地址')
  const now = world.now()
  const isRefund = type !== 2
  const choice = isRefund ? '' : `\n换成：${world.sku(wanted.newSkuCode!)!.sku.values.map(({ value }) => value).join('，')}${wanted.lettering ? `，刻字“${wanted.lettering}”` : ''}`
  // The order of the spread matters: defaults stand before it and give way to what was wanted,
  // while id, owner, status and refund stand after it and can't be overridden. An exchange carries
  // no refund and no points.
  const sale: AfterSale = {
    newSkuCode: '', lettering: '', receiver: order.receiver, freight: 0, ...wanted, id: `SH${world.next('afterSale', 700001)}`, userId: world.user.id, orderId: order.id, status: 10, childStatus: 0,
    refund: isRefund ? refundFor(line, pieces) : 0, points: isRefund && order.points ? (world.good(line.goodId).exchange?.points ?? 0) * pieces : 0,
    back: { company: '', waybill: '', remark: '' }, sendWaybill: '', createdAt: now, changedAt: now, steps: [],
  }
  step(sale, 10, `您提交了${isRefund ? '退款' : '换货'}申请`, `原因：${reason}${description && `\n说明：${description}`}${choice}`, now)
  // Reserves the pieces. Each way a request ends has to take them off again: close, payBack and
  // receive do so.
  line.afterSale.asked += pieces
  world.afterSales.unshift(sale)
  return sale
}

/**
 * Ends a request without a settlement. The pieces leave asked but don't enter done, so they can be
 * asked for again.
 */
function close(world: World, sale: AfterSale, childStatus: 61 | 62 | 63, title: string, content: string) {
  partsOf(world, sale).line.afterSale.asked -= sale.pieces
  sale.childStatus = childStatus
  step(sale, 60, title, content, world.now())
}

function payBack(world: World, sale: AfterSale) {
  const { order, line } = partsOf(world, sale)
  // Pieces move from asked to done first, because the checks below for a wholly refunded line or
  // order read done.
  line.afterSale.asked -= sale.pieces
  line.afterSale.done += sale.pieces
  const buyer = world.userById(order.buyerId)
  const money = sale.refund + sale.freight
  // Money goes to the balance only if the order has paidBy 0, while points are booked either way.
  // A zero amount leaves no entry, as book returns early.
  if (buyer && order.paidBy === 0) book(world, buyer, 'balance', money, 6, order.id)
  if (buyer) book(world, buyer, 'points', sale.points, 8, order.id)
  if (line.afterSale.done === line.count) putBack(world, order, line.goodId)
  // What has never left the store is for sale again.
  const sku = order.status === 1 && world.sku(line.skuCode)?.sku
  if (sku) sku[line.ahead ? 'prepareStocks' : 'stocks'] += sale.pieces
  // The order itself counts as refunded only when every piece of every line is. One refunded line
  // of two leaves its status as it was.
  if (order.lines.every(({ afterSale, count }) => afterSale.done === count)) order.status = 6
  step(sale, 50, '退款成功', `${sale.points ? `${sale.points}积分` : ''}${sale.points && money ? '和' : ''}${money ? `¥${yuan(money)}` : ''}已原路退回`, world.now())
}

function sendNew(world: World, sale: AfterSale) {
  const sku = world.sku(sale.newSkuCode)!.sku
  // Stock isn't checked when the exchange is asked for, so the subtraction stops at zero: 1 in
  // stock and 2 sent leaves 0, not -1.
  sku.stocks = Math.max(0, sku.stocks - sale.pieces)
  // Replaces the "SH" of the request's id, so SH700001 is sent as YD700001.
  sale.sendWaybill = `YD${sale.id.slice(2)}`
  step(sale, 40, '商家寄出了换货商品', `云达快递，单号${sale.sendWaybill}`, world.now())
}

export function withdraw(world: World, sale: AfterSale) {
  // Open to the buyer only until the seller starts: the move "looking" sets childStatus to 1 and
  // leaves the status at 10.
  if (sale.status !== 10 || sale.childStatus) refuse('商家已处理，不能撤销')
  close(world, sale, 61, '您撤销了申请', '')
}
export function sendBack(world: World, sale: AfterSale, back: AfterSale['back']) {
  // Status 30 is let in so that a waybill can be corrected until the seller has received the
  // goods. Each correction restarts the seller's waiting time through step.
  if (sale.status !== 20 && sale.status !== 30) refuse('当前状态不能填写物流')
  if (!back.waybill.trim()) refuse('请填写物流单号')
  // Kept before back is replaced, since an earlier waybill decides whether the step reads as sent
  // or as changed.
  const before = sale.back.waybill
  sale.back = back
  step(sale, 30, before ? '您修改了退货物流' : '您寄出了商品', `${carrierName(back.company)}，单号${back.waybill}${back.remark && `\n备注：${back.remark}`}`, world.now())
}
export function receive(world: World, sale: AfterSale, by = '您') {
  if (sale.status !== 40) refuse('当前状态不能确认收货')
  // The pieces don't enter done, because nothing was refunded. After a finished exchange they can
  // be asked for again.
  partsOf(world, sale).line.afterSale.asked -= sale.pieces
  step(sale, 50, `${by}确认收到了换货商品`, '换货完成', world.now())
}

/** What the seller does with a request that stands as it must for that. */
const moves: Record<string, { from: number[]; run: (world: World, sale: AfterSale, why: string) => void }> = {
  looking: { from: [10], run(_, sale) { sale.childStatus = 1 } },
  agreed: {
    from: [10],
    run(world, sale) {
      // Clears the mark of "looking", which would otherwise stay on the request through its later
      // states.
      sale.childStatus = 0
      // Nothing has to come back for a refund only, so it is paid at once and goes from 10
      // straight to 50.
      if (sale.type === 0) return payBack(world, sale)
      const now = world.now()
      step(sale, 20, '商家同意了申请', `请在${timeText(now + SEND_BACK_WITHIN).slice(0, 16)}前寄回商品`, now)
    },
  },
  refused: { from: [10, 30, 31], run: (world, sale, why) => close(world, sale, 62, '商家没有通过申请', `原因：${why || '与描述的情况不符'}`) },
  received: { from: [30], run: (world, sale) => step(sale, 31, '商家收到了退回的商品', '正在验收，请稍候', world.now()) },
  settled: { from: [30, 31], run: (world, sale) => (sale.type === 2 ? sendNew : payBack)(world, sale) },
}
export const sellerMoves = Object.keys(moves)
/** False when the request doesn't stand so. */
export function sellerDoes(world: World, sale: AfterSale, to: string, why = '') {
  const move = moves[to]
  // An unknown name is answered with false too, as the optional chaining yields undefined.
  if (!move?.from.includes(sale.status)) return false
  move.run(world, sale, why)
  return true
}

/** What goes on by itself as time passes. */
export function look(world: World, sale: AfterSale) {
  // Taken once, so a request makes at most one step per call, however long nobody looked. After
  // that step the time counts from now: a return sent back is received after 5 minutes and settled
  // 5 minutes after that.
  const passed = world.now() - sale.changedAt
  // Status 20 waits for the buyer, not the seller. Closing gives status 60, which has no next move
  // below.
  if (sale.status === 20 && passed >= SEND_BACK_WITHIN) close(world, sale, 63, '申请已自动关闭', '超过7天没有寄回商品')
  if (sale.status === 40 && passed >= RECEIVED_AFTER) receive(world, sale, '系统')
  // States absent here wait for the buyer or are over. Time alone only ever agrees; a refusal has
  // to come through sellerDoes.
  const next = { 10: 'agreed', 30: 'received', 31: 'settled' }[sale.status]
  if (next && passed >= SELLER_NEEDS) sellerDoes(world, sale, next)
}
