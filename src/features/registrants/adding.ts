// The way by which a registrant is added. Name, number and phone go from page to page in memory, and end with those pages.
import type { BindingUserInfo, Identity } from '@/api/registrants'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { splitPhone } from '@/common/phone'
import { startAgain } from '@/features/account/afterLogin'
import { addToDraft, type BookedPerson } from '@/features/booking/draft'
import { nav, onLoad, pageValue, takeSecret } from '@/platform/pages'
import { atKey, ofWindow } from '@/session/saved'

export const WHY_IDENTITY = '为了保证预约真实和有效性，新增挂号人时需填写真实身份信息，系统会加密处理，保证信息安全'

export interface Adding {
  addTalentParams: Identity
  /** The person is for a booking, which lies below the add page. */
  isReservation: boolean
}
export type Sharing = Adding & { bindingUserInfo: BindingUserInfo }

/** After a reload it is gone, and the way starts again. */
export function useHanded<T>() {
  const handed = takeSecret<T>()
  onLoad(() => (handed ? undefined : startAgain('pages/stemCells/addBackLosetalent')))
  return handed
}

/** `pages`: how many of this way stand on the stack. */
export function added({ isReservation }: Adding, person: BookedPerson, pages: number) {
  if (!isReservation)
    return nav.push(pageUrl('stemCells/addBackLosetalentSuccess', { id: person.id, pagesFlag: pages + 1 }))
  addToDraft({ person })
  return nav.back(pages)
}

/** The page that proves another number gives it to the one below. */
export const registrantPhone = pageValue('registrantPhone', '')
export const changePhone = (phone: string) =>
  nav.push(pageUrl('stemCells/changeMobile', { countryCode: splitPhone(phone).countryCode }))

const fromHome = ofWindow('isFromHome', '', atKey('isFromHome', ''))
export function keepOrigin(isFromHome = '') {
  fromHome.value = isFromHome
}
export const forgetOrigin = () => keepOrigin()

/** Ends the way: on the registration list where it began there, else as the page sees fit. */
export function endAdding(otherwise: () => unknown) {
  const leadsHome = fromHome.value
  forgetOrigin()
  return leadsHome ? nav.relaunch(pageUrl('stemCells/backLosetalentManament', { back: true })) : otherwise()
}
export const backBy = (pagesFlag?: Id) => nav.back(Number(pagesFlag) || 1)
