import { effectScope } from 'vue'
import { slideshow } from '@/api/config'
import { toBanner, type Banner } from '@/features/home/tapRoutes'
import { HUB } from '@/features/stores/tabCloud'
import { fetchPicture } from '@/platform/idle'
import { preload } from '@/platform/pages'
import { useKept } from '@/session/keptAnswers'

export const useHubBanners = () =>
  useKept('hdnIndexDisplayPics', slideshow, (all) => (all?.hdnIndexDisplayPics ?? []).map(toBanner), [] as Banner[])

/** For a page with a door to the hub: its code and its first banner are there before the tap. */
export async function prepareHub() {
  preload(HUB)
  const scope = effectScope()
  const { answer, load } = scope.run(useHubBanners)!
  if (!answer.value.length) await load()
  scope.stop()
  if (answer.value[0]) fetchPicture(answer.value[0].picUrl)
}
