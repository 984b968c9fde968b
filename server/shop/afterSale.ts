// Refunds and exchanges: asked for, looked at by the seller, sent back, settled.
import { refuse } from '../refusal'
import type { Order, OrderLine } from '../world/orders'
import { DAY, MINUTE } from '../world/units'
import type { World } from '../world/world'
import { book } from './ledger'

export interface AfterSale {
  id: string
  userId: string
  orderId: string
  lineId: number
  /** 0 refund only, 1 return and refund, 2 exchange. */
  type: number
  /** 10 in review, 20 approved, 30 sent back, 40 exchange goods sent, 50 finished, 60 closed. */
  status: number
  childStatus: number
  pieces: number
  /** What comes back to the buyer, in cents. */
  refund: number
  newSkuCode: string
  reason: string
  description: string
  back: { company: string; waybill: string; remark: string }
  sendWaybill: string
  createdAt: number
  changedAt: number
  steps: { status: number; title: string; content: string; at: number }[]
}

/** The seller looks at a request, and at what came back, after so long. */
const SELLER_NEEDS = 5 * MINUTE
export const SEND_BACK_WITHIN = 7 * DAY

/** A line's share of what was taken off the order. */
export const lineDiscount = ({ discount, goodsMoney }: Order, { price, count }: OrderLine) =>
  (goodsMoney ? Math.round((Math.min(discount, goodsMoney) * price * count) / goodsMoney) : 0)

export function refundFor(order: Order, line: OrderLine, pieces: number) {
  const off = lineDiscount(order, line)
  const piece = line.price - Math.round(off / line.count)
  const left = line.count - line.afterSale.done
  return pieces === left ? line.price * line.count - off - piece * line.afterSale.done : piece * pieces
}

function step(sale: AfterSale, status: number, title: string, content: string, at: number) {
  sale.status = status
  sale.changedAt = at
  sale.steps.unshift({ status, title, content, at })
}

export const lineOf = (world: World, lineId: string | number) => {
  for (const order of world.orders) {
    const line = order.lines.find(({ id }) => id === Number(lineId))
    if (line && order.buyerId === world.user.id) return { order, line }
  }
  refuse('订单商品不存在')
}

export function ask(world: World, wanted: Pick<AfterSale, 'type' | 'pieces' | 'newSkuCode' | 'reason' | 'description' | 'lineId'>) {
  const { order, line } = lineOf(world, wanted.lineId)
  const left = line.count - line.afterSale.done - line.afterSale.asked
  if (order.status < 1 || order.status > 3) refuse('该订单不能申请售后')
  if (line.lettering) refuse('刻字商品不支持退换')
  if (!(wanted.pieces >= 1) || wanted.pieces > left) refuse(left ? `最多可申请${left}件` : '该商品已在售后中')
  if (!wanted.reason) refuse('请选择原因')
  const now = world.now()
  const sale: AfterSale = {
    ...wanted, id: `SH${world.next('afterSale', 700001)}`, userId: world.user.id, orderId: order.id, status: 10, childStatus: 0,
    refund: wanted.type === 2 ? 0 : refundFor(order, line, wanted.pieces), back: { company: '', waybill: '', remark: '' }, sendWaybill: '',
    createdAt: now, changedAt: now, steps: [],
  }
  step(sale, 10, '买家', `提交了申请，原因：${wanted.reason}`, now)
  line.afterSale.asked += wanted.pieces
  world.afterSales.unshift(sale)
  return sale
}

function end(world: World, sale: AfterSale, status: 50 | 60, text: string, at: number, childStatus = 0) {
  const order = world.orders.find(({ id }) => id === sale.orderId)!
  const line = order.lines.find(({ id }) => id === sale.lineId)!
  line.afterSale.asked -= sale.pieces
  sale.childStatus = childStatus
  step(sale, status, status === 50 ? '商家' : '系统', text, at)
  if (status === 60) return
  line.afterSale.done += sale.pieces
  if (sale.type === 2) return
  const buyer = world.userById(order.buyerId)
  if (buyer && order.paidBy === 0) book(world, buyer, 'balance', sale.refund, 6, order.id)
  if (order.lines.every(({ afterSale, count }) => afterSale.done === count)) order.status = 6
}

export function withdraw(world: World, sale: AfterSale) {
  if (sale.status !== 10) refuse('商家已处理，不能撤销')
  end(world, sale, 60, '买家撤销了申请', world.now(), 61)
}
export function sendBack(world: World, sale: AfterSale, back: AfterSale['back']) {
  if (sale.status !== 20 && sale.status !== 30) refuse('当前状态不能填写物流')
  if (!back.waybill.trim()) refuse('请填写物流单号')
  sale.back = back
  step(sale, 30, '买家', `已寄出商品，单号：${back.waybill}`, world.now())
}
export function receive(world: World, sale: AfterSale) {
  if (sale.status !== 40) refuse('当前状态不能确认收货')
  end(world, sale, 50, '买家已收到换货商品', world.now())
}

/** The seller's side, which goes on by itself as time passes. */
export function look(world: World, sale: AfterSale) {
  const now = world.now()
  if (sale.status === 20 && now - sale.changedAt >= SEND_BACK_WITHIN) end(world, sale, 60, '超时未寄回商品，申请已关闭', now, 62)
  if (now - sale.changedAt < SELLER_NEEDS) return
  if (sale.status === 10) {
    if (sale.type === 0) end(world, sale, 50, '同意退款，款项已原路退回', now)
    else step(sale, 20, '商家', '同意申请，请在7天内寄回商品', now)
  } else if (sale.status === 30) {
    if (sale.type === 1) end(world, sale, 50, '已收到退货，款项已原路退回', now)
    else {
      sale.sendWaybill = `YD${sale.id.slice(2)}`
      step(sale, 40, '商家', `换货商品已寄出，单号：${sale.sendWaybill}`, now)
    }
  }
}
