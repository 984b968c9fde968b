import type { Address } from '@/api/address'
import { msg } from '@/common/msg'
import { inBackground } from '@/common/request'
import { addressList, getAddress } from '@/features/address/address'
import { receiver } from './orderDraft'

/**
 * Whether the address still reads as the buyer sees it: it may have been corrected or deleted on another phone. If not, the
 * order is shown anew, and he sees where it goes before it does.
 */
export async function addressStands(
  address: Partial<Address>,
  showAnew: (/** Empty: it was deleted. */ now: Partial<Address>) => Promise<unknown>,
) {
  await inBackground(() => getAddress({ isChosen: true }))
  const now = addressList.value.find(({ id }) => id === address.id)
  if (now && JSON.stringify(receiver(now)) === JSON.stringify(receiver(address))) return true
  await showAnew(now ?? {})
  msg.toast('收货地址有变化，请核对后再提交')
  return false
}
