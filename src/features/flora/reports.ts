import { saved } from '@/session/saved'

export interface DownloadedReport {
  imeiCode: string
  /** The name under which the file is kept. */
  report: string
  updateTime: string
}

/** The flora reports that lie on the phone, one for each kit. */
export const downloadReport = saved<DownloadedReport[]>('downloadReport', [])
export function changeDownloadReport(reports: DownloadedReport[]) {
  downloadReport.value = reports
}
