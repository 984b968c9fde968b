import { ref } from 'vue'
import type { CartLine } from '@/api/cart'
import { saved } from '@/session/saved'

/** The goods just put in the cart, and whether the pop-up that says so is open. */
export const cartMessage = saved<Partial<CartLine>>('cartMessage', {})
export const showPop = ref(false)

export function GET_CARTMESSAGE(goods: Partial<CartLine> & { numberAdd?: number }) {
  cartMessage.value = goods
  showPop.value = true
}
export const SET_SHOWPOP = () => {
  showPop.value = false
}
