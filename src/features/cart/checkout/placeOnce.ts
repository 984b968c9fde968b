// An order is placed once, even when the answer to it gets lost: before anything is sent again, the order is looked for.
import { getOrderList } from '@/api/orders'
import { timeStamp } from '@/common/dates'
import type { Id, Reply } from '@/common/endpoint'
import { isFailure } from '@/common/request'
import { saved } from '@/session/saved'

export interface PlacedOrder {
  id: Id
  total: string
}
interface Attempt {
  goods: string
  total: string
  at: number
  /** Orders for points stand in a list of their own. */ byPoints?: boolean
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

async function find({ goods, total, at, byPoints }: Attempt): Promise<PlacedOrder | undefined> {
  // Where nothing was left to pay, the order counts as paid at once.
  const { data } = await getOrderList({
    orderType: 0,
    page: 1,
    limit: 9,
    status: Number(total) ? 0 : 1,
    buyType: byPoints ? 2 : 1,
    q: '',
  })
  const found = data.records.find(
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

/** The order that an unanswered attempt with these goods has placed after all. */
export async function placedBefore(lines: Lines, patience = PATIENCE): Promise<PlacedOrder | undefined> {
  const { open } = attempts.value
  if (!open || open.goods !== goodsOf(lines) || Date.now() - open.at > OLD) return
  const found = await search(open, patience)
  if (found) close(found.id)
  return found
}

/** Sends an order and answers it, or the one that a former attempt had placed. */
export async function placeOnce(
  lines: Lines,
  total: string,
  send: () => Promise<Reply<Id>>,
  byPoints = false,
): Promise<PlacedOrder> {
  const before = await placedBefore(lines)
  if (before) return before
  attempts.value = { ...attempts.value, open: { goods: goodsOf(lines), total, at: Date.now(), byPoints } }
  try {
    const { data: id } = await send()
    close(id)
    return { id, total }
  } catch (failure) {
    // A browser repeats a request by itself when the line breaks: what is refused then may be the second one.
    const refused = isFailure(failure) && failure.status >= 200 && failure.status < 500
    const found = await placedBefore(lines, refused ? 0 : PATIENCE)
    if (found) return found
    if (refused) close()
    throw failure
  }
}
