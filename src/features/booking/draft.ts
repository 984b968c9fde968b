// What is chosen for a booking on its own pages and on those behind their rows, and what of one that was left comes back.
import { watch } from 'vue'
import type { Address } from '@/api/address'
import type { BookedExtra, BookedSku, RosterSlot } from '@/api/booking'
import type { BookingPlace } from '@/api/stores'
import type { Id } from '@/common/endpoint'
import { usualAddress } from '@/features/address/address'
import { copyOf, same } from '@/kit/edit/merge'
import { pageValue, useLeft, usePage, type Query } from '@/platform/pages'
import { ofWindow } from '@/session/saved'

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
/** The draft of a page that is being filled in. */
export function useServiceAppointment() {
  const draft = appointment.use()
  const change = (fields: ServiceAppointment) => void (draft.value = { ...draft.value, ...fields })
  return { draft, change }
}
/** Bookings that were left, by what their pages were opened with: what was chosen on each page. */
const left = ofWindow<Record<string, Record<string, ServiceAppointment>>>('leftBookings', {})
/** The time page adds the type. */
const keyOf = ({ serverType: _type, ...query }: Query) => JSON.stringify(query)
/** One person's number goes with nobody else, and a time with no other store. */
const TOGETHER = [
  ['person', 'phone', 'countryCode'],
  ['appointmentLocation', 'chosenTime'],
]
/** It's booked, and the next one begins anew. */
export const forgetAppointment = (query: Query) => void (left.value = { ...left.value, [keyOf(query)]: {} })
/** The draft of a booking's page: what was chosen there is there again when it had been left. */
export function useNewAppointment() {
  const { query, route } = usePage()
  const isLeft = useLeft()
  const { draft, change } = useServiceAppointment()
  let usual: ServiceAppointment = {}
  /** Fills the fields that are still undefined, or are so again. These aren't kept: by the next time it may be something else. */
  const fillEmpty = (fields: ServiceAppointment) => change({ ...(usual = fields), ...copyOf(draft.value) })
  const all = () => left.value[keyOf(query)] ?? {}
  if (!Object.keys(draft.value).length) change(all()[route] ?? {})
  watch(draft, ({ roster, ...now }) => {
    const isUsual = roster?.address?.id === usualAddress().id
    const fields = { ...now, roster: roster && { ...roster, ...(isUsual && { address: undefined }) } }
    const isOwn = (field: string) => !same(fields[field as 'phone'], usual[field as 'phone'])
    const groupOf = (field: string) => TOGETHER.find((group) => group.includes(field)) ?? [field]
    const chosen = Object.entries(fields).filter(([field]) => groupOf(field).some(isOwn))
    if (!isLeft()) left.value = { ...left.value, [keyOf(query)]: { ...all(), [route]: Object.fromEntries(chosen) } }
  })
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
