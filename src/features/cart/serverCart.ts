// What the server holds in each cart, and adding to it: once, also when the answer gets lost.
import { getCartLines, getStoreCartList, type CartLine } from '@/api/cart'
import * as proxy from '@/api/proxyOrder'
import type { Id, Reply } from '@/common/endpoint'
import { brandsIdCloud } from '@/common/project'
import { inBackground } from '@/common/request'
import { personal } from '@/session/saved'
import { sendOnce } from '@/session/sendOnce'
import { ownerKey, sameOwner, type CartOwner } from './cartOwner'

/** Pieces by SKU, as the last answers have said. */
type Amounts = Map<string, number>
const held = personal(() => new Map<string, { amounts: Amounts; readAt: number }>())
/** Something else than an addition has changed the cart. */
export const forgetAmounts = (owner: CartOwner) => void held.value.delete(ownerKey(owner))

function ask({ isHaldenModel, subUserId, storeId, brandId, isHaldenStore, goodsType, replenish }: CartOwner) {
  if (subUserId && !storeId) return proxy.goodsProxyCar({ subUserId, brandId })
  if (storeId && !isHaldenStore)
    return proxy.goodsProxyCar({ subUserId: subUserId ?? '', brandId, storeId, ...(replenish && { replenish }) })
  const brand = isHaldenModel ? brandsIdCloud : ''
  if (!isHaldenStore) return getCartLines({ brandId: brand })
  const ofStore = { brandId: brand, goodsType, storeId: storeId ?? '' }
  return subUserId ? proxy.goodsProxyCarHalden({ ...ofStore, subUserId }) : getStoreCartList(ofStore)
}
export async function readCart(owner: CartOwner = {}): Promise<CartLine[]> {
  const lines = (await ask(owner)).data ?? []
  const amounts = new Map(lines.map(({ skuCode, amount }) => [String(skuCode), Number(amount)]))
  held.value.set(ownerKey(owner), { amounts, readAt: Date.now() })
  return lines
}
const readAmounts = async (owner: CartOwner) => {
  await readCart(owner)
  return held.value.get(ownerKey(owner))!
}

interface Added {
  owner: CartOwner
  /** What is added, and what lay there before, where that's known. */
  lines: { skuCode: string; amount: number; before?: number }[]
}
/** The cart itself has no record of an addition; it has grown by as much, or hasn't. */
function hasGrown({ lines }: Added, now: Amounts) {
  const grown = lines.map(({ skuCode, before }) => (now.get(skuCode) ?? 0) - (before ?? NaN))
  if (grown.every((more, at) => more === lines[at]!.amount)) return true
  return grown.every((more) => more === 0) ? false : undefined
}

/** Another phone may have changed what was read longer ago than that. */
const FRESH = 60_000

type Line = { skuCode?: Id; amount: Id }
type AddReply = Reply<{ isBuy?: boolean }>
export async function addOnce(owner: CartOwner, lines: readonly Line[], send: () => Promise<AddReply>) {
  const key = ownerKey(owner)
  const before = held.value.get(key) ?? (await inBackground(() => readAmounts(owner)).catch(() => undefined))
  /** Only a growth seen right after the addition is its own. What has come since a former try may be another phone's. */
  let isOwn = false
  const once = sendOnce('cart', {
    look: async (_, sent: Added) => [(await readAmounts(sent.owner)).amounts],
    madeAt: 'marked',
    facts: (sent, now) => [[true, hasGrown(sent, now) && (isOwn || undefined)]],
    about: (sent) => [ownerKey(sent.owner), sent.lines.map(({ skuCode, amount }) => [skuCode, amount])],
    answer: (): AddReply => ({ code: 0, msg: '', data: {} }),
    // Other carts lie on the page itself.
    list: { name: '购物车', url: sameOwner(owner, {}) ? '/pages/cart/tabcart' : undefined },
  })
  const added = lines.map(({ skuCode, amount }) => ({
    skuCode: String(skuCode),
    amount: Number(amount),
    before: before && (before.amounts.get(String(skuCode)) ?? 0),
  }))
  return once({ owner, lines: added }, async () => {
    isOwn = !!before && Date.now() - before.readAt < FRESH
    const reply = await send()
    const amounts = held.value.get(key)?.amounts
    for (const { skuCode, amount } of added) amounts?.set(skuCode, (amounts.get(skuCode) ?? 0) + amount)
    return reply
  })
}
