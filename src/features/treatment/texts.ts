/*
 * Turns the raw fields of cards and appointments into the Chinese texts that are shown for them:
 * dates, phones, states, money, time left and the steps of an appointment's progress. Status
 * numbers are looked up in tables, and one that has no entry reads as an empty string instead of
 * failing. The functions keep no state, and stepOf combines two of the tables with notes of its
 * own.
 */
import { APPOINT, PROGRESS, type Appointment, type BookedProject, type ProgressStep } from '@/api/treatment'
import { differenceTime, toMinutes } from '@/common/dates'
import { add, money, mul } from '@/common/money'
import { dealPhone } from '@/common/phone'

/** "2024-03-05 07:08:09" → "2024.03.05" */
export const dotted = (time?: string | null) => (time ?? '').split(' ')[0]!.replaceAll('-', '.')
/**
 * Both ends are needed; with either one missing the text is empty.
 */
export const cardValidity = (from?: string | null, until?: string | null, between = ' - ') =>
  from && until ? `有效期 ${dotted(from)}${between}${dotted(until)}` : ''
export const ownerLine = (phone?: string | null) => (phone ? `卡主手机号 ${phone}` : '')
/**
 * The pattern takes the last run without a hyphen, so an area code stays readable: 852-61234567
 * becomes 852-612**567. An empty phone doesn't match and comes back as it is.
 */
export const receiptPhone = (phone: string) => phone.replace(/[^-]+$/, (number) => dealPhone(number, 3, 3)!)

const STATES: Record<number, string> = {
  [APPOINT.toPay]: '待打款',
  [APPOINT.inReview]: '待审核',
  [APPOINT.timeInReview]: '待审核',
  [APPOINT.toConfirm]: '待确认',
  [APPOINT.toComplete]: '待完成',
  [APPOINT.completed]: '已完成',
  [APPOINT.cancelled]: '已取消',
  [APPOINT.failed]: '预约失败',
  [APPOINT.toPayAgain]: '等待重新打款',
}
export const appointText = (status: number) => STATES[status] ?? ''
export const cameToNothing = (status: number) => status === APPOINT.cancelled || status === APPOINT.failed
export const isOver = (status: number) => status === APPOINT.completed || cameToNothing(status)

/**
 * A missing or empty projectJson counts as no projects, but malformed JSON throws.
 */
export const projectsOf = ({ projectJson }: Appointment): BookedProject[] => JSON.parse(projectJson || '[]')
/**
 * Uses the discounted price: one at 680 and two at 1260 come to 3200.
 */
export const projectMoney = (projects: BookedProject[]) =>
  money(projects.reduce((sum, one) => add(sum, mul(one.discountPrice, one.count)), 0))

export function timeLeft(ms: number) {
  const [days, hours, minutes, seconds] = differenceTime(0, ms, true)
  return `${days}天${hours}小时${minutes}分钟${seconds}秒`
}

/**
 * Looked up before the titles of the steps, so a state listed here hides the title of any step but
 * the submitted one.
 */
const TITLE_OF_STATE: Record<number, string> = {
  [APPOINT.toComplete]: '完成预约确认',
  [APPOINT.completed]: '预约已完成',
  [APPOINT.failed]: '预约失败',
}
const TITLE_OF_STEP: Record<number, string> = {
  [PROGRESS.proofCorrected]: '修改打款信息',
  [PROGRESS.proof]: '上传打款信息',
  [PROGRESS.proofAgain]: '重新上传打款信息',
  [PROGRESS.newTime]: '修改预约时间',
  [PROGRESS.proofAccepted]: '打款申请审核通过，等待最终确认',
  [PROGRESS.proofRefused]: '打款申请未审核通过',
  [PROGRESS.cancelled]: '预约取消',
  [PROGRESS.overdue]: '预约取消',
}
export function stepOf({ appointStatus, progressStatus, remark, appointTime, createTime }: ProgressStep) {
  const step = Number(progressStatus)
  // All notes are built first and one is picked by step. A step that isn't listed gives undefined,
  // which stays first in the notes, before createTime.
  const notes: Record<number, string | undefined> = {
    [PROGRESS.confirmed]: remark,
    [PROGRESS.failed]: remark,
    [PROGRESS.proofRefused]: remark,
    [PROGRESS.newTime]: `您修改了预约时间，新的时间为：${toMinutes(appointTime) || '--'}`,
    [PROGRESS.cancelled]: '您取消了预约申请',
    [PROGRESS.overdue]: '您因超期未上传打款信息，预约申请已取消',
  }
  return {
    title: step === PROGRESS.submitted ? '提交预约申请' : (TITLE_OF_STATE[appointStatus] ?? TITLE_OF_STEP[step] ?? ''),
    notes: [notes[step], createTime],
    hasProof: step === PROGRESS.proof || step === PROGRESS.proofCorrected || step === PROGRESS.proofAgain,
  }
}
