// How an application to change the referrer stands, and what each side is told of it.
import type { Application, Reason } from '@/api/referrer'
import { differenceTime, timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'

const DAY = 86_400_000
const OLD_SUPERIOR = 20
const NEW_SUPERIOR = 30
export const CHANGED = 70
const WITHDRAWN = 100
export const BY_AGENT = 1
/** The last step of the progress; its remark is no reason. */
export const STEP_DONE = 130

export const hasFailed = (status: number) => [80, 90, WITHDRAWN].includes(status)
export const mayWithdraw = (status: number) => [10, OLD_SUPERIOR, NEW_SUPERIOR].includes(status)

const PLATFORM = '平台正在审核，请耐心等候'
/** The two lines on the member's referrer page. */
export function statusLines(status: number, remark = ''): [name: string, line: string] {
  if (status === 10) return ['平台初审中', PLATFORM]
  if (status === OLD_SUPERIOR) return ['原上级审核中', '原上级正在审核，请耐心等候']
  if (status === NEW_SUPERIOR) return ['新上级审核中', '新上级正在审核，请耐心等候']
  if ([40, 50, 60].includes(status)) return ['平台终审中', PLATFORM]
  if (status === CHANGED) return ['修改成功', '您已成功修改推荐人']
  if (!hasFailed(status)) return ['', '']
  return ['修改失败', status === WITHDRAWN ? '你主动撤销修改' : `原因：${remark}`]
}
export const ownRecordStatus = (status: number) => (status === NEW_SUPERIOR ? '待新上级审核' : statusLines(status)[0])
export const agentRecordStatus = ({ applyStatus: status, applyStatusNameStr }: Application) =>
  [50, 60].includes(status) ? '终审通过' : hasFailed(status) ? '修改失败' : applyStatusNameStr

type Review = Pick<Application, 'applyStatus' | 'oldSuperiorId' | 'newSuperiorId'>
export const awaits = ({ applyStatus, oldSuperiorId, newSuperiorId }: Review, viewerId: Id | undefined) =>
  (applyStatus === OLD_SUPERIOR && String(oldSuperiorId) === String(viewerId)) ||
  (applyStatus === NEW_SUPERIOR && String(newSuperiorId) === String(viewerId))

/** When a superior's step passes by itself. */
export const reviewDeadline = ({ applyStatus, progressCreateTime, modifyRefereeAutoAuditDays }: Application) =>
  [OLD_SUPERIOR, NEW_SUPERIOR].includes(applyStatus)
    ? timeStamp(progressCreateTime) + modifyRefereeAutoAuditDays * DAY
    : undefined

export function timeLeft(ms: number) {
  if (ms <= 0) return '00分00秒'
  const [days, hours, minutes, seconds] = differenceTime(0, ms, true)
  if (ms > DAY) return `${days}天${hours}时`
  return ms >= DAY / 24 ? `${days ? 24 : hours}时${minutes}分` : `${minutes}分${seconds}秒`
}

/** The line under the status; `cTime` is what is left of the step. */
export function reviewExplanation(
  review: Review,
  { isApplicant, viewerId, cTime }: { isApplicant: boolean; viewerId?: Id; cTime: string },
) {
  const { applyStatus: status } = review
  if (!isApplicant && awaits(review, viewerId))
    return `${status === OLD_SUPERIOR ? '您的团队中有人申请更换推荐人' : '有用户申请修改推荐人更换到您的团队下'}，请在${cTime}内审核，超时将自动通过`
  if (!isApplicant && status === NEW_SUPERIOR) return '新的上级正在审核中，请耐心等待'
  if (hasFailed(status)) return status === WITHDRAWN ? '提交人已撤销申请' : '申请未通过审核'
  return status === CHANGED ? '推荐人已修改成功' : statusLines(status)[1]
}

function parsed<T>(json: string | null | undefined): T | undefined {
  try {
    return JSON.parse(json || 'null') ?? undefined
  } catch {
    /* shown without */
  }
}
export function presetReasons(json: string | undefined) {
  const list = parsed<Reason[]>(json)
  return Array.isArray(list) ? list.map(({ reason }, i) => `${i + 1}、${reason}`) : []
}
/** What was uploaded, as an upload list takes it; nothing when there is none. */
export function uploaded(json: string | undefined) {
  const { type, arr } = parsed<{ type?: string; arr?: string[] }>(json) ?? {}
  if (arr?.length) return type === 'video' ? { video: arr } : { pic: arr }
}
