// Finding and calling a store.
import type { Store } from '@/api/stores'
import { msg } from '@/common/msg'
import { isMapHave } from '@/common/place'
import { dial } from '@/platform/addresses'
import { choose } from '@/platform/choose'
import { openMap } from '@/platform/location'

type Known = Partial<Store>

/**
 * `join` turns missing parts into empty text, so a partly known store gives as much of its address
 * as there is.
 */
export const storeAddress = ({ province, city, area, address }: Known) => [province, city, area, address].join('')
export const shortAddress = (store: Known) => storeAddress({ ...store, province: '' })
export const storePhone = ({ phoneCode, phone = '' }: Known) => (phoneCode ? `${phoneCode}-${phone}` : phone)
/**
 * The first of a comma-separated list; `||` lets an empty string fall through to the default, too.
 */
export const storeCover = ({ storePic, storePicture }: Known) =>
  (storePic || storePicture)?.split(',')[0] || '/static/images/stemCells/defaultStorePic.png'
export const distanceText = (metres: number) =>
  metres < 1000 ? `${Math.round(metres)}m` : `${(metres / 1000).toFixed(1)}km`

export function positionOf({ latitudeLongitude }: Known) {
  // Longitude comes first: "121.5,31.2" is 121.5 east. Missing or unreadable text gives 0 or NaN,
  // which the next line turns into undefined, as it does any coordinate of exactly 0.
  const [longitude, latitude] = (latitudeLongitude ?? '').split(',').map(Number)
  return longitude && latitude ? { longitude, latitude } : undefined
}

export async function callStore(store: Known) {
  if (!store.phone) return msg.toast('该门店还没有留下联系电话')
  const phone = storePhone(store)
  // Both rows dial, the number as well as the call entry; only an undefined result doesn't.
  if ((await choose([phone, '呼叫'])) !== undefined) dial(phone)
}

export function showStoreOnMap(store: Known) {
  const position = positionOf(store)
  if (position && isMapHave()) openMap({ ...position, name: store.name })
}
