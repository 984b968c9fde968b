import { getPhotographData } from '@/api/detectionApi'
import type { Id } from '@/common/endpoint'
import { useRecord } from '@/kit/useRecord'
import { awaited } from './camera/submission'
import { offerPurchase } from './links'

/** What a kind costs and how many the user has left, as it stands whenever the page shows. */
export function usePhotographData(type: number) {
  return useRecord(() => getPhotographData({ type }))
}

/** Without a count the purchase is offered. Nobody is sent to buy what he may have: his photos may have taken it. */
export async function mayBegin(type: number, personId?: Id) {
  const { total } = (await getPhotographData({ type })).data
  return total > 0 || awaited(type, personId) || void (await offerPurchase(type, '可用次数不足'))
}
