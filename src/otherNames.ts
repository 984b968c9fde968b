// What other teams call by names that say too little for us. Our own code takes the clear ones.
import type { CheckedGroup } from '@/api/cart'
import type { OrderGroup } from '@/features/cart/checkout/orderGroups'
import { NO_ORDER, prepareCheckout, type Order } from '@/features/cart/checkout/orderPreparation'
import { leftOrder } from '@/features/cart/checkout/useOrder'

export { getCartLines as getCardList, sendCartChange as addCard } from '@/api/cart'
export { limitText as getlimit } from '@/features/goods/purchaseLimit'
export { loadCart as getGartList, setCart as GET_CART_LIST, writeCart as getAddCard } from '@/features/cart/brandCart'

const leave = (fields: Partial<Order>) => {
  leftOrder.value = { ...NO_ORDER, ...leftOrder.value, ...fields }
}
export const GET_ORDER_LIST = (brandOrderList: OrderGroup[]) => leave({ brandOrderList })
export const GET_COUPON_LIST = (orderCouponData: CheckedGroup[]) => leave({ orderCouponData })
export async function getOrderList(...order: Parameters<typeof prepareCheckout>) {
  leave(await prepareCheckout(...order))
  return true
}

/** Others call it still. There is nothing left for it to do. */
export const intervalTime = () => {}
