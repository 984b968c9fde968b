// What may have changed elsewhere since the order was prepared. Where it has, the buyer hears it before anything is sent.
import type { Address } from '@/api/address'
import type { CartLine } from '@/api/cart'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import { addressList, getAddress } from '@/features/address/address'
import { goesAsSeen, isSameReceiver } from '@/features/address/receiver'
import type { CartOwner } from '@/features/cart/cartOwner'
import { readCart } from '@/features/cart/serverCart'
import { namesOf } from '@/features/goods/cartLines'
import { nav } from '@/platform/pages'

/** Whether the book could be read. */
export const readBook = () => inBackground(getAddress)
/** Nothing when they couldn't be read. */
export const readLines = (owner: CartOwner) => inBackground(() => readCart(owner)).catch(bear)

/**
 * Whether the address still reads as the buyer sees it: it may have been corrected or deleted on another phone. If not, the
 * order is shown anew, and he sees where it goes before it does.
 */
export async function addressStands(
  address: Partial<Address>,
  showAnew: (/** Empty: it was deleted. */ now: Partial<Address>) => Promise<unknown>,
  read = readBook(),
) {
  const isRead = await read
  const now = addressList.value.find(({ id }) => id === address.id)
  if (now ? isSameReceiver(now, address) : !isRead) return true
  await showAnew(now ?? {})
  return goesAsSeen(address, now)
}

type Line = Partial<Pick<CartLine, 'skuCode' | 'name' | 'amount' | 'letteringMsg'>>
const isSameSku = (one: Line, other: Line) => String(one.skuCode) === String(other.skuCode)
/** What the buyer decides of a line in its cart. An order may have split its pieces. */
const state = (of: Line, lines: readonly Line[]) => {
  const own = lines.filter((line) => isSameSku(line, of))
  const amount = own.reduce((sum, line) => sum + Number(line.amount), 0)
  return JSON.stringify([String(of.skuCode), amount, own[0]?.letteringMsg || ''])
}

/**
 * Whether the lines still lie in their cart, or are to be ordered all the same: a couple shares one, and what one
 * has settled another may have ordered since. Each is asked about once; a no leads back to what is left. What another has
 * corrected, such as the pieces or the engraving, is shown before it is ordered.
 */
export function useCartStands() {
  const decided = new Set<string>()
  return async <L extends Line>(
    lines: readonly L[],
    owner: CartOwner,
    /** Shows the order with its lines as the cart has them now. */
    showAnew: (lines: L[]) => Promise<unknown>,
    read = readLines(owner),
  ) => {
    const there = await read
    if (!there) return true
    const inCart = (line: Line) => there.find((one) => isSameSku(one, line))
    const gone = lines.filter((line) => !decided.has(String(line.skuCode)) && !inCart(line))
    if (gone.length) {
      const { confirm } = await msg.showModal({
        about: namesOf(gone),
        content: '这些商品已不在购物车中，可能刚刚在别处下过单了。仍要提交订单吗？',
        confirmText: '仍要提交',
        cancelText: '返回查看',
        wanted: 'cancel',
      })
      if (!confirm) {
        await nav.back()
        return false
      }
      for (const { skuCode } of gone) decided.add(String(skuCode))
    }
    const changed = there.filter((now) => {
      const isOrdered = lines.some((line) => isSameSku(line, now))
      return isOrdered && state(now, there) !== state(now, lines) && !decided.has(state(now, there))
    })
    if (!changed.length) return true
    await showAnew(
      lines.flatMap((line, at) => {
        const now = changed.find((one) => isSameSku(one, line))
        if (!now) return [line]
        const isFirst = lines.findIndex((one) => isSameSku(one, line)) === at
        return isFirst ? [{ ...line, amount: now.amount, letteringMsg: now.letteringMsg }] : []
      }),
    )
    // Told once, when it has been shown: the shop may not sell what the cart says.
    for (const now of changed) decided.add(state(now, there))
    msg.toast('购物车中的商品有变化，请核对后再提交')
    return false
  }
}
