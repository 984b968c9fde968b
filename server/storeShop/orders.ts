// Orders of meals and goods: placed, paid, picked up at the store.
import type { RefusedLine } from '@/api/cart'
import { SALE } from '@/api/goods'
import { ORDER_TYPE } from '@/api/orders'
import { BALANCE, PAID_BY, PAY_FOR } from '@/api/payment'
import { ENDED_BY, MEALS, STORE_ORDER } from '@/api/storeOrders'
import type { User } from '../account/users'
import { priceFor } from '../goods/prices'
import { NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { payable } from '../payment/payments'
import { refuse } from '../refusal'
import { staffStoreOf, storeById } from '../stores/stores'
import { asTimePasses, control, occasion, records } from '../subject'
import { MINUTE } from '../units'
import { buyerFor } from '../valet/rights'
import { book } from '../wallet/ledger'
import type { World } from '../world'
import { storeSku, type StoreGood } from './goods'

export interface Asked {
  skuCode: string
  count: number
}
/**
 * An order starts unpaid, with paid and ended null. Payment fills paid, an early end fills ended,
 * and a handover leaves ended null. Orders stay in the list after they end, since history and
 * limits are read from it.
 */
export interface StoreOrder {
  id: string
  type: number
  status: number
  storeId: number
  buyerId: string
  /** Who placed it for the buyer. */
  proxyUserId: string | null
  /**
   * The price per piece in cents, fixed when the order is made, so later price changes of the
   * goods do not reach it.
   */
  lines: (Asked & { price: number })[]
  /** In cents: what the goods cost, and what is asked after the store has changed the price. */
  goods: number
  total: number
  phone: string
  remark: string
  storeRemark: string
  /** Shown by the buyer at the counter. */
  code: string
  /**
   * The payer is kept apart from the buyer, because a refund goes back to whoever paid.
   */
  paid: { way: number; payerId: string; at: number } | null
  ended: { by: number; reason: string } | null
  logs: { type: number; at: number; data: object }[]
  createdAt: number
}

/**
 * Both the deadline shown to the buyer and the timeout below use this value, so they cannot drift
 * apart.
 */
export const PAY_WITHIN = 30 * MINUTE
export const LOG = { placed: 1, paid: 2, priceChanged: 3, handedOver: 4, ended: 5 }

/** The newest first. */
export const storeOrders = records('storeOrders', (): StoreOrder[] => [])
/**
 * Raised as the last step of settling and of handing over, when the order already carries its new
 * status and log entry.
 */
export const storeOrderPaid = occasion<StoreOrder>('storeOrderPaid')
export const storeOrderCompleted = occasion<StoreOrder>('storeOrderCompleted')

export const orderTypeOf = (goodsType: number) => (goodsType === MEALS ? ORDER_TYPE.meal : ORDER_TYPE.product)
/**
 * These are the two states from which an order can still be ended.
 */
export const isOpen = ({ status }: StoreOrder) => status === STORE_ORDER.unpaid || status === STORE_ORDER.toPickUp
/**
 * A user without a post yields undefined, which equals no number, so the answer is false.
 */
export const worksAt = (world: World, storeId: string | number) =>
  staffStoreOf(world, world.user)?.id === Number(storeId)

/** Staff look an order up by its number, or by its buyer's id or phone. */
export const isFoundBy = (world: World, { id, buyerId }: { id: string; buyerId: string }, text: string) =>
  [id, buyerId, world.userById(buyerId)?.phone].some((one) => one?.includes(text.trim()))

/** Whose prices, limits and cart count: the user's, or a customer's in the hands of the store's staff. */
export const buyerAt = (world: World, storeId: string | number | undefined, customerId?: string | number): User =>
  !customerId || String(customerId) === world.user.id
    ? world.user
    : buyerFor(world, customerId, { storeId: storeId || refuse('门店不存在') })

/**
 * Asks nothing about who is calling; it serves payments and controls. Answers for users go through
 * storeOrderById.
 */
const anyOrder = (world: World, id: string | number) =>
  storeOrders(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')
/** An order is in the hands of its buyer and of its store. */
export function storeOrderById(world: World, id: string | number) {
  const order = anyOrder(world, id)
  // Outsiders get the same words as for an order that does not exist.
  return order.buyerId === world.user.id || worksAt(world, order.storeId) ? order : refuse('订单不存在')
}

/**
 * Counts pieces across all SKUs of the good, in open and completed orders. Cancelled, refused and
 * timed-out orders do not count, so ending an order gives the buyer that share of the limit back.
 */
export const boughtOf = (world: World, buyer: User | undefined, good: StoreGood) =>
  storeOrders(world)
    .filter((order) => order.buyerId === buyer?.id && (isOpen(order) || order.status === STORE_ORDER.done))
    .flatMap(({ lines }) => lines)
    .reduce((sum, { skuCode, count }) => sum + (good.skus.some(({ code }) => code === skuCode) ? count : 0), 0)
/** A store's default buyer stands for many people. */
export const limitOf = (buyer: User | undefined, good: StoreGood) => (buyer?.locked ? 0 : good.perPerson)

/**
 * Runs why on each line with its good and SKU added. A text makes the line a refused one; false or
 * '' lets it pass, so an empty result means no objection.
 */
const refused = (
  world: World,
  lines: Asked[],
  why: (line: Asked & ReturnType<typeof storeSku>) => string | false,
): RefusedLine[] =>
  lines.flatMap((line) => {
    const tip = why({ ...line, ...storeSku(world, line.skuCode) })
    return tip ? [{ skuCode: line.skuCode, tipList: [tip] }] : []
  })

export const unorderable = (world: World, lines: Asked[]) =>
  refused(world, lines, ({ good, sku }) => (good.status !== SALE.open ? '商品已下架' : !sku.stocks && '商品已售罄'))

export const tooMany = (world: World, buyer: User, lines: Asked[]) =>
  refused(world, lines, ({ good, sku, count }) => {
    const [limit, bought] = [limitOf(buyer, good), boughtOf(world, buyer, good)]
    // The limit holds for the good as a whole, so the lines of all its SKUs are added up. With a
    // limit of 3, 1 bought and lines of 1 and 2, the sum is 4 and both lines are refused.
    const wanted = lines.reduce((sum, one) => sum + (storeSku(world, one.skuCode).good === good ? one.count : 0), 0)
    if (limit && bought + wanted > limit) return `限购${limit}件${bought ? `，已购${bought}件` : ''}`
    // Stock, unlike the limit, is kept per SKU, so each line is held against its own.
    return count > sku.stocks && `库存不足，仅剩${sku.stocks}件`
  })

/** Goods that can be had, but with something to know. */
export const warnings = (world: World, lines: Asked[]) =>
  refused(
    world,
    lines,
    ({ good, sku, count }) => good.goodsType !== MEALS && count === sku.stocks && '门店最后的库存，其中可能有陈列品',
  )

/** The order that these lines would make, by the store's own prices. */
export function newStoreOrder(world: World, id: string, buyer: User, asked: Asked[]): StoreOrder {
  // The first line sets the store and the kind of goods, and a line that differs from it is
  // refused.
  const { storeId, goodsType } = storeSku(world, asked[0]?.skuCode).good
  const lines = asked.map(({ skuCode, count }) => {
    const { good, sku } = storeSku(world, skuCode)
    if (good.storeId !== storeId || good.goodsType !== goodsType) refuse('商品不能一起下单')
    return { skuCode, count, price: priceFor(buyer, good, sku) }
  })
  const goods = lines.reduce((sum, { price, count }) => sum + price * count, 0)
  // Nothing is stored and no stock is taken yet; the caller does both. 2 at 1200 and 1 at 500 make
  // goods 2900, and total starts out the same. The pick-up code has ten digits: a 32-bit number
  // has at most ten, and a shorter one such as 12345 is filled up to 7777712345.
  return {
    id,
    storeId,
    lines,
    goods,
    total: goods,
    type: orderTypeOf(goodsType),
    status: STORE_ORDER.unpaid,
    buyerId: buyer.id,
    proxyUserId: null,
    phone: buyer.phone,
    remark: '',
    storeRemark: '',
    code: String(crypto.getRandomValues(new Uint32Array(1))[0]).padStart(10, '7'),
    paid: null,
    ended: null,
    logs: [{ type: LOG.placed, at: world.now(), data: {} }],
    createdAt: world.now(),
  }
}

export const note = (world: World, order: StoreOrder, type: number, data = {}) =>
  void order.logs.push({ type, at: world.now(), data })
/**
 * -1 takes the goods, 1 gives them back. It does not look at what is left, so tooMany has to come
 * first.
 */
export function moveStock(world: World, { lines }: StoreOrder, direction: 1 | -1) {
  for (const { skuCode, count } of lines) storeSku(world, skuCode).sku.stocks += direction * count
}
const tellBuyer = (world: World, { buyerId, id, type }: StoreOrder, title: string, content: string) =>
  tell(world, { id: buyerId }, STORE_SERVICE, NEWS.storeOrder, {
    title,
    content,
    about: { jsonContent: JSON.stringify({ id, type, source: 0 }) },
  })

export function handOverOrder(world: World, order: StoreOrder, byStore: boolean) {
  // Only a paid order that has not been handed over gets through, so a second click is refused
  // instead of completing it twice.
  if (order.status !== STORE_ORDER.toPickUp) refuse('订单状态已变更，请刷新后再试')
  order.status = STORE_ORDER.done
  // takeType is 1 when the store handed it over and 0 when the buyer confirmed it.
  note(world, order, LOG.handedOver, { takeType: Number(byStore) })
  storeOrderCompleted(world, order)
}

/** Gives back stock and money. */
export function endStoreOrder(world: World, order: StoreOrder, status: number, by: number, reason = '') {
  // An ended or completed order stops here, which keeps stock and money from being given back
  // twice.
  if (!isOpen(order)) refuse('订单状态已变更，请刷新后再试')
  Object.assign(order, { status, ended: { by, reason } })
  note(world, order, LOG.ended)
  moveStock(world, order, 1)
  // Only money from the stored balance is booked back here. The price can change only while the
  // order is unpaid, so total is still the sum that was paid.
  if (order.paid?.way === PAID_BY.storedValue)
    book(world, world.userById(order.paid.payerId)!, 'balance', order.total, BALANCE.refund, order.id)
  // The buyer is told when the store ended the order, not after their own cancelling or a timeout.
  if (by === ENDED_BY.store)
    tellBuyer(world, order, '订单已取消', `${storeById(order.storeId).name}取消了您的订单，原因：${reason}`)
}

payable(PAY_FOR.storeGoods, {
  // Gives the sum to pay in cents. An ended order is refused first, so one that was paid and then
  // cancelled reports the cancelling.
  due(world, orderId) {
    const order = anyOrder(world, orderId)
    if (order.ended) refuse('订单已取消')
    return order.paid ? refuse('订单已支付，请勿重复支付') : order.total
  },
  // Makes no checks of its own; whether payment is still possible and how much is due is for due()
  // to say.
  settle(world, { orderId, way, userId }) {
    const order = anyOrder(world, orderId)
    Object.assign(order, { status: STORE_ORDER.toPickUp, paid: { way, payerId: userId, at: world.now() } })
    note(world, order, LOG.paid)
    tellBuyer(
      world,
      order,
      '门店订单已支付',
      `请到${storeById(order.storeId).name}出示${order.type === ORDER_TYPE.meal ? '取餐码' : '提货码'}。`,
    )
    storeOrderPaid(world, order)
  },
})

// An order times out at exactly 30 minutes, not just after. Ending it changes the order but not
// the list, so the loop can go on.
asTimePasses('storeOrders', (world) => {
  for (const order of storeOrders(world))
    if (order.status === STORE_ORDER.unpaid && world.now() - order.createdAt >= PAY_WITHIN)
      endStoreOrder(world, order, STORE_ORDER.timedOut, ENDED_BY.platform)
})

// Without an id it takes the newest order, which stands first. "done" needs a paid order, while
// "refused" also works on an unpaid one.
control('store-order', ({ id, to, why = '备餐不足' }: { id?: string; to: 'done' | 'refused'; why?: string }, world) => {
  const order = anyOrder(world, id ?? storeOrders(world)[0]!.id)
  if (to === 'done') handOverOrder(world, order, true)
  else endStoreOrder(world, order, STORE_ORDER.refused, ENDED_BY.store, why)
  return { status: order.status }
})
control('store-stock', ({ skuCode, stocks }: { skuCode: string; stocks: number }, world) => {
  // Sets the stock outright instead of adding to it.
  storeSku(world, skuCode).sku.stocks = Number(stocks)
  return {}
})
