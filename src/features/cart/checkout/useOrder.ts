// The order of a confirmation is its page's own: it outlives a reload, and whatever is bought on a page over it.
import { computed, shallowRef } from 'vue'
import type { Address } from '@/api/address'
import { latest } from '@/common/latest'
import { bear, inBackground } from '@/common/request'
import { pick } from '@/common/util'
import { addressCur, addressList, getAddress } from '@/features/address/address'
import { sameOwner } from '@/features/cart/cartOwner'
import { painted } from '@/platform/idle'
import { asOwnWork, nav, onHide, pageValue, takeOver, usePage } from '@/platform/pages'
import { ofWindow } from '@/session/saved'
import { allLines, remarkOn } from './orderGroups'
import { leftOrder, NO_ORDER, renewOrder, type Changes, type Order } from './orderPreparation'

/** The address book above gives it back with another address. */
export const openOrder = pageValue<Order | undefined>('order', undefined)

/** That of the last confirmation, if it was left without ordering: he may have thought again. */
const unplaced = ofWindow<Order | undefined>('unplacedOrder', undefined)

/** What the page begins with. */
function firstOrder(): Order | undefined {
  const given = takeOver<Order>()
  if (!given) {
    const left = leftOrder.take()
    // The page's address names the store.
    return left && { ...left, owner: { storeId: usePage().query.storeId, ...left.owner } }
  }
  const before = unplaced.take() ?? NO_ORDER
  const codes = allLines(given.brandOrderList).map(({ skuCode }) => skuCode)
  const isSame = allLines(before.brandOrderList).some(({ skuCode }) => codes.includes(skuCode))
  return isSame && sameOwner(before.owner, given.owner)
    ? { ...given, ...pick(before, 'address', 'remarks', 'vouchers') }
    : given
}

export type Renew = (changes?: Changes & { address?: Partial<Address> }) => Promise<void>

export function useOrder() {
  const kept = openOrder.use()
  const isNew = !kept.value
  if (isNew) kept.value = firstOrder()
  /** Placed: it stays on the screen until the next page is there, and no reload may order it again. */
  const placed = shallowRef<Order>()
  const order = computed((): Order => {
    if (placed.value) return placed.value
    const shown = { ...NO_ORDER, ...kept.value }
    return {
      ...shown,
      brandOrderList: shown.brandOrderList.map((group) => ({ ...group, shopremarks: remarkOn(group, shown.remarks) })),
      // As it reads now.
      address: addressList.value.find(({ id }) => id === shown.address.id) ?? shown.address,
    }
  })
  onHide(() => {
    unplaced.value = placed.value ? undefined : kept.value
  })
  const change = (fields: Partial<Order>) => {
    kept.value = { ...order.value, ...fields }
  }

  const start = latest()
  /** What is asked for and not there yet: a renewal that overtakes another has to bring both. */
  let wanted: Changes = {}
  /** Rejects when it can't be had so. */
  const renew: Renew = async ({ address, ...changes } = {}) => {
    const isLatest = start()
    if (address) change({ address })
    wanted = { ...wanted, ...changes }
    try {
      const { brandOrderList, orderCouponData } = await renewOrder(order.value, wanted)
      // Meanwhile the buyer may have chosen another address.
      if (isLatest()) change({ brandOrderList, orderCouponData })
    } finally {
      if (isLatest()) wanted = {}
    }
  }

  // Nobody waits for the address book: where it names another default, the order follows.
  const { address: first, owner } = order.value
  const isDefault = !first.id || first.id === addressCur.value.id
  if (isNew && kept.value && isDefault && !owner.subUserId)
    void asOwnWork(painted())
      .then(() => inBackground(() => getAddress({ toDefault: true })))
      .then(() => {
        if (order.value.address.id === first.id && addressCur.value.id !== first.id)
          renew({ address: addressCur.value }).catch(bear)
      })

  function leave(url: string) {
    start()
    placed.value = order.value
    kept.value = NO_ORDER
    return nav.replace(url)
  }
  return { order, change, renew, leave }
}
