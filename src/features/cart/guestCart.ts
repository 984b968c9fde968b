// The flat cart that a guest fills on the phone. The first login hands it to the server; from then on it mirrors the server's.
import { sendCartChange, CART, getCartLines, takeOverCart, type CartLine } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear } from '@/common/request'
import { pieces } from '@/features/goods/cartLines'
import { serverNow } from '@/platform/clock'
import { asOwnWork } from '@/platform/pages'
import { saved } from '@/session/saved'
import { isAtWork, isUnanswered } from '@/session/sendOnce'
import { hasLogin } from '@/session/user'
import { len } from './cartCount'
import type { WantedLine } from './cartRules'
import { addOnce, readCart } from './serverCart'

/** `num` is the amount, under the name that the older pages use. */
interface KeptLine extends Partial<CartLine> {
  id: Id
  amount: number
  num: number
}
type Product = Partial<CartLine> & { id: Id; num?: number | string }

/** 1 adds goods, 2 sets a line's amount or engraving, 5 hands the kept cart to the server. */
interface CartOrder {
  type: 1 | 2 | 5
  product?: Product
  letter?: { letter?: string }
}
/** 3 removes what was just ordered, 4 deletes. */
interface Removal {
  type: 3 | 4
  product: readonly { id: Id; amount: number | string; skuCode?: string }[]
}

export const cart = saved<KeptLine[]>('cart', [])
/** What a guest chose, until the server has said that it has it; `before`: so many pieces lay there just before it went. */
const waiting = saved<(KeptLine & { before?: number })[]>('guestCart', [])

/** When the server was handed it, and hasn't answered: for a while it may still be at work on it. */
const handedAt = saved('guestCartHanded', 0)
const AT_WORK = 10_000

/** A line that names no SKU stands for its goods, whatever the SKU. */
const same = (one: Pick<Product, 'id' | 'skuCode'>, other: Pick<Product, 'id' | 'skuCode'>) =>
  String(one.id) === String(other.id) && (!one.skuCode || !other.skuCode || one.skuCode === other.skuCode)

const mirror = (lines: readonly CartLine[]) => lines.map((line): KeptLine => ({ ...line, num: Number(line.amount) }))

function merge(product: Product | undefined, type: CartOrder['type'], { letter }: CartOrder['letter'] = {}) {
  if (!product) return
  const num = Number(product.num)
  const found = cart.value.find((line) => same(line, product))
  const amount = found && type !== CART.set ? found.amount + num : num
  const kept: KeptLine = {
    ...(found ?? product),
    id: product.id,
    amount,
    num: amount,
    ...(letter !== undefined && { letteringMsg: letter }),
  }
  cart.value = found ? cart.value.map((line) => (line === found ? kept : line)) : [...cart.value, kept]
  if (type !== CART.set) msg.toast('加入购物车成功')
}

async function handOver(lines: readonly KeptLine[]) {
  if (!lines.length) return
  handedAt.value = serverNow()
  try {
    const { data } = await takeOverCart({
      addType: CART.takeOver,
      shoppingCarList: lines.map(({ id, amount, skuCode, letteringMsg }) => ({
        id,
        amount,
        skuCode,
        ...(letteringMsg && { isLettering: 1, letteringMsg }),
      })),
    })
    cart.value = mirror(data)
    handedAt.value = 0
  } catch (failure) {
    handedAt.value = isAtWork(failure) ? serverNow() : 0
    if (isUnanswered(failure)) throw failure
    // What can't be had any more doesn't keep the rest away.
    if (lines.length > 1) for (const line of await notArrived()) await handOver([line])
  }
  waiting.value = waiting.value.filter((line) => !lines.some((sent) => same(sent, line)))
}
async function notArrived() {
  const { data } = await getCartLines({})
  waiting.value = waiting.value.flatMap((line) => {
    const there = pieces(data?.filter((one) => same(line, one)))
    return there - (line.before ?? there) < line.amount ? [{ ...line, before: there }] : []
  })
  return waiting.value
}
async function handOverRest(): Promise<void> {
  const rest = await notArrived()
  if (!rest.length || serverNow() - handedAt.value > AT_WORK) return handOver(rest)
  await asOwnWork(new Promise((later) => setTimeout(later, 1500)))
  return handOverRest()
}
let joining: Promise<void> | undefined
const join = () => (joining ??= handOverRest().finally(() => void (joining = undefined)))

/** Where the login got no answer for a guest's goods, what didn't arrive goes again. False while some still wait. */
export async function guestCartJoined() {
  await joining?.catch(() => {})
  if (waiting.value.length) await join().catch(bear)
  return !waiting.value.length
}

async function send({ type, product, letter }: CartOrder) {
  if (type === CART.takeOver) {
    waiting.value = cart.value
    return waiting.value.length ? join() : undefined
  }
  if (!product) return
  // An empty text takes an engraving away.
  const engraving = letter?.letter === undefined ? undefined : { isLettering: 1, letteringMsg: letter.letter }
  const amount = Number(product.num)
  if (type === CART.set) return change(product, engraving ?? { amount })
  const line = { id: product.id, amount, skuCode: product.skuCode, ...engraving }
  // More of the same would be taken for what is still on its way.
  await guestCartJoined()
  await addOnce({}, [line], () => sendCartChange({ addType: type, shoppingCarList: [line] }))
  merge(product, type, letter)
  len.value += amount
}
async function change(product: Product, changed: Partial<CartLine>) {
  const { changeLine } = await asOwnWork(import('./cartEdits'))
  const now = await changeLine(product as WantedLine, changed)
  if (now) merge({ ...product, num: now.amount }, CART.set, { letter: now.letteringMsg })
  else cart.value = cart.value.filter((line) => !same(line, product))
}

// What the server refuses changes nothing here.

export async function doCart(order: CartOrder) {
  if (hasLogin.value) return send(order)
  if (order.type !== CART.takeOver) merge(order.product, order.type, order.letter)
}

export async function removeByChecked({ type, product }: Removal) {
  const remove = () => void (cart.value = cart.value.filter((line) => !product.some((gone) => same(line, gone))))
  if (!hasLogin.value) return remove()
  if (type === CART.remove) msg.dataLoading('删除中...')
  const lines = product.map(({ id, amount, skuCode }) => ({ id, amount: Number(amount), skuCode }))
  await sendCartChange({ addType: type, shoppingCarList: lines })
    .then(remove)
    .finally(() => type === CART.remove && msg.hideLoading())
}

export async function getCart() {
  if (!hasLogin.value) return
  // No pause where nothing waits: only what a background task starts with is told as such.
  if (waiting.value.length) await guestCartJoined()
  cart.value = mirror(await readCart())
}
