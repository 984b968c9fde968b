import { ref } from 'vue'
import { CART, clearProxyShoppingCar } from '@/api/cart'
import { checkUserStoreAuthority } from '@/api/serving'
import type { Id } from '@/common/endpoint'
import { msg, whileLoading } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear } from '@/common/request'
import { preventRepeat } from '@/common/util'
import { cartSaved } from '@/features/cart/cartEdits'
import { cartOf, rungUpFor } from '@/features/cart/cartOf'
import {
  chosenCustomer,
  CUSTOMER,
  customer,
  defaultCustomerId,
  loadDefaultBuyer,
  storeBuyerId,
} from '@/features/cart/chosenCustomer'
import { writeCart } from '@/features/cart/serverCart'
import { loadCart, showCart } from '@/features/cart/shownCart'
import { ringOff, ringUp } from '@/features/cart/tillCart'
import { pieces } from '@/features/goods/cartLines'
import { staffStore } from '@/features/stores/staffStore'
import { asOwnWork, keepQuery, nav, onBackPress, onLoad, onShow, top, usePage } from '@/platform/pages'
import { ofWindow } from '@/session/saved'

/** Which page has rung up last: others may not show its goods. */
const lastTill = ofWindow('till', '')

/** Whoever buys begins anew, at each of this window's tills. Without a buyer all do. */
function clearTills(buyer?: Id) {
  for (const { owner, lines } of rungUpFor(buyer)) {
    ringOff(owner, lines)
    showCart([], owner)
  }
}
const countOf = (buyer: Id) => pieces(rungUpFor(buyer).flatMap(({ lines }) => lines))

/** A store's page for ordering starts with the next guest and empty carts, once for each entry. Draw it under `storeId`. */
export function useStoreOrdering({
  keepsCustomer,
  alsoLoad,
}: { keepsCustomer?: boolean; alsoLoad?: (storeId: Id) => unknown } = {}) {
  const page = usePage()
  const storeId = ref<Id>()

  /** Whoever has only stepped back goes on with what he has rung up, if he wants to. */
  async function goesOn(buyer: Id) {
    const count = countOf(buyer)
    if (!count) return false
    const content = `上次选的${count}件商品还在，要继续吗？`
    const buttons = { cancelText: '重新选购', confirmText: '继续选购', isChoice: true }
    return !(await msg.showModal({ about: customer.value.nickName, content, ...buttons })).cancel
  }
  async function startAnew(id: Id) {
    const isSame = lastTill.value === page.route
    lastTill.value = page.route
    if (!isSame || !(await goesOn(storeBuyerId.value))) {
      clearTills()
      if (!keepsCustomer) CUSTOMER({})
      await clearProxyShoppingCar({ storeId: id }).catch(() => {})
    }
    keepQuery(page, { entered: 'true' })
  }
  onLoad(async (query) => {
    const { id } = await staffStore()
    // Said before the first choice, by the frame: a shop that can't be loaded explains nothing.
    if (!(await checkUserStoreAuthority({ storeId: id })).data)
      return Promise.reject({ code: 1, msg: '登录账号没有代客下单/补单权限!', status: 200, told: false })
    await Promise.all([loadDefaultBuyer(), query.entered || startAnew(id), alsoLoad?.(id)])
    storeId.value = id
    void followBuyer()
  })
  let moves = false
  // Whoever left now would begin anew, with these goods in his way.
  onBackPress(() => moves)
  /** Many a guest is named once the goods are chosen. */
  const followBuyer = preventRepeat(async () => {
    // What was changed last for the guest may still be on its way.
    await asOwnWork(cartSaved().catch(() => {}))
    // Somebody else is being chosen by now: the way back asks.
    if (top.value !== page) return
    const next = chosenCustomer.value
    const guest = defaultCustomerId.value
    const count = next ? countOf(guest) : 0
    if (!next || !count) return
    const { confirm, cancel } = await msg.showModal({
      about: next.nickName,
      content: `已选的${count}件商品一起转给该客户吗？`,
      cancelText: '重新选购',
      confirmText: '转给客户',
      isChoice: true,
    })
    if (cancel) return clearTills(guest)
    // Neither: what is chosen stays, and so does its buyer.
    if (!confirm) return CUSTOMER({})
    const moved = rungUpFor(guest).map((till) => ({ ...till, cart: { ...till.owner, subUserId: next.id } }))
    moves = true
    try {
      await whileLoading(async () => {
        for (const { cart, lines } of moved) await writeCart(CART.add, lines, cart, { ringsUp: false })
        // In one step, so that each piece is either the guest's or the customer's.
        for (const { owner, cart, lines, said } of moved) {
          ringUp(cart, { addType: CART.add, shoppingCarList: lines })
          const { said: own } = cartOf(cart)
          // But for the phone: the customer has one.
          if (said) own.value = { ...own.value, ...said, deliveryPhone: own.value?.deliveryPhone ?? '' }
          // The guest may have more by now, also of the same.
          const less = lines.map((line) => ({ ...line, amount: -line.amount }))
          ringUp(owner, { addType: CART.add, shoppingCarList: less })
          const gone = cartOf(owner).till.value!.filter(({ amount }) => amount <= 0)
          ringOff(owner, gone)
          showCart([], owner)
        }
        await Promise.all(moved.map(({ cart }) => loadCart(cart).catch(bear)))
      })
    } catch (failure) {
      if (customer.value.id === next.id) CUSTOMER({})
      throw failure
    } finally {
      moves = false
    }
  })
  onShow(() => storeId.value && followBuyer())

  const toCustomers = () => nav.push(pageUrl('stemCells/selectCustomer', { storeId: storeId.value }))
  return { storeId, toCustomers }
}
