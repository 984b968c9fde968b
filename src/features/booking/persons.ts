import { getHaldenAppointPersonList, type UserCardService } from '@/api/booking'
import { getAppointPersonPage } from '@/api/serviceCards'
import { readAll } from '@/kit/lists/paged'
import type { Query } from '@/platform/pages'

/** Who can be booked: the persons bound to the card, and the account's others. */
export async function readPersons({ userCardId, applyUserId }: Query) {
  const [bound, all] = await Promise.all([
    userCardId ? getHaldenAppointPersonList({ userCardId, applyUserId }) : { data: [] },
    readAll((page) => getAppointPersonPage({ ...page, proxyUserId: applyUserId || undefined }), 100),
  ])
  return {
    bound: bound.data,
    others: all.filter(
      ({ personsCardList }) => !personsCardList?.some((card) => String(card.userCardId) === userCardId),
    ),
  }
}
export type Persons = Awaited<ReturnType<typeof readPersons>>

type Users = Pick<UserCardService, 'useLimit' | 'appointPersonList' | 'latestPersonsId'>
export const lastBooked = ({ appointPersonList, latestPersonsId }: Users) =>
  appointPersonList.find(({ id }) => id === latestPersonsId)
/** A card for one person is bound to whom it has been booked for. */
export const isBound = (card: Users) => card.useLimit === 1 && !!lastBooked(card)
