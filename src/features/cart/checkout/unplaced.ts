// What was chosen at checkouts that were left without ordering: whoever comes again with some of the same goods finds it there.
import { watch } from 'vue'
import type { Address } from '@/api/address'
import { usualAddress } from '@/features/address/address'
import { sentOn } from '@/features/goods/halfChosen'
import { useLeft } from '@/platform/pages'
import { ofWindow } from '@/session/saved'
import type { Remarks } from './orderGroups'
import type { VoucherChoice } from './voucherPlan'

interface Chosen {
  goods: string[]
  address?: Partial<Address>
  remarks?: Remarks
  vouchers?: VoucherChoice
  deliveryWay?: number
  paysByCard?: boolean
  /** Of each of the goods. */
  engravings?: string[]
}
export const unplaced = ofWindow<Chosen[]>('unplacedOrders', [])
const isOf = (goods: string[]) => (one: Chosen) => one.goods.some((id) => goods.includes(id))
const without = (goods: string[]) => unplaced.value.filter((one) => one.goods.length && !isOf(goods)(one)).slice(0, 9)

/** `now`: what stands on the page, for the user or, unless `isOwn`, for a customer, whose order begins without an address. Answers what is called once it's ordered, also when the buyer has left by then. */
export function keepUnplaced(now: () => Chosen, isOwn = true) {
  const [left, before, { goods }] = [useLeft(), usualAddress(), now()]
  const stop = watch(now, ({ address, ...chosen }) => {
    // What was only the usual address may be another one by then.
    const isUsual = isOwn && [before.id, usualAddress().id].includes(address?.id)
    if (!left()) unplaced.value = [{ ...chosen, ...(!isUsual && { address }) }, ...without(chosen.goods)]
  })
  return () => {
    stop()
    unplaced.value = without(goods)
    sentOn.give(null)
  }
}
export function takeUnplaced(goods: string[]) {
  const { goods: before, vouchers, engravings, ...chosen }: Partial<Chosen> = unplaced.value.find(isOf(goods)) ?? {}
  return { ...chosen, ...(String(before) === String(goods) && { vouchers, engravings }) }
}
