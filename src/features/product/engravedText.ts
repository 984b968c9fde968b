import { computed, ref, shallowRef, watch } from 'vue'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import type { CartOwner } from '@/features/cart/cartOwner'
import { cart, guestCartJoined } from '@/features/cart/guestCart'
import { readCart } from '@/features/cart/serverCart'
import { hasLogin } from '@/session/user'

/** The text to engrave on a kind of goods. `to`: the cart that one more piece goes to, whose line has one text for all its pieces. */
export function useEngravedText(sku: () => string | undefined, to: () => CartOwner | undefined, isOpen: () => boolean) {
  /** What he has written, for each kind; under '' what another kind begins with. */
  const own = ref<Record<string, string>>({})
  const lines = shallowRef<readonly { skuCode?: string; letteringMsg?: string | null }[]>([])
  const inCart = computed(() => (to() && lines.value.find(({ skuCode }) => skuCode === sku())?.letteringMsg) || '')
  const text = computed({
    get: () => own.value[sku() ?? ''] ?? (inCart.value || own.value[''] || ''),
    set: (now) => void (own.value = { ...own.value, [sku() ?? '']: now, '': now }),
  })

  async function read() {
    const owner = to()
    if (owner) lines.value = hasLogin.value ? await readCart(owner) : cart.value
  }
  let reading: Promise<unknown> | undefined
  function readWhileOpen() {
    if (isOpen()) reading = inBackground(read).catch(bear)
  }
  // A guest's own cart is handed over some time after his login.
  watch([isOpen, to, hasLogin, cart], readWhileOpen, { immediate: true })
  return {
    own,
    text,
    /** Whoever adds one more piece first reads what stands on the others. */
    known: () => reading,
    /** One more piece with another text, or without one, changes the others, too. Rejects where the cart can't be read. */
    async mayChange(now: string, about?: string) {
      await guestCartJoined()
      await read()
      if (!isOpen()) return false
      if (!inCart.value || inCart.value === now) return true
      const title = now ? '是否修改刻字' : '是否取消刻字'
      const content = `购物车中的“${inCart.value}”也会${now ? `改为“${now}”` : '取消'}`
      return (await msg.showModal({ title, about, content })).confirm
    },
  }
}
