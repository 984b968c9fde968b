// What a booking takes along from page to page.
import type { Store } from '@/api/stores'
import type { Id } from '@/common/endpoint'
import { saved } from '@/session/saved'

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

/** Each page sets the fields that it owns; without any there is no draft. */
export interface ServiceAppointment {
  appointmentLocation?: AppointmentLocation
  /** The chosen slot's date and time. */
  selectActive?: string
  phone?: string
  countryCode?: string
  person?: BookedPerson
  applyUserName?: string
  remarks?: string
  /** Another card has been chosen to pay. */
  serviceAppointmentCard?: { cardId: Id; serviceId: Id }
  /** The address book has been asked: its current address is the one. */
  isAddaddress?: boolean
  imeiCode?: string
}

export const serviceAppointment = saved<ServiceAppointment>('serviceAppointment', {})
export function setServiceAppointment(draft: ServiceAppointment) {
  serviceAppointment.value = draft
}
export const addToDraft = (fields: ServiceAppointment) =>
  setServiceAppointment({ ...serviceAppointment.value, ...fields })

export const bookedPerson = ({ id, realName, phone }: { id: Id; realName: string; phone: string }): BookedPerson => ({
  id,
  name: realName,
  phone,
})

export function handleStore({
  id,
  name = '',
  departmentPic,
  storePic = '',
  province = '',
  city = '',
  area = '',
  address = '',
}: Partial<Store>): AppointmentLocation | undefined {
  return id
    ? { id, name, pic: (departmentPic || storePic).split(',')[0]!, address: city + area + address, province, city }
    : undefined
}
