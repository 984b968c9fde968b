import { computed, ref, shallowRef } from 'vue'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import type { CartOwner } from '@/features/cart/cartOwner'
import { cart } from '@/features/cart/guestCart'
import { readCart } from '@/features/cart/serverCart'
import { hasLogin } from '@/session/user'

/** The text to engrave. A line of the cart has one for all its pieces: one more of `addedSku` begins with it. */
export function useEngravedText(addedSku: () => string | undefined) {
  /** By himself, and for which kind. */
  const own = ref<{ sku?: string; text: string }>()
  const lines = shallowRef<readonly { skuCode?: string; letteringMsg?: string | null }[]>([])
  const inCart = computed(() => {
    const sku = addedSku()
    return (sku && lines.value.find(({ skuCode }) => skuCode === sku)?.letteringMsg) || ''
  })
  const written = computed({
    get: () => own.value?.text ?? '',
    set: (now) => void (own.value = now ? { sku: addedSku(), text: now } : undefined),
  })
  const text = computed({
    get: () => (own.value?.sku === addedSku() ? written.value : '') || inCart.value || written.value,
    set: (now) => void (written.value = now),
  })

  let reading: Promise<void> | undefined
  async function read(owner: CartOwner) {
    lines.value = (hasLogin.value ? await inBackground(() => readCart(owner)).catch(bear) : cart.value) ?? []
  }
  return {
    written,
    text,
    readCart: (owner: CartOwner = {}) => void (reading = read(owner)),
    known: () => reading,
    /** One more piece without an engraving takes it off the others, too. */
    async mayRemove(about?: string) {
      const content = `购物车中的“${inCart.value}”也会取消`
      return !inCart.value || (await msg.showModal({ title: '是否取消刻字', about, content })).confirm
    },
  }
}
