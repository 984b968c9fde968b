// A checkout that is left without ordering: whoever comes to it again with some of the same goods has thought again, and finds
// what he had chosen.
import type { Address } from '@/api/address'
import type { Id } from '@/common/endpoint'
import type { Remarks } from '@/features/cart/checkout/orderGroups'
import { onHide } from '@/platform/pages'
import { ofWindow } from '@/session/saved'

interface Unplaced {
  goods: Id[]
  address?: Partial<Address>
  remarks: Remarks
}
const unplaced = ofWindow<Unplaced | undefined>('unplacedCheckout', undefined)

/** `now`: nothing once it's ordered. */
export const keepUnplaced = (now: () => Unplaced | undefined) =>
  onHide(() => {
    unplaced.value = now()
  })
export function takeUnplaced(goods: Id[]): Pick<Unplaced, 'address' | 'remarks'> {
  const { goods: before = [], address, remarks = {} } = unplaced.take() ?? {}
  return before.some((id) => goods.includes(id)) ? { address, remarks } : { remarks: {} }
}
