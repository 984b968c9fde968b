// Refunds and exchanges: asked for, looked at by the seller, sent back, settled.
import { AFTER_SALE, CLOSED_FOR_GOOD, REQUEST } from '@/api/afterSale'
import { EXCHANGED, MALL_ORDER } from '@/api/orders'
import { BALANCE, PAID_BY } from '@/api/payment'
import { POINTS } from '@/api/points'
import { putBack, worthFor } from '../foundationCard/cards'
import { goodById, skuByCode } from '../goods/goods'
import { allOrders, type Order, type OrderLine } from '../order/orders'
import { pointsOf } from '../order/steps'
import { refuse } from '../refusal'
import { records, asTimePasses, control, occasion } from '../subject'
import { DAY, MINUTE, yuan } from '../units'
import { book, takeBackPoints } from '../wallet/ledger'
import type { World } from '../world'
import { exchangeStatus } from './exchanges'

export interface AfterSale {
  id: string
  userId: string
  orderId: string
  lineId: number
  /** `AFTER_SALE` */
  type: number
  /** `REQUEST` */
  status: number
  /** In review: 1 once the seller works on it. Closed: one of those below. */
  childStatus: number
  pieces: number
  /** What comes back to the buyer: the goods' money and the freight in cents, points, and pieces on a foundation card. */
  refund: number
  freight: number
  points: number
  toCard: number
  newSkuCode: string
  lettering: string
  /** Where the exchange goods go. */
  receiver: Order['receiver']
  /** Pictures joined by ",". */
  pictures: string
  back: { company: string; waybill: string; remark: string }
  sendWaybill: string
  createdAt: number
  changedAt: number
  /** `remark`: why it was asked for, or refused. */
  steps: { status: number; at: number; remark: string }[]
}

/** `childStatus` of a closed request; the app knows only the one that can't be asked for again. */
const [WITHDRAWN, REFUSED] = [61, 62]
/** The seller takes so long for each step that is his. */
const SELLER_NEEDS = 5 * MINUTE
export const SEND_BACK_WITHIN = 7 * DAY
const RECEIVED_AFTER = 7 * DAY

export const carriers = [
  { companyName: '云达快递', companyAbbreviation: 'YD' },
  { companyName: '飞马速运', companyAbbreviation: 'FM' },
  { companyName: '邮政包裹', companyAbbreviation: 'YZ' },
]
export const carrierName = (code: string) =>
  carriers.find(({ companyAbbreviation }) => companyAbbreviation === code)?.companyName ?? code

/** What was given for the pieces. Those paid with money go back first, and the last of them take what the rounding has left. */
function refundFor(order: Order, line: OrderLine, pieces: number) {
  const {
    price,
    afterSale: { done },
  } = line
  const count = line.count - (order.byCard?.goodId === line.goodId ? order.byCard.pieces : 0)
  const paid = Math.max(0, Math.min(pieces, count - done))
  if (!paid) return { refund: 0, toCard: pieces }
  const discount = line.discount - worthFor(order, line)
  const piece = price - Math.round(discount / count)
  return {
    refund: paid === count - done ? price * count - discount - piece * done : piece * paid,
    toCard: pieces - paid,
  }
}

/** What is sent together with these goods. */
const parcelOf = (world: World, order: Order, { goodId }: OrderLine) =>
  order.lines.filter((line) => goodById(world, line.goodId).brandId === goodById(world, goodId).brandId)
/** Pieces for which nobody has asked the money back. */
const staying = (parcel: readonly OrderLine[]) =>
  parcel.reduce((sum, { count, afterSale }) => sum + count - afterSale.done - afterSale.asked, 0)

/** A brand's parcel that will never leave costs no freight: it comes back with the request that empties the parcel. */
export function freightFor(world: World, order: Order, line: OrderLine, pieces: number) {
  const parcel = parcelOf(world, order, line)
  const given = allAfterSales(world).some(
    ({ lineId, freight, status }) => freight && status !== REQUEST.closed && parcel.some(({ id }) => id === lineId),
  )
  return order.status === MALL_ORDER.paid && staying(parcel) === pieces && !given
    ? (order.freights[goodById(world, line.goodId).brandId] ?? 0)
    : 0
}

/** Why nothing can be asked for a line. One request at a time, or two would both reckon with the same pieces. */
export function barred(world: World, order: Order, { id, count, lettering, afterSale }: OrderLine) {
  if (order.status < MALL_ORDER.paid || order.status > MALL_ORDER.completed) return '该订单不能申请售后'
  if (exchangeStatus(world, order) === EXCHANGED.underWay) return '该订单有商品在换货中！'
  if (lettering) return '刻字商品不支持退换'
  if (afterSale.asked) return '该商品已在售后中'
  if (afterSale.done === count) return '该商品已全部退款'
  return allAfterSales(world).some(({ lineId, childStatus }) => lineId === id && childStatus === CLOSED_FOR_GOOD)
    ? '没有在期限内寄回商品，不能再次申请'
    : ''
}

export const lineOf = (world: World, lineId: string | number) => {
  for (const order of allOrders(world)) {
    const line = order.lines.find(({ id }) => id === Number(lineId))
    if (line && order.buyerId === world.user.id) return { order, line }
  }
  refuse('订单商品不存在')
}
/** Of the same goods, what costs no more: nobody pays a difference. */
export function exchangeable(world: World, line: OrderLine) {
  const { skus } = goodById(world, line.goodId)
  const own = skus.find(({ code }) => code === line.skuCode)
  return skus.filter(({ price }) => !own || price <= own.price)
}
const partsOf = (world: World, { orderId, lineId }: AfterSale) => {
  const order = allOrders(world).find(({ id }) => id === orderId)!
  return { order, line: order.lines.find(({ id }) => id === lineId)! }
}

function step(sale: AfterSale, status: number, at: number, remark = '') {
  sale.status = status
  sale.changedAt = at
  sale.steps.unshift({ status, at, remark })
}

const pointsFor = (world: World, order: Order, { goodId }: OrderLine, pieces: number) =>
  order.points ? (goodById(world, goodId).exchange?.points ?? 0) * pieces : 0

/** What became of the orders that had been refunded before. */
const pastRefunds = (world: World): AfterSale[] =>
  allOrders(world)
    .filter(({ status }) => status === MALL_ORDER.refunded)
    .flatMap((order) =>
      order.lines.map((line): AfterSale => {
        line.afterSale.done = line.count
        const at = order.updatedAt + 2 * DAY
        const sale: AfterSale = {
          id: `SH6${line.id}`,
          userId: order.buyerId,
          orderId: order.id,
          lineId: line.id,
          type: AFTER_SALE.refund,
          status: REQUEST.inReview,
          childStatus: 0,
          pieces: line.count,
          refund: line.price * line.count - line.discount,
          freight: 0,
          points: pointsFor(world, order, line, line.count),
          toCard: 0,
          newSkuCode: '',
          lettering: '',
          receiver: order.receiver,
          pictures: '',
          back: { company: '', waybill: '', remark: '' },
          sendWaybill: '',
          createdAt: at,
          changedAt: at,
          steps: [],
        }
        step(sale, REQUEST.inReview, at)
        step(sale, REQUEST.finished, at + 5 * MINUTE)
        return sale
      }),
    )

type Wanted = Pick<AfterSale, 'type' | 'pieces' | 'pictures' | 'lineId'> &
  Partial<Pick<AfterSale, 'newSkuCode' | 'lettering' | 'receiver'>>

export function ask(world: World, reason: string, wanted: Wanted) {
  const { order, line } = lineOf(world, wanted.lineId)
  const { type, pieces } = wanted
  const left = line.count - line.afterSale.done
  const why = barred(world, order, line)
  if (why) refuse(why)
  if (order.upgraded) refuse('该订单提升了您的会员等级，请联系客服处理')
  if (order.status === MALL_ORDER.paid && type !== AFTER_SALE.refund) refuse('商品还未发货，只能申请退款')
  if (!Number.isInteger(pieces) || pieces < 1 || pieces > left) refuse(`最多可申请${left}件`)
  if (!reason) refuse('请选择原因')
  if (
    type === AFTER_SALE.exchange &&
    (!exchangeable(world, line).some(({ code }) => code === wanted.newSkuCode) || !wanted.receiver?.address)
  )
    refuse('请选择换货商品和收货地址')
  const now = world.now()
  const isRefund = type !== AFTER_SALE.exchange
  const sale: AfterSale = {
    newSkuCode: '',
    lettering: '',
    receiver: order.receiver,
    ...wanted,
    id: `SH${world.next('afterSale', 700001)}`,
    userId: world.user.id,
    orderId: order.id,
    status: REQUEST.inReview,
    childStatus: 0,
    ...(isRefund ? refundFor(order, line, pieces) : { refund: 0, toCard: 0 }),
    freight: freightFor(world, order, line, pieces),
    points: isRefund ? pointsFor(world, order, line, pieces) : 0,
    back: { company: '', waybill: '', remark: '' },
    sendWaybill: '',
    createdAt: now,
    changedAt: now,
    steps: [],
  }
  step(sale, REQUEST.inReview, now, reason)
  line.afterSale.asked += pieces
  allAfterSales(world).unshift(sale)
  return sale
}

function close(world: World, sale: AfterSale, childStatus: number, remark?: string) {
  partsOf(world, sale).line.afterSale.asked -= sale.pieces
  sale.childStatus = childStatus
  step(sale, REQUEST.closed, world.now(), remark)
}

/** `paid` says what went back: points, money or both. */
export const paidBack = occasion<{ order: Order; paid: string; /** Of the goods, in cents. */ refund: number }>(
  'paidBack',
)

function payBack(world: World, sale: AfterSale) {
  const { order, line } = partsOf(world, sale)
  // Another request was withdrawn meanwhile: the parcel leaves after all.
  if (staying(parcelOf(world, order, line))) sale.freight = 0
  line.afterSale.asked -= sale.pieces
  line.afterSale.done += sale.pieces
  const buyer = world.userById(order.buyerId)
  const money = sale.refund + sale.freight
  const payer = world.userById(order.payerId ?? order.buyerId)
  if (payer && order.paidBy === PAID_BY.storedValue) book(world, payer, 'balance', money, BALANCE.refund, order.id)
  if (buyer) book(world, buyer, 'points', sale.points, POINTS.exchangeReturned, order.id)
  takeBackPoints(world, order.id, pointsOf(world, order))
  putBack(world, order, line.goodId, sale.toCard)
  // What has never left the store is for sale again.
  const sku = order.status === MALL_ORDER.paid && skuByCode(world, line.skuCode)?.sku
  if (sku) sku[line.ahead ? 'prepareStocks' : 'stocks'] += sale.pieces
  if (order.lines.every(({ afterSale, count }) => afterSale.done === count)) order.status = MALL_ORDER.refunded
  const paid = [sale.points && `${sale.points}积分`, money && `¥${yuan(money)}`].filter(Boolean).join('和')
  if (paid) paidBack(world, { order, paid, refund: sale.refund })
  step(sale, REQUEST.finished, world.now())
}

function sendNew(world: World, sale: AfterSale) {
  const sku = skuByCode(world, sale.newSkuCode)!.sku
  sku.stocks = Math.max(0, sku.stocks - sale.pieces)
  sale.sendWaybill = `YD${sale.id.slice(2)}`
  step(sale, REQUEST.exchangeSent, world.now())
}

export function withdraw(world: World, sale: AfterSale) {
  if (sale.status !== REQUEST.inReview || sale.childStatus) refuse('商家已处理，不能撤销')
  close(world, sale, WITHDRAWN)
}
export function sendBack(world: World, sale: AfterSale, back: AfterSale['back']) {
  if (sale.status !== REQUEST.approved && sale.status !== REQUEST.sentBack) refuse('当前状态不能填写物流')
  if (!back.waybill.trim()) refuse('请填写物流单号')
  sale.back = back
  step(sale, REQUEST.sentBack, world.now())
}
export function receive(world: World, sale: AfterSale) {
  if (sale.status !== REQUEST.exchangeSent) refuse('当前状态不能确认收货')
  partsOf(world, sale).line.afterSale.asked -= sale.pieces
  step(sale, REQUEST.finished, world.now())
}

/** What the seller does with a request that stands as it must for that. */
const moves: Record<string, { from: number[]; run: (world: World, sale: AfterSale) => void }> = {
  looking: {
    from: [REQUEST.inReview],
    run(_, sale) {
      sale.childStatus = 1
    },
  },
  agreed: {
    from: [REQUEST.inReview],
    run(world, sale) {
      sale.childStatus = 0
      if (sale.type === AFTER_SALE.refund) return payBack(world, sale)
      step(sale, REQUEST.approved, world.now())
    },
  },
  refused: {
    from: [REQUEST.inReview, REQUEST.sentBack, REQUEST.received],
    run: (world, sale) => close(world, sale, REFUSED, '不符合售后条件'),
  },
  received: {
    from: [REQUEST.sentBack],
    run: (world, sale) => step(sale, REQUEST.received, world.now()),
  },
  settled: {
    from: [REQUEST.sentBack, REQUEST.received],
    run: (world, sale) => (sale.type === AFTER_SALE.exchange ? sendNew : payBack)(world, sale),
  },
}
export const sellerMoves = Object.keys(moves)
/** False when the request doesn't stand so. */
export function sellerDoes(world: World, sale: AfterSale, to: string) {
  const move = moves[to]
  if (!move?.from.includes(sale.status)) return false
  move.run(world, sale)
  return true
}

/** What goes on by itself as time passes. */
export function look(world: World, sale: AfterSale) {
  const passed = world.now() - sale.changedAt
  if (sale.status === REQUEST.approved && passed >= SEND_BACK_WITHIN) close(world, sale, CLOSED_FOR_GOOD)
  if (sale.status === REQUEST.exchangeSent && passed >= RECEIVED_AFTER) receive(world, sale)
  const next = { [REQUEST.inReview]: 'agreed', [REQUEST.sentBack]: 'received', [REQUEST.received]: 'settled' }[
    sale.status
  ]
  if (next && passed >= SELLER_NEEDS) sellerDoes(world, sale, next)
}

export const allAfterSales = records('afterSales', pastRefunds)

asTimePasses('afterSales', (world) => {
  for (const sale of allAfterSales(world)) look(world, sale)
})

// The seller's hand: without an id in the latest request.
control('after-sale', ({ id, to }: { id?: string; to: string }, world) => {
  const sale = allAfterSales(world).find((one) => !id || one.id === id)
  if (!sale || !sellerDoes(world, sale, to)) refuse(`no such request, or not at this point: ${sellerMoves.join(', ')}`)
  return { id: sale.id, status: sale.status }
})
