import { aiTongueRecords, DETECTION_STATUS as AT, type DetectionDetail } from '@/api/detectionApi'
import type { Id } from '@/common/endpoint'
import { onUnload } from '@/platform/pages'

export type Pause = (ms: number) => Promise<void>

/** A wait that never ends once its page has closed: whatever stands behind it isn't done. */
export function usePause(): Pause {
  let closed = false
  onUnload(() => (closed = true))
  return (ms) => new Promise((resolve) => setTimeout(() => closed || resolve(), ms))
}

const TRIES = 30
const EVERY = 2000
const GIVEN_UP = { status: AT.failed, errorMsg: '图片识别失败，请重试', record: undefined }

/** Reads a detection until it has finished or failed, or with `inquiry` has questions. A read that fails is a try. */
export async function pollDetectionRecord(
  id: Id,
  pause: Pause,
  { inquiry = false } = {},
): Promise<{ status: number; errorMsg: string; record?: DetectionDetail }> {
  const ends: number[] = [AT.finished, AT.failed, ...(inquiry ? [AT.inquiry] : [])]
  for (let left = TRIES; left > 0; left--) {
    const record = (await aiTongueRecords({ id }).catch(() => undefined))?.data
    const over = record && ends.includes(record.status)
    await pause(over ? 0 : EVERY)
    if (over) return { status: record.status, errorMsg: record.errorMsg || GIVEN_UP.errorMsg, record }
  }
  return GIVEN_UP
}
