import { ref } from 'vue'
import type { ShelfGoods } from '@/api/goods'
import { chosenHere } from '@/session/saved'

/** The goods just put in the cart, and whether the pop-up that says so is open. */
export const cartMessage = chosenHere<Partial<ShelfGoods>>('cartMessage', {})
export const showPop = ref(false)

export function GET_CARTMESSAGE(goods: ShelfGoods & { numberAdd?: number }) {
  cartMessage.value = goods
  showPop.value = true
}
export const SET_SHOWPOP = () => {
  showPop.value = false
}
