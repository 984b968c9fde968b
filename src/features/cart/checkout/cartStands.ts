// A cart is shared, by a couple or by colleagues: what one has settled another may have ordered since.
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import type { CartOwner } from '@/features/cart/cartOwner'
import { readCart } from '@/features/cart/serverCart'
import { namesOf } from '@/features/goods/cartLines'
import { nav } from '@/platform/pages'

type Line = { skuCode?: Id; name?: string }

/** Whether the lines still lie in their cart, or are to be ordered all the same. Each is asked about once; a no leads back to what is left. */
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
