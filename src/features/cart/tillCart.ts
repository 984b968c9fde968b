// For the server a buyer has one cart in the hands of a login: each of its tills fills it, and empties it when it begins anew.
// All guests are one buyer, too. Everybody is billed what his own till has rung up: its window knows that.
import { CART, type CartChange } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { ofWindow } from '@/session/saved'
import { ownerKey, type CartOwner } from './cartOwner'

type Lines = CartChange['shoppingCarList']
const carts = ofWindow<Record<string, Lines>>('tillCarts', {})
export const clearTillCarts = () => {
  carts.value = {}
}

/** Nothing, where no till of a store orders. */
export const rungUp = (owner: CartOwner) =>
  owner.subUserId && owner.storeId ? (carts.value[ownerKey(owner)] ?? []) : undefined

export function ringOff(owner: CartOwner, lines: readonly { skuCode?: Id }[]) {
  const left = rungUp(owner)?.filter((one) => !lines.some(({ skuCode }) => String(skuCode) === String(one.skuCode)))
  if (left) carts.value = { ...carts.value, [ownerKey(owner)]: left }
}
export function ringUp(
  owner: CartOwner,
  { addType, shoppingCarList }: Pick<CartChange, 'addType' | 'shoppingCarList'>,
) {
  const before = rungUp(owner)
  if (!before) return
  const sameAs = (line: Lines[number]) => (one: Lines[number]) => one.skuCode === line.skuCode
  const changed = before.map((line) => {
    const now = shoppingCarList.find(sameAs(line))
    return now ? { ...now, amount: now.amount + (addType === CART.add ? line.amount : 0) } : line
  })
  const added = shoppingCarList.filter((line) => !before.some(sameAs(line)))
  carts.value = { ...carts.value, [ownerKey(owner)]: [...added, ...changed] }
}
