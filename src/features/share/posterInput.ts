import type { Id } from '@/common/endpoint'
import { toQuery } from '@/common/pageUrl'
import { keepQuery, parseQuery, usePage } from '@/platform/pages'
import { ofWindow } from '@/session/saved'

/** What the poster's page reads when it opens; only one of the ids is there. */
interface PosterInput {
  goodsId?: Id
  cardId?: string
  /** A card that somebody holds. */
  buyedId?: string
  activityId?: Id
  refereeId?: Id
  url: string
  cardType?: Id
  shareFrom: 'share'
}
export const posterData = ofWindow<PosterInput | undefined>('posterData', undefined)
/** Of the points mall. */
export const scorePosterData = ofWindow<PosterInput | undefined>('scorePosterData', undefined)

/** What a sheet has left for the poster's page. It's the page's own from then on, so it outlives a reload. */
export function takePosterInput(left = posterData) {
  const page = usePage()
  const { goodsId, cardId, buyedId, activityId, url }: Partial<PosterInput> = left.take() ?? {}
  keepQuery(page, parseQuery(toQuery({ goodsId, cardId, buyedId, activityId, url })))
  return page.query
}
