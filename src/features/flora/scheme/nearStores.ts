import { getHaldenEffectiveStores, type SchemeStore } from '@/api/customers'
import { GEOCODER, locate } from '@/common/place'
import { mapKey } from '@/common/project'
import { regionOf } from './region'

/** The stores around the user that offer the scheme; none where anything on the way fails. */
export async function nearStores(): Promise<SchemeStore[]> {
  if (!mapKey && !__LOCAL__) return []
  try {
    const region = regionOf(await locate(__LOCAL__ && !mapKey ? '/dev/geocode' : GEOCODER))
    return (region && (await getHaldenEffectiveStores(region)).data) ?? []
  } catch {
    return []
  }
}
