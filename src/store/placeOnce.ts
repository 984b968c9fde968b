// An order is placed once, even when the answer to it gets lost: before anything is sent again, the order is looked for.
import { getOrderList } from '@/api/orders'
import { timeStamp } from '@/common/dates'
import type { Id, Reply } from '@/common/endpoint'
import { isFailure } from '@/common/request'
import { saved } from './saved'

/** What tells one order from another: SKUs with their amounts, and what it costs. */
export interface OrderMark { goods: string; total: string }
interface Attempt extends OrderMark { at: number }

const attempts = saved<{ open?: Attempt; placed: Id[] }>('orderAttempt', { placed: [] })

/** The server may be working on it for so long. */
const PATIENCE = 12_000
const PAUSE = 1500
/** After that nobody means the same order any more; clocks may differ by as much. */
const OLD = 10 * 60_000

export const orderMark = (lines: readonly { skuCode: string | number; amount: number | string }[], total: string): OrderMark =>
  ({ goods: lines.map(({ skuCode, amount }) => `${skuCode}×${Number(amount)}`).sort().join(), total })

const same = (a: OrderMark, b: OrderMark) => a.goods === b.goods && Number(a.total) === Number(b.total)

async function find(attempt: Attempt): Promise<Id | undefined> {
  const { data } = await getOrderList({ orderType: 0, page: 1, limit: 9, status: 0, q: '' })
  return data.records.find(order => !attempts.value.placed.includes(order.id) && timeStamp(order.createTime) > attempt.at - OLD
    && same(attempt, orderMark(order.orderGoods.map(({ skuCode, count }) => ({ skuCode, amount: count })), order.totalMoney)))?.id
}

async function search(attempt: Attempt): Promise<Id | undefined> {
  for (;;) {
    // Without a connection there's nothing to be learnt, and the attempt stays open.
    const id = await find(attempt).catch(() => undefined)
    if (id !== undefined || Date.now() - attempt.at > PATIENCE) return id
    await new Promise(done => setTimeout(done, PAUSE))
  }
}

const close = (id?: Id) => { attempts.value = { placed: [...attempts.value.placed.slice(-9), ...(id === undefined ? [] : [id])] } }

/** The order that an unanswered attempt has placed after all. */
export async function placedBefore(order: OrderMark): Promise<Id | undefined> {
  const { open } = attempts.value
  if (!open || !same(open, order) || Date.now() - open.at > OLD) return
  const id = await search(open)
  if (id !== undefined) close(id)
  return id
}

/** Sends an order and answers its id, or the id of the order that a former attempt had placed. */
export async function placeOnce(order: OrderMark, send: () => Promise<Reply<Id>>): Promise<Id> {
  const before = await placedBefore(order)
  if (before !== undefined) return before
  const open = { ...order, at: Date.now() }
  attempts.value = { ...attempts.value, open }
  try {
    const { data } = await send()
    close(data)
    return data
  } catch (failure) {
    const refused = isFailure(failure) && failure.status >= 200 && failure.status < 500
    if (refused) close()
    const id = refused ? undefined : await placedBefore(order)
    if (id === undefined) throw failure
    return id
  }
}
