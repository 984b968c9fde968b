// Changes to a cart show at once, and the server follows a moment later, several changes in one call.
import { CART, type CartLine } from '@/api/cart'
import { bear, inBackground } from '@/common/request'
import { personal } from '@/session/saved'
import { userInfo } from '@/session/user'
import { cartOf, setCart, writeCart, loadCart, type BrandLine, type CartWrite, type CartGroup } from './brandCart'
import { ownerKey, type CartOwner } from './cartOwner'
import { readCart } from './serverCart'

/** Whose cart it is, when it isn't the user's own. */
export type CartPlace = CartOwner & Pick<CartWrite, 'tag'>

const PAUSE = 350

/** What is on its way to one cart. */
interface Pending {
  place: CartPlace
  /** The cart as the server last confirmed it. */
  confirmed: CartGroup[]
  /** By SKU: no more of a line than the user has changed. */
  changes: Map<string, Partial<BrandLine>>
  /** The cart as it stands, asked while the changes wait: whoever shares it has changed it, too. */
  standing?: Promise<CartLine[] | void>
  timer?: ReturnType<typeof setTimeout>
  saving?: Promise<void>
}
const pending = personal(() => new Map<string, Pending>())

function show(groups: CartGroup[], place: CartPlace) {
  cartOf(place).startLoad()
  setCart(groups, place)
}
const withLines = (group: CartGroup, lines: BrandLine[]): CartGroup => ({
  ...group,
  shoppingCarVOlist: lines,
  radio: lines.every(({ radio }) => radio),
})
/** Prices and discounts follow what was changed. The request layer has told of a failure; the next load will do. */
const reload = (place: CartPlace) =>
  loadCart(place).catch((failure) => {
    if (failure instanceof Error) throw failure
  })

/** Changes the lines for which `edit` answers something. */
export function editCart(
  edit: (line: BrandLine, group: CartGroup) => Partial<BrandLine> | undefined,
  place: CartPlace = {},
) {
  const groups = cartOf(place).groups.value
  const edits: Pending = pending.value.get(ownerKey(place)) ?? { place, confirmed: groups, changes: new Map() }
  pending.value.set(ownerKey(place), edits)
  show(
    groups.map((group) =>
      withLines(
        group,
        group.shoppingCarVOlist.map((line) => {
          const change = edit(line, group)
          if (!change) return line
          edits.changes.set(line.skuCode, { ...edits.changes.get(line.skuCode), ...change })
          return { ...line, ...change }
        }),
      ),
    ),
    place,
  )
  if (edits.changes.size) edits.standing ??= inBackground(() => readCart(place)).catch(bear)
  clearTimeout(edits.timer)
  edits.timer = setTimeout(() => void save(edits), PAUSE)
}

/** Resolves when the server knows of every change. Rejects when it refused one; that cart is then as it was before. */
export async function cartSaved() {
  for (const edits of pending.value.values()) await save(edits)
}

const save = (edits: Pending) => (edits.saving ??= send(edits))

/** The lines with the user's changes over what stands now. One that has left the cart meanwhile doesn't come back. */
const changedLines = (groups: CartGroup[], changes: Pending['changes'], standing: CartLine[] | void) =>
  groups
    .flatMap((group) => group.shoppingCarVOlist)
    .flatMap((line) => {
      if (!changes.has(line.skuCode)) return []
      const now = standing?.find(({ skuCode }) => String(skuCode) === String(line.skuCode))
      if (standing && !now) return []
      const { amount, isLettering, letteringMsg, isSelect } = now ?? { ...line, isSelect: line.radio }
      return [{ ...line, amount, isLettering, letteringMsg, radio: !!isSelect, ...changes.get(line.skuCode) }]
    })

async function send(edits: Pending) {
  const { place } = edits
  try {
    while (edits.changes.size) {
      const standing = await edits.standing
      const groups = cartOf(place).groups.value
      const arr = changedLines(groups, edits.changes, standing)
      edits.changes = new Map()
      edits.standing = undefined
      try {
        if (arr.length) await writeCart({ ...place, addType: CART.set, arr, isSelect: true })
      } catch (failure) {
        // Nobody's cart comes back after a logout.
        if (userInfo.value.id) show(edits.confirmed, place)
        pending.value.delete(ownerKey(place))
        await reload(place)
        throw failure
      }
      edits.confirmed = groups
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
  place: CartPlace = {},
  addType: typeof CART.remove | typeof CART.drop | typeof CART.clear = CART.remove,
) {
  await cartSaved()
  const { groups, sale, invalid } = cartOf(place)
  const before = { groups: groups.value, sale: sale.value, invalid: invalid.value }
  const stays = (line: BrandLine) => !lines.some(({ skuCode }) => skuCode === line.skuCode)
  show(
    before.groups
      .map((group) => withLines(group, group.shoppingCarVOlist.filter(stays)))
      .filter((group) => group.shoppingCarVOlist.length),
    place,
  )
  sale.value = before.sale.filter(stays)
  invalid.value = before.invalid.filter(stays)
  try {
    await writeCart({ ...place, addType, arr: lines })
  } catch (failure) {
    if (userInfo.value.id) {
      show(before.groups, place)
      sale.value = before.sale
      invalid.value = before.invalid
    }
    throw failure
  }
  await reload(place)
}
