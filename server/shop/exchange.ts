// Exchanging goods of a whole order: the older way, one application an order.
import type { ExchangeApplication, ExchangeDraft } from '@/api/exchange'
import { refuse } from '../refusal'
import type { Order } from '../world/orders'
import { MINUTE } from '../world/units'
import type { World } from '../world/world'

/** 0 in review, 1 approved, 2 sent back, 3 exchange goods sent, 4 completed. */
export interface Exchange extends Pick<ExchangeApplication, 'reason' | 'description' | 'proofPhoto1' | 'proofPhoto2' | 'proofPhoto3'> {
  id: number
  orderId: string
  status: number
  goods: { goodsId: number; count: number }[]
  createdAt: number
  changedAt: number
}

/**
 * One application an order is enough to look for, because apply reuses the former one instead of
 * adding a second.
 */
export const exchangeOf = (world: World, order: Order) => world.exchanges.find(({ orderId }) => orderId === order.id)

/** What the order shows: 0 none, 1 under way, 2 exchanged. */
export const exchangeStatus = (world: World, order: Order) => {
  const exchange = exchangeOf(world, order)
  return exchange ? (exchange.status === 4 ? 2 : 1) : 0
}

export function apply(world: World, order: Order, draft: Pick<ExchangeDraft, 'goodsList' | 'reason' | 'description' | 'proofPhoto1' | 'proofPhoto2' | 'proofPhoto3'>) {
  if (order.status !== 2 && order.status !== 3) refuse('订单发货后才能申请换货')
  const former = exchangeOf(world, order)
  // Only an application still in review (0) may be replaced. Any later status blocks a new one,
  // including 4, so a completed exchange is the order's last.
  if (former?.status) refuse('该订单有商品在换货中！')
  // Ids and counts become numbers here. Rows with a count of 0, or one that isn't a number, drop
  // out.
  const goods = draft.goodsList.map(({ goodsId, selectedCount }) => ({ goodsId: Number(goodsId), count: Number(selectedCount) })).filter(({ count }) => count > 0)
  // Sums over the lines, as one good may stand on several with different skus: lines of 2 and 1
  // allow 3.
  const bought = (id: number) => order.lines.reduce((sum, { goodId, count }) => sum + (goodId === id ? count : 0), 0)
  if (!goods.length) refuse('请选择换货商品')
  if (goods.some(({ goodsId, count }) => count > bought(goodsId))) refuse('换货数量超过购买数量')
  const { reason, description, proofPhoto1, proofPhoto2, proofPhoto3 } = draft
  const now = world.now()
  const exchange: Exchange = {
    id: former?.id ?? world.next('exchange', 7301), orderId: order.id, status: 0, goods, reason, description, proofPhoto1, proofPhoto2, proofPhoto3, createdAt: now, changedAt: now,
  }
  // Overwrites the former application in place, so it keeps its id and its position while its
  // times start afresh.
  if (former) Object.assign(former, exchange)
  else world.exchanges.push(exchange)
  return exchange.id
}

/**
 * The caller names the status it believes in, so a request made from an outdated page is refused
 * instead of skipping a step. The new changedAt starts the next wait.
 */
export function move(world: World, exchange: Exchange, from: number, to: number) {
  if (exchange.status !== from) refuse('换货状态已变化，请刷新')
  exchange.status = to
  exchange.changedAt = world.now()
}

/** The seller agrees, and sends the new goods once the old ones are back. */
export function goOn(world: World, exchange: Exchange) {
  // Moves 0 to 1 and 2 to 3, one step a call, each 5 minutes after the last change. Status 1 and 3
  // stay until move is called for them.
  if ((exchange.status === 0 || exchange.status === 2) && world.now() - exchange.changedAt >= 5 * MINUTE) move(world, exchange, exchange.status, exchange.status + 1)
}
