import { shallowRef } from 'vue'
import { getPhotographData, type PhotographData } from '@/api/detectionApi'
import { onLoad, onReturn } from '@/platform/pages'

/** What a kind costs and how many the user has left, as it stands whenever the page shows. */
export function usePhotographData(type: number) {
  const summary = shallowRef<PhotographData>()
  const getInter = async () => void (summary.value = (await getPhotographData({ type })).data)
  onLoad(getInter)
  onReturn(getInter)
  return { summary, getInter }
}
