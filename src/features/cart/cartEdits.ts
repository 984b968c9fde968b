// Changes to the cart show at once, and the server follows a moment later, several changes in one call.
import {
  brandCartList,
  brandInvalidList,
  brandSaleList,
  GET_CART_LIST,
  GET_INVALID_LIST,
  GET_SALE_LIST,
  getAddCard,
  getGartList,
  overtakeLoads,
  type BrandLine,
  type CardOptions,
  type CartGroup,
  type CartOptions,
} from './brandCart'
import { userInfo } from '@/session/user'

/** Whose cart it is, when it isn't the user's own. */
export type CartPlace = CartOptions & Pick<CardOptions, 'tag'>

const PAUSE = 350

/** The cart as the server last confirmed it, while changes are on their way. */
let confirmed: CartGroup[] | undefined
let place: CartPlace = {}
const changed = new Set<string>()
let timer: ReturnType<typeof setTimeout> | undefined
let saving: Promise<void> | undefined

function show(groups: CartGroup[]) {
  overtakeLoads()
  GET_CART_LIST(groups)
}
const withLines = (group: CartGroup, lines: BrandLine[]): CartGroup => ({
  ...group,
  shoppingCarVOlist: lines,
  radio: lines.every(({ radio }) => radio),
})
/** Prices and discounts follow what was changed. The request layer has told of a failure; the next load will do. */
const reload = (where: CartPlace) =>
  getGartList(where).catch((failure) => {
    if (failure instanceof Error) throw failure
  })

/** Changes the lines for which `edit` answers something. */
export function editCart(
  edit: (line: BrandLine, group: CartGroup) => Partial<BrandLine> | undefined,
  where: CartPlace = {},
) {
  confirmed ??= brandCartList.value
  place = where
  show(
    brandCartList.value.map((group) =>
      withLines(
        group,
        group.shoppingCarVOlist.map((line) => {
          const change = edit(line, group)
          if (!change) return line
          changed.add(line.skuCode)
          return { ...line, ...change }
        }),
      ),
    ),
  )
  clearTimeout(timer)
  timer = setTimeout(() => void save(), PAUSE)
}

/** Resolves when the server knows of every change. Rejects when it refused one; the cart is then as it was before. */
export async function cartSaved() {
  clearTimeout(timer)
  while (saving || changed.size) await save()
}

const save = () =>
  (saving ??= send().finally(() => {
    saving = undefined
  }))

async function send() {
  const where = place
  while (changed.size) {
    const groups = brandCartList.value
    const arr = groups.flatMap((group) => group.shoppingCarVOlist).filter(({ skuCode }) => changed.has(skuCode))
    changed.clear()
    try {
      await getAddCard({ ...where, addType: 2, arr, isSelect: true })
    } catch (failure) {
      changed.clear()
      // Nobody's cart comes back after a logout.
      if (userInfo.value.id) show(confirmed!)
      confirmed = undefined
      await reload(where)
      throw failure
    }
    confirmed = groups
    // What was changed meanwhile goes first.
    if (!changed.size) await reload(where)
  }
  confirmed = undefined
}

/** Takes lines out of the cart; they come back when the server refuses. */
export async function deleteLines(lines: readonly BrandLine[], where: CartPlace = {}) {
  await cartSaved()
  const [cart, sale, invalid] = [brandCartList.value, brandSaleList.value, brandInvalidList.value]
  const stays = (line: BrandLine) => !lines.some(({ skuCode }) => skuCode === line.skuCode)
  show(
    cart
      .map((group) => withLines(group, group.shoppingCarVOlist.filter(stays)))
      .filter((group) => group.shoppingCarVOlist.length),
  )
  GET_SALE_LIST(sale.filter(stays))
  GET_INVALID_LIST(invalid.filter(stays))
  try {
    await getAddCard({ ...where, addType: 4, arr: lines })
  } catch (failure) {
    if (userInfo.value.id) {
      show(cart)
      GET_SALE_LIST(sale)
      GET_INVALID_LIST(invalid)
    }
    throw failure
  }
  await reload(where)
}
