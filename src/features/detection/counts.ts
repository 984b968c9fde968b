import { getPhotographData } from '@/api/detectionApi'
import { useRecord } from '@/kit/useRecord'

/** What a kind costs and how many the user has left, as it stands whenever the page shows. */
export function usePhotographData(type: number) {
  return useRecord(() => getPhotographData({ type }))
}
