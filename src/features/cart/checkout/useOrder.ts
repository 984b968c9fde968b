// The order of a confirmation is its page's own: it outlives a reload, and whatever is bought on a page over it.
import { computed, shallowRef } from 'vue'
import type { Address } from '@/api/address'
import { latest } from '@/common/latest'
import { bear, inBackground } from '@/common/request'
import { addressCur, addressList, getAddress } from '@/features/address/address'
import { freightPlace } from '@/features/address/receiver'
import { cartOf } from '@/features/cart/cartOf'
import { painted } from '@/platform/idle'
import { asOwnWork, nav, pageValue, takeOver, usePage, type Query } from '@/platform/pages'
import { remarkOn, writeRemark } from './orderGroups'
import { leftOrder, NO_ORDER, renewOrder, type Order, type Renewal } from './orderPreparation'

/** The address book above gives it back with another address: addressHandBack.ts. */
export const openOrder = pageValue<Order | undefined>('order', undefined)

/** What the page begins with. */
function firstOrder({ storeId, remarks: kit }: Query) {
  const given = takeOver<Order>() ?? leftOrder.take()
  if (!given) return
  const order = { ...NO_ORDER, ...given, owner: { storeId, ...given.owner } }
  order.remarks = { ...cartOf(order.owner).said.value, ...order.remarks }
  const [group] = order.brandOrderList
  if (kit && group && !remarkOn(group, order.remarks))
    order.remarks = writeRemark(order.remarks, group, `采样单号：${kit}`)
  return order
}

export type Renew = (changes?: Renewal & { address?: Partial<Address> }) => Promise<void>

export function useOrder() {
  const { query } = usePage()
  const kept = openOrder.use()
  const isNew = !kept.value
  if (isNew) kept.value = firstOrder(query)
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
  const change = (fields: Partial<Order>) => {
    kept.value = { ...order.value, ...fields }
    // Whoever steps back to a till needn't say it again.
    if (fields.remarks) cartOf(order.value.owner).said.value = fields.remarks
  }
  // The page above may have chosen before this one was built anew.
  if (!isNew) change({})

  const start = latest()
  /** What is asked for and not there yet: a renewal that overtakes another has to bring both. */
  let wanted: Renewal = {}
  /** Rejects when it can't be had so. Where that is for the split, the page then goes back (`recover()`). */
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

  // Nobody waits for the address book: where it names another default, or another place for it, the order follows.
  const { address: former, owner } = order.value
  const isDefault = !former.id || former.id === addressCur.value.id
  if (isNew && kept.value && isDefault && !owner.subUserId)
    void asOwnWork(painted())
      .then(() => inBackground(() => getAddress({ toDefault: true })))
      .then(() => {
        if (order.value.address.id === former.id && freightPlace(addressCur.value) !== freightPlace(former))
          renew({ address: addressCur.value }).catch(bear)
      })

  /** It's ordered, and the way leads on. */
  async function leave(url: string) {
    start()
    placed.value = order.value
    kept.value = NO_ORDER
    await nav.replace(url)
  }
  return { order, change, renew, leave }
}
