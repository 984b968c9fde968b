// What is paid at a store's till: goods that the staff ring up, or an amount that a customer pays by the store's code.
import { BALANCE, PAID_BY, PAY_FOR } from '@/api/payment'
import { COUNTER_ORDER } from '@/api/storeOrders'
import type { User } from '../account/users'
import { allVouchers } from '../coupon/vouchers'
import { skuByCode } from '../goods/goods'
import { priceFor } from '../goods/prices'
import { payable } from '../payment/payments'
import { refuse } from '../refusal'
import { defaultBuyerId, storeById } from '../stores/stores'
import { worksAt, type Asked } from '../storeShop/orders'
import { asTimePasses, control, occasion, records } from '../subject'
import { DAY } from '../units'
import { book } from '../wallet/ledger'
import type { World } from '../world'

export interface CounterOrder {
  id: string
  status: number
  storeId: number
  /** Empty until a guest is named. */
  buyerId: string
  /** Who rang it up; nobody where the customer paid by the store's code. */
  proxyUserId: string | null
  lines: (Asked & { goodId: number; price: number })[]
  /** In cents. It never changes. */
  total: number
  remark: string
  storeRemark: string
  paid: { way: number; payerId: string; at: number } | null
  madeUpBy: string | null
  refundReason: string
  /** It made the buyer a VIP. */
  upgraded?: boolean
  /** When it renewed the grade of a buyer who was one already. */
  renewedAt?: number
  createdAt: number
  updatedAt: number
}

export const PAY_WITHIN = DAY
const CHANGED = '订单状态已变更，请刷新后再试'

/** The newest first. */
export const counterOrders = records('counterOrders', (): CounterOrder[] => [])
export const counterOrderPaid = occasion<CounterOrder>('counterOrderPaid')
/** Paid, and its customer and goods are known. */
export const counterOrderCompleted = occasion<CounterOrder>('counterOrderCompleted')
export const counterOrderRefunded = occasion<CounterOrder>('counterOrderRefunded')

export const counterOrderById = (world: World, id: string | number) =>
  counterOrders(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')
export function counterOrderOfOwnStore(world: World, id: string | number) {
  const order = counterOrderById(world, id)
  return worksAt(world, order.storeId) ? order : refuse('您没有该门店的权限')
}

export const counterSku = (world: World, skuCode: string) => skuByCode(world, skuCode) ?? refuse('商品不存在')

/** These goods at this buyer's prices. */
export const counterLines = (world: World, buyer: User | undefined, asked: Asked[]) =>
  asked.map(({ skuCode, count }) => {
    const { good, sku } = counterSku(world, skuCode)
    return { goodId: good.id, skuCode: sku.code, count, price: priceFor(buyer, good, sku) }
  })
export const worthOf = (lines: CounterOrder['lines']) => lines.reduce((sum, { price, count }) => sum + price * count, 0)

function takeStock(world: World, lines: Asked[]) {
  for (const { skuCode, count } of lines) {
    const { good, sku } = counterSku(world, skuCode)
    if (!Number.isInteger(count) || count < 1) refuse('购买数量有误')
    const wanted = lines.reduce((sum, one) => sum + (one.skuCode === skuCode ? one.count : 0), 0)
    if (wanted > sku.stocks) refuse(`${good.name}库存不足，仅剩${sku.stocks}件`)
  }
  for (const { skuCode, count } of lines) counterSku(world, skuCode).sku.stocks -= count
}

type Begun = Pick<CounterOrder, 'id' | 'storeId' | 'total'> & Partial<CounterOrder>
export const newCounterOrder = (at: number, begun: Begun): CounterOrder => ({
  status: COUNTER_ORDER.unpaid,
  buyerId: '',
  proxyUserId: null,
  lines: [],
  remark: '',
  storeRemark: '',
  paid: null,
  madeUpBy: null,
  refundReason: '',
  createdAt: at,
  updatedAt: at,
  ...begun,
})
function open(world: World, begun: Omit<Begun, 'id'>) {
  const order = newCounterOrder(world.now(), { ...begun, id: String(world.next('counterOrder', 52001001)) })
  counterOrders(world).unshift(order)
  return order
}

interface RungUp {
  storeId: number
  /** The store's default buyer makes it a guest's order. */
  buyer: User
  lines: Asked[]
  /** What the buyer's coupons and cards take off, in cents. */
  discount?: number
  remark?: string
}
/** The logged-in staff member rings up goods. Whether they may act for this buyer is the caller's to check. */
export function placeCounterOrder(world: World, { storeId, buyer, lines: asked, discount = 0, remark = '' }: RungUp) {
  if (!worksAt(world, storeId)) refuse('您没有该门店的权限')
  if (!asked.length) refuse('订单里没有商品')
  const lines = counterLines(world, buyer, asked)
  takeStock(world, lines)
  const order = open(world, {
    storeId,
    lines,
    remark,
    buyerId: buyer.id === defaultBuyerId(storeId) ? '' : buyer.id,
    proxyUserId: world.user.id,
    total: Math.max(0, worthOf(lines) - discount),
  })
  if (!order.total) settle(world, order, PAID_BY.storedValue, world.user.id)
  return order
}

/** Somebody has scanned the store's code and typed an amount, in cents. No login is needed. */
export function payByStoreCode(world: World, storeId: string | number, total: number, remark = '') {
  if (!Number.isInteger(total) || total < 1) refuse('请输入正确的金额')
  return open(world, { storeId: storeById(storeId).id, total, remark, buyerId: world.visitor?.id ?? '' })
}

function move(world: World, order: CounterOrder, status: number) {
  Object.assign(order, { status, updatedAt: world.now() })
  if (status === COUNTER_ORDER.done) counterOrderCompleted(world, order)
}

function settle(world: World, order: CounterOrder, way: number, payerId: string) {
  Object.assign(order, { paid: { way, payerId, at: world.now() }, status: COUNTER_ORDER.toMakeUp })
  counterOrderPaid(world, order)
  move(world, order, order.buyerId && order.lines.length ? COUNTER_ORDER.done : COUNTER_ORDER.toMakeUp)
}

/** Names what a paid order lacks. A customer, goods or a remark that it has stay, and so does the amount. */
export function makeUp(world: World, order: CounterOrder, buyerId: string | number, asked: Asked[], remark = '') {
  if (order.status !== COUNTER_ORDER.toMakeUp) refuse(CHANGED)
  const buyer = world.userById(order.buyerId || buyerId)
  if (!buyer || buyer.locked) refuse('请选择消费客户')
  if (!order.buyerId && buyer === world.user) refuse('不能为自己补单')
  if (!order.lines.length) {
    if (!asked.length) refuse('请添加商品')
    if (asked.some(({ skuCode }) => counterSku(world, skuCode).good.storeId !== order.storeId))
      refuse('该门店没有此商品')
    const lines = counterLines(world, buyer, asked)
    takeStock(world, lines)
    order.lines = lines
  }
  Object.assign(order, {
    buyerId: buyer.id,
    madeUpBy: world.user.id,
    remark: [order.remark, remark].filter(Boolean).join('；'),
  })
  move(world, order, COUNTER_ORDER.done)
}

function giveBack(world: World, order: CounterOrder) {
  for (const { skuCode, count } of order.lines) counterSku(world, skuCode).sku.stocks += count
  for (const voucher of allVouchers(world)) if (voucher.orderId === order.id) voucher.orderId = null
}

export function closeCounterOrder(world: World, order: CounterOrder, status: number) {
  if (order.status !== COUNTER_ORDER.unpaid) refuse(CHANGED)
  giveBack(world, order)
  move(world, order, status)
}

/** The money goes back to whoever paid. */
export function refundCounterOrder(world: World, order: CounterOrder, reason: string) {
  if (!order.paid || order.status === COUNTER_ORDER.refunded) refuse(CHANGED)
  giveBack(world, order)
  if (order.paid.way === PAID_BY.storedValue)
    book(world, world.userById(order.paid.payerId)!, 'balance', order.total, BALANCE.refund, order.id)
  order.refundReason = reason
  move(world, order, COUNTER_ORDER.refunded)
  counterOrderRefunded(world, order)
}

payable(PAY_FOR.staffOrder, {
  due(world, orderId) {
    const { paid, status, total } = counterOrderById(world, orderId)
    if (paid) refuse('订单已支付，请勿重复支付')
    return status === COUNTER_ORDER.unpaid ? total : refuse('订单已取消')
  },
  settle: (world, { orderId, way, userId }) => settle(world, counterOrderById(world, orderId), way, userId),
})

asTimePasses('counterOrders', (world) => {
  for (const order of counterOrders(world))
    if (order.status === COUNTER_ORDER.unpaid && world.now() - order.createdAt >= PAY_WITHIN)
      closeCounterOrder(world, order, COUNTER_ORDER.timedOut)
})

control('counter-refund', ({ id, why = '客户申请退款' }: { id: string; why?: string }, world) => {
  refundCounterOrder(world, counterOrderById(world, id), why)
  return {}
})
