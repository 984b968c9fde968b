// Goods that are bought from a list, without their page.
import { ref } from 'vue'
import type { ShelfGoods } from '@/api/goods'
import { chosenHere } from '@/session/saved'

/** The goods of the quick purchase, and whether it's open. */
export const cartMessage = chosenHere<Partial<ShelfGoods>>('cartMessage', {})
export const showPop = ref(false)

export function GET_CARTMESSAGE(goods: ShelfGoods & { numberAdd?: number }) {
  // Each opening is a new one.
  cartMessage.value = { ...goods }
  showPop.value = true
}
export const SET_SHOWPOP = () => void (showPop.value = false)
