// What the pages behind a booking's rows choose for it.
import type { BookingPlace } from '@/api/stores'
import type { Id } from '@/common/endpoint'
import { pageValue, type Page } from '@/platform/pages'

export interface AppointmentLocation {
  id: Id
  name: string
  pic: string
  address: string
  province: string
  city: string
}
/** Never with the identity number: the draft is stored on the phone. */
export interface BookedPerson {
  id: Id
  name: string
  phone: string
}

/** Each page sets the fields that it owns. */
export interface ServiceAppointment {
  appointmentLocation?: AppointmentLocation
  /** The chosen slot's date and time. */
  chosenTime?: string
  phone?: string
  countryCode?: string
  person?: BookedPerson
  applyUserName?: string
  remarks?: string
  /** Another card has been chosen to pay. */
  serviceAppointmentCard?: { cardId: Id; serviceId: Id }
  /** A flora test, and who was tested, where its list has told that. */
  imeiCode?: string
  testedPerson?: string
}

const appointment = pageValue<ServiceAppointment>('appointment', {})
/** The draft of a page that is being filled in, or `of` the page that has begun it. */
export function useServiceAppointment(of?: Page) {
  const draft = appointment.use(of)
  const change = (fields: ServiceAppointment) => void (draft.value = { ...draft.value, ...fields })
  return { draft, change }
}
/** What the page below has so far, for one that offers a choice. */
export const serviceAppointment = appointment.given
export const addToDraft = (fields: ServiceAppointment) => appointment.give({ ...serviceAppointment(), ...fields })

export const contactText = ({ countryCode = '86', phone }: Pick<ServiceAppointment, 'countryCode' | 'phone'>) =>
  phone ? `+${countryCode} | ${phone}` : '请选择'

export const bookedPerson = ({ id, realName, phone }: { id: Id; realName: string; phone: string }): BookedPerson => ({
  id,
  name: realName,
  phone,
})

export function locationOf({
  id,
  name = '',
  departmentPic,
  storePic = '',
  province = '',
  city = '',
  area = '',
  address = '',
}: Partial<BookingPlace>): AppointmentLocation | undefined {
  return id
    ? { id, name, pic: (departmentPic || storePic).split(',')[0]!, address: city + area + address, province, city }
    : undefined
}
