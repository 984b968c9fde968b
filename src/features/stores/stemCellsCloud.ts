// What a booking takes along from page to page, and the reports that have been saved on the phone.
import type { Id } from '@/common/endpoint'
import { saved } from '@/session/saved'

/** Each page sets the fields that it owns; without any there is no draft. */
export interface ServiceAppointment {
  appointmentLocation?: { id: Id; name: string; pic: string; address: string; province: string; city: string }
  /** The user chose the store: the card's own no longer counts. */
  isChangeStore?: boolean
  /** The chosen time, or the place in a roster. */
  selectActive?: string | { id: Id }
  selectActiveFour?: string
  phone?: string
  countryCode?: string
  person?: { id?: Id; name?: string; phone?: string; area?: string; idCard?: string; status?: number }
  applyUserName?: string
  remarks?: string
  haldenServiceSkus?: ({ appointNum: number; select: boolean } & Record<string, unknown>)[]
  address?: { id?: Id }
  /** The address book has been asked: its current address is the one. */
  isAddaddress?: boolean
  appointDepartmentName?: string
  imeiCode?: string
}
export interface DownloadedReport {
  imeiCode: string
  report: string
  updateTime: string
}

export const serviceAppointment = saved<ServiceAppointment>('serviceAppointment', {})
export const SET_SERVICE_APPOINTMENT = (draft: ServiceAppointment) => {
  serviceAppointment.value = draft
}
export const setServiceAppointment = async (draft: ServiceAppointment) => SET_SERVICE_APPOINTMENT(draft)

export const downloadReport = saved<DownloadedReport[]>('downloadReport', [])
export const DOWN_LOAD_REPORT = (reports: DownloadedReport[]) => {
  downloadReport.value = reports
}
export const changeDownloadReport = async (reports: DownloadedReport[]) => DOWN_LOAD_REPORT(reports)
