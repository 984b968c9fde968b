import { LIES, type Address } from '@/api/address'
import { msg } from '@/common/msg'

/** An address as orders tell it. */
export function receiver(address: Partial<Address>) {
  const abroad = address.isInternal === LIES.abroad
  // Addresses at home carry an empty one.
  const home = address.userAddress?.province ? address.userAddress : address
  return {
    receiverName: address.name ?? '',
    receiverMobile: address.mobile ?? '',
    receiverProvince: (abroad ? address.country : home.province) ?? '',
    receiverCity: abroad ? '' : (home.city ?? ''),
    receiverArea: abroad ? '' : (address.area ?? ''),
    receiverAddress: address.address ?? '',
    receiverPostcode: address.postcode ?? '',
  }
}
/** What the freight to an address depends on. */
export function freightPlace(address: Partial<Address>) {
  const { receiverProvince, receiverCity, receiverArea } = receiver(address)
  return [address.id, receiverProvince, receiverCity, receiverArea].join(' ')
}
/** Whether an order would go to the same person and place. */
export const isSameReceiver = (one: Partial<Address>, other: Partial<Address>) =>
  JSON.stringify(receiver(one)) === JSON.stringify(receiver(other))
/** The same, of what is about to be sent: if it isn't where the user has seen it go, he hears that first. */
export const goesAsSeen = (seen: Partial<Address>, now: Partial<Address> = {}) =>
  isSameReceiver(seen, now) || void msg.toast('收货地址有变化，请核对后再提交')
