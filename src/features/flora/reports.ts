import type { SamplingKit } from '@/api/flora'
import { msg } from '@/common/msg'
import { keepFile, openFile, storedFile, storeFile } from '@/platform/files'
import { sameUser } from '@/platform/owner'
import { download, type Progress } from '@/platform/transfer'
import { saved } from '@/session/saved'

interface DownloadedReport {
  imeiCode: string
  /** The file's name. */
  report: string
  updateTime: string
}

/** The flora reports that lie on the phone, one for each kit. */
export const downloadReport = saved<DownloadedReport[]>('downloadReport', [])
export function changeDownloadReport(reports: DownloadedReport[]) {
  downloadReport.value = reports
}

const keyOf = (imeiCode: string) => `flora ${imeiCode}`
const without = (imeiCode: string) => downloadReport.value.filter((one) => one.imeiCode !== imeiCode)

/** The path of this very version of a kit's report, if it lies on the phone. */
export async function savedReport({ imeiCode, updateTime }: SamplingKit) {
  if (!downloadReport.value.some((one) => one.imeiCode === imeiCode && one.updateTime === updateTime)) return
  const path = await storedFile(keyOf(imeiCode))
  if (path) return path
  changeDownloadReport(without(imeiCode))
}

/** Fetches and keeps a kit's report, and answers its path. Nothing where that fails, and the user has been told. */
export async function reportFile({ imeiCode, report, updateTime }: SamplingKit, onProgress: Progress) {
  const isHere = sameUser()
  const fetched = /^https?:\/\//i.test(report)
    ? await download({ url: report, onProgress }).catch(() => undefined)
    : undefined
  if (fetched?.status !== 200) return msg.toast('下载失败', 2000, true)
  try {
    const whole = await openFile(fetched.path)
    const file = new File([whole], `检测报告${imeiCode}${/\.\w+$/.exec(whole.name)?.[0] ?? ''}`, { type: whole.type })
    // He can log out meanwhile.
    if (!isHere()) return
    // Not among the saved files, which outlast a logout.
    await storeFile(keyOf(imeiCode), file)
    changeDownloadReport([...without(imeiCode), { imeiCode, report: file.name, updateTime }])
    msg.toast(`文件已保存至${file.name}`)
    return keepFile(file)
  } catch {
    return msg.toast('保存失败', 2000, true)
  }
}
