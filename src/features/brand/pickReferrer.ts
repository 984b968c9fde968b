import type { PersonCard } from '@/api/brand'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { nav, pageValue } from '@/platform/pages'

/** Who would be credited when the user joins a brand. `chosenFor`: the brand for which he has chosen them himself. */
export const brandReferrer = pageValue<(Partial<PersonCard> & { chosenFor?: Id }) | undefined>(
  'brandReferrer',
  undefined,
)

/** Opens the referrer form. Whom he chooses there is for `change`, the application for another referrer, or else for joining. */
export const pickReferrer = (brandsId: Id, how: { hasReferee?: boolean; change?: true } = {}) =>
  nav.push(pageUrl('cleanser/counselor/fixCounselor', { brandsId, ...how }))
