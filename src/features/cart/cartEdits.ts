// Changes to a cart show at once, and the server follows a moment later, several changes in one call.
import { CART, type CartLine } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import { userInfo } from '@/session/user'
import { allCarts, cartOf, type Changes, type Edits } from './cartOf'
import type { CartOwner } from './cartOwner'
import type { BrandLine, WantedLine } from './cartRules'
import { readCart, writeCart } from './serverCart'
import { loadCart, showCart } from './shownCart'
import { ringUp } from './tillCart'

const PAUSE = 350

/** Prices and discounts follow what was changed. The request layer has told of a failure; the next load will do. */
const reload = (owner: CartOwner) =>
  loadCart(owner).catch((failure) => {
    if (failure instanceof Error) throw failure
  })

/** Changes the lines for which `edit` answers something, also those that aren't on sale yet. */
export function editCart(edit: (line: BrandLine) => Partial<BrandLine> | undefined, owner: CartOwner = {}) {
  const cart = cartOf(owner)
  const edits: Edits = (cart.edits ??= { confirmed: cart.content.value, changes: new Map() })
  const edited = (line: BrandLine) => {
    const change = edit(line)
    if (!change) return line
    edits.changes.set(line.skuCode, { ...edits.changes.get(line.skuCode), ...change })
    return { ...line, ...change }
  }
  showCart(cart.content.value.map(edited), owner)
  if (edits.changes.size) edits.standing ??= inBackground(() => readCart(owner)).catch(bear)
  clearTimeout(edits.timer)
  edits.timer = setTimeout(() => void save(owner, edits), PAUSE)
}

/** Resolves when the server knows of every change. Rejects when it refused one; that cart is then as it was before. */
export async function cartSaved() {
  for (const { owner, edits } of allCarts()) if (edits) await save(owner, edits)
}

const save = (owner: CartOwner, edits: Edits) => (edits.saving ??= send(owner, edits))

/** Writes the user's changes over what stands now. A line that has left the cart meanwhile doesn't come back: he hears so. */
async function write(
  lines: readonly WantedLine[],
  changes: Changes,
  standing: readonly CartLine[] | void,
  owner: CartOwner,
  addType: typeof CART.set | typeof CART.replace = CART.set,
) {
  const arr = lines.flatMap((line) => {
    const change = changes.get(line.skuCode)
    const now = standing ? standing.find(({ skuCode }) => skuCode === line.skuCode) : line
    if (change && !now) msg.toast('商品已不在购物车中，可能刚刚在别处改过')
    if (!change || !now) return []
    const { amount, isLettering, letteringMsg } = now
    const radio = standing ? !!now.isSelect : (line.radio ?? !!line.isSelect)
    return [{ ...line, amount, isLettering, letteringMsg, radio, ...change }]
  })
  if (arr.length) await writeCart(addType, arr, owner, { keepTicks: true })
  return arr
}

/** Changes one line, for pages that wait for it. Answers how it stands then; nothing, where it has left the cart. */
export async function changeLine(
  line: WantedLine,
  change: Partial<BrandLine>,
  owner: CartOwner = {},
  addType?: typeof CART.replace,
) {
  const standing = await readCart(owner).catch(bear)
  return (await write([line], new Map([[line.skuCode, change]]), standing, owner, addType))[0]
}

async function send(owner: CartOwner, edits: Edits) {
  const cart = cartOf(owner)
  try {
    while (edits.changes.size) {
      const standing = await edits.standing
      const now = cart.content.value
      const changes = edits.changes
      edits.changes = new Map()
      edits.standing = undefined
      try {
        await write(now, changes, standing, owner)
      } catch (failure) {
        // Nobody's cart comes back after a logout.
        if (userInfo.value.id) showCart(edits.confirmed, owner)
        cart.edits = undefined
        await reload(owner)
        throw failure
      }
      // What was asked while this was on its way may lack it.
      if (edits.standing) edits.standing = inBackground(() => readCart(owner)).catch(bear)
      edits.confirmed = now
      // What was changed meanwhile goes first.
      if (!edits.changes.size) await reload(owner)
    }
  } finally {
    clearTimeout(edits.timer)
    if (cart.edits === edits) cart.edits = undefined
  }
}

/** Leaves only these ticked in the user's own cart. */
export async function tickOnly(wanted: readonly { skuCode?: Id }[]) {
  const codes = wanted.map(({ skuCode }) => String(skuCode))
  const others = (await readCart()).filter(({ skuCode, isSelect }) => isSelect && !codes.includes(String(skuCode)))
  const unticked = others.map((line) => ({ ...line, radio: false }))
  if (unticked.length) await writeCart(CART.set, unticked, {}, { keepTicks: true })
}

/** Takes lines out of the cart; they come back when the server refuses. A customer's cart has words of its own for it. */
export async function deleteLines(
  lines: readonly Pick<BrandLine, 'id' | 'skuCode' | 'amount'>[],
  owner: CartOwner = {},
  addType: typeof CART.remove | typeof CART.drop | typeof CART.clear = CART.remove,
) {
  await cartSaved()
  const cart = cartOf(owner)
  const before = cart.content.value
  const stays = (line: { skuCode?: Id }) => !lines.some(({ skuCode }) => String(skuCode) === String(line.skuCode))
  const ofGuest = cart.till.value?.filter((line) => !stays(line))
  showCart(before.filter(stays), owner)
  try {
    await writeCart(addType, lines, owner)
  } catch (failure) {
    if (userInfo.value.id) {
      showCart(before, owner)
      if (ofGuest) ringUp(owner, { addType, shoppingCarList: ofGuest })
    }
    throw failure
  }
  await reload(owner)
}
