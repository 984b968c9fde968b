// A checkout that is left without ordering: whoever comes to it again with some of the same goods has thought again, and finds
// what he had chosen.
import type { Address } from '@/api/address'
import type { Id } from '@/common/endpoint'
import { usualAddress } from '@/features/address/address'
import type { Remarks } from '@/features/cart/checkout/orderGroups'
import { onHide } from '@/platform/pages'
import { ofWindow } from '@/session/saved'

interface Unplaced {
  goods: Id[]
  /** One that he has chosen: the usual one may be another by then. */
  address?: Partial<Address>
  remarks: Remarks
}
const unplaced = ofWindow<Unplaced | undefined>('unplacedCheckout', undefined)

/** `now`: nothing once it's ordered. */
export const keepUnplaced = (now: () => Unplaced | undefined) =>
  onHide(() => {
    const left = now()
    unplaced.value = left && { ...left, address: left.address?.id === usualAddress().id ? undefined : left.address }
  })
export function takeUnplaced(goods: Id[]): Pick<Unplaced, 'address' | 'remarks'> {
  const { goods: before = [], address, remarks = {} } = unplaced.take() ?? {}
  return before.some((id) => goods.includes(id)) ? { address, remarks } : { remarks: {} }
}
