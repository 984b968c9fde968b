import { calcTimeOut } from '@/common/cache'
import { useKept } from '@/session/keptAnswers'
import { homeContents, onHomeInit } from './home'
import { toBanner, type Banner } from './tapRoutes'

/** The pictures that the common contents name for a place, asked for anew when their time is over. */
export function useBanners(place: 'velmoraIndexDisplayPicsTop' | 'indexDisplayPicsCentre') {
  const {
    answer: bannerArr,
    loading,
    load,
  } = useKept(place, homeContents, (contents) => (contents[place] ?? []).map(toBanner), [] as Banner[])
  onHomeInit(() => {
    let loaded: unknown
    calcTimeOut('commonConfigsValidityPeriod', () => {
      loaded = load()
    })
    return loaded
  })
  return { bannerArr, loading }
}
