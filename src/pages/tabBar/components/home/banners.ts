import { calcTimeOut } from '@/common/cache'
import { homeContents, onHomeInit } from '@/store/home'
import { useKept } from '@/store/kept'
import { toBanner, type Banner } from '@/store/tapRoutes'

/** The pictures that the common contents name for a place, asked for anew when their time is over. */
export function useBanners(place: 'velmoraIndexDisplayPicsTop' | 'indexDisplayPicsCentre') {
  const { answer: bannerArr, loading, load } = useKept(place, homeContents, (contents) => (contents[place] ?? []).map(toBanner), [] as Banner[])
  onHomeInit(() => {
    let loaded: unknown
    calcTimeOut('commonConfigsValidityPeriod', () => { loaded = load() })
    return loaded
  })
  return { bannerArr, loading }
}
