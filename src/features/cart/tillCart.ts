// For the server a buyer has one cart in the hands of a login: each of its tills fills it, and empties it when it begins anew.
// All guests are one buyer, too. Everybody is billed what his own till has rung up: its window knows that.
import { CART, type CartChange } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { cartOf, type TillLines } from './cartOf'
import type { CartOwner } from './cartOwner'

export function ringOff(owner: CartOwner, lines: readonly { skuCode?: Id }[]) {
  const { till, said } = cartOf(owner)
  const isGone = (sku?: Id) => lines.some(({ skuCode }) => String(skuCode) === String(sku))
  till.value &&= till.value.filter(({ skuCode }) => !isGone(skuCode))
  if (said.value) said.value = Object.fromEntries(Object.entries(said.value).filter(([sku]) => !isGone(sku)))
}
export function ringUp(
  owner: CartOwner,
  { addType, shoppingCarList }: Pick<CartChange, 'addType' | 'shoppingCarList'>,
) {
  const { till } = cartOf(owner)
  if (!till.value) return
  const sameAs = (line: TillLines[number]) => (one: TillLines[number]) => one.skuCode === line.skuCode
  const changed = till.value.map((line) => {
    const now = shoppingCarList.find(sameAs(line))
    return now ? { ...now, amount: now.amount + (addType === CART.add ? line.amount : 0) } : line
  })
  const added = shoppingCarList.filter((line) => !till.value!.some(sameAs(line)))
  till.value = [...added, ...changed]
}
