import { ref } from 'vue'
import { CART, clearProxyShoppingCar } from '@/api/cart'
import { checkUserStoreAuthority } from '@/api/serving'
import type { Id } from '@/common/endpoint'
import { msg, whileLoading } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear } from '@/common/request'
import { preventRepeat } from '@/common/util'
import { clearCartData, rungUpFor, tillGuest } from '@/features/cart/cartOf'
import { ownerKey, type CartOwner } from '@/features/cart/cartOwner'
import { unplaced } from '@/features/cart/checkout/unplaced'
import {
  chosenCustomer,
  CUSTOMER,
  customer,
  defaultCustomerId,
  loadDefaultBuyer,
  type ChosenCustomer,
} from '@/features/cart/chosenCustomer'
import { writeCart } from '@/features/cart/serverCart'
import { loadCart } from '@/features/cart/shownCart'
import { ringOff } from '@/features/cart/tillCart'
import { pieces } from '@/features/goods/cartLines'
import { staffStore } from '@/features/stores/staffStore'
import { keepQuery, nav, onLoad, onShow, pageRef, usePage } from '@/platform/pages'
import { ofWindow } from '@/session/saved'

/** Which page has rung up last: others may not show its goods. */
const lastTill = ofWindow('till', '')

/** Once a guest is named, what he has said for his order goes along, but for the phone: the customer has one. */
function takeAlong(guests: CartOwner, customers: CartOwner) {
  const guest = tillGuest(guests)
  const names = [
    [`${guest} `, `${customers.subUserId} `],
    [`${ownerKey(guests)} ${guest} `, `${ownerKey(customers)}  `],
  ] as const
  unplaced.value = unplaced.value.map((one) => {
    const [was, now] = names.find(([name]) => one.goods[0]?.startsWith(name)) ?? []
    if (!was) return one
    return {
      ...one,
      goods: one.goods.map((id) => now + id.slice(was.length)),
      vouchers: {},
      remarks: { ...one.remarks, deliveryPhone: '' },
    }
  })
}

/** A store's page for ordering starts with empty carts, once for each entry: a reload keeps them. Draw it under `storeId`. */
export function useStoreOrdering({
  keepsCustomer,
  alsoLoad,
}: { keepsCustomer?: boolean; alsoLoad?: (storeId: Id) => unknown } = {}) {
  const page = usePage()
  const storeId = ref<Id>()

  /** Whoever has only stepped back goes on with what he has rung up, if he wants to. */
  async function goesOn() {
    const buyer = customer.value
    const count = pieces(rungUpFor(buyer.id ?? defaultCustomerId.value).flatMap(({ lines }) => lines))
    if (!count) return false
    before.value = chosenCustomer.value ?? {}
    const content = `上次选的${count}件商品还在，要继续吗？`
    const wanted = { about: buyer.nickName, content, cancelText: '重新选购', confirmText: '继续选购', isChoice: true }
    return !(await msg.showModal(wanted)).cancel
  }
  async function startAnew(id: Id) {
    const isSame = lastTill.value === page.route
    lastTill.value = page.route
    if (isSame && (await goesOn())) return keepQuery(page, { entered: 'true' })
    before.value = {}
    if (!keepsCustomer) CUSTOMER({})
    clearCartData()
    await clearProxyShoppingCar({ storeId: id }).catch(() => {})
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
  /** For whom this page has rung up so far; without an id: for a guest. */
  const before = pageRef<ChosenCustomer>('customer', {})
  /** Many a customer is named once the goods are chosen. */
  const followBuyer = preventRepeat(async () => {
    const next = chosenCustomer.value
    const former = before.value.id ?? defaultCustomerId.value
    const carts = next && next.id !== former ? rungUpFor(former) : []
    const count = pieces(carts.flatMap(({ lines }) => lines))
    const { confirm, cancel } = count
      ? await msg.showModal({
          about: next!.nickName,
          content: `已选的${count}件商品一起转给该客户吗？`,
          cancelText: '重新选购',
          confirmText: '转给客户',
          isChoice: true,
        })
      : { confirm: false, cancel: true }
    // Neither: what is chosen stays, and so does its buyer.
    if (!confirm && !cancel) return CUSTOMER(before.value)
    try {
      const moving = async () => {
        for (const { owner, lines } of carts) {
          const cart = { ...owner, subUserId: next!.id }
          await writeCart(CART.add, lines, cart)
          takeAlong(owner, cart)
          ringOff(owner, lines)
          await loadCart(cart).catch(bear)
        }
      }
      if (confirm) await whileLoading(moving)
      before.value = next ?? {}
    } catch (failure) {
      // They are still the former buyer's.
      if (customer.value.id === next!.id) CUSTOMER(before.value)
      throw failure
    }
  })
  onShow(() => storeId.value && followBuyer())

  const toCustomers = () => nav.push(pageUrl('stemCells/selectCustomer', { storeId: storeId.value }))
  return { storeId, toCustomers }
}
