// What was chosen at a checkout that was left without ordering: whoever comes again with some of the same goods finds it there.
import type { Address } from '@/api/address'
import { usualAddress } from '@/features/address/address'
import { onHide } from '@/platform/pages'
import { ofWindow } from '@/session/saved'
import type { Remarks } from './orderGroups'
import type { VoucherChoice } from './voucherPlan'

interface Chosen {
  address?: Partial<Address>
  remarks: Remarks
  vouchers?: VoucherChoice
  deliveryWay?: number
}
const unplaced = ofWindow<(Chosen & { goods: string[] }) | undefined>('unplacedOrder', undefined)

/** `now`: what stands on the page. Answers what is called once it's ordered, also when the buyer has left by then. */
export function keepUnplaced(now: () => Chosen & { goods: string[] }) {
  let isPlaced = false
  const before = usualAddress()
  onHide(() => {
    const { address, ...chosen } = now()
    // What was only the usual address may be another one by then.
    const isUsual = [before.id, usualAddress().id].includes(address?.id)
    unplaced.value = isPlaced ? undefined : { ...chosen, ...(!isUsual && { address }) }
  })
  return () => {
    isPlaced = true
    unplaced.value = undefined
  }
}
export function takeUnplaced(goods: string[]): Partial<Chosen> {
  const { goods: before = [], ...chosen } = unplaced.take() ?? {}
  return before.some((id) => goods.includes(id)) ? chosen : {}
}
