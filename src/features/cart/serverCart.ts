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
import { bear, inBackground, isFailure, leaveUnsaid } from '@/common/request'
import { pieces } from '@/features/goods/cartLines'
import { isRefused } from '@/platform/refusal'
import { sendOnce } from '@/session/sendOnce'
import { rebrandId, userInfo } from '@/session/user'
import { len } from './cartCount'
import { cartOf, type TillLines } from './cartOf'
import { ownerKey, requireBuyer, sameOwner, type CartOwner } from './cartOwner'
import type { BrandLine } from './cartRules'
import { ringOff, ringUp } from './tillCart'

function ask({ isHaldenModel, subUserId, storeId, brandId, isHaldenStore, goodsType, replenish }: CartOwner) {
  if (isHaldenStore) {
    const ofStore = { brandId: '', goodsType, storeId: storeId ?? '' }
    return subUserId ? proxy.goodsProxyCarHalden({ ...ofStore, subUserId }) : getStoreCartList(ofStore)
  }
  if (subUserId || storeId) return proxy.goodsProxyCar({ subUserId: subUserId ?? '', brandId, storeId, replenish })
  return getCartLines({ brandId: isHaldenModel ? brandsIdCloud : '' })
}
type Content = Pick<CartChange, 'addType' | 'shoppingCarList'>
function changeCart({ subUserId, storeId, brandId, isHaldenStore, goodsType, replenish }: CartOwner, content: Content) {
  const change = { ...content, storeId, goodsType, tag: isHaldenStore ? 1 : undefined }
  if (!subUserId) return sendCartChange(change)
  if (isHaldenStore) return proxy.goodsProxyCarAddhaldens({ ...change, subUserId })
  return proxy.goodsProxyCarAdd({ ...change, subUserId, brandId, replenish })
}
/** What lies there whoever has put it in. */
export const readWholeCart = async (owner: CartOwner) => (await ask(owner)).data ?? []
/** At a till (tillCart.ts) its own lines. What another has ordered or emptied is put back: the server sells from the cart. */
export async function readCart(owner: CartOwner = {}): Promise<CartLine[]> {
  const lines = await readWholeCart(owner)
  const own = cartOf(owner).till.value
  if (!own) return lines
  const lineOf = ({ skuCode }: { skuCode?: Id }) => lines.find((line) => String(line.skuCode) === String(skuCode))
  const taken = own.filter((line) => !lineOf(line))
  if (taken.length)
    await inBackground(() => changeCart(owner, { addType: CART.add, shoppingCarList: taken })).catch(bear)
  return own.map((line) => {
    const there = lineOf(line)
    const { amount, isSelect, isLettering, letteringMsg } = line
    return { storeId: owner.storeId, ...line, ...there, amount, isSelect, isLettering, letteringMsg } as CartLine
  })
}

interface Added {
  owner: CartOwner
  lines: { skuCode?: Id; amount: Id }[]
}
/** The cart has no record of an addition. */
const once = sendOnce('cart', {
  asks: true,
  free: true,
  about: ({ owner, lines }: Added) => [ownerKey(owner), lines],
  // Other carts lie on the page itself.
  list: ({ owner }) => ({ name: '购物车', url: sameOwner(owner, {}) ? '/pages/cart/tabcart' : undefined }),
})
export const addOnce = (
  owner: CartOwner,
  lines: readonly Added['lines'][number][],
  send: () => Promise<Reply<CartReply>>,
) => once({ owner, lines: lines.map(({ skuCode, amount }) => ({ skuCode, amount })) }, send)

/** Takes out what lies there of these and this till doesn't show. Answers whether there was any. */
async function dropUnseen(owner: CartOwner, lines: TillLines) {
  const there = await inBackground(() => readWholeCart(owner))
  const own = cartOf(owner).till.value ?? []
  const shown = (line: TillLines[number]) => own.find(({ skuCode }) => skuCode === line.skuCode)
  const more = lines.filter((line) =>
    there.some(({ skuCode, amount }) => skuCode === line.skuCode && amount > (shown(line)?.amount ?? 0)),
  )
  const unseen = more.filter((line) => !shown(line))
  if (unseen.length) await inBackground(() => changeCart(owner, { addType: CART.drop, shoppingCarList: unseen }))
  // What it shows stays there all the while: a page that reads meanwhile would put it back, too.
  const tooMany = more.flatMap((line) => shown(line) ?? [])
  if (tooMany.length) await inBackground(() => changeCart(owner, { addType: CART.set, shoppingCarList: tooMany }))
  return more.length > 0
}
let adding = 0
/** The server may refuse for the sake of what the till doesn't show, such as an addition whose answer got lost. */
async function addAtTill(owner: CartOwner, change: Content) {
  adding++
  try {
    return await changeCart(owner, change)
  } catch (failure) {
    // What another addition brings will show once it's answered.
    const mayBeUnseen = isFailure(failure) && isRefused(failure) && adding === 1
    if (!mayBeUnseen || !(await dropUnseen(owner, change.shoppingCarList).catch(bear))) throw failure
    return await leaveUnsaid(() => changeCart(owner, change))
  } finally {
    adding--
  }
}

const REMOVING: number[] = [CART.remove, CART.drop, CART.clear]
export type Written = Pick<BrandLine, 'id' | 'amount'> &
  Partial<Pick<BrandLine, 'skuCode' | 'removeSkuCode' | 'isLettering' | 'radio'>> & { letteringMsg?: string | null }
/** Writes lines into a cart and answers the server's reply. `loadCart` then shows the cart as it is. Every line is ticked, unless `keepTicks`. Without `ringsUp` no till shows it yet. */
export async function writeCart(
  addType: CartChange['addType'],
  lines: readonly Written[],
  owner: CartOwner = {},
  { keepTicks = false, ringsUp = true } = {},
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
  const write = () => (adds && cartOf(owner).till.value ? addAtTill : changeCart)(owner, change)
  const removes = REMOVING.includes(addType)
  // At once: the next guest may have the same.
  if (removes) ringOff(owner, lines)
  const reply = await (adds ? addOnce(owner, lines, write) : write())
  if (!removes && ringsUp) ringUp(owner, change)
  if (!reply.data?.isBuy && adds && !subUserId && !storeId) len.value = Number(len.value) + pieces(lines)
  return reply
}
