// For whom is booked, and whether that person still is as the form says.
import { getHaldenAppointPersonList, type UserCardService } from '@/api/booking'
import { getAppointPersonPage } from '@/api/serviceCards'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { accountPhone, plainMobile, splitPhone } from '@/common/phone'
import { bear, inBackground } from '@/common/request'
import { readAll } from '@/kit/lists/paged'
import type { Query } from '@/platform/pages'
import { bookedPerson, type useServiceAppointment } from './draft'

const personsOf = (proxyUserId?: Id) =>
  readAll((page) => getAppointPersonPage({ ...page, proxyUserId: proxyUserId || undefined }), 100)

/** Who can be booked: the persons bound to the card, and the account's others. */
export async function readPersons({ userCardId, applyUserId }: Query) {
  const [bound, all] = await Promise.all([
    userCardId ? getHaldenAppointPersonList({ userCardId, applyUserId }) : { data: [] },
    personsOf(applyUserId),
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
const lastBooked = ({ appointPersonList, latestPersonsId }: Users) =>
  appointPersonList.find(({ id }) => id === latestPersonsId)
/** A card for one person is bound to whom it has been booked for. */
export const isBound = (card: Users) => card.useLimit === 1 && !!lastBooked(card)
/**
 * Whom a card is booked for at first: the person that led here, else the last one. Appointments tell only names; a clinic's
 * name nobody (`personsId` 0), so that's left to choose.
 */
export function usualPerson(card: Users, { personsId, personName }: Query) {
  const last = lastBooked(card)
  if (isBound(card)) return last
  const led = card.appointPersonList.find(({ id, realName }) => String(id) === personsId || realName === personName)
  return led ?? (personsId === '0' ? undefined : last)
}

/**
 * By now the chosen person may have another number, or another name: the form takes it over, and whoever books hears so
 * before it goes. Somebody who is gone the server refuses.
 */
export async function isPersonAsSeen(
  { draft, change }: Pick<ReturnType<typeof useServiceAppointment>, 'draft' | 'change'>,
  applyUserId?: Id,
) {
  const { person, phone = '', countryCode = '86' } = draft.value
  if (!person) return true
  const persons = await inBackground(() => personsOf(applyUserId)).catch(bear)
  const now = persons?.find(({ id }) => id === person.id)
  if (!now) return true
  const number = plainMobile(person.phone)
  const isContact = accountPhone(phone, countryCode) === number
  change({ person: bookedPerson(now), ...(isContact && splitPhone(now.phone)) })
  if (now.realName === person.name && (!isContact || plainMobile(now.phone) === number)) return true
  msg.toast('预约人信息有变化，请核对后再提交')
  return false
}
