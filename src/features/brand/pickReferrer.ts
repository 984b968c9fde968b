import type { PersonCard } from '@/api/brand'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'

export type TakeReferrer = (card: PersonCard) => void

/** Opens the referrer form, which hands the chosen person to `take` and comes back. */
export function pickReferrer(brandsId: Id, take: TakeReferrer, hasReferee?: boolean) {
  return nav.push(
    pageUrl('cleanser/counselor/fixCounselor', {
      brandsId,
      hasReferee: hasReferee === undefined ? undefined : Number(hasReferee),
    }),
    { hand: take },
  )
}
