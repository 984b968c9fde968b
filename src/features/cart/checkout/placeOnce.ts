// An order is placed once, even when the answer to it gets lost: before anything is sent again, the order is looked for.
import { getOrderList } from '@/api/orders'
import { orderOrderNewPage, storeOrderPage } from '@/api/storeOrders'
import { timeStamp } from '@/common/dates'
import type { Id, Reply } from '@/common/endpoint'
import { isFailure } from '@/common/request'
import { defaultCustomerId } from '@/features/cart/replace'
import { unsay } from '@/platform/messages'
import { saved } from '@/session/saved'

export interface PlacedOrder {
  id: Id
  total: string
}
/** What says in which list an order stands. Without anything it is the user's own, of the mall. */
export interface Whose {
  byPoints?: boolean
  customerId?: Id
  storeId?: Id
  /** Of the store's own goods. */
  atCounter?: boolean
}
interface Attempt extends Whose {
  goods: string
  total: string
  at: number
}

const attempts = saved<{ open?: Attempt; placed: Id[] }>('orderAttempt', { placed: [] })

/** The server may be working on it for so long. */
const PATIENCE = 12_000
const PAUSE = 1500
/** After that nobody means the same order any more; clocks may differ by as much. */
const OLD = 10 * 60_000

/** A line that names no SKU goes by its goods. */
type Lines = readonly { skuCode?: Id; goodsId?: Id; amount: number | string }[]
const goodsOf = (lines: Lines) =>
  lines
    .map(({ skuCode, goodsId, amount }) => `${skuCode ?? `goods ${goodsId}`}×${Number(amount)}`)
    .sort()
    .join()

async function latestOrders({ total, byPoints, customerId, storeId, atCounter }: Attempt) {
  // Where nothing was left to pay, the order counts as paid at once.
  const query = { page: 1, limit: 9, status: Number(total) ? 0 : 1 }
  if (!customerId)
    return (await getOrderList({ ...query, orderType: 0, buyType: byPoints ? 2 : 1, q: '' })).data.records
  const orders = atCounter
    ? (await storeOrderPage({ ...query, storeId, status: Number(total) ? 0 : -1 })).data.records.map((order) => ({
        ...order,
        orderGoods: order.orderGoodsList.map((line) => ({ ...line, goodsId: line.id })),
      }))
    : (await orderOrderNewPage({ ...query, storeId, orderType: 0, buyType: 1 })).data.records
  // A guest's order names no buyer.
  return orders.filter(({ buyerId }) => String(buyerId || defaultCustomerId.value) === String(customerId))
}

async function find(attempt: Attempt): Promise<PlacedOrder | undefined> {
  const { goods, total, at } = attempt
  const found = (await latestOrders(attempt)).find(
    (order) =>
      !attempts.value.placed.includes(order.id) &&
      timeStamp(order.createTime) > at - OLD &&
      Number(order.totalMoney) === Number(total) &&
      [
        goodsOf(order.orderGoods.map(({ skuCode, count }) => ({ skuCode, amount: count }))),
        goodsOf(order.orderGoods.map(({ goodsId, count }) => ({ goodsId, amount: count }))),
      ].includes(goods),
  )
  return found && { id: found.id, total }
}

async function search(attempt: Attempt, patience: number): Promise<PlacedOrder | undefined> {
  for (;;) {
    // Without a connection there's nothing to be learnt, and the attempt stays open.
    const found = await find(attempt).catch(() => undefined)
    if (found || Date.now() - attempt.at > patience) return found
    await new Promise((done) => setTimeout(done, PAUSE))
  }
}

function close(id?: Id) {
  attempts.value = { placed: [...attempts.value.placed.slice(-9), ...(id === undefined ? [] : [id])] }
}

/** The order that an unanswered attempt with these goods, for this buyer, has placed after all. */
export async function placedBefore(
  lines: Lines,
  { customerId, storeId }: Whose = {},
  patience = PATIENCE,
): Promise<PlacedOrder | undefined> {
  const { open } = attempts.value
  if (!open || open.goods !== goodsOf(lines) || Date.now() - open.at > OLD) return
  if ([open.customerId, open.storeId].join() !== [customerId, storeId].join()) return
  const found = await search(open, patience)
  if (found) close(found.id)
  return found
}

/** Sends an order and answers it, or the one that a former attempt had placed. */
export async function placeOnce(
  lines: Lines,
  total: string,
  send: () => Promise<Reply<Id>>,
  whose: Whose = {},
): Promise<PlacedOrder> {
  const before = await placedBefore(lines, whose)
  if (before) return before
  attempts.value = { ...attempts.value, open: { goods: goodsOf(lines), total, at: Date.now(), ...whose } }
  try {
    const { data: id } = await send()
    close(id)
    return { id, total }
  } catch (failure) {
    // A browser repeats a request by itself when the line breaks: what is refused then may be the second one.
    const refused = isFailure(failure) && failure.status >= 200 && failure.status < 500
    const found = await placedBefore(lines, whose, refused ? 0 : PATIENCE)
    if (found) {
      // The order stands: why another wasn't taken is no news.
      if (isFailure(failure)) unsay(failure.msg)
      return found
    }
    if (refused) close()
    throw failure
  }
}
