// What other teams call by names that say too little for us. Our own code takes the clear ones.
export { getCartLines as getCardList, sendCartChange as addCard } from '@/api/cart'
export { limitText as getlimit } from '@/features/goods/purchaseLimit'
export { loadCart as getGartList, setCart as GET_CART_LIST, writeCart as getAddCard } from '@/features/cart/brandCart'
export {
  prepareCheckout as getOrderList,
  setOrderCoupons as GET_COUPON_LIST,
  setOrderGroups as GET_ORDER_LIST,
} from '@/features/cart/checkout/orderPreparation'

/** Others call it still. There is nothing left for it to do. */
export const intervalTime = () => {}
