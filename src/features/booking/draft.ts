// What is chosen for a booking on its own pages and on those behind their rows.
import type { Address } from '@/api/address'
import type { BookedExtra, BookedSku, RosterSlot } from '@/api/booking'
import type { BookingPlace } from '@/api/stores'
import type { Id } from '@/common/endpoint'
import { copyOf } from '@/kit/edit/merge'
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

/** What only a booking by roster asks for. */
export interface RosterForm {
  skus: BookedSku[]
  atHome: boolean
  /** At the place. */
  shift?: RosterSlot
  /** At home. */
  date: string
  address?: Partial<Address>
  extras: BookedExtra[]
}

/** Each page sets the fields that it owns. */
export interface ServiceAppointment {
  appointmentLocation?: AppointmentLocation
  /** The chosen slot's date and time. */
  chosenTime?: string
  phone?: string
  countryCode?: string
  person?: BookedPerson
  /** The service for which it has been taken. */
  personOf?: string
  applyUserName?: string
  remarks?: string
  /** Half-written ones, by card. */
  typed?: Record<string, string | undefined>
  /** Another card has been chosen to pay. */
  serviceAppointmentCard?: { cardId: Id; serviceId: Id }
  /** A flora test, and who was tested, where its list has told that. */
  imeiCode?: string
  testedPerson?: string
  roster?: RosterForm
}

const appointment = pageValue<ServiceAppointment>('appointment', {})
/** The draft of a page that is being filled in, or of `page`: a booking of two has one, so that stepping back loses nothing. */
export function useServiceAppointment(page?: Page) {
  const draft = appointment.use(page)
  const change = (fields: ServiceAppointment) => void (draft.value = { ...draft.value, ...fields })
  /** Fills the fields that are still undefined, or are so again. */
  const fillEmpty = (fields: ServiceAppointment) => change({ ...fields, ...copyOf(draft.value) })
  return { draft, change, fillEmpty }
}
/** What the page below has so far, for one that offers a choice. */
export const serviceAppointment = appointment.given
export const addToDraft = (fields: ServiceAppointment) => appointment.give({ ...serviceAppointment(), ...fields })

export const contactText = ({ countryCode = '86', phone }: Pick<ServiceAppointment, 'countryCode' | 'phone'>) =>
  phone ? `+${countryCode} | ${phone}` : '请选择'

type Named = { id: Id; realName: string; phone: string }
export const bookedPerson = ({ id, realName: name, phone }: Named): BookedPerson => ({ id, name, phone })

export function locationOf(place: Partial<BookingPlace>): AppointmentLocation | undefined {
  const { id, name = '', province = '', city = '', area = '', address = '' } = place
  const [pic = ''] = (place.departmentPic || place.storePic || '').split(',')
  return id ? { id, name, pic, address: city + area + address, province, city } : undefined
}
