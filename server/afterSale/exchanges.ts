// Exchanging goods of a whole order: the older way, one application an order.
import { EXCHANGE, type ExchangeApplication, type ExchangeDraft } from '@/api/exchange'
import { EXCHANGED, MALL_ORDER } from '@/api/orders'
import type { Order } from '../order/orders'
import { refuse } from '../refusal'
import { records, asTimePasses, control } from '../subject'
import { DAY, MINUTE } from '../units'
import type { World } from '../world'

/**
 * What the buyer states, replaced as a whole when an application in review is changed.
 */
type Said = Pick<ExchangeApplication, 'reason' | 'description' | 'proofPhoto1' | 'proofPhoto2' | 'proofPhoto3'>
export interface Exchange extends Said {
  id: number
  orderId: string
  /** `EXCHANGE` */
  status: number
  goods: { goodsId: number; count: number }[]
  createdAt: number
  /**
   * Time of the last step, or of the last change by the buyer. `goOn` counts its waits from here,
   * so a new way of setting the status has to set this too.
   */
  changedAt: number
}

/**
 * Counted from the approval; an application that isn't sent back by then is deleted.
 */
const SEND_BACK_WITHIN = 7 * DAY
/**
 * Counted from the sending of the new goods, which then pass for received.
 */
const RECEIVED_AFTER = 15 * DAY

/**
 * The first found is the only one, because `apply` drops a refused application before it adds
 * another for the same order.
 */
export const exchangeOf = (world: World, order: Order) =>
  allExchanges(world).find(({ orderId }) => orderId === order.id)

/** What the order shows: `EXCHANGED`. */
export const exchangeStatus = (world: World, order: Order) => {
  const exchange = exchangeOf(world, order)
  // Two states have a counterpart of their own, and the remaining ones count as under way.
  return exchange
    ? ({ [EXCHANGE.completed]: EXCHANGED.done, [EXCHANGE.refused]: EXCHANGED.refused }[exchange.status] ??
        EXCHANGED.underWay)
    : EXCHANGED.no
}

/** Pieces of an article that are neither refunded nor asked about in another way. */
export const piecesKept = ({ lines }: Order, id: number) =>
  lines.reduce(
    (sum, { goodId, count, afterSale: { asked, done } }) => sum + (goodId === id ? count - asked - done : 0),
    0,
  )

const SENT: number[] = [EXCHANGE.shipped, EXCHANGE.completed]
/** The new goods on their way. */
export function exchangeParcel(world: World, order: Order) {
  const exchange = exchangeOf(world, order)
  return exchange && SENT.includes(exchange.status)
    ? { number: `HH${order.id}`, sentAt: exchange.changedAt, received: exchange.status === EXCHANGE.completed }
    : undefined
}

/**
 * The application has to be in the list: for one that isn't, the index would be -1 and splice
 * would take out the last entry.
 */
export function drop(world: World, exchange: Exchange) {
  allExchanges(world).splice(allExchanges(world).indexOf(exchange), 1)
}

/** A new application, or with `changed` another one in place of what is still in review. */
export function apply(
  world: World,
  order: Order,
  { reason, description, proofPhoto1, proofPhoto2, proofPhoto3, goodsList }: Said & Pick<ExchangeDraft, 'goodsList'>,
  changed?: Exchange,
) {
  if (order.status !== MALL_ORDER.shipped && order.status !== MALL_ORDER.completed) refuse('订单发货后才能申请换货')
  const former = exchangeOf(world, order)
  if (changed && changed.status !== EXCHANGE.inReview) refuse('换货状态已变化，请刷新')
  // A new application needs an order that has none yet, or one whose former application was
  // refused.
  if (!changed && former && former.status !== EXCHANGE.refused) refuse('该订单有商品在换货中！')
  // Ids and counts are turned into numbers first. Articles with a count of 0 fall out here, so a
  // form with nothing but zeros is refused as empty.
  const goods = goodsList
    .map(({ goodsId, selectedCount }) => ({ goodsId: Number(goodsId), count: Number(selectedCount) }))
    .filter(({ count }) => count > 0)
  if (!goods.length) refuse('请选择换货商品')
  // Of 3 pieces bought with 1 refunded, 2 are left to exchange.
  if (goods.some(({ goodsId, count }) => count > piecesKept(order, goodsId))) refuse('换货数量超过购买数量')
  const said = { reason, description, proofPhoto1, proofPhoto2, proofPhoto3, goods, changedAt: world.now() }
  // Id, status and `createdAt` stay as they were; the new `changedAt` makes the wait for the
  // seller start again.
  if (changed) return Object.assign(changed, said).id
  // The refused one goes only after the checks, so an application that fails leaves it in place.
  if (former) drop(world, former)
  const exchange = {
    ...said,
    id: world.next('exchange', 7301),
    orderId: order.id,
    status: EXCHANGE.inReview,
    createdAt: world.now(),
  }
  allExchanges(world).push(exchange)
  return exchange.id
}

/**
 * `from` is the status the caller counts on. It stops a step that is repeated or comes out of
 * turn, and the new `changedAt` starts the next wait.
 */
export function move(world: World, exchange: Exchange, from: number, to: number) {
  if (exchange.status !== from) refuse('换货状态已变化，请刷新')
  exchange.status = to
  exchange.changedAt = world.now()
}

/**
 * The seller's steps by name, each with the one status it may start from. `goOn` takes them as
 * time passes, the control on demand.
 */
const moves: Record<string, [from: number, to: number]> = {
  agreed: [EXCHANGE.inReview, EXCHANGE.approved],
  refused: [EXCHANGE.inReview, EXCHANGE.refused],
  shipped: [EXCHANGE.sentBack, EXCHANGE.shipped],
}
export const exchangeMoves = Object.keys(moves)
/** False when the application doesn't stand so. */
export function sellerExchanges(world: World, exchange: Exchange, to: string) {
  // An unknown name, such as the empty one that `goOn` passes when nothing is due, gives no pair
  // and so false.
  const [from, next] = moves[to] ?? []
  if (from === undefined || exchange.status !== from) return false
  move(world, exchange, from, next!)
  return true
}

/** What goes on by itself: the seller agrees, and sends the new goods once the old ones are back. */
export function goOn(world: World, exchange: Exchange) {
  // Taken once, before any step, so one call moves an application by one step at most. One that
  // has been in review for 8 days is approved now and not dropped: its 7 days begin with the
  // approval.
  const passed = world.now() - exchange.changedAt
  if (exchange.status === EXCHANGE.approved && passed >= SEND_BACK_WITHIN) drop(world, exchange)
  if (exchange.status === EXCHANGE.shipped && passed >= RECEIVED_AFTER)
    move(world, exchange, EXCHANGE.shipped, EXCHANGE.completed)
  if (passed >= 5 * MINUTE)
    sellerExchanges(
      world,
      exchange,
      { [EXCHANGE.inReview]: 'agreed', [EXCHANGE.sentBack]: 'shipped' }[exchange.status] ?? '',
    )
}

export const allExchanges = records('exchanges', (): Exchange[] => [])

asTimePasses('exchanges', (world) => {
  for (const exchange of allExchanges(world)) goOn(world, exchange)
})

control('exchange', ({ orderId, to }: { orderId?: string; to: string }, world) => {
  // Without an order id the latest application is meant.
  const exchange = allExchanges(world).findLast((one) => !orderId || one.orderId === orderId)
  if (!exchange || !sellerExchanges(world, exchange, to))
    refuse(`no such application, or not at this point: ${exchangeMoves.join(', ')}`)
  return { status: exchange.status }
})
