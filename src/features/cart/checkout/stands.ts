// What may have changed elsewhere since the order was prepared. Where it has, the buyer hears it before anything is sent.
import type { Address } from '@/api/address'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import { addressList, getAddress } from '@/features/address/address'
import type { CartOwner } from '@/features/cart/cartOwner'
import { readCart } from '@/features/cart/serverCart'
import { namesOf } from '@/features/goods/cartLines'
import { nav } from '@/platform/pages'
import { receiver } from './orderDraft'

/**
 * Whether the address still reads as the buyer sees it: it may have been corrected or deleted on another phone. If not, the
 * order is shown anew, and he sees where it goes before it does.
 */
export async function addressStands(
  address: Partial<Address>,
  showAnew: (/** Empty: it was deleted. */ now: Partial<Address>) => Promise<unknown>,
) {
  await inBackground(getAddress)
  const now = addressList.value.find(({ id }) => id === address.id)
  if (now && JSON.stringify(receiver(now)) === JSON.stringify(receiver(address))) return true
  await showAnew(now ?? {})
  msg.toast('收货地址有变化，请核对后再提交')
  return false
}

type Line = { skuCode?: Id; name?: string }

/**
 * Whether the lines still lie in their cart, or are to be ordered all the same: a couple or colleagues share one, and what one
 * has settled another may have ordered since. Each is asked about once; a no leads back to what is left.
 */
export function useCartStands() {
  const decided = new Set<string>()
  return async (lines: readonly Line[], owner: CartOwner) => {
    const there = await inBackground(() => readCart(owner)).catch(bear)
    const gone = lines.filter(
      ({ skuCode }) =>
        !decided.has(String(skuCode)) && there?.every((line) => String(line.skuCode) !== String(skuCode)),
    )
    if (!gone.length) return true
    const { confirm } = await msg.showModal({
      about: namesOf(gone),
      content: '这些商品已不在购物车中，可能刚刚在别处下过单了。仍要提交订单吗？',
      confirmText: '仍要提交',
      cancelText: '返回查看',
      wanted: 'cancel',
    })
    if (confirm) for (const { skuCode } of gone) decided.add(String(skuCode))
    else await nav.back()
    return confirm
  }
}
