// Changes to a cart show at once, and the server follows a moment later, several changes in one call.
import { CART, type CartLine } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import { personal } from '@/session/saved'
import { userInfo } from '@/session/user'
import { cartOf, setCart, loadCart, type BrandLine, type CartGroup } from './brandCart'
import { ownerKey, type CartOwner } from './cartOwner'
import type { WantedLine } from './cartRules'
import { readCart, writeCart } from './serverCart'
import { ringUp, rungUp } from './tillCart'

const PAUSE = 350

/** A cart's lists, as they show. */
interface Shown {
  groups: CartGroup[]
  sale: BrandLine[]
  invalid: BrandLine[]
}
/** By SKU: no more of a line than the user has changed. */
type Changes = Map<string, Partial<BrandLine>>

/** What is on its way to one cart. */
interface Pending {
  place: CartOwner
  /** The cart as the server last confirmed it. */
  confirmed: Shown
  changes: Changes
  /** The cart as it stands, asked while the changes wait: whoever shares it has changed it, too. */
  standing?: Promise<CartLine[] | void>
  timer?: ReturnType<typeof setTimeout>
  saving?: Promise<void>
}
const pending = personal(() => new Map<string, Pending>())

const shown = (place: CartOwner): Shown => {
  const { groups, sale, invalid } = cartOf(place)
  return { groups: groups.value, sale: sale.value, invalid: invalid.value }
}
function show({ groups, sale, invalid }: Shown, place: CartOwner) {
  const held = cartOf(place)
  held.startLoad()
  held.sale.value = sale
  held.invalid.value = invalid
  setCart(groups, place)
}
const withLines = (group: CartGroup, lines: BrandLine[]): CartGroup => ({
  ...group,
  shoppingCarVOlist: lines,
  radio: lines.every(({ radio }) => radio),
})
/** Prices and discounts follow what was changed. The request layer has told of a failure; the next load will do. */
const reload = (place: CartOwner) =>
  loadCart(place).catch((failure) => {
    if (failure instanceof Error) throw failure
  })

/** Changes the lines for which `edit` answers something, also those that aren't on sale yet. */
export function editCart(edit: (line: BrandLine) => Partial<BrandLine> | undefined, place: CartOwner = {}) {
  const before = shown(place)
  const edits: Pending = pending.value.get(ownerKey(place)) ?? { place, confirmed: before, changes: new Map() }
  pending.value.set(ownerKey(place), edits)
  const edited = (line: BrandLine) => {
    const change = edit(line)
    if (!change) return line
    edits.changes.set(line.skuCode, { ...edits.changes.get(line.skuCode), ...change })
    return { ...line, ...change }
  }
  const groups = before.groups.map((group) => withLines(group, group.shoppingCarVOlist.map(edited)))
  show({ ...before, groups, sale: before.sale.map(edited) }, place)
  if (edits.changes.size) edits.standing ??= inBackground(() => readCart(place)).catch(bear)
  clearTimeout(edits.timer)
  edits.timer = setTimeout(() => void save(edits), PAUSE)
}

/** Resolves when the server knows of every change. Rejects when it refused one; that cart is then as it was before. */
export async function cartSaved() {
  for (const edits of pending.value.values()) await save(edits)
}

const save = (edits: Pending) => (edits.saving ??= send(edits))

/** Writes the user's changes over what stands now. A line that has left the cart meanwhile doesn't come back: he hears so. */
async function write(
  lines: readonly WantedLine[],
  changes: Changes,
  standing: readonly CartLine[] | void,
  place: CartOwner,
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
  if (arr.length) await writeCart(addType, arr, place, true)
  return arr
}

/** Changes one line, for pages that wait for it. Answers how it stands then; nothing, where it has left the cart. */
export async function changeLine(
  line: WantedLine,
  change: Partial<BrandLine>,
  place: CartOwner = {},
  addType?: typeof CART.replace,
) {
  const standing = await readCart(place).catch(bear)
  return (await write([line], new Map([[line.skuCode, change]]), standing, place, addType))[0]
}

async function send(edits: Pending) {
  const { place } = edits
  try {
    while (edits.changes.size) {
      const standing = await edits.standing
      const now = shown(place)
      const changes = edits.changes
      edits.changes = new Map()
      edits.standing = undefined
      try {
        await write([...now.groups.flatMap((group) => group.shoppingCarVOlist), ...now.sale], changes, standing, place)
      } catch (failure) {
        // Nobody's cart comes back after a logout.
        if (userInfo.value.id) show(edits.confirmed, place)
        pending.value.delete(ownerKey(place))
        await reload(place)
        throw failure
      }
      edits.confirmed = now
      // What was changed meanwhile goes first.
      if (!edits.changes.size) await reload(place)
    }
  } finally {
    clearTimeout(edits.timer)
    if (pending.value.get(ownerKey(place)) === edits) pending.value.delete(ownerKey(place))
  }
}

/** Takes lines out of the cart; they come back when the server refuses. A customer's cart has words of its own for it. */
export async function deleteLines(
  lines: readonly Pick<BrandLine, 'id' | 'skuCode' | 'amount'>[],
  place: CartOwner = {},
  addType: typeof CART.remove | typeof CART.drop | typeof CART.clear = CART.remove,
) {
  await cartSaved()
  const before = shown(place)
  const stays = (line: { skuCode?: Id }) => !lines.some(({ skuCode }) => String(skuCode) === String(line.skuCode))
  const ofGuest = rungUp(place)?.filter((line) => !stays(line))
  show(
    {
      groups: before.groups
        .map((group) => withLines(group, group.shoppingCarVOlist.filter(stays)))
        .filter((group) => group.shoppingCarVOlist.length),
      sale: before.sale.filter(stays),
      invalid: before.invalid.filter(stays),
    },
    place,
  )
  try {
    await writeCart(addType, lines, place)
  } catch (failure) {
    if (userInfo.value.id) {
      show(before, place)
      if (ofGuest) ringUp(place, { addType, shoppingCarList: ofGuest })
    }
    throw failure
  }
  await reload(place)
}
