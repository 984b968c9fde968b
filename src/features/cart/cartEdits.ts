// Changes to a cart show at once, and the server follows a moment later, several changes in one call.
import { CART } from '@/api/cart'
import { userInfo } from '@/session/user'
import { cartOf, setCart, writeCart, loadCart, type BrandLine, type CartWrite, type CartGroup } from './brandCart'
import { ownerKey, type CartOwner } from './cartOwner'

/** Whose cart it is, when it isn't the user's own. */
export type CartPlace = CartOwner & Pick<CartWrite, 'tag'>

const PAUSE = 350

/** What is on its way to one cart. */
interface Pending {
  place: CartPlace
  /** The cart as the server last confirmed it. */
  confirmed: CartGroup[]
  changed: Set<string>
  timer?: ReturnType<typeof setTimeout>
  saving?: Promise<void>
}
const pending = new Map<string, Pending>()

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
  const edits: Pending = pending.get(ownerKey(place)) ?? { place, confirmed: groups, changed: new Set() }
  pending.set(ownerKey(place), edits)
  show(
    groups.map((group) =>
      withLines(
        group,
        group.shoppingCarVOlist.map((line) => {
          const change = edit(line, group)
          if (!change) return line
          edits.changed.add(line.skuCode)
          return { ...line, ...change }
        }),
      ),
    ),
    place,
  )
  clearTimeout(edits.timer)
  edits.timer = setTimeout(() => void save(edits), PAUSE)
}

/** Resolves when the server knows of every change. Rejects when it refused one; that cart is then as it was before. */
export async function cartSaved() {
  for (const edits of pending.values()) await save(edits)
}

const save = (edits: Pending) => (edits.saving ??= send(edits))

async function send(edits: Pending) {
  const { place, changed } = edits
  try {
    while (changed.size) {
      const groups = cartOf(place).groups.value
      const arr = groups.flatMap((group) => group.shoppingCarVOlist).filter(({ skuCode }) => changed.has(skuCode))
      changed.clear()
      try {
        await writeCart({ ...place, addType: CART.set, arr, isSelect: true })
      } catch (failure) {
        // Nobody's cart comes back after a logout.
        if (userInfo.value.id) show(edits.confirmed, place)
        pending.delete(ownerKey(place))
        await reload(place)
        throw failure
      }
      edits.confirmed = groups
      // What was changed meanwhile goes first.
      if (!changed.size) await reload(place)
    }
  } finally {
    clearTimeout(edits.timer)
    if (pending.get(ownerKey(place)) === edits) pending.delete(ownerKey(place))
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
