// What the server holds in each cart: read, and written. What is added goes once, also when the answer gets lost.
import {
  CART,
  getCartLines,
  getStoreCartList,
  sendCartChange,
  type CartChange,
  type CartLine,
  type CartReply,
} from '@/api/cart'
import * as proxy from '@/api/proxyOrder'
import type { Id, Reply } from '@/common/endpoint'
import { brandsIdCloud } from '@/common/project'
import { bear, inBackground } from '@/common/request'
import { pieces } from '@/features/goods/cartLines'
import { asOwnWork } from '@/platform/pages'
import { sendOnce } from '@/session/sendOnce'
import { rebrandId, userInfo } from '@/session/user'
import { len } from './cartCount'
import { allCarts, cartOf, type Counted } from './cartOf'
import { ownerKey, requireBuyer, sameOwner, type CartOwner } from './cartOwner'
import type { BrandLine } from './cartRules'
import { ringOff, ringUp } from './tillCart'

/** Changes under way, and those that have ended: what was read across one may tell of it or not. */
let [changing, changed] = [0, 0]
/** Something else than an addition has changed a cart. */
export function forgetAmounts() {
  changed++
  for (const cart of allCarts()) cart.counted = undefined
}

function ask({ isHaldenModel, subUserId, storeId, brandId, isHaldenStore, goodsType, replenish }: CartOwner) {
  if (isHaldenStore) {
    const ofStore = { brandId: '', goodsType, storeId: storeId ?? '' }
    return subUserId ? proxy.goodsProxyCarHalden({ ...ofStore, subUserId }) : getStoreCartList(ofStore)
  }
  if (subUserId || storeId) return proxy.goodsProxyCar({ subUserId: subUserId ?? '', brandId, storeId, replenish })
  return getCartLines({ brandId: isHaldenModel ? brandsIdCloud : '' })
}
function changeCart(
  { subUserId, storeId, brandId, isHaldenStore, goodsType, replenish }: CartOwner,
  content: Pick<CartChange, 'addType' | 'shoppingCarList'>,
) {
  const change = { ...content, storeId, goodsType, tag: isHaldenStore ? 1 : undefined }
  if (!subUserId) return sendCartChange(change)
  if (isHaldenStore) return proxy.goodsProxyCarAddhaldens({ ...change, subUserId })
  return proxy.goodsProxyCarAdd({ ...change, subUserId, brandId, replenish })
}
async function countLines(owner: CartOwner) {
  const before = changed
  const lines = (await ask(owner)).data ?? []
  const amounts = new Map(lines.map(({ skuCode, amount }) => [String(skuCode), Number(amount)]))
  if (!changing && changed === before) cartOf(owner).counted = { amounts, readAt: Date.now() }
  return { lines, amounts }
}
/** What lies there whoever has put it in. */
export const readWholeCart = async (owner: CartOwner) => (await countLines(owner)).lines
/** At a till (tillCart.ts) its own lines. What another has ordered or emptied is put back: the server sells from the cart. */
export async function readCart(owner: CartOwner = {}): Promise<CartLine[]> {
  const { lines, amounts } = await countLines(owner)
  const own = cartOf(owner).till.value
  if (!own) return lines
  const taken = own.filter(({ skuCode }) => !amounts.has(String(skuCode)))
  if (taken.length) {
    await inBackground(() => changeCart(owner, { addType: CART.add, shoppingCarList: taken })).catch(bear)
    forgetAmounts()
  }
  return own.map((line) => {
    const there = lines.find(({ skuCode }) => String(skuCode) === String(line.skuCode))
    const { amount, isSelect, isLettering, letteringMsg } = line
    return { storeId: owner.storeId, ...line, ...there, amount, isSelect, isLettering, letteringMsg } as CartLine
  })
}

/** Another phone may have changed what was read longer ago than that. */
const FRESH = 60_000
const isFresh = ({ readAt }: Counted) => Date.now() - readAt < FRESH

function readAmounts(owner: CartOwner) {
  const cart = cartOf(owner)
  return (cart.counting ??= inBackground(() => countLines(owner)).finally(() => (cart.counting = undefined)))
}
/** An addition must know what lay there before. A sheet asks as it opens, so that nobody waits for it at the tap. */
export function readyToAdd(owner: CartOwner = {}) {
  const { counted } = cartOf(owner)
  if (!counted || !isFresh(counted)) readAmounts(owner).catch(bear)
}

interface Added {
  owner: CartOwner
  /** What is added, and what lay there before, where that's known. */
  lines: { skuCode: string; amount: number; before?: number }[]
}
/** The cart itself has no record of an addition; it has grown by as much, or hasn't. */
function hasGrown({ lines }: Added, now: Counted['amounts']) {
  const grown = lines.map(({ skuCode, before }) => (now.get(skuCode) ?? 0) - (before ?? NaN))
  if (grown.every((more, at) => more === lines[at]!.amount)) return true
  return grown.every((more) => more === 0) ? false : undefined
}

type Line = { skuCode?: Id; amount: Id }
type AddReply = Reply<CartReply>
export async function addOnce(owner: CartOwner, lines: readonly Line[], send: () => Promise<AddReply>) {
  const cart = cartOf(owner)
  if (!cart.counted) await asOwnWork(readAmounts(owner)).catch(() => {})
  const before = cart.counted
  /** Only a growth seen right after the addition is its own. What has come since a former try may be another phone's: `undefined`, nobody knows. */
  let isOwn = false
  const once = sendOnce('cart', {
    look: async (_, sent: Added) => [(await countLines(sent.owner)).amounts],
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
    isOwn = !!before && isFresh(before)
    changing++
    const reply = await send().finally(() => {
      changing--
      changed++
    })
    for (const { skuCode, amount } of added) before?.amounts.set(skuCode, (before.amounts.get(skuCode) ?? 0) + amount)
    return reply
  })
}

const REMOVING: number[] = [CART.remove, CART.drop, CART.clear]
export type Written = Pick<BrandLine, 'id' | 'amount'> &
  Partial<Pick<BrandLine, 'skuCode' | 'removeSkuCode' | 'isLettering' | 'radio'>> & { letteringMsg?: string | null }
/** Writes lines into a cart and answers the server's reply. `loadCart` then shows the cart as it is. Every line is ticked, unless `keepTicks`. */
export async function writeCart(
  addType: CartChange['addType'],
  lines: readonly Written[],
  owner: CartOwner = {},
  { keepTicks = false } = {},
) {
  requireBuyer(owner)
  const { subUserId, storeId } = owner
  const adds = addType === CART.add
  const refereeId = !adds ? '' : subUserId ? userInfo.value.id : rebrandId.value
  const change = {
    addType,
    shoppingCarList: lines.map(({ id, amount, isLettering, letteringMsg, skuCode, removeSkuCode, radio }) => ({
      id,
      amount,
      isLettering,
      letteringMsg: letteringMsg ?? undefined,
      skuCode,
      removeSkuCode,
      isSelect: !keepTicks || radio ? 1 : 0,
      refereeId,
    })),
  }
  const write = () => changeCart(owner, change)
  const removes = REMOVING.includes(addType)
  // At once: the next guest may have the same.
  if (removes) ringOff(owner, lines)
  const reply = await (adds ? addOnce(owner, lines, write) : write())
  if (!adds) forgetAmounts()
  if (!removes) ringUp(owner, change)
  if (!reply.data?.isBuy && adds && !subUserId && !storeId) len.value = Number(len.value) + pieces(lines)
  return reply
}
