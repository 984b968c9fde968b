import type { SamplingKit } from '@/api/flora'
import { msg } from '@/common/msg'
import { getBig, setBig } from '@/platform/bigStorage'
import { keepFile, openFile } from '@/platform/files'
import { download, type Progress } from '@/platform/http'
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

/** The path of a kit's report on the phone; it is fetched unless this version lies there already. Nothing where that fails, and the user has been told. */
export async function reportFile({ imeiCode, report, updateTime }: SamplingKit, onProgress: Progress) {
  const name = `flora ${imeiCode}`
  const kept =
    downloadReport.value.some((one) => one.imeiCode === imeiCode && one.updateTime === updateTime) &&
    (await getBig<File>(name))
  if (kept) return keepFile(kept)
  const file = /^https?:\/\//i.test(report)
    ? await download({ url: report, onProgress }).catch(() => undefined)
    : undefined
  if (file?.status !== 200) return msg.toast('下载失败')
  try {
    // Not among the saved files, which outlast a logout.
    await setBig(name, await openFile(file.path))
  } catch {
    return msg.toast('保存失败')
  }
  changeDownloadReport([
    ...downloadReport.value.filter((one) => one.imeiCode !== imeiCode),
    { imeiCode, report: name, updateTime },
  ])
  msg.toast('文件已保存')
  return file.path
}
